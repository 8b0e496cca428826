import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { StatusBar, StyleSheet, useWindowDimensions, View } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { HeaderArrow, HeaderIconButton } from '#/components/bars/headerButtons';
import { ThemeableHeader } from '#/components/bars/ThemeableHeader';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { useTrailingEdge } from '#/components/buttons/useTrailingEdge';
import { Waiting } from '#/components/media/overlays';
import { loadRedeemTemplatesList } from '#/features/rewards/redeemSlice';
import { isAndroid } from '#/platform/os';
import { onHardwareBack, turnScreen } from '#/platform/phone';
import { useAppDispatch } from '#/store/useStore';
import { VideoPlayerView, type VideoPlayerViewProps } from './VideoPlayerView';

const REBUILD_TIME = 500;

interface StageOptions {
  /** As the usage events name it. */
  page: string;
  hasVideo: boolean;
  /** Keeps the screen as it is when the phone turns: a keyboard may be open. */
  isStill?: boolean;
  goBack(): void;
}

/** Full screen by button and by turning the phone, and the two ways back, of a page that may have a video. */
export function useVideoStage({ page, hasVideo, isStill, goBack }: StageOptions) {
  const { width, height } = useWindowDimensions();
  const isWide = hasVideo && width > height;
  const [fullScreen, setFullScreen] = useState(false);
  const isFirstTap = useLeadingEdge(200);

  const follow = useEffectEvent((wide: boolean) => isStill || setFullScreen(wide));
  useEffect(() => void follow(isWide), [isWide]);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!hasVideo || !isFocused) return;
    if (!isAndroid()) turnScreen('with the phone');
    return () => turnScreen('upright');
  }, [hasVideo, isFocused]);

  const show = (full: boolean) => {
    setFullScreen(full);
    turnScreen(full ? 'sideways' : 'upright');
  };
  const pressBack = (event: string) => {
    if (!isFirstTap(event)) return;
    trackWithProperties(event, { [events.PROPERTIES_ON_PAGE]: page });
    if (fullScreen) show(false);
    else goBack();
  };
  const pressKey = useEffectEvent(() => {
    pressBack(events.CLICK_HARDWARE_BACK_KEY);
    return true;
  });
  useEffect(() => (isFocused ? onHardwareBack(() => pressKey()) : undefined), [isFocused]);

  return { fullScreen, show, pressArrow: () => pressBack(events.CLICK_BACK_BUTTON) };
}

interface VideoStageProps extends Omit<VideoPlayerViewProps, 'fullScreen' | 'onShrinkScreen' | 'refresh'> {
  stage: ReturnType<typeof useVideoStage>;
  /** Of the reward, for the usage events. */
  properties: Record<string, unknown>;
}

/** The page's header and its player; in full screen the player alone. */
export function VideoStage({ stage: { fullScreen, show, pressArrow }, properties, ...player }: VideoStageProps) {
  const dispatch = useAppDispatch();
  const [refreshing, setRefreshing] = useState(false);
  const afterRebuild = useTrailingEdge(REBUILD_TIME);

  const enlarge = () => {
    trackWithProperties(events.CLICK_FULL_SCREEN_ON_MICRO_CLASS_PAGE, properties);
    show(true);
  };
  const refresh = () => {
    dispatch(loadRedeemTemplatesList());
    setRefreshing(true);
    afterRebuild(() => setRefreshing(false));
  };

  return (
    <>
      {fullScreen ? (
        <StatusBar hidden />
      ) : (
        <ThemeableHeader
          headerLeft={<HeaderArrow onPress={pressArrow} />}
          headerRight={<HeaderIconButton icon="fullscreen" label="Full screen" onPress={enlarge} />}
        />
      )}
      <View style={[styles.black, fullScreen ? styles.full : styles.inPage]}>
        {refreshing ? (
          <Waiting />
        ) : (
          // A reloaded catalogue may bring a new address.
          <VideoPlayerView
            key={player.videoUrl}
            {...player}
            fullScreen={fullScreen}
            onShrinkScreen={() => show(false)}
            refresh={refresh}
          />
        )}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  black: { backgroundColor: 'black' },
  full: { flex: 1 },
  inPage: { width: '100%', aspectRatio: 16 / 9 },
});
