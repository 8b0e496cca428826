import { useRef, useState } from 'react';
import { type GestureResponderEvent, type NativeTouchEvent, StyleSheet, View, type ViewStyle } from 'react-native';
import { isWebAddress } from '#/platform/filePaths';
import { useWheelZoom } from '#/platform/mouseAndKeys';
import { isBrowser } from '#/platform/os';
import { CacheImage } from '../CacheImage';
import { Failure, withinZoom, ZoomButtons } from './overlays';

/** In milliseconds. */
const DOUBLE_TAP = 300;
/** In points. Fingers that move less have tapped. */
const TAP = 8;

const WHOLE = { zoom: 1, x: 0, y: 0 };

/** Else the browser takes the fingers for scrolling and zooming the page. */
const OWN_GESTURES = (isBrowser() ? { touchAction: 'none', userSelect: 'none' } : {}) as ViewStyle;

/** The middle of one finger or two, and how far two are apart. */
function gripOf([first, second = first]: readonly NativeTouchEvent[]) {
  const span = Math.hypot(first.pageX - second.pageX, first.pageY - second.pageY);
  return { x: (first.pageX + second.pageX) / 2, y: (first.pageY + second.pageY) / 2, span };
}

interface PictureViewerProps {
  /** A file's path, or an address of the web. */
  source: string;
  /** What screen readers call the picture. */
  label: string;
  /** Gets the path of the file on the phone as soon as there is one. */
  onLoad?(path: string): void;
}

/** A picture fitted into its place, to be zoomed by pinch, double tap, wheel or buttons, and then moved about. */
export function PictureViewer({ source, label, onLoad }: PictureViewerProps) {
  const area = useRef<View>(null);
  const [size, setSize] = useState({ width: 0, height: 0 });
  const [view, setView] = useState(WHOLE);
  const [failed, setFailed] = useState<string | null>(null);
  const touch = useRef({ grip: { x: 0, y: 0, span: 0 }, travelled: 0, lastTap: Number.NEGATIVE_INFINITY });

  /** The picture never leaves the view. */
  const change = (factor: number, right = 0, down = 0) =>
    setView((before) => {
      const zoom = withinZoom(before.zoom * factor);
      const held = (shift: number, side: number) =>
        Math.min(Math.max(shift, ((1 - zoom) * side) / 2), ((zoom - 1) * side) / 2);
      const grown = zoom / before.zoom;
      return { zoom, x: held(before.x * grown + right, size.width), y: held(before.y * grown + down, size.height) };
    });
  useWheelZoom(area, change);

  const regrip = ({ nativeEvent: { touches } }: GestureResponderEvent) => {
    if (touches.length > 0) touch.current.grip = gripOf(touches);
  };
  const begin = (event: GestureResponderEvent) => {
    touch.current.travelled = 0;
    regrip(event);
  };
  const move = (event: GestureResponderEvent) => {
    const before = touch.current.grip;
    regrip(event);
    const { x, y, span } = touch.current.grip;
    touch.current.travelled += Math.hypot(x - before.x, y - before.y, span - before.span);
    change(span && before.span ? span / before.span : 1, x - before.x, y - before.y);
  };
  const release = ({ timeStamp: now }: GestureResponderEvent) => {
    if (touch.current.travelled > TAP) return;
    const isSecond = now - touch.current.lastTap < DOUBLE_TAP;
    touch.current.lastTap = isSecond ? Number.NEGATIVE_INFINITY : now;
    if (isSecond) change(view.zoom > 1 ? 0 : 2);
  };

  const transform = [{ translateX: view.x }, { translateY: view.y }, { scale: view.zoom }];
  return (
    <View style={styles.viewer} onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}>
      <View
        ref={area}
        accessible
        role="img"
        aria-label={label}
        onStartShouldSetResponder={() => true}
        onResponderTerminationRequest={() => false}
        onResponderGrant={begin}
        onResponderStart={regrip}
        onResponderMove={move}
        onResponderEnd={regrip}
        onResponderRelease={release}
        style={[styles.fill, OWN_GESTURES]}
      >
        {failed !== source && (
          <View style={[styles.fill, styles.untouched, { transform }]}>
            <CacheImage
              source={{ uri: source }}
              resizeMode="contain"
              onLoadComplete={(copy) => onLoad?.(isWebAddress(source) ? copy : source)}
              onError={() => setFailed(source)}
              style={styles.fill}
            />
          </View>
        )}
      </View>
      {failed === source ? (
        <Failure onRetry={() => setFailed(null)} />
      ) : (
        <ZoomButtons zoom={view.zoom} onZoom={(zoom) => change(zoom / view.zoom)} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  viewer: { flex: 1, alignSelf: 'stretch', overflow: 'hidden', backgroundColor: 'black' },
  fill: { flex: 1 },
  untouched: { pointerEvents: 'none' },
});
