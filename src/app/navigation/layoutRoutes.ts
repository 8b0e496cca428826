import * as areas from './areas';
import type { RouteTable } from './patientRoute';

/** What a patient can be left with alone: a tab layout, the onboarding, or the tabs before a programme begins. */
export const layoutRoutes: RouteTable = {
  OnboardingPage: {
    screen: () => (require('./OnboardingNavigator') as typeof import('./OnboardingNavigator')).OnboardingNavigator,
    gesture: false,
  },
  BeforeEnrollPage: {
    screen: () =>
      (require('./BeforeEnrollTabNavigator') as typeof import('./BeforeEnrollTabNavigator')).BeforeEnrollTabNavigator,
  },
  Main: { screen: () => (require('./MainTabs') as typeof import('./MainTabs')).MainTabNavigator },
  MainFunctionality: {
    screen: () => (require('./MainTabs') as typeof import('./MainTabs')).MainFunctionalityTabNavigator,
  },
  MainFunctionalityWithEducation: {
    screen: () => (require('./MainTabs') as typeof import('./MainTabs')).MainFunctionalityWithEducationTabNavigator,
  },
};

export const onlineActivityRoute: RouteTable = {
  OnlineActivity: { screen: areas.education.screen((pages) => pages.OnlineActivityScreen) },
};
