import 'react-native-gesture-handler/jestSetup';
import type { NavigationContainerRef, ParamListBase } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import {
  changeNavMode,
  goBack,
  navigate,
  onRouteChanged,
  replaceScreen,
  setTopLevelNavigator,
  showTabBarModal,
} from '#/navigation/navService';
import { resetPatientStack } from '#/navigation/patientStack';
import type { RouteName } from '#/navigation/routes';
import { AppFrame } from '#/testing/AppFrame';
import { createTestApp } from '#/testing/testApp';
import { PatientModeNavigator } from './PatientModeNavigator';
import { startMeasurement } from './TabBarMenuContainer';

const Root = createStackNavigator();
const Empty = () => null;
const programs = [{ id: 'program' }];

/** The app's root stack as it stands at the end of start-up, still in guest mode. */
function openApp(stored: Parameters<typeof createTestApp>[0] = { carePlan: { programs } }) {
  const app = createTestApp(stored);
  const container = createRef<NavigationContainerRef<ParamListBase>>();
  const front = () => container.current?.getCurrentRoute()?.name;
  render(
    <AppFrame
      store={app.store}
      ref={container}
      navigationInChildEnabled
      onReady={() => container.current && setTopLevelNavigator(container.current)}
      onStateChange={() => onRouteChanged(front() as RouteName)}
    >
      <Root.Navigator screenOptions={{ headerShown: false }}>
        <Root.Screen name="GuestMode" component={Empty} />
        <Root.Screen name="PatientMode" component={PatientModeNavigator} />
      </Root.Navigator>
    </AppFrame>,
  );
  const stack = () => container.current?.getRootState()?.routes[0].state?.routes.map(({ name }) => name);
  return { app, stack, front };
}

/** Sign-in or start: the mode's own work, such as choosing the layout, is done when this returns. */
const enterPatientMode = () => act(async () => changeNavMode('patient'));

/** Lets presses act and cards come to rest. */
const settle = () => act(() => jest.advanceTimersByTime(1000));

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'log').mockImplementation(() => {});
});

afterEach(() => jest.useRealTimers());

test('patient mode opens on the layout that the programme and the switches ask for', async () => {
  const cases = [
    { programs: [], route: 'BeforeEnrollPage' },
    { programs, route: 'Main' },
    { programs, functionality: { customized: true, education: false }, route: 'MainFunctionality' },
    { programs, functionality: { customized: true, education: true }, route: 'MainFunctionalityWithEducation' },
  ];
  for (const { programs, functionality, route } of cases) {
    const { stack } = openApp({ carePlan: { programs }, functionality });
    await enterPatientMode();
    expect(stack()).toEqual([route]);
    screen.unmount();
  }
});

test('a patient without a programme can sign out, on a route that a programme leads on from', async () => {
  const { front } = openApp({ carePlan: { programs: [] } });
  await enterPatientMode();
  expect(front()).toMatch(/ForGP$/);
  act(() => navigate('AccountForGP'));
  fireEvent.press(screen.getByText('Logout'));
  expect(screen.getByText('Confirm Logout')).toBeOnTheScreen();
});

test('what leads home does so before a programme begins, too', async () => {
  const { stack, front } = openApp({ carePlan: { programs: [] } });
  await enterPatientMode();
  act(() => navigate('UserDevices'));
  act(() => navigate('Home'));
  expect([stack(), front()]).toEqual([['BeforeEnrollPage'], 'HomeForGP']);
});

test('a load that still finds no programme closes no message', async () => {
  const { stack } = openApp({ carePlan: { programs: [] } });
  await enterPatientMode();
  act(() => navigate('Chat'));
  await act(async () => resetPatientStack('BeforeEnrollPage'));
  expect(stack()).toEqual(['BeforeEnrollPage', 'Chat']);
});

test('navigating returns to a page that is already open, and finds the tabs from above', async () => {
  const { stack, front } = openApp();
  await enterPatientMode();
  for (const route of ['UserDevices', 'DeviceCatalog', 'DeviceForm', 'UserDevices'] as const)
    act(() => navigate(route));
  expect(stack()).toEqual(['Main', 'UserDevices']);

  act(() => navigate('Health'));
  expect(stack()).toEqual(['Main']);
  expect(front()).toBe('Health');

  act(() => navigate({ routeName: 'Main', params: { screen: 'Settings' } }));
  expect(front()).toBe('Settings');
});

test('whoever goes back before the search for a device has opened can still go home', async () => {
  const { stack } = openApp();
  await enterPatientMode();
  for (const move of [() => navigate('MeasureWithRD6'), goBack, settle]) await act(async () => move());
  act(() => navigate('Home'));
  expect(stack()).toEqual(['Main']);
});

test.each([
  ['Cancel', 'MeasureWithQA7'],
  ['Go back', 'FoodDiary'],
  ['Go back', 'BgMeasurementDetail'],
  ['Close', 'MonthlyHealthReport'],
  // As from a tapped notification.
  ['Go back', { routeName: 'EducationDetail', params: { redirectBack: () => navigate('Home') } }],
] as const)('"%s" over %j, pressed just as a reading comes, leads past none of its pages', async (name, page) => {
  const { stack } = openApp();
  await enterPatientMode();
  act(() => navigate(page));
  settle();
  act(() => {
    replaceScreen({ routeName: 'TriageFirstMeasurementResultNewBp', params: { isHighTriage: true } });
    // A busy phone hears it before it has drawn the new page.
    for (let pressed = 0; pressed < 2; pressed += 1) fireEvent.press(screen.getByRole('button', { name }));
  });
  settle();
  expect(stack()).toEqual(['Main', 'TriageFirstMeasurementResultNewBp']);
});

test('the stack can be reset before it has mounted, after it, and before a page that opens at once', async () => {
  const { stack } = openApp();
  await act(async () => {
    changeNavMode('patient');
    resetPatientStack('MainFunctionality');
  });
  expect(stack()).toEqual(['MainFunctionality']);

  settle();
  await act(async () => resetPatientStack('Main'));
  expect(stack()).toEqual(['Main']);

  settle();
  act(() => navigate('Chat'));
  settle();
  await act(async () => {
    resetPatientStack('Main');
    navigate('Timer');
  });
  expect(stack()).toEqual(['Main', 'Timer']);
});

test('the triage of a pressure that has waited for the sign-in stays over the layout that is chosen after it', async () => {
  const { stack } = openApp();
  await enterPatientMode();
  act(() => navigate({ routeName: 'TriageFirstMeasurementResultNewBp', params: { isHighTriage: true } }));
  await act(async () => resetPatientStack('MainFunctionality'));
  expect(stack()).toEqual(['MainFunctionality', 'TriageFirstMeasurementResultNewBp']);
});

test('a reset in guest mode neither shows anything nor decides the next sign-in', async () => {
  const { stack, front } = openApp();
  act(() => resetPatientStack('BeforeEnrollPage'));
  expect(front()).toBe('GuestMode');
  await enterPatientMode();
  expect(stack()).toEqual(['Main']);
});

test('the plus menu selects the group, closes, and then begins the reading as the programme allows it', async () => {
  const { app, front } = openApp({ carePlan: { programs: [{ id: 'program', manualInputEnabledTaskTypes: ['BP'] }] } });
  await enterPatientMode();
  act(showTabBarModal);

  await act(async () => {
    app.store.dispatch(startMeasurement({ name: 'BP', description: 'Blood Pressure', vitals: [] }));
    const { measureForm, navService } = app.store.getState();
    expect(measureForm.vitalGroup?.name).toBe('BP');
    expect(navService.tabBarModalVisible).toBe(false);
    expect(front()).toBe('Home');
  });
  expect(front()).toBe('MeasurementManualBp');
});

test('a back arrow shows only where the header lets the patient back', async () => {
  const { front } = openApp();
  await enterPatientMode();
  act(() => navigate('TimePeriod'));
  expect(screen.queryByLabelText('Go back')).toBeNull();

  act(() => navigate('FontSize'));
  fireEvent.press(screen.getByLabelText('Go back'));
  settle();
  expect(front()).toBe('TimePeriod');
});

test('a phone says the own words of each control that carries a name for automated tests', async () => {
  const pressure = { name: 'BP' as const, description: 'Blood Pressure', vitals: [] };
  openApp({ carePlan: { programs }, measurements: { supportedVitalGroups: [pressure] } });
  await enterPatientMode();
  const spoken = new Map<string, string | undefined>();
  const listen = () => {
    settle();
    const tagged = screen.getAllByLabelText(/^LA_/, { includeHiddenElements: true });
    for (const { props } of tagged) spoken.set(props.testID, props.accessibilityHint);
  };
  for (const route of ['Home', 'Health', 'UserProfile'] as const) {
    act(() => navigate(route));
    listen();
  }
  act(() => navigate('Home'));
  act(showTabBarModal);
  listen();

  expect([...spoken].filter(([, words]) => !words)).toEqual([]);
  expect(Object.fromEntries(spoken)).toMatchObject({
    ID_HEALTH_BP_SUMMARY: 'Blood Pressure',
    ID_PLUS_CLOSE: 'Close',
  });
});
