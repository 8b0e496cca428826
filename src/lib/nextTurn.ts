/**
 * Runs work after the present dispatch and all that it queued, and before any timer. Phones and browsers have no
 * common call for this; a settled promise's callback runs at that moment on both.
 */
export function nextTurn(work: () => void) {
  Promise.resolve()
    .then(work)
    .catch((error) => {
      // Out of the promise, so that it is reported like any other uncaught error.
      setTimeout(() => {
        throw error;
      });
    });
}
