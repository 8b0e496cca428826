/*
 * Connects the permission tutorials to the state that opens and closes them. Bluetooth, location
 * and alarms are closed through the store, notifications and camera through the home page's state.
 * Bluetooth and camera can also move on to a lesson, and share the flag for it.
 */
import { dismissAlarmTutorial } from '#/auth/rememberMeSlice';
import { closeTutorial, dismissLocationServiceTutorial, enableBluetooth } from '#/devices/authorityStatusSlice';
import { clinicLogoSelector } from '#/features/home/popupConditions';
import { isAndroid } from '#/platform/os';
import {
  AlarmsPermissionTutorial,
  AndroidBluetoothTutorialComponent,
  CameraPermissionBlocked,
  CameraPermissionBlockedWatchTutorial,
  LocationServiceTutorial,
  NotificationTutorial,
  PermissionBlocked,
  PermissionBlockedWatchTutorial,
} from '#/screens/devices/tutorialPopups';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { useChangeHomeState, useHomeState } from '../homeState';

/**
 * The flag is kept in the page state and not in the pop-up, so it outlives a closing: whoever has
 * reached the lesson once starts there the next time. The const assertion keeps the pair a tuple,
 * so that each half has its own type.
 */
function useWatchTutorial() {
  const change = useChangeHomeState();
  return [useHomeState().watchTutorial, (watchTutorial: boolean) => change({ watchTutorial })] as const;
}

export function BluetoothPopup() {
  const dispatch = useAppDispatch();
  const { unauthorized, promiseTurningOn, resolveTurningOn } = useAppState((state) => state.authorityStatus);
  const logo = useAppState(clinicLogoSelector);
  const [watchTutorial, setWatchTutorial] = useWatchTutorial();
  const close = () => dispatch(closeTutorial());

  // The branch stands after the hooks because React needs them in the same order on each render.
  // On Android the lesson flag is not used.
  if (isAndroid()) {
    return (
      <AndroidBluetoothTutorialComponent
        promiseTurningOn={promiseTurningOn}
        resolveTurningOn={resolveTurningOn}
        enableBluetooth={() => dispatch(enableBluetooth())}
        closeTutorial={close}
      />
    );
  }
  const props = { unauthorized, setWatchTutorial, closeTutorial: close };
  return watchTutorial ? <PermissionBlockedWatchTutorial {...props} /> : <PermissionBlocked {...props} logo={logo} />;
}

export function LocationPopup() {
  const dispatch = useAppDispatch();
  return <LocationServiceTutorial dismissLocationServiceTutorial={() => dispatch(dismissLocationServiceTutorial())} />;
}

/**
 * Only the page flag is cleared, which is enough for the row to go even while notifications are
 * still denied.
 */
export function NotificationPopup() {
  const change = useChangeHomeState();
  return <NotificationTutorial onRequestNotification={() => change({ displayTutorialPN: false })} />;
}

export function AlarmsPopup() {
  const dispatch = useAppDispatch();
  return <AlarmsPermissionTutorial onUpdated={() => dispatch(dismissAlarmTutorial())} />;
}

export function CameraPopup() {
  const change = useChangeHomeState();
  const [watchTutorial, setWatchTutorial] = useWatchTutorial();
  // Leaves the lesson flag as it is, so a later block opens on the lesson.
  const close = () => change({ cameraPermissionBlocked: false });
  return watchTutorial ? (
    <CameraPermissionBlockedWatchTutorial closeCameraTutorial={close} />
  ) : (
    <CameraPermissionBlocked setWatchTutorial={setWatchTutorial} closeCameraTutorial={close} />
  );
}
