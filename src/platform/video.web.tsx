import { useEffect, useImperativeHandle, useRef } from 'react';
import type { VideoProps } from './video';

export function Video({ address, playing, controls, onLoad, onProgress, onEnd, onError, ref }: VideoProps) {
  const video = useRef<HTMLVideoElement>(null);
  /** Browsers tell the position several times a second. */
  const toldSecond = useRef(0);

  useImperativeHandle(ref, () => ({
    seek: (seconds) => {
      if (video.current) video.current.currentTime = seconds;
    },
  }));

  useEffect(() => {
    // A play that a pause overtakes rejects. A video that can't be played says so by its own event.
    if (playing) video.current!.play().catch((error) => console.log('video', error));
    else video.current!.pause();
  }, [playing]);

  const tellProgress = ({ currentTime, paused }: HTMLVideoElement) => {
    if (paused || Math.floor(currentTime) === toldSecond.current) return;
    toldSecond.current = Math.floor(currentTime);
    onProgress?.(currentTime);
  };

  return (
    <video
      ref={video}
      src={address}
      controls={controls}
      playsInline
      preload="auto"
      onLoadedMetadata={({ currentTarget }) => onLoad?.(currentTarget.duration)}
      onTimeUpdate={({ currentTarget }) => tellProgress(currentTarget)}
      onEnded={() => onEnd?.()}
      onError={({ currentTarget }) => onError?.(new Error(currentTarget.error?.message || 'The video can’t be played'))}
      style={{ position: 'absolute', width: '100%', height: '100%', objectFit: 'contain' }}
    />
  );
}
