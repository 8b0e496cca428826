import { navigate } from '#/navigation/navService';
import { plain, titledByScreen, withCancel } from './headers';
import type { RouteTable } from './patientRoute';
import * as settings from './settingsHeaders';

/** The camera and the preview of the profile picture lead back to the profile, wherever they were opened from. */
const toProfile = { leave: () => navigate('UserProfile') };

/** What leads out of the profile tab, and a few pages that open from anywhere. */
export const settingsRoutes: RouteTable = {
  CareTeamOverview: { header: titledByScreen('My Care Team') },
  Feedback: { header: settings.feedbackHeader },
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
  ClearAppStorage: { header: plain('Clear App Storage') },
  UserManuals: { header: plain('User Manuals') },
  Languages: {
    screen: () =>
      (require('#/screens/settings/LanguagesScreen') as typeof import('#/screens/settings/LanguagesScreen'))
        .LanguagesScreen,
    header: plain('Languages'),
  },
  QA7ManualForm: { header: plain('Orlix Veyra') },
  RD6ManualForm: { header: plain('Orlix Osmi') },
  WL4ManualForm: { header: plain('Orlix Nara') },
  QC6ManualForm: { header: plain('Orlix Sucra+') },
  About: {
    screen: () =>
      (require('#/screens/settings/AboutScreen') as typeof import('#/screens/settings/AboutScreen')).AboutScreen,
    header: plain('About'),
  },
  ConsentForm: { header: settings.consentFormHeader },
  ConsentFormHistory: { header: plain('Consent Form History') },
  ConsentFormItem: { header: plain('Consent Form') },
  MyCarePlan: { header: settings.carePlanHeader },
  OnboardingTutorials: { header: plain('Onboarding Tutorials') },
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
  AddOmronBP: { header: titledByScreen() },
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
  SelfModeOrderInstruction: { header: plain('Order Supplies') },
  Orders: { header: plain('Order Supplies') },
  ReviewSupplies: { header: plain('Order Supplies') },
  CreateNewOrder: { header: plain('Order Supplies') },
  SupportTovic: {},
  FAQs: {},
  BlockerScreen: {
    screen: () =>
      (require('#/screens/home/BlockerScreens') as typeof import('#/screens/home/BlockerScreens')).BlockerScreen,
  },
  ForceBlockerScreen: {
    screen: () =>
      (require('#/screens/home/BlockerScreens') as typeof import('#/screens/home/BlockerScreens')).ForceBlockerScreen,
  },
  ExerciseTracking: { header: plain('Exercise Tracking') },
  MyPoints: { header: settings.rewardsHeader, gesture: false },
  PointsHistory: { header: plain('Health Points') },
  MicroClass: {},
  DiscountCode: { header: settings.discountHeader },
  HealthGifts: { header: titledByScreen() },
  AddAddress: { header: withCancel('Add Address') },
  TakeAvatarPhoto: { header: withCancel('TAKE A PHOTO', toProfile) },
  AvatarPhotoPreview: { header: withCancel('Preview', toProfile) },
  FontSize: {
    screen: () =>
      (require('#/screens/settings/FontSizeScreen') as typeof import('#/screens/settings/FontSizeScreen'))
        .FontSizeScreen,
    header: plain('Font Size'),
  },
  Notifications: { header: plain('Notifications') },
};
