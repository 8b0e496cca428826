import { sdkConstant } from '../../deviceSdkNames';
import { answer, reportBattery, type SimulatedModel } from '../model';
import { later } from '../playing';

const tells = (action: string, fields: object = { result: true }) =>
  answer(() => ({ action: sdkConstant('ZA8ProfileModule', action), ...fields }));

export const za8 = {
  model: 'ZA8',
  kind: 'ZA8',
  address: '00A0A8000007',
  commands: {
    getBasicInfo: reportBattery('ZA8ProfileModule', 'ACTION_BASIC_INFO', 'BASIC_ENERGE'),
    bindDevice: tells('ACTION_USER_BIND'),
    unBindDevice: tells('ACTION_USER_UNBIND'),
    setTime: tells('ACTION_SET_TIME'),
    setUnit: tells('ACTION_SET_UNIT'),
    setUserInfo: tells('ACTION_SET_USER_INFO'),
    setHandWearMode: tells('ACTION_SET_HAND_WEAR_MODE'),
    getLiveData: tells('ACTION_LIVE_DATA', { steps: 4210, heartRate: 74 }),
    syncHealthData: tells('ACTION_SYNC_HEALTH_DATA', { progress: 100 }),
    stopSyncHealthData: tells('ACTION_SYNC_HEALTH_DATA', { stopped: true }),
    reboot: (device) => later(400, device.dropLink),
  },
  scenes: {},
} satisfies SimulatedModel;
