/*
 * Keeps each patient's supply orders and decides on the spot whether a new one is accepted. REST,
 * GraphQL and the order by phone all go through placeOrder, so the waiting time applies to each of
 * them. New orders go to the front of the list, and that order is what finds the latest one.
 */
import { type Domain, listPage, success } from '../domain.ts';
import type { Resolver } from '../graphql.ts';
import { type Patient, perPatient } from '../patients.ts';
import { DAY } from '../times.ts';

interface Order {
  id: string;
  orderNumber: string;
  createdAt: string;
  status: 'DELIVERED' | 'PROCESSING' | 'REJECTED';
  shipTo?: { name?: string; address?: Record<string, unknown> };
  [field: string]: unknown;
}

/**
 * At 45 days old, this order is past the 30-day wait, so the patient can order again at once.
 */
const firstOrder = ({ firstName, lastName, phone }: Patient): Order => ({
  id: 'order-1',
  orderNumber: 'HV-10482',
  createdAt: new Date(Date.now() - 45 * DAY).toISOString(),
  status: 'DELIVERED',
  orderPlanType: 'STRIP_LENS_100',
  pickup: false,
  pickupLocation: '',
  phone: { countryCode: '1', number: phone },
  shipTo: {
    name: `${firstName} ${lastName}`,
    address: {
      streetName: '1420 Maple Street',
      streetNumber: ' ',
      unit: '',
      city: 'Austin',
      state: 'TX',
      country: 'US',
      postCode: '78701',
    },
  },
});

/** The patient's supply orders, newest first. */
export const ordersOf = perPatient((patient) => (patient.enrolled ? [firstOrder(patient)] : []));

/** One set of supplies lasts a month: an order within 30 days of the last is rejected, and listed as such. */
function placeOrder(patient: Patient, request: object): Order {
  const orders = ordersOf(patient);
  // Rejected orders are passed over, so a refused attempt doesn't start the wait anew.
  const last = orders.find(({ status }) => status !== 'REJECTED');
  // After 29 days an order is too early; after exactly 30 it is accepted. Without an earlier order
  // there is nothing to wait for.
  const tooEarly = last && Date.now() - Date.parse(last.createdAt) < 30 * DAY;
  // The request is spread first, so it can't set its own id, number, time or status. Rejected
  // orders count towards the number too.
  const order: Order = {
    ...request,
    id: crypto.randomUUID(),
    orderNumber: `HV-${10_483 + orders.length}`,
    createdAt: new Date().toISOString(),
    status: tooEarly ? 'REJECTED' : 'PROCESSING',
  };
  orders.unshift(order);
  return order;
}

const COUNTRY = { code: 'US', description: 'United States' };

/**
 * GraphQL shows the country as an object, while the stored order and the REST answers keep it as
 * it was sent.
 */
const graphqlForm = (order: Order) => ({
  __typename: 'Order',
  ...order,
  shipTo: order.shipTo && {
    ...order.shipTo,
    address: order.shipTo.address && { ...order.shipTo.address, country: COUNTRY },
  },
});

export const orders: Domain = {
  rest(routes, { patientOf }) {
    routes.get('/patient/:memberId/orders', (context) => {
      const patient = patientOf(context);
      return success(context, ordersOf(patient));
    });
    routes.post('/patient/:memberId/orders', async (context) => {
      const patient = patientOf(context);
      return success(context, placeOrder(patient, await context.req.json()));
    });
  },

  graphql(_services, patient): Record<string, Resolver> {
    if (!patient) return {};
    return {
      orderList: (args) => listPage(ordersOf(patient), args, graphqlForm),
      createOrder: ({ memberId: _, ...request }) => graphqlForm(placeOrder(patient, request)),
    };
  },

  moves: {
    Supplies: [
      {
        name: 'order-by-phone',
        label: 'Take an order by phone',
        // The first order serves as a template for plan, phone and address; placeOrder replaces
        // its id, number, time and status.
        run: ({ patient }) => `The order is ${placeOrder(patient, firstOrder(patient)).status.toLowerCase()}.`,
      },
      {
        name: 'age-orders',
        label: 'Make all orders a month older',
        run({ patient }) {
          for (const order of ordersOf(patient)) {
            // One step of 31 days is just longer than the wait, so the next order goes through.
            // All orders move alike, which keeps the list in order.
            order.createdAt = new Date(Date.parse(order.createdAt) - 31 * DAY).toISOString();
          }
        },
      },
    ],
  },
};
