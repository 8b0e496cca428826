import { EVENT_GET_RESULT_LIST_FAILED } from '#/analytics/events';
import { type CgmReading, getCgmReadings } from '#/api/customizationApi';
import { isDue, load } from '#/api/load';
import { parseTime } from '#/api/parsers/parseTime';
import { uuidV1 } from '#/platform/uuid';
import type { Action, Thunk } from '#/store/store';
import type { MeasurementRecord, VitalGroupName } from '#/vitals/measurementRecord';
import { VITAL_GROUP_CGM } from '#/vitals/vitalGroups';
import { withPendingEdits } from './editQueues';
import { actions, app, countingUploads, type MeasurementsState, PAGE_SIZE, withGroup } from './state';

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

/** Uploads stand in front of the list, the last one first. */
function uploadedSince(before: MeasurementRecord[], now: MeasurementRecord[]) {
  const known = new Set(before.map(({ id }) => id));
  const firstKnown = now.findIndex(({ id, tempId }) => !tempId || known.has(id));
  return firstKnown < 0 ? now : now.slice(0, firstKnown);
}

/** Loads a group's newest readings, at most every five minutes unless `force` is given. */
export const loadMeasurements =
  (vitalGroupName: VitalGroupName, force = false): Thunk<Promise<void>> =>
  (dispatch, getState) => {
    const { loading, lastLoadTime, measurements: before } = getState().measurements[vitalGroupName];
    return dispatch(
      load({
        ...pageOf(vitalGroupName, 1),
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

const idsOf = (records: { id?: string }[]) => new Set(records.map(({ id }) => id));

/** Entries shift to later pages whenever a reading is added, so a page may repeat some of the one before. */
const notIn = <R extends { id?: string }>(held: { id?: string }[], records: R[]) => {
  const known = idsOf(held);
  return records.filter(({ id }) => id === undefined || !known.has(id));
};

/** The back end may not keep what the next blood pressure is judged by. */
function withOwnTriage(held: MeasurementRecord[], loaded: MeasurementRecord[]) {
  const triaged = new Map(held.filter(({ triageLevel }) => triageLevel).map((reading) => [reading.id, reading]));
  if (triaged.size === 0) return loaded;
  return loaded.map((reading) => {
    const own = triaged.get(reading.id);
    if (!own) return reading;
    return {
      ...reading,
      triageLevel: reading.triageLevel ?? own.triageLevel,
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
  const { vitalGroupName, measurements, missedMeasurements, pageInfo, uploadedMeanwhile = [] } = action;
  if (measurements.length === 0) action.asyncDispatch(loadMore(vitalGroupName));
  const missing = notIn(measurements, uploadedMeanwhile);
  const pages = Math.ceil((measurements.length + missedMeasurements.length) / PAGE_SIZE);
  const loaded = withPendingEdits(state, withOwnTriage(state[vitalGroupName].measurements, measurements));
  return withGroup(state, vitalGroupName, {
    measurements: [...missing, ...loaded],
    missedMeasurements,
    ...countingUploads({ pageInfo, coveredEntries: coveredBy(pages, pageInfo.total) }, missing.length),
    reachedEnd: false,
    loading: false,
    lastLoadTime: Date.now(),
  });
}

function furtherPage(state: MeasurementsState, action: Extract<Action, { type: 'MEASUREMENTS::RESOLVE_LOAD_MORE' }>) {
  const { vitalGroupName, pageInfo, page } = action;
  const held = state[vitalGroupName];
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
