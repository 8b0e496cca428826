import { nextTurn } from '#/lib/nextTurn';
import { showAlert } from '#/platform/alert';

/** Raises an alert once the present work is done, so that a reducer, a render or a closing modal can ask for one. */
export const SafeAlert = {
  alert(...request: Parameters<typeof showAlert>) {
    nextTurn(() => setTimeout(() => showAlert(...request), 0));
  },
};
