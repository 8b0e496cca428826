import { waitFor } from '@testing-library/react-native';
import { abandonOpenRequests } from '#/api/transport/openRequests';
import type { DeviceListEntry } from '#/api/userDevicesApi';
import { analyticsRecord, resetAnalyticsRecord } from '#/platform/doubles/analyticsModule';
import { settled } from '#/testing/localBackend';
import { reconnect } from '#/testing/logsTesting';
import { signedInApp } from '#/testing/signedInApp';
import { VITAL_GROUP_AM } from '#/vitals/vitalGroups';
import { auditTrail } from '../../local-backend/domains/audit';
import { devicesOf } from '../../local-backend/domains/devices';
import { initializeKnowledgeBaseAPI, SUPPORTED_VITAL_GROUPS } from './knowledgeBase';
import { mergeDevices, missingDefaults, NO_DEFAULT_DEVICES, type UserDevice } from './userDevicesRegistry';
import { loadRegisteredDevices, unregisteredDevicesSelector, uploadUserDevicesInfo } from './userDevicesSlice';

const MODELS = initializeKnowledgeBaseAPI().devices.getSupportedDevices();
const recordOf = (model: string) => {
  const record = MODELS.find((each) => each.model === model);
  if (!record) throw new Error(model);
  return record;
};

const own = (id: string, model: string, bluetoothMac?: string): UserDevice => ({
  id,
  ...recordOf(model),
  bluetoothMac,
});
const A = 'A0A0A0A0A0A1';
const B = 'B0B0B0B0B0B2';
const WL4_AT_B = { deviceType: 'WL4', macAddress: B };
const groups = SUPPORTED_VITAL_GROUPS;

describe('the merge with the back end', () => {
  const merged = (devices: UserDevice[], listed: [string, string][], backEndDecides: boolean) =>
    mergeDevices(
      devices,
      listed.map(([deviceType, macAddress]) => ({ deviceType, macAddress })),
      MODELS,
      backEndDecides,
    ).map(({ model, bluetoothMac }) => `${model} ${bluetoothMac}`);

  test.each<[string, UserDevice[], [string, string][], boolean, string[]]>([
    ['new devices follow the old ones', [own('1', 'WL6', B)], [['RD6', A]], false, [`WL6 ${B}`, `RD6 ${A}`]],
    ['the last word takes out what is not listed', [own('1', 'WL6', B)], [['RD6', A]], true, [`RD6 ${A}`]],
    ['another model at the same address', [own('1', 'RD6', A)], [['QC6', A]], true, [`QC6 ${A}`]],
    [
      'a device listed twice',
      [],
      [
        ['RD6', A],
        ['RD6', A],
      ],
      false,
      [`RD6 ${A}`],
    ],
    [
      'models and addresses of no use',
      [],
      [
        ['ZA8', A],
        ['??', A],
        ['RD6', 'A0:A0:A0:A0:A0:A1'],
        ['RD6', ''],
      ],
      false,
      [],
    ],
    ['a longer address', [], [['RD6', `${A}7`]], false, [`RD6 ${A}7`]],
  ])('%s', (_case, devices, listed, backEndDecides, expected) => {
    expect(merged(devices, listed, backEndDecides)).toEqual(expected);
  });
});

describe('missing defaults', () => {
  const chosen = (devices: UserDevice[], defaults = {}, supported = groups) =>
    missingDefaults({ ...NO_DEFAULT_DEVICES, ...defaults }, devices, supported).map(
      ({ vitalGroupName, deviceId }) => `${vitalGroupName} ${deviceId}`,
    );

  test.each<[string, UserDevice[], object, string[]]>([
    ['the Omron monitor goes first', [own('rd6', 'RD6', A), own('omron', 'BP7250', B)], {}, ['BP omron']],
    ['a Bluetooth meter goes before the jack', [own('qa7', 'QA7'), own('qc6', 'QC6', A)], {}, ['BG qc6']],
    ['the body composition scale', [own('wl4', 'WL4', A), own('wl6', 'WL6', B)], {}, ['HS wl6']],
    ['the older of two alike', [own('1', 'RD6', A), own('2', 'RD6', B)], {}, ['BP 1']],
    ['a choice stands', [own('rd6', 'RD6', A), own('omron', 'BP7250', B)], { BP: 'rd6' }, []],
    ['a device that has gone is no choice', [own('rd6', 'RD6', A)], { BP: 'gone' }, ['BP rd6']],
    ['one for each group', [own('po', 'XP7', A), own('tm', 'YT9C', B)], {}, ['PO po', 'TM tm']],
  ])('%s', (_case, devices, defaults, expected) => expect(chosen(devices, defaults)).toEqual(expected));

  test('only the groups that the patient measures', () => {
    expect(chosen([own('rd6', 'RD6', A)], {}, [VITAL_GROUP_AM])).toEqual([]);
  });
});

const online = { netInfo: { isConnected: true }, measurements: { supportedVitalGroups: groups } };

function openApp(isHV: boolean, userDevices = {}, more = {}) {
  const { app, patient, ...rest } = signedInApp(isHV, 'omar', { ...online, ...more, userDevices });
  const { dispatch, getState } = app.store;
  const registry = () => getState().userDevices;
  const model = (group: 'BP' | 'BG') =>
    registry().devices.find(({ id }) => id === registry().defaultDeviceOf[group])?.model;
  return { app, dispatch, registry, defaultModel: model, filed: devicesOf(patient), patient, ...rest };
}

const sent = (model: string, bluetoothMac: string) => ({ ...recordOf(model), bluetoothMac });
const failures = () =>
  analyticsRecord.events.filter(({ name }) => name.endsWith('DEVICE_FAILED')).map(({ name }) => name);

beforeEach(() => resetAnalyticsRecord());

test('the product back end learns of each device that comes and goes', async () => {
  const { dispatch, registry, defaultModel, filed } = openApp(true);
  dispatch({ type: 'USER_DEVICES::ADD_DEVICE_AUTO', device: sent('BP7250', A) });
  dispatch({ type: 'USER_DEVICES::ADD_DEVICE', device: sent('RD6', B) });
  expect(defaultModel('BP')).toBe('RD6');
  const entry = (...devices: [string, string][]) => ({
    vitalType: 'BP',
    monitorMethod: 'APP_MONITOR',
    devices: devices.map(([deviceModel, deviceId]) => ({ deviceId, deviceModel, deviceType: 'BP' })),
  });
  await waitFor(() => expect(filed.deviceList).toEqual([entry(['BP7250', A], ['RD6', B])]));
  expect(registry().deviceList).toEqual(filed.deviceList);

  const { id } = registry().devices[1];
  dispatch({ type: 'USER_DEVICES::REMOVE_DEVICE', deviceId: id, deviceModel: 'RD6', bluetoothMac: B });
  expect(defaultModel('BP')).toBe('BP7250');
  await waitFor(() => expect(filed.deviceList).toEqual([entry(['BP7250', A])]));
  expect(failures()).toEqual([]);
});

test('the GraphQL back end gets the whole list, without the audio-jack meter, and can have the last word', async () => {
  const { dispatch, registry, defaultModel, filed } = openApp(false, { devices: [own('jack', 'QA7', '000000000000')] });
  dispatch({ type: 'USER_DEVICES::ADD_DEVICE', device: sent('RD6', A) });
  await waitFor(() => expect(filed.connected.devices).toEqual([{ deviceType: 'RD6', macAddress: A }]));

  filed.connected = { devices: [{ deviceType: 'BP7250', macAddress: B }], fixTag: 1 };
  await dispatch(loadRegisteredDevices());
  expect(registry().devices.map(({ model }) => model)).toEqual(['QA7', 'BP7250']);
  expect(defaultModel('BP')).toBe('BP7250');
  expect(registry()).toMatchObject({ fixTag: 1, loading: false, defaultDeviceOf: { BG: 'jack' } });
});

test('a device added again replaces the one at its address', () => {
  const devices = [own('old', 'RD6', A), own('other', 'BP7250', B)];
  const { dispatch, registry } = openApp(true, { devices, defaultDeviceOf: { ...NO_DEFAULT_DEVICES, BP: 'other' } });
  dispatch({ type: 'USER_DEVICES::ADD_DEVICE', device: sent('RD6', A) });
  const [omron, added] = registry().devices;
  expect([omron.id, added.model]).toEqual(['other', 'RD6']);
  expect(added.id).toMatch(/^unregistered-[\da-f]{8}-[\da-f]{4}-1/);
  expect(registry().defaultDeviceOf.BP).toBe(added.id);
  expect(unregisteredDevicesSelector({ userDevices: registry() } as never)).toEqual(registry().devices);
});

test('when devices are loaded, and when not', async () => {
  const { dispatch, registry, filed, backend } = openApp(true);
  const entry: DeviceListEntry = {
    vitalType: 'BP',
    monitorMethod: 'APP_MONITOR' as DeviceListEntry['monitorMethod'],
    devices: [{ deviceId: A, deviceModel: 'RD6', deviceType: 'BP' }],
  };
  filed.deviceList = [entry];
  await dispatch(loadRegisteredDevices(false));
  expect(registry().devices).toEqual([]);

  backend.faults.add({ kind: 'refuse', path: '/device', msg: 'no', times: 1 });
  await dispatch(loadRegisteredDevices());
  expect(registry()).toMatchObject({ devices: [], loading: false });
  expect(failures()).toEqual(['EVENT_LOAD_USER_DEVICE_FAILED']);

  await Promise.all([dispatch(loadRegisteredDevices()), dispatch(loadRegisteredDevices())]);
  expect(registry().devices).toHaveLength(1);

  // The next patient on the phone doesn't get the answer to this one's question.
  const load = dispatch(loadRegisteredDevices());
  abandonOpenRequests();
  dispatch({ type: 'APP::LOGOUT_RESET' });
  dispatch({ type: 'AUTH::RESOLVE_LOGOUT' });
  await load;
  expect(registry()).toMatchObject({ devices: [], loading: false, supportedDevices: MODELS });
  await dispatch(uploadUserDevicesInfo('A'));
  expect(filed.deviceList).toEqual([entry]);
});

test.each([true, false])('a device added off line is reported, and leaves the others alone (%s)', async (isHV) => {
  const offline = { ...online, netInfo: { isConnected: false } };
  const { app, dispatch, registry, filed, backend } = openApp(isHV, {}, offline);
  filed.connected = { devices: [WL4_AT_B], fixTag: 1 };
  dispatch({ type: 'USER_DEVICES::ADD_DEVICE', device: sent('RD6', A) });
  backend.faults.add({ kind: 'lose-answer', path: isHV ? '/device' : 'uploadUserDevicesInfo', times: 1 });
  reconnect(app);
  await settled();
  await dispatch(loadRegisteredDevices());
  const held = isHV ? filed.deviceList[0].devices.map(({ deviceId }) => deviceId) : filed.connected.devices;
  expect(held).toEqual(isHV ? [A] : [{ deviceType: 'RD6', macAddress: A }, WL4_AT_B]);
  expect(registry().devices.map(({ bluetoothMac }) => bluetoothMac)).toContain(A);
  reconnect(app);
  await settled();
  expect(registry().unreported).toEqual([]);
});

test('a device that has connected is kept once and reported each time', async () => {
  const { dispatch, registry, patient } = openApp(false);
  const connected = { type: 'MEASURE_WITH_RD6::CONNECTED', deviceType: 'RD6', macAddress: A } as never;
  dispatch(connected);
  dispatch(connected);
  const pair = { deviceType: 'RD6', macAddress: A };
  expect(registry().connectedDevices).toEqual([pair]);
  const reports = auditTrail(patient).phoneReports;
  await waitFor(() => expect(reports).toHaveLength(2));
  expect(reports[1]).toMatchObject({ connectedDeviceInfo: [pair] });
});

test.each([
  [{ QA7: 'APP_SYNC' }, groups, ['QA7-NOSERIAL']],
  [{ Veyra: 'APP_SYNC', QC6: 'CELLULAR' }, groups, ['QA7-NOSERIAL']],
  [{ QA7: 'APP_SYNC', QC6: 'APP_SYNC' }, groups, []],
  [{}, groups, []],
  [{ QA7: 'APP_SYNC' }, [VITAL_GROUP_AM], []],
])('the audio-jack meter with the records %j', (deviceRecords, supportedVitalGroups, ids) => {
  const { dispatch, registry } = openApp(
    true,
    {},
    { userProfile: { deviceRecords }, measurements: { supportedVitalGroups } },
  );
  const update = () => dispatch({ type: 'MEASUREMENTS::UPDATE_SUPPORTED_VITAL_GROUP' });
  update();
  update();
  expect(registry().devices.map(({ id }) => id)).toEqual(ids);
  expect(registry().defaultDeviceOf.BG).toBe(ids[0] ?? null);
});
