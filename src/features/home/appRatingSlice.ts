import { timeEvent, track, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { createQueue } from '#/api/queue/queue';
import { STORE_REVIEW_URL } from '#/platform/environments';
import { NativeUtils } from '#/platform/nativeUtils';
import { uuidV1 } from '#/platform/uuid';
import type { AppServices } from '#/store/services';
import { type AppState, createActions, type PlainAction, type Reducer, type Thunk } from '#/store/store';
import { isReadingGroup } from '#/vitals/measurementRecord';

const actions = createActions(
  [
    'PROMISE_OPEN_APP_STORE',
    'RESOLVE_OPEN_APP_STORE',
    'REJECT_OPEN_APP_STORE',
    'DO_REQUEST_FEEDBACK',
    'DO_REJECT_APP_RATING',
    'ADD_OFFLINE_REQUEST',
    'PROMISE_UPLOAD_FEEDBACK',
    'RESOLVE_UPLOAD_FEEDBACK',
    'REJECT_UPLOAD_FEEDBACK',
    'COUNT_MEASUREMENT',
  ],
  'APP_RATING',
);

declare module '#/store/store' {
  interface ActionFields {
    'APP_RATING::PROMISE_OPEN_APP_STORE': {};
    'APP_RATING::RESOLVE_OPEN_APP_STORE': {};
    'APP_RATING::REJECT_OPEN_APP_STORE': {};
    'APP_RATING::DO_REQUEST_FEEDBACK': {};
    'APP_RATING::DO_REJECT_APP_RATING': {};
    'APP_RATING::ADD_OFFLINE_REQUEST': { data: Omit<FeedbackRequest, 'timetoken'> };
    'APP_RATING::PROMISE_UPLOAD_FEEDBACK': { reqId: string };
    'APP_RATING::RESOLVE_UPLOAD_FEEDBACK': { reqId: string; force: boolean };
    'APP_RATING::REJECT_UPLOAD_FEEDBACK': { reqId: string; force: boolean; error: unknown };
    'APP_RATING::COUNT_MEASUREMENT': {};
  }
}

export interface FeedbackRequest {
  id: string;
  /** Stars, 0 to 5. */
  rating: number;
  feedback: string;
  /** From the rating dialog, not from the feedback page. */
  force: boolean;
  timetoken: string;
}

export interface AppRatingState {
  isAppRatingPrompted: boolean;
  isRejectOpenAppStore: boolean;
  isRejectAppRating: boolean;
  isRejectFeedback: boolean;
  appRatingType: 'leave reviews on the app store' | 'in-app feedback' | null;
  submitting: boolean;
  submittingId: string | null;
  /** Oldest first. */
  offlineRatingRequests: FeedbackRequest[];
  /** Readings and video visits since sign-in. */
  deltaMeasurementCount: number;
  videoMeetingCount: number;
}

const initialAppRatingState: AppRatingState = {
  isAppRatingPrompted: false,
  isRejectOpenAppStore: false,
  isRejectAppRating: false,
  isRejectFeedback: false,
  appRatingType: null,
  submitting: false,
  submittingId: null,
  offlineRatingRequests: [],
  deltaMeasurementCount: 0,
  videoMeetingCount: 0,
};

const UNANSWERED = {
  isAppRatingPrompted: false,
  isRejectOpenAppStore: false,
  isRejectAppRating: false,
  isRejectFeedback: false,
};
const NOTHING_SENT = { submitting: false, submittingId: null };

/** The patient is asked after this reading, and after each visit up to this one. */
const ASKED_AFTER = 3;

let app: AppServices;

export function initAppRatingStore(services: AppServices): Reducer<AppRatingState> {
  app = services;
  return appRatingReducer;
}

const appRatingReducer: Reducer<AppRatingState> = (state = initialAppRatingState, action) => {
  queue.wakeOn(action);
  switch (action.type) {
    case 'persist/REHYDRATE':
      return { ...initialAppRatingState, ...action.payload.appRating, ...NOTHING_SENT, isRejectOpenAppStore: false };
    case 'AUTH::LOGIN':
    case 'APP::LOGOUT_RESET':
      return initialAppRatingState;

    case 'MEASUREMENTS::ADD_OFFLINE_MEASUREMENT':
      if (isReadingGroup(action.measurement.vitalGroup.name)) action.asyncDispatch(countMeasurement());
      return state;
    case actions.COUNT_MEASUREMENT: {
      const deltaMeasurementCount = state.deltaMeasurementCount + 1;
      return { ...state, ...(deltaMeasurementCount === ASKED_AFTER && UNANSWERED), deltaMeasurementCount };
    }
    case 'VIDEO_MEETING::ON_MEETING_STATUS_CHANGED': {
      const { meetingStatus } = action.event;
      if (meetingStatus !== 'MEETING_STATUS_DISCONNECTING' && meetingStatus !== 0) return state;
      const videoMeetingCount = state.videoMeetingCount + 1;
      return { ...state, ...(videoMeetingCount <= ASKED_AFTER && UNANSWERED), videoMeetingCount };
    }

    case actions.PROMISE_OPEN_APP_STORE:
      action.asyncDispatch(openReviewPage());
      return state;
    case actions.RESOLVE_OPEN_APP_STORE:
      return {
        ...state,
        isAppRatingPrompted: true,
        isRejectOpenAppStore: false,
        appRatingType: 'leave reviews on the app store',
      };
    case actions.REJECT_OPEN_APP_STORE:
    case actions.DO_REQUEST_FEEDBACK:
      track(events.EVENT_SHOWED_APP_FEEDBACK_DIALOG);
      timeEvent(events.TIME_EVENT_ON_APP_FEEDBACK_DIALOG);
      return { ...state, isRejectOpenAppStore: true };
    case actions.DO_REJECT_APP_RATING:
      if (state.isRejectOpenAppStore) {
        track(events.CLICK_CANCEL_OPTION_ON_APP_FEEDBACK_DIALOG);
        track(events.TIME_EVENT_ON_APP_FEEDBACK_DIALOG);
      } else {
        track(events.CLICK_CANCEL_OPTION_ON_APP_RATING_DIALOG);
        track(events.TIME_EVENT_ON_APP_RATING_DIALOG);
      }
      return { ...state, isRejectAppRating: true };

    case actions.ADD_OFFLINE_REQUEST: {
      const { data } = action;
      if (data.force) track(events.CLICK_SUBMIT_OPTION_ON_APP_FEEDBACK_DIALOG);
      action.asyncDispatch(queue.start());
      if (state.offlineRatingRequests.some(({ id }) => id === data.id)) return state;
      const request = { ...data, timetoken: `${Date.now()}9999` };
      return { ...state, offlineRatingRequests: [...state.offlineRatingRequests, request] };
    }
    case actions.PROMISE_UPLOAD_FEEDBACK:
      return { ...state, submitting: true, submittingId: action.reqId };
    case actions.RESOLVE_UPLOAD_FEEDBACK:
      return {
        ...state,
        ...NOTHING_SENT,
        offlineRatingRequests: state.offlineRatingRequests.filter(({ id }) => id !== action.reqId),
        appRatingType: 'in-app feedback',
        isAppRatingPrompted: action.force || state.isAppRatingPrompted,
      };
    case actions.REJECT_UPLOAD_FEEDBACK:
      return { ...state, ...NOTHING_SENT, isRejectFeedback: action.force || state.isRejectFeedback };

    default:
      return state;
  }
};

const reported = ({ rating, feedback }: FeedbackRequest) => ({
  [events.PROPERTIES_RATING]: rating,
  [events.PROPERTIES_FEEDBACK]: feedback,
});

const queue = createQueue<FeedbackRequest>({
  waiting: ({ appRating }) => appRating.offlineRatingRequests,
  keyOf: ({ id }) => id,
  promise: ({ id }) => ({ type: actions.PROMISE_UPLOAD_FEEDBACK, reqId: id }),
  async send(request) {
    if (!app.api) throw new Error('No back end yet');
    return app.api.appRating.createFeedback(request);
  },
  resolve(request) {
    trackWithProperties(events.EVENT_UPLOAD_FEEDBACK_SUCCESS, reported(request));
    return { type: actions.RESOLVE_UPLOAD_FEEDBACK, reqId: request.id, force: request.force };
  },
  reject(request, error) {
    trackWithProperties(events.EVENT_UPLOAD_FEEDBACK_FAILED, {
      [events.PROPERTIES_ERROR]: error,
      ...reported(request),
    });
    return { type: actions.REJECT_UPLOAD_FEEDBACK, reqId: request.id, force: request.force, error };
  },
});

const openReviewPage = (): Thunk<Promise<void>> => async (dispatch) => {
  try {
    await NativeUtils.openAppStore(STORE_REVIEW_URL);
    dispatch({ type: actions.RESOLVE_OPEN_APP_STORE });
  } catch (error) {
    trackWithProperties(events.EVENT_OPEN_APP_STORE_FAILED, { error });
    dispatch({ type: actions.REJECT_OPEN_APP_STORE });
  }
};

export const promptAppRating = (): PlainAction => ({ type: actions.PROMISE_OPEN_APP_STORE });
export const promptFeedback = (): PlainAction => ({ type: actions.DO_REQUEST_FEEDBACK });
export const rejectAppRating = (): PlainAction => ({ type: actions.DO_REJECT_APP_RATING });

/** `force` is false for what is written on the feedback page: that neither closes nor raises the dialog. */
export const uploadFeedback = (
  { rating = 0, feedback = '' }: { rating?: number; feedback?: string },
  force = true,
): PlainAction => ({ type: actions.ADD_OFFLINE_REQUEST, data: { id: `temp-${uuidV1()}`, rating, feedback, force } });

/** Late enough for the result page to be seen before the patient is asked for a rating. */
const COUNT_DELAY = 1000;

export const countMeasurement = (): Thunk<void> => (dispatch) => {
  setTimeout(() => dispatch({ type: actions.COUNT_MEASUREMENT }), COUNT_DELAY);
};

/** The patient is to be asked for a rating. */
export function appRatingSelector({ appRating }: AppState) {
  const { isAppRatingPrompted, isRejectFeedback, submitting, isRejectAppRating } = appRating;
  if (isAppRatingPrompted || isRejectFeedback || submitting || isRejectAppRating) return false;
  const { deltaMeasurementCount, videoMeetingCount } = appRating;
  return deltaMeasurementCount === ASKED_AFTER || (videoMeetingCount >= 1 && videoMeetingCount <= ASKED_AFTER);
}
