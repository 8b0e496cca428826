import { Platform } from 'react-native';
import { pressAlertButton, shownAlerts } from '#/platform/doubles/alert';
import { analyticsRecord, resetAnalyticsRecord } from '#/platform/doubles/analyticsModule';
import { failBluetooth, refuseBluetooth, setBluetoothState } from '#/platform/doubles/bluetoothState';
import { failChangingContacts, readAddressBook, setAddressBook } from '#/platform/doubles/contacts';
import { renamePhone } from '#/platform/doubles/deviceInformation';
import { setLocationServices } from '#/platform/doubles/locationProviders';
import { openedAddresses, resetAddresses } from '#/platform/doubles/openAddress';
import { requestedPermissions, resetPermissions, setPermission } from '#/platform/doubles/permissions';
import { signedInApp } from '#/testing/signedInApp';
import { auditTrail } from '../../local-backend/domains/audit';
import {
  androidCheckLocationPermissions,
  closeTutorial,
  enableBluetooth,
  requestAddToContacts,
  requestCameraAndMicrophonePermissions,
  requestCameraPermission,
  requestContactsPermissions,
  showTutorial,
  showTutorialForiOS,
  syncAuthorityStatusToServer,
  updatePermissionsStatus,
} from './authorityStatusSlice';

const usePhone = (os: 'android' | 'ios', version: number) => {
  jest.replaceProperty(Platform, 'OS', os);
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(version);
};

const settle = () => jest.advanceTimersByTimeAsync(50);

function openApp(stored = {}) {
  const { app, patient, backend } = signedInApp(true, 'maria', stored);
  const { dispatch, getState } = app.store;
  return { dispatch, status: () => getState().authorityStatus, reports: auditTrail(patient).phoneReports, backend };
}

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['performance'] });
  resetAnalyticsRecord();
  resetPermissions();
  resetAddresses();
  setBluetoothState('on');
  setLocationServices(true);
  setAddressBook([]);
  shownAlerts.length = 0;
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

describe('the gate before Bluetooth', () => {
  const pass = async () => {
    const callback = jest.fn();
    await androidCheckLocationPermissions(callback);
    await settle();
    return callback.mock.calls.length === 1;
  };

  test('Android 12 asks twice at most, then leads to the settings, and forgets it once all is granted', async () => {
    usePhone('android', 31);
    const { status, dispatch } = openApp();
    setPermission('bluetoothScan', 'denied', 'granted');
    setPermission('bluetoothConnect', 'denied');
    expect([await pass(), await pass(), await pass()]).toEqual([false, false, false]);
    expect(requestedPermissions).toEqual(['bluetoothScan', 'bluetoothConnect', 'bluetoothScan', 'bluetoothConnect']);
    expect(shownAlerts).toHaveLength(3);
    dispatch({ type: 'APP::LOGOUT_RESET' });
    expect(status().bluetoothRequestCounts).toBe(2);

    pressAlertButton('Later');
    expect(openedAddresses).toEqual([]);
    pressAlertButton('OK');
    expect(openedAddresses).toEqual(['settings']);

    setPermission('bluetoothConnect', 'granted');
    expect(await pass()).toBe(true);
    expect(status().bluetoothRequestCounts).toBe(0);
  });

  test.each([
    ['granted', 'granted', true, { goesOn: true, alerts: 0, tutorial: false }],
    ['denied', 'granted', true, { goesOn: true, alerts: 0, tutorial: false }],
    ['denied', 'blocked', true, { goesOn: false, alerts: 1, tutorial: false }],
    ['granted', 'granted', false, { goesOn: false, alerts: 0, tutorial: true }],
  ] as const)('before: location %s, then %s, services on: %s', async (now, asked, services, expected) => {
    usePhone('android', 30);
    const { status } = openApp();
    setPermission('location', now, asked);
    setLocationServices(services);
    const goesOn = await pass();
    const { displayLocationServiceTutorial: tutorial, fineLocationStatus } = status();
    expect({ goesOn, alerts: shownAlerts.length, tutorial }).toEqual(expected);
    expect(fineLocationStatus).toBe(now === 'denied' ? asked : undefined);
  });
});

describe('switching Bluetooth on', () => {
  test('shows its success for a second', async () => {
    usePhone('android', 30);
    const { dispatch, status } = openApp();
    setBluetoothState('off');
    dispatch(showTutorial());
    dispatch(enableBluetooth());
    expect(status()).toMatchObject({ displayTutorial: true, promiseTurningOn: true, resolveTurningOn: false });
    await jest.advanceTimersByTimeAsync(1000);
    expect(status()).toMatchObject({ displayTutorial: true, resolveTurningOn: true });
    await jest.advanceTimersByTimeAsync(1000);
    expect(status()).toMatchObject({ displayTutorial: false, promiseTurningOn: false, resolveTurningOn: false });
  });

  test.each([
    ['the patient refuses', 30, refuseBluetooth, 0],
    ['the phone fails', 30, () => failBluetooth(new Error('radio')), 0],
    ['the permission is missing', 31, () => {}, 1],
  ])('%s', async (_case, version, prepare, alerts) => {
    usePhone('android', version);
    const { dispatch, status } = openApp();
    setBluetoothState('off');
    prepare();
    dispatch(showTutorial());
    dispatch(enableBluetooth());
    await jest.advanceTimersByTimeAsync(1050);
    expect(status().resolveTurningOn).toBe(false);
    expect(shownAlerts).toHaveLength(alerts);
    if (alerts) pressAlertButton('Later');
    expect(status().displayTutorial).toBe(false);
  });

  test('an iPhone tells a missing permission from a radio that is off', () => {
    const { dispatch, status } = openApp();
    dispatch(showTutorialForiOS('unauthorized'));
    expect(status()).toMatchObject({ displayTutorial: true, unauthorized: true });
    dispatch(closeTutorial());
    dispatch(showTutorialForiOS('off'));
    expect(status().unauthorized).toBe(false);
  });
});

test.each([
  ['android', requestContactsPermissions, ['contacts', 'writeContacts'], { readContactsStatus: 'denied' }],
  ['ios', requestContactsPermissions, ['contacts'], { contactsStatus: 'denied' }],
  ['ios', requestCameraAndMicrophonePermissions, ['camera', 'microphone'], { microphoneStatus: 'denied' }],
  ['android', requestCameraPermission, ['camera', 'photos'], { cameraStatus: 'denied' }],
  ['ios', requestCameraPermission, ['camera'], { cameraStatus: 'denied' }],
] as const)('%s: %o asks, keeps the answers and reports the phone', async (os, request, asked, kept) => {
  usePhone(os, 31);
  const { dispatch, status, reports } = openApp();
  dispatch(request());
  await settle();
  expect(requestedPermissions).toEqual(asked);
  expect(status()).toMatchObject(kept);
  expect(reports).toMatchObject([{ authorityInfo: kept }]);
  expect(status().photoLibraryStatus).toBeUndefined();
});

test('each entry of patient mode checks all permissions, and the first one asks for the visit reminder', async () => {
  usePhone('android', 31);
  const { dispatch, status, reports } = openApp();
  const log = jest.spyOn(console, 'log').mockImplementation();
  setPermission('camera', 'granted');
  const enter = async () => {
    dispatch({ type: 'NAV_SERVICE::CHANGE_NAV_MODE', navMode: 'patient' });
    await settle();
  };
  await enter();
  await enter();
  dispatch({ type: 'NAV_SERVICE::CHANGE_NAV_MODE', navMode: 'guest' });
  expect(requestedPermissions).toEqual([]);
  expect(status()).toMatchObject({
    openAppCountsAfterLogin: 2,
    cameraStatus: 'granted',
    coarseLocationStatus: 'denied',
  });
  expect(reports).toHaveLength(2);
  expect(log.mock.calls.filter(([text]) => text === 'Trigger the visit popup')).toHaveLength(1);
  const { properties } = analyticsRecord.events.find(({ name }) => name === 'EVENT_PERMISSIONS') ?? {};
  expect(properties).toMatchObject({ 'android.permission.CAMERA': 'granted', notificationStatus: 'denied' });

  dispatch(updatePermissionsStatus({ cameraStatus: undefined }));
  expect(status().cameraStatus).toBe('granted');
});

describe('the care team’s number in the address book', () => {
  const NUMBER = '+1 (555) 010-0142';
  const details = { contactName: 'Pelbrook Clinic', phone: { number: NUMBER }, updated: true };
  const ask = async ({ dispatch }: ReturnType<typeof openApp>, contactName = details.contactName) => {
    dispatch(requestAddToContacts({ ...details, contactName }));
    dispatch(requestAddToContacts({ ...details, contactName }));
    await settle();
  };
  const companies = async () => (await readAddressBook()).map(({ company }) => company);

  test('is added once an hour; the patient’s own entries with it stay', async () => {
    const app = openApp();
    setPermission('contacts', 'granted');
    setAddressBook([
      { id: 'own', name: 'Care', company: null, numbers: ['15550100142', '5550100'] },
      { id: 'namesake', name: 'Orlix', company: 'Orlix', numbers: ['5550199'] },
    ]);
    await ask(app);
    await ask(app);
    expect(await companies()).toEqual([null, 'Orlix', 'Orlix']);
    expect(app.status().addToContactsStatus).toBe('added');

    jest.setSystemTime(Date.now() + 3_600_000);
    await ask(app, 'Pelbrook Center');
    expect((await readAddressBook()).map(({ name }) => name)).toEqual(['Care', 'Orlix', 'Pelbrook Center']);
  });

  test('takes on the clinic’s new name, and keeps what the patient has added', async () => {
    const app = openApp();
    setPermission('contacts', 'granted');
    setAddressBook([{ id: 'edited', name: 'Pelbrook', company: 'Orlix', numbers: [NUMBER, '5550100'] }]);
    await ask(app);
    expect(await readAddressBook()).toMatchObject([{ name: details.contactName, numbers: [NUMBER, '5550100'] }]);
  });

  test('stands there once, however often the app is used', async () => {
    const app = openApp();
    setPermission('contacts', 'granted');
    for (let hour = 0; hour < 3; hour++) {
      await ask(app);
      jest.setSystemTime(Date.now() + 3_600_000);
    }
    expect((await readAddressBook()).map(({ numbers }) => numbers)).toEqual([[NUMBER]]);
  });

  test('a failure leaves the old entry, and is tried again', async () => {
    const app = openApp();
    setPermission('contacts', 'granted');
    setAddressBook([{ id: 'old', name: 'Care', company: 'Orlix', numbers: [NUMBER] }]);
    failChangingContacts(new Error('full'));
    await ask(app);
    expect(await companies()).toEqual(['Orlix']);
    expect(app.status()).toMatchObject({ addToContactsStatus: 'unavailable', lastUpdateTime: null });
  });

  test('without the permission nothing is asked or touched', async () => {
    const app = openApp();
    await ask(app);
    expect([await companies(), requestedPermissions]).toEqual([[], []]);
    expect(app.status()).toMatchObject({ addToContactsStatus: 'unavailable', contactsStatus: 'denied' });
  });
});

describe('the report of the phone', () => {
  const failures = () =>
    analyticsRecord.events
      .filter(({ name }) => name === 'EVENT_UPLOAD_AUTHORITY_STATUS_FAILED')
      .map((each) => each.properties);

  test('tells phone, permissions and devices; what isn’t known is absent', async () => {
    renamePhone('');
    const { dispatch, reports } = openApp({
      deviceInfo: { deviceName: 'Known name' },
      authorityStatus: { cameraStatus: 'granted' },
    });
    void dispatch(syncAuthorityStatusToServer());
    await settle();
    expect(reports).toEqual([
      {
        memberId: '1001',
        mobileInfo: {
          phoneName: 'Known name',
          phoneModel: 'Apple iPhone 15',
          phoneOSVersion: 'iOS 18.0',
          phoneId: 'test-phone',
          appVersion: '1.31.0',
        },
        authorityInfo: { cameraStatus: 'granted', openAppCountsAfterLogin: 0 },
        connectedDeviceInfo: [],
        exerciseStatus: { isActive: false, reason: '' },
      },
    ]);
    expect(failures()).toEqual([]);
  });

  test('goes nowhere without a patient', async () => {
    const { dispatch, reports } = openApp();
    dispatch({ type: 'AUTH::RESOLVE_LOGOUT' });
    void dispatch(syncAuthorityStatusToServer());
    await settle();
    expect(reports).toEqual([]);
    expect(failures()).toMatchObject([{ error: 'no user info' }]);
  });
});
