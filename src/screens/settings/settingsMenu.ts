import * as events from '#/analytics/events';
import { isDischarged, isSelfMode } from '#/auth/careStatus';
import {
  setAddDeviceIntroductionStatus,
  setLanguageIntroductionStatus,
  setRemoveDeviceIntroductionStatus,
  setUnitIntroductionStatus,
} from '#/features/onboarding/appOnboardingSlice';
import { isNonBlankString } from '#/lib/utilities';
import type { BareRoute } from '#/navigation/routes';
import type { AppState, PlainAction } from '#/store/store';

/** One line of the profile tab. */
export interface SettingsRow {
  /** A key for the translator. */
  text: string;
  icon: string;
  /** Reported at a tap. */
  event: string;
  /** What a tap opens. */
  route: BareRoute | ((state: AppState) => BareRoute);
  isShown?: (state: AppState) => boolean;
  hasNews?: (state: AppState) => boolean;
  /** At the right edge. */
  detail?: (state: AppState) => string;
  /** Asks the patient to do something behind it. */
  isUrgent?: (state: AppState) => boolean;
  /** Where an introduction that leads through the row goes on after the tap. */
  nextStep?: (state: AppState) => PlainAction[];
}

const clinicOf = ({ userProfile }: AppState) => userProfile.allRoles?.[0]?.organization;

function canOrderSupplies(state: AppState) {
  if (!state.measurements.supportedVitalGroups.some(({ name }) => name === 'BG')) return false;
  if (isSelfMode(state)) return true;
  const clinic = clinicOf(state);
  return Boolean(clinic) && !clinic?.excludeBilling && !isDischarged(state);
}

function orderRoute(state: AppState) {
  if (isSelfMode(state)) return 'SelfModeOrderInstruction';
  const { operationModel, orgPermissions } = clinicOf(state) ?? {};
  return operationModel === 'ONLINE_OFFLINE' || orgPermissions?.keepOwnDevices ? 'Orders' : 'ReviewSupplies';
}

const waitsForSignature = ({ videoMeeting: { consentEntry } }: AppState) =>
  !consentEntry.consent && isNonBlankString(consentEntry.content);

const canReadConsent = ({ videoMeeting: { consentEntry } }: AppState) =>
  consentEntry.consent === true && isNonBlankString(consentEntry.fileUrl);

const isNormalLayout = ({ functionality }: AppState) => !functionality.customized;

export const SETTINGS_GROUPS: SettingsRow[][] = [
  [
    {
      text: 'My Devices',
      icon: 'iconDevice',
      event: events.CLICK_MY_DEVICES_ON_SETTINGS_PAGE,
      route: 'UserDevices',
      nextStep: ({ appOnboarding }) => [
        ...(appOnboarding.showAddDeviceIntroduction ? [setAddDeviceIntroductionStatus(1)] : []),
        ...(appOnboarding.showRemoveDeviceIntroduction ? [setRemoveDeviceIntroductionStatus(1)] : []),
      ],
    },
    {
      text: 'Order Supplies',
      icon: 'iconOrder',
      event: events.CLICK_ORDER_SUPPLIES_ON_SETTINGS_PAGE,
      route: orderRoute,
      isShown: canOrderSupplies,
    },
    {
      text: 'My Care Plan',
      icon: 'careplan-chart-icon',
      event: events.CLICK_MY_CARE_PLAN_ON_SETTINGS_PAGE,
      route: 'MyCarePlan',
    },
    {
      text: 'My Rewards',
      icon: 'gift-outline',
      event: events.CLICK_MY_REWARDS_ON_SETTINGS_PAGE,
      route: 'MyPoints',
      isShown: (state) => !state.rememberMe.isLoanerPhone && !isSelfMode(state),
      hasNews: ({ rememberMe }) => rememberMe.showRewardIndicator,
    },
  ],
  [
    {
      text: 'Notifications',
      icon: 'iconNotification',
      event: events.CLICK_NOTIFICATION_ON_SETTINGS_PAGE,
      route: 'Notifications',
    },
    {
      text: 'Languages',
      icon: 'iconLanguage_2',
      event: events.CLICK_LANGUAGES_ON_SETTINGS_PAGE,
      route: 'Languages',
      nextStep: ({ appOnboarding }) =>
        appOnboarding.showLanguageIntroduction ? [setLanguageIntroductionStatus(1)] : [],
    },
    {
      text: 'Unit Preferences',
      icon: 'iconUnit',
      event: events.CLICK_UNIT_PREFERENCES_ON_SETTINGS_PAGE,
      route: 'UnitSelection',
      nextStep: () => [setUnitIntroductionStatus(1)],
    },
    {
      text: 'Clear App Storage',
      icon: 'clearCache',
      event: events.CLICK_CLEAR_APP_STORAGE_ON_SETTINGS_PAGE,
      route: 'ClearAppStorage',
    },
    {
      text: 'Onboarding Tutorials',
      icon: 'iconOnborading_tutorial',
      event: events.CLICK_ONBOARDING_TUTORIALS_ON_SETTINGS_PAGE,
      route: 'OnboardingTutorials',
      isShown: isNormalLayout,
    },
    {
      text: 'User Manuals',
      icon: 'iconManual',
      event: events.CLICK_USER_MANUALS_ON_SETTINGS_PAGE,
      route: 'UserManuals',
    },
    {
      text: 'Frequently Asked Questions',
      icon: 'iconFAQs',
      event: events.CLICK_FAQS_ON_SETTINGS_PAGE,
      route: 'FAQs',
    },
    { text: 'Feedback', icon: 'iconFeedback', event: events.CLICK_FEEDBACK_ON_SETTINGS_PAGE, route: 'Feedback' },
    {
      text: 'Exercise Tracking',
      icon: 'iconExercise',
      event: events.CLICK_EXERCISE_TRACKING_ON_SETTINGS_PAGE,
      route: 'ExerciseTracking',
      isShown: (state) => isNormalLayout(state) || state.functionality.exercise,
    },
  ],
  [
    {
      text: 'About',
      icon: 'iconAbout',
      event: events.CLICK_ABOUT_ON_SETTINGS_PAGE,
      route: 'About',
      hasNews: ({ rememberMe }) => rememberMe.showAppUpgradeIndicator,
      detail: ({ deviceInfo }) => (deviceInfo.version ? `Version ${deviceInfo.version}` : ''),
    },
    {
      text: 'Consent Form',
      icon: 'iconSignForm',
      event: events.CLICK_CONSENT_FORM_ON_SETTINGS_PAGE,
      route: 'ConsentForm',
      isShown: (state) => waitsForSignature(state) || canReadConsent(state),
      isUrgent: waitsForSignature,
    },
    {
      text: 'Terms & Conditions',
      icon: 'iconTerms',
      event: events.CLICK_TERMS_CONDITIONS_ON_SETTINGS_PAGE,
      route: 'TermsAndConditions',
    },
    {
      text: 'Privacy Policy',
      icon: 'iconPrivacy',
      event: events.CLICK_PRIVACY_POLICY_ON_SETTINGS_PAGE,
      route: 'PrivacyPolicy',
    },
  ],
];
