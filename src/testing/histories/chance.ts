import { seededRandom } from '../../../local-backend/patients';

/** All that a history leaves to chance. The same seed gives the same history. */
export function chanceOf(seed: number) {
  // Neighbouring seeds would begin alike.
  const random = seededRandom(Math.imul(seed, 0x9e3779b1) >>> 0);
  const between = (least: number, most: number) => least + Math.floor(random() * (most - least + 1));
  return {
    between,
    happens: (probability: number) => random() < probability,
    pick: <T>(options: readonly T[]) => options[between(0, options.length - 1)],
    weighted<T extends { weight: number }>(options: T[]) {
      let left = random() * options.reduce((sum, { weight }) => sum + weight, 0);
      for (const option of options) {
        left -= option.weight;
        if (left < 0) return option;
      }
      return options[0];
    },
  };
}

export type Chance = ReturnType<typeof chanceOf>;
