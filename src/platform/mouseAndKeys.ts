import type { RefObject } from 'react';
import type { ScrollView, View, ViewProps } from 'react-native';

export interface SidewaysSteering {
  /** An arrow key: 1 for the next item, -1 for the one before. */
  onStep(step: 1 | -1): void;
  onDrag(): void;
  /** The mouse lets go, so many points to the right of where it took hold. */
  onDrop(distance: number): void;
}

/** Lets a mouse drag a sideways list and the arrow keys step through it. Phones need neither. */
export function useMouseAndKeys(_list: RefObject<ScrollView | null>, _steering: SidewaysSteering) {}

/** Tells by what factor a turn of the mouse wheel, or a pinch on a touch pad, asks to zoom. */
export function useWheelZoom(_area: RefObject<View | null>, _onZoom: (factor: number) => void) {}

/** For what holds buttons: a press on them leaves the focus in its field, as it does on phones. */
export const leavesFocus: ViewProps = {};
