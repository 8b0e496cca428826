import type { AppState } from '#/store/store';
import type { SupplyOrder } from './records/orderRecords';
import { type GraphQLClient, gql } from './transport/graphql';
import type { StateReader } from './transport/productBackend';
import { callProduct, memberId, path } from './transport/productBackend';
import type { Envelope } from './transport/request';

/** An order as the patient places it. */
export interface SupplyOrderRequest extends Pick<SupplyOrder, 'pickup' | 'pickupLocation'> {
  orderPlanType: string;
  phone: { countryCode: string; number: string; type?: string };
  shipTo: { name: string; phoneNumber?: string; address?: SupplyOrder['shipTo']['address'] };
}

export interface OrderPage {
  data: SupplyOrder[];
  pageInfo: { total: number; lastPage: number };
}

export type PlacedOrder = Pick<SupplyOrder, 'id' | 'createdAt' | 'status'>;

export const getOrderList = (state: AppState) =>
  callProduct<SupplyOrder[]>(state, 'GET', path`/patient/${memberId(state)}/orders`);

export const createNewOrder = (state: AppState, order: SupplyOrderRequest) =>
  callProduct<PlacedOrder>(state, 'POST', path`/patient/${memberId(state)}/orders`, order);

const ORDER_LIST = gql`
  query orderList($filters: OrderListOpts, $page: Int, $count: Int) {
    orderList(filters: $filters, page: $page, count: $count) {
      data {
        id
        orderNumber
        createdAt
        status
        pickup
        pickupLocation
        phone { countryCode number }
        shipTo {
          name
          address {
            streetName
            streetNumber
            unit
            city
            state
            country { code description }
            postCode
          }
        }
      }
      pageInfo { total lastPage }
    }
  }
`;

const CREATE_ORDER = gql`
  mutation createOrder(
    $memberId: EID
    $orderPlanType: OrderPlanEnum
    $pickup: Boolean
    $pickupLocation: String
    $phone: InputPhone
    $shipTo: OrderShipToInput
  ) {
    createOrder(
      memberId: $memberId
      orderPlanType: $orderPlanType
      pickup: $pickup
      pickupLocation: $pickupLocation
      phone: $phone
      shipTo: $shipTo
    ) {
      id
      createdAt
      status
    }
  }
`;

/** What is fetched at the clinic is shipped nowhere. */
function withoutUnusedAddress(order: SupplyOrderRequest) {
  if (!order.pickup) return order;
  const { orderPlanType, pickup, pickupLocation, phone, shipTo } = order;
  const { name, phoneNumber } = shipTo;
  return { orderPlanType, pickup, pickupLocation, phone, shipTo: { name, phoneNumber } };
}

/** The product back end's answers come with their envelope, the others without. */
export const initializeOrderAPI = (client: GraphQLClient, getState: StateReader) => ({
  async orderList(): Promise<Envelope<SupplyOrder[]> | OrderPage> {
    const state = getState();
    if (state.functionality.isHV) return getOrderList(state);
    const { orderList } = await client.query<{ orderList: OrderPage }>(
      ORDER_LIST,
      { filters: { memberId: state.auth.user.id }, page: 1, count: 100 },
      'network-only',
    );
    return orderList;
  },

  async createOrder(order: SupplyOrderRequest): Promise<Envelope<PlacedOrder> | PlacedOrder> {
    const state = getState();
    if (state.functionality.isHV) return createNewOrder(state, order);
    const { createOrder } = await client.mutate<{ createOrder: PlacedOrder }>(CREATE_ORDER, {
      memberId: state.auth.user.id,
      ...withoutUnusedAddress(order),
    });
    return createOrder;
  },
});
