import { EVENT_CREATE_ORDER_FAILED, EVENT_GET_ORDER_LIST_FAILED } from '#/analytics/events';
import { isDue, load } from '#/api/load';
import type { OrderPage, PlacedOrder, SupplyOrderRequest } from '#/api/orderApi';
import { parseTime } from '#/api/parsers/parseTime';
import type { SupplyOrder } from '#/api/records/orderRecords';
import { isSessionOver } from '#/api/transport/failureText';
import { NO_ANSWER } from '#/api/transport/request';
import { write } from '#/api/write';
import { alertNetworkError } from '#/components/dialogs/alertNetworkError';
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
    topic: 'orders',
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

const refusal = (reason: string | null): PlainAction => ({
  type: actions.REJECT_SUBMIT_ORDER,
  errorMessage: reason === null ? null : { title: t('Submit Failed'), description: t(reason) },
});

const placedIn = (reply: Awaited<ReturnType<NonNullable<AppServices['api']>['order']['createOrder']>>) =>
  'code' in reply ? reply.data : reply;

const DAY = 86_400_000;

/** All that tells one order from another. What is fetched at the clinic goes to no address. */
function contentOf({ pickup, pickupLocation, phone, shipTo }: SupplyOrderRequest) {
  const { streetName, unit, city, state, postCode } = shipTo.address ?? {};
  const place = pickup ? [pickupLocation] : [streetName, unit, city, state, postCode];
  return [pickup, shipTo.name, phone.number, ...place].map((each) => each || '').join('\n');
}

/** The same order among those of the last day. The clinic sends one a month, so it can be no earlier one. */
const isPlaced = (request: SupplyOrderRequest) => (order: SupplyOrder) =>
  Date.now() - parseTime(order.createdAt) < DAY &&
  order.status !== 'REJECTED' &&
  contentOf({ ...request, ...order }) === contentOf(request);

export const submitOrder =
  (request: SupplyOrderRequest): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    // A refusal now would end the flag of the order that is under way.
    if (getState().orderSupplies.submitting) return;
    const fault = validateOrderRequest(request);
    if (fault) return void dispatch(refusal(fault));
    const outcome = await dispatch(
      write<PlacedOrder | null | undefined>({
        topic: 'orders',
        promise: { type: actions.PROMISE_SUBMIT_ORDER },
        request: async () => placedIn(await app.api!.order.createOrder(request)),
        findSent: async () => (await app.api!.order.orderList()).data?.find(isPlaced(request)),
        resolve(placed) {
          const { id = '', status = '', createdAt = new Date().toISOString() } = placed ?? {};
          return status === 'REJECTED'
            ? refusal('You’ve already placed an order in the past 30 days')
            : { type: actions.RESOLVE_SUBMIT_ORDER, newOrder: { ...request, id, status, createdAt } };
        },
        reject(error, reason) {
          // Neither a session's end nor a sign-out is the order's failure.
          if (reason === 'patientLeft' || isSessionOver(error)) return refusal(null);
          return refusal(reason === 'unanswered' ? NO_ANSWER : 'Unknown error');
        },
        failureEvent: EVENT_CREATE_ORDER_FAILED,
        failureProperties: (error) => ({ error }),
      }),
    );
    if (outcome === 'offline') dispatch(alertNetworkError);
    // An order that was refused, or isn't known to be placed: what the clinic has decides what is offered next.
    const { submittedSuccess } = getState().orderSupplies;
    if (outcome !== 'patientLeft' && !submittedSuccess) void dispatch(loadOrders(true));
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
