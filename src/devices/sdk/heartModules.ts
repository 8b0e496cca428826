/*
 * Declares the commands of two ECG recorders, one reached by address and one over USB, and the
 * constants that both share. Commands forward to the native module, and outcomes come back as
 * events.
 */
import { addressed, commandModule, constants } from './nativeRecords';

/**
 * The counts differ in meaning between the two: a 1 from `addressed` is the device's address,
 * whereas the 1 of `spliceData` is plain data.
 */
export const heartModules = {
  ECGModule: commandModule('ECGModule', {
    ...addressed('sysTime startMeasure getBattery stopMeasure disconnect'),
    getAllConnectedDevices: 0,
  }),
  /** The recorder hangs on the phone's own port and has no address. */
  ECGUSBModule: commandModule('ECGUSBModule', {
    syncData: 0,
    deleteData: 0,
    getAllConnectedDevices: 0,
    getIdps: 0,
    getCache: 0,
    deleteCacheData: 0,
    spliceData: 1,
    getFilterDataByFileName: 2,
  }),
  ECGProfileModule: constants(
    'ECGProfileModule',
    'ACTION_ERROR_ECG ERROR_NUM_ECG ERROR_DESCRIPTION_ECG ACTION_BATTERY_ECG BATTERY_ECG ACTION_SYSTIME',
    'ACTION_STOPMEASURE_ECG ACTION_MEASURE_WAVEData MEASURE_WAVEData ACTION_MEASURE_ECGPulse MEASURE_ECGPulse',
    'ACTION_STARTSYNCDATA_ECGUSB ACTION_SYNCDATAINFO_ECGUSB DATAINFO ACTION_SYNCDATAPROGRESS_ECGUSB PROGRESS',
    'ACTION_DELETEDATA_ECGUSB ACTION_GET_ALL_CONNECTED_DEVICES ACTION_ERROR_ECGUSB ERROR_NUM_ECGUSB',
    'ERROR_DESCRIPTION_ECGUSB ACTION_SPLICE SPLICE_DATA SPLICE_ERROR_DESCRIPTION ACTION_ELECTRODE_STATUS',
    'ELECTRODE_STATUS ACTION_GET_CACHE GET_CACHE_DATA ACTION_FILTER FILTER_DATA FILTER_ERROR_DESCRIPTION',
  ),
};
