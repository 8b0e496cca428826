/*
 * Shows a spinner, then the stored copy of a picture, or the web address itself when no copy could
 * be made. An effect asks loadPicture for the copy whenever the address changes and stores the
 * answer together with the file name it belongs to. Rendering compares that name with the present
 * one, so an old answer is never drawn for a new address.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  Image,
  type ImageProps,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import { EVENT_LOAD_IMAGE_FAILED, PROPERTIES_FAILED_REASON } from '#/analytics/events';
import { isAndroid } from '#/platform/os';
import { cacheFileName, loadPicture } from './CacheImageFile';
import { Spinner } from './loading/Spinner';

const RETRY_DELAY = 3000;
const LONGEST_SIDE = 200;

interface CacheImageProps extends Pick<ImageProps, 'resizeMode' | 'defaultSource' | 'onError'> {
  source: { uri?: string | null };
  style?: StyleProp<ImageStyle>;
  /** Gets the path of the copy on the phone as soon as there is one. */
  onLoadComplete?: (path: string) => void;
  /** The picture keeps its own proportions and takes at most 200 points on its longer side. */
  enableDynamicSizing?: boolean;
}

/** Android wants a file's path as an address. */
const addressOf = (path: string) => (isAndroid() && path.startsWith('/') ? `file:${path}` : path);

/**
 * Capping the scale at 1 keeps small pictures as they are. 800 × 400 gives 200 / 800 = 0.25 and so
 * 200 × 100; 120 × 90 stays unchanged.
 */
function fitted(width: number, height: number) {
  const scale = Math.min(1, LONGEST_SIDE / Math.max(width, height));
  return { width: width * scale, height: height * scale };
}

/** Shows a picture of the web from a copy on the phone, which the first showing makes. */
export function CacheImage(props: CacheImageProps) {
  const { source, style, resizeMode, defaultSource, onError, enableDynamicSizing } = props;
  const uri = typeof source?.uri === 'string' ? source.uri : null;
  // The name ignores the query, so a newly signed address for the same picture keeps the outcome
  // and shows no spinner.
  const file = uri === null ? null : cacheFileName(uri);

  const [outcome, setOutcome] = useState<{ file: string; path: string | null }>();
  // Applies only with enableDynamicSizing. Until a size is known the box is 150 × 150, and a
  // failed measurement leaves the last size in place.
  const [imageSize, setImageSize] = useState({ width: 150, height: 150 });
  /** Answers come in any order, and only those for the present picture count. */
  const wantedFile = useRef<string | null>(null);

  // As an effect event this sees the latest props without being a dependency, so a new
  // onLoadComplete from the parent does not start another load.
  const showCopy = useEffectEvent((path: string) => {
    props.onLoadComplete?.(path);
    if (!enableDynamicSizing) return;
    Image.getSize(
      addressOf(path),
      (width, height) => {
        // Measuring is asynchronous too, so the picture may have changed since the check in load.
        if (wantedFile.current === file) setImageSize(fitted(width, height));
      },
      (error) => console.error('CacheImage: no size', error),
    );
  });

  useEffect(() => {
    // Set before the check below, so that a change to a missing address also turns away late
    // answers.
    wantedFile.current = file;
    if (uri === null || file === null) {
      console.log('CacheImage: the address is not a text');
      return;
    }
    const load = async (mayRetry: boolean) => {
      const { path, refusal } = await loadPicture(uri);
      // Reported before the check for the wanted file, so a refusal counts even if the picture has
      // since been replaced.
      if (refusal) {
        const { statusCode, bytesWritten } = refusal;
        trackWithProperties(EVENT_LOAD_IMAGE_FAILED, { [PROPERTIES_FAILED_REASON]: { statusCode, bytesWritten } });
      }
      if (wantedFile.current !== file) return;
      setOutcome({ file, path });
      // Only 403 and 404 earn a second try. The retry passes false, so a second refusal ends it.
      // Meanwhile the outcome has no path and the web address is shown.
      if (path) showCopy(path);
      else if (mayRetry && (refusal?.statusCode === 403 || refusal?.statusCode === 404)) {
        setTimeout(() => load(false), RETRY_DELAY);
      }
    };
    load(true);
  }, [uri, file]);

  // With no usable address file is null, which no stored outcome matches, so the spinner stays.
  if (!outcome || outcome.file !== file) {
    return (
      <View style={[styles.waiting, style as StyleProp<ViewStyle>]}>
        <Spinner size="large" />
      </View>
    );
  }
  // imageSize comes last in the style array and so overrides width and height from style.
  if (outcome.path) {
    return (
      <Image
        source={{ uri: addressOf(outcome.path) }}
        style={[style, enableDynamicSizing && imageSize]}
        defaultSource={defaultSource}
        resizeMode={resizeMode}
      />
    );
  }
  // uri can't be null here, because outcomes are stored only for text addresses. onError is passed
  // on only for this direct load, not for the copy.
  return (
    <Image
      source={{ uri: uri! }}
      style={style}
      defaultSource={defaultSource}
      resizeMode={resizeMode}
      onError={onError}
    />
  );
}

const styles = StyleSheet.create({
  waiting: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
