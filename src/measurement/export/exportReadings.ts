import { track, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { canLoad } from '#/api/load';
import { samePatient } from '#/api/transport/openRequests';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { US_DF } from '#/lib/utilities';
import { untilItMayCome } from '#/navigation/readingPages';
import { cachePath, keptPath } from '#/platform/filePaths';
import { writeFile } from '#/platform/files';
import { isAndroid } from '#/platform/os';
import { shareFile } from '#/platform/sharing';
import type { AppState, PlainAction, Thunk } from '#/store/store';
import {
  isReadingGroup,
  type MeasurementRecord,
  type ReadingGroupName,
  type VitalGroup,
} from '#/vitals/measurementRecord';
import { withPendingEdits } from '../readings/editQueues';
import { readingsOf } from '../readings/merged';
import { actions, app, keyOfStored, type VitalGroupState } from '../readings/state';
import { type GroupReport, reportTime, reportWorkbook } from './reportWorkbook';

/** Whether the phone holds all that the back end had back to a moment. Readings off the first page stand last. */
const reachesBackTo = ({ lastLoadTime, measurements, pageInfo, coveredEntries }: VitalGroupState, from: number) =>
  lastLoadTime !== null &&
  (coveredEntries >= (pageInfo.total ?? Number.POSITIVE_INFINITY) ||
    (measurements.at(-1)?.measuredAt ?? Number.POSITIVE_INFINITY) < from);

const secondOf = ({ measuredAt }: MeasurementRecord) => Math.floor(measuredAt / 1000);

/** Every reading of the window, the oldest first. Rejects rather than give a part for the whole. */
async function readingsWithin(group: ReadingGroupName, from: number, until: number, getState: () => AppState) {
  async function fetch() {
    if (!app.api || !canLoad(getState())) throw new Error('Offline');
    return (await app.api.measurement.getResultsBetween(group, from, until)).measurements;
  }
  const fetched = await fetch().catch((error) => {
    if (!reachesBackTo(getState().measurements[group], from)) throw error;
    return [];
  });
  const { measurements } = getState();
  const held = readingsOf(measurements[group]);
  // A reading that waits for its answer may have arrived all the same.
  const waiting = new Set(measurements[group].offlineMeasurements.map(secondOf));
  const known = new Set(held.map(keyOfStored));
  const others = fetched.filter((reading) => {
    const key = keyOfStored(reading);
    return !known.has(key) && known.add(key) && !waiting.has(secondOf(reading));
  });
  return [...held, ...withPendingEdits(measurements, others)]
    .filter(({ measuredAt }) => measuredAt >= from && measuredAt <= until)
    .sort((a, b) => a.measuredAt - b.measuredAt);
}

const rejection = (title: string, description: string): PlainAction => ({
  type: actions.REJECT_SHARE_MEASUREMENT,
  errorMessage: { title: t(title), description: t(description) },
});

/** Shares the readings of whole days as a workbook. A start time of 0 takes them from the first one on. */
export const exportAndShareSpecificData =
  (groups: VitalGroup[], startTime: number, endTime: number): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (getState().measurements.sharing) return;
    dispatch({ type: actions.PROMISE_SHARE_MEASUREMENT });
    const isSamePatient = samePatient();
    const resolveSoon = () =>
      setTimeout(() => isSamePatient() && dispatch({ type: actions.RESOLVE_SHARE_MEASUREMENT }), 100);
    let failure = 'There is an error to generate report::';

    try {
      const from = dayjs(startTime).startOf('day').valueOf();
      const until = dayjs(endTime).endOf('day').valueOf();
      const reports: GroupReport[] = [];
      for (const group of groups.filter((each): each is GroupReport['group'] => isReadingGroup(each.name))) {
        const readings = await readingsWithin(group.name, from, until, getState);
        if (!isSamePatient()) return;
        if (readings.length > 0) reports.push({ group, readings });
      }
      if (reports.length === 0) return dispatch(rejection('No data', 'There is no data in the selected time range'));

      const path = (isAndroid() ? cachePath : keptPath)(`Halvora_${Date.now()}.xlsx`);
      const workbook = await reportWorkbook(reports, getState());
      if (!isSamePatient()) return;
      await writeFile(path, workbook);
      // The patient may have gone on to a reading, whose advice the sheet would cover.
      await untilItMayCome('shareSheet', app);
      if (!isSamePatient()) return;
      track(events.EVENT_SHARE_PREPARE_FILE_SUCCESS);
      // Android's sheet may never tell how it has ended.
      if (isAndroid()) resolveSoon();

      failure = 'There is an error to share to email::';
      const first = startTime > 0 ? startTime : Math.min(...reports.map(({ readings }) => readings[0].measuredAt));
      const range = `(${reportTime(first, US_DF)} - ${reportTime(endTime, US_DF)})`;
      const outcome = await shareFile({
        path,
        type: 'application/xlsx',
        title: `My Measurement Data ${range}`,
        fileName: `Orlix Halvora_Measurement Data ${range.replaceAll('/', '-')}.xlsx`,
      });
      if (!outcome.shared) throw new Error('Cancelled');
      track(events.EVENT_SHARE_PREPARE_MAIL_SUCCESS);
      resolveSoon();
    } catch (error) {
      if (!isSamePatient()) return;
      trackWithProperties(events.EVENT_SHARE_FAILED, { [events.PROPERTIES_ERROR]: `${failure}${error}` });
      dispatch(rejection('Error', 'There is an error to generate report'));
    }
  };

/** Forgets the outcome of the last export, good or bad. */
export const dismissErrorMessage = () => ({ type: actions.CLEAR_ERROR_MESSAGE });
