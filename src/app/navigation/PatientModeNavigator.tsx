import { createStackNavigator, type StackNavigationOptions, TransitionPresets } from '@react-navigation/stack';
import type { ComponentType } from 'react';
import { PlainPage } from '#/components/PlainPage';
import { PopupsAwayFromHome } from '#/screens/home/popups/ModalComponent';
import { slidingStack } from './cardTransition';
import { educationRoutes } from './educationRoutes';
import { healthRoutes } from './healthRoutes';
import { homeRoutes } from './homeRoutes';
import { layoutRoutes, onlineActivityRoute } from './layoutRoutes';
import type { PatientRoute, RouteTable } from './patientRoute';
import { settingsRoutes } from './settingsRoutes';

const Stack = createStackNavigator();

const featureRoutes = { gestureEnabled: true };

const optionsOf = ({ header, gesture, presentation }: Omit<PatientRoute<never>, 'screen'>): StackNavigationOptions => ({
  ...(header && { headerShown: true, header }),
  ...(gesture === false && { gestureEnabled: false }),
  ...(presentation === 'modal' && { ...TransitionPresets.ModalSlideFromBottomIOS, presentation }),
});

const screensOf = (routes: RouteTable) =>
  Object.entries(routes).map(([name, route]) => (
    <Stack.Screen
      key={name}
      name={name}
      getComponent={(route.screen ?? (() => PlainPage)) as () => ComponentType}
      options={optionsOf(route)}
    />
  ));

/** Every screen of a signed-in patient is a route of this one stack. */
export const PatientModeNavigator = () => (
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
