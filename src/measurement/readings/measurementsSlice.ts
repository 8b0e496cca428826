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
import { openEditQueues, reduceEditQueues } from './editQueues';
import { reduceLoading } from './loading';
import {
  forgetUploaded,
  initializeMeasurements,
  leaveMeasurements,
  resetMeasurements,
  restoreMeasurements,
} from './snapshots';
import { actions, app, initialState, keepServices, type MeasurementsState } from './state';
import { openUploadBuffer, reduceUploadBuffer, startUploads } from './uploadBuffer';
import { reduceView } from './view';

export type { MeasurementsState } from './state';

export function initMeasurements(services: AppServices): Reducer<MeasurementsState> {
  keepServices(services);
  openUploadBuffer();
  openEditQueues();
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
  switch (action.type) {
    case 'persist/REHYDRATE':
      return restoreMeasurements(state, action);

    case 'APP::READY':
      // The phone reports its connection before the stored readings are back.
      action.asyncDispatch(startUploads());
      return withSupportedVitalGroups(state, action);

    case 'TASKS::UPDATE_TASK_LIST':
    case 'FUNCTIONALITY::UPDATED_CGM_STATUS':
      return withSupportedVitalGroups(state, action);

    case 'NET_INFO::CONNECTION_CHANGE':
      if (action.isConnected) action.asyncDispatch(startUploads());
      return state;

    case actions.INITIALIZE:
      action.asyncDispatch(startUploads());
      return initializeMeasurements(state, app.store.getState(), action.restoreSnapshot);

    case 'APP::LOGOUT_RESET':
      return leaveMeasurements(state, app.store.getState());

    case actions.RESET:
    case 'APP::SESSION_EXPIRED_RESET':
      return resetMeasurements(state);

    case actions.STORED_AFTER_SIGN_OUT:
      return forgetUploaded(state, action);

    default:
      return [reduceLoading, reduceUploadBuffer, reduceEditQueues, reduceDeviceMemory, reduceView].reduce(
        (next, reduce) => reduce(next, action),
        state,
      );
  }
};
