import { Platform } from 'react-native';
import { shownAlerts } from '#/platform/doubles/alert';
import { failBluetooth, setBluetoothState } from '#/platform/doubles/bluetoothState';
import { setPreferredLanguages } from '#/platform/doubles/localization';
import { setLocationServices } from '#/platform/doubles/locationProviders';
import * as permissions from '#/platform/doubles/permissions';
import { resetStorage, storage } from '#/platform/doubles/storage';
import { settled } from '#/testing/localBackend';
import { measuringPhone } from '#/testing/measureFormTesting';
import type { VitalGroupName } from '#/vitals/measurementRecord';
import { measureWithDevice } from './measureFormSlice';

beforeEach(() => {
  resetStorage();
  permissions.resetPermissions();
  setBluetoothState('on');
  setLocationServices(true);
  jest.spyOn(console, 'log').mockImplementation(() => {});
});

afterEach(() => jest.restoreAllMocks());

const use = (os: 'android' | 'ios') => {
  jest.replaceProperty(Platform, 'OS', os);
  if (os === 'android') jest.spyOn(Platform, 'Version', 'get').mockReturnValue(34);
};

/** A patient's phone with these devices, registered one after the other. */
function phoneWith(...models: string[]) {
  const phone = measuringPhone({ online: false });
  const { dispatch } = phone.app.store;
  const groups = phone.app.knowledgeBase.vitals.getSupportedVitalGroups();
  dispatch({ type: 'persist/REHYDRATE', payload: { measurements: { supportedVitalGroups: groups } } as never });
  const add = (model: string) => dispatch({ type: 'USER_DEVICES::ADD_DEVICE_AUTO', device: phone.registered(model) });
  models.forEach(add);
  phone.opened.length = 0;
  const start = async (group: VitalGroupName) => {
    phone.select(group);
    await dispatch(measureWithDevice(group));
    return phone.opened.map(([, route]) => route);
  };
  return { ...phone, dispatch, add, start };
}

test.each<[VitalGroupName, string[], string | undefined]>([
  ['BG', [], 'MeasureWithQC6'],
  ['BG', ['QC6'], 'MeasureWithQC6'],
  ['BG', ['QA7'], 'MeasureWithQA7'],
  ['BG', ['QA7', 'QC6'], 'MeasureWithQC6'],
  ['BP', ['RD6'], 'MeasureWithRD6'],
  ['BP', ['RD6', 'BP7250'], 'MeasureWithBP7250'],
  ['BP', ['BP7250', 'RD6'], 'MeasureWithRD6'],
  ['HS', ['WL6'], 'MeasureWithWL4'],
  ['PO', [], 'MeasureWithXP7'],
  ['TM', [], 'MeasureWithYT9C'],
  ['AM', [], 'MeasureWithZA8'],
  ['CGM', [], undefined],
])('%s with %j: the last device added measures', async (group, models, route) => {
  permissions.setPermission('microphone', 'granted');
  expect(await phoneWith(...models).start(group)).toEqual(route ? [route] : []);
});

test('the default device follows the registry, but not in the middle of a measurement', () => {
  const { form, select, add, dispatch } = phoneWith('RD6');
  select('BP');
  expect(form()).toMatchObject({ device: { model: 'RD6' }, eligibleDevices: [{ model: 'RD6' }] });
  for (const routeName of ['MeasureWithRD6', 'TriageBpSymptom', 'MeasurementResultBp'] as const) {
    dispatch({ type: 'NAV_SERVICE::ROUTE_CHANGED', routeName });
    select('HS');
    expect(form().vitalGroup?.name).toBe('BP');
  }
  dispatch({ type: 'NAV_SERVICE::ROUTE_CHANGED', routeName: 'AddDevice' });
  add('BP7250');
  expect(form()).toMatchObject({ vitalGroup: { name: 'BP' }, device: { model: 'BP7250' } });
  const { id: deviceId = '', model: deviceModel = '' } = form().device ?? {};
  dispatch({ type: 'USER_DEVICES::REMOVE_DEVICE', deviceId, deviceModel });
  expect(form().device).toMatchObject({ model: 'RD6' });
});

describe('no measuring page opens', () => {
  test('with Bluetooth off', async () => {
    setBluetoothState('unauthorized');
    const { app, start } = phoneWith('RD6');
    expect(await start('BP')).toEqual([]);
    expect(app.store.getState().authorityStatus).toMatchObject({ displayTutorial: true, unauthorized: true });
  });

  test('while the phone doesn’t tell of its Bluetooth', async () => {
    failBluetooth(new Error('no adapter'));
    expect(await phoneWith('RD6').start('BP')).toEqual([]);
  });

  test('on Android without the permissions for Bluetooth', async () => {
    use('android');
    const { start } = phoneWith('RD6');
    expect(await start('BP')).toEqual([]);
    permissions.setPermission('bluetoothScan', 'granted');
    permissions.setPermission('bluetoothConnect', 'granted');
    expect(await start('BP')).toEqual(['MeasureWithRD6']);
  });
});

describe('the jack meter needs the microphone', () => {
  test('and no Bluetooth', async () => {
    setBluetoothState('off');
    permissions.setPermission('microphone', 'denied', 'granted');
    const { app, start } = phoneWith('QA7');
    expect(await start('BG')).toEqual(['MeasureWithQA7']);
    expect(app.store.getState().authorityStatus.microphoneStatus).toBe('granted');
  });

  test('refused for good, it sends the patient to the settings', async () => {
    permissions.setPermission('microphone', 'denied', 'blocked');
    expect(await phoneWith('QA7').start('BG')).toEqual([]);
    await settled();
    expect(shownAlerts.at(-1)).toMatchObject({ title: '“Halvora” Would Like to Access Your Microphone' });
  });

  test('Android asks again after a first refusal', async () => {
    use('android');
    const ask = jest.spyOn(permissions, 'requestPermission');
    ask.mockResolvedValueOnce('denied').mockResolvedValueOnce('granted');
    expect(await phoneWith('QA7').start('BG')).toEqual(['MeasureWithQA7']);
    expect(ask).toHaveBeenCalledTimes(2);
  });
});

test.each([
  [null, 'vi-VN', 'vi-VN'],
  [null, 'fr-FR', 'en'],
  ['zh-Hant', 'en-US', 'zh-Hant'],
])('with %j chosen and a phone in %s the form speaks %s', async (chosen, phoneLanguage, expected) => {
  if (chosen) await storage.setItem('languageTag', chosen);
  setPreferredLanguages([phoneLanguage]);
  const { app, form } = measuringPhone({ online: false });
  app.store.dispatch({ type: 'APP::READY' });
  await settled();
  expect(form().languageTag).toBe(expected);
});
