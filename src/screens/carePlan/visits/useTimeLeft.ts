import { useEffect, useState } from 'react';

/** The time, anew every second. */
export function useNow() {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, []);
  return now;
}

/** The milliseconds until a moment; negative once it has passed. */
export const useTimeLeft = (moment: number) => moment - useNow();
