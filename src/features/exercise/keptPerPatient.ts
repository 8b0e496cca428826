import type { AppState } from '#/store/store';
import { type ExerciseState, initialExerciseState, isTracking, type KeptExercise } from './exerciseState';

function keptOf(state: ExerciseState): KeptExercise {
  const { notificationEnabled, featureEnabledAt, readableFrom, steps, exerciseStatus, pageInfo } = state;
  const { unread, lastReadDate, lastReadDay } = state;
  const featureEnabled = isTracking(state);
  return {
    ...{ notificationEnabled, featureEnabledAt, featureEnabled, exerciseStatus },
    ...{ readableFrom, steps, pageInfo },
    ...{ unread, lastReadDate, lastReadDay },
  };
}

/** Whether the health platform is there is the phone's matter, not the patient's. */
const afresh = ({ serviceAvailable, users }: ExerciseState): ExerciseState => ({
  ...initialExerciseState,
  featureEnabledAt: Date.now(),
  serviceAvailable,
  users,
});

export function restored(state: ExerciseState, stored: Partial<ExerciseState>): ExerciseState {
  const before = { ...initialExerciseState, ...stored };
  // The platform may have answered before the restore.
  const serviceAvailable = state.serviceAvailable || before.serviceAvailable;
  return { ...afresh(before), ...keptOf(before), owner: before.owner, serviceAvailable };
}

/** Files the patient's steps, the unsent ones among them, and starts afresh. */
export function filedAway(state: ExerciseState): ExerciseState {
  const { owner, users } = state;
  if (!owner) return afresh(state);
  const others = users.filter(({ userId }) => userId !== owner.userId);
  return { ...afresh(state), users: [...others, { ...owner, measurements: keptOf(state) }] };
}

/** The slice of this patient. An app that was killed during a change of patients may still hold the other's. */
export function forPatient(state: ExerciseState, { id: userId, username }: AppState['auth']['user']): ExerciseState {
  if (!userId || state.owner?.userId === userId) return state;
  const free = state.owner ? filedAway(state) : state;
  const filed = free.users.find((each) => each.userId === userId);
  const users = free.users.filter((each) => each !== filed);
  return { ...free, ...filed?.measurements, users, owner: { userId, username: username ?? null } };
}
