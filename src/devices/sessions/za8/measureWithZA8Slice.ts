import { trackWithProperties } from '#/analytics/client';
import { EVENT_DEVICE_BATTERY_LEVEL } from '#/analytics/events';
import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import type { DeviceNotice } from '#/devices/sdk/listenToDevice';
import { isAndroid } from '#/platform/os';
import type { AppServices } from '#/store/services';
import { createActions, type Reducer } from '#/store/store';
import { createSession } from '../session';
import { NO_SESSION, type SessionState, sessionReducer } from '../sessionState';

const actions = createActions(['DEVICE_BASIC_INFO_RECEIVED', 'REBOOT_DEVICE'], 'MEASURE_WITH_ZA8');

declare module '#/store/store' {
  interface ActionFields {
    'MEASURE_WITH_ZA8::DEVICE_BASIC_INFO_RECEIVED': { basicInfo: DeviceNotice };
    'MEASURE_WITH_ZA8::REBOOT_DEVICE': {};
  }
}

export interface MeasureWithZA8State extends SessionState {
  /** The latest notification of each kind. */
  basicInfo: Record<string, DeviceNotice>;
}

const initialState: MeasureWithZA8State = { ...NO_SESSION, basicInfo: {} };

export const initMeasureWithZA8 = (app: AppServices): Reducer<MeasureWithZA8State> => session.init(app, reducer);

const reducer = sessionReducer('ZA8', initialState, (state, action) => {
  switch (action.type) {
    case actions.DEVICE_BASIC_INFO_RECEIVED:
      return { ...state, basicInfo: { ...state.basicInfo, [action.basicInfo.action]: action.basicInfo } };
    case actions.REBOOT_DEVICE:
      return { ...state, basicInfo: {} };
    default:
      return state;
  }
});

const { ZA8Module } = DeviceSdkBridge;

/** The tracker takes commands and tells what it knows. It gives no reading. */
const session = createSession({
  name: 'ZA8',
  group: 'AM',
  dropsOldLink: () => !isAndroid(),
  onConnected: (): void => getBasicInfo(),
  onNotice(notice): void {
    trackWithProperties(EVENT_DEVICE_BATTERY_LEVEL, { batteryLevel: notice, deviceModel: 'ZA8' });
    session.dispatch({ type: actions.DEVICE_BASIC_INFO_RECEIVED, basicInfo: { ...notice } });
  },
});

export const { prepareForMeasurement, endMeasurement, cancelConnectingProcess, dismissErrorMessage } =
  session.operations;

const command = (send: (mac: string) => void) => (): void => {
  if (session.mac()) send(session.mac());
};

/** Each setting of the tracker's display with the choice made for it. */
const DISPLAY = {
  miles: [0, 2],
  pounds: [1, 2],
  fahrenheit: [2, 2],
  english: [4, 2],
  twentyFourHours: [5, 1],
  open: [7, 1],
};

export const getBasicInfo = command((mac) => ZA8Module.getBasicInfo(mac));
export const bind = command((mac) => ZA8Module.bindDevice(mac));
export const unbind = command((mac) => ZA8Module.unBindDevice(mac));
export const setTime = command((mac) => ZA8Module.setTime(mac));
export const setUnit = command((mac) => {
  for (const [setting, choice] of Object.values(DISPLAY)) ZA8Module.setUnit(mac, setting, choice);
});
export const setUserInfo = command((mac) => ZA8Module.setUserInfo(mac, 1990, 9, 10, 150, 180, 1));
export const setHandWearMode = command((mac) => ZA8Module.setHandWearMode(mac, 0));
export const getLiveData = command((mac) => ZA8Module.getLiveData(mac));
export const syncHealthData = command((mac) => ZA8Module.syncHealthData(mac));
export const stopSyncHealthData = command((mac) => ZA8Module.stopSyncHealthData(mac));
export const reboot = command((mac) => {
  ZA8Module.reboot(mac);
  session.dispatch({ type: actions.REBOOT_DEVICE });
});
