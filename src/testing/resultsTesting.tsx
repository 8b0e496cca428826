import type { RouteName } from '#/navigation/routes';
import 'react-native-gesture-handler/jestSetup';
import type { NavigationContainerRef, ParamListBase } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ComponentType, createRef } from 'react';
import { healthRoutes } from '#/app/navigation/healthRoutes';
import { homeRoutes } from '#/app/navigation/homeRoutes';
import { measureWithManual, selectVitalGroup } from '#/measurement/form/measureFormSlice';
import { goBack, navigate, onRouteChanged, setTopLevelNavigator } from '#/navigation/navService';
import { pressHardwareBack } from '#/platform/doubles/phone';
import type { ReadingGroupName } from '#/vitals/measurementRecord';
import { VITAL_GROUP_BP } from '#/vitals/vitalGroups';
import { AppFrame } from './AppFrame';
import { pressure } from './measureFormTesting';
import { phone, setOnline } from './measurementsTesting';

const Stack = createStackNavigator();
const Empty = () => null;

/** The app's pages around a blood pressure, with all slices and a back end that holds no readings yet. */
export function openPages({ Home = Empty, ...options }: Parameters<typeof phone>[0] & { Home?: ComponentType } = {}) {
  const { app, backend, stored, dispatch } = phone(options);
  const container = createRef<NavigationContainerRef<ParamListBase>>();
  render(
    <AppFrame
      store={app.store}
      ref={container}
      onReady={() => {
        if (container.current) setTopLevelNavigator(container.current);
        onRouteChanged('Home');
      }}
      onStateChange={() => {
        const name = container.current?.getCurrentRoute()?.name as RouteName;
        // As in the app: it isn't told of what closes under the page in front.
        if (name !== app.store.getState().navService.currentRouteName) onRouteChanged(name);
      }}
    >
      <Stack.Navigator screenOptions={{ headerShown: false, animation: 'none' }}>
        <Stack.Screen name="Home" component={Home} />
        {Object.entries({ ...homeRoutes, ...healthRoutes }).map(([name, { screen: load }]) => (
          <Stack.Screen key={name} name={name} getComponent={(load ?? (() => Empty)) as () => ComponentType} />
        ))}
      </Stack.Navigator>
    </AppFrame>,
  );
  act(() => dispatch(selectVitalGroup(VITAL_GROUP_BP)));

  return {
    app,
    backend,
    dispatch,
    /** What the back end has got. */
    stored,
    front: () => container.current?.getCurrentRoute()?.name,
    connect: async (isConnected: boolean) => {
      act(() => setOnline(app, isConnected));
      await settle();
    },
    /** The monitor reports a pressure on its measuring page. */
    measure: async (...values: Parameters<typeof pressure>) => {
      await act(async () => navigate('MeasureWithRD6'));
      await act(async () => dispatch(pressure(...values)));
      await settle();
    },
    enterByHand: async (group: ReadingGroupName = 'BP') => {
      await act(async () => dispatch(measureWithManual(group)));
      await settle();
    },
  };
}

/** The back end answers in turns of its own, which no clock moves. */
const TURNS = 10;

/** Lets requests, timers and page changes of so many milliseconds come to their end. */
export const settle = (milliseconds = 50) =>
  act(async () => {
    await jest.advanceTimersByTimeAsync(milliseconds);
    for (let turn = 0; turn < TURNS; turn++) {
      await new Promise((resolve) => setImmediate(resolve));
      await jest.advanceTimersByTimeAsync(1);
    }
  });

/** Taps what is on top, a second after the last tap. */
export async function tap(text: string | RegExp) {
  await settle(1000);
  fireEvent.press(screen.getAllByText(text).at(-1)!);
  await settle();
}

/** Taps in one turn, as a busy phone hands them over: nothing is drawn in between. */
export async function tapTogether(...texts: string[]) {
  await settle(1000);
  act(() => {
    for (const text of texts) fireEvent.press(screen.getAllByText(text).at(-1)!);
  });
  await settle();
}

/** The phone's back button; without a handler of the screen's own it goes back one screen. */
export async function pressBack() {
  act(() => {
    if (!pressHardwareBack()) goBack();
  });
  await settle();
}

/** For `beforeEach`. */
export function startClock(now = Date.now()) {
  jest.useFakeTimers({ now, doNotFake: ['setImmediate', 'clearImmediate', 'nextTick', 'queueMicrotask'] });
  jest.spyOn(console, 'log').mockImplementation(() => {});
  // The header's button of a result page is given as a route parameter, which the navigator dislikes.
  jest.spyOn(console, 'warn').mockImplementation(() => {});
}
