import {
  CommonActions,
  NavigationContainer,
  type NavigationContainerRef,
  type ParamListBase,
} from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { useEffect, useEffectEvent, useRef } from 'react';
import { AlertHost } from '#/components/dialogs/AlertHost';
import { DialogHost } from '#/components/dialogs/DialogHost';
import { fetchForceBlocker } from '#/features/home/forceBlocker';
import { changeNavMode, onRouteChanged, setTopLevelNavigator } from '#/navigation/navService';
import { mayCome } from '#/navigation/readingPages';
import type { RouteName, RouteParams } from '#/navigation/routes';
import { currentAppState, watchAppState } from '#/platform/foreground';
import { MeetingWindow } from '#/platform/meetingWindow';
import { isBrowser } from '#/platform/os';
import { BlockerScreen, ForceBlockerScreen } from '#/screens/home/BlockerScreens';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { LoadingScreen } from './LoadingScreen';
import { windowCard } from './navigation/cardTransition';
import { modes } from './navigation/modes';
import { PatientMode } from './navigation/PatientMode';

const Stack = createStackNavigator<RouteParams>();
const noHeaderNoGesture = { headerShown: false, gestureEnabled: false, cardStyle: windowCard };
const guestMode = modes.screen((pages) => pages.GuestModeNavigator);

type Container = NavigationContainerRef<ParamListBase>;

/** The blocker that the app must show, if any; the session's own comes first. */
const blockerRoute = (blocked: boolean, forceBlocked: boolean) => {
  if (blocked) return 'BlockerScreen';
  return forceBlocked ? 'ForceBlockerScreen' : null;
};

export function AppNavigator() {
  const blocked = useAppState((state) => state.auth.blockerFlag);
  const isLoggedIn = useAppState((state) => state.auth.isLoggedIn);
  // Only a signed-in patient can ask whether the hold has been lifted.
  const forceBlocked = useAppState((state) => state.appDownloadCheck.forceBlocker) && isLoggedIn;
  const dispatch = useAppDispatch();
  const container = useRef<Container>(null);
  const reportedRoute = useRef('');

  useEffect(() => {
    let lastState = currentAppState();
    return watchAppState((state) => {
      if (lastState !== 'active' && state === 'active') dispatch(fetchForceBlocker());
      lastState = state;
    });
  }, [dispatch]);

  const focusedRoute = () => (container.current?.getCurrentRoute()?.name ?? 'AppLoading') as RouteName;
  const blocker = blockerRoute(blocked, forceBlocked);

  const showBlocker = () => {
    // It comes when the reading's last page has been left.
    if (!blocker || focusedRoute() === blocker || !mayCome('hold')) return;
    container.current?.resetRoot({ routes: [{ name: blocker }] });
  };

  const followBlocker = useEffectEvent(() => {
    // The end of the start chooses the mode, and the blocker comes with it.
    if (!container.current?.isReady() || focusedRoute() === 'AppLoading') return;
    if (blocker) showBlocker();
    else if (focusedRoute() === 'ForceBlockerScreen') changeNavMode(isLoggedIn ? 'patient' : 'guest');
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the blocker comes or goes.
  useEffect(() => followBlocker(), [blocker]);

  /** The home tab is drawn while the loading screen's time passes, and then only has to be shown. */
  const drawAhead = () => {
    if (focusedRoute() === 'AppLoading') container.current?.dispatch(CommonActions.preload('PatientMode'));
  };

  const onReady = () => {
    reportedRoute.current = focusedRoute();
    if (container.current) setTopLevelNavigator(container.current);
    if (isBrowser() && isLoggedIn) void modes.fetch().then(drawAhead);
  };

  const onStateChange = () => {
    const routeName = focusedRoute();
    console.log('Root onNavigationStateChange:::', reportedRoute.current, routeName);
    if (routeName !== reportedRoute.current) {
      reportedRoute.current = routeName;
      onRouteChanged(routeName);
    }
    showBlocker();
  };

  return (
    <NavigationContainer
      ref={container}
      navigationInChildEnabled
      documentTitle={{ enabled: false }}
      onReady={onReady}
      onStateChange={onStateChange}
      onUnhandledAction={(action) => console.log('Root onUnhandledAction:::', JSON.stringify(action, null, 2))}
    >
      <DialogHost>
        <Stack.Navigator initialRouteName="AppLoading" screenOptions={noHeaderNoGesture}>
          <Stack.Screen name="AppLoading" component={LoadingScreen} />
          <Stack.Screen name="GuestMode" getComponent={guestMode} />
          <Stack.Screen name="PatientMode" component={PatientMode} />
          <Stack.Screen name="BlockerScreen" component={BlockerScreen} />
          <Stack.Screen name="ForceBlockerScreen" component={ForceBlockerScreen} />
        </Stack.Navigator>
        <AlertHost />
        <MeetingWindow />
      </DialogHost>
    </NavigationContainer>
  );
}
