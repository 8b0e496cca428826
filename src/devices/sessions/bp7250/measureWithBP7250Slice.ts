import { track, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { monitorIn, OmronBridge, type OmronEvent } from '#/devices/omronBridge';
import { whenBluetoothReady } from '#/devices/whenBluetoothReady';
import { nextTurn } from '#/lib/nextTurn';
import { singleTimer } from '#/lib/singleTimer';
import { onDeviceEvent } from '#/platform/deviceEvents';
import type { AppServices } from '#/store/services';
import { type AppState, createActions, type Reducer, type Thunk } from '#/store/store';

const actions = createActions(
  [
    'PREPARE_FOR_MEASUREMENT',
    'END_MEASUREMENT',
    'START_DISCOVERY',
    'DEVICE_DISCOVERED',
    'CONNECTED',
    'OFFLINE_MEASUREMENT_RESULT',
    'DEVICE_OFFLINE_DATA_UNKNOWN',
    'CHECK_NO_DEVICE',
    'CHECK_HAVE_DEVICE',
    'DISMISS_ERROR_MESSAGE',
    'MEASUREMENT_ERROR',
    'PROCESS_TIMEOUT',
  ],
  'MEASURE_WITH_BP7250',
);

declare module '#/store/store' {
  interface ActionFields {
    'MEASURE_WITH_BP7250::PREPARE_FOR_MEASUREMENT': {};
    'MEASURE_WITH_BP7250::END_MEASUREMENT': {};
    'MEASURE_WITH_BP7250::START_DISCOVERY': {};
    'MEASURE_WITH_BP7250::DEVICE_DISCOVERED': { bluetoothMac: string; identifier: string };
    'MEASURE_WITH_BP7250::CONNECTED': { deviceType: string; macAddress: string };
    'MEASURE_WITH_BP7250::DEVICE_OFFLINE_DATA_UNKNOWN': { data: OmronEvent };
    'MEASURE_WITH_BP7250::CHECK_NO_DEVICE': {};
    'MEASURE_WITH_BP7250::CHECK_HAVE_DEVICE': {};
    'MEASURE_WITH_BP7250::DISMISS_ERROR_MESSAGE': {};
    'MEASURE_WITH_BP7250::MEASUREMENT_ERROR': { error: unknown };
    'MEASURE_WITH_BP7250::PROCESS_TIMEOUT': {};
  }
}

/** The monitor measures by itself: a session only fetches what it has kept. */
export interface MeasureWithBP7250State {
  measurementInSession: boolean;
  deviceDiscovered: boolean;
  /** The scan or the transfer is under way. */
  connecting: boolean;
  noDevice: boolean;
  /** Why the last sync failed, in the module's words. */
  errorMessage: unknown;
  /** Of the monitor that this scan has heard. */
  bluetoothMac: string | null;
  identifier?: string;
  /** The readings of the last sync, until the patient has been told. */
  newData: unknown[] | null;
}

const initialState: MeasureWithBP7250State = {
  measurementInSession: false,
  deviceDiscovered: false,
  connecting: false,
  noDevice: false,
  errorMessage: null,
  bluetoothMac: null,
  newData: null,
};

const MODEL = 'BP7250';
const TIME_OUT = 20_000;

let app: AppServices;
/** The address of the patient's monitor, as the latest sync found it. */
let target: string | undefined;
let subscriptions: (() => void)[] = [];
const timeOut = singleTimer();

export function initMeasureWithBP7250(services: AppServices): Reducer<MeasureWithBP7250State> {
  app = services;
  return reducer;
}

const reducer: Reducer<MeasureWithBP7250State> = (state = initialState, action) => {
  switch (action.type) {
    case actions.PREPARE_FOR_MEASUREMENT:
      return { ...state, measurementInSession: true, errorMessage: null, newData: null };
    case actions.CHECK_NO_DEVICE:
      return { ...state, connecting: false, noDevice: true };
    case actions.CHECK_HAVE_DEVICE:
    case actions.START_DISCOVERY:
      return { ...state, measurementInSession: true, connecting: true, noDevice: false, bluetoothMac: null };
    case actions.DEVICE_DISCOVERED:
      return { ...state, deviceDiscovered: true, bluetoothMac: action.bluetoothMac, identifier: action.identifier };
    case actions.OFFLINE_MEASUREMENT_RESULT: {
      const readings = (action.data as OmronEvent)[OmronBridge.DATA]?.[OmronBridge.MEASUREMENT_INFO];
      return { ...state, connecting: false, errorMessage: null, newData: Array.isArray(readings) ? readings : [] };
    }
    case actions.DEVICE_OFFLINE_DATA_UNKNOWN:
      return { ...state, connecting: false, newData: null };
    case actions.MEASUREMENT_ERROR:
      return { ...state, connecting: false, errorMessage: action.error || 'Error' };
    case actions.PROCESS_TIMEOUT:
      return { ...state, connecting: false, errorMessage: 'Timeout' };
    case actions.DISMISS_ERROR_MESSAGE:
      return { ...state, connecting: false, errorMessage: null, newData: null };
    case actions.END_MEASUREMENT:
      return initialState;
    case 'APP::LOGOUT_RESET':
      // What comes late must not be filed under whoever signs in next.
      target = undefined;
      if (state !== initialState) action.asyncDispatch(endMeasurement());
      return state;
    default:
      return state;
  }
};

const sync = () => app.store.getState().measureWithBP7250;
const isScanning = () => sync().connecting && sync().bluetoothMac === null;

const trackDevice = (event: string) =>
  trackWithProperties(event, { [events.PROPERTIES_DEVICE]: { bluetoothMac: target, model: MODEL } });

const armTimeOut = () =>
  timeOut.start(TIME_OUT, () => {
    app.store.dispatch({ type: actions.PROCESS_TIMEOUT });
    OmronBridge.stopScan();
    OmronBridge.stopSession();
  });

function scan() {
  OmronBridge.scanForDevices();
  armTimeOut();
}

function fail(error: unknown) {
  timeOut.cancel();
  app.store.dispatch({ type: actions.MEASUREMENT_ERROR, error });
}

function onScanDevice(event: OmronEvent) {
  const { identifier = '', bluetoothMac } = monitorIn(event) ?? {};
  if (!isScanning() || !bluetoothMac || bluetoothMac !== target) return;
  app.store.dispatch({ type: actions.DEVICE_DISCOVERED, bluetoothMac, identifier });
  trackDevice(events.EVENT_BP_CONNECTING);
  OmronBridge.stopScan();
  OmronBridge.startSession(identifier);
  armTimeOut();
}

/** The module also tells the end of a scan that the app has stopped itself. */
function onScanFinish(reason: unknown) {
  trackWithProperties(events.SCAN_FINISH_WITH_REASON, { reason });
  if (isScanning()) fail(reason);
}

function onConnectionState(state: unknown) {
  trackWithProperties(events.EVENT_BP_CONNECT_STATE_CHANGED, { state });
  if (state === 'Connected' && target)
    app.store.dispatch({ type: actions.CONNECTED, deviceType: MODEL, macAddress: target });
}

function onSessionError(reason: unknown) {
  trackWithProperties(events.MEASURE_ERROR_ON_BP_MEASURE_PAGE, {
    [events.PROPERTIES_MEASURE_ERROR_DEVICE_TYPE]: MODEL,
    [events.PROPERTIES_MEASURE_ERROR_DESCRIPTION]: reason,
  });
  if (target) fail(reason);
}

/** Heard after the end of the sync too: the module hands each reading over only once. */
function onSessionData(data: OmronEvent) {
  if (!target) return;
  timeOut.cancel();
  if (data[OmronBridge.DATA]?.[OmronBridge.DEVICE_CATEGORY] === OmronBridge.BP_CATEGORY) {
    const type = actions.OFFLINE_MEASUREMENT_RESULT;
    app.store.dispatch({ type, data, vitalGroupName: 'BP', model: MODEL, bluetoothMac: target });
  } else {
    app.store.dispatch({ type: actions.DEVICE_OFFLINE_DATA_UNKNOWN, data });
    trackWithProperties(events.EVENT_BP_SYNC_DATA_UNKNOWN, { data });
  }
}

const connectDevice = (): Thunk<void> => (dispatch, getState) => {
  // The phone tells of its Bluetooth later: the sync may have ended by then, or be under way.
  if (!sync().measurementInSession || sync().connecting) return;
  target = getState().measureForm.defaultDevices.find(({ model }) => model === MODEL)?.bluetoothMac;
  if (target) {
    dispatch({ type: actions.CHECK_HAVE_DEVICE });
    trackDevice(events.EVENT_BP_SCAN_DEVICE);
    scan();
  } else {
    dispatch({ type: actions.CHECK_NO_DEVICE });
    track(events.EVENT_BP_NO_DEVICE);
    app.navigation.navigate('UserDevices');
  }
};

/** Starts a sync. One that is under way goes on. */
export const prepareForMeasurement = (): Thunk<Promise<void>> => (dispatch) => {
  for (const end of subscriptions) end();
  subscriptions = [
    onDeviceEvent(OmronBridge.OMRON_ON_SCAN_DEVICE, onScanDevice),
    onDeviceEvent(OmronBridge.OMRON_ON_SCAN_FINISH, onScanFinish),
    onDeviceEvent(OmronBridge.OMRON_ON_CONNECTION_STATE_CHANGED, onConnectionState),
    onDeviceEvent(OmronBridge.OMRON_ON_SESSION_FINISH_WITH_ERROR, onSessionError),
    onDeviceEvent(OmronBridge.OMRON_ON_SESSION_FINISH_WITH_DATA, onSessionData),
  ];
  dispatch({ type: actions.PREPARE_FOR_MEASUREMENT });
  return dispatch(whenBluetoothReady(() => dispatch(connectDevice())));
};

/** Once more, after a failure, which the module may have told when the sync was over. */
export const startScanDevice = (): Thunk<Promise<void>> => (dispatch) => {
  dispatch({ type: actions.PREPARE_FOR_MEASUREMENT });
  return dispatch(
    whenBluetoothReady(() => {
      if (!sync().measurementInSession) return;
      dispatch({ type: actions.START_DISCOVERY });
      scan();
    }),
  );
};

export const endMeasurement = (): Thunk<void> => (dispatch) => {
  const { identifier } = sync();
  OmronBridge.stopScan();
  if (identifier) OmronBridge.stopSession(identifier);
  timeOut.cancel();
  dispatch({ type: actions.END_MEASUREMENT });
};

/** Forgets the outcome of the last sync, good or bad. */
export const dismissErrorMessage = () => ({ type: actions.DISMISS_ERROR_MESSAGE });

export const navigateToBPListPage = (): Thunk<void> => () =>
  nextTurn(() => app.navigation.navigate('BpMeasurementList'));

/** The patient has a BP7250, and it is the default device of a vital group. */
export const hasOmronMonitor = ({ userDevices: { devices, defaultDeviceOf } }: AppState) =>
  devices.some(({ id, model }) => model === MODEL && Object.values(defaultDeviceOf).includes(id));
