import { type ReactNode, use, useEffect, useRef, useState } from 'react';
import { type LayoutRectangle, StyleSheet, View, type ViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import Svg, { Circle, Path } from 'react-native-svg';
import { BUBBLE_COLOR } from '#/components/hints/bubble';
import { ScrollingContent } from '#/components/layout/ScrollingContent';
import { createContext } from '#/lib/carriedContext';

export type SpotName = 'header' | 'chat' | 'task' | 'schedule' | 'ring' | 'tiles' | 'trend' | 'button';

/** What a bubble explains, and the side on which it stands while there is room. */
export interface Aim {
  spot: SpotName;
  side: 'above' | 'below';
  /** Where the pointer meets it, from 0 at its left edge to 1. */
  along?: number;
}

const Pointed = createContext<{ name?: SpotName; setView?: (view: View | null) => void }>({});

/** Something that a bubble can point at. */
export function Spot({ name, ...props }: ViewProps & { name: SpotName | undefined }) {
  const pointed = use(Pointed);
  const isPointedAt = name !== undefined && name === pointed.name;
  return (
    <View
      {...props}
      collapsable={false}
      ref={isPointedAt ? pointed.setView : undefined}
      testID={isPointedAt ? 'tour-spot' : undefined}
    />
  );
}

const POINTER = { width: 40, height: 20 };
const MARGIN = 12;

/** A wedge with a dot at its tip, which is at its upper left unless it is mirrored. */
function Pointer({ x, down, mirrored }: { x: number; down: boolean; mirrored: boolean }) {
  const transform = [{ scaleX: mirrored ? -1 : 1 }, { scaleY: down ? -1 : 1 }];
  return (
    <View testID="tour-pointer" style={[styles.pointer, { marginLeft: x - (mirrored ? 37 : 3), transform }]}>
      <Svg {...POINTER}>
        <Path d="M3 3L40 20H14z" fill={BUBBLE_COLOR} />
        <Circle cx={3} cy={3} r={2} fill={BUBBLE_COLOR} />
      </Svg>
    </View>
  );
}

interface CalloutProps {
  aim: Aim;
  target: LayoutRectangle;
  stage: LayoutRectangle;
  children: ReactNode;
}

/** Changes sides where it doesn't fit, and scrolls where it fits on neither. */
function Callout({ aim: { side, along = 0.5 }, target, stage, children }: CalloutProps) {
  const insets = useSafeAreaInsets();
  const [height, setHeight] = useState(0);
  const end = target.y + target.height;
  const room = { above: target.y - insets.top, below: stage.height - insets.bottom - end };
  const roomier = room.above > room.below ? 'above' : 'below';
  const isAbove = (room[side] >= height + POINTER.height ? side : roomier) === 'above';
  const x = target.x + along * target.width;
  const pointer = <Pointer x={x - MARGIN} down={isAbove} mirrored={x > stage.width / 2} />;
  const place = isAbove ? { top: insets.top, height: room.above } : { top: end, height: room.below };
  return (
    <View style={[styles.callout, place, isAbove && styles.above, height === 0 && styles.unmeasured]}>
      {!isAbove && pointer}
      <ScrollingContent>
        <View testID="tour-bubble" onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
          {children}
        </View>
      </ScrollingContent>
      {isAbove && pointer}
    </View>
  );
}

interface StageProps {
  /** Without one the bubble stands in the middle. */
  aim?: Aim;
  bubble: ReactNode;
  children: ReactNode;
}

/** One step of a tour. Its spot is measured, since it lies elsewhere on every phone and in every language. */
export function Stage({ aim, bubble, children }: StageProps) {
  const frame = useRef<View>(null);
  const [view, setView] = useState<View | null>(null);
  const [stage, setStage] = useState<LayoutRectangle>();
  const [target, setTarget] = useState<LayoutRectangle>();

  useEffect(() => {
    if (!stage || !frame.current) return;
    view?.measureLayout(frame.current, (x, y, width, height) => setTarget({ x, y, width, height }));
  }, [view, stage]);

  return (
    <View ref={frame} onLayout={({ nativeEvent }) => setStage(nativeEvent.layout)} style={styles.stage}>
      <Pointed value={{ name: aim?.spot, setView }}>{children}</Pointed>
      {aim && target && stage && <Callout {...{ aim, target, stage }}>{bubble}</Callout>}
      {!aim && <View style={[styles.callout, styles.middle]}>{bubble}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  stage: { flex: 1 },
  callout: { position: 'absolute', left: MARGIN, right: MARGIN, pointerEvents: 'box-none' },
  above: { justifyContent: 'flex-end' },
  middle: { top: 0, bottom: 0, left: 30, right: 30, justifyContent: 'center' },
  unmeasured: { opacity: 0 },
  pointer: { ...POINTER, marginVertical: -1 },
});
