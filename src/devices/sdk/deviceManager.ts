import { constants, methods } from './nativeRecords';

const MANAGER = 'OrlixDeviceManagerModule';

/** Finds and connects devices. Its models are what `startDiscovery` takes; everywhere else a model is its name. */
export const OrlixDeviceManagerModule = {
  ...constants(
    MANAGER,
    'ZC2 ZC7 ZA8 ZA9 XP7 RF2 RF5 RD6 RH4 RH6 RK770 WL4 WN8 QA7 QC3 QC6 VK2 VK2USB YT2 YT9C YT4B WL6 QA9 QA5 QC8',
    'Event_Scan_Device Event_Scan_Finish Event_Device_Connected Event_Device_Connect_Failed Event_Device_Disconnect',
  ),
  /** Not what the SDK holds under this name. */
  WN9: 10086,
  ...methods(MANAGER, {
    startDiscovery: 1,
    stopDiscovery: 0,
    connectDevice: 2,
    connectTherm: 9,
    getDevicesIDPS: 2,
    disconnectDevice: 2,
    isSupportOTG: 1,
  }),
};
