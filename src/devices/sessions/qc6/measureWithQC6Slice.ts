import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { skipBgMeasurementTutorial } from '#/auth/rememberMeSlice';
import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import type { DeviceNotice } from '#/devices/sdk/listenToDevice';
import { dayjs } from '#/i18n/dates';
import { isAndroid } from '#/platform/os';
import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';
import { createGuidance } from '../guidance';
import { createSession } from '../session';
import { METER_ERRORS } from '../strip';
import { actions, type MeasureWithQC6State, measureWithQC6Reducer } from './qc6State';

export type { MeasureWithQC6State } from './qc6State';

const { QC6Module: commands, QC6ProfileModule: BG } = DeviceSdkBridge;

/** Each step of the handshake waits for the meter's answer to the one before: battery, clock, unit, measuring mode. */
const session = createSession({
  name: 'QC6',
  group: 'BG',
  onConnected() {
    guidance.awaitBattery();
    commands.getStatusInfo(session.mac());
  },
  onNotice,
  onDisconnected: (): void => guidance.forgetBattery(),
});

/** A layout of the patient's own always leads through the tutorial. */
const guidance = createGuidance(session, {
  opensTutorial: ({ functionality, rememberMe }) => functionality.customized || !rememberMe.skipBgMeasurementTutorial,
  skipTutorial: skipBgMeasurementTutorial,
});

const OBTAIN_BLOOD_TIME = 180_000;
const obtainBlood = session.timer();

export const initMeasureWithQC6 = (app: AppServices): Reducer<MeasureWithQC6State> =>
  session.init(app, measureWithQC6Reducer);

/** The SDK's codes. */
const UNIT_MG_DL = 2;
const UNIT_MMOL_L = 1;
const BLOOD_TEST = 1;

function onStatus(notice: DeviceNotice) {
  const level = notice[isAndroid() ? 'info_battery_level' : 'INFO_BATTERY_LEVEL'];
  if (typeof level !== 'number' || !Number.isInteger(level)) return;
  guidance.showBattery(level);
  const now = dayjs();
  commands.setTime(session.mac(), now.format('YYYY-MM-DD HH:mm:ss'), now.utcOffset());
}

function setUnit() {
  const unit = session.app().store.getState().unitSelection.glucose_before_meal;
  commands.setUnit(session.mac(), unit === 'mg/dL' ? UNIT_MG_DL : UNIT_MMOL_L);
}

const STEP_EVENTS = {
  STRIP_INSERTED: events.EVENT_BG_STRIP_INSERT,
  STRIP_REMOVED: events.EVENT_BG_STRIP_OUT,
  BLOOD_DETECTED_ON_STRIP: events.EVENT_BG_OBTAIN_BLOOD,
  CHARGING_LINE_INSERTED: events.EVENT_BG_CHARGE_LINE_CONNECTED,
  CHARGING_LINE_REMOVED: events.EVENT_BG_CHARGE_LINE_REMOVED,
};

function step(taken: keyof typeof STEP_EVENTS) {
  track(STEP_EVENTS[taken]);
  session.dispatch({ type: actions[taken] });
}

const ERRORS: Record<number, string[]> = {
  0: ['Glucose Meter Battery Low', 'Battery is low'],
  1: ['An error has occurred', 'Strip removed in the middle of reading'],
  3: METER_ERRORS.moisture,
  5: METER_ERRORS.temperature,
  6: METER_ERRORS.temperature,
  8: METER_ERRORS.tooLow,
  9: METER_ERRORS.tooHigh,
  15: ['An error has occurred', 'Unplug the charging cable before testing'],
};

/** Numbers that the meter sends as errors, and that are none. */
const CABLE_IN = 19;
const CABLE_OUT = 20;
const HARMLESS = [101, 501];

function onMeterError(notice: DeviceNotice) {
  const code = Number(notice[BG.ERROR_NUM_BG] ?? notice.error_num);
  if (code === CABLE_IN) step('CHARGING_LINE_INSERTED');
  else if (code === CABLE_OUT) step('CHARGING_LINE_REMOVED');
  else if (!HARMLESS.includes(code)) session.reportError(code, ERRORS[code] ?? METER_ERRORS.other);
}

/** The two systems' SDKs name the same notices differently. */
function onNotice(notice: DeviceNotice): unknown {
  switch (notice.action) {
    case 'action_get_status_info':
    case 'ACTION_GET_STATUS_INFO':
      return onStatus(notice);
    case BG.ACTION_SET_TIME:
    case 'action_set_time':
      return setUnit();
    case BG.ACTION_SET_UNIT:
    case 'action_set_unit':
      return commands.startMeasure(session.mac(), BLOOD_TEST);
    case BG.ACTION_START_MEASURE:
    case 'action_start_measure':
      return commands.setOfflineModel(session.mac(), isAndroid() ? false : 1);
    case BG.ACTION_ERROR_BG:
    case 'action_error':
      return onMeterError(notice);
    case 'action_enter_charged_state':
      return step('CHARGING_LINE_INSERTED');
    case 'action_leave_charged_state':
      return step('CHARGING_LINE_REMOVED');
    case BG.ACTION_STRIP_IN:
    case 'action_strip_in':
      obtainBlood.start(OBTAIN_BLOOD_TIME, () => session.dispatch({ type: actions.OBTAIN_BLOOD_TIME_OUT }));
      return step('STRIP_INSERTED');
    case BG.ACTION_STRIP_OUT:
    case 'action_strip_out':
      obtainBlood.cancel();
      return step('STRIP_REMOVED');
    case BG.ACTION_GET_BLOOD:
    case 'action_get_blood':
      obtainBlood.cancel();
      return step('BLOOD_DETECTED_ON_STRIP');
    case BG.ACTION_ONLINE_RESULT_BG:
    case 'action_result':
    case 'ACTION_RESULT': {
      const value = notice[isAndroid() ? 'result_value' : 'RESULT_VALUE'] as number;
      return session.reportResult({ type: actions.MEASUREMENT_RESULT, value, unit: 'mg/dL', deviceModel: 'QC6' });
    }
  }
}

export const { prepareForMeasurement, endMeasurement, cancelConnectingProcess, dismissErrorMessage } =
  session.operations;
export const { toggleMeasurementTips, toggleMeasurementTutorial } = guidance.operations;
