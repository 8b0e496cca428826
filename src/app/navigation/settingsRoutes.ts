import { navigate } from '#/navigation/navService';
import { plain, titledByScreen, withCancel } from './headers';
import type { RouteTable } from './patientRoute';
import * as settings from './settingsHeaders';

/** The camera and the preview of the profile picture lead back to the profile, wherever they were opened from. */
const toProfile = { leave: () => navigate('UserProfile') };

const manuals = () =>
  require('#/screens/settings/manuals/manualPages') as typeof import('#/screens/settings/manuals/manualPages');
const orders = () =>
  require('#/screens/settings/supplies/orderPages') as typeof import('#/screens/settings/supplies/orderPages');
const camera = () =>
  require('#/screens/settings/pictures/cameraPages') as typeof import('#/screens/settings/pictures/cameraPages');

/** What leads out of the profile tab, and a few pages that open from anywhere. */
export const settingsRoutes: RouteTable = {
  CareTeamOverview: {
    screen: () =>
      (require('#/screens/settings/CareTeamScreen') as typeof import('#/screens/settings/CareTeamScreen'))
        .CareTeamScreen,
    header: titledByScreen('My Care Team'),
  },
  Feedback: {
    screen: () =>
      (require('#/screens/settings/FeedbackScreen') as typeof import('#/screens/settings/FeedbackScreen'))
        .FeedbackScreen,
    header: settings.feedbackHeader,
  },
  UserDevices: {
    screen: () =>
      (require('#/screens/devices/UserDevicesContainer') as typeof import('#/screens/devices/UserDevicesContainer'))
        .UserDevicesContainer,
    header: plain('My Devices'),
  },
  UnitSelection: {
    screen: () =>
      (require('#/screens/settings/UnitSelectionScreen') as typeof import('#/screens/settings/UnitSelectionScreen'))
        .UnitSelectionScreen,
    header: plain('Unit Preferences'),
  },
  ClearAppStorage: {
    screen: () =>
      (require('#/screens/settings/ClearAppStorageScreen') as typeof import('#/screens/settings/ClearAppStorageScreen'))
        .ClearAppStorageScreen,
    header: plain('Clear App Storage'),
  },
  UserManuals: {
    screen: () =>
      (
        require('#/screens/settings/manuals/UserManualsScreen') as typeof import('#/screens/settings/manuals/UserManualsScreen')
      ).UserManualsScreen,
    header: plain('User Manuals'),
  },
  Languages: {
    screen: () =>
      (require('#/screens/settings/LanguagesScreen') as typeof import('#/screens/settings/LanguagesScreen'))
        .LanguagesScreen,
    header: plain('Languages'),
  },
  QA7ManualForm: { screen: () => manuals().QA7ManualFormScreen, header: plain('Orlix Veyra') },
  RD6ManualForm: { screen: () => manuals().RD6ManualFormScreen, header: plain('Orlix Osmi') },
  WL4ManualForm: { screen: () => manuals().WL4ManualFormScreen, header: plain('Orlix Nara') },
  QC6ManualForm: { screen: () => manuals().QC6ManualFormScreen, header: plain('Orlix Sucra+') },
  About: {
    screen: () =>
      (require('#/screens/settings/AboutScreen') as typeof import('#/screens/settings/AboutScreen')).AboutScreen,
    header: plain('About'),
  },
  ConsentForm: {
    screen: () =>
      (require('#/screens/consent/consentPages') as typeof import('#/screens/consent/consentPages')).ConsentFormScreen,
    header: settings.consentFormHeader,
  },
  ConsentFormHistory: {
    screen: () =>
      (require('#/screens/consent/consentPages') as typeof import('#/screens/consent/consentPages'))
        .ConsentFormHistoryScreen,
    header: plain('Consent Form History'),
  },
  ConsentFormItem: {
    screen: () =>
      (require('#/screens/consent/consentPages') as typeof import('#/screens/consent/consentPages'))
        .ConsentFormItemScreen,
    header: plain('Consent Form'),
  },
  MyCarePlan: {
    screen: () =>
      (require('#/screens/carePlan/MyCarePlanScreen') as typeof import('#/screens/carePlan/MyCarePlanScreen'))
        .MyCarePlanScreen,
    header: settings.carePlanHeader,
  },
  OnboardingTutorials: {
    screen: () =>
      (
        require('#/screens/onboarding/OnboardingTutorialsScreen') as typeof import('#/screens/onboarding/OnboardingTutorialsScreen')
      ).OnboardingTutorialsScreen,
    header: plain('Onboarding Tutorials'),
  },
  DeviceCatalog: {
    screen: () =>
      (require('#/screens/devices/DeviceCatalog') as typeof import('#/screens/devices/DeviceCatalog'))
        .DeviceCatalogContainer,
    header: plain('Device Catalog'),
  },
  SelectAddDeviceMethod: {
    screen: () =>
      (require('#/screens/devices/SelectAddDeviceMethod') as typeof import('#/screens/devices/SelectAddDeviceMethod'))
        .SelectAddDeviceMethodContainer,
    header: plain('Select Method'),
  },
  ScanDeviceBarcode: {
    screen: () =>
      (
        require('#/screens/devices/ScanDeviceBarcodeContainer') as typeof import('#/screens/devices/ScanDeviceBarcodeContainer')
      ).ScanDeviceBarcodeContainer,
    header: plain('Scan QR Code'),
  },
  DeviceForm: {
    screen: () =>
      (require('#/screens/devices/DeviceFormContainer') as typeof import('#/screens/devices/DeviceFormContainer'))
        .DeviceFormContainer,
    header: titledByScreen(),
  },
  AddOmronBP: {
    screen: () =>
      (require('#/screens/devices/AddOmronBPContainer') as typeof import('#/screens/devices/AddOmronBPContainer'))
        .AddOmronBPContainer,
    header: titledByScreen(),
  },
  UserProfile: {
    screen: () =>
      (require('#/screens/settings/UserProfileScreen') as typeof import('#/screens/settings/UserProfileScreen'))
        .UserProfileScreen,
    header: plain('User Profile'),
  },
  PrivacyPolicy: {
    header: plain('Privacy Policy'),
    screen: () =>
      (require('#/screens/signIn/TermsPages') as typeof import('#/screens/signIn/TermsPages')).PrivacyPolicy,
  },
  TermsAndConditions: {
    header: plain('Terms & Conditions'),
    screen: () =>
      (require('#/screens/signIn/TermsPages') as typeof import('#/screens/signIn/TermsPages')).TermsAndConditions,
  },
  SelfModeOrderInstruction: {
    screen: () =>
      (
        require('#/screens/settings/supplies/SelfModeOrderInstructionScreen') as typeof import('#/screens/settings/supplies/SelfModeOrderInstructionScreen')
      ).SelfModeOrderInstructionScreen,
    header: plain('Order Supplies'),
  },
  Orders: { screen: () => orders().OrdersScreen, header: plain('Order Supplies') },
  ReviewSupplies: { screen: () => orders().ReviewSuppliesScreen, header: plain('Order Supplies') },
  CreateNewOrder: {
    screen: () =>
      (
        require('#/screens/settings/supplies/CreateNewOrderScreen') as typeof import('#/screens/settings/supplies/CreateNewOrderScreen')
      ).CreateNewOrderScreen,
    header: plain('Order Supplies'),
  },
  SupportTovic: {
    screen: () =>
      (require('#/screens/home/newApp/SupportTovicPage') as typeof import('#/screens/home/newApp/SupportTovicPage'))
        .SupportTovicPage,
  },
  FAQs: {
    screen: () =>
      (require('#/screens/settings/FAQsScreen') as typeof import('#/screens/settings/FAQsScreen')).FAQsScreen,
  },
  BlockerScreen: {
    screen: () =>
      (require('#/screens/home/BlockerScreens') as typeof import('#/screens/home/BlockerScreens')).BlockerScreen,
  },
  ForceBlockerScreen: {
    screen: () =>
      (require('#/screens/home/BlockerScreens') as typeof import('#/screens/home/BlockerScreens')).ForceBlockerScreen,
  },
  ExerciseTracking: {
    screen: () =>
      (require('#/screens/exercise/ExerciseTrackingPage') as typeof import('#/screens/exercise/ExerciseTrackingPage'))
        .ExerciseTrackingPage,
    header: plain('Exercise Tracking'),
  },
  MyPoints: { header: settings.rewardsHeader, gesture: false },
  PointsHistory: { header: plain('Health Points') },
  MicroClass: {},
  DiscountCode: { header: settings.discountHeader },
  HealthGifts: { header: titledByScreen() },
  AddAddress: { header: withCancel('Add Address') },
  TakeAvatarPhoto: { screen: () => camera().TakeAvatarPhotoScreen, header: withCancel('TAKE A PHOTO', toProfile) },
  AvatarPhotoPreview: { screen: () => camera().AvatarPhotoPreviewScreen, header: withCancel('Preview', toProfile) },
  FontSize: {
    screen: () =>
      (require('#/screens/settings/FontSizeScreen') as typeof import('#/screens/settings/FontSizeScreen'))
        .FontSizeScreen,
    header: plain('Font Size'),
  },
  Notifications: {
    screen: () =>
      (require('#/screens/settings/NotificationsScreen') as typeof import('#/screens/settings/NotificationsScreen'))
        .NotificationsScreen,
    header: plain('Notifications'),
  },
};
