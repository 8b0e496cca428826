import { act } from '@testing-library/react-native';
import { selectVitalGroup } from '#/measurement/form/measureFormSlice';
import { SIMULATED_ADDRESSES } from '#/platform/simulator/deviceSdk';
import { playScene } from '#/platform/simulator/stage';
import { renderIn } from '#/testing/AppFrame';
import { signedInApp } from '#/testing/signedInApp';
import { MeasureWithBP7250Container } from './MeasureWithBP7250Container';

afterEach(() => jest.useRealTimers());

test('a sync that the patient has watched here leaves the home tab nothing to tell', async () => {
  jest.useFakeTimers();
  playScene('healthy monitor');
  const monitor = { id: 'own', model: 'BP7250', vitals: [], bluetoothMac: SIMULATED_ADDRESSES.BP7250 };
  const userDevices = { devices: [monitor], defaultDeviceOf: { BP: 'own' } } as object;
  const { app } = signedInApp(true, 'grace', { userDevices, netInfo: { isConnected: false } });
  app.store.dispatch(selectVitalGroup(null));
  renderIn(app, <MeasureWithBP7250Container />);
  await act(() => jest.advanceTimersByTimeAsync(5000));
  const { measurements, measureWithBP7250 } = app.store.getState();
  expect(measurements.BP.offlineMeasurements).toHaveLength(3);
  expect(measureWithBP7250).toMatchObject({ measurementInSession: true, newData: null });
});
