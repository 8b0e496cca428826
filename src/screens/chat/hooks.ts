import { useEffect, useEffectEvent } from 'react';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { useTrailingEdge } from '#/components/buttons/useTrailingEdge';
import { loadMore } from '#/features/chat/history';
import { onHardwareBack } from '#/platform/phone';
import { useAppDispatch } from '#/store/useStore';

/** For the end of a list: asks for the history's next page, as long as the list is `wanting` and none has failed. */
export function useOlderPages(wanting: boolean) {
  const dispatch = useAppDispatch();
  const afterRest = useTrailingEdge(500);
  return () =>
    afterRest(() =>
      dispatch((_, getState) => {
        if (wanting && !getState().chat.loadMoreError) void dispatch(loadMore());
      }),
    );
}

/** Android's back key, once for a quick row of presses. */
export function useBackKey(goBack: () => void) {
  const isFirst = useLeadingEdge(100);
  const press = useEffectEvent(() => {
    if (isFirst()) goBack();
    return true;
  });
  useEffect(() => onHardwareBack(() => press()), []);
}
