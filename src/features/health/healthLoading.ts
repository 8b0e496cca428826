import { utcText } from '#/api/parsers/measurementRequests';
import { refreshCgmStats } from '#/auth/functionalitySlice';
import { dayjs } from '#/i18n/dates';
import { loadCgmReadings, loadMeasurements } from '#/measurement/readings/loading';
import type { Thunk } from '#/store/store';

/** The sensor's readings are kept for a year. */
const SENSOR_DAYS = 366;

/** The sensor's daily averages, and what is known of its link to the vendor. */
export const loadSensorDays = (): Thunk<void> => (dispatch) => {
  const now = dayjs();
  const startDate = utcText(now.subtract(SENSOR_DAYS, 'day').valueOf());
  dispatch(loadCgmReadings({ startDate, endDate: utcText(now.valueOf()) }));
  refreshCgmStats();
};

/** Loads the newest readings of everything that the patient measures. */
export const loadSupportedGroups = (): Thunk<void> => (dispatch, getState) => {
  for (const { name } of getState().measurements.supportedVitalGroups) {
    dispatch(name === 'CGM' ? loadSensorDays() : loadMeasurements(name, true));
  }
};
