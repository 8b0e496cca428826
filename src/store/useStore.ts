import { useDispatch, useSelector } from 'react-redux';
import type { AppState, Dispatch } from './store';

export const useAppState = useSelector.withTypes<AppState>();
export const useAppDispatch: () => Dispatch = useDispatch as () => Dispatch;
