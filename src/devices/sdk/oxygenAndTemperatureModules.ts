/*
 * Declares the commands and constants of two oximeters and four thermometers. Each model has a
 * command record, which also names its event stream, and a separate profile table with strings
 * read from the SDK at import. Commands only forward their values, so a caller has to listen on
 * the stream before it can learn a result.
 */
import { addressed, commandModule, constants } from './nativeRecords';

/**
 * Several constants, such as `ACTION_GET_ALL_CONNECTED_DEVICES`, stand in more than one profile,
 * and each is read from its own native module. Compare an event with the profile of the model that
 * sent it, and do not merge the tables, even those of YT9C and YT4B, which list the same names.
 * Names on a line are split at single spaces, so a doubled or trailing space would add an empty
 * name. The compiler rejects the use of a name not listed, but cannot tell whether the SDK has a
 * listed one.
 */
export const oxygenAndTemperatureModules = {
  XP7Module: commandModule('XP7Module', {
    ...addressed('getBattery startMeasure getHistoryData disconnect'),
    getAllConnectedDevices: 0,
  }),
  POProfileModule: constants(
    'POProfileModule',
    'ACTION_BATTERY_PO ACTION_LIVEDA_PO ACTION_RESULTDATA_PO ACTION_OFFLINEDATA_PO ACTION_NO_OFFLINEDATA_PO',
    'ACTION_ERROR_PO BATTERY_PO PULSE_WAVE_PO PI_PO PULSE_STRENGTH_PO BLOOD_OXYGEN_PO PULSE_RATE_PO DATAID',
    'OFFLINEDATA_PO MEASURE_DATE_PO ACTION_GET_ALL_CONNECTED_DEVICES',
  ),
  XP2Module: commandModule('XP2Module', {
    ...addressed('getBattery disconnect'),
    getAllConnectedDevices: 0,
  }),
  XP2ProfileModule: constants(
    'XP2ProfileModule',
    'ACTION_BO_MEASUREMENT ACTION_GET_BATTERY ACTION_ERROR_XP2 ACTION_GET_ALL_CONNECTED_DEVICES ERROR_ID',
    'ERROR_DESCRIPTION BATTERY STATUS BLOOD_OXYGEN PULSE PULSE_FORCE PI WAVE',
  ),
  YT2Module: commandModule('YT2Module', {
    ...addressed('getBattery getMemoryData disconnect'),
    setStandbyTime: 4,
    setTemperatureUnit: 2,
    setMeasuringTarget: 2,
    setOfflineTarget: 2,
    getAllConnectedDevices: 0,
  }),
  YT2ProfileModule: constants(
    'YT2ProfileModule',
    'ACTION_YT2_BATTERY ACTION_YT2_MEMORY ACTION_YT2_MEASURE ACTION_YT2_CALLBACK ACTION_ERROR_YT2 YT2_BATTERY',
    'MEMORY_COUNT YT2_TEMPERATURE_ARRAY YT2_TEMPERATURE_TARGET YT2_TEMPERATURE YT2_MEASURE_TIME ERROR_NUM_YT2',
    'ERROR_DESCRIPTION_YT2 ACTION_GET_ALL_CONNECTED_DEVICES',
  ),
  YT9CModule: commandModule('YT9CModule', {
    ...addressed('measure disconnect'),
    getAllConnectedDevices: 0,
  }),
  YT9CProfileModule: constants(
    'YT9CProfileModule',
    'ACTION_MEASUREMENT_RESULT UNIT_FLAG RESULT TS_FLAG TS THERMOMETER_TYPE_FLAG THERMOMETER_TYPE',
    'ACTION_GET_ALL_CONNECTED_DEVICES',
  ),
  YT4BModule: commandModule('YT4BModule', {
    ...addressed('measure disconnect'),
    getAllConnectedDevices: 0,
  }),
  YT4BProfileModule: constants(
    'YT4BProfileModule',
    'ACTION_MEASUREMENT_RESULT UNIT_FLAG RESULT TS_FLAG TS THERMOMETER_TYPE_FLAG THERMOMETER_TYPE',
    'ACTION_GET_ALL_CONNECTED_DEVICES',
  ),
  YT8WModule: commandModule('YT8WModule', {
    ...addressed('setTime getBattery getUnit getHistoryCount getHistoryData deleteHistory disconnect'),
    setUnit: 2,
    getAllConnectedDevices: 0,
  }),
  YT8WProfileModule: constants(
    'YT8WProfileModule',
    'ACTION_SET_TIME ACTION_GET_BATTERY ACTION_SET_UNIT ACTION_GET_UNIT ACTION_GET_HISTORY_COUNT',
    'ACTION_GET_HISTORY_DATA ACTION_DELETE_HISTORY_DATA ACTION_TEMPERATURE_MEASUREMENT ACTION_PUB_UNIT',
    'ACTION_GET_ALL_CONNECTED_DEVICES STATUS BATTERY UNIT TS COUNT TEMPERATURE HISTORY',
  ),
};
