import { mergeById } from '#/api/queue/mergeById';
import { outOfStorage } from '#/api/queue/queue';
import type { Action, AppState } from '#/store/store';
import {
  isReadingGroup,
  type MeasurementRecord,
  READING_GROUPS,
  type ReadingGroupName,
} from '#/vitals/measurementRecord';
import { EDIT_QUEUES, editedReading, withOriginals } from './editQueues';
import { latestIn } from './merged';
import { awaitsRecheck } from './selectors';
import {
  type EditQueues,
  type FiledMeasurements,
  initialState,
  type MeasurementsState,
  PAGE_SIZE,
  type VitalGroupState,
  withGroup,
} from './state';
import { withUploaded } from './uploadBuffer';

/*
 * Whose readings are whose. The fields outside `users` belong to one patient, `owner`. When that patient leaves, they
 * are filed under their name, and come back from there once, at their next sign-in.
 */

const queuesOf = (state: Partial<EditQueues> | null | undefined): EditQueues =>
  Object.fromEntries(EDIT_QUEUES.map((queue) => [queue, state?.[queue] ?? []])) as unknown as EditQueues;

const byGroup = <T>(make: (name: ReadingGroupName) => T) =>
  Object.fromEntries(READING_GROUPS.map((name) => [name, make(name)])) as Record<ReadingGroupName, T>;

/** What is loaded again while the patient scrolls isn't kept: a long list would be written anew with every reading. */
function withoutFurtherPages({
  measurements,
  missedMeasurements,
  coveredEntries,
  reachedEnd,
  ...group
}: VitalGroupState) {
  const latest = latestIn(measurements, PAGE_SIZE);
  const isItsTop = latest.every((reading, index) => reading === measurements[index]);
  return {
    ...group,
    measurements: latest,
    missedMeasurements: missedMeasurements.slice(0, PAGE_SIZE),
    coveredEntries: isItsTop ? Math.min(coveredEntries, PAGE_SIZE) : 0,
  };
}

/** What a restart gives back. */
export const persistedMeasurements = (state: MeasurementsState) => ({
  users: state.users,
  owner: state.owner,
  supportedVitalGroups: state.supportedVitalGroups,
  ...byGroup((name) => withoutFurtherPages(state[name])),
  ...queuesOf(state),
});

type Stored<T> = { [K in keyof T]?: T[K] | null };

const restoredGroup = (stored: Stored<VitalGroupState> | null | undefined): VitalGroupState => {
  const measurements = stored?.measurements ?? [];
  const missedMeasurements = stored?.missedMeasurements ?? [];
  return {
    ...initialState.BP,
    measurements,
    missedMeasurements,
    offlineMeasurements: stored?.offlineMeasurements ?? [],
    offlineMeasurementsFromDevice: stored?.offlineMeasurementsFromDevice ?? [],
    lastLoadTime: stored?.lastLoadTime || null,
    pageInfo: stored?.pageInfo ?? initialState.BP.pageInfo,
    coveredEntries: stored?.coveredEntries ?? measurements.length + missedMeasurements.length,
    checkedTotal: stored?.checkedTotal ?? null,
  };
};

/**
 * What the back end doesn't have, which includes the level of a blood pressure that is to be taken again. The rest is
 * loaded at the next sign-in, which needs the network anyway.
 */
function unsent(data: Stored<FiledMeasurements>): FiledMeasurements {
  const { pageInfo, coveredEntries } = initialState.BP;
  const all = { ...byGroup((name) => restoredGroup(data[name])), ...queuesOf(data as Partial<EditQueues>) };
  const groups = byGroup((name) => {
    const { offlineMeasurements, offlineMeasurementsFromDevice, measurements } = all[name];
    const awaited = measurements.filter((reading) => awaitsRecheck(reading, Date.now()));
    return { offlineMeasurements, offlineMeasurementsFromDevice, measurements: awaited, pageInfo, coveredEntries };
  });
  return { ...groups, ...queuesOf(withOriginals(all)) };
}

const tempIdOf = ({ tempId }: MeasurementRecord) => tempId;

/** Two holdings of one patient as one: the unsent work of both, and the later one's list if it has any. */
function joined(earlier: FiledMeasurements | null | undefined, later: FiledMeasurements): FiledMeasurements {
  if (!earlier) return later;
  const groups = byGroup((name) => {
    const [before, after] = [restoredGroup(earlier[name]), restoredGroup(later[name])];
    const { measurements, pageInfo, coveredEntries } = after.measurements.length > 0 ? after : before;
    const uploaded = new Set([...before.measurements, ...after.measurements].map(tempIdOf));
    const waiting = (list: 'offlineMeasurements' | 'offlineMeasurementsFromDevice') =>
      mergeById(before[list], after[list], tempIdOf).filter(({ tempId }) => !tempId || !uploaded.has(tempId));
    return {
      measurements,
      pageInfo,
      coveredEntries,
      offlineMeasurements: waiting('offlineMeasurements'),
      offlineMeasurementsFromDevice: waiting('offlineMeasurementsFromDevice'),
    };
  });
  const queues = EDIT_QUEUES.map((queue) => [
    queue,
    mergeById<{ id?: string; tempId?: string }>(earlier[queue] ?? [], later[queue] ?? [], editedReading),
  ]);
  return { ...groups, ...queuesOf(Object.fromEntries(queues)) };
}

type Users = MeasurementsState['users'];
type Patient = { id?: string | null; username?: string | null };

const snapshotOf = (users: Users, userId: string | null | undefined) =>
  users.find((entry) => entry.userId === userId)?.measurements;

/** Where the uploaded readings aren't filed, a reading may have been one of them: the back end is asked first. */
export const inDoubt = (reading: MeasurementRecord): MeasurementRecord => ({
  triedTime: reading.measuredAt,
  ...outOfStorage(reading),
});

/** What was sent while the phone was full still waits in its storage, and knows of no try. */
const mayBeSent = <S extends FiledMeasurements>(data: S): S => ({
  ...data,
  ...byGroup((name) => ({ ...data[name], offlineMeasurements: data[name].offlineMeasurements.map(inDoubt) })),
});

/** Adds the unsent part of a patient's data to what is filed under them. */
function fileUnder(users: Users, { id: userId, username }: Patient, data: FiledMeasurements | null): Users {
  if (!userId) return users;
  const before = users.find((entry) => entry.userId === userId);
  const measurements = data ? unsent(joined(before?.measurements, data)) : (before?.measurements ?? null);
  const entry = { userId, username: username ?? before?.username ?? null, measurements };
  return [...users.filter((each) => each !== before), entry];
}

/** Puts the patient's data away and leaves the slice to the next one. */
const fileAway = (state: MeasurementsState, patient: Patient): MeasurementsState => ({
  ...initialState,
  users: fileUnder(state.users, patient, state),
});

/** The entry stays without its data: the sign-in page looks names up there, and old data must not come back twice. */
function takeBack(state: MeasurementsState, userId: string | undefined): MeasurementsState {
  const snapshot = userId && snapshotOf(state.users, userId);
  if (!snapshot) return state;
  const data = joined(snapshot, state);
  return {
    ...initialState,
    users: state.users.map((entry) => (entry.userId === userId ? { ...entry, measurements: null } : entry)),
    ...byGroup((name) => restoredGroup(data[name])),
    ...queuesOf(data),
  };
}

function restoredSlice(record: unknown): MeasurementsState {
  const stored = (record ?? {}) as Stored<MeasurementsState>;
  const own = mayBeSent({
    ...byGroup((name) => restoredGroup(stored[name])),
    ...queuesOf(stored as Partial<EditQueues>),
  });
  return {
    ...initialState,
    users: (stored.users ?? initialState.users).map((entry) => ({
      ...entry,
      measurements: entry.measurements && mayBeSent(unsent(entry.measurements)),
    })),
    owner: stored.owner ?? null,
    supportedVitalGroups: stored.supportedVitalGroups ?? [],
    ...own,
    ...queuesOf(withOriginals(own)),
  };
}

/** Two stored slices as one, with everybody's data filed: the restore takes back those of the session's patient. */
export function joinStoredMeasurements(earlier: unknown, later: unknown) {
  if (!earlier) return later;
  const [before, after] = [restoredSlice(earlier), restoredSlice(later)].map(
    (slice) => fileAway(slice, slice.owner ?? {}).users,
  );
  const users = after.reduce(
    (all, { userId, username, measurements }) => fileUnder(all, { id: userId, username }, measurements),
    before,
  );
  return { users };
}

export function restoreMeasurements(
  state: MeasurementsState,
  { payload: { auth, measurements } }: Extract<Action, { type: 'persist/REHYDRATE' }>,
): MeasurementsState {
  const restored = measurements ? restoredSlice(measurements) : state;
  // Slices are written one after the other: an app that was killed in the middle of a change of patients comes back
  // with the session of one and the readings of the other, or of nobody.
  const patientId = auth?.lastLoggedInUserId ?? undefined;
  const { owner } = restored;
  const own = owner && owner.id !== patientId ? fileAway(restored, owner) : restored;
  if (!patientId) return own;
  return { ...takeBack(own, patientId), owner: { id: patientId, username: auth?.user?.username } };
}

/** After a sign-in. Readings that are still in place are newer than any snapshot. */
export function initializeMeasurements(state: MeasurementsState, { auth }: AppState, restoreSnapshot: boolean) {
  const { id, username } = auth.user;
  return { ...(restoreSnapshot ? takeBack(state, id) : state), owner: { id, username } };
}

export const leaveMeasurements = (state: MeasurementsState, { auth }: AppState) => fileAway(state, auth.user);

/** Drops all but what the back end doesn't have yet. */
export const resetMeasurements = (state: MeasurementsState): MeasurementsState => ({
  ...initialState,
  users: state.users,
  owner: state.owner,
  supportedVitalGroups: state.supportedVitalGroups,
  ...byGroup((name) => {
    const { offlineMeasurements, offlineMeasurementsFromDevice } = state[name];
    return { ...initialState[name], offlineMeasurements, offlineMeasurementsFromDevice };
  }),
  ...queuesOf(state),
});

/** A reading whose patient left during its upload must not go out again, be they back by now or not. */
export function storedAfterSignOut(
  state: MeasurementsState,
  action: Extract<Action, { type: 'MEASUREMENTS::STORED_AFTER_SIGN_OUT' }>,
): MeasurementsState {
  if (state.owner?.id === action.patientId) return withUploaded(state, action);
  const users = state.users.map((entry) =>
    entry.userId === action.patientId && entry.measurements
      ? { ...entry, measurements: unsent(withUploaded(entry.measurements, action)) }
      : entry,
  );
  return { ...state, users };
}

/** Whether a patient's buffer or list holds the reading. */
export function holdsReading(data: FiledMeasurements | null | undefined, { vitalGroup, tempId }: MeasurementRecord) {
  const group = isReadingGroup(vitalGroup.name) ? data?.[vitalGroup.name] : undefined;
  const isIt = (reading: MeasurementRecord) => tempId !== undefined && reading.tempId === tempId;
  return Boolean(group?.offlineMeasurements.some(isIt) || group?.measurements.some(isIt));
}

export function fileMeasurement(
  state: MeasurementsState,
  { patientId, measurement }: Extract<Action, { type: 'MEASUREMENTS::FILE_MEASUREMENT' }>,
): MeasurementsState {
  if (holdsReading(snapshotOf(state.users, patientId), measurement)) return state;
  const data = withGroup(initialState, measurement.vitalGroup.name, { offlineMeasurements: [inDoubt(measurement)] });
  return { ...state, users: fileUnder(state.users, { id: patientId }, data) };
}
