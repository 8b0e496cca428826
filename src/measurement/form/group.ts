import { serves } from '#/devices/userDevicesRegistry';
import { readingStage } from '#/navigation/readingPages';
import type { Action, AppState, Thunk } from '#/store/store';
import type { VitalGroup, VitalGroupName } from '#/vitals/measurementRecord';
import { actions, type GroupChoice, type MeasureFormState } from './state';

const MEASURED_GROUPS: VitalGroupName[] = ['BG', 'BP', 'HS', 'PO', 'TM', 'AM'];

/** The group with the patient's devices for it. */
export function choiceOf(vitalGroup: VitalGroup | null, { userDevices }: AppState): GroupChoice {
  const { devices, defaultDeviceOf } = userDevices;
  const eligibleDevices = vitalGroup ? devices.filter((device) => serves(device, vitalGroup)) : [];
  const defaults = MEASURED_GROUPS.map((name) => defaultDeviceOf[name]);
  return {
    vitalGroup,
    eligibleDevices,
    device: eligibleDevices.find(({ id }) => vitalGroup && id === defaultDeviceOf[vitalGroup.name]) ?? null,
    defaultDevices: devices.filter(({ id }) => defaults.includes(id)),
  };
}

/** The group, or without one the first that the patient's programme measures. */
export const supportedGroupOr = (group: VitalGroup | null, { measurements }: AppState): VitalGroup | null =>
  group ?? measurements.supportedVitalGroups[0] ?? null;

export const selectVitalGroup =
  (group: VitalGroup | null): Thunk<void> =>
  (dispatch, getState) =>
    dispatch({ type: actions.SELECT_VITAL_GROUP, ...choiceOf(group, getState()) });

/** Keeps the selected group as long as the programme has it. */
export const setVitalGroupIfNull = (): Thunk<void> => (dispatch, getState) => {
  const { vitalGroup } = getState().measureForm;
  const isSupported = getState().measurements.supportedVitalGroups.some((group) => group === vitalGroup);
  dispatch(selectVitalGroup(supportedGroupOr(isSupported ? vitalGroup : null, getState())));
};

/** The registry has changed: the default devices follow. */
const selectAgain = (): Thunk<void> => (dispatch, getState) =>
  dispatch(selectVitalGroup(supportedGroupOr(getState().measureForm.vitalGroup, getState())));

export function reduceGroupChoice(state: MeasureFormState, action: Action): MeasureFormState {
  switch (action.type) {
    case actions.SELECT_VITAL_GROUP: {
      // A measurement under way keeps its group and device.
      if (readingStage()) return state;
      const { vitalGroup, eligibleDevices, device, defaultDevices } = action;
      return { ...state, ready: true, vitalGroup, eligibleDevices, device, defaultDevices };
    }
    case 'USER_DEVICES::ADD_DEVICE':
    case 'USER_DEVICES::REMOVE_DEVICE':
    case 'USER_DEVICES::RESOLVE_LOAD_USER_DEVICES':
    case 'USER_DEVICES::SET_DEFAULT_DEVICE_FOR_VITAL_GROUP':
      action.asyncDispatch(selectAgain());
      return state;
    case 'MEASUREMENTS::UPDATE_SUPPORTED_VITAL_GROUP':
      action.asyncDispatch(setVitalGroupIfNull());
      return state;
    default:
      return state;
  }
}
