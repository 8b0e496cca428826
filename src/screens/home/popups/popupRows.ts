/*
 * Lists the pop-ups of the home page together with the conditions that call for them. The host
 * takes the first row whose condition holds, so the position in the list is the priority, and a
 * row further down waits until those above it are cleared. With both a meeting error and a call in
 * progress, for example, the error is drawn first and the calling pop-up follows once the message
 * is gone. Conditions look at the store, the page state or both.
 */
import type { ComponentType } from 'react';
import { vitalsWithConvertedUnitsSelector } from '#/features/carePlan/mhrSlice';
import { generalMessagesSelector, onlineClassMessagesSelector } from '#/features/chat/onlineClassSelectors';
import { appRatingSelector } from '#/features/home/appRatingSlice';
import * as is from '#/features/home/popupConditions';
import { CallingPopup, VideoAppointmentPop } from '#/screens/carePlan/visits/visitPopups';
import { ClassNoticePopup } from '#/screens/chat/classes/OnlineClassPop';
import { ConsentPopup, ConsentSignedPopup } from '#/screens/consent/ConsentPopup';
import { ExerciseIntroPopup } from '#/screens/exercise/ExerciseEnrollmentPopup';
import type { AppState } from '#/store/store';
import type { HomeState } from '../homeState';
import { NewAppDownloadPop } from '../newApp/invitation';
import { AppRatingComponent } from './AppRatingComponent';
import { AppVersionUpdateComponent, ForcedUpdatePopup } from './AppVersionUpdateComponent';
import { GeneralMessagePop } from './GeneralMessagePop';
import { MeasurementGoalChanged } from './MeasurementGoalChanged';
import {
  ErrorPopup,
  MonthlyHealthReportPop,
  NotAllowMeasurement,
  NotAllowMeasurementDischargedPatient,
  SelfEvaluationSubmitted,
} from './notices';
import { AlarmsPopup, BluetoothPopup, CameraPopup, LocationPopup, NotificationPopup } from './permissionPopups';
import { RewardsPromotionPop } from './RewardsPromotionPop';

export interface PopupRow {
  /**
   * Serves as the React key in the host, so it has to be unique: a change of row then mounts a
   * fresh pop-up. The tests also tell the rows apart by it.
   */
  name: string;
  /**
   * Runs inside a store selector, for one row after another until one is due, so it must stay
   * quick and free of side effects.
   */
  isDue: (state: AppState, page: HomeState) => boolean;
  /** Reads its own data, and goes by clearing what made it due. */
  Popup: ComponentType;
  /** Shows over other pages as well. */
  anywhere?: true;
}

/** The most urgent first. */
export const POPUPS: PopupRow[] = [
  { name: 'consent form', isDue: is.displayConsentForm, Popup: ConsentPopup },
  { name: 'consent signed', isDue: (state) => state.videoMeeting.showSubmittedPop, Popup: ConsentSignedPopup },
  {
    name: 'online class',
    // Two reasons keep this row due: messages to show, or the flag that holds the modal open when
    // the selector has none left.
    isDue: (state) => state.onlineClass.keepOnlineClassMessageModal || onlineClassMessagesSelector(state) !== null,
    Popup: ClassNoticePopup,
  },
  { name: 'general message', isDue: (state) => generalMessagesSelector(state) !== null, Popup: GeneralMessagePop },
  {
    name: 'optional update',
    isDue: (state) => state.appVersionCheck.isOptionalUpdate,
    Popup: AppVersionUpdateComponent,
  },
  { name: 'forced update', isDue: (state) => state.appVersionCheck.isNeedForceUpdate, Popup: ForcedUpdatePopup },
  { name: 'new app', isDue: (state) => state.appDownloadCheck.showAppDownloadPopup, Popup: NewAppDownloadPop },
  { name: 'rating', isDue: appRatingSelector, Popup: AppRatingComponent },
  { name: 'bluetooth', isDue: is.displayBluetoothTutorial, Popup: BluetoothPopup, anywhere: true },
  {
    name: 'notifications',
    // Both must hold. Closing the tutorial clears the page flag, so the row goes even if the
    // permission is still lacking.
    isDue: (state, page) => page.displayTutorialPN && is.lacksNotifications(state),
    Popup: NotificationPopup,
  },
  {
    name: 'location',
    // The list for other pages is filtered from this one and keeps its order, so there too
    // Bluetooth comes before location.
    isDue: (state) => state.authorityStatus.displayLocationServiceTutorial,
    Popup: LocationPopup,
    anywhere: true,
  },
  { name: 'exercise', isDue: is.displayExerciseFeatureIntro, Popup: ExerciseIntroPopup },
  { name: 'not signed', isDue: (_, page) => page.showNotAllowMeasurementPop, Popup: NotAllowMeasurement },
  {
    name: 'discharged',
    // Depends on the page state alone, so the row can come up only where something sets this flag
    // in the same provider.
    isDue: (_, page) => page.showDischargedPatientNotAllowMeasurementPop,
    Popup: NotAllowMeasurementDischargedPatient,
  },
  { name: 'self-assessment sent', isDue: is.editOrViewSelfElevation, Popup: SelfEvaluationSubmitted },
  {
    name: 'monthly report',
    // The pop-up reads its report through the same selector, so the condition and the content
    // can't disagree for long.
    isDue: (state) => vitalsWithConvertedUnitsSelector(state) !== null,
    Popup: MonthlyHealthReportPop,
  },
  { name: 'rewards', isDue: is.showRewardIntroDialog, Popup: RewardsPromotionPop },
  { name: 'goals changed', isDue: is.showVitalGoalPopup, Popup: MeasurementGoalChanged },
  {
    name: 'alarms',
    // The wish to show the tutorial is remembered in the store, but whether exact alarms are
    // allowed is read from the page state. Granting them is therefore enough to end the row.
    isDue: (state, page) => state.rememberMe.shouldShowAlarmTutorial && !page.canScheduleExactAlarms,
    Popup: AlarmsPopup,
  },
  { name: 'visit', isDue: (_, page) => page.showAppointmentPop, Popup: VideoAppointmentPop },
  { name: 'camera', isDue: (_, page) => page.cameraPermissionBlocked, Popup: CameraPopup },
  { name: 'error', isDue: (state) => state.videoMeeting.errorMessage !== null, Popup: ErrorPopup },
  { name: 'calling', isDue: (state) => state.videoMeeting.calling, Popup: CallingPopup },
];
