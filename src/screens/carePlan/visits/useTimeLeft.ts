import { useEffect, useState } from 'react';
import { useIsAway } from '#/components/useIsAway';

/** The time, anew every second. It rests while the app is away. */
export function useNow() {
  const isAway = useIsAway();
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    if (isAway) return;
    const tick = () => setNow(Date.now());
    tick();
    const timer = setInterval(tick, 1000);
    return () => clearInterval(timer);
  }, [isAway]);
  return now;
}

/** The milliseconds until a moment; negative once it has passed. */
export const useTimeLeft = (moment: number) => moment - useNow();
