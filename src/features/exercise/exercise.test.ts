import { Platform } from 'react-native';
import { SafeAlert } from '#/components/dialogs/SafeAlert';
import { loadPrograms } from '#/features/carePlan/carePlanSlice';
import { dayjs } from '#/i18n/dates';
import { requestedPermissions, resetPermissions, setPermission } from '#/platform/doubles/permissions';
import { Fitness, READ_STEPS } from '#/platform/fitness';
import { playScene } from '#/platform/simulator/stage';
import type { AppState, Thunk } from '#/store/store';
import { settled } from '#/testing/localBackend';
import { onlineApp, reconnect, restarted } from '#/testing/logsTesting';
import { setOnline } from '#/testing/measurementsTesting';
import { readingsOf } from '../../../local-backend/readings';
import { connectHealthPlatform } from './connectHealthPlatform';
import { stepsSelector } from './exerciseSelectors';
import { dayKey } from './exerciseState';
import { readStepsFormLocal } from './steps';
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
    const dates = held().map(({ date }) => dayKey(date));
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
