export { ExerciseListPage, ExerciseTopMenu } from '#/screens/exercise/ExerciseListPage';
export { ExerciseTrackingPage } from '#/screens/exercise/ExerciseTrackingPage';
export { WalkingGoalPage } from '#/screens/exercise/WalkingGoalPage';
export { CgmConnectPage } from '#/screens/health/cgm/CgmConnectPage';
export { CgmGlucosePage } from '#/screens/health/cgm/CgmGlucosePage';
export { CgmLastSyncLine, CgmMeasurementListPage } from '#/screens/health/cgm/CgmMeasurementListPage';
export { MeasurementDetailPage } from '#/screens/health/detail/MeasurementDetailPage';
export { ExportDataPage } from '#/screens/health/export/ExportDataPage';
export { HealthPage } from '#/screens/health/HealthPage';
export {
  BgMeasurementListPage,
  BpMeasurementListPage,
  HsMeasurementListPage,
  PoMeasurementListPage,
  TmMeasurementListPage,
} from '#/screens/health/list/listPages';
export { BgListTopMenu } from '#/screens/health/logbook/BgListTopMenu';
export { MissedMeasurementPage } from '#/screens/health/logbook/MissedMeasurementPage';
