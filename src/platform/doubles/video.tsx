import { useEffect, useImperativeHandle, useState } from 'react';
import type { VideoProps } from '../video';

let shown: (VideoProps & { seeks: number[] }) | null = null;

/** The video on the screen: tests read `playing` and `seeks`, and call its handlers as a player would. */
export const shownVideo = () => shown;

export function Video(props: VideoProps) {
  const [seeks] = useState<number[]>([]);
  useImperativeHandle(props.ref, () => ({ seek: (seconds) => void seeks.push(seconds) }));
  useEffect(() => {
    shown = { ...props, seeks };
    return () => {
      shown = null;
    };
  });
  return null;
}
