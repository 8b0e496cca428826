import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { track, tracked, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { useTrailingEdge } from '#/components/buttons/useTrailingEdge';
import { Icon } from '#/components/icons/Icon';
import { StepSlider } from '#/components/inputs/StepSlider';
import { Failure, RoundButton, Waiting } from '#/components/media/overlays';
import { VideoPlayer } from '#/components/media/VideoPlayer';
import { Pressable, Text, TouchableOpacity } from '#/components/Text';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import type { VideoHandle } from '#/platform/video';

const BAR_SHOWN_FOR = 5000;
const JUMP = 10;

/** Minutes and seconds, without hours. */
export function clockOf(seconds: number) {
  const whole = Math.round(seconds);
  return [Math.floor(whole / 60), whole % 60].map((part) => String(part).padStart(2, '0')).join(':');
}

export interface VideoPlayerViewProps {
  videoUrl?: string;
  videoCover?: string;
  /** Seconds after which a preview ends; none when 0 or less. */
  maxDuration?: number;
  fullScreen: boolean;
  /** The patient has pressed play. */
  onPlayedVideo?(): void;
  onShrinkScreen(): void;
  onLoaded?(duration: number): void;
  refresh(): void;
  ref?: Ref<{ pauseVideo(): void }>;
}

const Control = (props: { icon: string; label: string; size: number; onPress(): void }) => (
  <TouchableOpacity role="button" aria-label={props.label} hitSlop={8} onPress={props.onPress}>
    <Icon name={props.icon} size={props.size} color="white" />
  </TouchableOpacity>
);

/** Plays a reward's video under controls of its own. It fills its place, and keeps its first address. */
export function VideoPlayerView({ maxDuration = -1, fullScreen, ref, ...props }: VideoPlayerViewProps) {
  const [{ videoUrl, videoCover }] = useState(props);
  const [showVideoCover, setShowVideoCover] = useState(true);
  const [showVideoControl, setShowVideoControl] = useState(false);
  const [isPlaying, setPlaying] = useState(false);
  const [currentTime, setCurrentTime] = useState(0);
  const [duration, setDuration] = useState(0);
  const [isLoading, setLoading] = useState(false);
  const [playError, setPlayError] = useState(!videoUrl);
  const [playFromBeginning, setPlayFromBeginning] = useState(false);
  const video = useRef<VideoHandle>(null);
  const isFirstTap = useLeadingEdge(500);
  const afterShowing = useTrailingEdge(BAR_SHOWN_FOR);
  const { f12, f14 } = useFontStyle();
  useImperativeHandle(ref, () => ({ pauseVideo: () => setPlaying(false) }));

  const isPreview = maxDuration > 0;
  const playable = isPreview ? Math.min(duration, maxDuration) : duration;
  const isFresh = showVideoCover && duration > 0;
  const controlInfo = playFromBeginning ? 'Watch again' : isPreview && isFresh && 'Video preview';
  const isBare = isPlaying && !showVideoControl;

  const showBar = (shown = true) => {
    setShowVideoControl(shown);
    afterShowing(() => setShowVideoControl(false));
  };
  const setGoing = (playing: boolean) => {
    setPlaying(playing);
    setPlayFromBeginning(false);
    setShowVideoCover(false);
  };
  const seek = (seconds: number) => {
    video.current?.seek(seconds);
    setCurrentTime(seconds);
    setGoing(true);
  };
  const offerAgain = () => {
    setCurrentTime(0);
    setPlaying(false);
    setPlayFromBeginning(true);
  };

  const pressPlay = () => {
    if (!isFirstTap('play')) return;
    trackWithProperties(events.CLICK_PLAY_ON_VIDEO_PLAYER_VIEW, { [events.PROPERTIES_VIDEO_PLAYING]: isPlaying });
    if (playFromBeginning) video.current?.seek(0);
    setGoing(!isPlaying);
    showBar(isPlaying);
    if (!isPlaying) props.onPlayedVideo?.();
  };
  const jump = (event: string, seconds: number) => () => {
    if (!isFirstTap(event)) return;
    track(event);
    showBar();
    seek(Math.min(playable, Math.max(0, currentTime + seconds)));
  };

  const loaded = (length: number) => {
    trackWithProperties(events.EVENT_LOADED_ON_VIDEO_PLAYER_VIEW, { [events.PROPERTIES_VIDEO_URL]: videoUrl });
    setDuration(length);
    setLoading(false);
    props.onLoaded?.(length);
  };
  const progressed = (position: number) => {
    if (isPreview && position > maxDuration) offerAgain();
    else if (isPlaying) setCurrentTime(position);
  };
  const failed = (error: Error) => {
    console.log('video', error);
    trackWithProperties(events.EVENT_PLAY_ERROR_ON_VIDEO_PLAYER_VIEW, {
      [events.PROPERTIES_VIDEO_URL]: videoUrl,
      [events.PROPERTIES_FAILED_REASON]: error,
    });
    setPlayError(true);
    setLoading(false);
    setPlaying(false);
  };

  const controls = (
    <View style={styles.controls}>
      <View style={styles.buttons}>
        {isPlaying && (
          <Control
            icon="rewind-10"
            label={t('Back 10 seconds')}
            size={40}
            onPress={jump(events.CLICK_BACKWARD_ON_VIDEO_PLAYER_VIEW, -JUMP)}
          />
        )}
        <Control
          icon={isPlaying ? 'pause' : 'play'}
          label={t(isPlaying ? 'Pause' : 'Play')}
          size={56}
          onPress={pressPlay}
        />
        {isPlaying && (
          <Control
            icon="fast-forward-10"
            label={t('Forward 10 seconds')}
            size={40}
            onPress={jump(events.CLICK_FORWARD_ON_VIDEO_PLAYER_VIEW, JUMP)}
          />
        )}
      </View>
      {!isPlaying && controlInfo && <Text style={[styles.white, styles.hint, f14]}>{t(controlInfo)}</Text>}
    </View>
  );

  return (
    <View style={styles.box}>
      {videoUrl ? (
        <VideoPlayer
          ref={video}
          source={videoUrl}
          playing={isPlaying}
          onLoadStart={() => setLoading(true)}
          onLoad={loaded}
          onProgress={progressed}
          onEnd={offerAgain}
          onError={failed}
        />
      ) : null}
      {videoCover && (showVideoCover || playError) ? (
        <Image source={{ uri: videoCover }} resizeMode="contain" style={styles.cover} />
      ) : null}
      {isLoading ? (
        <Waiting />
      ) : (
        <>
          <Pressable
            role="button"
            aria-label={t('Video controls')}
            onPress={tracked(
              events.CLICK_CONTROL_MASK_ON_VIDEO_PLAYER_VIEW,
              () => isFirstTap('mask') && showBar(!showVideoControl),
            )}
            style={[StyleSheet.absoluteFill, !isBare && styles.dimmed]}
          />
          {playError ? <Failure onRetry={props.refresh} /> : !isBare && controls}
        </>
      )}
      {showVideoControl && !playError && (
        <View style={styles.bar}>
          <Text
            style={[styles.white, f12]}
          >{`${clockOf(Math.min(currentTime, playable))} / ${clockOf(playable)}`}</Text>
          <StepSlider
            look="played"
            label={t('Video position')}
            steps={Math.max(1, Math.round(playable)) + 1}
            position={Math.round(currentTime)}
            onGrab={() => setPlaying(false)}
            onChange={(seconds) => {
              showBar();
              setCurrentTime(seconds);
            }}
            onRelease={(seconds) => {
              track(events.EVENT_SLIDER_CHANGE_ON_VIDEO_PLAYER_VIEW);
              seek(seconds);
            }}
          />
        </View>
      )}
      {fullScreen && !isBare && (
        <View style={styles.shrink}>
          <RoundButton
            icon="fullscreen-exit"
            label={t('Leave full screen')}
            onPress={tracked(events.CLICK_SHRINK_ON_VIDEO_PLAYER_VIEW, props.onShrinkScreen)}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flex: 1, backgroundColor: 'black' },
  cover: { position: 'absolute', inset: 0, backgroundColor: 'black' },
  dimmed: { backgroundColor: 'rgba(0,0,0,0.55)' },
  controls: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 36, pointerEvents: 'box-none' },
  white: { color: 'white' },
  hint: { fontStyle: 'italic' },
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    backgroundColor: 'rgba(0,0,0,0.5)',
  },
  shrink: { position: 'absolute', top: 16, right: 16 },
});
