import { readStepsFormLocal } from '#/features/exercise/steps';
import { dayjs } from '#/i18n/dates';
import { delay } from '#/lib/utilities';
import { Fitness } from '#/platform/fitness';
import { goalsOf } from '../../../local-backend/domains/programmes';
import { readingsOf } from '../../../local-backend/readings';
import type { Strand } from './history';

/** Both patients track their steps. In the end the back end has each one's last count, once, and no earlier day. */
export const steps: Strand = (world) => {
  // Far apart, so that a count tells whose it is.
  const counts = new Map(world.patients.map(({ username }, index) => [username, 1000 + 50_000 * index]));
  for (const patient of world.patients) {
    goalsOf(patient).push({ target: 14_000, activated: true, changedAt: Date.now() });
    const { list } = readingsOf(patient);
    list.splice(0, list.length, ...list.filter(({ type }) => type !== 'EXERCISE'));
  }

  Fitness.isAuthorized = async () => true;
  Fitness.getSteps = async ({ startDate, endDate }) => {
    const quantity = counts.get(world.state.auth.user.username ?? '') ?? 0;
    await delay(world.chance.pick([0, 5, 300]));
    return Array.from({ length: dayjs(endDate).diff(startDate, 'day') + 1 }, (_, index) => {
      const day = dayjs(startDate).add(index, 'day');
      return { startDate: day.valueOf(), endDate: day.add(1, 'day').valueOf(), quantity };
    });
  };

  function walk() {
    const username = world.patient?.username ?? '';
    counts.set(username, (counts.get(username) ?? 0) + 100);
    void world.dispatch(readStepsFormLocal());
    return counts.get(username);
  }

  return {
    paths: world.isHV ? ['/measurement'] : ['EXERCISE'],
    keys: ['exercise'],
    moves: [{ name: 'walk', weight: 6, isPossible: () => Boolean(world.patient), play: walk }],
    check: () =>
      world.patients.flatMap((patient) => {
        const days = readingsOf(patient).newestFirst('EXERCISE');
        const held = days.map((day) => day.steps?.value).join();
        const walked = counts.get(patient.username);
        return held === String(walked) ? [] : `${patient.username} walked ${walked} steps; the clinic has [${held}]`;
      }),
  };
};
