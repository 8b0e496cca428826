import { type ReactNode, useEffect, useEffectEvent } from 'react';

interface AutoDisappearProps {
  /** Milliseconds, counted once from the first showing. */
  disappearTime?: number;
  /** The screen removes the wrapper in it. */
  disappear?: () => void;
  children?: ReactNode;
}

export function AutoDisappear({ disappearTime, disappear, children }: AutoDisappearProps) {
  const start = useEffectEvent(() => {
    if (disappearTime && disappear) return setTimeout(() => end(), disappearTime);
  });
  const end = useEffectEvent(() => disappear?.());

  useEffect(() => {
    const timer = start();
    return () => clearTimeout(timer);
  }, []);

  return children;
}
