import { trackWithProperties } from '#/analytics/client';
import { EVENT_CREATE_ORDER_FAILED, EVENT_GET_ORDER_LIST_FAILED } from '#/analytics/events';
import { canLoad, isDue, load } from '#/api/load';
import type { OrderPage, SupplyOrderRequest } from '#/api/orderApi';
import { parseTime } from '#/api/parsers/parseTime';
import type { SupplyOrder } from '#/api/records/orderRecords';
import { clearingCount } from '#/api/transport/openRequests';
import { t } from '#/i18n/translator';
import { createSelector } from '#/store/createSelector';
import type { AppServices } from '#/store/services';
import { type AppState, createActions, type PlainAction, type Reducer, type Thunk } from '#/store/store';
import { completedAddress, type OrderAddress } from './orderAddress';
import { validateOrderRequest } from './orderChecks';

export type { OrderAddress };

const actions = createActions(
  [
    'PROMISE_LOAD_ORDERS',
    'RESOLVE_LOAD_ORDERS',
    'REJECT_LOAD_ORDERS',
    'PROMISE_SUBMIT_ORDER',
    'RESOLVE_SUBMIT_ORDER',
    'REJECT_SUBMIT_ORDER',
    'TOGGLE_SELF_PICK_UP',
    'CLEAR_CACHE',
    'CLEAR_ERROR_MESSAGE',
    'INIT_ADDRESS',
    'UPDATE_ADDRESS',
  ],
  'ORDER_SUPPLIES',
);

declare module '#/store/store' {
  interface ActionFields {
    'ORDER_SUPPLIES::PROMISE_LOAD_ORDERS': {};
    'ORDER_SUPPLIES::RESOLVE_LOAD_ORDERS': { data: SupplyOrder[]; pageInfo?: OrderPage['pageInfo'] };
    'ORDER_SUPPLIES::REJECT_LOAD_ORDERS': { error: unknown };
    'ORDER_SUPPLIES::PROMISE_SUBMIT_ORDER': {};
    'ORDER_SUPPLIES::RESOLVE_SUBMIT_ORDER': { newOrder: SupplyOrder };
    'ORDER_SUPPLIES::REJECT_SUBMIT_ORDER': Pick<OrderSuppliesState, 'errorMessage'>;
    'ORDER_SUPPLIES::TOGGLE_SELF_PICK_UP': {};
    'ORDER_SUPPLIES::CLEAR_CACHE': {};
    'ORDER_SUPPLIES::CLEAR_ERROR_MESSAGE': {};
    'ORDER_SUPPLIES::INIT_ADDRESS': { address: OrderAddress };
    'ORDER_SUPPLIES::UPDATE_ADDRESS': { fieldName: keyof OrderAddress; text: string };
  }
}

export interface OrderSuppliesState {
  /** What every order contains; both texts are keys for the translator. */
  supportedSupplies: { name: string; specs: string }[];
  lastLoadTime: number | null;
  loading: boolean;
  loadError: unknown;
  /** The back end's list, then those placed since. None of them was rejected. */
  orders: SupplyOrder[];
  /** To be fetched at the clinic instead of shipped. */
  pickup: boolean;
  submitting: boolean;
  /** Already translated. */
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

let app: AppServices;

export function initOrderSuppliesStore(services: AppServices): Reducer<OrderSuppliesState> {
  app = services;
  return orderSuppliesReducer;
}

const orderSuppliesReducer: Reducer<OrderSuppliesState> = (state = initialOrderSuppliesState, action) => {
  switch (action.type) {
    case 'persist/REHYDRATE':
      // A success of an earlier run would pass for that of the next order.
      return {
        ...initialOrderSuppliesState,
        ...action.payload.orderSupplies,
        loading: false,
        submitting: false,
        submittedSuccess: false,
      };
    case 'APP::LOGOUT_RESET':
      return initialOrderSuppliesState;

    case actions.PROMISE_LOAD_ORDERS:
      return { ...state, loading: true };
    case actions.RESOLVE_LOAD_ORDERS:
      return { ...state, loading: false, lastLoadTime: Date.now(), orders: action.data };
    case actions.REJECT_LOAD_ORDERS:
      return { ...state, loading: false, loadError: action.error };

    case actions.PROMISE_SUBMIT_ORDER:
      return { ...state, submitting: true };
    case actions.RESOLVE_SUBMIT_ORDER:
      return { ...state, submitting: false, submittedSuccess: true, orders: [...state.orders, action.newOrder] };
    case actions.REJECT_SUBMIT_ORDER:
      return { ...state, submitting: false, errorMessage: action.errorMessage };

    case actions.TOGGLE_SELF_PICK_UP:
      return { ...state, pickup: !state.pickup };
    case actions.CLEAR_CACHE:
      return { ...state, submittedSuccess: false, pickup: false };
    case actions.CLEAR_ERROR_MESSAGE:
      return { ...state, errorMessage: null };
    case actions.INIT_ADDRESS:
      return { ...state, address: action.address };
    case actions.UPDATE_ADDRESS:
      return { ...state, address: { ...state.address, [action.fieldName]: action.text } };
    default:
      return state;
  }
};

export const loadOrders = (force = false) =>
  load({
    when: ({ orderSupplies }) =>
      Boolean(app.api) && !orderSupplies.loading && (force || isDue(orderSupplies.lastLoadTime)),
    promise: { type: actions.PROMISE_LOAD_ORDERS },
    request: () => app.api!.order.orderList(),
    resolve: (reply) => ({
      type: actions.RESOLVE_LOAD_ORDERS,
      data: (reply.data ?? []).filter(({ status }) => status !== 'REJECTED'),
      pageInfo: 'pageInfo' in reply ? reply.pageInfo : undefined,
    }),
    reject: (error) => ({ type: actions.REJECT_LOAD_ORDERS, error }),
    failureEvent: EVENT_GET_ORDER_LIST_FAILED,
    failureProperties: (error) => ({ error }),
  });

const refusal = (reason: string): PlainAction => ({
  type: actions.REJECT_SUBMIT_ORDER,
  errorMessage: { title: t('Submit Failed'), description: t(reason) },
});

/** In a phone's words, and in a browser's. */
const NO_NETWORK = /Network request failed|Failed to fetch/;

async function place(api: NonNullable<AppServices['api']>, request: SupplyOrderRequest): Promise<PlainAction> {
  try {
    const reply = await api.order.createOrder(request);
    const placed = 'code' in reply ? reply.data : reply;
    const { id = '', status = '', createdAt = new Date().toISOString() } = placed ?? {};
    if (status === 'REJECTED') return refusal('You’ve already placed an order in the past 30 days');
    return { type: actions.RESOLVE_SUBMIT_ORDER, newOrder: { ...request, id, status, createdAt } };
  } catch (error) {
    trackWithProperties(EVENT_CREATE_ORDER_FAILED, { error });
    return refusal(NO_NETWORK.test(String(error)) ? 'Network request failed' : 'Unknown error');
  }
}

export const submitOrder =
  (request: SupplyOrderRequest): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    // A refusal now would end the flag of the order that is under way.
    if (getState().orderSupplies.submitting) return;
    const fault = validateOrderRequest(request);
    if (fault) return void dispatch(refusal(fault));
    if (!canLoad(getState()) || !app.api) return;
    const clearings = clearingCount();
    dispatch({ type: actions.PROMISE_SUBMIT_ORDER });
    const outcome = await place(app.api, request);
    if (clearings === clearingCount()) dispatch(outcome);
  };

export const initAddress = (): Thunk<void> => (dispatch, getState) => {
  const { orderSupplies, userProfile } = getState();
  dispatch({ type: actions.INIT_ADDRESS, address: completedAddress(orderSupplies.address, userProfile) });
};

export const updateAddress = (fieldName: keyof OrderAddress, text: string): PlainAction => ({
  type: actions.UPDATE_ADDRESS,
  fieldName,
  text,
});

export const toggleCheckSelfPickUp = (): PlainAction => ({ type: actions.TOGGLE_SELF_PICK_UP });
export const clearCache = (): PlainAction => ({ type: actions.CLEAR_CACHE });
export const dismissErrorMessage = (): PlainAction => ({ type: actions.CLEAR_ERROR_MESSAGE });

export const replaceWithOrders = (): Thunk<void> => () => app.navigation.navigate('Orders');
export const switchToReviewSupplies = (): Thunk<void> => () => app.navigation.navigate('ReviewSupplies');
export const switchToCreateNewOrder = (): Thunk<void> => () => app.navigation.navigate('CreateNewOrder');

/** By the tab's own name, which every layout has. */
export const replaceWithSettings = (): Thunk<void> => () => app.navigation.navigate('Settings');

export const latestOrderSelector = createSelector(
  [(state) => state.orderSupplies.orders],
  (orders) => [...orders].sort((a, b) => parseTime(b.createdAt) - parseTime(a.createdAt)).at(0) ?? null,
);

const MONTH = 31 * 86_400_000;

/** Asks the clock each time: the app may run for longer than the rest of the month. */
export function orderWithinMonthSelector(state: AppState) {
  const latest = latestOrderSelector(state);
  return latest !== null && Date.now() - parseTime(latest.createdAt) < MONTH;
}
