import { act, fireEvent, screen } from '@testing-library/react-native';
import type { Appointment } from '#/api/parsers/visitParsers';
import type { EnrolledProgram, MonitoredVital } from '#/api/records/programRecords';
import { refreshCgmStats } from '#/auth/functionalitySlice';
import { backToHomePage, measureWithManual } from '#/measurement/form/measureFormSlice';
import { goBack, navigate } from '#/navigation/navService';
import { changeAppState, resetAppState } from '#/platform/doubles/foreground';
import { pendingNotifications, shownNotifications } from '#/platform/doubles/localNotifications';
import type { AppState } from '#/store/store';
import { reading, take } from '#/testing/measurementsTesting';
import { openPages, settle, startClock, tap } from '#/testing/resultsTesting';
import { cgmOf } from '../../../local-backend/domains/cgm';
import { customizationOf } from '../../../local-backend/domains/customization';
import { HomePage } from './HomePage';

const GOALS: MonitoredVital[] = [
  { type: 'BP', repeat: 'DAILY', target: 2 },
  { type: 'HS', repeat: 'WEEKLY', target: 1 },
  { type: 'TM', repeat: 'WEEKLY', target: 2 },
];

interface Care {
  program?: Partial<EnrolledProgram>;
  functionality?: Partial<AppState['functionality']>;
  signed?: boolean;
}

/** The home page of a patient without readings, before a back end without consent forms of theirs. */
async function openHome({ program, functionality, signed = true }: Care = {}) {
  const pages = openPages({ Home: HomePage, online: false });
  const { dispatch, app } = pages;
  const load = () =>
    dispatch({
      type: 'CARE_PLAN::RESOLVE_LOAD_PROGRAMS',
      programs: [{ id: '1', tasks: [], organization: {}, ...program }],
      addsOn: { vitals: GOALS },
    });
  act(() => {
    dispatch({ type: 'REMEMBER_ME::DISMISS_REWARD_INDICATOR' });
    dispatch({ type: 'MEASURE_FORM::DISMISS_ONBOARDING_EXERCISE', stepBack: false });
    if (functionality) {
      dispatch({ type: 'FUNCTIONALITY::GET_CUSTOMIZATION_SUCCESS', res: { code: 200, data: functionality } });
    }
    if (signed) {
      dispatch({ type: 'VIDEO_MEETING::RESOLVE_LOAD_CONSENT_HISTORY', signedConsentList: [{ id: '1' }] as never });
    }
    load();
  });
  await settle();
  return { ...pages, selected: () => app.store.getState().measureForm.vitalGroup?.name };
}

const press = async (testID: string) => {
  await settle(1000);
  fireEvent.press(screen.getByTestId(testID));
  await settle(100);
};

beforeEach(() => startClock(new Date(2025, 5, 4, 12).getTime()));
afterEach(() => jest.useRealTimers());

const NOT_SIGNED = "Sorry, you can't take vitals measurement yet";
const DISCHARGED = 'Sorry, the function is currently unavailable';
const BY_HAND = { manualInputEnabledTaskTypes: ['BP'] };

test.each<[string, Care, string]>([
  ['without a signature', { signed: false, program: BY_HAND }, NOT_SIGNED],
  ['discharged, without a signature', { signed: false, program: { status: 'DISCHARGED' } }, NOT_SIGNED],
  ['discharged', { program: { status: 'DISCHARGED' } }, DISCHARGED],
])('%s nothing is measured, and the patient is told why', async (_case, care, notice) => {
  const { front } = await openHome(care);
  await press('ID_HOME_START_BP');
  screen.getByText(notice);
  expect(front()).toBe('Home');
});

test.each<[string, Care, string]>([
  ['by hand where the programme says so', { program: BY_HAND }, 'MeasurementManualBp'],
  ['with a device otherwise, once they have one', { program: { manualInputEnable: true } }, 'AddDevice'],
  [
    'also without a signature, for a patient on their own',
    {
      signed: false,
      functionality: { patientClinicStatus: 'CLINIC_TERMINATED_AGREEMENT_SIGNED' as never },
      program: { ...BY_HAND, status: 'DISCHARGED' },
    },
    'MeasurementManualBp',
  ],
])('a reading is taken %s', async (_case, care, route) => {
  const { front } = await openHome(care);
  await press('ID_HOME_START_BP');
  expect(front()).toBe(route);
});

test.each([
  ['DEXCOM', null, 'CGMConnect'],
  ['DEXCOM', { tokenStatus: 'EXPIRED' }, 'CGMConnect'],
  ['DEXCOM', { tokenStatus: 'VALID' }, 'CGMMeasurementList'],
  ['DEXCOM', {}, 'CGMMeasurementList'],
  ['FREESTYLELIBRE', null, 'CGMMeasurementList'],
])('a sensor of %s whose link is %j opens %s', async (cgmBrand, dexcomToken, route) => {
  const { front, backend } = await openHome();
  const [patient] = backend.services.patients;
  Object.assign(cgmOf(patient), { isCGMEnabled: true, cgmBrand });
  Object.assign(customizationOf(patient), { dexcomToken });
  refreshCgmStats();
  await settle();
  await press('ID_HOME_START_CGM');
  expect(front()).toBe(route);
});

test('the button beside the one in front comes to the front first', async () => {
  const { front, selected } = await openHome({ program: { manualInputEnabledTaskTypes: ['HS'] } });
  await press('ID_HOME_START_HS');
  expect([front(), selected()]).toEqual(['Home', 'BP']);
});

describe('the layouts', () => {
  const HEADING = 'Here is your monitoring schedule';
  const shown = () =>
    [/^Afternoon, /, HEADING, 'Today', 'Weekly Routine'].map((text) => screen.queryAllByText(text).length);

  test.each<[string, Care, number[]]>([
    ['main', {}, [1, 1, 1, 2]],
    ['main, discharged', { program: { status: 'DISCHARGED' } }, [1, 0, 1, 1]],
    ['main, on their own', { functionality: { patientClinicStatus: 'CLINIC_TERMINATED' as never } }, [1, 0, 1, 2]],
    ['their own, with tasks', { functionality: { customized: true, vitalTasks: true } }, [1, 0, 1, 2]],
    ['their own, without tasks', { functionality: { customized: true, vitalTasks: false } }, [0, 0, 0, 0]],
  ])('%s', async (_case, care, counts) => {
    await openHome(care);
    expect(shown()).toEqual(counts);
    screen.getByTestId('ID_HOME_START_BP');
  });
});

const order = () => screen.getAllByTestId(/^ID_HOME_TASK_/).map(({ props }) => props.testID.slice(-2));

test('a goal opens with what is left to do and starts a reading', async () => {
  const { front, app } = await openHome({ program: BY_HAND });
  act(() => take(app, reading('BP', Date.now() / 1000 - 60)));
  await press('ID_HOME_TASK_BP');
  screen.getByText('1/2');
  await press('ID_POPUP_MEASURE_NOW');
  expect(front()).toBe('MeasurementManualBp');
  act(() => goBack());
  await settle();
  expect(screen.queryByText('1/2')).toBeNull();
});

test('a goal just reached is celebrated in its place, then moves to the end', async () => {
  const { app, dispatch } = await openHome();
  const now = Date.now() / 1000;
  act(() => take(app, reading('HS', now - 14 * 86_400)));
  expect(order()).toEqual(['BP', 'HS', 'TM']);

  await act(async () => dispatch(measureWithManual('HS')));
  await settle();
  act(() => take(app, reading('HS', now)));
  await act(async () => dispatch(backToHomePage('HS')));
  await settle(500);
  expect(order()).toEqual(['BP', 'HS', 'TM']);
  await settle(2000);
  expect(order()).toEqual(['BP', 'TM', 'HS']);
});

test('goals are those of today, also when the app ended in the middle of the last celebration', async () => {
  const { app, dispatch } = await openHome();
  const now = Date.now() / 1000;
  act(() => take(app, reading('HS', now - 14 * 86_400)));
  await act(async () => dispatch(measureWithManual('HS')));
  await settle();
  act(() => take(app, reading('HS', now)));
  await act(async () => dispatch(backToHomePage('HS')));
  await settle(1500);
  const payload = app.store.getState();
  expect(payload.tasks.currentTask).toMatchObject({ animating: false });
  await act(async () => dispatch({ type: 'persist/REHYDRATE', payload }));
  await settle();
  expect(order()).toEqual(['BP', 'TM', 'HS']);
});

test('a layout without goals asks for the recheck after a first reading, too', async () => {
  const { app, dispatch } = await openHome({ functionality: { customized: true, vitalTasks: false } });
  act(() => take(app, reading('BP', Date.now() / 1000)));
  act(() => dispatch({ type: 'NOTIFICATIONS::SET_TIMER_BP', expiresAt: Date.now() + 2000, totalTime: 300_000 }));
  await act(async () => dispatch(backToHomePage('BP')));
  await settle(3000);
  screen.getByText('Measure Now');
});

test('a video visit that is cancelled, or moved to now, is not announced for its old time', async () => {
  const { dispatch } = await openHome();
  const visit = (id: string, category: 'VIRTUAL' | 'INCLINIC', hours: number) =>
    ({ id, category, appointmentAt: Date.now() + hours * 3_600_000, checkoutAt: null }) as Appointment;
  const atTheClinic = visit('2', 'INCLINIC', 4);
  const load = async (...appointments: Appointment[]) => {
    act(() => dispatch({ type: 'CARE_PLAN::RESOLVE_LOAD_APPOINTMENTS', appointments }));
    await settle();
  };
  await load(visit('1', 'VIRTUAL', 2), atTheClinic);
  expect(pendingNotifications.size).toBe(1);
  await load(atTheClinic);
  expect(pendingNotifications.size).toBe(0);
  await load(visit('1', 'VIRTUAL', 2));
  expect(pendingNotifications.size).toBe(1);
  await load(visit('1', 'VIRTUAL', 0.05));
  expect(pendingNotifications.size).toBe(0);
});

test('a recheck that falls due on another page is asked for on the way back', async () => {
  const { dispatch, front } = await openHome({ program: BY_HAND });
  act(() => dispatch({ type: 'NOTIFICATIONS::SET_TIMER_BP', expiresAt: Date.now() + 2000, totalTime: 300_000 }));
  await act(async () => navigate({ routeName: 'MeasurementManualHs', params: { vitalName: 'HS' } }));
  await settle(3000);
  expect(screen.queryByText('Measure Now')).toBeNull();
  act(() => goBack());
  await settle();
  await tap('Measure Now');
  await settle();
  expect(front()).toBe('MeasurementManualBp');
});

test('a recheck that the phone has announced behind other apps is asked for in the app alone from then on', async () => {
  resetAppState();
  shownNotifications.clear();
  const { dispatch } = await openHome();
  act(() => dispatch({ type: 'APP::MOUNT' }));
  act(() => dispatch({ type: 'NOTIFICATIONS::SET_TIMER_BP', expiresAt: Date.now() + 2000, totalTime: 300_000 }));
  act(() => changeAppState('background'));
  await settle(3000);
  expect(shownNotifications.size).toBe(1);
  act(() => changeAppState('active'));
  await settle();
  screen.getByText('Measure Now');
  expect(shownNotifications.size).toBe(0);
});
