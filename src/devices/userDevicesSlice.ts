import { trackWithProperties } from '#/analytics/client';
import {
  DEVICES,
  EVENT_ADD_DEVICE_SUCCESS,
  EVENT_LOAD_USER_DEVICE_FAILED,
  EVENT_UPLOAD_USER_DEVICE_FAILED,
} from '#/analytics/events';
import { load } from '#/api/load';
import { NOT_SUPPORTED } from '#/api/programApi';
import type { ConnectedDevice, DeviceListEntry } from '#/api/userDevicesApi';
import { uuidV1 } from '#/platform/uuid';
import { createSelector } from '#/store/createSelector';
import type { AppServices } from '#/store/services';
import type { AppState } from '#/store/store';
import { type Action, createActions, type Reducer, type Thunk } from '#/store/store';
import type { VitalGroupName } from '#/vitals/measurementRecord';
import { createDeviceReports, type DeviceReport, macOf, withReports, withReportsFiled } from './deviceReports';
import type { SupportedDevice } from './knowledgeBase';
import { syncAuthorityStatusToServer } from './phoneReport';
import {
  type DefaultDevices,
  fileDevice,
  keepDefaults,
  mergeDevices,
  missingDefaults,
  type NewDevice,
  NO_DEFAULT_DEVICES,
  register,
  reported,
  serves,
  type UserDevice,
  unfileDevice,
  vitalGroupOfModel,
} from './userDevicesRegistry';

export type { UserDevice } from './userDevicesRegistry';

const actions = createActions(
  [
    'PROMISE_LOAD_USER_DEVICES',
    'RESOLVE_LOAD_USER_DEVICES',
    'REJECT_LOAD_USER_DEVICES',
    'ADD_DEVICE',
    'ADD_DEVICE_AUTO',
    'REMOVE_DEVICE',
    'SET_DEFAULT_DEVICE_FOR_VITAL_GROUP',
    'ADD_REPORT',
    'PROMISE_REPORT',
    'RESOLVE_REPORT',
    'REJECT_REPORT',
  ],
  'USER_DEVICES',
);

declare module '#/store/store' {
  interface ActionFields {
    'USER_DEVICES::PROMISE_LOAD_USER_DEVICES': {};
    'USER_DEVICES::RESOLVE_LOAD_USER_DEVICES': {
      userDevicesInfo: ConnectedDevice[];
      fixTag: number;
      deviceList: DeviceListEntry[];
    };
    'USER_DEVICES::REJECT_LOAD_USER_DEVICES': {};
    /** The patient added the device on its form. */
    'USER_DEVICES::ADD_DEVICE': { device: NewDevice };
    /** The device was found by a search, or by its code on the way to a measurement. */
    'USER_DEVICES::ADD_DEVICE_AUTO': { device: NewDevice };
    'USER_DEVICES::REMOVE_DEVICE': { deviceId: string; deviceModel: string; bluetoothMac?: string | null };
    'USER_DEVICES::SET_DEFAULT_DEVICE_FOR_VITAL_GROUP': { vitalGroupName: VitalGroupName; deviceId: string };
    'USER_DEVICES::ADD_REPORT': { report: DeviceReport };
    'USER_DEVICES::PROMISE_REPORT': { id: string };
    'USER_DEVICES::RESOLVE_REPORT': { id: string };
    'USER_DEVICES::REJECT_REPORT': { error: unknown };
  }
}

export interface UserDevicesState {
  devices: UserDevice[];
  registeredDevices: UserDevice[];
  /** The models that can be registered. */
  supportedDevices: SupportedDevice[];
  loading: boolean;
  loadError: null;
  /** The device that a measurement of the group uses unless the patient picks another. */
  defaultDeviceOf: DefaultDevices;
  discoveredDevices: UserDevice[];
  /** Those that have really connected. */
  connectedDevices: ConnectedDevice[];
  /** 1: the back end's list has the last word. */
  fixTag: number;
  /** The devices as the product back end files them. */
  deviceList: DeviceListEntry[];
  /** What the back end doesn't know yet, the oldest change first. */
  unreported: DeviceReport[];
}

const initialState: UserDevicesState = {
  devices: [],
  registeredDevices: [],
  supportedDevices: [],
  loading: false,
  loadError: null,
  defaultDeviceOf: NO_DEFAULT_DEVICES,
  discoveredDevices: [],
  connectedDevices: [],
  fixTag: 0,
  deviceList: [],
  unreported: [],
};

let app: AppServices;
let reports: ReturnType<typeof createDeviceReports>;

export function initUserDevices(services: AppServices): Reducer<UserDevicesState> {
  app = services;
  reports = createDeviceReports(services);
  return userDevicesReducer;
}

const userDevicesReducer: Reducer<UserDevicesState> = (state = initialState, action) => {
  reports.wakeOn(action);
  if (isConnectedAction(action)) return recordConnection(state, action);
  switch (action.type) {
    case 'APP::READY':
      action.asyncDispatch(setDefaultDeviceForVitalGroupsIfNotSetYet());
      return { ...state, supportedDevices: knownModels() };
    case 'AUTH::LOGIN':
      action.asyncDispatch(loadRegisteredDevices());
      // A load of the session before may still be open, and will bring nothing.
      return { ...state, loading: false };
    case 'persist/REHYDRATE':
      return {
        ...initialState,
        ...withoutGaps(action.payload.userDevices),
        loading: false,
        loadError: null,
        supportedDevices: knownModels(),
      };
    case 'APP::SESSION_EXPIRED_RESET':
      return {
        ...initialState,
        supportedDevices: state.supportedDevices,
        // Nobody else knows of these.
        devices: state.devices.filter((device) => state.unreported.some((each) => macOf(each) === device.bluetoothMac)),
        unreported: state.unreported,
      };
    case 'APP::LOGOUT_RESET':
      return { ...initialState, supportedDevices: state.supportedDevices };
    case 'NAV_SERVICE::CHANGE_NAV_MODE':
      if (action.navMode === 'patient') action.asyncDispatch(loadRegisteredDevices());
      return state;
    case 'MEASUREMENTS::UPDATE_SUPPORTED_VITAL_GROUP':
      action.asyncDispatch(setDefaultDeviceForVitalGroupsIfNotSetYet());
      return followJackMeter(state);

    case actions.PROMISE_LOAD_USER_DEVICES:
      return { ...state, loading: true, loadError: null };
    case actions.RESOLVE_LOAD_USER_DEVICES: {
      const { fixTag, asyncDispatch } = action;
      const userDevicesInfo = withReports(action.userDevicesInfo, state.unreported);
      const deviceList = withReportsFiled(action.deviceList, state.unreported);
      const backEndDecides = fixTag === 1;
      const devices = mergeDevices(state.devices, userDevicesInfo, state.supportedDevices, backEndDecides);
      asyncDispatch(setDefaultDeviceForVitalGroupsIfNotSetYet());
      return {
        ...state,
        devices,
        defaultDeviceOf: backEndDecides
          ? keepDefaults(state.defaultDeviceOf, (id) => devices.some((device) => device.id === id))
          : state.defaultDeviceOf,
        loading: false,
        loadError: null,
        fixTag,
        deviceList,
      };
    }
    case actions.REJECT_LOAD_USER_DEVICES:
      return { ...state, loading: false };

    case actions.ADD_DEVICE:
    case actions.ADD_DEVICE_AUTO: {
      const device = register(action.device);
      const others = state.devices.filter(({ bluetoothMac }) => bluetoothMac !== device.bluetoothMac);
      const devices = [...others, device];
      const { deviceList, report } = fileDevice(state.deviceList, device);
      action.asyncDispatch([
        setDefaultDeviceForVitalGroupsIfNotSetYet(),
        setTheNewAddedDeviceAsDefaultDeviceForVitalGroups(device),
        uploadUserDevicesInfo(undefined, report),
      ]);
      trackWithProperties(EVENT_ADD_DEVICE_SUCCESS, { [DEVICES]: devices.map(reported) });
      return { ...state, devices, deviceList };
    }
    case actions.REMOVE_DEVICE: {
      const { deviceId, deviceModel, bluetoothMac } = action;
      action.asyncDispatch([setDefaultDeviceForVitalGroupsIfNotSetYet(), uploadUserDevicesInfo(bluetoothMac)]);
      return {
        ...state,
        devices: state.devices.filter(({ id }) => id !== deviceId),
        defaultDeviceOf: keepDefaults(state.defaultDeviceOf, (id) => id !== deviceId),
        deviceList: unfileDevice(state.deviceList, deviceModel, bluetoothMac),
      };
    }
    case actions.SET_DEFAULT_DEVICE_FOR_VITAL_GROUP:
      return {
        ...state,
        defaultDeviceOf: { ...state.defaultDeviceOf, [action.vitalGroupName]: action.deviceId },
      };

    case actions.ADD_REPORT: {
      action.asyncDispatch(reports.start());
      const { report } = action;
      const others = state.unreported.filter((each) => macOf(each) !== macOf(report));
      return { ...state, unreported: [...others, report] };
    }
    case actions.PROMISE_REPORT: {
      const unreported = state.unreported.map((each) => (each.id === action.id ? { ...each, tried: true } : each));
      return { ...state, unreported };
    }
    case actions.RESOLVE_REPORT:
      return { ...state, unreported: state.unreported.filter(({ id }) => id !== action.id) };
    default:
      return state;
  }
};

/** A stored null would stop the start. */
const withoutGaps = (stored: Partial<UserDevicesState> = {}): Partial<UserDevicesState> =>
  Object.fromEntries(Object.entries(stored).filter(([, value]) => value !== null));

const knownModels = () => app.knowledgeBase.devices.getSupportedDevices();

type ConnectedAction = ConnectedDevice & Pick<Action, 'asyncDispatch'>;

/** Every measuring session reports its device in the same way. */
const isConnectedAction = (action: { type: string }): action is { type: string } & ConnectedAction =>
  /^MEASURE_WITH_\w+::CONNECTED$/.test(action.type);

function recordConnection(state: UserDevicesState, action: ConnectedAction): UserDevicesState {
  const { deviceType, macAddress, asyncDispatch } = action;
  asyncDispatch([syncAuthorityStatusToServer(), uploadUserDevicesInfo()]);
  const isKnown = state.connectedDevices.some(
    (each) => each.deviceType === deviceType && each.macAddress === macAddress,
  );
  if (isKnown) return state;
  return { ...state, connectedDevices: [...state.connectedDevices, { deviceType, macAddress }] };
}

const supportedGroups = (state: AppState) => state.measurements.supportedVitalGroups;

const JACK_METER = 'QA7';
const APP_SYNC = 'APP_SYNC';

/** The audio-jack meter is registered by itself for patients who were given one and no Bluetooth meter. */
function followJackMeter(state: UserDevicesState): UserDevicesState {
  const hasMeter = state.devices.some(({ model }) => model === JACK_METER);
  const whole = app.store.getState();
  if (!supportedGroups(whole).some(({ name }) => name === 'BG')) {
    return hasMeter ? { ...state, devices: state.devices.filter(({ model }) => model !== JACK_METER) } : state;
  }
  const { QA7, Veyra, QC6 } = whole.userProfile.deviceRecords ?? {};
  const wasGiven = (QA7 === APP_SYNC || Veyra === APP_SYNC) && QC6 !== APP_SYNC;
  const record = knownModels().find(({ model }) => model === JACK_METER);
  if (!wasGiven || hasMeter || !record) return state;
  return { ...state, devices: [...state.devices, { id: 'QA7-NOSERIAL', ...record }] };
}

/** Brings the patient's devices from the back end. */
export const loadRegisteredDevices = (force = true) =>
  load({
    topic: 'devices',
    when: ({ userDevices }) => force && !userDevices.loading,
    promise: { type: actions.PROMISE_LOAD_USER_DEVICES },
    request: () => app.api!.userDevices.getUserDevicesInfo(),
    resolve: ({ devices, fixTag, deviceList = [] }) => ({
      type: actions.RESOLVE_LOAD_USER_DEVICES,
      userDevicesInfo: devices,
      fixTag,
      deviceList,
    }),
    reject: () => ({ type: actions.REJECT_LOAD_USER_DEVICES }),
    failureEvent: EVENT_LOAD_USER_DEVICE_FAILED,
    failureProperties: (error) => ({ error }),
  });

/**
 * Reports what has just left the registry or come into it until the back end has it, without either the whole list. The
 * product back end takes single changes only.
 */
export const uploadUserDevicesInfo =
  (removedMac?: string | null, newEntry?: DeviceListEntry): Thunk<void> =>
  (dispatch, getState) => {
    const { auth, functionality } = getState();
    if (!auth.isLoggedIn) return;
    if (functionality.isHV && !removedMac && !newEntry) {
      trackWithProperties(EVENT_UPLOAD_USER_DEVICE_FAILED, { error: NOT_SUPPORTED });
      return;
    }
    const report = { id: uuidV1(), removedMac: removedMac ?? undefined, newEntry };
    dispatch({ type: actions.ADD_REPORT, report });
  };

export const setDefaultDeviceForVitalGroup =
  (vitalGroupName: VitalGroupName, deviceId: string): Thunk<void> =>
  (dispatch) =>
    dispatch({ type: actions.SET_DEFAULT_DEVICE_FOR_VITAL_GROUP, vitalGroupName, deviceId });

export const setDefaultDeviceForVitalGroupsIfNotSetYet = (): Thunk<void> => (dispatch, getState) => {
  const { defaultDeviceOf, devices } = getState().userDevices;
  for (const { vitalGroupName, deviceId } of missingDefaults(defaultDeviceOf, devices, supportedGroups(getState()))) {
    dispatch(setDefaultDeviceForVitalGroup(vitalGroupName, deviceId));
  }
};

export const setTheNewAddedDeviceAsDefaultDeviceForVitalGroups =
  ({ id, model, bluetoothMac }: UserDevice): Thunk<void> =>
  (dispatch, getState) => {
    const { defaultDeviceOf, devices } = getState().userDevices;
    const group = vitalGroupOfModel(model);
    if (!group) return;
    const current = devices.find((device) => device.id === defaultDeviceOf[group]);
    if (!current || current.bluetoothMac !== bluetoothMac) dispatch(setDefaultDeviceForVitalGroup(group, id));
  };

/** Those of the patient's groups that the device can measure. */
export const getVitalGroupNamesForDevice = (device: Pick<SupportedDevice, 'vitals'>): VitalGroupName[] =>
  supportedGroups(app.store.getState())
    .filter((group) => serves(device, group))
    .map(({ name }) => name);

export function getVitalGroupNamesForDeviceId(deviceId: string): VitalGroupName[] {
  const device = app.store.getState().userDevices.devices.find(({ id }) => id === deviceId);
  return device ? getVitalGroupNamesForDevice(device) : [];
}

export const unregisteredDevicesSelector = createSelector(
  [(state: AppState) => state.userDevices.devices, (state: AppState) => state.userDevices.registeredDevices],
  (devices: UserDevice[], registered: UserDevice[]) =>
    devices.filter(({ id }) => registered.every((device) => device.id !== id)),
);
