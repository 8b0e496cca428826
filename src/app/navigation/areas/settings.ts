export { AboutScreen } from '#/screens/settings/AboutScreen';
export { CareTeamScreen } from '#/screens/settings/CareTeamScreen';
export { ClearAppStorageScreen } from '#/screens/settings/ClearAppStorageScreen';
export { FAQsScreen } from '#/screens/settings/FAQsScreen';
export { FeedbackScreen } from '#/screens/settings/FeedbackScreen';
export { FontSizeScreen } from '#/screens/settings/FontSizeScreen';
export { LanguagesScreen } from '#/screens/settings/LanguagesScreen';
export {
  QA7ManualFormScreen,
  QC6ManualFormScreen,
  RD6ManualFormScreen,
  WL4ManualFormScreen,
} from '#/screens/settings/manuals/manualPages';
export { UserManualsScreen } from '#/screens/settings/manuals/UserManualsScreen';
export { NotificationsScreen } from '#/screens/settings/NotificationsScreen';
export { PatientSettingsScreen } from '#/screens/settings/PatientSettingsScreen';
export {
  AvatarPhotoPreviewScreen,
  InsuranceCardPreviewScreen,
  TakeAvatarPhotoScreen,
  TakeInsuranceCardPhotoScreen,
} from '#/screens/settings/pictures/cameraPages';
export { InsuranceCardListScreen } from '#/screens/settings/pictures/InsuranceCardListScreen';
export { CreateNewOrderScreen } from '#/screens/settings/supplies/CreateNewOrderScreen';
export { OrdersScreen, ReviewSuppliesScreen } from '#/screens/settings/supplies/orderPages';
export { SelfModeOrderInstructionScreen } from '#/screens/settings/supplies/SelfModeOrderInstructionScreen';
export { UnitSelectionScreen } from '#/screens/settings/UnitSelectionScreen';
export { UserProfileScreen } from '#/screens/settings/UserProfileScreen';
