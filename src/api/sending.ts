import { whenStored } from '#/store/persistence';
import type { AppState, Thunk } from '#/store/store';
import { isOpen } from './queue/outcome';
import { PatientLeft, samePatient } from './transport/openRequests';
import { withTimeout } from './transport/request';

/** A lost request must not hold up all that comes after it. */
export const LONGEST_WAIT = 60_000;

/** Storage that hangs or fails keeps nothing from the clinic. */
const LONGEST_WRITE = 2000;

type Ask<T> = (state: AppState) => Promise<T>;

/**
 * Looks for what an earlier try may have brought. Where the back end won't tell, it is sent again: to have it twice is the
 * lesser harm.
 */
export const lookFor = <T>(search: Promise<T>): Promise<T | undefined> =>
  search.catch((error) => {
    if (isOpen(error)) throw error;
    return undefined;
  });

/** Before something goes out that mustn't be sent twice, the storage knows of the try. */
export const whenTryIsStored = (): Thunk<Promise<void>> => async (dispatch) => {
  const storing = dispatch(whenStored());
  if (storing) await withTimeout(() => storing, LONGEST_WRITE).catch(() => {});
};

/** How writes and queues reach the back end: as long as the patient stays who is there now. */
export function sendingFor(getState: () => AppState, longestWait = LONGEST_WAIT) {
  const isSamePatient = samePatient();
  const send = async <T>(ask: Ask<T>) => {
    if (!isSamePatient() || !getState().auth.isLoggedIn) throw new PatientLeft(false);
    return withTimeout(() => ask(getState()), longestWait);
  };
  return { isSamePatient, send };
}
