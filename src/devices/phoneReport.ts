/*
 * Gathers the phone's details, permission statuses and connected devices from the store and
 * uploads them for the signed-in member. The state is read once at the start, and the only wait
 * before the upload is for the phone's name, after which the session is checked again. Store
 * actions mark the start and outcome of the upload, and failures go to analytics instead of the
 * caller.
 */
import { trackWithProperties } from '#/analytics/client';
import {
  CONNECTED_DEVICES,
  DEVICES,
  EVENT_UPLOAD_AUTHORITY_STATUS_FAILED,
  EVENT_USER_DEVICES,
} from '#/analytics/events';
import { sameSession } from '#/api/transport/openRequests';
import { deviceName } from '#/platform/deviceInformation';
import type { AppServices } from '#/store/services';
import type { AppState, Thunk } from '#/store/store';
import { reported } from './userDevicesRegistry';

/**
 * `addToContactsStatus` is missing because the upload carries it as a field of its own.
 */
const REPORTED_FIELDS = [
  'cameraStatus',
  'microphoneStatus',
  'photoLibraryStatus',
  'contactsStatus',
  'locationAlwaysStatus',
  'locationWhenInUseStatus',
  'coarseLocationStatus',
  'fineLocationStatus',
  'readContactsStatus',
  'writeContactsStatus',
  'notificationStatus',
  'openAppCountsAfterLogin',
] as const satisfies (keyof AppState['authorityStatus'])[];

/**
 * An empty name counts as unknown, just like a failed lookup, so the report never fails for want
 * of a name.
 */
async function phoneNameOr(known: string) {
  try {
    return (await deviceName()) || known;
  } catch {
    return known;
  }
}

let app: AppServices;

/**
 * Must run before a signed-in patient's report is sent, since the upload reads `app.api`.
 */
export const initPhoneReport = (services: AppServices) => {
  app = services;
};

/** Tells the back end what it takes to support the patient's phone. */
export const syncAuthorityStatusToServer = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  const { auth, deviceInfo, authorityStatus, userDevices, exercise } = getState();
  const memberId = auth.isLoggedIn && auth.user.id;
  if (!memberId || !app.api) {
    trackWithProperties(EVENT_UPLOAD_AUTHORITY_STATUS_FAILED, { error: 'no user info' });
    return;
  }
  const { connectedDevices } = userDevices;
  trackWithProperties(EVENT_USER_DEVICES, {
    [DEVICES]: userDevices.devices.map(reported),
    [CONNECTED_DEVICES]: connectedDevices,
  });
  // Taken before the wait, so that the check after it compares against the session in which the
  // state was read.
  const isSameSession = sameSession();
  const phoneName = await phoneNameOr(deviceInfo.deviceName);
  // Meanwhile the patient may have signed out.
  if (!isSameSession()) return;
  const statuses = REPORTED_FIELDS.map((field) => [field, authorityStatus[field]] as const);
  // Dispatched only after the session check, so an abandoned report leaves no upload marked as
  // started.
  dispatch({ type: 'AUTHORITY_STATUS::PROMISE_SYNC_TO_SERVER' });
  try {
    await app.api.audit.uploadPhoneReport({
      memberId,
      addToContactsStatus: authorityStatus.addToContactsStatus,
      mobileInfo: {
        phoneName,
        phoneModel: `${deviceInfo.deviceBrand} ${deviceInfo.deviceModel}`,
        phoneOSVersion: `${deviceInfo.systemName} ${deviceInfo.systemVersion}`,
        phoneId: deviceInfo.deviceId,
        appVersion: deviceInfo.version,
      },
      authorityInfo: Object.fromEntries(statuses.filter(([, value]) => value !== undefined)),
      connectedDeviceInfo: connectedDevices,
      exerciseStatus: exercise.exerciseStatus,
    });
    dispatch({ type: 'AUTHORITY_STATUS::RESOLVE_SYNC_TO_SERVER' });
  } catch (error) {
    // The error stops here: the thunk's promise still resolves, and callers learn of the failure
    // only from the store.
    trackWithProperties(EVENT_UPLOAD_AUTHORITY_STATUS_FAILED, { error });
    dispatch({ type: 'AUTHORITY_STATUS::REJECT_SYNC_TO_SERVER' });
  }
};
