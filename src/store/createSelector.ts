import type { AppState } from './store';

export type Input = (state: AppState) => unknown;
export type ValuesOf<I extends Input[]> = { [K in keyof I]: ReturnType<I[K]> };

/**
 * A selector that computes anew only when one of its inputs has changed. Inputs that only say when, such as today's
 * date, stand last and needn't be taken by `compute`.
 */
export function createSelector<I extends Input[], R>(inputs: [...I], compute: (...values: ValuesOf<I>) => R) {
  let last: { values: unknown[]; result: R } | undefined;
  return (state: AppState): R => {
    const values = inputs.map((input) => input(state));
    if (!last || values.some((value, index) => value !== last?.values[index])) {
      last = { values, result: compute(...(values as ValuesOf<I>)) };
    }
    return last.result;
  };
}
