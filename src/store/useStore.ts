import { useDispatch, useSelector } from 'react-redux';
import type { AppState, Dispatch } from './store';

export const useAppState = useSelector.withTypes<AppState>();
export const useAppDispatch: () => Dispatch = useDispatch as () => Dispatch;

/**
 * What `read` makes of the phone's clock, such as whether a time is one of today. A page never reads the clock while
 * drawing: it would go on showing what it has drawn. This answers anew with every minute, and when the patient returns.
 */
export const useClock = <T extends string | number | boolean>(read: () => T): T => useAppState(() => read());
