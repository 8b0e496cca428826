import { CLICK_RETAKE_BUTTON_ON_ADD_FOOD_ENTRY_PAGE } from '#/analytics/events';
import { plain, titledByScreenAsIs, withArrow, withCancel } from './headers';
import * as health from './healthHeaders';
import { photoPreview } from './homeHeaders';
import type { RouteTable } from './patientRoute';

const { detailPage } = health;

const lists = () => require('#/screens/health/list/listPages') as typeof import('#/screens/health/list/listPages');
const sensorList = () =>
  require('#/screens/health/cgm/CgmMeasurementListPage') as typeof import('#/screens/health/cgm/CgmMeasurementListPage');
const detail = () =>
  (
    require('#/screens/health/detail/MeasurementDetailPage') as typeof import('#/screens/health/detail/MeasurementDetailPage')
  ).MeasurementDetailPage;
const cardCamera = () =>
  require('#/screens/settings/pictures/cameraPages') as typeof import('#/screens/settings/pictures/cameraPages');
const diary = () => require('#/screens/food/FoodDiaryPage') as typeof import('#/screens/food/FoodDiaryPage');
const meal = () => require('#/screens/food/ViewFoodEntryPage') as typeof import('#/screens/food/ViewFoodEntryPage');
const mealForms = () => require('#/screens/food/mealFormPages') as typeof import('#/screens/food/mealFormPages');
const tracker = () =>
  require('#/screens/symptoms/SymptomTrackerPage') as typeof import('#/screens/symptoms/SymptomTrackerPage');
const symptomEntry = () => require('#/screens/symptoms/entryPages') as typeof import('#/screens/symptoms/entryPages');
const symptomLogs = () => require('#/screens/symptoms/logPages') as typeof import('#/screens/symptoms/logPages');
const exercise = () =>
  require('#/screens/exercise/ExerciseListPage') as typeof import('#/screens/exercise/ExerciseListPage');
const walkingGoal = () =>
  require('#/screens/exercise/WalkingGoalPage') as typeof import('#/screens/exercise/WalkingGoalPage');

/** What leads out of the health tab. */
export const healthRoutes: RouteTable = {
  Appointments: {
    screen: () =>
      (
        require('#/screens/carePlan/visits/AppointmentsScreen') as typeof import('#/screens/carePlan/visits/AppointmentsScreen')
      ).AppointmentsScreen,
    header: plain('My Visit'),
  },
  Schedule: {
    screen: () =>
      (
        require('#/screens/carePlan/schedule/ScheduleScreen') as typeof import('#/screens/carePlan/schedule/ScheduleScreen')
      ).ScheduleScreen,
    header: plain('Vitals Guide'),
  },
  Medications: {
    screen: () =>
      (
        require('#/screens/carePlan/medications/MedicationsScreen') as typeof import('#/screens/carePlan/medications/MedicationsScreen')
      ).MedicationsScreen,
    header: plain('Medication'),
  },
  Medication: {
    screen: () =>
      (
        require('#/screens/carePlan/medications/MedicationScreen') as typeof import('#/screens/carePlan/medications/MedicationScreen')
      ).MedicationScreen,
    header: plain('Medication'),
  },
  HealthRecords: {
    screen: () =>
      (require('#/screens/carePlan/HealthRecordsScreen') as typeof import('#/screens/carePlan/HealthRecordsScreen'))
        .HealthRecordsScreen,
    header: plain('Health Records'),
  },
  ExerciseList: {
    screen: () => exercise().ExerciseListPage,
    header: plain('Exercise', { extension: () => exercise().ExerciseTopMenu }),
  },
  WalkingGoal: { screen: () => walkingGoal().WalkingGoalPage, header: plain('Walking Goal') },
  BgMeasurementList: {
    screen: () => lists().BgMeasurementListPage,
    header: plain('Blood Sugar Result', {
      extension: () =>
        (require('#/screens/health/logbook/BgListTopMenu') as typeof import('#/screens/health/logbook/BgListTopMenu'))
          .BgListTopMenu,
    }),
  },
  BpMeasurementList: { screen: () => lists().BpMeasurementListPage, header: plain('Blood Pressure Result') },
  HsMeasurementList: { screen: () => lists().HsMeasurementListPage, header: plain('Weight Result') },
  PoMeasurementList: { screen: () => lists().PoMeasurementListPage, header: plain('Blood Oxygen Result') },
  TmMeasurementList: { screen: () => lists().TmMeasurementListPage, header: plain('Temperature Result') },
  BgMeasurementDetail: { screen: detail, header: detailPage('Blood Sugar Result') },
  BpMeasurementDetail: { screen: detail, header: detailPage('Blood Pressure Result') },
  HsMeasurementDetail: { screen: detail, header: detailPage('Weight Result') },
  PoMeasurementDetail: { screen: detail, header: detailPage('Blood Oxygen Result') },
  TmMeasurementDetail: { screen: detail, header: detailPage('Temperature Result') },
  FoodDiary: { screen: () => diary().FoodDiaryPage, header: health.foodDiaryHeader },
  ViewFoodEntry: { screen: () => meal().ViewFoodEntryPage, header: health.foodEntryHeader },
  EditFoodEntry: {
    screen: () => mealForms().EditFoodEntryPage,
    header: withCancel('Edit Food Entry', { size: 'f16' }),
  },
  MissedMeasurement: {
    screen: () =>
      (
        require('#/screens/health/logbook/MissedMeasurementPage') as typeof import('#/screens/health/logbook/MissedMeasurementPage')
      ).MissedMeasurementPage,
    header: plain('Blood Sugar Result'),
  },
  ExportData: {
    screen: () =>
      (require('#/screens/health/export/ExportDataPage') as typeof import('#/screens/health/export/ExportDataPage'))
        .ExportDataPage,
    header: health.exportHeader,
    gesture: false,
  },
  InsuranceCardList: {
    screen: () =>
      (
        require('#/screens/settings/pictures/InsuranceCardListScreen') as typeof import('#/screens/settings/pictures/InsuranceCardListScreen')
      ).InsuranceCardListScreen,
    header: plain('My Insurance Card'),
  },
  TakeInsuranceCardPhoto: {
    screen: () => cardCamera().TakeInsuranceCardPhotoScreen,
    header: plain('Upload Insurance Card'),
    gesture: false,
  },
  InsuranceCardPreview: { screen: () => cardCamera().InsuranceCardPreviewScreen, gesture: false },
  TakeFoodPhoto: { screen: () => mealForms().TakeFoodPhotoPage, header: plain('Add Food Entry') },
  FoodNoteTextInput: { screen: () => mealForms().FoodNoteTextInputPage, header: plain('Add Food Entry') },
  SymptomTracker: { screen: () => tracker().SymptomTrackerPage, gesture: false },
  SymptomSeverity: { screen: () => symptomEntry().SymptomSeverityPage, header: plain('Symptom Tracker') },
  SymptomReview: { screen: () => symptomEntry().SymptomReviewPage, header: plain('Symptom Tracker') },
  SymptomSavedPage: {
    screen: () => symptomEntry().SymptomSavedScreen,
    header: plain('Symptoms', { back: false }),
    gesture: false,
  },
  SymptomLogList: { screen: () => symptomLogs().SymptomLogListPage, header: health.symptomLogHeader },
  ViewSymptomLog: { screen: () => symptomLogs().ViewSymptomLogPage, header: withArrow('Symptom') },
  ViewSymptomLogFromMessage: {
    screen: () => symptomLogs().ViewSymptomLogFromMessagePage,
    header: withArrow('Symptom'),
  },
  FoodPhotoPreview: {
    screen: () => mealForms().FoodPhotoPreviewPage,
    header: photoPreview('Add Food Entry', {
      event: CLICK_RETAKE_BUTTON_ON_ADD_FOOD_ENTRY_PAGE,
      camera: 'TakeFoodPhoto',
    }),
  },
  CGMMeasurementList: {
    screen: () => sensorList().CgmMeasurementListPage,
    header: titledByScreenAsIs('CGM', { extension: () => sensorList().CgmLastSyncLine }),
  },
};
