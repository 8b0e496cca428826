import * as events from '#/analytics/events';
import * as areas from './areas';
import { plain, titledByScreen, titledByScreenAsIs, withArrow } from './headers';
import * as home from './homeHeaders';
import type { RouteTable } from './patientRoute';

const { measurePage, resultPage } = home;
const untilAnswered = { back: false } as const;
const resultContainer = () =>
  (
    require('#/screens/results/MeasurementResultContainer') as typeof import('#/screens/results/MeasurementResultContainer')
  ).MeasurementResultContainer;
const entryContainer = () =>
  (
    require('#/screens/results/entry/MeasurementManualContainer') as typeof import('#/screens/results/entry/MeasurementManualContainer')
  ).MeasurementManualContainer;

/** What leads out of the home tab and the plus-button menu. */
export const homeRoutes: RouteTable = {
  Timer: {
    screen: () => (require('#/screens/timer/TimerPage') as typeof import('#/screens/timer/TimerPage')).TimerPage,
    header: plain('Timer'),
  },
  Chat: { screen: areas.chat.screen((pages) => pages.ChatScreen), header: home.chatHeader },
  ChatSharedFile: { screen: areas.chat.screen((pages) => pages.ChatSharedFileScreen) },
  CareTeam: { screen: areas.settings.screen((pages) => pages.CareTeamScreen), header: home.careTeamHeader },
  ExerciseOnBoardingTutorial: { screen: areas.onboarding.screen((pages) => pages.ExerciseOnBoardingTutorialScreen) },
  OnBoardingTutorial: { screen: areas.onboarding.screen((pages) => pages.OnBoardingTutorialScreen) },
  MedicationAndActivities: {
    screen: () =>
      (
        require('#/screens/results/sugar/MedicationAndActivitiesContainer') as typeof import('#/screens/results/sugar/MedicationAndActivitiesContainer')
      ).MedicationAndActivitiesContainer,
    header: plain('Select all that applies', untilAnswered),
    gesture: false,
  },
  TimePeriod: {
    screen: () =>
      (
        require('#/screens/results/sugar/TimePeriodContainer') as typeof import('#/screens/results/sugar/TimePeriodContainer')
      ).TimePeriodContainer,
    header: plain('When did you test?', untilAnswered),
    gesture: false,
  },
  ContactUs: {
    screen: () =>
      (require('#/screens/results/ContactUsContainer') as typeof import('#/screens/results/ContactUsContainer'))
        .ContactUsContainer,
    header: plain('Contact us'),
    gesture: false,
  },
  OfflineMeasurementResultHs: {
    screen: () =>
      (require('#/screens/results/SelectYourWeightPage') as typeof import('#/screens/results/SelectYourWeightPage'))
        .SelectYourWeightPage,
    header: home.selectYourWeightHeader,
  },
  MeasurementResultBp: { screen: resultContainer, header: resultPage('Blood Pressure Result'), gesture: false },
  TriageFirstMeasurementResultBp: {
    screen: () =>
      (
        require('#/screens/results/triage/olderTriagePages') as typeof import('#/screens/results/triage/olderTriagePages')
      ).TriageFirstMeasurementResultBpContainer,
    header: plain('Blood Pressure', untilAnswered),
    gesture: false,
  },
  TriageFirstMeasurementResultNewBp: {
    screen: () =>
      (
        require('#/screens/results/triage/TriageFirstMeasurementResultNewBpContainer') as typeof import('#/screens/results/triage/TriageFirstMeasurementResultNewBpContainer')
      ).TriageFirstMeasurementResultNewBpContainer,
    gesture: false,
  },
  TriageAskForHelpBp: {
    screen: () =>
      (
        require('#/screens/results/triage/olderTriagePages') as typeof import('#/screens/results/triage/olderTriagePages')
      ).TriageAskForHelpBpContainer,
    header: plain('Blood Pressure', untilAnswered),
    gesture: false,
  },
  TriageSeekAssistanceBp: {
    screen: () =>
      (
        require('#/screens/results/triage/SeekAssistanceBpContainer') as typeof import('#/screens/results/triage/SeekAssistanceBpContainer')
      ).SeekAssistanceBpContainer,
    header: plain('Blood Pressure', untilAnswered),
    gesture: false,
  },
  TriageBpMedication: {
    screen: () =>
      (
        require('#/screens/results/triage/olderTriagePages') as typeof import('#/screens/results/triage/olderTriagePages')
      ).TriageBpMedicationContainer,
    header: plain('Blood Pressure', untilAnswered),
    gesture: false,
  },
  TriageBpSymptom: {
    screen: () =>
      (
        require('#/screens/results/triage/TriageBpSymptomContainer') as typeof import('#/screens/results/triage/TriageBpSymptomContainer')
      ).TriageBpSymptomContainer,
    header: withArrow('Blood Pressure'),
    gesture: false,
  },
  TriageRecheckBpNotice: {
    screen: () =>
      (
        require('#/screens/results/triage/TriageRecheckBpNoticeContainer') as typeof import('#/screens/results/triage/TriageRecheckBpNoticeContainer')
      ).TriageRecheckBpNoticeContainer,
    header: plain('Blood Pressure', untilAnswered),
    gesture: false,
  },
  TriageMeasurementTips: {
    screen: () =>
      (
        require('#/screens/results/triage/TriageMeasurementTipsPage') as typeof import('#/screens/results/triage/TriageMeasurementTipsPage')
      ).TriageMeasurementTipsPage,
    header: withArrow('Measurement Tips'),
    gesture: false,
  },
  TriageSecondMeasurementResultBp: {
    screen: () =>
      (
        require('#/screens/results/triage/TriageSecondMeasurementResultBpContainer') as typeof import('#/screens/results/triage/TriageSecondMeasurementResultBpContainer')
      ).TriageSecondMeasurementResultBpContainer,
    header: plain('Blood Pressure', untilAnswered),
    gesture: false,
  },
  MeasurementResultHs: { screen: resultContainer, header: resultPage('Weight Result'), gesture: false },
  CgmGlucosePage: { screen: areas.health.screen((pages) => pages.CgmGlucosePage), header: withArrow('CGM Glucose') },
  MeasurementResultBg: { screen: resultContainer, header: resultPage('Blood Sugar Result'), gesture: false },
  MeasurementManualBp: { screen: entryContainer, header: plain('Blood Pressure Result') },
  MeasurementManualBg: { screen: entryContainer, header: plain('Blood Sugar Result') },
  MeasurementManualHs: { screen: entryContainer, header: plain('Weight Result') },
  MeasurementManualPo: { screen: entryContainer, header: plain('Blood Oxygen Result') },
  MeasurementManualTm: { screen: entryContainer, header: plain('Temperature Result') },
  MeasureWithZA8: {
    screen: () =>
      (
        require('#/screens/measure/za8/MeasureWithZA8Container') as typeof import('#/screens/measure/za8/MeasureWithZA8Container')
      ).MeasureWithZA8Container,
    header: measurePage('Activity', { cancelEvent: events.CLICK_CANCEL_ON_AM_MEASURE_PAGE }),
  },
  MeasureWithQA7: {
    screen: () =>
      (
        require('#/screens/measure/qa7/MeasureWithQA7Container') as typeof import('#/screens/measure/qa7/MeasureWithQA7Container')
      ).MeasureWithQA7Container,
    header: measurePage('Blood Sugar', { cancelEvent: events.CLICK_CANCEL_ON_BG_MEASURE_PAGE, withTutorial: true }),
  },
  MeasureWithQC6: {
    screen: () =>
      (
        require('#/screens/measure/qc6/MeasureWithQC6Container') as typeof import('#/screens/measure/qc6/MeasureWithQC6Container')
      ).MeasureWithQC6Container,
    header: measurePage('Blood Sugar', { cancelEvent: events.CLICK_CANCEL_ON_BG_MEASURE_PAGE }),
  },
  MeasureWithRD6: {
    screen: () =>
      (
        require('#/screens/measure/rd6/MeasureWithRD6Container') as typeof import('#/screens/measure/rd6/MeasureWithRD6Container')
      ).MeasureWithRD6Container,
    header: measurePage('Blood Pressure', { cancelEvent: events.CLICK_CANCEL_ON_BP_MEASURE_PAGE }),
  },
  MeasureWithBP7250: {
    screen: () =>
      (
        require('#/screens/measure/bp7250/MeasureWithBP7250Container') as typeof import('#/screens/measure/bp7250/MeasureWithBP7250Container')
      ).MeasureWithBP7250Container,
    header: plain('Blood Pressure'),
  },
  AddDevice: {
    screen: () =>
      (require('#/screens/devices/AddDeviceContainer') as typeof import('#/screens/devices/AddDeviceContainer'))
        .AddDeviceContainer,
    header: home.addDeviceHeader,
  },
  AddDeviceByScanDeviceBarcode: {
    screen: () =>
      (
        require('#/screens/devices/AddDeviceByScanDeviceBarcodeContainer') as typeof import('#/screens/devices/AddDeviceByScanDeviceBarcodeContainer')
      ).AddDeviceByScanDeviceBarcodeContainer,
    header: home.scanNewDeviceHeader,
  },
  MeasureWithWL4: {
    screen: () =>
      (
        require('#/screens/measure/wl4/MeasureWithWL4Container') as typeof import('#/screens/measure/wl4/MeasureWithWL4Container')
      ).MeasureWithWL4Container,
    header: measurePage('Weight', { cancelEvent: events.CLICK_CANCEL_ON_HS_MEASURE_PAGE }),
  },
  MeasureWithXP7: {
    screen: () =>
      (
        require('#/screens/measure/quick/MeasureWithXP7Container') as typeof import('#/screens/measure/quick/MeasureWithXP7Container')
      ).MeasureWithXP7Container,
    header: measurePage('Blood Oxygen', { cancelEvent: events.CLICK_CANCEL_ON_PO_MEASURE_PAGE }),
  },
  MeasurementResultPo: { screen: resultContainer, header: resultPage('Blood Oxygen Result'), gesture: false },
  MeasureWithYT9C: {
    screen: () =>
      (
        require('#/screens/measure/quick/MeasureWithYT9CContainer') as typeof import('#/screens/measure/quick/MeasureWithYT9CContainer')
      ).MeasureWithYT9CContainer,
    header: measurePage('Temperature', { cancelEvent: events.CLICK_CANCEL_ON_TM_MEASURE_PAGE }),
  },
  MeasurementResultTm: { screen: resultContainer, header: resultPage('Temperature Result'), gesture: false },
  NoteTextInput: {
    screen: () =>
      (require('#/screens/results/NoteTextInputContainer') as typeof import('#/screens/results/NoteTextInputContainer'))
        .NoteTextInputContainer,
    header: titledByScreen(),
  },
  MoodInput: {
    screen: () =>
      (
        require('#/screens/results/sugar/MoodInputContainer') as typeof import('#/screens/results/sugar/MoodInputContainer')
      ).MoodInputContainer,
    header: titledByScreen('', untilAnswered),
  },
  BpMedication: {
    screen: () =>
      (require('#/screens/results/BpMedicationContainer') as typeof import('#/screens/results/BpMedicationContainer'))
        .BpMedicationContainer,
    header: titledByScreen('', untilAnswered),
    gesture: false,
  },
  MeasurementTutorialVideo: {
    screen: () =>
      (
        require('#/screens/measure/qa7/TutorialVideoPlayer') as typeof import('#/screens/measure/qa7/TutorialVideoPlayer')
      ).MeasurementTutorialVideoContainer,
    presentation: 'modal',
  },
  TakePhoto: { screen: areas.chat.screen((pages) => pages.TakePhotoContainer), header: plain('Share Photo') },
  PhotoPreview: {
    screen: areas.chat.screen((pages) => pages.PhotoPreviewContainer),
    header: home.photoPreview('Share Photo', {
      event: events.CLICK_RETAKE_BUTTON_ON_SHARE_PHOTO_PAGE,
      camera: 'TakePhoto',
    }),
  },
  SelfAssignment: { screen: areas.onboarding.screen((pages) => pages.SelfAssignmentScreen) },
  SelfAssignmentExtra: { screen: areas.onboarding.screen((pages) => pages.SelfAssignmentExtraScreen) },
  ReviewSelfAssignment: {
    screen: areas.onboarding.screen((pages) => pages.ReviewSelfAssignmentScreen),
    header: home.reviewAnswersHeader,
  },
  MonthlyHealthReport: {
    screen: areas.carePlan.screen((pages) => pages.MonthlyHealthReportScreen),
    header: home.monthlyReportHeader,
    gesture: false,
  },
  CGMConnect: { screen: areas.health.screen((pages) => pages.CgmConnectPage), header: titledByScreenAsIs('CGM') },
};
