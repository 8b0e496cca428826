import { useEffect, useEffectEvent } from 'react';
import type { ReadResult } from '../camera';

const open = new Set<(result: ReadResult) => void>();

export function CodeCamera({ onRead }: { onRead(result: ReadResult): void }) {
  const report = useEffectEvent(onRead);
  useEffect(() => {
    const read = (result: ReadResult) => report(result);
    open.add(read);
    return () => {
      open.delete(read);
    };
  }, []);
  return null;
}

export const openCameras = () => open.size;

/** A code comes into sight of every open camera. */
export const showCode = (data: string) => {
  for (const read of open) read({ data });
};
