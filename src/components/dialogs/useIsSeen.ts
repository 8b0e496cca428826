import { use, useSyncExternalStore } from 'react';
import { useIsAway } from '../useIsAway';
import { IsDialogShown } from './dialogContexts';
import { isDialogOpen, watchDialogs } from './dialogStore';
import { usePageInFront } from './usePageInFront';

/** Whether neither a page nor a dialogue covers the caller, and the app is in front. What moves without end rests else. */
export function useIsSeen() {
  const isPageInFront = usePageInFront();
  const isUnderDialog = useSyncExternalStore(watchDialogs, isDialogOpen);
  const isDialogShown = use(IsDialogShown);
  return !useIsAway() && (isDialogShown ?? (isPageInFront && !isUnderDialog));
}
