import { currentAppState, watchAppState } from '#/platform/foreground';

/** Does the work at once, or as soon as the patient is back from other apps. */
export function whenInFront(work: () => void) {
  if (currentAppState() !== 'background') return work();
  const stop = watchAppState((state) => {
    if (state !== 'active') return;
    stop();
    work();
  });
}
