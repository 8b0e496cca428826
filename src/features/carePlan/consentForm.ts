import { track, trackWithProperties } from '#/analytics/client';
import {
  EVENT_BEGIN_GET_PATIENT_CONSENT,
  EVENT_DELETE_CONSENT_FORM_FAILED,
  EVENT_GET_PATIENT_CONSENT_FAILED,
  EVENT_GET_PATIENT_CONSENT_HISTORY_FAILED,
  EVENT_GET_PATIENT_CONSENT_HISTORY_SUCCESS,
  EVENT_GET_PATIENT_CONSENT_SUCCESS_HASCONSENT,
  EVENT_GET_PATIENT_CONSENT_SUCCESS_NOCONSENT,
  EVENT_SKIP_CONSENT_FORM_SUCCESS,
  EVENT_SUBMIT_CONSENT_FORM_FAILED,
  EVENT_SUBMIT_CONSENT_FORM_SUCCESS,
  PROPERTIES_ERROR,
} from '#/analytics/events';
import { getPatientConsent, getPatientConsentHistory, signingName, signPatientConsentForm } from '#/api/consentApi';
import { canLoad, load } from '#/api/load';
import {
  type ConsentEntry,
  parseConsentForm,
  parseConsentFormHistory,
  type SignedConsent,
} from '#/api/parsers/consentParsers';
import { failureText, isSessionOver } from '#/api/transport/failureText';
import { write } from '#/api/write';
import { isInSession } from '#/auth/authSlice';
import { alertNetworkError } from '#/components/dialogs/alertNetworkError';
import { loadUserProfile } from '#/features/settings/userProfileSlice';
import { t } from '#/i18n/translator';
import { singleTimer } from '#/lib/singleTimer';
import type { AppServices } from '#/store/services';
import type { AppState } from '#/store/store';
import { type Action, createActions, type PlainAction, type Thunk } from '#/store/store';
import type { ErrorMessage, VideoMeetingState } from './videoMeetingState';

const actions = createActions(
  [
    'PROMISE_LOAD_CONSENT',
    'RESOLVE_LOAD_CONSENT',
    'RESOVE_LOAD_CONSENT_NOCONSENT',
    'REJECT_LOAD_CONSENT',
    'PROMISE_SUBMIT_CONSENT',
    'RESOLVE_SUBMIT_CONSENT',
    'REJECT_SUBMIT_CONSENT',
    'PROMISE_DELETE_CONSENT',
    'RESOLVE_DELETE_CONSENT',
    'REJECT_DELETE_CONSENT',
    'RESOLVE_LOAD_CONSENT_HISTORY',
    'SHOW_HIDE_CONSENT_POP',
    'DISMISS_HIDE_CONSENT_POP',
    'HIDE_CONSENT',
    'CANCEL_HIDE_CONSENT',
    'RESET_CONSENT',
    'DISMISS_CONSENT_FORM_SUBMITTED_POP',
    'VIEW_CONSENT_FORM',
  ],
  'VIDEO_MEETING',
);

declare module '#/store/store' {
  interface ActionFields {
    'VIDEO_MEETING::PROMISE_LOAD_CONSENT': { force: boolean };
    'VIDEO_MEETING::RESOLVE_LOAD_CONSENT': { consentEntry: ConsentEntry };
    'VIDEO_MEETING::RESOVE_LOAD_CONSENT_NOCONSENT': {};
    'VIDEO_MEETING::REJECT_LOAD_CONSENT': {};
    'VIDEO_MEETING::PROMISE_SUBMIT_CONSENT': {};
    'VIDEO_MEETING::RESOLVE_SUBMIT_CONSENT': { consentEntry: ConsentEntry; fromSetting: boolean };
    'VIDEO_MEETING::REJECT_SUBMIT_CONSENT': { errorMessage: ErrorMessage | null };
    'VIDEO_MEETING::PROMISE_DELETE_CONSENT': {};
    'VIDEO_MEETING::RESOLVE_DELETE_CONSENT': {};
    'VIDEO_MEETING::REJECT_DELETE_CONSENT': {};
    'VIDEO_MEETING::RESOLVE_LOAD_CONSENT_HISTORY': { signedConsentList: SignedConsent[] };
    'VIDEO_MEETING::SHOW_HIDE_CONSENT_POP': {};
    'VIDEO_MEETING::DISMISS_HIDE_CONSENT_POP': {};
    'VIDEO_MEETING::HIDE_CONSENT': {};
    'VIDEO_MEETING::CANCEL_HIDE_CONSENT': {};
    'VIDEO_MEETING::RESET_CONSENT': {};
    'VIDEO_MEETING::DISMISS_CONSENT_FORM_SUBMITTED_POP': {};
    'VIDEO_MEETING::VIEW_CONSENT_FORM': { viewConsentFormEntry: SignedConsent };
  }
}

const RETRY_DELAY = 10_000;
const RELOAD_AFTER_DELETION = 60_000;
const EVENT_DELAY = 2_000;

let app: AppServices;
const reload = singleTimer();

export const initConsentForm = (services: AppServices) => {
  app = services;
};

/** Ends the automatic reload that waits. */
export const cancelPolling = () => reload.cancel();

const reloadLater = (delay: number, force: boolean) =>
  reload.start(delay, () => isInSession(app.store.getState()) && app.store.dispatch(loadConsent(force)));

export function reduceConsentForm(state: VideoMeetingState, action: Action): VideoMeetingState {
  switch (action.type) {
    case 'NAV_SERVICE::CHANGE_NAV_MODE':
      action.asyncDispatch(loadConsent());
      return state;
    case 'APP_STATE::APP_CAME_TO_FOREGROUND':
    case 'NOTIFICATIONS::CONSENTFORM_CAHNGED':
      setTimeout(() => app.store.dispatch(loadConsent()), EVENT_DELAY);
      return state;

    case actions.PROMISE_LOAD_CONSENT:
      return { ...state, loading: true, consentCanceled: !action.force && state.consentCanceled };
    case actions.RESOLVE_LOAD_CONSENT: {
      const { consentEntry } = action;
      const isPutOff = Boolean(state.consentHiddenId) && state.consentHiddenId === consentEntry.id;
      return { ...state, loading: false, consentEntry, consentHidden: isPutOff && state.consentHidden };
    }
    case actions.RESOVE_LOAD_CONSENT_NOCONSENT:
      return { ...state, loading: false, consentEntry: {} };
    case actions.REJECT_LOAD_CONSENT:
      if (!state.consentCanceled) reloadLater(RETRY_DELAY, false);
      return { ...state, loading: false };
    case actions.RESOLVE_LOAD_CONSENT_HISTORY:
      return { ...state, signedConsentList: action.signedConsentList };

    case actions.PROMISE_SUBMIT_CONSENT:
      return { ...state, submitting: true };
    case actions.RESOLVE_SUBMIT_CONSENT: {
      const popUp = action.fromSetting ? { showSubmittedPopInSettingScreen: true } : { showSubmittedPop: true };
      action.asyncDispatch(loadConsentHistory());
      return { ...state, ...popUp, consentEntry: action.consentEntry, submitting: false, consentCanceled: true };
    }
    case actions.REJECT_SUBMIT_CONSENT:
      return { ...state, submitting: false, errorMessage: action.errorMessage };

    case actions.PROMISE_DELETE_CONSENT:
      cancelPolling();
      return { ...state, consentCanceled: true, consentEntry: {} };
    case actions.REJECT_DELETE_CONSENT:
      reloadLater(RELOAD_AFTER_DELETION, true);
      return { ...state, consentCanceled: true };
    case actions.RESOLVE_DELETE_CONSENT:
      return { ...state, consentCanceled: true };

    case actions.SHOW_HIDE_CONSENT_POP:
      return { ...state, showCloseConsentPop: true };
    case actions.DISMISS_HIDE_CONSENT_POP:
      return { ...state, showCloseConsentPop: false };
    case actions.HIDE_CONSENT:
      if (state.consentEntry.updatedConsent) track(EVENT_SKIP_CONSENT_FORM_SUCCESS);
      return {
        ...state,
        showCloseConsentPop: false,
        consentHidden: true,
        consentHiddenId: state.consentEntry.id ?? '',
      };
    case actions.CANCEL_HIDE_CONSENT:
    case actions.RESET_CONSENT:
      return { ...state, showCloseConsentPop: false, consentHidden: false };
    case actions.DISMISS_CONSENT_FORM_SUBMITTED_POP:
      return { ...state, showSubmittedPop: false, showSubmittedPopInSettingScreen: false };
    case actions.VIEW_CONSENT_FORM:
      action.asyncDispatch(() => app.navigation.navigate('ConsentFormItem'));
      return { ...state, viewConsentFormEntry: action.viewConsentFormEntry };

    default:
      return state;
  }
}

/** Forms lie with the product back end only. */
const canAsk = (state: AppState) => canLoad(state) && state.functionality.isHV;

export const loadConsent = (force = false) =>
  load({
    topic: 'consent',
    when: (state) => !state.videoMeeting.loading && canAsk(state),
    promise: { type: actions.PROMISE_LOAD_CONSENT, force },
    request: (state) => {
      track(EVENT_BEGIN_GET_PATIENT_CONSENT);
      return getPatientConsent(state);
    },
    resolve: (reply) => {
      if (!reply.data || Object.keys(reply.data).length === 0) {
        trackWithProperties(EVENT_GET_PATIENT_CONSENT_SUCCESS_NOCONSENT, { [PROPERTIES_ERROR]: reply });
        return { type: actions.RESOVE_LOAD_CONSENT_NOCONSENT };
      }
      track(EVENT_GET_PATIENT_CONSENT_SUCCESS_HASCONSENT);
      return { type: actions.RESOLVE_LOAD_CONSENT, consentEntry: parseConsentForm(reply.data) };
    },
    reject: () => ({ type: actions.REJECT_LOAD_CONSENT }),
    failureEvent: EVENT_GET_PATIENT_CONSENT_FAILED,
    failureProperties: (error) => ({ [PROPERTIES_ERROR]: error }),
  });

export const loadConsentHistory = () =>
  load({
    topic: 'consent',
    when: canAsk,
    request: getPatientConsentHistory,
    resolve: ({ data }) => {
      const signedConsentList = parseConsentFormHistory(data);
      track(EVENT_GET_PATIENT_CONSENT_HISTORY_SUCCESS);
      return { type: actions.RESOLVE_LOAD_CONSENT_HISTORY, signedConsentList };
    },
    failureEvent: EVENT_GET_PATIENT_CONSENT_HISTORY_FAILED,
    failureProperties: (error) => ({ [PROPERTIES_ERROR]: error }),
  });

const answerIn = <T>({ data }: { data?: T | null }): T => {
  if (!data) throw new Error(t('Please try again in a few minutes'));
  return data;
};

/** Signs the form in the state with the patient's initials ("M.L."). Without a form there is nothing to sign. */
export const submitPatientConsent =
  (_content: string | null | undefined, initials: string, fromSetting = false): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { consentEntry } = getState().videoMeeting;
    if (!consentEntry.id || !getState().functionality.isHV) return;
    const outcome = await dispatch(
      write({
        topic: 'consent',
        when: ({ videoMeeting }) => !videoMeeting.submitting,
        promise: { type: actions.PROMISE_SUBMIT_CONSENT },
        async prepare(state) {
          if (!signingName(state)) await dispatch(loadUserProfile(true));
        },
        async request(state) {
          if (!signingName(state)) throw new Error(t('Please try again in a few minutes'));
          const { batchSentConsent, enrolledBy } = consentEntry;
          return answerIn(await signPatientConsentForm(state, initials, Boolean(batchSentConsent), enrolledBy));
        },
        async findSent(state) {
          const held = answerIn(await getPatientConsent(state));
          const { id, consent } = parseConsentForm(held);
          return id === consentEntry.id && consent ? held : undefined;
        },
        resolve: (data) => ({
          type: actions.RESOLVE_SUBMIT_CONSENT,
          consentEntry: parseConsentForm(data),
          fromSetting,
        }),
        reject: (error, reason) => ({
          type: actions.REJECT_SUBMIT_CONSENT,
          // Neither a session's end nor a sign-out is the form's failure.
          errorMessage:
            reason === 'patientLeft' || isSessionOver(error)
              ? null
              : { title: t('Submit failed'), description: failureText(error) },
        }),
        failureEvent: EVENT_SUBMIT_CONSENT_FORM_FAILED,
      }),
    );
    if (outcome === 'offline') dispatch(alertNetworkError);
    if (outcome !== 'taken') return;
    dispatch(resetConsentStatus());
    track(EVENT_SUBMIT_CONSENT_FORM_SUCCESS);
  };

/** Deletes a consent entry. */
export const closeContent =
  (consentId: string): Thunk<Promise<void>> =>
  async (dispatch) => {
    dispatch({ type: actions.PROMISE_DELETE_CONSENT });
    await dispatch(
      write({
        topic: 'consent',
        request: async () => app.api?.videoMeeting.deletePatientConsent(consentId),
        resolve: () => ({ type: actions.RESOLVE_DELETE_CONSENT }),
        reject: () => ({ type: actions.REJECT_DELETE_CONSENT }),
        failureEvent: EVENT_DELETE_CONSENT_FORM_FAILED,
      }),
    );
  };

export const showHideConsentPop = (): PlainAction => ({ type: actions.SHOW_HIDE_CONSENT_POP });
export const dismissHideConsentPop = (): PlainAction => ({ type: actions.DISMISS_HIDE_CONSENT_POP });
export const hideConsent = (): PlainAction => ({ type: actions.HIDE_CONSENT });
export const cancelHideConsent = (): PlainAction => ({ type: actions.CANCEL_HIDE_CONSENT });
export const resetConsentStatus = (): PlainAction => ({ type: actions.RESET_CONSENT });
export const dismissConsentFormSubmittedPop = (): PlainAction => ({
  type: actions.DISMISS_CONSENT_FORM_SUBMITTED_POP,
});
export const viewConsentForm = (viewConsentFormEntry: SignedConsent): PlainAction => ({
  type: actions.VIEW_CONSENT_FORM,
  viewConsentFormEntry,
});

export const consentEntrySelector = (state: AppState) => state.videoMeeting.consentEntry;
