import { Platform } from 'react-native';
import type { ProgramTask } from '#/api/records/programRecords';
import { abandonOpenRequests } from '#/api/transport/openRequests';
import { SafeAlert } from '#/components/dialogs/SafeAlert';
import { loadPrograms } from '#/features/carePlan/carePlanSlice';
import { dayjs } from '#/i18n/dates';
import { requestedPermissions, resetPermissions, setPermission } from '#/platform/doubles/permissions';
import { Fitness, type FitnessSample, READ_STEPS } from '#/platform/fitness';
import { playScene } from '#/platform/simulator/stage';
import type { AppState, Thunk } from '#/store/store';
import { settled } from '#/testing/localBackend';
import { onlineApp, reconnect, restarted } from '#/testing/logsTesting';
import { setOnline } from '#/testing/measurementsTesting';
import { moveTo } from '#/testing/timeZone';
import { readingsOf } from '../../../local-backend/readings';
import { connectHealthPlatform } from './connectHealthPlatform';
import { stepsSelector, todayStepSelector } from './exerciseSelectors';
import { stepsKey } from './exerciseState';
import { loadStepsFormServer, readStepsFormLocal } from './steps';
import { withBackEndCounts, withPhoneCounts, withUploaded } from './stepsMerging';
import { activateExerciseFeature, submitStepsGoal } from './walkingGoal';

const onDay = (day: number) => jest.setSystemTime(new Date(2026, 2, day, 15));

async function walker(username: string, isHV = true) {
  const { app, backend, patient } = onlineApp(isHV, username);
  const run = async (work: Thunk<unknown>) => {
    app.store.dispatch(work);
    await settled();
  };
  const held = () => readingsOf(patient).list.filter(({ type }) => type === 'EXERCISE');
  held();
  await run(loadPrograms(true));
  return { app, backend, run, held, days: () => held().map(({ date }) => dayjs(date).date()) };
}

beforeEach(async () => {
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate', 'setTimeout', 'clearTimeout'] });
  jest.spyOn(console, 'log').mockImplementation(() => {});
  onDay(1);
  playScene({});
  await Fitness.requestPermissions(READ_STEPS);
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

describe.each([true, false])('consent (product back end: %s)', (isHV) => {
  test('only days with tracking on are sent, each once, through a failed read and the change of clocks', async () => {
    const { app, run, days } = await walker('james', isHV);
    onDay(6);
    playScene('steps: counting fails');
    await run(activateExerciseFeature(true));
    await run(loadPrograms(true));
    playScene({});
    onDay(9);
    await run(readStepsFormLocal());
    expect(days()).toEqual([6, 7, 8, 9]);

    onDay(10);
    await run(activateExerciseFeature(false));
    onDay(15);
    await run(loadPrograms(true));
    await run(readStepsFormLocal());
    expect(app.store.getState().exercise.featureEnabled).toBe(false);

    onDay(20);
    await run(activateExerciseFeature(true));
    expect(days()).toEqual([6, 7, 8, 9, 10, 20]);
  });

  test('days that could not be read come after switching off and on again, but not those in between', async () => {
    const { app, run, days } = await walker('james', isHV);
    await run(activateExerciseFeature(true));
    playScene('steps: refused');
    onDay(3);
    await run(activateExerciseFeature(false));

    onDay(6);
    playScene({});
    await connectHealthPlatform();
    const next = restarted(app, 'exercise', 'carePlan');
    setOnline(next, true);
    next.store.dispatch(activateExerciseFeature(true));
    await settled();
    expect(days()).toEqual([1, 2, 3, 6]);
    expect(next.store.getState().exercise.unread).toEqual([]);
  });

  test('an activation that is refused, or not answered before a kill, reads nothing', async () => {
    const { app, backend, run, days } = await walker('james', isHV);
    backend.faults.add({ kind: 'refuse', path: isHV ? 'exercise-goal' : 'editEnrolledProgram' });
    const activating = app.store.dispatch(activateExerciseFeature(true));
    const killed = { ...app, store: { ...app.store, getState: jest.fn().mockReturnValue(app.store.getState()) } };
    await run(readStepsFormLocal());
    expect([await activating, app.store.getState().exercise.featureEnabled, days()]).toEqual([false, false, []]);
    expect(restarted(killed, 'exercise').store.getState().exercise.featureEnabled).toBe(false);
  });

  test('a new phone goes on where the back end’s days end, and doubles none of them', async () => {
    const { app, run, held } = await walker('walter', isHV);
    const dates = held().map(({ date }) => stepsKey(date));
    expect(dates.at(-1)).toBe('03/01/2026');
    expect(new Set(dates).size).toBe(dates.length);
    // The back end lacks some earlier days; the phone's counts of those stay on the phone.
    expect(dates.length).toBeLessThan(180);
    await run(readStepsFormLocal());
    expect(stepsSelector(app.store.getState())).toHaveLength(dates.length);
  });
});

describe.each([true, false])('the walking goal (product back end: %s)', (isHV) => {
  const week = ({ exercise }: AppState) => exercise.goal.quantity / 7;

  test.each(['off line', 'refused'])('%s, the old one comes back with a word', async (trouble) => {
    const alert = jest.spyOn(SafeAlert, 'alert').mockImplementation(() => {});
    const { app, backend, run } = await walker('walter', isHV);
    const before = week(app.store.getState());
    if (trouble === 'refused')
      backend.faults.add({ kind: 'refuse', path: isHV ? 'exercise-goal' : 'editEnrolledProgram' });
    else setOnline(app, false);
    app.store.dispatch(submitStepsGoal(9000, 'WEEKLY', true));
    await settled();
    expect([week(app.store.getState()), alert.mock.calls.length]).toEqual([before, 1]);
    backend.faults.clear();
    setOnline(app, true);
    await run(loadPrograms(true));
    expect(week(app.store.getState())).toBe(before);
  });

  test('a second change during the first one is sent too', async () => {
    const { app, backend, run } = await walker('walter', isHV);
    const release = backend.faults.hold(isHV ? 'exercise-goal' : 'editEnrolledProgram');
    app.store.dispatch(submitStepsGoal(9000, 'WEEKLY', true));
    await settled();
    app.store.dispatch(submitStepsGoal(9500, 'WEEKLY', true));
    release();
    await settled();
    await run(loadPrograms(true));
    expect(week(app.store.getState())).toBe(9500);
  });
});

test('an older programme without an exercise task gets one, though the answer to its making is lost', async () => {
  const { app, run } = await walker('james', false);
  const program = app.api!.program;
  const { programs } = await program.fetchPrograms();
  const tasks: ProgramTask[] = [];
  jest.spyOn(program, 'fetchPrograms').mockImplementation(async () => ({ programs: [{ ...programs[0], tasks }] }));
  jest.spyOn(program, 'editEnrolledProgram').mockImplementation(async (_, task) => {
    const held = tasks.findIndex(({ id }) => id === task.id);
    if (held < 0) tasks.push({ ...task, id: `task ${tasks.length}` });
    else tasks[held] = task;
    if (tasks.length === 1) throw new TypeError('Network request failed');
  });
  await run(loadPrograms(true));
  for (const activate of [true, false, true]) await run(activateExerciseFeature(activate));
  expect(tasks).toMatchObject([{ id: 'task 0', activated: true }]);
});

describe.each([
  [true, 'this'],
  [false, 'this'],
  [true, 'an older'],
])('on a journey (product back end: %s, %s version until the flight)', (isHV, version) => {
  const [HONOLULU, LOS_ANGELES, SYDNEY] = ['Pacific/Honolulu', 'America/Los_Angeles', 'Australia/Sydney'];
  afterEach(() => moveTo(LOS_ANGELES));

  test.each([
    // Clocks go forward in Los Angeles on the 8th of March, and back in Sydney on the 5th of April.
    ['east', HONOLULU, '2026-03-09T20:00', LOS_ANGELES, '2026-03-10T15:00'],
    ['east, through the change of clocks', HONOLULU, '2026-03-07T20:00', LOS_ANGELES, '2026-03-08T15:00'],
    ['west', LOS_ANGELES, '2026-03-09T20:00', HONOLULU, '2026-03-10T15:00'],
    ['west over the date line', LOS_ANGELES, '2026-03-09T20:00', SYDNEY, '2026-03-11T08:00'],
    ['east over the date line', SYDNEY, '2026-04-05T10:00', LOS_ANGELES, '2026-04-04T18:00'],
  ])('%s each day keeps its steps, at the clinic and in the history', async (_, home, before, abroad, after) => {
    moveTo(home);
    jest.setSystemTime(
      dayjs(before)
        .subtract(version === 'this' ? 0 : 1, 'day')
        .toDate(),
    );
    const { app, held, run: runAtHome } = await walker('james', isHV);
    await runAtHome(activateExerciseFeature(true));
    jest.setSystemTime(new Date(before));

    const walked: Record<string, number> = {};
    jest.spyOn(Fitness, 'getSteps').mockImplementation(async ({ startDate, endDate }) => {
      const days: FitnessSample[] = [];
      for (let day = dayjs(startDate); day.valueOf() <= endDate; day = day.add(1, 'day').startOf('day')) {
        const [start, end] = [day.valueOf(), day.add(1, 'day').startOf('day').valueOf()];
        days.push({ startDate: start, endDate: end, quantity: walked[stepsKey(start)] ?? 0 });
      }
      return days;
    });
    const walk = (steps: number) => {
      walked[stepsKey(Date.now())] = (walked[stepsKey(Date.now())] ?? 0) + steps;
    };
    walk(80_000);
    await runAtHome(readStepsFormLocal());
    walk(500);

    moveTo(abroad);
    jest.setSystemTime(new Date(after));
    if (version === 'an older') delete app.store.getState().exercise.lastReadDay;
    const phone = restarted(app, 'exercise', 'carePlan');
    const { store } = phone;
    const run = async (work: Thunk<unknown>) => {
      store.dispatch(work);
      await settled();
    };
    setOnline(phone, true);
    await run(loadStepsFormServer());
    walk(30_000);
    await run(readStepsFormLocal());
    expect(todayStepSelector(store.getState())).toMatchObject({ value: 30_000, synced: true });
    await run(loadStepsFormServer());
    jest.setSystemTime(Date.now() + 86_400_000);
    walk(40_000);
    await run(readStepsFormLocal());
    await run(loadStepsFormServer());

    // The simulator has counted a few steps of the first day by itself.
    const atTheClinic = held().flatMap(({ date, timezone, steps }) =>
      Number(steps?.value) > 10_000 ? [[dayjs(date).tz(timezone).format('MM/DD/YYYY'), steps?.value]] : [],
    );
    expect(Object.fromEntries(atTheClinic)).toEqual(walked);
    expect(atTheClinic).toHaveLength(Object.keys(walked).length);
    const rows = stepsSelector(store.getState()).filter(({ value }) => value.length > 5);
    expect(rows.map(({ measuredAt }) => stepsKey(measuredAt))).toEqual(Object.keys(walked).sort().reverse());
  });
});

test('steps still come in on the day before the last read one, when a flight east has brought it back', async () => {
  const { run, held } = await walker('james');
  await run(activateExerciseFeature(true));
  const counts: Record<string, number> = { '03/04/2026': 100, '03/05/2026': 50 };
  jest.spyOn(Fitness, 'getSteps').mockImplementation(async ({ startDate, endDate }) => {
    const days = Array.from({ length: dayjs(endDate).diff(startDate, 'day') + 1 }, (_, index) =>
      dayjs(startDate).add(index, 'day'),
    );
    return days.map((day) => ({
      startDate: day.valueOf(),
      endDate: day.add(1, 'day').valueOf(),
      quantity: counts[stepsKey(day.valueOf())] ?? 0,
    }));
  });
  onDay(5);
  await run(readStepsFormLocal());
  counts['03/04/2026'] = 900;
  await run(readStepsFormLocal());
  expect(held().flatMap(({ date, steps }) => (dayjs(date).date() === 4 ? steps?.value : []))).toEqual([900]);
});

test('steps that come after their patient has left are nobody else’s', async () => {
  const { app, run } = await walker('james');
  await run(activateExerciseFeature(true));
  let tell = (_: FitnessSample[]) => {};
  jest.spyOn(Fitness, 'getSteps').mockReturnValue(new Promise((resolve) => (tell = resolve)));
  await run(readStepsFormLocal());
  abandonOpenRequests();
  app.store.dispatch({ type: 'APP::LOGOUT_RESET' });
  tell([{ startDate: Date.now(), endDate: Date.now(), quantity: 5000 }]);
  await settled();
  expect(app.store.getState().exercise.steps).toEqual({});
});

test('a day that was read twice offline is sent, and a lost answer does not double it', async () => {
  const { app, backend, run, held } = await walker('james');
  await run(activateExerciseFeature(true));
  setOnline(app, false);
  onDay(2);
  await run(readStepsFormLocal());
  await run(readStepsFormLocal());
  backend.faults.add({ kind: 'lose-answer', path: 'hv/measurement', times: 3 });
  for (let round = 0; round < 4; round += 1) await run(() => reconnect(app));
  const counted = await Fitness.getSteps({ startDate: new Date(2026, 2, 1).getTime(), endDate: Date.now() });
  expect(held().map(({ steps }) => steps?.value)).toEqual(counted.map(({ quantity }) => quantity));
});

describe('merging', () => {
  const [startDate, endDate] = [new Date(2026, 2, 1).getTime(), new Date(2026, 2, 2).getTime()];
  const read = (quantity: number, held = {}) => withPhoneCounts(held, [{ startDate, endDate, quantity }]);
  const DAY = '03/01/2026';

  test.each([
    [6000, { id: 'a', value: 8000, synced: false }],
    [9000, { id: 'a', value: 9000, synced: true }],
  ])('8000 steps on the phone and %i at the back end', (value, day) => {
    const record = { id: 'a', resultId: 'a', value, measuredAt: startDate + 5000 };
    expect(withBackEndCounts(read(8000), [record])).toMatchObject({ [DAY]: day });
  });

  test.each([
    ['named the wrong zone', 'America/Los_Angeles', {}, {}],
    ['filed the day under the next one, too', 'Pacific/Honolulu', { startTime: 5, endTime: 5 }, {}],
    [
      'gave the next day’s steps to it',
      'Pacific/Honolulu',
      { startTime: 5, endTime: 9 },
      { '03/10/2026': { value: 9000, synced: false, startTime: 5, endTime: 9 } },
    ],
  ])('an older version on a journey %s', (_, timezone, times, next) => {
    const day = { id: 'a', resultId: 'a', synced: true, startTime: 1, endTime: 2 };
    const held = {
      '03/09/2026': { ...day, value: 8000 },
      ...('startTime' in times && { '03/10/2026': { ...day, ...times, value: 9000 } }),
    } as unknown as Parameters<typeof withBackEndCounts>[0];
    const measuredAt = Date.parse('2026-03-09T23:59:59-10:00');
    const days = withBackEndCounts(held, [{ id: 'a', resultId: 'a', value: 8000, measuredAt, timezone }]);
    expect(days).toEqual({ '03/09/2026': held['03/09/2026'], ...next });
  });

  test.each([
    [8000, true],
    [8001, false],
  ])('of 8000 steps at the back end and %i on the phone, nothing is left to send: %s', (counted, synced) => {
    const held = { [DAY]: { ...read(8000)[DAY], id: 'a', synced: true } };
    expect(read(counted, held)).toMatchObject({ [DAY]: { id: 'a', value: counted, synced } });
  });

  test('steps counted during an upload are still to be sent', () => {
    const sent = read(100);
    expect(withUploaded(read(150, sent), DAY, 'a', sent[DAY])[DAY]).toMatchObject({ id: 'a', synced: false });
  });
});

describe('on Android', () => {
  const comeBack: Thunk<unknown> = (dispatch) => dispatch({ type: 'APP_STATE::APP_CAME_TO_FOREGROUND' });

  function onAndroid(version: number) {
    jest.replaceProperty(Platform, 'OS', 'android');
    jest.spyOn(Platform, 'Version', 'get').mockReturnValue(version);
    jest.spyOn(console, 'warn').mockImplementation(() => {});
    resetPermissions();
  }

  test.each([
    [29, 'denied', false, ['activityRecognition']],
    [29, 'granted', true, ['activityRecognition']],
    [28, 'denied', true, []],
  ] as const)('level %i with activity recognition %s connects: %s', async (version, answer, connects, asked) => {
    onAndroid(version);
    setPermission('activityRecognition', 'denied', answer);
    expect([await connectHealthPlatform(), requestedPermissions]).toEqual([connects, asked]);
  });

  test('without the phone’s services nothing is read and the report says why, until they are back', async () => {
    const { app, run, days } = await walker('james');
    await run(activateExerciseFeature(true));
    onAndroid(33);
    onDay(2);
    playScene('steps: no health platform');
    await run(comeBack);
    expect([days(), app.store.getState().exercise.exerciseStatus.reason]).toEqual([
      [1],
      'Google fit not available :: 1',
    ]);
    playScene({});
    await run(comeBack);
    expect(days()).toEqual([1, 2]);
  });
});
