import type { RouteTable } from './patientRoute';

/** What a patient can be left with alone: a tab layout, the tour, or the page before a programme begins. */
export const layoutRoutes: RouteTable = {
  OnboardingPage: {},
  BeforeEnrollPage: {
    screen: () =>
      (require('#/screens/onboarding/BeforeEnrollPage') as typeof import('#/screens/onboarding/BeforeEnrollPage'))
        .BeforeEnrollPage,
  },
  Main: { screen: () => (require('./MainTabs') as typeof import('./MainTabs')).MainTabNavigator },
  MainFunctionality: {
    screen: () => (require('./MainTabs') as typeof import('./MainTabs')).MainFunctionalityTabNavigator,
  },
  MainFunctionalityWithEducation: {
    screen: () => (require('./MainTabs') as typeof import('./MainTabs')).MainFunctionalityWithEducationTabNavigator,
  },
};

export const onlineActivityRoute: RouteTable = { OnlineActivity: {} };
