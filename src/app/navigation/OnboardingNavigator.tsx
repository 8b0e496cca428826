/*
 * Sets up the onboarding stack: a home screen without a header, and one introduction page for each
 * row of a table. A row holds all that a page needs, and the navigator turns it into a route whose
 * header is built from the row's title and event. The header's arrow leads back to the home
 * screen, and reports the event on its way.
 */
import { createStackNavigator } from '@react-navigation/stack';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { HeaderArrow } from '#/components/bars/headerButtons';
import { ThemeableHeader } from '#/components/bars/ThemeableHeader';
import { Colors } from '#/components/theme/theme';
import { backToOnboardingHome } from '#/features/onboarding/appOnboardingSlice';
import { t } from '#/i18n/translator';
import { isAndroid, isBrowser } from '#/platform/os';
import * as pages from '#/screens/onboarding/intro/introPages';
import { OnboardingHome } from '#/screens/onboarding/intro/OnboardingHome';
import { slidingStack } from './cardTransition';
import type { HeaderBuilder } from './patientRoute';

/**
 * Each row is route name, page, title and back event, in the order in which the navigator takes it
 * apart. The `as const` keeps the rows tuples, so that each position has its own type. Titles are
 * keys for `t`, translated only when a header is drawn.
 */
const INTRODUCTIONS = [
  ['ProgramIntro', pages.ProgramIntro, 'What is the program?', events.CLICK_BACK_ON_PROGRAM_INTRO_PAGE],
  [
    'HealthMonitorIntro',
    pages.HealthMonitorIntro,
    'How to monitor my health?',
    events.CLICK_BACK_ON_HEALTH_MONITOR_INTRO_PAGE,
  ],
  [
    'ProgressTrackIntro',
    pages.ProgressTrackIntro,
    'How to track your progress?',
    events.CLICK_BACK_ON_PROGRESS_TRACK_INTRO_PAGE,
  ],
  ['CareTeamIntro', pages.CareTeamIntro, 'Get support from your team!', events.CLICK_BACK_ON_CARE_TEAM_INTRO_PAGE],
  ['EducationIntro', pages.EducationIntro, 'Improve health by learning', events.CLICK_BACK_ON_EDUCATION_INTRO_PAGE],
] as const;

/**
 * The first call fixes the title and the event for one route; the stack calls the function it
 * returns with the props of the page.
 */
const introHeader =
  (title: string, backEvent: string): HeaderBuilder =>
  ({ navigation }) => {
    // A swipe would pop the page without passing through these steps; the navigator turns swiping
    // off.
    const back = () => {
      track(backEvent);
      backToOnboardingHome();
      navigation.goBack();
    };
    return (
      <ThemeableHeader
        title={t(title)}
        backgroundColor={Colors.background}
        titleText={{ color: Colors.title }}
        // Only iOS can shrink a line to fit.
        textiOSProperties={isAndroid() || isBrowser() ? undefined : { numberOfLines: 1, adjustsFontSizeToFit: true }}
        headerLeft={<HeaderArrow tintColor={Colors.secondaryText} onPress={back} />}
      />
    );
  };

const Stack = createStackNavigator();

/**
 * `slidingStack` hides headers, so each introduction has to ask for its own.
 */
export const OnboardingNavigator = () => (
  <Stack.Navigator screenOptions={{ ...slidingStack, gestureEnabled: false }}>
    <Stack.Screen name="OnboardingHome" component={OnboardingHome} />
    {INTRODUCTIONS.map(([name, page, title, backEvent]) => (
      <Stack.Screen
        key={name}
        name={name}
        component={page}
        options={{ headerShown: true, header: introHeader(title, backEvent) }}
      />
    ))}
  </Stack.Navigator>
);
