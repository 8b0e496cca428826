import {
  deviceName as askDeviceName,
  ipAddress,
  type PhoneIdentity,
  phoneCondition,
  phoneIdentity,
} from '#/platform/deviceInformation';
import type { AppServices } from '#/store/services';
import { createActions, type Reducer, type Thunk } from '#/store/store';

const actions = createActions(['UPDATE_IP_ADDRESS'], 'DEVICE_INFO');

declare module '#/store/store' {
  interface ActionFields {
    'DEVICE_INFO::UPDATE_IP_ADDRESS': { ip: string; deviceName: string };
  }
}

export interface DeviceInfoState extends PhoneIdentity {
  /** These two are empty until the phone has answered. */
  deviceName: string;
  deviceIp: string;
}

export function initDeviceInfo(_app: AppServices): Reducer<DeviceInfoState> {
  const initialState: DeviceInfoState = { ...phoneIdentity(), deviceName: '', deviceIp: '' };

  return (state = initialState, action) => {
    switch (action.type) {
      case 'APP::MOUNT':
      case 'NET_INFO::CONNECTION_CHANGE':
      case 'APP_STATE::APP_CAME_TO_FOREGROUND':
        action.asyncDispatch(refreshDeviceInfo());
        return state;
      case actions.UPDATE_IP_ADDRESS:
        return { ...state, deviceIp: action.ip, deviceName: action.deviceName };
      default:
        return state;
    }
  };
}

/** What can't be read keeps its last value. */
const refreshDeviceInfo = (): Thunk<Promise<void>> => async (dispatch) => {
  try {
    const ip = await ipAddress();
    const deviceName = await askDeviceName();
    dispatch({ type: actions.UPDATE_IP_ADDRESS, ip, deviceName });
  } catch (error) {
    console.log('device information', error);
  }
};

/** The phone's condition, for analytics. */
export const getDiagnosisInfo = async () => ({
  ip: await ipAddress(),
  deviceName: await askDeviceName(),
  ...(await phoneCondition()),
});
