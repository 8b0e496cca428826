import * as analytics from '#/analytics/client';
import type { MonitoredVital, ProgramTask } from '#/api/records/programRecords';
import { createTestApp } from '#/testing/testApp';
import type { MeasurementRecord, ReadingGroupName } from '#/vitals/measurementRecord';
import { bgProgramScheduleSelector, tasksProgressesSelector } from './tasksSelectors';
import { checkGoalStatus, dismissTaskDetail, switchCard, toSeeMySchedule, viewTaskDetail } from './tasksSlice';

const program = (tasks: ProgramTask[] = []) => ({ id: '1', tasks, organization: {} });
const vital = (type: string, repeat: string | null = 'WEEKLY', target: number | null = 3): MonitoredVital => ({
  type,
  repeat,
  target,
});

function startApp({ isHV = true, ...stored }: { isHV?: boolean } & Parameters<typeof createTestApp>[0] = {}) {
  const app = createTestApp({ auth: { isLoggedIn: true }, functionality: { isHV }, ...stored });
  const { dispatch, getState } = app.store;
  const load = (vitals: MonitoredVital[], tasks?: ProgramTask[]) =>
    dispatch({ type: 'CARE_PLAN::RESOLVE_LOAD_PROGRAMS', programs: [program(tasks)], addsOn: { vitals } });
  const supported = () => getState().measurements.supportedVitalGroups.map(({ name }) => name);
  const cards = () => tasksProgressesSelector(getState());
  return { app, dispatch, getState, load, supported, cards };
}

let lastId = 0;

/** As a device gives it, some hours ago. */
function reading(name: ReadingGroupName, hoursAgo = 0, details: Partial<MeasurementRecord> = {}): MeasurementRecord {
  lastId += 1;
  return {
    tempId: String(lastId),
    vitalGroup: { name, description: name, vitals: [] },
    vitals: {},
    measuredAt: Date.now() - hoursAgo * 3_600_000,
    meta: {},
    ...details,
  };
}

beforeEach(() => {
  // A Wednesday.
  jest.useFakeTimers({ now: new Date(2025, 5, 4, 12) });
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

describe('the vitals that the patient is offered follow from the programme', () => {
  const meal = { calendar: ['MONDAY'], mealType: 'LUNCH' };
  const task = (type: string, details: Partial<ProgramTask> = {}): ProgramTask => ({
    id: type,
    type,
    activated: true,
    repeat: 'DAILY',
    schedule: [{ target: 1 }],
    ...details,
  });

  test.each<[string, MonitoredVital[], ReadingGroupName[]]>([
    ['every vital', ['TM', 'PO', 'HS', 'BP', 'BG'].map((type) => vital(type)), ['BG', 'BP', 'HS', 'PO', 'TM']],
    ['a vital that is switched off', [{ ...vital('BP'), activated: false }], ['BP']],
    ['an unknown kind', [vital('EXERCISE'), vital('HS')], ['HS']],
    ['none', [], []],
  ])('product back end: %s', (_case, vitals, groups) => {
    const { load, supported } = startApp();
    load(vitals);
    expect(supported()).toEqual(groups);
  });

  test.each<[string, ProgramTask[], ReadingGroupName[]]>([
    ['tasks in any order', [task('TM'), task('BP'), task('BG', { schedule: [meal] })], ['BG', 'BP', 'TM']],
    ['a task that is switched off', [task('BP', { activated: false }), task('HS')], ['HS']],
    ['blood sugar without a meal', [task('BG')], []],
    ['walking', [task('EXERCISE')], []],
  ])('GraphQL back end: %s', (_case, tasks, groups) => {
    const { load, supported } = startApp({ isHV: false });
    load([vital('PO')], tasks);
    expect(supported()).toEqual(groups);
  });

  test('a reply that comes after the sign-out brings no tasks', () => {
    const { load, supported } = startApp({ auth: { isLoggedIn: false } });
    load([vital('BP')]);
    expect(supported()).toEqual([]);
  });
});

test('the schedule of blood sugar', () => {
  const { load, getState, cards } = startApp();
  const schedule = { wed: { beforeBreakfast: true, bedtime: true, overnight: false }, sun: { afterDinner: true } };
  load([{ ...vital('BG', null), templateDetails: { schedule } }]);
  const { WEDNESDAY, SUNDAY, MONDAY } = bgProgramScheduleSelector(getState());
  const isSet = (day: object) => Object.entries(day).flatMap(([period, wanted]) => (wanted ? [period] : []));
  expect([WEDNESDAY, SUNDAY, MONDAY].map(isSet)).toEqual([['BEFORE_BREAKFAST', 'BEDTIME'], ['AFTER_DINNER'], []]);
  expect(cards()).toMatchObject([{ type: 'BG', totalCount: 2, routineName: 'Today' }]);
  jest.setSystemTime(new Date(2025, 5, 5));
  expect(cards()).toEqual([]);
});

describe('the cards', () => {
  test('what is still to be done comes first, daily goals before weekly ones', () => {
    const { load, cards } = startApp({
      exercise: { featureEnabled: true, steps: {} },
      measurements: { TM: { offlineMeasurements: [reading('TM')] } as never },
    });
    load([vital('TM', 'DAILY', 1), vital('HS'), vital('PO', 'DAILY'), vital('BP', 'DAILY'), vital('BP', 'WEEKLY')]);
    expect(cards().map(({ type, completed }) => [type, completed])).toEqual([
      ['BP', false],
      ['PO', false],
      ['HS', false],
      ['EXERCISE', false],
      ['TM', true],
    ]);
  });

  test('each reading counts once, and those typed in never', () => {
    const uploaded = reading('HS');
    const { dispatch, load, cards } = startApp({
      measurements: {
        HS: {
          offlineMeasurements: [uploaded, reading('HS', 1, { meta: { manualInput: true } })],
          measurements: [{ ...uploaded, id: 'a' }],
        } as never,
      },
    });
    const old = reading('HS', 2, { tempId: undefined, id: 'b' });
    const page = { measurements: [old, old], missedMeasurements: [], pageInfo: {}, page: 1 };
    dispatch({ type: 'MEASUREMENTS::RESOLVE_LOAD_MORE', vitalGroupName: 'HS', ...page });
    load([vital('HS')]);
    expect(cards()).toMatchObject([{ completedCount: 2, totalCount: 3, completed: false }]);
  });

  test('a load that has only begun costs them no work', () => {
    const { dispatch, load, cards } = startApp();
    load([vital('HS')]);
    const before = cards();
    dispatch({ type: 'MEASUREMENTS::PROMISE_LOAD_MEASUREMENTS', vitalGroupName: 'HS' });
    expect(cards()).toBe(before);
    dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_MEASUREMENT', measurement: reading('HS') });
    expect(cards()).toMatchObject([{ completedCount: 1 }]);
  });
});

test('a card tells how old its reading is, also when nothing but the time has changed', () => {
  const { load, cards } = startApp({ measurements: { HS: { offlineMeasurements: [reading('HS', 10)] } as never } });
  load([vital('HS', 'WEEKLY', 1)]);
  const told = (hours: number) => {
    jest.setSystemTime(Date.now() + hours * 3_600_000);
    return cards()[0].actionDescription;
  };
  expect([0, 13, 2].map(told)).toEqual(['Goal achieved!', 'Goal achieved!', 'Checked 1 days ago']);
});

describe('a reading is taken', () => {
  /** From the measuring screen to the way home. */
  function measure({ dispatch, getState }: ReturnType<typeof startApp>, taken: MeasurementRecord) {
    const vitalName = taken.vitalGroup.name as ReadingGroupName;
    dispatch({ type: 'MEASURE_FORM::PROMISE_NEW_MEASUREMENT' });
    dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_MEASUREMENT', measurement: taken });
    dispatch({ type: 'MEASURE_FORM::BACK_TO_HOME_PAGE', vitalName });
    const { currentTask, congratsMessage } = getState().tasks;
    return { currentTask, congratsMessage };
  }
  const weeks = 7 * 24;
  const held = (type: ReadingGroupName, ...readings: MeasurementRecord[]) => ({
    measurements: { [type]: { measurements: readings, offlineMeasurements: [] } as never },
  });

  test('the very first one is congratulated, also when it was typed in', () => {
    const home = startApp();
    home.load([vital('BP'), vital('HS')]);
    const typed = reading('HS', 0, { meta: { manualInput: true } });
    expect(measure(home, typed)).toEqual({
      currentTask: null,
      congratsMessage: { type: 'HS', isCurrentUser: false, firstTest: true },
    });
    expect(measure(home, reading('BP')).congratsMessage).toBe(null);
  });

  test('the first goal of a new patient is congratulated', () => {
    const home = startApp(held('HS', reading('HS', 1), reading('HS', 2)));
    home.load([vital('HS')]);
    expect(measure(home, reading('HS'))).toMatchObject({
      currentTask: null,
      congratsMessage: { firstTest: false, congrats: { description: 'First_complete_HS_weekly' } },
    });
    home.dispatch(dismissTaskDetail());
    expect(home.getState().tasks.congratsMessage).toBe(null);
  });

  test('the card of an established patient is animated once, from the cards as they were', () => {
    const track = jest.spyOn(analytics, 'trackWithProperties');
    const goalEvents = () =>
      track.mock.calls.filter(([event]) => event === 'EVENT_GOAL_ACHIEVED').map(([, properties]) => properties);
    const home = startApp(held('HS', reading('HS', 1), reading('HS', 2), reading('HS', 2 * weeks)));
    home.load([vital('HS')]);
    expect(measure(home, reading('HS'))).toEqual({
      currentTask: { type: 'HS', isCurrentUser: true, animating: true },
      congratsMessage: null,
    });
    expect(home.getState().tasks.preTasksProgresses).toMatchObject([{ completedCount: 2, completed: false }]);
    expect(goalEvents()).toEqual([
      expect.objectContaining({ PROPERTIES_TASK_COMPLETE_COUNT: 3, PROPERTIES_EXCEED: false }),
    ]);
    home.dispatch(switchCard());
    expect(measure(home, reading('HS'))).toEqual({ currentTask: null, congratsMessage: null });
    expect(goalEvents()[1]).toMatchObject({ PROPERTIES_TASK_COMPLETE_COUNT: 4, PROPERTIES_EXCEED: true });
  });

  test('the next one ends an animation that is under way, or the cards would stay as they are', () => {
    const home = startApp(held('HS', reading('HS', 2 * weeks)));
    home.load([vital('HS', 'WEEKLY', 1)]);
    expect(measure(home, reading('HS')).currentTask).not.toBeNull();
    home.dispatch({ type: 'MEASURE_FORM::PROMISE_NEW_MEASUREMENT' });
    expect(home.getState().tasks.currentTask).toBeNull();
  });

  test.each([
    ['in its scheduled period', 'BEDTIME', true],
    ['out of schedule', 'AFTER_LUNCH', false],
    ['twice in one period', 'OVERNIGHT', false],
  ] as const)('blood sugar %s', (_case, periodOfTheDay, isCongratulated) => {
    const before = reading('BG', 1, { meta: { periodOfTheDay: 'OVERNIGHT' } });
    const home = startApp(held('BG', before));
    home.load([
      { ...vital('BG', 'SCHEDULED'), templateDetails: { schedule: { wed: { bedtime: true, overnight: true } } } },
    ]);
    const { congratsMessage } = measure(home, reading('BG', 0, { meta: { periodOfTheDay } }));
    expect(congratsMessage !== null).toBe(isCongratulated);
  });

  test('a goal that has come with midnight has no card that could be animated', () => {
    const home = startApp(held('BG', reading('BG', 2 * weeks)));
    home.load([{ ...vital('BG', 'SCHEDULED'), templateDetails: { schedule: { thurs: { overnight: true } } } }]);
    home.dispatch({ type: 'MEASURE_FORM::PROMISE_NEW_MEASUREMENT' });
    jest.setSystemTime(new Date(2025, 5, 5, 0, 1));
    home.dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_MEASUREMENT', measurement: reading('BG') });
    home.dispatch({ type: 'MEASURE_FORM::BACK_TO_HOME_PAGE', vitalName: 'BG' });
    expect(home.cards()).toMatchObject([{ completed: true }]);
    expect(home.getState().tasks.currentTask).toBeNull();
  });

  test('no goal, no event', () => {
    const track = jest.spyOn(analytics, 'trackWithProperties');
    const home = startApp(held('HS', reading('HS')));
    home.dispatch(checkGoalStatus('HS'));
    expect(track).not.toHaveBeenCalled();
  });
});

test('an open card stays open while the patient looks at the schedule, and nowhere else', () => {
  const { app, load, dispatch, getState } = startApp();
  const navigate = jest.fn();
  app.navigation.navigate = navigate;
  load([vital('BP')]);
  dispatch(viewTaskDetail('BP'));
  expect(getState().tasks.popupMessage).toMatchObject({ type: 'BP', onBoading: true, totalCount: 3 });
  dispatch(toSeeMySchedule('BP'));
  expect(navigate).toHaveBeenCalledWith({ routeName: 'Schedule', params: { fromScreen: 'BP' } });
  for (const routeName of ['Schedule', 'Home'] as const) dispatch({ type: 'NAV_SERVICE::ROUTE_CHANGED', routeName });
  expect(getState().tasks.popupMessage).not.toBe(null);
  dispatch({ type: 'NAV_SERVICE::ROUTE_CHANGED', routeName: 'Chat' });
  expect(getState().tasks.popupMessage).toBe(null);
  dispatch(viewTaskDetail('HS'));
  expect(getState().tasks.popupMessage).toBe(null);
});

test('a card that is left open overnight tells of the new day', () => {
  const { load, dispatch, getState } = startApp({
    measurements: { HS: { offlineMeasurements: [reading('HS')] } as never },
  });
  load([vital('HS', 'DAILY', 1)]);
  dispatch(viewTaskDetail('HS'));
  const opened = getState().tasks.popupMessage;
  expect(opened).toMatchObject({ completed: true });
  dispatch({ type: 'APP_STATE::MINUTE_BEGAN' });
  expect(getState().tasks.popupMessage).toBe(opened);
  jest.setSystemTime(new Date(2025, 5, 5, 8));
  dispatch({ type: 'APP_STATE::APP_STATE_CHANGE', appState: 'active' });
  expect(getState().tasks.popupMessage).toMatchObject({ completed: false });
});

test.each(['APP::LOGOUT_RESET', 'APP::SESSION_EXPIRED_RESET'] as const)(
  '%s leaves nothing for the next patient',
  (type) => {
    const { load, dispatch, getState } = startApp();
    const initial = getState().tasks;
    load([vital('BP')]);
    dispatch(viewTaskDetail('BP'));
    dispatch({ type });
    expect(getState().tasks).toEqual(initial);
  },
);
