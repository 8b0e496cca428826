import { useRef } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { rememberPressed } from '#/platform/screenReader';

/** Two taps are one double tap when they lie this close together, in milliseconds and in points. */
const DOUBLE_TAP = { time: 700, distance: 30 };

interface Tap {
  control: object;
  time: number;
  /** A key or a screen reader presses without one. */
  place?: { x: number; y: number };
}

let lastTap: Tap | undefined;

function tapOf(control: object, event?: GestureResponderEvent): Tap {
  const { pageX: x, pageY: y } = event?.nativeEvent ?? {};
  // The event's own time: a second tap may have waited for the next page to be drawn.
  return x && y && event ? { control, time: event.timeStamp, place: { x, y } } : { control, time: performance.now() };
}

function isDouble(first: Tap, second: Tap) {
  const pause = second.time - first.time;
  if (!(pause >= 0 && pause < DOUBLE_TAP.time)) return false;
  if (!first.place || !second.place) return first.control === second.control;
  return Math.hypot(second.place.x - first.place.x, second.place.y - first.place.y) <= DOUBLE_TAP.distance;
}

/**
 * Lets a double tap act once: its second half is dropped when it lands on another control, which the first half has
 * brought under the finger. The same control takes it (a stepper, a key), unless it acts `once`.
 */
export function useTapGuard<Event extends GestureResponderEvent | undefined>(
  onPress: ((event: Event) => void) | undefined,
  once = false,
) {
  const control = useRef(null);
  if (!onPress) return undefined;
  return (event: Event) => {
    if (!isFirstHalf(tapOf(control, event), once)) return;
    rememberPressed(event?.currentTarget);
    onPress(event);
  };
}

function isFirstHalf(tap: Tap, once: boolean) {
  if (lastTap && isDouble(lastTap, tap) && (once || lastTap.control !== tap.control)) return false;
  lastTap = tap;
  return true;
}
