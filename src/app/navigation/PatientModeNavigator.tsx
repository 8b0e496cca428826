/*
 * Joins the route tables of the patient's features into one stack, and draws the popups beside it.
 * Each table entry becomes a screen with a getter for its component, so a page's code is asked for
 * only when the page is drawn. In a browser a timer also starts fetching the remaining parts soon
 * after the stack has mounted.
 */
import { createStackNavigator, type StackNavigationOptions, TransitionPresets } from '@react-navigation/stack';
import { type ComponentType, useEffect } from 'react';
import { isBrowser } from '#/platform/os';
import { PopupsAwayFromHome } from '#/screens/home/popups/ModalComponent';
import { slidingStack } from './cardTransition';
import { educationRoutes } from './educationRoutes';
import { fetchAhead } from './fetchAhead';
import { healthRoutes } from './healthRoutes';
import { homeRoutes } from './homeRoutes';
import { layoutRoutes, onlineActivityRoute } from './layoutRoutes';
import type { HeaderBuilder, PatientRoute, RouteTable } from './patientRoute';
import { settingsRoutes } from './settingsRoutes';

const Stack = createStackNavigator();

const FETCH_AHEAD_AFTER = 500;

/**
 * A group's options win over the stack's, and a route's own win over both. So the feature pages
 * can be swiped back although `slidingStack` forbids it, except those with `gesture: false`. The
 * layout routes and the online activity stand outside the groups and keep the stack's setting.
 */
const featureRoutes = { gestureEnabled: true };

/**
 * A busy phone may hear a header's button once the page has made room for another one, such as the first page of a
 * critical reading: that one stays.
 */
const ofOwnPage =
  (header: HeaderBuilder): HeaderBuilder =>
  (props) => {
    // Only `goBack` is replaced, in a copy. On a second quick tap the page has already lost the
    // focus, and nothing more is popped.
    const { navigation } = props;
    const goBack = () => navigation.isFocused() && navigation.goBack();
    return header({ ...props, navigation: { ...navigation, goBack } });
  };

/**
 * A field that a route leaves out adds no key here, so the value of the group or the stack stands.
 * For a modal the preset comes after those and replaces the sideways slide.
 */
const optionsOf = ({ header, gesture, presentation }: Omit<PatientRoute<never>, 'screen'>): StackNavigationOptions => ({
  ...(header && { headerShown: true, header: ofOwnPage(header) }),
  ...(gesture === false && { gestureEnabled: false }),
  ...(presentation === 'modal' && { ...TransitionPresets.ModalSlideFromBottomIOS, presentation }),
});

/**
 * Called as a function, not drawn as a component: the navigator accepts only screens, groups and
 * fragments as its children.
 */
const screensOf = (routes: RouteTable) =>
  Object.entries(routes).map(([name, route]) => (
    <Stack.Screen
      key={name}
      name={name}
      getComponent={route.screen as () => ComponentType}
      options={optionsOf(route)}
    />
  ));

/** Every screen of a signed-in patient is a route of this one stack. */
export function PatientModeNavigator() {
  // Leaving within the 500 milliseconds cancels the timer. Once `fetchAhead` has begun, it runs to
  // its end.
  useEffect(() => {
    if (!isBrowser()) return;
    // The home tab is drawn first.
    const timer = setTimeout(fetchAhead, FETCH_AHEAD_AFTER);
    return () => clearTimeout(timer);
  }, []);

  return (
    <>
      <Stack.Navigator initialRouteName="Main" screenOptions={slidingStack}>
        {screensOf(layoutRoutes)}
        <Stack.Group screenOptions={featureRoutes}>{screensOf(homeRoutes)}</Stack.Group>
        <Stack.Group screenOptions={featureRoutes}>{screensOf(healthRoutes)}</Stack.Group>
        <Stack.Group screenOptions={featureRoutes}>{screensOf(educationRoutes)}</Stack.Group>
        <Stack.Group screenOptions={featureRoutes}>{screensOf(settingsRoutes)}</Stack.Group>
        {screensOf(onlineActivityRoute)}
      </Stack.Navigator>
      <PopupsAwayFromHome />
    </>
  );
}
