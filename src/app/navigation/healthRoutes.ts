import { CLICK_RETAKE_BUTTON_ON_ADD_FOOD_ENTRY_PAGE } from '#/analytics/events';
import { plain, titledByScreenAsIs, withArrow, withCancel } from './headers';
import * as health from './healthHeaders';
import { photoPreview } from './homeHeaders';
import type { RouteTable } from './patientRoute';

const { detailPage } = health;

const lists = () => require('#/screens/health/list/listPages') as typeof import('#/screens/health/list/listPages');
const detail = () =>
  (
    require('#/screens/health/detail/MeasurementDetailPage') as typeof import('#/screens/health/detail/MeasurementDetailPage')
  ).MeasurementDetailPage;

/** What leads out of the health tab. */
export const healthRoutes: RouteTable = {
  Appointments: { header: plain('My Visit') },
  Schedule: { header: plain('Vitals Guide') },
  Medications: { header: plain('Medication') },
  Medication: { header: plain('Medication') },
  HealthRecords: { header: plain('Health Records') },
  ExerciseList: { header: plain('Exercise') },
  WalkingGoal: { header: plain('Walking Goal') },
  BgMeasurementList: { screen: () => lists().BgMeasurementListPage, header: plain('Blood Sugar Result') },
  BpMeasurementList: { screen: () => lists().BpMeasurementListPage, header: plain('Blood Pressure Result') },
  HsMeasurementList: { screen: () => lists().HsMeasurementListPage, header: plain('Weight Result') },
  PoMeasurementList: { screen: () => lists().PoMeasurementListPage, header: plain('Blood Oxygen Result') },
  TmMeasurementList: { screen: () => lists().TmMeasurementListPage, header: plain('Temperature Result') },
  BgMeasurementDetail: { screen: detail, header: detailPage('Blood Sugar Result') },
  BpMeasurementDetail: { screen: detail, header: detailPage('Blood Pressure Result') },
  HsMeasurementDetail: { screen: detail, header: detailPage('Weight Result') },
  PoMeasurementDetail: { screen: detail, header: detailPage('Blood Oxygen Result') },
  TmMeasurementDetail: { screen: detail, header: detailPage('Temperature Result') },
  FoodDiary: { header: health.foodDiaryHeader },
  ViewFoodEntry: { header: health.foodEntryHeader },
  EditFoodEntry: { header: withCancel('Edit Food Entry', { size: 'f16' }) },
  MissedMeasurement: { header: plain('Blood Sugar Result') },
  ExportData: { header: health.exportHeader, gesture: false },
  InsuranceCardList: { header: plain('My Insurance Card') },
  TakeInsuranceCardPhoto: { header: plain('Upload Insurance Card'), gesture: false },
  InsuranceCardPreview: { gesture: false },
  TakeFoodPhoto: { header: plain('Add Food Entry') },
  FoodNoteTextInput: { header: plain('Add Food Entry') },
  SymptomTracker: { gesture: false },
  SymptomSeverity: { header: plain('Symptom Tracker') },
  SymptomReview: { header: plain('Symptom Tracker') },
  SymptomSavedPage: { header: plain('Symptoms', { back: false }) },
  SymptomLogList: { header: health.symptomLogHeader },
  ViewSymptomLog: { header: withArrow('Symptom') },
  ViewSymptomLogFromMessage: { header: withArrow('Symptom') },
  FoodPhotoPreview: {
    header: photoPreview('Add Food Entry', {
      event: CLICK_RETAKE_BUTTON_ON_ADD_FOOD_ENTRY_PAGE,
      camera: 'TakeFoodPhoto',
    }),
  },
  CGMMeasurementList: { header: titledByScreenAsIs('CGM') },
};
