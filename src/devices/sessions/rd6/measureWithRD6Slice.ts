import { skipBpMeasurementTutorial } from '#/auth/rememberMeSlice';
import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import type { DeviceNotice } from '#/devices/sdk/listenToDevice';
import { isAndroid } from '#/platform/os';
import type { AppServices } from '#/store/services';
import type { Reducer, Thunk } from '#/store/store';
import { createGuidance } from '../guidance';
import { noDeviceAlertOf } from '../noDeviceAlert';
import { createSession } from '../session';
import { actions, type BloodPressureValue, type MeasureWithRD6State, measureWithRD6Reducer } from './rd6State';

export type { MeasureWithRD6State } from './rd6State';

const { RD6Module: commands, BPProfileModule: BP } = DeviceSdkBridge;

const session = createSession({
  name: 'RD6',
  group: 'BP',
  onConnected() {
    heldWave = noWave();
    guidance.awaitBattery();
    commands.getBattery(session.mac());
  },
  onNotice,
  onDisconnected: (): void => guidance.forgetBattery(),
});

/** The first battery level of a session leads to the tutorial, until the patient has once opened or closed it. */
const guidance = createGuidance(session, {
  opensTutorial: ({ measureWithRD6, rememberMe }) =>
    measureWithRD6.displayBatteryLevel && !rememberMe.skipBpMeasurementTutorial,
  skipTutorial: skipBpMeasurementTutorial,
});

export const initMeasureWithRD6 = (app: AppServices): Reducer<MeasureWithRD6State> =>
  session.init(app, measureWithRD6Reducer);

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
  session.dispatch({ type: actions.DEVICE_ONLINE_PRESSURE, pressure: Number(pressure), ...pulse });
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
  if (typeof code === 'number') session.reportError(code, ERRORS[code] ?? DEFAULT_ERROR);
}

const reportResult = (value: Omit<BloodPressureValue, 'wavelet'>) =>
  session.reportResult({
    type: actions.MEASUREMENT_RESULT,
    value: { ...value, wavelet: [] },
    unit: 'mmHg',
    deviceModel: 'RD6',
  });

function onResult(notice: DeviceNotice) {
  const irregular = notice[BP.MEASUREMENT_AHR_BP];
  reportResult({
    heart_rate: notice[BP.PULSE_BP] as number,
    systolic: notice[BP.HIGH_BLOOD_PRESSURE_BP] as number,
    diastolic: notice[BP.LOW_BLOOD_PRESSURE_BP] as number,
    arrhythmia: isAndroid() ? Boolean(irregular) : irregular === 1,
  });
}

function onNotice(notice: DeviceNotice): unknown {
  switch (notice.action) {
    case BP.ACTION_BATTERY_BP:
      return guidance.showBattery(notice[BP.BATTERY_BP] as number);
    case BP.ACTION_ZOREING_BP:
      return session.dispatch({ type: actions.DEVICE_ZEROING });
    case BP.ACTION_ZOREOVER_BP:
      return session.dispatch({ type: actions.DEVICE_ZERO_OVER });
    case 'online_pressure_bp':
      return onLiveSample(notice);
    case BP.ACTION_ONLINE_PULSEWAVE_BP:
      return onPulseWave(notice);
    case BP.ACTION_ERROR_BP:
      return onDeviceError(notice[BP.ERROR_NUM_BP]);
    case BP.ACTION_ONLINE_RESULT_BP:
      return onResult(notice);
    case BP.ACTION_INTERRUPTED_BP:
      return session.dispatch({ type: actions.DID_STOP_MEASUREMENT });
  }
}

/** The measure page opens. In testing mode the tester's reading takes the place of the monitor's. */
export const prepareForMeasurement = (): Thunk<void> => (dispatch, getState) => {
  dispatch(session.operations.prepareForMeasurement());
  const { isTesting, systolic, diastolic, arrhythmia } = getState().mock;
  if (isTesting && systolic > 0 && diastolic > 0) reportResult({ heart_rate: 60, systolic, diastolic, arrhythmia });
};

export const startMeasurement = (): Thunk<void> => (dispatch) => {
  commands.startMeasure(session.mac());
  dispatch({ type: actions.START_MEASUREMENT });
};

/** The monitor tells when it has stopped. */
export const stopMeasurement = (): Thunk<void> => () => commands.stopMeasure(session.mac());

export const { endMeasurement, cancelConnectingProcess, dismissErrorMessage } = session.operations;
export const { dismissNoDeviceAlert, goToSettings } = noDeviceAlertOf(session, 'BP');
export const { toggleMeasurementTips, toggleMeasurementTutorial } = guidance.operations;
