import type { Action, AppState } from '#/store/store';
import { READING_GROUPS, type ReadingGroupName } from '#/vitals/measurementRecord';
import { EDIT_QUEUES } from './editQueues';
import {
  type EditQueues,
  type FiledMeasurements,
  initialState,
  type MeasurementsState,
  PAGE_SIZE,
  type VitalGroupState,
} from './state';

/*
 * Whose readings are whose. The fields outside `users` belong to one patient, `owner`. When that patient leaves, they
 * are filed under their name, and come back from there once, at their next sign-in.
 */

const queuesOf = (state: Partial<EditQueues> | null | undefined): EditQueues =>
  Object.fromEntries(EDIT_QUEUES.map((queue) => [queue, state?.[queue] ?? []])) as unknown as EditQueues;

const byGroup = <T>(make: (name: ReadingGroupName) => T) =>
  Object.fromEntries(READING_GROUPS.map((name) => [name, make(name)])) as Record<ReadingGroupName, T>;

/** What is loaded again while the patient scrolls isn't kept: a long list would be written anew with every reading. */
function withoutFurtherPages({ measurements, missedMeasurements, coveredEntries, ...group }: VitalGroupState) {
  return {
    ...group,
    measurements: measurements.slice(0, PAGE_SIZE),
    missedMeasurements: missedMeasurements.slice(0, PAGE_SIZE),
    coveredEntries: Math.min(coveredEntries, PAGE_SIZE),
  };
}

function filed(state: MeasurementsState): FiledMeasurements {
  const groups = byGroup((name) => {
    const { offlineMeasurements, offlineMeasurementsFromDevice, measurements, pageInfo, coveredEntries } =
      withoutFurtherPages(state[name]);
    return { offlineMeasurements, offlineMeasurementsFromDevice, measurements, pageInfo, coveredEntries };
  });
  return { ...groups, ...queuesOf(state) };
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
  };
};

/** Puts the patient's data away and leaves the slice to the next one. */
function fileAway(state: MeasurementsState, patient: { id?: string; username?: string }): MeasurementsState {
  const { id: userId, username = null } = patient;
  if (!userId) return { ...initialState, users: state.users };
  const others = state.users.filter((entry) => entry.userId !== userId);
  return { ...initialState, users: [...others, { userId, username, measurements: filed(state) }] };
}

/** The entry stays without its data: the sign-in page looks names up there, and old data must not come back twice. */
function takeBack(state: MeasurementsState, userId: string | undefined): MeasurementsState {
  const snapshot = state.users.find((entry) => entry.userId === userId)?.measurements;
  if (!userId || !snapshot) return state;
  return {
    ...initialState,
    users: state.users.map((entry) => (entry.userId === userId ? { ...entry, measurements: null } : entry)),
    ...byGroup((name) => restoredGroup(snapshot[name])),
    ...queuesOf(snapshot),
  };
}

export function restoreMeasurements(
  state: MeasurementsState,
  { payload }: Extract<Action, { type: 'persist/REHYDRATE' }>,
): MeasurementsState {
  const stored = payload.measurements as Stored<MeasurementsState> | null | undefined;
  if (!stored) return state;
  const restored: MeasurementsState = {
    ...initialState,
    users: stored.users ?? initialState.users,
    owner: stored.owner ?? null,
    supportedVitalGroups: stored.supportedVitalGroups ?? [],
    ...byGroup((name) => restoredGroup(stored[name])),
    ...queuesOf(stored as Partial<EditQueues>),
  };
  // Slices are written one after the other: an app that was killed in the middle of a change of patients comes back
  // with the session of one and the readings of the other.
  const patientId = payload.auth?.lastLoggedInUserId ?? undefined;
  const { owner } = restored;
  if (!owner || owner.id === patientId) return restored;
  return { ...takeBack(fileAway(restored, owner), patientId), owner: payload.auth?.user ?? null };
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

/** A reading whose patient left during its upload must not go out again when they return. */
export function forgetUploaded(
  state: MeasurementsState,
  { vitalGroupName, tempId }: { vitalGroupName: ReadingGroupName; tempId: string },
): MeasurementsState {
  const without = <T extends Record<ReadingGroupName, Pick<VitalGroupState, 'offlineMeasurements'>>>(data: T): T => {
    const group = data[vitalGroupName];
    const offlineMeasurements = group.offlineMeasurements.filter((reading) => reading.tempId !== tempId);
    return { ...data, [vitalGroupName]: { ...group, offlineMeasurements } };
  };
  const users = state.users.map((entry) => ({
    ...entry,
    measurements: entry.measurements && without(entry.measurements),
  }));
  return { ...without(state), users, submitting: false, submittingTempId: null };
}
