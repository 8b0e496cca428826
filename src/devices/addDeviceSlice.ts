import { track } from '#/analytics/client';
import { EVENT_BT_SEARCHING_TIME_TICK } from '#/analytics/events';
import { nextTurn } from '#/lib/nextTurn';
import { replaceScreen } from '#/navigation/navService';
import { onDeviceEvent } from '#/platform/deviceEvents';
import { isAndroid } from '#/platform/os';
import type { AppServices } from '#/store/services';
import { createActions, type PlainAction, type Reducer, type Thunk } from '#/store/store';
import { VITAL_GROUP_AM } from '#/vitals/vitalGroups';
import type { SupportedDevice } from './knowledgeBase';
import { DeviceSdkBridge } from './sdk/DeviceSdkBridge';
import { whenBluetoothReady } from './whenBluetoothReady';

const { OrlixDeviceManagerModule: manager } = DeviceSdkBridge;

const actions = createActions(
  [
    'START_DISCOVERY',
    'DEVICE_CANDIDATE',
    'FIRST_TIME_UP',
    'STOP_DISCOVERY',
    'ADD_SELECTED_DEVICE',
    'ON_DEVICE_SELECTED',
    'SET_TARGET_DEVICE_MODEL',
    'NAVIGATION_REDIRECT',
  ],
  'ADD_DEVICE',
);

declare module '#/store/store' {
  interface ActionFields {
    'ADD_DEVICE::START_DISCOVERY': {};
    'ADD_DEVICE::DEVICE_CANDIDATE': { bluetoothMac: string };
    'ADD_DEVICE::FIRST_TIME_UP': {};
    'ADD_DEVICE::STOP_DISCOVERY': {};
    'ADD_DEVICE::ADD_SELECTED_DEVICE': { bluetoothMac: string };
    'ADD_DEVICE::ON_DEVICE_SELECTED': { bluetoothMac: string };
    'ADD_DEVICE::SET_TARGET_DEVICE_MODEL': { deviceModel: DiscoverableModel };
    'ADD_DEVICE::NAVIGATION_REDIRECT': {};
  }
}

/** The models found by a search, with the page that measures with them. */
const MEASURE_ROUTES = {
  RD6: 'MeasureWithRD6',
  QC6: 'MeasureWithQC6',
  WL4: 'MeasureWithWL4',
  WL6: 'MeasureWithWL4',
  ZA8: 'MeasureWithZA8',
} as const;

export type DiscoverableModel = keyof typeof MEASURE_ROUTES;

/** A device that has answered. */
export interface Candidate {
  bluetoothMac: string;
  model: DiscoverableModel;
  /** Absent until the patient picks one. */
  selected?: boolean;
}

export interface AddDeviceState {
  /** In the order in which they were found. */
  candidateList: Candidate[];
  /** The search has gone on for a while. */
  firstTimeUp: boolean;
  deviceModel: DiscoverableModel;
}

const initialState: AddDeviceState = { candidateList: [], firstTimeUp: false, deviceModel: 'RD6' };

const FIRST_TIME_UP_AFTER = 10_000;
const rescanInterval = () => (isAndroid() ? 12_000 : 3_000);

let app: AppServices;
let stopListening = () => {};
let firstTimeUpTimer: ReturnType<typeof setTimeout> | undefined;
let rescanTimer: ReturnType<typeof setInterval> | undefined;

export function initAddDevice(services: AppServices): Reducer<AddDeviceState> {
  app = services;
  return addDeviceReducer;
}

const addDeviceReducer: Reducer<AddDeviceState> = (state = initialState, action) => {
  switch (action.type) {
    case actions.SET_TARGET_DEVICE_MODEL:
      action.asyncDispatch({ type: actions.NAVIGATION_REDIRECT });
      return { ...initialState, deviceModel: action.deviceModel };
    case actions.NAVIGATION_REDIRECT:
      action.asyncDispatch(() => replaceScreen('AddDevice'));
      return state;
    case actions.START_DISCOVERY:
      action.asyncDispatch(armTimers);
      return { ...state, candidateList: [], firstTimeUp: false };
    case actions.FIRST_TIME_UP:
      return { ...state, firstTimeUp: true };
    case actions.DEVICE_CANDIDATE: {
      const { candidateList, deviceModel: model } = state;
      const { bluetoothMac } = action;
      if (candidateList.some((candidate) => candidate.bluetoothMac === bluetoothMac)) return state;
      return { ...state, candidateList: [...candidateList, { bluetoothMac, model }] };
    }
    case actions.ON_DEVICE_SELECTED: {
      const candidateList = state.candidateList.map((candidate) => ({
        ...candidate,
        selected: candidate.bluetoothMac === action.bluetoothMac,
      }));
      return { ...state, candidateList };
    }
    case actions.ADD_SELECTED_DEVICE:
      action.asyncDispatch(registerDevice(state.deviceModel, action.bluetoothMac));
      return state;
    default:
      return state;
  }
};

function clearTimers() {
  clearTimeout(firstTimeUpTimer);
  clearInterval(rescanTimer);
}

/** The search is begun anew again and again, since one that ends by itself doesn't go on. */
function rescan() {
  manager.stopDiscovery();
  manager.startDiscovery(manager[app.store.getState().addDevice.deviceModel]);
}

/** Bluetooth may have gone off since the page opened. */
const tellIfPhoneIsNotReady = () => whenBluetoothReady(() => {});

const armTimers: Thunk<void> = (dispatch) => {
  clearTimers();
  void dispatch(tellIfPhoneIsNotReady());
  firstTimeUpTimer = setTimeout(() => {
    dispatch({ type: actions.FIRST_TIME_UP });
    track(EVENT_BT_SEARCHING_TIME_TICK);
    void dispatch(tellIfPhoneIsNotReady());
  }, FIRST_TIME_UP_AFTER);
  rescan();
  rescanTimer = setInterval(rescan, rescanInterval());
};

/** Not among the models that a patient can choose in the catalogue. */
const ACTIVITY_MONITOR: SupportedDevice = {
  model: 'ZA8',
  brand: 'Orlix',
  bluetooth: true,
  ble: true,
  jack: false,
  wifi: false,
  vitals: VITAL_GROUP_AM.vitals,
};

const registerDevice =
  (deviceModel: DiscoverableModel, bluetoothMac: string): Thunk<void> =>
  (dispatch) => {
    const models = app.knowledgeBase.devices.getSupportedDevices();
    const record = models.find(({ model }) => model === deviceModel) ?? ACTIVITY_MONITOR;
    dispatch({ type: 'USER_DEVICES::ADD_DEVICE_AUTO', device: { ...record, bluetoothMac } });
    // The measure page finds the device as its default one.
    nextTurn(() => replaceScreen(MEASURE_ROUTES[deviceModel]));
  };

/** Leads a patient who wants to measure, but has no device of the model, to the search for one. */
export const setTargetDeviceModel = (deviceModel: DiscoverableModel): PlainAction => ({
  type: actions.SET_TARGET_DEVICE_MODEL,
  deviceModel,
});

export function startDiscovery(): PlainAction {
  stopListening();
  const takeCandidate = ({ type, mac }: { type: string; mac: string }) => {
    const { dispatch, getState } = app.store;
    if (type === getState().addDevice.deviceModel) dispatch({ type: actions.DEVICE_CANDIDATE, bluetoothMac: mac });
  };
  stopListening = onDeviceEvent(manager.Event_Scan_Device, takeCandidate);
  clearTimers();
  return { type: actions.START_DISCOVERY };
}

export function stopDiscovery(): PlainAction {
  clearTimers();
  manager.stopDiscovery();
  return { type: actions.STOP_DISCOVERY };
}

export const onDeviceSelected = (bluetoothMac: string): PlainAction => ({
  type: actions.ON_DEVICE_SELECTED,
  bluetoothMac,
});

export function addSelectedDevice(bluetoothMac: string): PlainAction {
  manager.stopDiscovery();
  return { type: actions.ADD_SELECTED_DEVICE, bluetoothMac };
}
