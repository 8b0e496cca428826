/*
 * Builds the command records for six blood pressure models and one table of constants that they
 * share. Everything is assembled at import: each command becomes a function that forwards to the
 * native module of the same name, and each constant is read from the SDK. A command returns
 * nothing. Its outcome arrives as an event, on the stream that the model's record names in
 * `Event_Notify`.
 */
import { addressed, commandModule, constants } from './nativeRecords';

/**
 * Names reach the SDK exactly as spelt, since no native names are passed here, so `enbleOffline`
 * or `ACTION_ZOREING_BP` cannot be tidied on this side alone. The same goes for `getOfflineNum` in
 * one model and `getOffLineNum` in another. A number counts the values handed on, the address
 * included: `setUnit: 2` forwards the address and one more, drops a third, and passes undefined
 * for one left out.
 */
export const bloodPressureModules = {
  RF2Module: commandModule('RF2Module', {
    ...addressed(
      'startMeasure stopMeasure getBattery enbleOffline disableOffline isEnableOffline getOfflineNum',
      'getOfflineData disconnect',
    ),
    getAllConnectedDevices: 0,
  }),
  RF5Module: commandModule('RF5Module', {
    ...addressed(
      'startMeasure stopMeasure deleteData getBattery getOffLineNum getOffLineData getFunctionInfo',
      'disconnect',
    ),
    enbleOffline: 2,
    setUnit: 2,
    getAllConnectedDevices: 0,
  }),
  RD6Module: commandModule('RD6Module', {
    ...addressed('startMeasure stopMeasure getBattery disconnect'),
    getAllConnectedDevices: 0,
  }),
  RK770WXModule: commandModule('RK770WXModule', {
    ...addressed(
      'getBattery getOffLineNum getOffLineData getFunctionInfo getDisplayConfig getTime',
      'transferFinished disconnect',
    ),
    setDisplayConfig: 3,
    getAllConnectedDevices: 0,
  }),
  RH4Module: commandModule('RH4Module', {
    ...addressed(
      'getBattery startMeasure stopMeasure enableOfflineMeasurement disableOfflineMeasurement',
      'getOfflineNum getOfflineData conformAngle disconnect',
    ),
    isEnableOffline: 2,
    getAllConnectedDevices: 0,
  }),
  RH6Module: commandModule('RH6Module', {
    ...addressed('getBattery getOffLineNum getOffLineData getFunctionInfo disconnect'),
    setUnit: 2,
    angleSet: 5,
    getAllConnectedDevices: 0,
  }),
  BPProfileModule: constants(
    'BPProfileModule',
    'ACTION_ERROR_BP ERROR_NUM_BP ERROR_DESCRIPTION_BP ACTION_BATTERY_BP BATTERY_BP ACTION_ZOREING_BP',
    'ACTION_ZOREOVER_BP ACTION_ONLINE_PRESSURE_BP BLOOD_PRESSURE_BP ACTION_ONLINE_PULSEWAVE_BP FLAG_HEARTBEAT_BP',
    'PULSEWAVE_BP ACTION_ONLINE_RESULT_BP HIGH_BLOOD_PRESSURE_BP LOW_BLOOD_PRESSURE_BP PULSE_BP MEASUREMENT_AHR_BP',
    'MEASUREMENT_HSD_BP DATAID ACTION_HISTORICAL_NUM_BP HISTORICAL_NUM_BP ACTION_HISTORICAL_DATA_BP',
    'HISTORICAL_DATA_BP MEASUREMENT_DATE_BP MEASUREMENT_STRAT_ANGLE_BP MEASUREMENT_ANGLE_CHANGE_BP',
    'MEASUREMENT_HAND_BP ACTION_HISTORICAL_OVER_BP ACTION_FUNCTION_INFORMATION_BP FUNCTION_IS_UPAIR_MEASURE',
    'FUNCTION_IS_ARM_MEASURE FUNCTION_HAVE_ANGLE_SENSOR FUNCTION_HAVE_OFFLINE FUNCTION_HAVE_HSD',
    'FUNCTION_HAVE_ANGLE_SETTING FUNCTION_IS_MULTI_UPLOAD FUNCTION_HAVE_SELF_UPDATE ACTION_SET_UNIT_SUCCESS_BP',
    'ACTION_SET_ANGLE_SUCCESS_BP ACTION_ENABLE_OFFLINE_BP ACTION_DISENABLE_OFFLINE_BP ACTION_IS_ENABLE_OFFLINE',
    'IS_ENABLE_OFFLINE ACTION_INTERRUPTED_BP ACTION_GET_ALL_CONNECTED_DEVICES ACTION_GET_TIME TIME_CALIBRATION',
    'ACTION_SET_STATUS_DISPLAY_SUCCESS ACTION_SHOW_CONFIG_BP IS_BACKLIGHT_ON_BP IS_CLOCK_ON_BP',
  ),
};
