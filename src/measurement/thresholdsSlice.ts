import { createSelector } from '#/store/createSelector';
import type { AppServices } from '#/store/services';
import type { AppState, Reducer } from '#/store/store';
import { convertThresholds, DEFAULT_THRESHOLDS, rangesOfTasks, type VitalThresholds } from '#/vitals/thresholds';

export type ThresholdsState = VitalThresholds;

export function initThresholds(app: AppServices): Reducer<ThresholdsState> {
  return (state = DEFAULT_THRESHOLDS, action) => {
    switch (action.type) {
      case 'CARE_PLAN::RESOLVE_LOAD_PROGRAMS': {
        // The product back end judges the care plan's ranges itself.
        if (app.store.getState().functionality.isHV) return state;
        const tasks = (action.programs ?? []).flatMap((program) => program.tasks ?? []);
        return { ...state, ...DEFAULT_THRESHOLDS, ...rangesOfTasks(tasks.flatMap((task) => task.threshold ?? [])) };
      }
      case 'APP::LOGOUT_RESET':
        return DEFAULT_THRESHOLDS;
      default:
        return state;
    }
  };
}

export const thresholdsWithConvertedUnitSelector = createSelector(
  [(state: AppState) => state.thresholds, (state: AppState) => state.unitSelection],
  convertThresholds,
);
