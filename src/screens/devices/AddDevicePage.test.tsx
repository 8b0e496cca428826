import { act, fireEvent, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import type { AddDeviceState, Candidate } from '#/devices/addDeviceSlice';
import { delay } from '#/lib/utilities';
import { navigate } from '#/navigation/navService';
import { openedAddresses, resetAddresses } from '#/platform/doubles/openAddress';
import { resetPermissions, setPermission } from '#/platform/doubles/permissions';
import { renderWithStore } from '#/testing/componentsTesting';
import { openPages } from '#/testing/resultsTesting';
import { AddDevicePage } from './AddDevicePage';

const NOBODY: AddDeviceState = { candidateList: [], firstTimeUp: false, deviceModel: 'RD6' };
const monitor = (bluetoothMac: string): Candidate => ({ bluetoothMac, model: 'RD6' });

function openPage(state: Partial<AddDeviceState> = {}) {
  const calls: string[] = [];
  const note =
    (name: string) =>
    (...values: unknown[]) => {
      calls.push([name, ...values].join(' '));
    };
  const page = (changes: Partial<AddDeviceState>) => (
    <AddDevicePage
      {...NOBODY}
      {...changes}
      showHSIntroduction={false}
      startDiscovery={note('start')}
      stopDiscovery={note('stop')}
      addSelectedDevice={note('add')}
      onDeviceSelected={note('select')}
      cancelHSIntroduction={note('skip')}
      markFound={note('found')}
      openScanner={note('scan')}
    />
  );
  const { rerender, unmount } = renderWithStore(page(state));
  return { calls, unmount, show: (changes: Partial<AddDeviceState>) => act(async () => rerender(page(changes))) };
}

const press = (text: string) => act(async () => fireEvent.press(screen.getByText(text)));

beforeEach(() => {
  resetAddresses();
  resetPermissions();
});
afterEach(() => jest.restoreAllMocks());

test('whoever leaves the search ends it, but not that of the measure page', async () => {
  const searching = openPage();
  searching.unmount();
  expect(searching.calls).toEqual(['stop']);

  const { calls, show, unmount } = openPage();
  await show({ candidateList: [monitor('A1')] });
  await press('Add Device');
  unmount();
  expect(calls).toEqual(['found true', 'stop', 'add A1']);
});

test('the header follows the search, and the help with several devices shows once', async () => {
  const { calls, show } = openPage();
  await show({ candidateList: [monitor('A1'), monitor('B2')] });
  await press('Got it');
  await show({ candidateList: [monitor('A1'), monitor('B2'), monitor('C3')] });
  expect(screen.queryByText('Got it')).toBeNull();
  expect(screen.queryByText('Add Device')).toBeNull();
  await show({});
  expect(calls).toEqual(['found true', 'found false']);
});

test.each([
  ['RD6', 'Can’t find device?'],
  ['QC6', 'Can’t find device?'],
  ['WL4', 'Searching for Scale'],
  ['ZA8', 'Device searching'],
] as const)('after a while without a %s: %s', (deviceModel, headline) => {
  openPage({ deviceModel, firstTimeUp: true });
  expect(screen.getByText(headline)).toBeTruthy();
});

test.each([
  ['granted', ['stop', 'scan'], []],
  ['blocked', [], ['settings']],
] as const)('Android with the camera %s', async (answer, expected, opened) => {
  jest.replaceProperty(Platform, 'OS', 'android');
  setPermission('camera', 'denied', answer);
  const { calls } = openPage();
  await press('Or scan code to add device');
  await press('Got it');
  expect(calls).toEqual(expected);
  expect(openedAddresses).toEqual(opened);
});

test('of several devices the one is added that was chosen right before', async () => {
  const { app, dispatch } = openPages();
  await act(async () => navigate('AddDevice'));
  for (const bluetoothMac of ['A1', 'B2']) act(() => dispatch({ type: 'ADD_DEVICE::DEVICE_CANDIDATE', bluetoothMac }));
  await press('Got it');
  await press('A1');
  await act(() => delay(20));
  await act(async () => {
    for (const text of ['B2', 'Add Device']) fireEvent.press(screen.getByText(text));
  });
  expect(app.store.getState().userDevices.devices).toMatchObject([{ bluetoothMac: 'B2' }]);
});
