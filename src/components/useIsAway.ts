import { useSyncExternalStore } from 'react';
import { currentAppState, watchAppState } from '#/platform/foreground';

const isAway = () => ['background', 'inactive'].includes(currentAppState());

/** The patient has left the app for another one, or for the phone's own panels. */
export const useIsAway = () => useSyncExternalStore(watchAppState, isAway);
