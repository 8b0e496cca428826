import { freesQueues } from '#/api/queue/queue';
import type { AppServices } from '#/store/services';
import type { Action, Reducer } from '#/store/store';
import type { ReadingGroupName, VitalGroup } from '#/vitals/measurementRecord';
import {
  VITAL_GROUP_BG,
  VITAL_GROUP_BP,
  VITAL_GROUP_CGM,
  VITAL_GROUP_HS,
  VITAL_GROUP_PO,
  VITAL_GROUP_TM,
} from '#/vitals/vitalGroups';
import { reduceDeviceMemory } from './deviceMemory';
import { reduceEditQueues, submitEdits } from './editQueues';
import { reduceLoading } from './loading';
import {
  fileMeasurement,
  initializeMeasurements,
  leaveMeasurements,
  resetMeasurements,
  restoreMeasurements,
  storedAfterSignOut,
} from './snapshots';
import { actions, app, initialState, keepServices, type MeasurementsState } from './state';
import { reduceUploadBuffer, startUploads } from './uploadBuffer';
import { reduceView } from './view';

export type { MeasurementsState } from './state';

export function initMeasurements(services: AppServices): Reducer<MeasurementsState> {
  keepServices(services);
  return measurementsReducer;
}

const TASK_GROUPS: VitalGroup<ReadingGroupName>[] = [
  VITAL_GROUP_BG,
  VITAL_GROUP_BP,
  VITAL_GROUP_HS,
  VITAL_GROUP_PO,
  VITAL_GROUP_TM,
];

/** What the patient's programme has them measure. */
function withSupportedVitalGroups(state: MeasurementsState, action: Action): MeasurementsState {
  action.asyncDispatch({ type: actions.UPDATE_SUPPORTED_VITAL_GROUP });
  const { functionality, tasks } = app.store.getState();
  const withTasks = TASK_GROUPS.filter(({ name }) => tasks.programTasks?.[name]?.length);
  const sensor = functionality.cgmStatus?.isCGMEnabled === true ? [VITAL_GROUP_CGM] : [];
  return { ...state, supportedVitalGroups: [...sensor, ...withTasks] };
}

export const measurementsReducer: Reducer<MeasurementsState> = (state = initialState, action) => {
  if (freesQueues(action)) action.asyncDispatch(startUploads());
  switch (action.type) {
    case 'persist/REHYDRATE':
      return restoreMeasurements(state, action);

    case 'APP::READY':
    case 'TASKS::UPDATE_TASK_LIST':
    case 'FUNCTIONALITY::UPDATED_CGM_STATUS':
      return withSupportedVitalGroups(state, action);

    case actions.INITIALIZE:
      return initializeMeasurements(state, app.store.getState(), action.restoreSnapshot);

    case 'APP::LOGOUT_RESET':
      return leaveMeasurements(state, app.store.getState());

    case actions.RESET:
    case 'APP::SESSION_EXPIRED_RESET':
      return resetMeasurements(state);

    case actions.STORED_AFTER_SIGN_OUT:
      action.asyncDispatch(submitEdits());
      return storedAfterSignOut(state, action);

    case actions.FILE_MEASUREMENT:
      return fileMeasurement(state, action);

    default:
      return [reduceLoading, reduceUploadBuffer, reduceEditQueues, reduceDeviceMemory, reduceView].reduce(
        (next, reduce) => reduce(next, action),
        state,
      );
  }
};
