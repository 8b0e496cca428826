import type { BluetoothState } from '#/platform/bluetoothState';
import type { AppServices } from '#/store/services';
import { createActions, type PlainAction, type Reducer, type Thunk } from '#/store/store';
import { initBluetoothGate, turnBluetoothOn } from './bluetoothGate';
import { addToContacts, type ContactDetails } from './careTeamContact';
import {
  askForCamera,
  askForCameraAndMicrophone,
  askForContacts,
  checkAllPermissions,
  type PermissionStatuses,
} from './permissionGate';
import { initPhoneReport, syncAuthorityStatusToServer } from './phoneReport';

export {
  androidCheckBluetoothPermissionsForAndroid12,
  androidCheckLocationPermissions,
  androidCheckLocationPermissionsForAndroid10,
} from './bluetoothGate';
export { updatePermissionsStatus } from './permissionGate';
export { syncAuthorityStatusToServer } from './phoneReport';

const actions = createActions(
  [
    'REQUEST_CONTACTS_PERMISSION',
    'UPDATE_PERMISSION_STATUS',
    'REQUEST_ADD_TO_CONTACTS',
    'PROMISE_SYNC_TO_SERVER',
    'RESOLVE_SYNC_TO_SERVER',
    'REJECT_SYNC_TO_SERVER',
    'REQUEST_CAMERA_AND_MICROPHONE_PERMISSION',
    'REQUEST_CAMERA_PERMISSION',
    'CLOSE_BLUETOOTH_TUTORIAL',
    'SHOW_BLUETOOTH_TUTORIAL',
    'PROMISE_ENABLE_BLUETOOTH',
    'RESOLVE_ENABLE_BLUETOOTH',
    'TOGGLE_LOCATION_SERVICE_TUTORIAL',
    'UPDATE_BLUETOOTH_REQUEST_COUNTS',
  ],
  'AUTHORITY_STATUS',
);

declare module '#/store/store' {
  interface ActionFields {
    'AUTHORITY_STATUS::REQUEST_CONTACTS_PERMISSION': {};
    /** What it lacks keeps its value. With `forceUpdate` the phone is reported to the back end. */
    'AUTHORITY_STATUS::UPDATE_PERMISSION_STATUS': { forceUpdate?: boolean } & PermissionStatuses;
    /** The care team's number belongs into the phone's address book. */
    'AUTHORITY_STATUS::REQUEST_ADD_TO_CONTACTS': ContactDetails;
    'AUTHORITY_STATUS::PROMISE_SYNC_TO_SERVER': {};
    'AUTHORITY_STATUS::RESOLVE_SYNC_TO_SERVER': {};
    'AUTHORITY_STATUS::REJECT_SYNC_TO_SERVER': {};
    'AUTHORITY_STATUS::REQUEST_CAMERA_AND_MICROPHONE_PERMISSION': {};
    'AUTHORITY_STATUS::REQUEST_CAMERA_PERMISSION': {};
    'AUTHORITY_STATUS::CLOSE_BLUETOOTH_TUTORIAL': {};
    'AUTHORITY_STATUS::SHOW_BLUETOOTH_TUTORIAL': { unauthorized?: boolean };
    'AUTHORITY_STATUS::PROMISE_ENABLE_BLUETOOTH': {};
    'AUTHORITY_STATUS::RESOLVE_ENABLE_BLUETOOTH': { status: boolean; displayTutorial: boolean };
    'AUTHORITY_STATUS::TOGGLE_LOCATION_SERVICE_TUTORIAL': { display: boolean };
    'AUTHORITY_STATUS::UPDATE_BLUETOOTH_REQUEST_COUNTS': { counts?: number };
  }
}

export interface AuthorityStatusState extends PermissionStatuses {
  /** Switches to patient mode since sign-in. */
  openAppCountsAfterLogin: number;
  /** When the care team's contact was last added to the address book. */
  lastUpdateTime: number | null;
  bluetoothOn: boolean;
  displayTutorial: boolean;
  promiseTurningOn: boolean;
  resolveTurningOn: boolean;
  displayLocationServiceTutorial: boolean;
  /** iOS: the app may not use Bluetooth. */
  unauthorized: boolean;
  /** How often the Android 12 permissions for Bluetooth were asked without both being granted. */
  bluetoothRequestCounts: number;
}

const initialAuthorityStatusState: AuthorityStatusState = {
  openAppCountsAfterLogin: 0,
  lastUpdateTime: null,
  bluetoothOn: false,
  displayTutorial: false,
  promiseTurningOn: false,
  resolveTurningOn: false,
  displayLocationServiceTutorial: false,
  unauthorized: false,
  bluetoothRequestCounts: 0,
};

const CONTACT_INTERVAL = 3_600_000;
/** The patient is to see that something happens. */
const TURN_ON_DELAY = 1000;

let app: AppServices;

export function initAuthorityStatusStore(services: AppServices): Reducer<AuthorityStatusState> {
  app = services;
  initBluetoothGate(services);
  initPhoneReport(services);
  return authorityStatusReducer;
}

const authorityStatusReducer: Reducer<AuthorityStatusState> = (state = initialAuthorityStatusState, action) => {
  const { asyncDispatch } = action;
  switch (action.type) {
    case 'persist/REHYDRATE':
      return {
        ...initialAuthorityStatusState,
        ...action.payload.authorityStatus,
        // By now Bluetooth may be on: the next measurement looks.
        displayTutorial: false,
        displayLocationServiceTutorial: false,
        promiseTurningOn: false,
        resolveTurningOn: false,
      };
    case 'APP::LOGOUT_RESET':
      return { ...initialAuthorityStatusState, bluetoothRequestCounts: state.bluetoothRequestCounts ?? 0 };
    case 'NAV_SERVICE::CHANGE_NAV_MODE': {
      if (action.navMode !== 'patient') return state;
      const openAppCountsAfterLogin = state.openAppCountsAfterLogin + 1;
      asyncDispatch(checkAllPermissions());
      if (openAppCountsAfterLogin === 1) asyncDispatch(remindOfVisit());
      return { ...state, openAppCountsAfterLogin };
    }

    case actions.REQUEST_CONTACTS_PERMISSION:
      asyncDispatch(askForContacts());
      return state;
    case actions.REQUEST_CAMERA_AND_MICROPHONE_PERMISSION:
      asyncDispatch(askForCameraAndMicrophone());
      return state;
    case actions.REQUEST_CAMERA_PERMISSION:
      asyncDispatch(askForCamera());
      return state;
    case actions.REQUEST_ADD_TO_CONTACTS: {
      const { contactName, phone, updated } = action;
      const isRecent = state.lastUpdateTime !== null && Date.now() - state.lastUpdateTime < CONTACT_INTERVAL;
      if (updated && !isRecent) asyncDispatch(addToContacts({ contactName, phone, updated }));
      return state;
    }
    case actions.UPDATE_PERMISSION_STATUS: {
      const { type: _type, asyncDispatch: _asyncDispatch, forceUpdate, ...statuses } = action;
      if (forceUpdate) asyncDispatch(syncAuthorityStatusToServer());
      const known = Object.entries(statuses).filter(([, status]) => status);
      const lastUpdateTime = statuses.addToContactsStatus === 'added' ? Date.now() : state.lastUpdateTime;
      return { ...state, ...Object.fromEntries(known), lastUpdateTime };
    }

    case actions.SHOW_BLUETOOTH_TUTORIAL:
      return { ...state, displayTutorial: true, unauthorized: action.unauthorized ?? false };
    case actions.CLOSE_BLUETOOTH_TUTORIAL:
      return { ...state, displayTutorial: false, promiseTurningOn: false, resolveTurningOn: false };
    case actions.PROMISE_ENABLE_BLUETOOTH:
      setTimeout(turnBluetoothOn, TURN_ON_DELAY);
      return { ...state, promiseTurningOn: true };
    case actions.RESOLVE_ENABLE_BLUETOOTH:
      setTimeout(() => app.store.dispatch(closeTutorial()), TURN_ON_DELAY);
      return { ...state, resolveTurningOn: true };
    case actions.TOGGLE_LOCATION_SERVICE_TUTORIAL:
      return { ...state, displayLocationServiceTutorial: action.display };
    case actions.UPDATE_BLUETOOTH_REQUEST_COUNTS:
      return { ...state, bluetoothRequestCounts: action.counts ?? 0 };
    default:
      return state;
  }
};

const remindOfVisit = (): Thunk<void> => (dispatch, getState) => {
  if (!getState().rememberMe.shouldShowAppointmentPop) return;
  console.log('Trigger the visit popup');
  dispatch({ type: 'VIDEO_MEETING::PROMPT_APPOINTMENT_POP', prompt: true });
};

/** Android, with Bluetooth off. */
export const showTutorial = (): PlainAction => ({ type: actions.SHOW_BLUETOOTH_TUTORIAL });

export const showTutorialForiOS = (state: BluetoothState): PlainAction => ({
  type: actions.SHOW_BLUETOOTH_TUTORIAL,
  unauthorized: state === 'unauthorized',
});

export const closeTutorial = (): PlainAction => ({ type: actions.CLOSE_BLUETOOTH_TUTORIAL });

export const enableBluetooth = (): PlainAction => ({ type: actions.PROMISE_ENABLE_BLUETOOTH });

export const dismissLocationServiceTutorial = (): PlainAction => ({
  type: actions.TOGGLE_LOCATION_SERVICE_TUTORIAL,
  display: false,
});

export const requestContactsPermissions = (): PlainAction => ({ type: actions.REQUEST_CONTACTS_PERMISSION });

export const requestCameraAndMicrophonePermissions = (): PlainAction => ({
  type: actions.REQUEST_CAMERA_AND_MICROPHONE_PERMISSION,
});

export const requestCameraPermission = (): PlainAction => ({ type: actions.REQUEST_CAMERA_PERMISSION });

export const requestAddToContacts = (details: ContactDetails): PlainAction => ({
  type: actions.REQUEST_ADD_TO_CONTACTS,
  ...details,
});

export const updateBluetoothRequestCounts = (counts: number): PlainAction => ({
  type: actions.UPDATE_BLUETOOTH_REQUEST_COUNTS,
  counts,
});
