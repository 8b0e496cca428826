import { act, screen } from '@testing-library/react-native';
import type { OrderAddress } from '#/features/settings/orderAddress';
import { updateAddress } from '#/features/settings/orderSuppliesSlice';
import { navigate } from '#/navigation/navService';
import { openPages, settle, startClock, tap } from '#/testing/resultsTesting';
import { CreateNewOrderScreen } from './CreateNewOrderScreen';

beforeEach(() => startClock());
afterEach(() => jest.useRealTimers());

test('that an order failed isn’t told over a reading, whose failure it would seem', async () => {
  const { backend, dispatch, front, measure } = openPages({ Home: CreateNewOrderScreen });
  const address = {
    streetName: '1 Main St',
    city: 'Fresno',
    state: 'CA',
    postCode: '93701',
    phoneNumber: '5551234567',
  };
  act(() => {
    for (const [field, text] of Object.entries({ ...address, name: 'Maria' })) {
      dispatch(updateAddress(field as keyof OrderAddress, text));
    }
  });
  const answer = backend.faults.hold('order');
  backend.faults.add({ kind: 'refuse', path: 'order', times: 1 });
  await tap('Submit');
  await measure(185, 95);
  answer();
  await settle();
  expect(front()).toBe('TriageFirstMeasurementResultNewBp');
  expect(screen.queryByText('Submit Failed')).toBeNull();
  await act(async () => navigate('Home'));
  screen.getByText('Submit Failed');
});
