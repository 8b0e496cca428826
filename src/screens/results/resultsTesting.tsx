import 'react-native-gesture-handler/jestSetup';
import { NavigationContainer, type NavigationContainerRef, type ParamListBase } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider, type ProviderProps } from 'react-redux';
import { homeRoutes } from '#/app/navigation/homeRoutes';
import { goBack, navigate, setTopLevelNavigator } from '#/app/navService';
import { VITAL_GROUP_BP } from '#/devices/knowledgeBase';
import { selectVitalGroup } from '#/measurement/measureFormSlice';
import { pressHardwareBack } from '#/platform/doubles/phone';
import { signedInApp } from '#/testing/signedInApp';
import { readingsOf } from '../../../local-backend/readings';

const Stack = createStackNavigator();
const Empty = () => null;
const SCREEN = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };

/** The app's pages around a reading, with all slices and a back end of their own. */
export function openPages(stored: Parameters<typeof signedInApp>[2] = {}) {
  const { app, backend, patient } = signedInApp(true, 'maria', stored);
  const container = createRef<NavigationContainerRef<ParamListBase>>();
  render(
    <Provider store={app.store as unknown as ProviderProps['store']}>
      <SafeAreaProvider initialMetrics={SCREEN}>
        <NavigationContainer
          ref={container}
          onReady={() => container.current && setTopLevelNavigator(container.current)}
        >
          <Stack.Navigator screenOptions={{ headerShown: false, animation: 'none' }}>
            <Stack.Screen name="Home" component={Empty} />
            {Object.entries(homeRoutes).map(([name, { screen: load }]) => (
              <Stack.Screen key={name} name={name} getComponent={load ?? (() => Empty)} />
            ))}
          </Stack.Navigator>
        </NavigationContainer>
      </SafeAreaProvider>
    </Provider>,
  );
  act(() => app.store.dispatch(selectVitalGroup(VITAL_GROUP_BP)));

  return {
    app,
    backend,
    state: app.store.getState,
    front: () => container.current?.getCurrentRoute()?.name,
    /** What the back end holds of the patient's pressures, the newest first. */
    stored: () => readingsOf(patient).newestFirst('BP'),
    /** The monitor reports a pressure on its measuring page. */
    measure: async (systolic: number, diastolic: number, arrhythmia = false) => {
      await act(async () => navigate('MeasureWithRD6'));
      await act(async () =>
        app.store.dispatch({
          type: 'MEASURE_WITH_RD6::MEASUREMENT_RESULT',
          value: { systolic, diastolic, heart_rate: 70, arrhythmia, wavelet: [] },
          unit: 'mmHg',
          deviceModel: 'RD6',
        }),
      );
      await settle();
    },
  };
}

/** Lets requests, timers and page changes of so many milliseconds come to their end. */
export const settle = (milliseconds = 50) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

const newest = <T,>(found: T[]) => found[found.length - 1];

/** Taps what is on top, a second after the last tap. */
export async function tap(text: string | RegExp) {
  await settle(1000);
  fireEvent.press(newest(screen.getAllByText(text)));
  await settle();
}

/** The phone's back button; without a handler of the screen's own it goes back one screen. */
export async function pressBack() {
  if (!pressHardwareBack()) act(() => goBack());
  await settle();
}
