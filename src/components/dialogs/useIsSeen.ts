import { use, useSyncExternalStore } from 'react';
import { useIsAway } from '../useIsAway';
import { IsDialogShown } from './dialogContexts';
import { isDialogOpen, watchDialogs } from './dialogStore';
import { usePageInFront } from './usePageInFront';

/** Whether neither a page, a dialogue nor another app covers the caller. Else what moves without end rests. */
export function useIsSeen() {
  const isPageInFront = usePageInFront();
  const isUnderDialog = useSyncExternalStore(watchDialogs, isDialogOpen);
  const isDialogShown = use(IsDialogShown);
  return !useIsAway() && (isDialogShown ?? (isPageInFront && !isUnderDialog));
}
