import { muteAppointmentPop } from '#/auth/rememberMeSlice';
import { dayKey } from '#/i18n/dates';
import { NativeUtils } from '#/platform/nativeUtils';
import type { AppServices } from '#/store/services';
import { createActions, type PlainAction, type Reducer, type Thunk } from '#/store/store';
import { stageAfter } from './callStage';
import { reduceCarePlanDocument } from './carePlanDocument';
import { cancelPolling, initConsentForm, reduceConsentForm } from './consentForm';
import { loadOlderConsent } from './olderConsent';
import { afterCallEvent, initialVideoMeetingState as initialState, type VideoMeetingState } from './videoMeetingState';
import { initVideoVisit, leaveMeeting, reduceVideoVisit } from './videoVisit';
import { stopWaitingMusic } from './waitingMusic';

const actions = createActions(
  [
    'CLEAR_ERROR_MESSAGE',
    'SET_VISIT_HAS_BEHAVIORAL_CHANGE',
    'SET_DID_SHOW_VITAL_GOAL_POP_UP',
    'RESCHEDULE_VISIT',
    'PROMPT_APPOINTMENT_POP',
    'DO_SWITCH_VIDEO',
  ],
  'VIDEO_MEETING',
);

declare module '#/store/store' {
  interface ActionFields {
    'VIDEO_MEETING::CLEAR_ERROR_MESSAGE': {};
    'VIDEO_MEETING::SET_VISIT_HAS_BEHAVIORAL_CHANGE': { visitHasBehavioralChange: string };
    'VIDEO_MEETING::SET_DID_SHOW_VITAL_GOAL_POP_UP': {};
    'VIDEO_MEETING::RESCHEDULE_VISIT': { appointmentId: string };
    'VIDEO_MEETING::PROMPT_APPOINTMENT_POP': { prompt: boolean };
    'VIDEO_MEETING::DO_SWITCH_VIDEO': {};
  }
}

const KEPT_OVER_RESTARTS = [
  'visitStatus',
  'overlayStatus',
  'handledMap',
  'visitHasBehavioralChange',
  'didShowVitalGoalPopup',
  'consentEntry',
  'consentHidden',
  'signedConsentList',
  'consentHiddenId',
] as const satisfies (keyof VideoMeetingState)[];

let app: AppServices;

export function initVideoMeetingStore(services: AppServices): Reducer<VideoMeetingState> {
  app = services;
  initConsentForm(app);
  initVideoVisit(app);
  return videoMeetingReducer;
}

function restored(stored: Partial<VideoMeetingState> | undefined): VideoMeetingState {
  const kept = KEPT_OVER_RESTARTS.filter((field) => stored?.[field] != null).map((field) => [field, stored?.[field]]);
  return { ...initialState, ...Object.fromEntries(kept) };
}

const videoMeetingReducer: Reducer<VideoMeetingState> = (state = initialState, action) => {
  switch (action.type) {
    case 'persist/REHYDRATE':
      return restored(action.payload.videoMeeting);
    case 'CARE_PLAN::RESOLVE_LOAD_PROGRAMS':
      action.asyncDispatch(loadOlderConsent(app));
      return state;
    case 'APP::SESSION_EXPIRED_RESET':
      leaveMeeting();
      stopWaitingMusic();
      return afterCallEvent({ ...state, carePlanPdf: '' }, 'signOut');
    case 'APP::LOGOUT_RESET':
      leaveMeeting();
      stopWaitingMusic();
      cancelPolling();
      return { ...initialState, handledMap: state.handledMap, stage: stageAfter(state.stage, 'signOut') };
    case actions.RESCHEDULE_VISIT: {
      const handledToday = [...(state.handledMap[dayKey()] ?? []), action.appointmentId];
      return { ...state, handledMap: { ...state.handledMap, [dayKey()]: handledToday } };
    }
    case actions.SET_VISIT_HAS_BEHAVIORAL_CHANGE:
      if (state.didShowVitalGoalPopup) return state;
      return { ...state, visitHasBehavioralChange: action.visitHasBehavioralChange };
    case actions.SET_DID_SHOW_VITAL_GOAL_POP_UP:
      return { ...state, didShowVitalGoalPopup: true };
    case actions.PROMPT_APPOINTMENT_POP:
      action.asyncDispatch(muteAppointmentPop());
      return { ...state, promptAppointmentPop: action.prompt };
    case actions.DO_SWITCH_VIDEO:
      return { ...state, isMyVideoMutedByScanQR: !state.isMyVideoMutedByScanQR };
    default:
      return reduceCarePlanDocument(reduceVideoVisit(reduceConsentForm(state, action), action), action);
  }
};

export const dismissErrorMessage = (): PlainAction => ({ type: actions.CLEAR_ERROR_MESSAGE });

export const setDidShowVitalGoalPopup = (): PlainAction => ({ type: actions.SET_DID_SHOW_VITAL_GOAL_POP_UP });

/** The patient has asked to move the visit: the home page stops offering it. */
export const rescheduleVisit = (appointmentId: string): PlainAction => ({
  type: actions.RESCHEDULE_VISIT,
  appointmentId,
});

/** Asks the home page for the reminder of the next visit. */
export const updateAppointmentPop = (prompt = true): PlainAction => ({ type: actions.PROMPT_APPOINTMENT_POP, prompt });

/** Turns the patient's own camera in a running visit off, or on again. Without a visit nothing happens. */
export function switchVideo() {
  NativeUtils.switchVideo().catch((error) => console.log('switch video', error));
  app.store.dispatch({ type: actions.DO_SWITCH_VIDEO });
}

/** Without a visit there is nothing to mark. */
export const setVisitHasBehavioralChange =
  (visitHasBehavioralChange: string | undefined): Thunk<void> =>
  (dispatch) => {
    if (visitHasBehavioralChange) dispatch({ type: actions.SET_VISIT_HAS_BEHAVIORAL_CHANGE, visitHasBehavioralChange });
  };
