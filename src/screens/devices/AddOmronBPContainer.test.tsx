import { act, fireEvent, screen } from '@testing-library/react-native';
import { setBluetoothState } from '#/platform/doubles/bluetoothState';
import { SIMULATED_ADDRESSES } from '#/platform/simulator/deviceSdk';
import { playScene } from '#/platform/simulator/stage';
import { renderIn } from '#/testing/AppFrame';
import { signedInApp } from '#/testing/signedInApp';
import { AddOmronBPContainer } from './AddOmronBPContainer';

const pass = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  setBluetoothState('on');
  jest.useRealTimers();
});

test.each(['off', 'on'] as const)('a search without success is begun anew (Bluetooth %s)', async (bluetooth) => {
  setBluetoothState(bluetooth);
  playScene('nobody there');
  renderIn(signedInApp(true, 'omar').app, <AddOmronBPContainer />);
  await pass(20);
  setBluetoothState('on');
  playScene('healthy monitor');
  await act(async () => fireEvent.press(screen.getByText('Next: Begin Pairing')));
  await pass(3);
  expect(screen.getByText(SIMULATED_ADDRESSES.BP7250)).toBeTruthy();
});
