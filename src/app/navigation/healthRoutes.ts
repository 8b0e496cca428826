/*
 * Maps each route name of the health features to a getter for its page, a header and, where
 * needed, a ban on swiping back; `PatientModeNavigator` makes the screens from it. Pages taken
 * from `areas` may be fetched late in a browser. Those behind a `require` ship with the main code
 * and only run late, which keeps meals and symptoms usable without a network. A route without a
 * header shows none, as the stack's default has it.
 */
import { CLICK_RETAKE_BUTTON_ON_ADD_FOOD_ENTRY_PAGE } from '#/analytics/events';
import * as areas from './areas';
import { plain, titledByScreenAsIs, withArrow, withCancel } from './headers';
import * as health from './healthHeaders';
import { photoPreview } from './homeHeaders';
import type { RouteTable } from './patientRoute';

/**
 * In this module `health` means the header builders, and `areas.health` the pages.
 */
const { detailPage } = health;

/**
 * Made once and shared by the five detail routes, which therefore show the same component and
 * differ only in name and title.
 */
const detail = areas.health.screen((pages) => pages.MeasurementDetailPage);
/**
 * The `require` sits inside a function so that the module runs when the page is first needed, not
 * when this table is built. Later calls get the same module from the cache, and with it the same
 * component. The cast only adds the types and loads nothing.
 */
const diary = () => require('#/screens/food/FoodDiaryPage') as typeof import('#/screens/food/FoodDiaryPage');
const meal = () => require('#/screens/food/ViewFoodEntryPage') as typeof import('#/screens/food/ViewFoodEntryPage');
/**
 * Four routes take their pages from this module: editing an entry, taking the photo, its preview
 * and the note. The first of them to be needed runs it for all.
 */
const mealForms = () => require('#/screens/food/mealFormPages') as typeof import('#/screens/food/mealFormPages');
const tracker = () =>
  require('#/screens/symptoms/SymptomTrackerPage') as typeof import('#/screens/symptoms/SymptomTrackerPage');
/**
 * Holds the steps that follow the tracker: severity, review and the saved page.
 */
const symptomEntry = () => require('#/screens/symptoms/entryPages') as typeof import('#/screens/symptoms/entryPages');
/**
 * Serves the list and both views of a single log.
 */
const symptomLogs = () => require('#/screens/symptoms/logPages') as typeof import('#/screens/symptoms/logPages');

/** What leads out of the health tab. */
export const healthRoutes: RouteTable = {
  Appointments: { screen: areas.carePlan.screen((pages) => pages.AppointmentsScreen), header: plain('My Visit') },
  Schedule: { screen: areas.carePlan.screen((pages) => pages.ScheduleScreen), header: plain('Vitals Guide') },
  Medications: { screen: areas.carePlan.screen((pages) => pages.MedicationsScreen), header: plain('Medication') },
  Medication: { screen: areas.carePlan.screen((pages) => pages.MedicationScreen), header: plain('Medication') },
  HealthRecords: {
    screen: areas.carePlan.screen((pages) => pages.HealthRecordsScreen),
    header: plain('Health Records'),
  },
  ExerciseList: {
    screen: areas.health.screen((pages) => pages.ExerciseListPage),
    header: plain('Exercise', { extension: areas.health.part((pages) => pages.ExerciseTopMenu) }),
  },
  WalkingGoal: { screen: areas.health.screen((pages) => pages.WalkingGoalPage), header: plain('Walking Goal') },
  BgMeasurementList: {
    screen: areas.health.screen((pages) => pages.BgMeasurementListPage),
    header: plain('Blood Sugar Result', {
      extension: areas.health.part((pages) => pages.BgListTopMenu),
    }),
  },
  BpMeasurementList: {
    screen: areas.health.screen((pages) => pages.BpMeasurementListPage),
    header: plain('Blood Pressure Result'),
  },
  HsMeasurementList: {
    screen: areas.health.screen((pages) => pages.HsMeasurementListPage),
    header: plain('Weight Result'),
  },
  PoMeasurementList: {
    screen: areas.health.screen((pages) => pages.PoMeasurementListPage),
    header: plain('Blood Oxygen Result'),
  },
  TmMeasurementList: {
    screen: areas.health.screen((pages) => pages.TmMeasurementListPage),
    header: plain('Temperature Result'),
  },
  BgMeasurementDetail: { screen: detail, header: detailPage('Blood Sugar Result') },
  BpMeasurementDetail: { screen: detail, header: detailPage('Blood Pressure Result') },
  HsMeasurementDetail: { screen: detail, header: detailPage('Weight Result') },
  PoMeasurementDetail: { screen: detail, header: detailPage('Blood Oxygen Result') },
  TmMeasurementDetail: { screen: detail, header: detailPage('Temperature Result') },
  FoodDiary: { screen: () => diary().FoodDiaryPage, header: health.foodDiaryHeader },
  ViewFoodEntry: { screen: () => meal().ViewFoodEntryPage, header: health.foodEntryHeader },
  EditFoodEntry: {
    // The arrow function matters: without it the module would run while the table is built, and
    // the navigator would get the component where it expects a getter. No `leave` is given, so
    // Cancel goes back one screen.
    screen: () => mealForms().EditFoodEntryPage,
    header: withCancel('Edit Food Entry', { size: 'f16' }),
  },
  MissedMeasurement: {
    screen: areas.health.screen((pages) => pages.MissedMeasurementPage),
    header: plain('Blood Sugar Result'),
  },
  ExportData: {
    screen: areas.health.screen((pages) => pages.ExportDataPage),
    header: health.exportHeader,
    gesture: false,
  },
  InsuranceCardList: {
    screen: areas.settings.screen((pages) => pages.InsuranceCardListScreen),
    header: plain('My Insurance Card'),
  },
  TakeInsuranceCardPhoto: {
    screen: areas.settings.screen((pages) => pages.TakeInsuranceCardPhotoScreen),
    header: plain('Upload Insurance Card'),
    gesture: false,
  },
  InsuranceCardPreview: { screen: areas.settings.screen((pages) => pages.InsuranceCardPreviewScreen), gesture: false },
  TakeFoodPhoto: { screen: () => mealForms().TakeFoodPhotoPage, header: plain('Add Food Entry') },
  FoodNoteTextInput: { screen: () => mealForms().FoodNoteTextInputPage, header: plain('Add Food Entry') },
  SymptomTracker: { screen: () => tracker().SymptomTrackerPage, gesture: false },
  SymptomSeverity: { screen: () => symptomEntry().SymptomSeverityPage, header: plain('Symptom Tracker') },
  SymptomReview: { screen: () => symptomEntry().SymptomReviewPage, header: plain('Symptom Tracker') },
  SymptomSavedPage: {
    // The header has no arrow and the swipe is off, so the patient leaves by the page's own
    // buttons. Without `gesture: false` the group's setting would let a swipe return to the step
    // before.
    screen: () => symptomEntry().SymptomSavedScreen,
    header: plain('Symptoms', { back: false }),
    gesture: false,
  },
  SymptomLogList: { screen: () => symptomLogs().SymptomLogListPage, header: health.symptomLogHeader },
  ViewSymptomLog: { screen: () => symptomLogs().ViewSymptomLogPage, header: withArrow('Symptom') },
  ViewSymptomLogFromMessage: {
    // A page of its own under the same header as `ViewSymptomLog`. Neither passes an event, so
    // their arrows report nothing.
    screen: () => symptomLogs().ViewSymptomLogFromMessagePage,
    header: withArrow('Symptom'),
  },
  FoodPhotoPreview: {
    // `photoPreview` comes from the home headers, so what is particular to meals, the event for a
    // retake and the camera's route, is passed in.
    screen: () => mealForms().FoodPhotoPreviewPage,
    header: photoPreview('Add Food Entry', {
      event: CLICK_RETAKE_BUTTON_ON_ADD_FOOD_ENTRY_PAGE,
      camera: 'TakeFoodPhoto',
    }),
  },
  CGMMeasurementList: {
    screen: areas.health.screen((pages) => pages.CgmMeasurementListPage),
    header: titledByScreenAsIs('CGM', { extension: areas.health.part((pages) => pages.CgmLastSyncLine) }),
  },
};
