import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

export type MeasureWithBP7250State = Record<string, never>;

const initialState: MeasureWithBP7250State = {};

export function initMeasureWithBP7250(_app: AppServices): Reducer<MeasureWithBP7250State> {
  return (state = initialState) => state;
}
