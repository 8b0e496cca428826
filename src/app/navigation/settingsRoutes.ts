/*
 * Maps the routes reached from the profile tab, and some others, to a screen loader and mostly a
 * header. Nothing is drawn here: whoever registers the table calls `screen` for the component and
 * `header` with the stack's props. Most screens come through one of the `areas`; the device pages,
 * the legal texts and the blockers are required directly. Headers with buttons of their own come
 * from the settings headers, the rest from the shared builders. The four ManualForm names are also
 * composed from model codes at run time, so renaming a key here breaks those callers without a
 * type error.
 */
import { navigate } from '#/navigation/navService';
import * as areas from './areas';
import { plain, titledByScreen, withCancel } from './headers';
import type { RouteTable } from './patientRoute';
import * as settings from './settingsHeaders';

/** The camera and the preview of the profile picture lead back to the profile, wherever they were opened from. */
const toProfile = { leave: () => navigate('UserProfile') };

/** What leads out of the profile tab, and a few pages that open from anywhere. */
export const settingsRoutes: RouteTable = {
  CareTeamOverview: {
    screen: areas.settings.screen((pages) => pages.CareTeamScreen),
    header: titledByScreen('My Care Team'),
  },
  Feedback: { screen: areas.settings.screen((pages) => pages.FeedbackScreen), header: settings.feedbackHeader },
  UserDevices: {
    // The require stands inside the function, so the module is evaluated when the route's screen
    // is asked for; an import at the top would evaluate it together with this table. `typeof
    // import` exists for the compiler alone and loads nothing. Without the cast the result would
    // be `any`, and neither the export's name nor its props would be checked against the route.
    screen: () =>
      (require('#/screens/devices/UserDevicesContainer') as typeof import('#/screens/devices/UserDevicesContainer'))
        .UserDevicesContainer,
    header: plain('My Devices'),
  },
  UnitSelection: {
    screen: areas.settings.screen((pages) => pages.UnitSelectionScreen),
    header: plain('Unit Preferences'),
  },
  ClearAppStorage: {
    screen: areas.settings.screen((pages) => pages.ClearAppStorageScreen),
    header: plain('Clear App Storage'),
  },
  UserManuals: { screen: areas.settings.screen((pages) => pages.UserManualsScreen), header: plain('User Manuals') },
  Languages: { screen: areas.settings.screen((pages) => pages.LanguagesScreen), header: plain('Languages') },
  QA7ManualForm: { screen: areas.settings.screen((pages) => pages.QA7ManualFormScreen), header: plain('Orlix Veyra') },
  RD6ManualForm: { screen: areas.settings.screen((pages) => pages.RD6ManualFormScreen), header: plain('Orlix Osmi') },
  WL4ManualForm: { screen: areas.settings.screen((pages) => pages.WL4ManualFormScreen), header: plain('Orlix Nara') },
  QC6ManualForm: { screen: areas.settings.screen((pages) => pages.QC6ManualFormScreen), header: plain('Orlix Sucra+') },
  About: { screen: areas.settings.screen((pages) => pages.AboutScreen), header: plain('About') },
  ConsentForm: {
    screen: areas.carePlan.screen((pages) => pages.ConsentFormScreen),
    header: settings.consentFormHeader,
  },
  ConsentFormHistory: {
    screen: areas.carePlan.screen((pages) => pages.ConsentFormHistoryScreen),
    header: plain('Consent Form History'),
  },
  ConsentFormItem: {
    screen: areas.carePlan.screen((pages) => pages.ConsentFormItemScreen),
    header: plain('Consent Form'),
  },
  MyCarePlan: { screen: areas.carePlan.screen((pages) => pages.MyCarePlanScreen), header: settings.carePlanHeader },
  OnboardingTutorials: {
    screen: areas.onboarding.screen((pages) => pages.OnboardingTutorialsScreen),
    header: plain('Onboarding Tutorials'),
  },
  DeviceCatalog: {
    // The path is written twice, once for the bundler and once for the type. Both have to change
    // together, or the type describes another module than the one that is loaded.
    screen: () =>
      (require('#/screens/devices/DeviceCatalog') as typeof import('#/screens/devices/DeviceCatalog'))
        .DeviceCatalogContainer,
    header: plain('Device Catalog'),
  },
  SelectAddDeviceMethod: {
    // The path has to stay a literal: the bundler collects modules by reading the `require` calls,
    // and can't follow a path put together at run time.
    screen: () =>
      (require('#/screens/devices/SelectAddDeviceMethod') as typeof import('#/screens/devices/SelectAddDeviceMethod'))
        .SelectAddDeviceMethodContainer,
    header: plain('Select Method'),
  },
  ScanDeviceBarcode: {
    // The brackets around the cast matter. Without them `.ScanDeviceBarcodeContainer` would belong
    // to the type, and the loader would return the whole module, an object where a component is
    // due.
    screen: () =>
      (
        require('#/screens/devices/ScanDeviceBarcodeContainer') as typeof import('#/screens/devices/ScanDeviceBarcodeContainer')
      ).ScanDeviceBarcodeContainer,
    header: plain('Scan QR Code'),
  },
  DeviceForm: {
    // The header below gets no title from this table, unlike that of CareTeamOverview, which
    // passes 'My Care Team'.
    screen: () =>
      (require('#/screens/devices/DeviceFormContainer') as typeof import('#/screens/devices/DeviceFormContainer'))
        .DeviceFormContainer,
    header: titledByScreen(),
  },
  AddOmronBP: {
    // As with DeviceForm, the table passes no title for the header.
    screen: () =>
      (require('#/screens/devices/AddOmronBPContainer') as typeof import('#/screens/devices/AddOmronBPContainer'))
        .AddOmronBPContainer,
    header: titledByScreen(),
  },
  UserProfile: { screen: areas.settings.screen((pages) => pages.UserProfileScreen), header: plain('User Profile') },
  PrivacyPolicy: {
    header: plain('Privacy Policy'),
    // Shares its module with TermsAndConditions. A module is evaluated once, so whichever of the
    // two is opened second finds it ready.
    screen: () =>
      (require('#/screens/signIn/TermsPages') as typeof import('#/screens/signIn/TermsPages')).PrivacyPolicy,
  },
  TermsAndConditions: {
    header: plain('Terms & Conditions'),
    // Picks the other export of the same module; the two routes differ only in this name and in
    // the title.
    screen: () =>
      (require('#/screens/signIn/TermsPages') as typeof import('#/screens/signIn/TermsPages')).TermsAndConditions,
  },
  SelfModeOrderInstruction: {
    screen: areas.settings.screen((pages) => pages.SelfModeOrderInstructionScreen),
    header: plain('Order Supplies'),
  },
  Orders: { screen: areas.settings.screen((pages) => pages.OrdersScreen), header: plain('Order Supplies') },
  ReviewSupplies: {
    screen: areas.settings.screen((pages) => pages.ReviewSuppliesScreen),
    header: plain('Order Supplies'),
  },
  CreateNewOrder: {
    screen: areas.settings.screen((pages) => pages.CreateNewOrderScreen),
    header: plain('Order Supplies'),
  },
  SupportTovic: {
    // With no header in this row, a title has to come from the page itself.
    screen: () =>
      (require('#/screens/home/newApp/SupportTovicPage') as typeof import('#/screens/home/newApp/SupportTovicPage'))
        .SupportTovicPage,
  },
  FAQs: { screen: areas.settings.screen((pages) => pages.FAQsScreen) },
  BlockerScreen: {
    // This route and the next take two exports of one module. Neither has a header, so both fill
    // the window.
    screen: () =>
      (require('#/screens/home/BlockerScreens') as typeof import('#/screens/home/BlockerScreens')).BlockerScreen,
  },
  ForceBlockerScreen: {
    // A route of its own, so that callers choose between the two blockers by name and not by a
    // param.
    screen: () =>
      (require('#/screens/home/BlockerScreens') as typeof import('#/screens/home/BlockerScreens')).ForceBlockerScreen,
  },
  ExerciseTracking: {
    screen: areas.health.screen((pages) => pages.ExerciseTrackingPage),
    header: plain('Exercise Tracking'),
  },
  MyPoints: {
    screen: areas.rewards.screen((pages) => pages.MyPointsPage),
    header: settings.rewardsHeader,
    gesture: false,
  },
  PointsHistory: {
    screen: areas.rewards.screen((pages) => pages.PointsHistoryPage),
    header: plain('Health Points'),
  },
  MicroClass: {
    screen: areas.rewards.screen((pages) => pages.MicroClassPage),
  },
  DiscountCode: {
    screen: areas.rewards.screen((pages) => pages.DiscountCodePage),
    header: settings.discountHeader,
  },
  HealthGifts: {
    screen: areas.rewards.screen((pages) => pages.HealthGiftsPage),
    header: titledByScreen(),
  },
  AddAddress: {
    screen: areas.rewards.screen((pages) => pages.AddAddressPage),
    header: withCancel('Add Address'),
  },
  TakeAvatarPhoto: {
    screen: areas.settings.screen((pages) => pages.TakeAvatarPhotoScreen),
    header: withCancel('TAKE A PHOTO', toProfile),
  },
  AvatarPhotoPreview: {
    screen: areas.settings.screen((pages) => pages.AvatarPhotoPreviewScreen),
    header: withCancel('Preview', toProfile),
  },
  FontSize: { screen: areas.settings.screen((pages) => pages.FontSizeScreen), header: plain('Font Size') },
  Notifications: {
    screen: areas.settings.screen((pages) => pages.NotificationsScreen),
    header: plain('Notifications'),
  },
};
