import { readStepsFormLocal } from '#/features/exercise/steps';
import { dayjs } from '#/i18n/dates';
import { delay } from '#/lib/utilities';
import { Fitness } from '#/platform/fitness';
import { goalsOf } from '../../../local-backend/domains/programmes';
import { readingsOf } from '../../../local-backend/readings';
import type { Strand } from './history';

/** Before any day that a history can reach. */
const FIRST_DAY = '2026-02-26';

/**
 * Both patients track their steps, wherever they are and whatever their phone's clock says. In the end the back end has
 * the last count of each day that they have walked on, once.
 */
export const steps: Strand = (world) => {
  // Far apart, so that a count tells whose it is. Their phones share their counts.
  const walks = new Map(
    world.patients.map(({ username }, index) => [username, { [FIRST_DAY]: 1000 + 50_000 * index }]),
  );
  for (const patient of world.patients) {
    goalsOf(patient).push({ target: 14_000, activated: true, changedAt: Date.now() });
    const store = readingsOf(patient);
    store.list.splice(0, store.list.length, ...store.list.filter(({ type }) => type !== 'EXERCISE'));
    // Phones go on where the back end's days end.
    const value = walks.get(patient.username)?.[FIRST_DAY] ?? 0;
    const date = dayjs(FIRST_DAY).endOf('day').valueOf();
    const timezone = Intl.DateTimeFormat().resolvedOptions().timeZone;
    store.add({ type: 'EXERCISE', date, timezone, steps: { value, unit: 'step' }, details: [], manualInput: false });
  }
  const walksOf = (username = ''): Record<string, number> => walks.get(username) ?? {};

  Fitness.isAuthorized = async () => true;
  Fitness.getSteps = async ({ startDate, endDate }) => {
    const walked = walksOf(world.state.auth.user.username);
    await delay(world.chance.pick([0, 5, 300]));
    return Array.from({ length: dayjs(endDate).diff(startDate, 'day') + 1 }, (_, index) => {
      const day = dayjs(startDate).add(index, 'day');
      const quantity = walked[day.format('YYYY-MM-DD')] ?? 0;
      return { startDate: day.valueOf(), endDate: day.add(1, 'day').valueOf(), quantity };
    });
  };

  function walk() {
    const walked = walksOf(world.patient?.username);
    const today = dayjs().format('YYYY-MM-DD');
    walked[today] = (walked[today] ?? walked[FIRST_DAY]) + 100;
    void world.dispatch(readStepsFormLocal());
    return `${today} ${walked[today]}`;
  }

  const inOrder = (days: [string, unknown][]) =>
    days
      .map((day) => day.join(': '))
      .sort()
      .join(', ');

  return {
    paths: world.isHV ? ['/measurement'] : ['EXERCISE'],
    keys: ['exercise'],
    moves: [
      {
        name: 'walk',
        weight: 6,
        // A day that the clock brings back is read only by a phone that knows of it.
        isPossible: () => Boolean(world.patient) && !(world.mayHaveForgotten && world.clock.ahead < 0),
        play: walk,
      },
    ],
    check: () =>
      world.patients.flatMap((patient) => {
        const held = readingsOf(patient)
          .newestFirst('EXERCISE')
          .filter((day) => day.steps?.value)
          .map((day): [string, unknown] => [dayjs(day.date).tz(day.timezone).format('YYYY-MM-DD'), day.steps?.value]);
        const walked = walksOf(patient.username);
        world.count('days with steps', held.length);
        return inOrder(held) === inOrder(Object.entries(walked))
          ? []
          : `${patient.username} walked ${inOrder(Object.entries(walked))}; the clinic has ${inOrder(held)}`;
      }),
  };
};
