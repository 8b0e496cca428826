import type { SupplyOrder } from '#/api/records/orderRecords';
import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

/** The new order's recipient, as typed. */
export interface OrderAddress {
  name: string;
  phoneNumber: string;
  /** With the house number. */
  streetName: string;
  unit: string;
  city: string;
  state: string;
  postCode: string;
}

export interface OrderSuppliesState {
  /** What every order contains; both texts are keys for the translator. */
  supportedSupplies: { name: string; specs: string }[];
  lastLoadTime: number | null;
  loading: boolean;
  loadError: unknown;
  orders: SupplyOrder[];
  /** To be fetched at the clinic instead of shipped. */
  pickup: boolean;
  submitting: boolean;
  errorMessage: { title: string; description: string } | null;
  submittedSuccess: boolean;
  address: OrderAddress;
}

export const initialOrderSuppliesState: OrderSuppliesState = {
  supportedSupplies: [
    { name: 'Lancets', specs: '4 Boxes' },
    { name: 'Strips', specs: '4 Boxes' },
  ],
  lastLoadTime: null,
  loading: false,
  loadError: null,
  orders: [],
  pickup: false,
  submitting: false,
  errorMessage: null,
  submittedSuccess: false,
  address: { name: '', phoneNumber: '', streetName: '', unit: '', city: '', state: '', postCode: '' },
};

export function initOrderSuppliesStore(_app: AppServices): Reducer<OrderSuppliesState> {
  return (state = initialOrderSuppliesState, action) => {
    switch (action.type) {
      case 'APP::LOGOUT_RESET':
        return initialOrderSuppliesState;
      default:
        return state;
    }
  };
}
