import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { AccessibilityInfo, ScrollView } from 'react-native';
import type { Appointment } from '#/api/parsers/visitParsers';
import { loadPrograms } from '#/features/carePlan/carePlanSlice';
import { translator } from '#/i18n/translator';
import * as navService from '#/navigation/navService';
import type { ScreenProps } from '#/navigation/screenProps';
import { shownAlerts } from '#/platform/doubles/alert';
import { putFile } from '#/platform/doubles/files';
import * as converter from '#/platform/doubles/htmlToPdf';
import { NativeUtils } from '#/platform/nativeUtils';
import * as os from '#/platform/os';
import { HomeStateProvider, useHomeState } from '#/screens/home/homeState';
import { renderIn } from '#/testing/AppFrame';
import { setOnline } from '#/testing/measurementsTesting';
import { signedInApp } from '#/testing/signedInApp';
import { prescriptionsOf, takingLogOf } from '../../../local-backend/domains/medications';
import { feetAndInches, HealthRecordsScreen, pounds } from './HealthRecordsScreen';
import { MyCarePlanScreen } from './MyCarePlanScreen';
import { getFormattedDate } from './medications/doseDates';
import { MedicationsScreen } from './medications/MedicationsScreen';
import { ScheduleVitalsTab } from './schedule/ScheduleVitalsTab';
import { writtenClinicNumber } from './visits/SupportCallDialog';
import { useVisitFollowUp } from './visits/useVisitFollowUp';
import { VisitCard } from './visits/VisitCard';
import { VideoAppointmentPop } from './visits/visitPopups';

jest.mock('react-native-safe-area-context', () => require('react-native-safe-area-context/jest/mock').default);

const NOON = new Date(2026, 5, 9, 12).getTime();
const MINUTE = 60_000;

function show(page: ReactElement, isHV = true, stored: Parameters<typeof signedInApp>[2] = {}, username = 'maria') {
  const { app, ...others } = signedInApp(isHV, username, { netInfo: { isConnected: true }, ...stored });
  renderIn(app, page);
  const send = (action: Parameters<typeof app.store.dispatch>[0]) => act(async () => void app.store.dispatch(action));
  return { app, send, dispatch: app.store.dispatch, getState: app.store.getState, ...others };
}

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

beforeAll(() => translator.start());
beforeEach(() => {
  jest.useFakeTimers({ now: NOON });
  jest.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

function Home() {
  useVisitFollowUp();
  return (
    <>
      <VisitCard />
      {useHomeState().showAppointmentPop && <VideoAppointmentPop />}
    </>
  );
}

describe('the visit on the home page', () => {
  async function withVisit(timeLeft: number, details: Partial<Appointment> = {}, stored = {}) {
    const home = show(
      <HomeStateProvider>
        <Home />
      </HomeStateProvider>,
      false,
      stored,
    );
    const list = (...appointments: Appointment[]) =>
      home.send({ type: 'CARE_PLAN::RESOLVE_LOAD_APPOINTMENTS', appointments });
    const visit = { id: 'v', appointmentAt: NOON + timeLeft, category: 'VIRTUAL', checkinAt: null, checkoutAt: null };
    await list({ ...visit, ...details });
    return { ...home, list };
  }

  test.each([
    [5 * MINUTE + 1000, 'VIRTUAL', false],
    [5 * MINUTE, 'VIRTUAL', true],
    [-15 * MINUTE + 1000, 'VIRTUAL', true],
    [-15 * MINUTE, 'VIRTUAL', false],
    [0, 'PHONE', false],
  ])('%i ms before a %s visit a prompt raises the pop-up: %s', async (timeLeft, category, isRaised) => {
    const { send } = await withVisit(timeLeft, { category });
    await send({ type: 'VIDEO_MEETING::PROMPT_APPOINTMENT_POP', prompt: true });
    expect(screen.queryByText('It’s time for your appointment') !== null).toBe(isRaised);
  });

  test('the card follows the clock, and the reminder goes with a cancelled visit', async () => {
    const { getState, list } = await withVisit(6 * MINUTE);
    expect(getState().notifications.scheduledNotifications).toMatchObject([{ expiresAt: NOON + MINUTE }]);
    await pass(2.5 * MINUTE);
    screen.getByText('12:06 PM, in 4 mins');
    jest.setSystemTime(NOON + 21 * MINUTE);
    await pass(1000);
    screen.getByText('Your visit is expired');
    await list();
    expect(getState().notifications.scheduledNotifications).toEqual([]);
  });

  test('on Android the button leads back into a meeting, however late it is', async () => {
    jest.spyOn(os, 'isAndroid').mockReturnValue(true);
    const resume = jest.spyOn(NativeUtils, 'resumeOngoingMeeting').mockResolvedValue(null);
    const { send } = await withVisit(-40 * MINUTE);
    await send({ type: 'VIDEO_MEETING::ON_MEETING_STATUS_CHANGED', event: { meetingStatus: 2 } });
    fireEvent.press(screen.getByText('Resume'));
    expect(resume).toHaveBeenCalledTimes(1);
  });

  test('an initial visit leads to its screening: begun, or filed', async () => {
    const navigate = jest.spyOn(navService, 'navigate').mockImplementation(() => {});
    const { send, getState, list } = await withVisit(MINUTE, { type: 'INIT' });
    const candidateQuestions = ['a', 'b', 'c', 'd', 'e'];
    const allFields = { areasOfImprovement: ['OTHERS'], currentQuestion: 'b', candidateQuestions } as object;
    await send({ type: 'SELF_ASSIGNMENT::SET_ALLFILEDS', visitId: 'v', allFields });
    fireEvent.press(screen.getByText('👉 Continue screening (40%)'));
    expect(navigate).toHaveBeenLastCalledWith({
      routeName: 'SelfAssignment',
      params: { visitId: 'v', reviewStatus: 0 },
    });

    const selfEvaluation = { id: 's', evaluations: [{ __typename: 'E', specialistInfo: { __typename: 'S' } }] };
    await list({ ...getState().carePlan.appointments[0], selfEvaluation });
    await pass(1000);
    fireEvent.press(screen.getByText('Review health screening'));
    expect(getState().selfAssignment.assignmentStatus.v.evaluations).toEqual([{ specialistInfo: {} }]);
  });

  test('the invitation to a screening comes once', async () => {
    const navigate = jest.spyOn(navService, 'navigate').mockImplementation(() => {});
    const { send } = await withVisit(60 * MINUTE, { type: 'INIT' });
    await send({ type: 'NAV_SERVICE::ROUTE_CHANGED', routeName: 'Home' });
    fireEvent.press(screen.getByText('Start'));
    expect(navigate).toHaveBeenCalledTimes(1);
    expect(screen.queryByText('Start assessment')).toBeNull();
  });

  test.each([
    ['5550100199', '(555) 010-0199'],
    ['555-01-019', '(555) 010-19'],
    ['+15550100199', '+15550100199'],
  ])('the clinic’s number %s is written %s', (number, written) => {
    expect(writtenClinicNumber(number)).toBe(written);
  });
});

test('the medications come with the network', async () => {
  const { app } = show(<MedicationsScreen />, true, { netInfo: { isConnected: false } });
  screen.getByText('No Medications');
  act(() => setOnline(app, true));
  await pass(100);
  screen.getByText('Metformin');
});

async function withDueDoses() {
  const page = show(<MedicationsScreen />);
  const { send, patient } = page;
  const doses = prescriptionsOf(patient).map(({ id, name, dosage, type }) => ({
    medicationId: id,
    medicationName: name,
    dosage,
    type,
    medicationTypes: [],
    scheduledTs: NOON,
  }));
  await send({ type: 'NOTIFICATIONS::SAVE_MEDICATION_REMINDER_LIST', payload: { [NOON]: doses } });
  await send({ type: 'NOTIFICATIONS::SHOW_LOG_MEDICATION_POPUP' });
  return page;
}

test('a dose that was skipped is not taken, though a busy phone hears both answers at once', async () => {
  const { patient } = await withDueDoses();
  act(() => {
    fireEvent.press(screen.getAllByText('Skipped')[0]);
    fireEvent.press(screen.getByText('Log All as Taken'));
  });
  await pass(1000);
  expect(takingLogOf(patient).map(({ status }) => status)).toEqual(['Skipped', 'Taken', 'Taken']);
});

test('while the back end is slow, no dose gets a second answer, and the patient hears when all are logged', async () => {
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions').mockReset();
  const { backend, patient } = await withDueDoses();
  backend.faults.add({ kind: 'delay', path: 'taking-log', milliseconds: 5000 });

  for (const answer of ['Skipped', 'Taken', 'Log All as Taken', 'Log All as Taken']) {
    fireEvent.press(screen.getAllByText(answer)[0]);
    await pass(1000);
  }
  expect(screen.getAllByText('Skipped')).toHaveLength(3);
  // They go out one after the other.
  await pass(7000);
  expect(takingLogOf(patient).map(({ status }) => status)).toEqual(['Skipped', 'Taken', 'Taken']);
  screen.getByText('Medication taking status logged!');
  await pass(1000);
  expect(announce.mock.calls.map(([words]) => words)).toEqual(['Medication taking status logged!']);
});

test.each([
  [String(NOON), 'EL', 'Tuesday, 06/09/2026'],
  [NOON, 'SP', 'Tuesday, 09/06/2026'],
  [NOON, 'CT', '2026年06月09日(Tuesday)'],
  [null, 'EL', 'Invalid date'],
])('the reminder of %j is dated in the order of %s', (time, language, text) => {
  expect(getFormattedDate(time, language)).toBe(text);
});

test.each([
  ['HS', [520]],
  ['BG', []],
  ['Home', []],
])('coming from %s, the guide scrolls past the sections before that vital', async (fromScreen, offsets) => {
  const scrollTo = jest.mocked(ScrollView.prototype.scrollTo).mockClear();
  const { dispatch } = show(<ScheduleVitalsTab fromScreen={fromScreen} />);
  await act(async () => void dispatch(loadPrograms(true)));
  await pass(100);
  for (const [name, height] of Object.entries({ 'Blood Sugar': 400, 'Blood Pressure': 120, Weight: 90 })) {
    fireEvent(screen.getByRole('heading', { name }), 'layout', { nativeEvent: { layout: { height } } });
  }
  await pass(400);
  expect(scrollTo.mock.calls.map(([place]) => Object(place).y)).toEqual(offsets);
});

describe('the care plan’s page', () => {
  const NONE = 'No care plan available at this time';
  const FAILURE = 'Loading failed, tap to refresh';
  const props = { navigation: { setParams: () => {} }, route: {} } as unknown as ScreenProps<'MyCarePlan'>;
  const told = () => [NONE, FAILURE].filter((text) => screen.queryByText(text));

  test.each([
    ['linh', true],
    ['maria', false],
  ])('tells %s that there is no plan, with the product back end %s', async (username, isHV) => {
    show(<MyCarePlanScreen {...props} />, isHV, {}, username);
    await pass(100);
    expect(told()).toEqual([NONE]);
  });

  test('calls no failure an absence, and tries again', async () => {
    const convert = jest.spyOn(converter, 'convert').mockRejectedValueOnce(new Error('The writer can’t be fetched'));
    const { app, backend } = show(<MyCarePlanScreen {...props} />);
    await pass(100);
    expect(told()).toEqual([FAILURE]);

    backend.faults.add({ kind: 'refuse', path: 'care-plan/search', times: 1 });
    fireEvent.press(screen.getByText(FAILURE));
    expect(told()).toEqual([]);
    await pass(100);
    expect(told()).toEqual([FAILURE]);

    act(() => setOnline(app, false));
    fireEvent.press(screen.getByText(FAILURE));
    await pass(100);
    expect(shownAlerts.splice(0)).toMatchObject([{ message: 'Please check your network connection' }]);
    expect(told()).toEqual([FAILURE]);

    act(() => setOnline(app, true));
    putFile('plan.pdf', new TextEncoder().encode('%PDF'));
    convert.mockResolvedValueOnce({ filePath: 'plan.pdf' });
    fireEvent.press(screen.getByText(FAILURE));
    await pass(100);
    screen.getByText('plan.pdf');
  });
});

describe('the health records', () => {
  test('give height and weight in American units', () => {
    const heights = [180, 182].map((value) => feetAndInches({ value, unit: 'cm' }));
    expect([...heights, feetAndInches({ value: 70, unit: 'in' })].join(' ')).toBe('5,11 6,0 --,--');
    expect([pounds({ value: 80, unit: 'kg' }), pounds({ value: 150, unit: 'lb' }), pounds(null)]).toEqual([
      176,
      150,
      '--',
    ]);
  });

  test.each([true, false])('offer the insurance card only without the product back end (%s)', async (isHV) => {
    show(<HealthRecordsScreen />, isHV, { userProfile: { birthday: '1950-03-01' } });
    screen.getByText('Mar 01, 1950');
    expect(screen.queryByText('Upload Insurance Card') === null).toBe(isHV);
    await pass(100);
  });
});
