import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { type Ref, useEffect, useImperativeHandle } from 'react';
import { StyleSheet } from 'react-native';

export interface VideoHandle {
  seek(seconds: number): void;
}

/** All times are in seconds. */
export interface VideoProps {
  address: string;
  playing: boolean;
  /** The system's own buttons. */
  controls?: boolean;
  onLoad?(duration: number): void;
  /** Once a second while it plays. */
  onProgress?(position: number): void;
  onEnd?(): void;
  onError?(error: Error): void;
  ref?: Ref<VideoHandle>;
}

/** Fits the video into its place. It sounds with the silent switch on, and never plays in the background. */
export function Video({ address, playing, controls = false, onLoad, onProgress, onEnd, onError, ref }: VideoProps) {
  const player = useVideoPlayer(address, (created) => {
    created.timeUpdateEventInterval = 1;
    created.staysActiveInBackground = false;
  });

  useImperativeHandle(ref, () => ({ seek: (seconds) => void Object.assign(player, { currentTime: seconds }) }));
  useEffect(() => (playing ? player.play() : player.pause()), [player, playing]);
  useEventListener(player, 'sourceLoad', ({ duration }) => onLoad?.(duration));
  useEventListener(player, 'timeUpdate', ({ currentTime }) => player.playing && onProgress?.(currentTime));
  useEventListener(player, 'playToEnd', () => onEnd?.());
  useEventListener(player, 'statusChange', ({ error }) => error && onError?.(new Error(error.message)));

  return (
    <VideoView
      player={player}
      nativeControls={controls}
      // Android opens it as another app's page, and this one's films stop while it is away.
      fullscreenOptions={{ enable: false }}
      contentFit="contain"
      // Android's default draws outside the views' order: a film in a dialogue could lie under one of the page.
      surfaceType="textureView"
      style={StyleSheet.absoluteFill}
    />
  );
}
