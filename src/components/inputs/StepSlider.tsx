import { useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { isBrowser } from '#/platform/os';
import { Colors } from '../theme/theme';
import { adjustable } from './adjustable';

const THUMB = 28;

interface StepSliderProps {
  label: string;
  steps: number;
  position: number;
  /** Called with each new step while the thumb is pulled, and for a tap on the track. */
  onChange: (position: number) => void;
  onGrab?: () => void;
  /** The thumb was let go, or a key has moved it. */
  onRelease?: (position: number) => void;
  /** A mark for each step, or the track coloured up to the thumb. */
  look?: 'marks' | 'played';
}

/** A slider that rests on steps only. */
export function StepSlider({ label, steps, position, onChange, onGrab, onRelease, look = 'marks' }: StepSliderProps) {
  const [width, setWidth] = useState(0);
  /** The track's left edge on the page, known from the touch. */
  const left = useRef(0);
  const last = steps - 1;
  const share = Math.min(1, position / last);

  const moveTo = (step: number) => {
    const next = Math.min(last, Math.max(0, step));
    if (next !== position) onChange(next);
    return next;
  };
  const stepBy = (steps: number) => {
    const next = moveTo(position + steps);
    onRelease?.(next);
  };
  const moveToPoint = (x: number) => moveTo(Math.round(((x - THUMB / 2) / (width - THUMB)) * last));
  const grab = ({ nativeEvent }: GestureResponderEvent) => {
    left.current = nativeEvent.pageX - nativeEvent.locationX;
    onGrab?.();
    moveToPoint(nativeEvent.locationX);
  };
  const pressKey = ({ key }: { key: string }) => {
    if (key === 'ArrowRight' || key === 'ArrowUp') stepBy(1);
    if (key === 'ArrowLeft' || key === 'ArrowDown') stepBy(-1);
  };

  return (
    <View
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={last}
      aria-valuenow={position}
      {...(isBrowser() ? { role: 'slider', tabIndex: 0, onKeyDown: pressKey } : adjustable(stepBy))}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onStartShouldSetResponder={() => true}
      onResponderTerminationRequest={() => false}
      onResponderGrant={grab}
      onResponderMove={({ nativeEvent }) => moveToPoint(nativeEvent.pageX - left.current)}
      onResponderRelease={({ nativeEvent }) => onRelease?.(moveToPoint(nativeEvent.pageX - left.current))}
      onResponderTerminate={() => onRelease?.(position)}
      style={[styles.slider, look === 'played' && styles.low]}
    >
      <View style={styles.track}>
        {look === 'marks' ? (
          Array.from({ length: steps }, (_, step) => <View key={step} style={styles.tick} />)
        ) : (
          <View style={[styles.played, { width: `${100 * share}%` }]} />
        )}
      </View>
      <View style={[styles.thumb, { left: share * Math.max(0, width - THUMB) }, look === 'played' && styles.small]} />
    </View>
  );
}

const styles = StyleSheet.create({
  slider: { flex: 1, justifyContent: 'center', height: 60 },
  track: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 2,
    marginHorizontal: THUMB / 2 - 1,
    backgroundColor: Colors.inactive,
    pointerEvents: 'none',
  },
  low: { height: 44 },
  played: { height: 4, backgroundColor: Colors.mainColor },
  small: { transform: [{ scale: 0.6 }], backgroundColor: 'white' },
  tick: { width: 2, height: 14, backgroundColor: Colors.inactive },
  thumb: {
    position: 'absolute',
    width: THUMB,
    height: THUMB,
    borderRadius: THUMB / 2,
    backgroundColor: Colors.mainColor,
    pointerEvents: 'none',
  },
});
