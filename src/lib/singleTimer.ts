/** A timer with at most one run ahead: starting it again replaces that run. */
export function singleTimer() {
  let pending: ReturnType<typeof setTimeout> | undefined;
  return {
    start(milliseconds: number, work: () => void) {
      clearTimeout(pending);
      pending = setTimeout(work, milliseconds);
    },
    cancel: () => clearTimeout(pending),
  };
}
