import { EVENT_GET_RESULT_LIST_FAILED } from '#/analytics/events';
import { type CgmReading, getCgmReadings } from '#/api/customizationApi';
import { isDue, load } from '#/api/load';
import { parseTime } from '#/api/parsers/parseTime';
import { uuidV1 } from '#/platform/uuid';
import type { Action, Thunk } from '#/store/store';
import { isReadingGroup, type MeasurementRecord, type VitalGroupName } from '#/vitals/measurementRecord';
import { VITAL_GROUP_CGM } from '#/vitals/vitalGroups';
import { withPendingEdits } from './editQueues';
import { actions, app, keyOfStored, type MeasurementsState, PAGE_SIZE, type VitalGroupState, withGroup } from './state';

const DAY = 86_400_000;

/** What the lists show at first: two weeks and today. */
const LATEST_DAYS = 15 * DAY;

/** A clock may run ahead, but a reading of next year says nothing about the others. */
const timeOfLatest = (readings: MeasurementRecord[]) =>
  readings.reduce(
    (latest, { measuredAt }) => (measuredAt > Date.now() + DAY ? latest : Math.max(latest, measuredAt)),
    0,
  );

/**
 * The back end's list is in the order of arrival: what a device has handed out of its memory may push later readings off
 * the first page. Where that may be so, the latest days are asked for by their time.
 */
async function latestBeside(
  page: { measurements: MeasurementRecord[]; pageInfo: { total?: number } },
  name: VitalGroupName,
  { measurements: held, checkedTotal }: VitalGroupState,
) {
  const { total = 0 } = page.pageInfo;
  if (total <= PAGE_SIZE || !isReadingGroup(name)) return undefined;
  const from = timeOfLatest([...page.measurements, ...held]) - LATEST_DAYS;
  const oldest = page.measurements.reduce((time, { measuredAt }) => Math.min(time, measuredAt), Date.now());
  const isOnPage = keysOf(page.measurements);
  const isHidden = (reading: MeasurementRecord) =>
    reading.measuredAt > Math.max(from, oldest) && !isOnPage.has(keyOfStored(reading));
  if (checkedTotal !== null && total - checkedTotal <= PAGE_SIZE && !held.some(isHidden)) return undefined;
  const since = (time: number) => app.api?.measurement.getResultsBetween(name, time, Date.now() + DAY);
  const latest = await since(from);
  // The phone's own latest ones may have been deleted.
  const found = latest?.measurements.length ? latest : await since(timeOfLatest(page.measurements) - LATEST_DAYS);
  if (!found) return undefined;
  const measurements = found.measurements.sort((a, b) => b.measuredAt - a.measuredAt).slice(0, PAGE_SIZE);
  const end = measurements.at(-1)?.measuredAt ?? 0;
  return { measurements, missedMeasurements: found.missedMeasurements.filter(({ measuredAt }) => measuredAt >= end) };
}

/** The share of a load that asks for one page of a group's list. */
function pageOf(vitalGroupName: VitalGroupName, page: number) {
  const options = { count: PAGE_SIZE, page };
  return {
    topic: 'readings' as const,
    request: async () => {
      const answer = await app.api?.measurement.getResultList(vitalGroupName, options);
      const { measurements = [], missedMeasurements = [], pageInfo = {} } = answer ?? {};
      return { vitalGroupName, measurements, missedMeasurements, pageInfo };
    },
    failureEvent: EVENT_GET_RESULT_LIST_FAILED,
    failureProperties: (error: unknown) => ({ error, options, vitalGroupName }),
  };
}

const keysOf = (records: { id?: string; resultId?: string }[]) => new Set(records.map(keyOfStored));

/** Uploads stand in front of the list, the last one first. */
function uploadedSince(before: MeasurementRecord[], now: MeasurementRecord[]) {
  const known = keysOf(before);
  const firstKnown = now.findIndex((reading) => !reading.tempId || known.has(keyOfStored(reading)));
  return firstKnown < 0 ? now : now.slice(0, firstKnown);
}

/** Loads a group's newest readings, at most every five minutes unless `force` is given. */
export const loadMeasurements =
  (vitalGroupName: VitalGroupName, force = false): Thunk<Promise<void>> =>
  (dispatch, getState) => {
    const { loading, lastLoadTime, measurements: before } = getState().measurements[vitalGroupName];
    const first = pageOf(vitalGroupName, 1);
    return dispatch(
      load({
        ...first,
        async request(state) {
          const page = await first.request();
          return { ...page, latest: await latestBeside(page, vitalGroupName, state.measurements[vitalGroupName]) };
        },
        when: () => !loading && (force || isDue(lastLoadTime)),
        promise: { type: actions.PROMISE_LOAD_MEASUREMENTS, vitalGroupName },
        resolve: (loaded, { measurements }) => ({
          type: actions.RESOLVE_LOAD_MEASUREMENTS,
          ...loaded,
          uploadedMeanwhile: uploadedSince(before, measurements[vitalGroupName].measurements),
        }),
        reject: (error) => ({ type: actions.REJECT_LOAD_MEASUREMENTS, vitalGroupName, error }),
      }),
    );
  };

export const loadMore =
  (vitalGroupName: VitalGroupName): Thunk<Promise<void>> =>
  (dispatch, getState) => {
    const { loading, loadingMore, pageInfo, coveredEntries, reachedEnd } = getState().measurements[vitalGroupName];
    const hasMore = !reachedEnd && (!pageInfo.total || coveredEntries < pageInfo.total);
    const page = Math.floor(coveredEntries / PAGE_SIZE) + 1;
    return dispatch(
      load({
        ...pageOf(vitalGroupName, page),
        when: () => !loading && !loadingMore && hasMore,
        promise: { type: actions.PROMISE_LOAD_MORE, vitalGroupName },
        resolve: (loaded) => ({ type: actions.RESOLVE_LOAD_MORE, ...loaded, page }),
        reject: (error) => ({ type: actions.REJECT_LOAD_MORE, vitalGroupName, error }),
      }),
    );
  };

const sensorRecord = ({ value, user_notes, displayTime }: CgmReading): MeasurementRecord => ({
  id: uuidV1(),
  resultId: uuidV1(),
  vitalGroup: VITAL_GROUP_CGM,
  vitals: { blood_glucose: value },
  meta: { note: user_notes, manualInput: false },
  measuredAt: parseTime(displayTime),
});

/** Loads the readings of a glucose sensor. The bounds are UTC texts in `DATE_FORMAT`. */
export const loadCgmReadings =
  ({
    startDate,
    endDate,
    interval = 'DAILY',
  }: {
    startDate: string;
    endDate: string;
    interval?: string;
  }): Thunk<Promise<void>> =>
  (dispatch) =>
    dispatch(
      load({
        ungated: true,
        promise: { type: actions.PROMISE_LOAD_MEASUREMENTS, vitalGroupName: 'CGM' },
        async request(state) {
          const { code, msg, data } = await getCgmReadings(state, { startDate, endDate, interval });
          if (code !== 200) throw new Error(msg);
          return (data?.data ?? []).map(sensorRecord);
        },
        resolve: (measurements) => ({
          type: actions.RESOLVE_LOAD_CGM_MEASUREMENTS,
          vitalGroupName: 'CGM',
          measurements,
        }),
        reject: (error) => ({ type: actions.REJECT_LOAD_MEASUREMENTS, vitalGroupName: 'CGM', error }),
      }),
    );

/** Entries shift to later pages whenever a reading is added, so a page may repeat some of the one before. */
const notIn = <R extends { id?: string; resultId?: string }>(held: R[], records: R[]) => {
  const known = keysOf(held);
  return records.filter((record) => {
    const key = keyOfStored(record);
    return key === undefined || (!known.has(key) && known.add(key));
  });
};

const NO_TRIAGE = 'TRIAGE_NOOP';

/** The back end is never sent what the next blood pressure is judged by, and may answer that there was nothing. */
function withOwnTriage(held: MeasurementRecord[], loaded: MeasurementRecord[]) {
  const triaged = new Map(
    held.filter(({ triageLevel }) => triageLevel).map((reading) => [keyOfStored(reading), reading]),
  );
  if (triaged.size === 0) return loaded;
  return loaded.map((reading) => {
    const own = triaged.get(keyOfStored(reading));
    if (!own) return reading;
    const { triageLevel } = reading;
    return {
      ...reading,
      triageLevel: triageLevel && triageLevel !== NO_TRIAGE ? triageLevel : own.triageLevel,
      measureIndex: reading.measureIndex ?? own.measureIndex,
    };
  });
}

/** Entries up to the end of a page; the last page may not be full. */
const coveredBy = (pages: number, total: number | undefined) => Math.min(pages * PAGE_SIZE, total || pages * PAGE_SIZE);

function firstPage(
  state: MeasurementsState,
  action: Extract<Action, { type: 'MEASUREMENTS::RESOLVE_LOAD_MEASUREMENTS' }>,
) {
  const { vitalGroupName, measurements: page, missedMeasurements, pageInfo, latest, uploadedMeanwhile = [] } = action;
  const missing = notIn(page, uploadedMeanwhile);
  const loaded = [...page, ...notIn([...missing, ...page], latest?.measurements ?? [])];
  if (loaded.length === 0) action.asyncDispatch(loadMore(vitalGroupName));
  const pages = Math.ceil((page.length + missedMeasurements.length) / PAGE_SIZE);
  const own = withOwnTriage(state[vitalGroupName].measurements, loaded);
  return withGroup(state, vitalGroupName, {
    measurements: [...missing, ...withPendingEdits(state, own)],
    missedMeasurements: [...missedMeasurements, ...notIn(missedMeasurements, latest?.missedMeasurements ?? [])],
    pageInfo,
    coveredEntries: coveredBy(pages, pageInfo.total),
    checkedTotal: pageInfo.total ?? null,
    reachedEnd: false,
    loading: false,
    // A further page that is still on its way belongs to the old list: it keeps nobody from asking for the next one.
    loadingMore: false,
    lastLoadTime: Date.now(),
  });
}

function furtherPage(state: MeasurementsState, action: Extract<Action, { type: 'MEASUREMENTS::RESOLVE_LOAD_MORE' }>) {
  const { vitalGroupName, pageInfo, page } = action;
  const held = state[vitalGroupName];
  // The list has been loaded anew since: the pages between are missing.
  if ((page - 1) * PAGE_SIZE > held.coveredEntries) return state;
  const reachedEnd = action.measurements.length + action.missedMeasurements.length === 0;
  const measurements = [
    ...held.measurements,
    ...withPendingEdits(state, notIn(held.measurements, action.measurements)),
  ];
  if (measurements.length === 0 && action.missedMeasurements.length > 0) action.asyncDispatch(loadMore(vitalGroupName));
  return withGroup(state, vitalGroupName, {
    measurements,
    missedMeasurements: [...held.missedMeasurements, ...notIn(held.missedMeasurements, action.missedMeasurements)],
    pageInfo,
    coveredEntries: reachedEnd ? held.coveredEntries : coveredBy(page, pageInfo.total),
    reachedEnd,
    loadingMore: false,
  });
}

/** The loaded lists' share of the slice. */
export function reduceLoading(state: MeasurementsState, action: Action): MeasurementsState {
  switch (action.type) {
    case actions.PROMISE_LOAD_MEASUREMENTS:
      return withGroup(state, action.vitalGroupName, { loading: true, loadError: null, loadMoreError: null });
    case actions.RESOLVE_LOAD_MEASUREMENTS:
      return firstPage(state, action);
    case actions.REJECT_LOAD_MEASUREMENTS:
      return withGroup(state, action.vitalGroupName, { loading: false, loadError: action.error });
    case actions.RESOLVE_LOAD_CGM_MEASUREMENTS: {
      const { measurements } = action;
      return withGroup(state, 'CGM', { measurements, loading: false, lastLoadTime: Date.now() });
    }
    case actions.PROMISE_LOAD_MORE:
      return withGroup(state, action.vitalGroupName, { loadingMore: true, loadMoreError: null });
    case actions.RESOLVE_LOAD_MORE:
      return furtherPage(state, action);
    case actions.REJECT_LOAD_MORE:
      return withGroup(state, action.vitalGroupName, { loadingMore: false, loadMoreError: action.error });
    default:
      return state;
  }
}
