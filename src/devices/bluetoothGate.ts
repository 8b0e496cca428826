import { Platform } from 'react-native';
import { SafeAlert } from '#/components/dialogs/SafeAlert';
import { t } from '#/i18n/translator';
import { switchBluetoothOn } from '#/platform/bluetoothState';
import { hasLocationProvider } from '#/platform/locationProviders';
import { openAppSettings } from '#/platform/openAddress';
import type { PermissionKind } from '#/platform/permissionKinds';
import { checkPermission, requestPermission } from '#/platform/permissions';
import type { AppServices } from '#/store/services';
import { reportAnswers, updatePermissionsStatus } from './permissionGate';

const REQUEST_LIMIT = 2;

let app: AppServices;

export const initBluetoothGate = (services: AppServices) => {
  app = services;
};

/** Before Android 12, whoever wanted to search for devices needed the patient's location. */
const hasBluetoothPermissions = () => Number(Platform.Version) >= 31;

const closeTutorial = () => app.store.dispatch({ type: 'AUTHORITY_STATUS::CLOSE_BLUETOOTH_TUTORIAL' });

const setRequestCounts = (counts: number) =>
  app.store.dispatch({ type: 'AUTHORITY_STATUS::UPDATE_BLUETOOTH_REQUEST_COUNTS', counts });

async function askPatient(kind: PermissionKind) {
  const answer = await requestPermission(kind);
  reportAnswers({ [kind]: answer });
  return answer;
}

const isGranted = async (kind: PermissionKind) => (await checkPermission(kind)) === 'granted';
const isGivenByPatient = async (kind: PermissionKind) => (await askPatient(kind)) === 'granted';

export function alertOfRefusal(title: string, reason: string, close: () => void) {
  const message = `${t(reason)}\n${t('Please open the permissions')}`;
  const openSettings = () => {
    close();
    void openAppSettings();
  };
  SafeAlert.alert(
    t(title),
    message,
    [
      { text: t('OK'), onPress: openSettings },
      { text: t('Later'), style: 'cancel', onPress: close },
    ],
    { cancelable: false },
  );
}

const alertOfBluetooth = () =>
  alertOfRefusal(
    '“Halvora” Would Like to Access Your Bluetooth',
    'Android12BluetoothPermissionsDescription',
    closeTutorial,
  );

const alertOfLocation = () =>
  alertOfRefusal(
    '“Halvora” Would Like to Access Your Location',
    'NSLocationAlwaysAndWhenInUseUsageDescription',
    () => {},
  );

/** Android's dialogues appear for two attempts; from then on the patient is sent to the settings. */
export async function androidCheckBluetoothPermissionsForAndroid12(callback: () => void) {
  if ((await isGranted('bluetoothScan')) && (await isGranted('bluetoothConnect'))) {
    callback();
    setRequestCounts(0);
    return;
  }
  const { bluetoothRequestCounts } = app.store.getState().authorityStatus;
  if (bluetoothRequestCounts >= REQUEST_LIMIT) {
    alertOfBluetooth();
    return;
  }
  setRequestCounts(bluetoothRequestCounts + 1);
  if ((await isGivenByPatient('bluetoothScan')) && (await isGivenByPatient('bluetoothConnect'))) callback();
  else alertOfBluetooth();
}

export async function androidCheckLocationPermissionsForAndroid10(callback: () => void) {
  if (!(await isGranted('location'))) {
    const fineLocationStatus = await askPatient('location');
    app.store.dispatch(updatePermissionsStatus({ fineLocationStatus }));
    if (fineLocationStatus !== 'granted') {
      alertOfLocation();
      return;
    }
  }
  if (await hasLocationProvider()) callback();
  else app.store.dispatch({ type: 'AUTHORITY_STATUS::TOGGLE_LOCATION_SERVICE_TUTORIAL', display: true });
}

/** What stands between an Android phone with Bluetooth on and a measurement or a search for devices. */
export const androidCheckLocationPermissions = (callback: () => void): Promise<void> =>
  hasBluetoothPermissions()
    ? androidCheckBluetoothPermissionsForAndroid12(callback)
    : androidCheckLocationPermissionsForAndroid10(callback);

export async function turnBluetoothOn() {
  if (hasBluetoothPermissions() && !(await isGivenByPatient('bluetoothConnect'))) {
    alertOfBluetooth();
    return;
  }
  try {
    const status = await switchBluetoothOn();
    if (status) {
      app.store.dispatch({ type: 'AUTHORITY_STATUS::RESOLVE_ENABLE_BLUETOOTH', status, displayTutorial: !status });
    } else closeTutorial();
  } catch (error) {
    console.log('Bluetooth', error);
    closeTutorial();
  }
}
