import { useEffect, useState } from 'react';
import type { AppState, Thunk } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';

/** A session's slice module. */
interface SessionOperations {
  prepareForMeasurement(): Thunk;
  endMeasurement(): Thunk;
}

/** The page that began each session. A page that was replaced may go only after its successor has come. */
const owners = new WeakMap<object, object>();

/**
 * Runs a session for as long as the page is there, and gives its state. The last picture stays while the session has
 * ended and the page is on its way out.
 */
export function useDeviceSession<S extends { measurementInSession: boolean }>(
  select: (state: AppState) => S,
  { prepareForMeasurement, endMeasurement }: SessionOperations,
): S {
  const dispatch = useAppDispatch();
  const present = useAppState(select);
  const [shown, setShown] = useState(present);
  if (present.measurementInSession && present !== shown) setShown(present);

  useEffect(() => {
    const page = {};
    owners.set(endMeasurement, page);
    dispatch(prepareForMeasurement());
    return () => {
      if (owners.get(endMeasurement) === page) dispatch(endMeasurement());
    };
  }, [dispatch, prepareForMeasurement, endMeasurement]);

  return shown;
}
