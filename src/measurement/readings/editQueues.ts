import { trackWithProperties } from '#/analytics/client';
import {
  EVENT_EDIT_MEAL_TYPE_SUCCESS,
  EVENT_EDIT_MEASURED_AT_SUCCESS,
  EVENT_EDIT_MEDICATION_SUCCESS,
  EVENT_EDIT_MOODS_SUCCESS,
  EVENT_EDIT_NOTE_SUCCESS,
  EVENT_SCHEDULE_OFFLINE_DATA_FAILED,
  EVENT_SUBMIT_BP_MEDICATION_FAILED,
  EVENT_SUBMIT_MEAL_TYPE_FAILED,
  EVENT_SUBMIT_MEASURED_AT_FAILED,
  EVENT_SUBMIT_MOODS_FAILED,
  EVENT_SUBMIT_NOTES_FAILED,
  EVENT_UPLOAD_BLOOD_SUGAR_MEAL_TYPE,
  PROPERTIES_DATA_ID,
  PROPERTIES_DATA_TYPE,
  PROPERTIES_MEAL_TYPE,
} from '#/analytics/events';
import type { BackendApi } from '#/api/backendApi';
import type { StoredReading } from '#/api/measurementApi';
import { mergeById } from '#/api/queue/mergeById';
import { createQueue } from '#/api/queue/queue';
import type { Action, AppState, Thunk } from '#/store/store';
import { isReadingGroup, type MeasurementRecord, type ReadingGroupName } from '#/vitals/measurementRecord';
import {
  type EditedValues,
  type EditName,
  type EditQueues,
  type FiledMeasurements,
  isSameStored,
  keyOfStored,
  type MeasurementsState,
  type OfflineEditRequest,
  uploads,
  withGroup,
} from './state';

type Uploads = BackendApi['measurement'];

interface EditKind<N extends EditName> {
  queue: keyof EditQueues;
  /** The flag and the id of the entry that is on its way. */
  flags: [keyof MeasurementsState, keyof MeasurementsState];
  /** Taken when the sender names no group. */
  group?: ReadingGroupName;
  reportedAs: string;
  values: (keyof EditedValues[N])[];
  /** The reading with the new values. */
  apply(reading: MeasurementRecord, values: Partial<EditedValues[N]> & { vitalValue?: number }): MeasurementRecord;
  upload(api: Uploads, entry: OfflineEditRequest<N> & { id: string; resultId: string }): Promise<unknown>;
  success: string;
  failure: string;
}

/** The blood sugar lies under the vital of its period. */
function withMealType(
  reading: MeasurementRecord,
  { vitalValue, beforeMeal: _, ...meta }: Partial<EditedValues['MEAL_TYPE']> & { vitalValue?: number },
): MeasurementRecord {
  const { glucose_before_meal, glucose_after_meal } = reading.vitals;
  const value = vitalValue ?? (glucose_after_meal || glucose_before_meal);
  const vitals = meta.bgVital ? { [meta.bgVital]: value } : reading.vitals;
  return { ...reading, vitals, meta: { ...reading.meta, ...meta } };
}

const EDITS: { [N in EditName]: EditKind<N> } = {
  NOTE: {
    queue: 'offlineNoteRequests',
    flags: ['submittingNote', 'submittingNoteId'],
    reportedAs: 'note',
    values: ['note'],
    apply: (reading, { note }) => ({ ...reading, meta: { ...reading.meta, note } }),
    upload: (api, { id, note, resultId }) => api.addNoteToResult(id, note ?? '', resultId),
    success: EVENT_EDIT_NOTE_SUCCESS,
    failure: EVENT_SUBMIT_NOTES_FAILED,
  },
  MEAL_TYPE: {
    queue: 'offlineMealTypeRequests',
    flags: ['submittingMealType', 'submittingMealTypeId'],
    group: 'BG',
    reportedAs: 'mealType',
    values: ['beforeMeal', 'mealType', 'periodOfTheDay', 'bgVital'],
    apply: withMealType,
    upload: (api, { resultId, beforeMeal, mealType }) =>
      api.editMealType(resultId, Boolean(beforeMeal), (mealType ?? '').toUpperCase()),
    success: EVENT_EDIT_MEAL_TYPE_SUCCESS,
    failure: EVENT_SUBMIT_MEAL_TYPE_FAILED,
  },
  MOODS: {
    queue: 'offlineMoodsRequests',
    flags: ['submittingMoods', 'submittingMoodsId'],
    group: 'BG',
    reportedAs: 'moods',
    values: ['hadMedicine', 'hadActivity', 'hadInsulin', 'moodTags'],
    apply: (reading, values) => ({ ...reading, ...values }),
    upload: (api, { resultId, hadMedicine, hadActivity, hadInsulin, moodTags }) =>
      api.editMoods(resultId, hadMedicine, hadActivity, hadInsulin, moodTags),
    success: EVENT_EDIT_MOODS_SUCCESS,
    failure: EVENT_SUBMIT_MOODS_FAILED,
  },
  BP_MEDICATION: {
    queue: 'offlineBpMedicineRequests',
    flags: ['submittingBpMedicine', 'submittingBpMedicineId'],
    group: 'BP',
    reportedAs: 'bpMedication',
    values: ['hadMedicine'],
    apply: (reading, values) => ({ ...reading, ...values }),
    upload: (api, { resultId, hadMedicine }) => api.editBpMedicine(resultId, hadMedicine),
    success: EVENT_EDIT_MEDICATION_SUCCESS,
    failure: EVENT_SUBMIT_BP_MEDICATION_FAILED,
  },
  MEASURED_AT: {
    queue: 'offlineMeasuredAtRequests',
    flags: ['submittingMeasuredAt', 'submittingMeasuredAtId'],
    group: 'HS',
    reportedAs: 'measuredAt',
    values: ['measuredAt'],
    apply: (reading, values) => ({ ...reading, ...values }),
    upload: (api, { resultId, measuredAt }) => api.editMeasuredAt(resultId, measuredAt),
    success: EVENT_EDIT_MEASURED_AT_SUCCESS,
    failure: EVENT_SUBMIT_MEASURED_AT_FAILED,
  },
};

/** In the order in which their uploads start. */
const EDIT_NAMES = Object.keys(EDITS) as EditName[];

export const EDIT_QUEUES = EDIT_NAMES.map((name) => EDITS[name].queue);

/** The table's rows differ in their values only, which come out of a row's own queue or its own actions. */
const kindOf = (name: EditName) => EDITS[name] as unknown as EditKind<EditName>;
type Entry = OfflineEditRequest;

const queueOf = (state: EditQueues, name: EditName) => state[EDITS[name].queue] as Entry[];
const withQueue = <S extends EditQueues>(state: S, name: EditName, entries: Entry[]): S => ({
  ...state,
  [EDITS[name].queue]: entries,
});

export const hasQueuedEdits = (state: EditQueues) => EDIT_QUEUES.some((queue) => state[queue].length > 0);

// Recording

type EditAction = { [N in EditName]: Extract<Action, { type: `MEASUREMENTS::ADD_OFFLINE_${N}` }> }[EditName];

type Names = Pick<MeasurementRecord, 'id' | 'resultId' | 'tempId'>;

const sameTempId = ({ tempId }: { tempId?: string }, other: { tempId?: string }) =>
  tempId !== undefined && tempId === other.tempId;

/** The reading and the list that holds it. */
function locate(state: MeasurementsState, group: ReadingGroupName, edited: Names & Partial<MeasurementRecord>) {
  const isEdited = (each: MeasurementRecord) => (edited.id ? isSameStored(each, edited) : sameTempId(each, edited));
  const lists = edited.id ? (['measurements'] as const) : (['offlineMeasurements', 'measurements'] as const);
  for (const list of lists) {
    const reading = state[group][list].find(isEdited);
    if (reading) return { list, reading };
  }
  if (!edited.id || !edited.vitals) return undefined;
  // A list that is loaded anew leaves out older readings, and the patient may have one of them open.
  return { list: lists[0], reading: edited as MeasurementRecord };
}

function record(state: MeasurementsState, name: EditName, action: EditAction): MeasurementsState {
  const { values, apply, group: usualGroup, reportedAs } = kindOf(name);
  const group = action.vitalGroupName ?? usualGroup;
  const found = isReadingGroup(group) && locate(state, group, action);
  if (!isReadingGroup(group) || !found) {
    trackWithProperties(EVENT_SCHEDULE_OFFLINE_DATA_FAILED, { error: 'measurement not found', type: reportedAs });
    return state;
  }
  const { list, reading } = found;
  const given = Object.fromEntries(
    (values as (keyof EditAction)[]).filter((key) => Object.hasOwn(action, key)).map((key) => [key, action[key]]),
  );
  const vitalValue = 'vitalValue' in action ? action.vitalValue : undefined;
  const edited = apply(reading, { ...given, ...(vitalValue !== undefined && { vitalValue }) });
  const changed = withGroup(state, group, {
    [list]: state[group][list].map((each) => (each === reading ? edited : each)),
  });
  return enqueue(changed, name, reading, group, given);
}

const isOf = (reading: Names) => (entry: Entry) =>
  reading.id ? isSameStored(entry, reading) : !entry.id && sameTempId(entry, reading);

/** What the back end holds or may hold needs an entry; any other reading takes its edits along. */
function enqueue(
  state: MeasurementsState,
  name: EditName,
  reading: MeasurementRecord,
  vitalGroupName: ReadingGroupName,
  given: Partial<EditedValues[EditName]>,
) {
  const { id, resultId, tempId, tried, measuredAt, vitals } = reading;
  const queue = queueOf(state, name);
  const existing = queue.find(isOf(reading));
  if (existing) {
    const entry = { ...existing, ...given, resultId };
    return withQueue(
      state,
      name,
      queue.map((each) => (each === existing ? entry : each)),
    );
  }
  if (!id && !tried) return state;
  // Another edit may have changed the phone's copy already.
  const others = EDIT_NAMES.flatMap((each) => queueOf(state, each)).find(isOf(reading));
  const original = others?.original ?? { measuredAt, vitals };
  return withQueue(state, name, [...queue, { id, resultId, tempId, vitalGroupName, original, ...given } as Entry]);
}

/** What tells a queue's entries apart. */
export const editedReading = (entry: Names) => keyOfStored(entry) ?? entry.tempId;

/** Gives edits the ids by which the back end knows their reading now. */
function named<S extends EditQueues>(state: S, isIts: (entry: Entry) => boolean, { id, resultId }: Names): S {
  return EDIT_NAMES.filter((name) => queueOf(state, name).some(isIts)).reduce((next, name) => {
    const entries = queueOf(state, name).map((entry) => (isIts(entry) ? { ...entry, id, resultId } : entry));
    // A page may have brought the reading before, and the patient may have edited that copy too.
    return withQueue(next, name, mergeById([], entries, editedReading));
  }, state);
}

/** Edits made while their reading was on its way can go now that the back end has named it. */
export const nameUploadedReading = <S extends EditQueues>(state: S, reading: Names): S =>
  named(state, (entry) => !entry.id && sameTempId(entry, reading), reading);

/** Readings from the back end with the edits that it doesn't have yet. */
export function withPendingEdits(state: EditQueues, readings: MeasurementRecord[]) {
  if (!hasQueuedEdits(state)) return readings;
  return readings.map((reading) =>
    EDIT_NAMES.reduce((edited, name) => {
      const entry = queueOf(state, name).find((each) => isSameStored(each, reading));
      if (!entry) return edited;
      const given = (kindOf(name).values as (keyof Entry)[]).filter((key) => Object.hasOwn(entry, key));
      return kindOf(name).apply(edited, Object.fromEntries(given.map((key) => [key, entry[key]])));
    }, reading),
  );
}

// Patients who have moved from the GraphQL back end to the other one

/** "measures:42" in Base64 is a reading of the GraphQL back end. The other one has it under another id. */
const hasMoved = ({ functionality }: AppState, { id }: Entry) =>
  functionality.isHV && Boolean(id?.startsWith(btoa('measures:')));

/** Edits that were stored without their reading's time and values get them from the list. */
export const withOriginals = (state: FiledMeasurements): EditQueues =>
  EDIT_NAMES.reduce((queues, name) => {
    const entries = queueOf(state, name).map((entry) => {
      const reading = state[entry.vitalGroupName].measurements.find((each) => isSameStored(each, entry));
      if (entry.original || !reading) return entry;
      return { ...entry, original: { measuredAt: reading.measuredAt, vitals: reading.vitals } };
    });
    return withQueue(queues, name, entries);
  }, state as EditQueues);

const movedReadings = createQueue<Entry, StoredReading>({
  waiting: (state) =>
    EDIT_NAMES.flatMap((name) => queueOf(state.measurements, name)).filter(
      (entry) => entry.original && hasMoved(state, entry),
    ),
  keyOf: ({ id = '' }) => id,
  async send({ vitalGroupName: name, original }) {
    const vitalGroup = { name, description: name, vitals: [] };
    const found = original && (await uploads().findMeasurement({ vitalGroup, meta: {}, ...original }));
    if (!found) throw new Error('The back end doesn’t hold the reading');
    return found;
  },
  resolve: ({ id = '', vitalGroupName }, found) => ({
    type: 'MEASUREMENTS::FOUND_MOVED_READING',
    vitalGroupName,
    movedId: id,
    ...found,
  }),
});

export const findMovedReadings = () => movedReadings.start();

function nameMovedReading(
  state: MeasurementsState,
  { vitalGroupName, movedId, id, resultId }: Extract<Action, { type: 'MEASUREMENTS::FOUND_MOVED_READING' }>,
) {
  const changed = named(state, (entry) => entry.id === movedId, { id, resultId });
  return withGroup(changed, vitalGroupName, {
    measurements: withPendingEdits(changed, state[vitalGroupName].measurements),
  });
}

// Sending

const isSendable = (name: EditName) => (entry: Entry) =>
  typeof entry.id === 'string' && (name === 'NOTE' || typeof entry.resultId === 'string');

function reportSuccess(name: EditName, entry: Entry) {
  trackWithProperties(EDITS[name].success, { [PROPERTIES_DATA_ID]: entry.id });
  if (name !== 'MEAL_TYPE') return;
  trackWithProperties(EVENT_UPLOAD_BLOOD_SUGAR_MEAL_TYPE, {
    [PROPERTIES_DATA_TYPE]: 'BG',
    [PROPERTIES_DATA_ID]: entry.id,
    [PROPERTIES_MEAL_TYPE]: (entry as OfflineEditRequest<'MEAL_TYPE'>).periodOfTheDay ?? '',
  });
}

const createLine = (name: EditName) =>
  createQueue<Entry>({
    topic: 'readings',
    waiting: (state) =>
      queueOf(state.measurements, name).filter((entry) => isSendable(name)(entry) && !hasMoved(state, entry)),
    keyOf: ({ id = '' }) => id,
    // After a kill a reading is looked for by its time, so the back end must not have one that the storage hasn't.
    storesFirst: name === 'MEASURED_AT',
    promise: ({ id = '' }) => ({ type: `MEASUREMENTS::PROMISE_SUBMIT_${name}`, reqId: id }),
    send: ({ id = '', resultId = '', ...entry }) => kindOf(name).upload(uploads(), { ...entry, id, resultId }),
    resolve: (sent) => ({ type: `MEASUREMENTS::RESOLVE_SUBMIT_${name}`, reqId: sent.id ?? '', sent }),
    reject: ({ id = '' }, error) => ({ type: `MEASUREMENTS::REJECT_SUBMIT_${name}`, reqId: id, error }),
  });

const lines = Object.fromEntries(EDIT_NAMES.map((name) => [name, createLine(name)])) as Record<
  EditName,
  ReturnType<typeof createLine>
>;

export const submitNote = () => lines.NOTE.start();
export const submitMealType = () => lines.MEAL_TYPE.start();
export const submitMeasuredAt = () => lines.MEASURED_AT.start();
export const submitMoods = () => lines.MOODS.start();
export const submitBpMedicine = () => lines.BP_MEDICATION.start();

/** The uploads of all queues. */
export const submitEdits = (): Thunk[] => EDIT_NAMES.map((name) => lines[name].start());

/** Settles when every edit that waits has been tried once. */
export const uploadAllEdits = (): Thunk<Promise<unknown>> => (dispatch, getState) =>
  Promise.all(
    EDIT_NAMES.map((name) => {
      dispatch(lines[name].start(queueOf(getState().measurements, name).flatMap(({ id }) => id ?? [])));
      return dispatch(lines[name].rest());
    }),
  );

// The slice's share

const valuesText = (name: EditName, entry: Entry) =>
  JSON.stringify((kindOf(name).values as (keyof Entry)[]).map((key) => entry[key]));

function reduceEdit(state: MeasurementsState, name: EditName, action: Action): MeasurementsState {
  const [flag, flagId] = EDITS[name].flags;
  const queue = queueOf(state, name);
  switch (action.type) {
    case `MEASUREMENTS::ADD_OFFLINE_${name}`:
      return record(state, name, action as EditAction);
    case `MEASUREMENTS::PROMISE_SUBMIT_${name}`:
      return { ...state, [flag]: true, [flagId]: (action as { reqId: string }).reqId };
    case `MEASUREMENTS::RESOLVE_SUBMIT_${name}`: {
      const { reqId, sent } = action as { reqId: string; sent: Entry };
      reportSuccess(name, sent);
      // An entry that has been changed since it was sent stays, and goes out again.
      const left = queue.filter((entry) => entry.id !== reqId || valuesText(name, entry) !== valuesText(name, sent));
      return withQueue({ ...state, [flag]: false, [flagId]: null }, name, left);
    }
    case `MEASUREMENTS::REJECT_SUBMIT_${name}`: {
      const { reqId, error } = action as { reqId: string; error: unknown };
      trackWithProperties(EDITS[name].failure, { error });
      const tried = queue.map((entry) =>
        entry.id === reqId ? { ...entry, error, attempts: (entry.attempts ?? 0) + 1 } : entry,
      );
      return withQueue({ ...state, [flag]: false, [flagId]: null }, name, tried);
    }
    default:
      return state;
  }
}

const EDIT_ACTION = /^MEASUREMENTS::(?:ADD_OFFLINE|(?:PROMISE|RESOLVE|REJECT)_SUBMIT)_(.+)$/;

export function reduceEditQueues(state: MeasurementsState, action: Action): MeasurementsState {
  if (action.type === 'MEASUREMENTS::FOUND_MOVED_READING') {
    action.asyncDispatch(submitEdits());
    return nameMovedReading(state, action);
  }
  const name = EDIT_ACTION.exec(action.type)?.[1];
  return name && Object.hasOwn(EDITS, name) ? reduceEdit(state, name as EditName, action) : state;
}
