import { track, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { isInSession } from '#/auth/authSlice';
import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import { type DeviceEvent, type DeviceNotice, listenToDevice } from '#/devices/sdk/listenToDevice';
import { t } from '#/i18n/translator';
import { isPageOpen } from '#/navigation/navService';
import { onDeviceEvent } from '#/platform/deviceEvents';
import { STRIP_CODE } from '#/platform/environments';
import { isAndroid } from '#/platform/os';
import type { AppServices } from '#/store/services';
import type { PlainAction, Reducer, Thunk } from '#/store/store';
import { reportDeviceError } from '../deviceErrors';
import { isAnySessionRunning } from '../session';
import { METER_ERRORS } from '../strip';
import {
  ASLEEP,
  actions,
  initialState,
  isMeterPageOpen,
  LINK_FAILED,
  type MeasureWithQA7State,
  type MeterMessage,
  measuresSugar,
  reduceMeter,
} from './qa7State';

export type { MeasureWithQA7State } from './qa7State';

const { OrlixDeviceManagerModule: manager, QA7Module: commands, QA7ProfileModule: profile } = DeviceSdkBridge;

let app: AppServices;
let stopListening = () => {};

const getState = () => app.store.getState();
const dispatch = (action: PlainAction) => app.store.dispatch(action);

/** The audio-jack meter is heard for as long as somebody is signed in, not only on its page. */
export function initMeasureWithQA7(services: AppServices): Reducer<MeasureWithQA7State> {
  app = services;
  stopListening();
  return (state = initialState, action) => {
    switch (action.type) {
      case 'APP::READY':
      case 'AUDIT::RESOLVE_SAVE_AUDIT_ENTRY':
        if (isInSession(getState())) action.asyncDispatch(listenInBackground);
        return state;
      case 'APP::SESSION_EXPIRED_RESET':
      case 'APP::LOGOUT_RESET':
        action.asyncDispatch(() => manager.stopDiscovery());
        return state;
      default:
        return reduceMeter(state, action, getState);
    }
  };
}

function listen() {
  stopListening();
  const stopMeter = listenToDevice(
    { models: ['QA7'], streams: [commands.Event_Notify] },
    { found, connected, connectFailed, disconnected: () => dispatch({ type: actions.DISCONNECTED }), notified },
  );
  const stopOthers = onDeviceEvent(manager.Event_Device_Connected, sendAwayUnwanted);
  stopListening = () => {
    stopMeter();
    stopOthers();
  };
}

function listenInBackground() {
  listen();
  // The phone has one search: a page that is looking for its own device keeps it.
  const isSearchTaken = isAnySessionRunning() || getState().navService.currentRouteName === 'AddDevice';
  if (!isSearchTaken) manager.startDiscovery(manager.QA7);
}

/** A device of another model that connects while no measure page is open. */
function sendAwayUnwanted({ type: deviceType, mac: deviceAddress = '' }: DeviceEvent) {
  if (deviceType === 'QA7' || isPageOpen((name) => name.startsWith('MeasureWith'))) return;
  trackWithProperties(events.EVENT_DISCONNECT_NON_INTENT_CONNECTION, { deviceType, deviceAddress });
  manager.disconnectDevice(deviceAddress, deviceType);
}

function found() {
  track(events.EVENT_BG_CONNECTING);
  // The iOS SDK connects by itself.
  if (isAndroid() && !getState().measureWithQA7.connected) manager.connectDevice('', 'QA7');
  dispatch({ type: actions.DEVICE_INSERTED });
}

const sendStripCode = () => commands.sendCode(STRIP_CODE, 2, 1);

function connected() {
  track(events.EVENT_BG_CONNECTED);
  sendStripCode();
  dispatch({ type: actions.CONNECTED, deviceType: 'QA7', macAddress: '000000000000' });
}

/** Without the page, a message waits for it; one that asks for plugging in again becomes the time-out. */
function raise(errorMessage: MeterMessage) {
  const timesOut = errorMessage.errorCode !== undefined && !getState().measureWithQA7.measurementInSession;
  dispatch(timesOut ? { type: actions.MEASUREMENT_TIME_OUT } : { type: actions.MEASUREMENT_ERROR, errorMessage });
}

const CODE_NOT_TAKEN = 4;
const TOO_HIGH = 13;

const ERRORS: Record<number, string[] | undefined> = {
  0: ['Glucose Meter Battery Low', 'qa7_err0'],
  1: ['Result Out of Range', 'qa7_err1'],
  3: METER_ERRORS.moisture,
  5: METER_ERRORS.temperature,
  6: METER_ERRORS.temperature,
  12: METER_ERRORS.tooLow,
  [TOO_HIGH]: METER_ERRORS.tooHigh,
  [LINK_FAILED]: ['An error has occurred', 'qa7_err301'],
  [ASLEEP]: ['Glucose Meter in Sleep Mode', 'qa7_err330'],
};

/** `detail` is shown in parentheses where the text alone wouldn't help support. */
function messageOf(code: number, detail: unknown = code): MeterMessage {
  const [title, text] = ERRORS[code] ?? METER_ERRORS.other;
  const isVague = !ERRORS[code] || code === LINK_FAILED;
  return {
    title: t(title),
    description: isVague ? `${t(text)}(${detail})` : t(text),
    ...((code === LINK_FAILED || code === ASLEEP) && { errorCode: code }),
  };
}

function onMeterError(code: number, detail?: unknown) {
  const report = (description: string, summary?: string) =>
    reportDeviceError(app, events.MEASURE_ERROR_ON_BG_MEASURE_PAGE, { model: 'QA7', code, description, summary });
  if (code === CODE_NOT_TAKEN) {
    report('Sent code failed, retry');
    return sendStripCode();
  }
  const [title, text] = ERRORS[code] ?? METER_ERRORS.other;
  report(t(text), code === TOO_HIGH ? title : undefined);
  raise(messageOf(code, detail));
}

const connectFailed = (event: DeviceEvent) => onMeterError(LINK_FAILED, event.connect_result_for_qa7);

function onResult(notice: DeviceNotice) {
  // Under the notice of an expired session the patient is still known, and signs in again.
  if (!getState().auth.isLoggedIn) {
    return raise({ title: t('Something went wrong!'), description: t('report error because user did not login') });
  }
  if (!isMeterPageOpen() && !measuresSugar(getState())) return dropResult();
  const value = (isAndroid() ? notice.measure_result_for_qa7 : (notice.result as { value: unknown }).value) as number;
  dispatch({ type: actions.MEASUREMENT_RESULT, value, unit: 'mg/dL', deviceModel: 'QA7' });
}

/** The strip is used up: the page must not go on analysing it behind a spinner that has no button. */
const dropResult = () => dispatch({ type: actions.STRIP_OUT });

function notified(notice: DeviceNotice): unknown {
  switch (notice.action) {
    case 'action_sendcode_result_for_qa7':
      return dispatch({ type: actions.SEND_CODE_SUCCESS });
    case 'action_measure_strip_in_for_qa7':
      track(events.EVENT_BG_STRIP_INSERT);
      return dispatch({ type: actions.STRIP_INSERTED });
    case 'action_measure_strip_out_for_qa7':
      track(events.EVENT_BG_STRIP_OUT);
      return dispatch({ type: actions.STRIP_OUT });
    case 'action_measure_get_blood_for_qa7':
      track(events.EVENT_BG_OBTAIN_BLOOD);
      return dispatch({ type: actions.BLOOD_DETECTED_ON_STRIP });
    case 'action_measure_result_for_qa7':
      return onResult(notice);
    case 'action_measure_error_for_qa7':
      return onMeterError(Number(isAndroid() ? notice.error_num_for_qa7 : notice.action_measure_error_for_qa7));
    case profile.ACTION_QA7_MEASURE_STANDBY:
      return raise(messageOf(ASLEEP));
  }
}

export const prepareForMeasurement = (): Thunk<void> => () => {
  listen();
  manager.startDiscovery(manager.QA7);
  dispatch({ type: actions.PREPARE_FOR_MEASUREMENT });
};

export const endMeasurement = (): Thunk<void> => () => void dispatch({ type: actions.END_MEASUREMENT });

export const dismissErrorMessage = (): PlainAction => ({ type: actions.MEASUREMENT_ERROR_HANDLED });

export const showMeasurementTutorialVideo = (): PlainAction => ({
  type: actions.TOGGLE_MEASUREMENT_TUTORIAL_VIDEO,
  display: true,
});

export const closeMeasurementTutorialVideo = (): PlainAction => ({
  type: actions.TOGGLE_MEASUREMENT_TUTORIAL_VIDEO,
  display: false,
});

export function goToFAQs() {
  dispatch({ type: 'FAQS::LOAD_FAQ_DETAIL_RESOLVE', id: 'qa_7' });
  app.navigation.navigate('FAQs');
}
