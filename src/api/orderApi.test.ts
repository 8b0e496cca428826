import { signedInApp } from '#/testing/signedInApp';
import { ordersOf } from '../../local-backend/domains/orders';
import type { OrderPage, PlacedOrder, SupplyOrderRequest } from './orderApi';
import type { Envelope } from './transport/request';

const address = {
  streetName: '12 Elm Street',
  streetNumber: ' ',
  unit: '',
  city: 'Winston-Salem',
  state: 'NC',
  country: 'US',
  postCode: '27101',
};

const order = (pickup: boolean): SupplyOrderRequest => ({
  orderPlanType: 'STRIP_LENS_100',
  pickup,
  pickupLocation: 'Pelbrook Family Clinic',
  phone: { countryCode: '1', number: '5550100001', type: 'MOBILE' },
  shipTo: { name: 'Maria Lopez', address },
});

describe.each([true, false])('with the product back end on: %s', (isHV) => {
  test('an order is listed, and the next one within a month is rejected', async () => {
    const { api, patient } = signedInApp(isHV);
    const place = async () => {
      const answer = await api.order.createOrder(order(false));
      return (isHV ? (answer as Envelope<PlacedOrder>).data : answer) as PlacedOrder;
    };
    const placed = await place();
    expect(placed).toMatchObject({ status: 'PROCESSING', createdAt: expect.any(String) });
    expect((await place()).status).toBe('REJECTED');
    const { data } = (await api.order.orderList()) as OrderPage;
    expect(data.map(({ status }) => status)).toEqual(['REJECTED', 'PROCESSING', 'DELIVERED']);
    expect(data[1]).toMatchObject({
      id: placed.id,
      shipTo: { name: 'Maria Lopez', address: { city: 'Winston-Salem' } },
    });
    expect(ordersOf(patient)).toHaveLength(3);
  });
});

test('the GraphQL form sends no address for an order that is fetched', async () => {
  const { api, patient } = signedInApp(false);
  await api.order.createOrder(order(true));
  expect(ordersOf(patient)[0].shipTo).toEqual({ name: 'Maria Lopez' });
});
