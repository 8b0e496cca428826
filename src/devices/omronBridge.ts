/** The keys under which the Omron monitor's module reports. */
export const OmronBridge = {
  DATA: 'data',
  FINISH_DATE: 'finishDate',
  MEASUREMENT_INFO: 'measurementInfo',
  DATA_TIME_STAMP: 'timeStamp',
  DATA_SYSTOLIC: 'systolic',
  DATA_DIASTOLIC: 'diastolic',
  DATA_PULSE_RATE: 'pulseRate',
  DATA_STATUS: 'status',
} as const;
