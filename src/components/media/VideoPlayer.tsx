import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { Video, type VideoProps } from '#/platform/video';
import { usePageInFront } from '../dialogs/usePageInFront';
import { useIsAway } from '../useIsAway';
import { useFileAddress } from './useFileAddress';

interface VideoPlayerProps extends Omit<VideoProps, 'address'> {
  /** A file's path, or an address of the web. */
  source: string;
  onLoadStart?(): void;
}

/** A video fitted into its place, for its owner's controls to lie over. It waits while its page or the app isn't in front. */
export function VideoPlayer({ source, playing, onLoadStart, ...props }: VideoPlayerProps) {
  const { address, error } = useFileAddress(source);
  const isAway = useIsAway();
  const isPageInFront = usePageInFront();

  const begin = useEffectEvent((_source: string) => onLoadStart?.());
  useEffect(() => {
    begin(source);
  }, [source]);

  const fail = useEffectEvent((failure: Error) => props.onError?.(failure));
  useEffect(() => {
    if (error) fail(error);
  }, [error]);

  return (
    <View style={styles.box}>
      {address && <Video key={address} {...props} address={address} playing={playing && isPageInFront && !isAway} />}
    </View>
  );
}

const styles = StyleSheet.create({ box: { flex: 1, alignSelf: 'stretch', backgroundColor: 'black' } });
