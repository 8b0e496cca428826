import { abandonOpenRequests } from '#/api/transport/openRequests';
import { pressAlertButton } from '#/platform/doubles/alert';
import { settled } from '#/testing/localBackend';
import { signedInApp } from '#/testing/signedInApp';
import { createTestApp } from '#/testing/testApp';
import { ordersOf } from '../../../local-backend/domains/orders';
import { completedAddress, type OrderAddress, orderRequestOf } from './orderAddress';
import { validateOrderRequest } from './orderChecks';
import {
  initialOrderSuppliesState,
  latestOrderSelector,
  orderWithinMonthSelector,
  submitOrder,
} from './orderSuppliesSlice';

const HOME: OrderAddress = {
  name: "Mia O'Neil",
  phoneNumber: '(555) 010-0001',
  streetName: '12 Main St #4',
  unit: '',
  city: 'St. Louis',
  state: 'MO',
  postCode: '63101-1234',
};
const request = (changes: Partial<OrderAddress> = {}, pickup = false) =>
  orderRequestOf({ ...HOME, ...changes }, pickup, 'Clinic');

const online = { netInfo: { isConnected: true } };

test.each<[Partial<OrderAddress>, boolean, string | null]>([
  [{}, false, null],
  [{ city: 'Winston-Salem' }, false, null],
  [{ name: 'M@', phoneNumber: '1' }, true, 'name'],
  [{ phoneNumber: '555010000', streetName: '' }, false, 'phone number'],
  [{ streetName: '', city: '', state: '', postCode: '' }, true, null],
  [{ streetName: '12 <Main>', unit: '!' }, false, 'address'],
  [{ unit: '4\\B', city: '' }, false, 'apt'],
  [{ city: 'San José', state: '' }, false, 'city'],
  [{ city: 'A:B' }, false, 'city'],
  [{ state: '', postCode: '' }, false, 'state'],
  [{ postCode: '63101-12345' }, false, 'zip code'],
  [{ postCode: '631 01' }, false, 'zip code'],
])('the first fault of %j (pick-up: %s) is: %s', (changes, pickup, fault) => {
  expect(validateOrderRequest(request(changes, pickup))).toBe(fault && `Please input valid ${fault}`);
});

test.each([
  ['california', 'CA'],
  ['ca', 'CA'],
  ['Ontario', ''],
])('the profile fills only what is empty, with %s as %j', (state, code) => {
  const addressObj = { streetNumber: '7', streetName: 'Elm St 🌳', city: 'Davis', state };
  const profile = { firstName: 'Maria', lastName: 'Lopez', phone: [{ number: '5550109999' }], addressObj };
  expect(completedAddress(HOME, profile)).toEqual(HOME);
  expect(completedAddress({ ...HOME, name: '', streetName: '' }, profile)).toEqual({
    ...HOME,
    name: 'Maria Lopez',
    streetName: '7 Elm St',
    city: 'Davis',
    state: code,
    postCode: '',
  });
});

describe.each([true, false])('product back end: %s', (isHV) => {
  test('one order is placed for two taps; the next is refused, and never listed', async () => {
    const { app, patient } = signedInApp(isHV, 'maria', online);
    const { dispatch, getState } = app.store;
    await Promise.all([dispatch(submitOrder(request())), dispatch(submitOrder(request()))]);
    expect(ordersOf(patient)).toHaveLength(2);
    expect(getState().orderSupplies.submittedSuccess).toBe(true);
    expect(latestOrderSelector(getState())?.id).toBe(ordersOf(patient)[0].id);

    dispatch({ type: 'ORDER_SUPPLIES::CLEAR_CACHE' });
    await dispatch(submitOrder(request()));
    expect(getState().orderSupplies).toMatchObject({
      submitting: false,
      submittedSuccess: false,
      errorMessage: { description: 'You’ve already placed an order in the past 30 days' },
    });
    await settled();
    expect(getState().orderSupplies.orders.map(({ status }) => status)).toEqual(['PROCESSING', 'DELIVERED']);
  });

  test.each([
    ['drop', 'Network request failed'],
    ['refuse', 'Unknown error'],
  ] as const)('a failed call (%s) says: %s', async (kind, description) => {
    const { app, backend } = signedInApp(isHV, 'maria', online);
    backend.services.faults.add({ kind, path: 'rder' });
    await app.store.dispatch(submitOrder(request()));
    expect(app.store.getState().orderSupplies).toMatchObject({
      submittedSuccess: false,
      errorMessage: { description },
    });
  });
});

test('the answer for a patient who has left is nothing to the next one', async () => {
  const { app } = signedInApp(true, 'maria', online);
  const sending = app.store.dispatch(submitOrder(request()));
  abandonOpenRequests();
  app.store.dispatch({ type: 'APP::LOGOUT_RESET' });
  await sending;
  expect(app.store.getState().orderSupplies).toEqual(initialOrderSuppliesState);
});

test('an order that an ended session has cut off isn’t told as failed after the next sign-in', async () => {
  const { app, backend } = signedInApp(true, 'maria', online);
  const release = backend.services.faults.hold('order');
  const sending = app.store.dispatch(submitOrder(request()));
  await settled();
  backend.expireSessions();
  app.store.dispatch({ type: 'API::SESSION_REFUSED', error: new Error('Session invalid or expired') });
  await settled();
  pressAlertButton('Go To Login Page');
  await settled();
  release();
  await sending;
  expect(app.store.getState().orderSupplies).toMatchObject({ submitting: false, errorMessage: null });
});

test('a restart keeps the address, but neither a success nor a send', () => {
  const app = createTestApp({ orderSupplies: { address: HOME, submittedSuccess: true, submitting: true } });
  expect(app.store.getState().orderSupplies).toEqual({ ...initialOrderSuppliesState, address: HOME });
});

test('the month after the newest order ends after 31 days, also while the app runs', () => {
  const orders = ['2026-01-01T10:00:00', '2026-03-01T10:00:00', '2026-02-01T10:00:00'].map((createdAt) => ({
    ...request(),
    id: createdAt,
    status: 'DELIVERED',
    createdAt,
  }));
  const state = createTestApp({ orderSupplies: { orders } }).store.getState();
  const now = jest.spyOn(Date, 'now');
  const within = ['2026-04-01T09:00:00Z', '2026-04-01T10:00:00Z'].map((time) => {
    now.mockReturnValue(Date.parse(time));
    return orderWithinMonthSelector(state);
  });
  now.mockRestore();
  expect(within).toEqual([true, false]);
});

test.each([
  [true, { streetName: '99 New St' }],
  [false, { unit: '7' }],
  [false, { phoneNumber: '(555) 010-0002' }],
])(
  'an order that is corrected after a lost try isn’t shown as placed (product back end: %s, %j)',
  async (isHV, change) => {
    const { app, backend, patient } = signedInApp(isHV, 'maria', online);
    ordersOf(patient).length = 0;
    // The look-up's, too.
    backend.faults.add({ kind: 'lose-answer', path: '/' });
    await app.store.dispatch(submitOrder(request()));
    await settled();
    backend.faults.clear();
    await app.store.dispatch(submitOrder(request(change)));
    await settled();
    const { submittedSuccess, errorMessage } = app.store.getState().orderSupplies;
    expect([submittedSuccess, errorMessage?.description]).toEqual([
      false,
      'You’ve already placed an order in the past 30 days',
    ]);
  },
);
