import { trackWithProperties } from '#/analytics/client';
import { EVENT_GET_RESULT_LIST_FAILED } from '#/analytics/events';
import { type CgmReading, getCgmReadings } from '#/api/customizationApi';
import { parseTime } from '#/api/parseTime';
import type { AppState } from '#/app/reducerMap';
import type { Action, Thunk } from '#/app/store';
import { VITAL_GROUP_CGM } from '#/devices/knowledgeBase';
import { uuidV1 } from '#/platform/uuid';
import { withPendingEdits } from './editQueues';
import type { MeasurementRecord, VitalGroupName } from './measurementRecord';
import { actions, app, type MeasurementsState, PAGE_SIZE, withGroup } from './measurementsState';

const FRESH_FOR = 300_000;

const canLoad = ({ auth, netInfo }: AppState) => auth.isLoggedIn && netInfo.isConnected;

/** Asks for a page; without one, the failure has been reported. */
async function loadPage(vitalGroupName: VitalGroupName, page: number) {
  const options = { count: PAGE_SIZE, page };
  try {
    const answer = await app.api?.measurement.getResultList(vitalGroupName, options);
    const { measurements = [], missedMeasurements = [], pageInfo = {} } = answer ?? {};
    return { loaded: { vitalGroupName, measurements, missedMeasurements, pageInfo } };
  } catch (error) {
    trackWithProperties(EVENT_GET_RESULT_LIST_FAILED, { error, options, vitalGroupName });
    return { error };
  }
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
  async (dispatch, getState) => {
    const { loading, lastLoadTime, measurements: before } = getState().measurements[vitalGroupName];
    const isDue = force || lastLoadTime === null || lastLoadTime + FRESH_FOR < Date.now();
    if (loading || !isDue || !canLoad(getState())) return;
    dispatch({ type: actions.PROMISE_LOAD_MEASUREMENTS, vitalGroupName });
    const { loaded, error } = await loadPage(vitalGroupName, 1);
    if (!loaded) {
      dispatch({ type: actions.REJECT_LOAD_MEASUREMENTS, vitalGroupName, error });
      return;
    }
    const uploadedMeanwhile = uploadedSince(before, getState().measurements[vitalGroupName].measurements);
    dispatch({ type: actions.RESOLVE_LOAD_MEASUREMENTS, ...loaded, uploadedMeanwhile });
  };

export const loadMore =
  (vitalGroupName: VitalGroupName): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { loading, loadingMore, pageInfo, coveredEntries } = getState().measurements[vitalGroupName];
    const hasMore = !pageInfo.total || coveredEntries < pageInfo.total;
    if (loading || loadingMore || !hasMore || !canLoad(getState())) return;
    dispatch({ type: actions.PROMISE_LOAD_MORE, vitalGroupName });
    const page = Math.floor(coveredEntries / PAGE_SIZE) + 1;
    const { loaded, error } = await loadPage(vitalGroupName, page);
    dispatch(
      loaded
        ? { type: actions.RESOLVE_LOAD_MORE, ...loaded, page }
        : { type: actions.REJECT_LOAD_MORE, vitalGroupName, error },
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
  async (dispatch, getState) => {
    dispatch({ type: actions.PROMISE_LOAD_MEASUREMENTS, vitalGroupName: 'CGM' });
    try {
      const { code, msg, data } = await getCgmReadings(getState(), { startDate, endDate, interval });
      if (code !== 200) throw new Error(msg);
      const measurements = (data?.data ?? []).map(sensorRecord);
      dispatch({ type: actions.RESOLVE_LOAD_CGM_MEASUREMENTS, vitalGroupName: 'CGM', measurements });
    } catch (error) {
      dispatch({ type: actions.REJECT_LOAD_MEASUREMENTS, vitalGroupName: 'CGM', error });
    }
  };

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
    pageInfo,
    coveredEntries: coveredBy(pages, pageInfo.total) + missing.length,
    loading: false,
    lastLoadTime: Date.now(),
  });
}

function furtherPage(state: MeasurementsState, action: Extract<Action, { type: 'MEASUREMENTS::RESOLVE_LOAD_MORE' }>) {
  const { vitalGroupName, pageInfo, page } = action;
  const held = state[vitalGroupName];
  const measurements = [
    ...held.measurements,
    ...withPendingEdits(state, notIn(held.measurements, action.measurements)),
  ];
  if (measurements.length === 0 && action.missedMeasurements.length > 0) action.asyncDispatch(loadMore(vitalGroupName));
  return withGroup(state, vitalGroupName, {
    measurements,
    missedMeasurements: [...held.missedMeasurements, ...notIn(held.missedMeasurements, action.missedMeasurements)],
    pageInfo,
    coveredEntries: coveredBy(page, pageInfo.total),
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
