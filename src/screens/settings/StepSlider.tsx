import { useRef, useState } from 'react';
import { type AccessibilityActionEvent, type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { Colors } from '#/components/theme/theme';
import { isBrowser } from '#/platform/os';

const THUMB = 28;

interface StepSliderProps {
  label: string;
  steps: number;
  position: number;
  /** Called with each new step while the thumb is pulled, and for a tap on the track. */
  onChange: (position: number) => void;
}

/** A slider that rests on steps only, each with a mark of its own. */
export function StepSlider({ label, steps, position, onChange }: StepSliderProps) {
  const [width, setWidth] = useState(0);
  /** The track's left edge on the page, known from the touch. */
  const left = useRef(0);
  const last = steps - 1;

  const moveTo = (step: number) => {
    const next = Math.min(last, Math.max(0, step));
    if (next !== position) onChange(next);
  };
  const moveToPoint = (x: number) => moveTo(Math.round(((x - THUMB / 2) / (width - THUMB)) * last));
  const grab = ({ nativeEvent }: GestureResponderEvent) => {
    left.current = nativeEvent.pageX - nativeEvent.locationX;
    moveToPoint(nativeEvent.locationX);
  };
  const pressKey = ({ key }: { key: string }) => {
    if (key === 'ArrowRight' || key === 'ArrowUp') moveTo(position + 1);
    if (key === 'ArrowLeft' || key === 'ArrowDown') moveTo(position - 1);
  };
  const adjust = ({ nativeEvent }: AccessibilityActionEvent) =>
    moveTo(position + (nativeEvent.actionName === 'increment' ? 1 : -1));

  return (
    <View
      role="slider"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={last}
      aria-valuenow={position}
      {...(isBrowser()
        ? { tabIndex: 0, onKeyDown: pressKey }
        : {
            accessible: true,
            accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
            onAccessibilityAction: adjust,
          })}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onStartShouldSetResponder={() => true}
      onResponderTerminationRequest={() => false}
      onResponderGrant={grab}
      onResponderMove={({ nativeEvent }) => moveToPoint(nativeEvent.pageX - left.current)}
      style={styles.slider}
    >
      <View style={styles.track}>
        {Array.from({ length: steps }, (_, step) => (
          <View key={step} style={styles.tick} />
        ))}
      </View>
      <View style={[styles.thumb, { left: (position / last) * Math.max(0, width - THUMB) }]} />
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
