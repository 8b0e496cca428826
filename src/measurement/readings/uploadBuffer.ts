import { trackWithProperties } from '#/analytics/client';
import {
  EVENT_ADD_NEW_MEASUREMENT_TO_UPLOAD_BUFFER_LIST,
  EVENT_PREPARE_UPLOAD_MEASUREMENT,
  EVENT_UPLOAD_BLOOD_SUGAR_MEAL_TYPE,
  EVENT_UPLOAD_MEASUREMENT_FAILED,
  EVENT_UPLOAD_MEASUREMENT_SUCCESS,
  PROPERTIES_DATA_ID,
  PROPERTIES_DATA_TYPE,
  PROPERTIES_ERROR,
  PROPERTIES_MEAL_TYPE,
} from '#/analytics/events';
import { PatientLeft } from '#/api/transport/openRequests';
import { uuidV1 } from '#/platform/uuid';
import type { Action, AppState, Thunk } from '#/store/store';
import {
  isReadingGroup,
  type MeasurementRecord,
  READING_GROUPS,
  type ReadingGroupName,
  type Vitals,
} from '#/vitals/measurementRecord';
import { hasQueuedEdits, nameUploadedReading, submitEdits, uploadAllEdits } from './editQueues';
import { actions, app, type MeasurementsState, PAGE_SIZE, withGroup } from './state';
import { answerOf, createUploadLine, type Outcome, outcomeOf } from './uploadBufferRounds';

const within = (value: number | null | undefined, least: number, most: number) =>
  typeof value === 'number' && value >= least && value <= most;

const noneOrWithin = (value: number | null | undefined, least: number, most: number) =>
  !value || within(value, least, most);

const hasPulse = ({ heart_rate }: Vitals) => noneOrWithin(heart_rate, 1, 300);

/** In server units. The back end refuses what lies outside. */
const PLAUSIBLE: Record<ReadingGroupName, (vitals: Vitals) => boolean> = {
  BG: (vitals) => within(vitals.glucose_before_meal || vitals.glucose_after_meal, 1, 1500),
  BP: (vitals) => within(vitals.systolic, 1, 750) && within(vitals.diastolic, 1, 750) && hasPulse(vitals),
  HS: (vitals) => within(vitals.weight, 10, 1000),
  PO: (vitals) =>
    within(vitals.oxygen_saturation, 0, 100) && noneOrWithin(vitals.perfusion_index, 0, 100) && hasPulse(vitals),
  TM: (vitals) => within(vitals.temperature, 10, 1000),
};

interface Buffered {
  vitalGroupName: ReadingGroupName;
  tempId: string;
}

function buffered(
  state: MeasurementsState,
  isWanted: (group: ReadingGroupName, reading: MeasurementRecord) => boolean,
) {
  return READING_GROUPS.flatMap((vitalGroupName): Buffered[] =>
    state[vitalGroupName].offlineMeasurements
      .filter((reading) => isWanted(vitalGroupName, reading))
      .map(({ tempId = '' }) => ({ vitalGroupName, tempId })),
  );
}

const find = ({ measurements }: AppState, { vitalGroupName, tempId }: Buffered) =>
  measurements[vitalGroupName].offlineMeasurements.find((reading) => reading.tempId === tempId);

function reportPreparation(state: AppState, reading: MeasurementRecord | undefined) {
  const { threshold, device, vitals, ...measurement } = reading ?? ({} as Partial<MeasurementRecord>);
  trackWithProperties(EVENT_PREPARE_UPLOAD_MEASUREMENT, {
    measurement,
    isLoggedIn: state.auth.isLoggedIn,
    submitting: state.measurements.submitting,
    isConnected: state.netInfo.isConnected,
  });
}

const send =
  (item: Buffered): Thunk<Promise<Outcome>> =>
  async (dispatch, getState) => {
    const measurement = find(getState(), item);
    reportPreparation(getState(), measurement);
    if (!measurement) return 'taken';
    if (!app.api) return 'unanswered';
    dispatch({ type: actions.PROMISE_SUBMIT_MEASUREMENT, ...item });
    const { tempId, attempts, error: _, ...reading } = measurement;
    const answer = await answerOf(app.api.measurement.submitMeasurement(reading));
    if (answer.status === 'fulfilled') {
      const { id, resultId } = answer.value ?? {};
      dispatch({ type: actions.RESOLVE_SUBMIT_MEASUREMENT, ...item, id, resultId, measurement });
      return 'taken';
    }
    const error: unknown = answer.reason;
    if (error instanceof PatientLeft && error.succeeded) dispatch({ type: actions.STORED_AFTER_SIGN_OUT, ...item });
    else dispatch({ type: actions.REJECT_SUBMIT_MEASUREMENT, ...item, error });
    return outcomeOf(error);
  };

const createReadingLine = () =>
  createUploadLine<Buffered>({
    waiting: ({ measurements }) => buffered(measurements, (group, { vitals }) => PLAUSIBLE[group](vitals)),
    keyOf: ({ tempId }) => tempId,
    send,
  });

let line: ReturnType<typeof createReadingLine>;

/** One line for each run of the app. */
export const openUploadBuffer = () => {
  line = createReadingLine();
};

/**
 * Sends one buffered reading, and then what else waits. Gives nothing when another upload runs or none can start. The
 * round on its way takes new readings along, but tries none again.
 */
export const submitMeasurement =
  (vitalGroupName: string, tempId: string): Thunk<Promise<void> | undefined> =>
  (dispatch, getState) => {
    const item = isReadingGroup(vitalGroupName) && { vitalGroupName, tempId };
    const reading = item && find(getState(), item);
    const sending = item && reading && (reading.attempts || !line.isBusy()) ? dispatch(line.start([item])) : undefined;
    if (!sending) reportPreparation(getState(), reading || undefined);
    return sending;
  };

/** Sends what waits in the buffers, from the first on. */
export const uploadNextBufferedMeasurement = () => line.start();

/** What starts whenever readings may have become free to go: the readings, then their edits. */
export const startUploads = (): Thunk[] => [uploadNextBufferedMeasurement(), ...submitEdits()];

/** Settles when every reading and every edit that waits has been tried once. */
export const uploadAllOfflineMeasurements = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  dispatch(line.start(buffered(getState().measurements, () => true)));
  await Promise.all([line.rest(), dispatch(uploadAllEdits())]);
};

export const hasUnsyncedDataSelector = ({ measurements }: AppState) =>
  READING_GROUPS.some((group) => measurements[group].offlineMeasurements.length > 0) || hasQueuedEdits(measurements);

const NOTHING_SENT = { submitting: false, submittingTempId: null };

function buffer(state: MeasurementsState, action: Extract<Action, { type: 'MEASUREMENTS::ADD_OFFLINE_MEASUREMENT' }>) {
  const { tempId = `temp-${uuidV1()}`, ...measurement } = action.measurement;
  const { name } = measurement.vitalGroup;
  if (!isReadingGroup(name)) return state;
  action.asyncDispatch(submitMeasurement(name, tempId));
  trackWithProperties(EVENT_ADD_NEW_MEASUREMENT_TO_UPLOAD_BUFFER_LIST, { [PROPERTIES_DATA_TYPE]: name });
  const others = state[name].offlineMeasurements.filter((reading) => reading.tempId !== tempId);
  return withGroup(state, name, { offlineMeasurements: [...others, { tempId, ...measurement }] });
}

function reportUpload({ vitalGroupName, id }: Buffered & { id?: string }, reading: MeasurementRecord) {
  const data = { [PROPERTIES_DATA_TYPE]: vitalGroupName, [PROPERTIES_DATA_ID]: id };
  trackWithProperties(EVENT_UPLOAD_MEASUREMENT_SUCCESS, data);
  if (vitalGroupName !== 'BG') return;
  trackWithProperties(EVENT_UPLOAD_BLOOD_SUGAR_MEAL_TYPE, {
    ...data,
    [PROPERTIES_MEAL_TYPE]: reading.meta.periodOfTheDay ?? '',
  });
}

/** Moves a reading from the buffer into the list. */
function uploaded(
  state: MeasurementsState,
  action: Extract<Action, { type: 'MEASUREMENTS::RESOLVE_SUBMIT_MEASUREMENT' }>,
) {
  const { vitalGroupName, tempId, id, resultId, measurement } = action;
  const { offlineMeasurements, measurements, coveredEntries } = state[vitalGroupName];
  action.asyncDispatch(submitEdits());
  reportUpload(action, measurement);
  const reading = offlineMeasurements.find((each) => each.tempId === tempId);
  if (!reading) return { ...state, ...NOTHING_SENT };
  const { attempts, error, ...stored } = reading;
  // A first page loaded meanwhile may hold it already.
  const isHeld = id !== undefined && measurements.slice(0, PAGE_SIZE).some((each) => each.id === id);
  const others = isHeld ? measurements.filter((each) => each.id !== id) : measurements;
  return withGroup({ ...state, ...NOTHING_SENT, ...nameUploadedReading(state, action) }, vitalGroupName, {
    offlineMeasurements: offlineMeasurements.filter((each) => each.tempId !== tempId),
    measurements: [{ ...stored, id, resultId } as MeasurementRecord].concat(others),
    coveredEntries: coveredEntries + (isHeld ? 0 : 1),
  });
}

function notUploaded(
  state: MeasurementsState,
  { vitalGroupName, tempId, error }: Extract<Action, { type: 'MEASUREMENTS::REJECT_SUBMIT_MEASUREMENT' }>,
) {
  trackWithProperties(EVENT_UPLOAD_MEASUREMENT_FAILED, {
    [PROPERTIES_ERROR]: error,
    [PROPERTIES_DATA_TYPE]: vitalGroupName,
  });
  const offlineMeasurements = state[vitalGroupName].offlineMeasurements.map((reading) =>
    reading.tempId === tempId ? { ...reading, error, attempts: (reading.attempts ?? 0) + 1 } : reading,
  );
  return withGroup({ ...state, ...NOTHING_SENT }, vitalGroupName, { offlineMeasurements });
}

/** The upload buffer's share of the slice. */
export function reduceUploadBuffer(state: MeasurementsState, action: Action): MeasurementsState {
  switch (action.type) {
    case actions.ADD_OFFLINE_MEASUREMENT:
      return buffer(state, action);
    case actions.PROMISE_SUBMIT_MEASUREMENT:
      return { ...state, submitting: true, submittingTempId: action.tempId };
    case actions.RESOLVE_SUBMIT_MEASUREMENT:
      return uploaded(state, action);
    case actions.REJECT_SUBMIT_MEASUREMENT:
      return notUploaded(state, action);
    default:
      return state;
  }
}
