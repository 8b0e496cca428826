import type { AppState } from '#/store/store';
import { isOpen } from './queue/outcome';
import { PatientLeft, samePatient } from './transport/openRequests';
import { withTimeout } from './transport/request';

/** The GraphQL form waits for ever; a lost request must not hold up all that comes after it. */
export const LONGEST_WAIT = 60_000;

type Ask<T> = (state: AppState) => Promise<T>;

/** How writes and queues reach the back end: as long as the patient stays who is there now. */
export function sendingFor(getState: () => AppState, longestWait = LONGEST_WAIT) {
  const isSamePatient = samePatient();
  const send = async <T>(ask: Ask<T>) => {
    if (!isSamePatient() || !getState().auth.isLoggedIn) throw new PatientLeft(false);
    return withTimeout(() => ask(getState()), longestWait);
  };
  /** What came of an earlier try. Where the back end won't tell, it is sent again: twice is the lesser harm. */
  const look = <T>(findSent: Ask<T | undefined>) =>
    send(findSent).catch((error) => {
      if (isOpen(error)) throw error;
      return undefined;
    });
  return { isSamePatient, send, look };
}
