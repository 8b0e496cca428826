import type { AppServices } from '#/store/services';
import type { Reducer, Thunk } from '#/store/store';
import { isReadingGroup } from '#/vitals/measurementRecord';

declare module '#/store/store' {
  interface ActionFields {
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

export const initialAppRatingState: AppRatingState = {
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

export function initAppRatingStore(_app: AppServices): Reducer<AppRatingState> {
  return (state = initialAppRatingState, action) => {
    switch (action.type) {
      case 'MEASUREMENTS::ADD_OFFLINE_MEASUREMENT':
        if (isReadingGroup(action.measurement.vitalGroup.name)) action.asyncDispatch(countMeasurement());
        return state;
      case 'APP_RATING::COUNT_MEASUREMENT':
        return { ...state, deltaMeasurementCount: state.deltaMeasurementCount + 1 };
      case 'APP::LOGOUT_RESET':
        return initialAppRatingState;
      default:
        return state;
    }
  };
}

/** Late enough for the result page to be seen before the patient is asked for a rating. */
const COUNT_DELAY = 1000;

export const countMeasurement = (): Thunk<void> => (dispatch) => {
  setTimeout(() => dispatch({ type: 'APP_RATING::COUNT_MEASUREMENT' }), COUNT_DELAY);
};
