import { useEffect, useEffectEvent, useState } from 'react';
import { useIsAway } from './useIsAway';

const SECOND = 1000;

/**
 * The milliseconds until a moment, in whole seconds. It reads the clock at every picture, so that it's right after a
 * sleep too, and tells when the time has come. Without a moment it waits.
 */
export function useCountdown(moment: number | null | undefined, onEnd?: () => void) {
  const isCounting = typeof moment === 'number';
  const timeLeft = () => Math.max(0, (moment ?? 0) - Date.now());
  const wholeSeconds = () => SECOND * Math.floor(timeLeft() / SECOND);
  const [left, setLeft] = useState(wholeSeconds);
  const isAway = useIsAway();
  const showTimeLeft = useEffectEvent(() => {
    setLeft(wholeSeconds());
    if (timeLeft() === 0) onEnd?.();
    return timeLeft() > 0;
  });
  useEffect(() => {
    // An iPhone knows no display frames behind other apps: it would do nothing else.
    if (!isCounting || isAway) return;
    const tick = () => {
      if (showTimeLeft()) frame = requestAnimationFrame(tick);
    };
    let frame = requestAnimationFrame(tick);
    return () => cancelAnimationFrame(frame);
  }, [isCounting, isAway]);
  return left;
}
