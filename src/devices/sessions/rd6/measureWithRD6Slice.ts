import { track, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { skipBpMeasurementTutorial } from '#/auth/rememberMeSlice';
import { setTargetDeviceModel } from '#/devices/addDeviceSlice';
import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import { type DeviceNotice, isOtherDevice, listenToDevice } from '#/devices/sdk/listenToDevice';
import { t } from '#/i18n/translator';
import { isAndroid } from '#/platform/os';
import type { AppServices } from '#/store/services';
import type { Reducer, Thunk } from '#/store/store';
import { connectionFailure, reportDeviceError } from '../deviceErrors';
import { singleTimer } from '../singleTimer';
import { actions, type BloodPressureValue, type MeasureWithRD6State, measureWithRD6Reducer } from './rd6State';

export type { MeasureWithRD6State } from './rd6State';

const MODEL = 'RD6';
const { OrlixDeviceManagerModule: deviceManager, RD6Module: commands, BPProfileModule: BP } = DeviceSdkBridge;

const SEARCH_TIME = 30_000;
const BATTERY_VIEW_TIME = 3000;
/** How long the notice that the monitor is connected waits for the battery level. */
const BATTERY_ANSWER_TIME = 10_000;
const START_DELAY = 100;

let app: AppServices;
/** The address of the patient's monitor, as the latest session found it. */
let monitor = '';
/** The monitor was asked for a link and hasn't answered. */
let linkAwaited = false;
let stopListening = () => {};
const startDelay = singleTimer();
const searchTimer = singleTimer();
const batteryViewTimer = singleTimer();

export function initMeasureWithRD6(services: AppServices): Reducer<MeasureWithRD6State> {
  app = services;
  return measureWithRD6Reducer;
}

const session = () => app.store.getState().measureWithRD6;
const trackDevice = (event: string) =>
  trackWithProperties(event, { [events.PROPERTIES_DEVICE]: { bluetoothMac: monitor, model: MODEL } });

function search() {
  linkAwaited = false;
  searchTimer.start(SEARCH_TIME, failToConnect);
  deviceManager.startDiscovery(deviceManager.RD6);
}

function failToConnect() {
  searchTimer.cancel();
  const { measurementInSession, connected } = session();
  if (!measurementInSession || connected) return;
  const errorMessage = connectionFailure(app, events.MEASURE_ERROR_ON_BP_MEASURE_PAGE, MODEL);
  app.store.dispatch({ type: actions.MEASUREMENT_ERROR, errorMessage });
  app.store.dispatch({ type: actions.CONNECTION_FAILED });
  trackDevice(events.EVENT_BP_CONNECT_FAILED);
  deviceManager.stopDiscovery();
}

/** The scan may report the monitor several times before it stops. */
function onFound(mac: string | undefined) {
  const { measurementInSession, connected } = session();
  if (!measurementInSession || connected || linkAwaited || !mac || mac !== monitor) return;
  linkAwaited = true;
  app.store.dispatch({ type: actions.DEVICE_DISCOVERED, bluetoothMac: mac });
  trackDevice(events.EVENT_BP_CONNECTING);
  if (isAndroid()) searchTimer.cancel();
  else searchTimer.start(SEARCH_TIME, failToConnect);
  deviceManager.stopDiscovery();
  deviceManager.connectDevice(mac, MODEL);
}

function onConnected(mac: string | undefined) {
  const { measurementInSession, connected } = session();
  if (isOtherDevice(mac, monitor)) {
    if (mac && measurementInSession && !connected) commands.disconnect(mac);
    return;
  }
  linkAwaited = false;
  // The page was left while the monitor was connecting.
  if (!measurementInSession) return endLink();

  searchTimer.cancel();
  app.store.dispatch({ type: actions.CONNECTED, deviceType: MODEL, macAddress: monitor });
  trackDevice(events.EVENT_BP_CONNECTED);
  batteryViewTimer.start(BATTERY_ANSWER_TIME, dismissBatteryView);
  commands.getBattery(monitor);
}

function onConnectFailed() {
  linkAwaited = false;
  if (session().measurementInSession) failToConnect();
  else stopListening();
}

function onDisconnected(mac: string | undefined) {
  if (!session().measurementInSession || isOtherDevice(mac, monitor)) return;
  batteryViewTimer.cancel();
  app.store.dispatch({ type: actions.DISCONNECTED });
  search();
}

/** The first battery level of a session leads to the tutorial, until the patient has once opened or closed it. */
function dismissBatteryView() {
  const { displayBatteryLevel, batteryLevel } = session();
  app.store.dispatch({ type: actions.DISMISS_BATTERY_VIEW });
  const skipped = app.store.getState().rememberMe.skipBpMeasurementTutorial;
  if (displayBatteryLevel && batteryLevel && !skipped) app.store.dispatch(toggleMeasurementTutorial());
}

function onBatteryLevel(batteryLevel: number) {
  app.store.dispatch({ type: actions.DEVICE_BATTERY_RECEIVED, batteryLevel });
  trackWithProperties(events.EVENT_DEVICE_BATTERY_LEVEL, { batteryLevel, deviceModel: MODEL });
  batteryViewTimer.start(BATTERY_VIEW_TIME, dismissBatteryView);
}

/** A new one each time: the page takes every stretch once. */
const noWave = () => ({ wave: [] as number[], heartbeat: false });
/** iOS tells the pulse wave on its own, ahead of the pressure that it belongs to. */
let heldWave = noWave();

/** Android writes the wave as a text: "[15,18,40]". */
function readWave(text: unknown): number[] {
  try {
    const wave = JSON.parse(String(text));
    return Array.isArray(wave) ? wave.map(Number).filter(Number.isFinite) : [];
  } catch {
    return [];
  }
}

function onLiveSample({ pressure, wave, heartbeat }: DeviceNotice) {
  const pulse = isAndroid() ? { wave: readWave(wave), heartbeat: Boolean(heartbeat) } : heldWave;
  heldWave = noWave();
  app.store.dispatch({ type: actions.DEVICE_ONLINE_PRESSURE, pressure: Number(pressure), ...pulse });
}

function onPulseWave(notice: DeviceNotice) {
  if (isAndroid()) onLiveSample(notice);
  else heldWave = { wave: notice.wave as number[], heartbeat: notice.heartbeat === 1 };
}

const DEFAULT_ERROR = ['Measurement Failed', 'rd6_err_default'];

/** Title and description by error number. */
const ERRORS: Record<number, string[]> = {
  1: ['Measurement Failed', 'rd6_err1'],
  2: ['Measurement Failed', 'rd6_err2'],
  3: ['Cuff Pressurizing Too Fast', 'rd6_err3'],
  4: ['Cuff Pressurizing Too Slow', 'rd6_err4'],
  5: ['Cuff Over Inflated', 'rd6_err5'],
  12: ['Device Communication Error', 'rd6_err_default'],
  13: ['Device Battery Low', 'rd6_err13'],
};

function onDeviceError(code: unknown) {
  if (typeof code !== 'number') return;
  const [title, description] = (ERRORS[code] ?? DEFAULT_ERROR).map((key) => t(key));
  reportDeviceError(app, events.MEASURE_ERROR_ON_BP_MEASURE_PAGE, { model: MODEL, code, description });
  const errorMessage = { title, description: `${description} (${code})` };
  app.store.dispatch({ type: actions.MEASUREMENT_ERROR, errorMessage });
}

const reportResult = (value: Omit<BloodPressureValue, 'wavelet'>) =>
  app.store.dispatch({
    type: actions.MEASUREMENT_RESULT,
    value: { ...value, wavelet: [] },
    unit: 'mmHg',
    deviceModel: MODEL,
  });

/** The first result is the last thing that the page hears: a repeated one would be a second reading. */
function onResult(notice: DeviceNotice) {
  stopListening();
  const irregular = notice[BP.MEASUREMENT_AHR_BP];
  reportResult({
    heart_rate: notice[BP.PULSE_BP] as number,
    systolic: notice[BP.HIGH_BLOOD_PRESSURE_BP] as number,
    diastolic: notice[BP.LOW_BLOOD_PRESSURE_BP] as number,
    arrhythmia: isAndroid() ? Boolean(irregular) : irregular === 1,
  });
}

function onNotified(notice: DeviceNotice) {
  if (!session().measurementInSession) return;
  switch (notice.action) {
    case BP.ACTION_BATTERY_BP:
      return onBatteryLevel(notice[BP.BATTERY_BP] as number);
    case BP.ACTION_ZOREING_BP:
      return app.store.dispatch({ type: actions.DEVICE_ZEROING });
    case BP.ACTION_ZOREOVER_BP:
      return app.store.dispatch({ type: actions.DEVICE_ZERO_OVER });
    case 'online_pressure_bp':
      return onLiveSample(notice);
    case BP.ACTION_ONLINE_PULSEWAVE_BP:
      return onPulseWave(notice);
    case BP.ACTION_ERROR_BP:
      return onDeviceError(notice[BP.ERROR_NUM_BP]);
    case BP.ACTION_ONLINE_RESULT_BP:
      return onResult(notice);
    case BP.ACTION_INTERRUPTED_BP:
      return app.store.dispatch({ type: actions.DID_STOP_MEASUREMENT });
  }
}

/** Listening goes on for a monitor that is still connecting: it is disconnected as soon as it answers. */
function endLink() {
  if (monitor) commands.disconnect(monitor);
  if (!linkAwaited) stopListening();
}

function endSession() {
  startDelay.cancel();
  searchTimer.cancel();
  batteryViewTimer.cancel();
  deviceManager.stopDiscovery();
  endLink();
}

const connectDevice = (): Thunk<void> => (dispatch, getState) => {
  // A monitor from the last session may be back already.
  if (session().connected) return;
  const device = getState().measureForm.defaultDevices.find(({ model }) => model === MODEL);
  if (device) {
    monitor = device.bluetoothMac ?? '';
    dispatch({ type: actions.CHECK_HAVE_DEVICE });
    trackDevice(events.EVENT_BP_SCAN_DEVICE);
    search();
  } else {
    dispatch({ type: actions.CHECK_NO_DEVICE });
    track(events.EVENT_BP_NO_DEVICE);
    dispatch(setTargetDeviceModel(MODEL));
  }
};

/** The measure page opens. In testing mode the tester's reading takes the place of the monitor's. */
export const prepareForMeasurement = (): Thunk<void> => (dispatch, getState) => {
  stopListening();
  linkAwaited = false;
  heldWave = noWave();
  stopListening = listenToDevice(MODEL, commands.Event_Notify, {
    found: onFound,
    connected: onConnected,
    connectFailed: onConnectFailed,
    disconnected: onDisconnected,
    notified: onNotified,
  });
  dispatch({ type: actions.PREPARE_FOR_MEASUREMENT });

  const { isTesting, systolic, diastolic, arrhythmia } = getState().mock;
  if (isTesting && systolic > 0 && diastolic > 0) reportResult({ heart_rate: 60, systolic, diastolic, arrhythmia });
  else startDelay.start(START_DELAY, () => dispatch(connectDevice()));
};

export const startMeasurement = (): Thunk<void> => (dispatch) => {
  commands.startMeasure(monitor);
  dispatch({ type: actions.START_MEASUREMENT });
};

/** The monitor tells when it has stopped. */
export const stopMeasurement = (): Thunk<void> => () => commands.stopMeasure(monitor);

export const dismissErrorMessage = (): Thunk<void> => (dispatch) => {
  dispatch({ type: actions.DISMISS_ERROR_MESSAGE });
  if (!session().connected) search();
};

export const cancelConnectingProcess = (): Thunk<void> => (dispatch) => {
  if (!session().measurementInSession) return;
  dispatch({ type: actions.CANCEL_CONNECTING_PROCESS });
  endSession();
  app.navigation.goBack();
};

/** The measure page is left, in whatever way. */
export const endMeasurement = (): Thunk<void> => (dispatch) => {
  endSession();
  dispatch({ type: actions.END_MEASUREMENT });
};

export const toggleMeasurementTips = (): Thunk<void> => (dispatch) =>
  dispatch({ type: actions.TOGGLE_MEASUREMENT_TIPS });

/** With `skipTutorial` it no longer opens by itself. */
export const toggleMeasurementTutorial =
  (skipTutorial = false): Thunk<void> =>
  (dispatch) => {
    dispatch({ type: actions.TOGGLE_MEASUREMENT_TUTORIAL, skipTutorial });
    if (skipTutorial) dispatch(skipBpMeasurementTutorial());
  };
