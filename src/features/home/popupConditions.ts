import { isDischarged, isSelfMode } from '#/auth/careStatus';
import { translator } from '#/i18n/translator';
import { isNonBlankString } from '#/lib/utilities';
import type { AppState } from '#/store/store';

export const displayConsentForm = ({ videoMeeting: { consentEntry, consentHidden } }: AppState) =>
  Boolean(consentEntry.id) && !consentEntry.consent && !consentHidden && isNonBlankString(consentEntry.content);

export const displayBluetoothTutorial = ({ authorityStatus: status }: AppState) =>
  status.displayTutorial && (!status.bluetoothOn || status.promiseTurningOn || status.resolveTurningOn);

export const lacksNotifications = ({ authorityStatus }: AppState) =>
  authorityStatus.notificationStatus === 'denied' && authorityStatus.openAppCountsAfterLogin >= 1;

export const displayExerciseFeatureIntro = (state: AppState) =>
  Boolean(state.measureForm.onBoardingExercise) &&
  state.functionality.exercise &&
  !state.rememberMe.isLoanerPhone &&
  !isDischarged(state);

export const editOrViewSelfElevation = ({ selfAssignment, functionality }: AppState) =>
  selfAssignment.submitted && functionality.visitHistory;

/** A layout of the patient's own has goals only if it was given them. */
export const hasTasks = ({ functionality: { customized, vitalTasks } }: AppState) => !customized || vitalTasks;

/** The goals can be opened, and congratulate. */
export const hasOpenTasks = (state: AppState) => hasTasks(state) && !isDischarged(state);

/** Points are earned in the clinic's programme, on a phone of one's own. */
export const hasRewards = (state: AppState) =>
  !state.rememberMe.isLoanerPhone && !isDischarged(state) && !isSelfMode(state);

export const showRewardIntroDialog = (state: AppState) =>
  state.rememberMe.showRewardPromotion &&
  state.rememberMe.showRewardIndicator &&
  !state.functionality.skipRewardPopup &&
  hasRewards(state);

/** The first of the patient's initial visits changed the goals. The pop-up exists in English only. */
export function showVitalGoalPopup(state: AppState) {
  const { didShowVitalGoalPopup, visitHasBehavioralChange, meetingStatus } = state.videoMeeting;
  if (didShowVitalGoalPopup || !visitHasBehavioralChange) return false;
  const initialVisit = state.carePlan.appointments.find(({ type }) => type === 'INIT');
  const isIdle = meetingStatus === 'MEETING_STATUS_IDLE' || meetingStatus === 0;
  return initialVisit?.id === visitHasBehavioralChange && isIdle && !isDischarged(state) && translator.locale === 'en';
}

/** The care plan has a continuous glucose monitor. */
export const hasSensor = ({ carePlan }: AppState) => carePlan.vitals?.some(({ type }) => type === 'CGM') ?? false;

export const clinicLogoSelector = ({ carePlan }: AppState) => carePlan.programs[0]?.organization?.logo;
