import { useEffect, useEffectEvent } from 'react';
import { timeEvent, track, trackWithProperties } from './client';

interface Visit {
  shown?: string;
  timed: string;
  /** They are read when an event is sent. */
  properties?: Record<string, unknown>;
}

/** For a page that reports its own visit, as the route tracker does for the others. */
export function useTimedVisit({ shown, timed, properties }: Visit) {
  const report = useEffectEvent((event: string) =>
    properties ? trackWithProperties(event, properties) : track(event),
  );
  useEffect(() => {
    if (shown) report(shown);
    timeEvent(timed);
    return () => report(timed);
  }, [shown, timed]);
}
