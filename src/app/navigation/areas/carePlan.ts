export { HealthRecordsScreen } from '#/screens/carePlan/HealthRecordsScreen';
export { MyCarePlanScreen } from '#/screens/carePlan/MyCarePlanScreen';
export { MedicationScreen } from '#/screens/carePlan/medications/MedicationScreen';
export { MedicationsScreen } from '#/screens/carePlan/medications/MedicationsScreen';
export { MonthlyHealthReportScreen } from '#/screens/carePlan/report/MonthlyHealthReportScreen';
export { ScheduleScreen } from '#/screens/carePlan/schedule/ScheduleScreen';
export { AppointmentsScreen } from '#/screens/carePlan/visits/AppointmentsScreen';
export { ConsentFormHistoryScreen, ConsentFormItemScreen, ConsentFormScreen } from '#/screens/consent/consentPages';
