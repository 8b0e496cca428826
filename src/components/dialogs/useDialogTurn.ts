import { useEffect, useId, useSyncExternalStore } from 'react';
import { hasTurn, joinLine, watchDialogs } from './dialogStore';
import { usePageInFront } from './usePageInFront';

/**
 * Whether a pop-up that nobody has asked for may show: only while its page is in front, and after all others. What the
 * patient opens herself shows at once.
 */
export function useDialogTurn(wanted: boolean) {
  const id = useId();
  const isWanted = usePageInFront() && wanted;
  useEffect(() => (isWanted ? joinLine(id) : undefined), [isWanted, id]);
  return useSyncExternalStore(watchDialogs, () => hasTurn(id)) && isWanted;
}
