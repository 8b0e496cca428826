import type { ConsentEntry, SignedConsent } from '#/api/parsers/consentParsers';
import { type CallEvent, type CallStage, isWaiting, stageAfter } from './callStage';

export interface ErrorMessage {
  title: string;
  description: string;
}

interface ConsentFormState {
  /** Empty while the patient has no form. */
  consentEntry: Partial<ConsentEntry>;
  loading?: boolean;
  /** A failed load isn't repeated by itself. */
  consentCanceled: boolean;
  submitting: boolean;
  /** Of the last signature that failed. */
  errorMessage: ErrorMessage | null;
  showSubmittedPop: boolean;
  showSubmittedPopInSettingScreen: boolean;
  showCloseConsentPop: boolean;
  /** The patient will sign later the form that `consentHiddenId` names. */
  consentHidden: boolean;
  consentHiddenId: string;
  signedConsentList: SignedConsent[];
  viewConsentFormEntry?: SignedConsent;
}

interface VideoVisitState {
  stage: CallStage;
  /** A check-in has begun and the meeting isn't connecting yet. */
  calling: boolean;
  canceled: boolean;
  /** The visit being joined. */
  visitId: string;
  /** The meeting service also reports numbers: 2 in the meeting, 0 idle or ended. */
  meetingStatus: string | number;
  /** "END" for a visit that has ended, by its id. */
  visitStatus: Record<string, string>;
  errorCode?: number;
  isMyVideoMuted: boolean;
  /** The app switched the camera off to scan a code. */
  isMyVideoMutedByScanQR: boolean;
  isMyAudioMuted?: boolean;
  portType?: string;
  /** The permission to draw over other apps, as the meeting service reports it. */
  overlayStatus: number;
  visitHasBehavioralChange: string | null;
  didShowVitalGoalPopup: boolean;
  /** The visits answered on a day ("2024-03-01"). */
  handledMap: Record<string, string[]>;
  promptAppointmentPop: boolean;
}

export interface VideoMeetingState extends ConsentFormState, VideoVisitState {
  loadingCarePlan: boolean;
  /** The path of the care plan's PDF; empty when there is none. */
  carePlanPdf?: string;
  /** The back end has said so. The path is empty after a failure, too. */
  hasNoCarePlan: boolean;
}

export const initialVideoMeetingState: VideoMeetingState = {
  consentEntry: {},
  consentCanceled: false,
  submitting: false,
  errorMessage: null,
  showSubmittedPop: false,
  showSubmittedPopInSettingScreen: false,
  showCloseConsentPop: false,
  consentHidden: false,
  consentHiddenId: '',
  signedConsentList: [],

  stage: 'none',
  calling: false,
  canceled: false,
  visitId: '',
  meetingStatus: 'MEETING_STATUS_IDLE',
  visitStatus: {},
  isMyVideoMuted: false,
  isMyVideoMutedByScanQR: false,
  overlayStatus: 0,
  visitHasBehavioralChange: null,
  didShowVitalGoalPopup: false,
  handledMap: {},
  promptAppointmentPop: false,

  loadingCarePlan: false,
  hasNoCarePlan: false,
};

/** What the event does to the call under way. */
export function afterCallEvent<S extends Pick<VideoVisitState, 'stage'>>(state: S, event: CallEvent) {
  const stage = stageAfter(state.stage, event);
  return { ...state, stage, calling: isWaiting(stage) };
}
