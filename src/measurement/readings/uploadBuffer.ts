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
import type { StoredReading } from '#/api/measurementApi';
import { createQueue } from '#/api/queue/queue';
import { uuidV1 } from '#/platform/uuid';
import type { Action, AppState, Thunk } from '#/store/store';
import {
  isReadingGroup,
  type MeasurementRecord,
  READING_GROUPS,
  type ReadingGroupName,
  type Vitals,
} from '#/vitals/measurementRecord';
import { findMovedReadings, hasQueuedEdits, nameUploadedReading, submitEdits, uploadAllEdits } from './editQueues';
import {
  actions,
  app,
  countingUploads,
  type FiledMeasurements,
  isSameStored,
  type MeasurementsState,
  uploads,
  withGroup,
} from './state';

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
  reading: MeasurementRecord;
  tried?: boolean | 'perhaps';
  patientId?: string;
}

const buffered = ({ measurements, auth }: AppState): Buffered[] =>
  READING_GROUPS.flatMap((vitalGroupName) =>
    measurements[vitalGroupName].offlineMeasurements.map((reading) => {
      const { tempId = '', tried } = reading;
      return { vitalGroupName, tempId, reading, tried, patientId: auth.user.id };
    }),
  );

/** Readings from the memories of two devices may have one `tempId`. */
const keyOf = ({ vitalGroupName, tempId }: { vitalGroupName: string; tempId: string }) => `${vitalGroupName}/${tempId}`;

const isPlausible = ({ vitalGroupName, reading }: Buffered) => PLAUSIBLE[vitalGroupName](reading.vitals);

function reportPreparation(state: AppState, reading: MeasurementRecord | undefined) {
  const { threshold, device, vitals, ...measurement } = reading ?? ({} as Partial<MeasurementRecord>);
  trackWithProperties(EVENT_PREPARE_UPLOAD_MEASUREMENT, {
    measurement,
    isLoggedIn: state.auth.isLoggedIn,
    submitting: state.measurements.submitting,
    isConnected: state.netInfo.isConnected,
  });
}

/** Every try names the time that the first one named, by which it can be found. A later change follows as an edit. */
const asSent = ({ tempId, attempts, error, tried, triedTime, ...reading }: MeasurementRecord): MeasurementRecord => ({
  ...reading,
  measuredAt: triedTime ?? reading.measuredAt,
});

type Answer = StoredReading & { wasThere?: boolean };

const queue = createQueue<Buffered, Answer>({
  waiting: (state) => buffered(state).filter(isPlausible),
  heldBack: (state) => buffered(state).filter((each) => !isPlausible(each)),
  keyOf,
  promise: ({ vitalGroupName, tempId, reading }) => {
    reportPreparation(app.store.getState(), reading);
    return { type: actions.PROMISE_SUBMIT_MEASUREMENT, vitalGroupName, tempId };
  },
  async findSent({ reading }) {
    const sent = asSent(reading);
    let found = await uploads().findMeasurement(sent);
    if (!found && sent.measuredAt !== reading.measuredAt) {
      // Its new time may have reached the back end too, just before a kill.
      found = await uploads().findMeasurement({ ...sent, measuredAt: reading.measuredAt });
    }
    return found && { ...found, wasThere: true };
  },
  send: async ({ reading }) => (await uploads().submitMeasurement(asSent(reading))) ?? {},
  resolve: ({ vitalGroupName, tempId, reading }, { id, resultId, wasThere }) => ({
    type: actions.RESOLVE_SUBMIT_MEASUREMENT,
    vitalGroupName,
    tempId,
    id,
    resultId,
    wasThere,
    measurement: reading,
  }),
  resolveLate: ({ vitalGroupName, tempId, patientId }, { id, resultId }) => ({
    type: actions.STORED_AFTER_SIGN_OUT,
    vitalGroupName,
    tempId,
    patientId,
    id,
    resultId,
  }),
  reject: ({ vitalGroupName, tempId }, error) => ({
    type: actions.REJECT_SUBMIT_MEASUREMENT,
    vitalGroupName,
    tempId,
    error,
  }),
});

/**
 * Sends one buffered reading, and then what else waits. Gives nothing when another upload runs or none can start. The
 * round on its way takes new readings along, but tries none again.
 */
export const submitMeasurement =
  (vitalGroupName: string, tempId: string): Thunk<Promise<void> | undefined> =>
  (dispatch, getState) => {
    const key = keyOf({ vitalGroupName, tempId });
    const reading = buffered(getState()).find((each) => keyOf(each) === key)?.reading;
    const isDue = reading && (reading.attempts || !dispatch(queue.isBusy()));
    const sending = isDue ? dispatch(queue.start([key])) : undefined;
    if (!sending) reportPreparation(getState(), reading);
    return sending;
  };

/** Sends what waits in the buffers, from the first on. */
export const uploadNextBufferedMeasurement = () => queue.start();

/** What starts whenever readings may have become free to go: the readings, then their edits. */
export const startUploads = (): Thunk[] => [uploadNextBufferedMeasurement(), findMovedReadings(), ...submitEdits()];

/** Settles when every reading and every edit that waits has been tried once. */
export const uploadAllOfflineMeasurements = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  dispatch(queue.start(buffered(getState()).map(keyOf)));
  await Promise.all([dispatch(queue.rest()), dispatch(uploadAllEdits())]);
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
  const { tried, triedTime } = state[name].offlineMeasurements.find((reading) => reading.tempId === tempId) ?? {};
  const reading = { tempId, ...measurement, ...(tried && { tried, triedTime }) };
  return withGroup(state, name, { offlineMeasurements: [...others, reading] });
}

type Upload = { vitalGroupName: ReadingGroupName; tempId: string } & Answer;

function reportUpload({ vitalGroupName, id }: Upload, reading: MeasurementRecord) {
  const data = { [PROPERTIES_DATA_TYPE]: vitalGroupName, [PROPERTIES_DATA_ID]: id };
  trackWithProperties(EVENT_UPLOAD_MEASUREMENT_SUCCESS, data);
  if (vitalGroupName !== 'BG') return;
  trackWithProperties(EVENT_UPLOAD_BLOOD_SUGAR_MEAL_TYPE, {
    ...data,
    [PROPERTIES_MEAL_TYPE]: reading.meta.periodOfTheDay ?? '',
  });
}

/** Moves a reading from the buffer into the list, and gives its edits its ids. */
export function withUploaded<S extends FiledMeasurements>(state: S, upload: Upload): S {
  const { vitalGroupName, tempId, id, resultId, wasThere } = upload;
  const group = state[vitalGroupName];
  const { offlineMeasurements, measurements } = group;
  const reading = offlineMeasurements.find((each) => each.tempId === tempId);
  if (!reading) return state;
  const { attempts, error, tried, triedTime, ...stored } = reading;
  // A page loaded meanwhile may hold it already.
  const others = measurements.filter((each) => !isSameStored(each, upload));
  // Where the back end had it before, the lists may or may not account for it: to ask for too much harms nothing.
  const added = others.length === measurements.length && !wasThere ? 1 : 0;
  return {
    ...nameUploadedReading(state, upload),
    [vitalGroupName]: {
      ...group,
      offlineMeasurements: offlineMeasurements.filter((each) => each.tempId !== tempId),
      measurements: [{ ...stored, id, resultId } as MeasurementRecord].concat(others),
      ...countingUploads(group, added),
    },
  };
}

function changeBuffered(
  state: MeasurementsState,
  { vitalGroupName, tempId }: Upload,
  change: (reading: MeasurementRecord) => Partial<MeasurementRecord>,
) {
  const offlineMeasurements = state[vitalGroupName].offlineMeasurements.map((reading) =>
    reading.tempId === tempId ? { ...reading, ...change(reading) } : reading,
  );
  return withGroup(state, vitalGroupName, { offlineMeasurements });
}

function notUploaded(
  state: MeasurementsState,
  { vitalGroupName, tempId, error }: Extract<Action, { type: 'MEASUREMENTS::REJECT_SUBMIT_MEASUREMENT' }>,
) {
  trackWithProperties(EVENT_UPLOAD_MEASUREMENT_FAILED, {
    [PROPERTIES_ERROR]: error,
    [PROPERTIES_DATA_TYPE]: vitalGroupName,
  });
  return changeBuffered({ ...state, ...NOTHING_SENT }, { vitalGroupName, tempId }, ({ attempts = 0 }) => ({
    error,
    attempts: attempts + 1,
  }));
}

/** The upload buffer's share of the slice. */
export function reduceUploadBuffer(state: MeasurementsState, action: Action): MeasurementsState {
  switch (action.type) {
    case actions.ADD_OFFLINE_MEASUREMENT:
      return buffer(state, action);
    case actions.PROMISE_SUBMIT_MEASUREMENT:
      return changeBuffered({ ...state, submitting: true, submittingTempId: action.tempId }, action, (reading) => ({
        tried: true,
        triedTime: reading.triedTime ?? reading.measuredAt,
      }));
    case actions.RESOLVE_SUBMIT_MEASUREMENT:
      action.asyncDispatch(submitEdits());
      reportUpload(action, action.measurement);
      return withUploaded({ ...state, ...NOTHING_SENT }, action);
    case actions.REJECT_SUBMIT_MEASUREMENT:
      return notUploaded(state, action);
    default:
      return state;
  }
}
