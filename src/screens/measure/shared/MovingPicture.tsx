import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import Svg from 'react-native-svg';
import { useIsSeen } from '#/components/dialogs/useIsSeen';

/** A drawing, 200 by 200 units, of which one part moves: it comes from `from` to its place, again and again. */
export interface MovingScene {
  Ground: () => ReactNode;
  Moving: () => ReactNode;
  from: { x?: number; y?: number };
  /** What the moving part goes under. */
  Cover?: () => ReactNode;
}

const UNITS = 200;

interface LayerProps {
  size: number;
  /** More units at the left and above, for what comes from the other side: a drawing ends at its own edges. */
  before?: number;
  children: ReactNode;
}

function Layer({ size, before = 0, children }: LayerProps) {
  const units = UNITS + before;
  const side = (size * units) / UNITS;
  const place = { marginLeft: size - side, marginTop: size - side };
  return (
    <Svg width={side} height={side} viewBox={`${-before} ${-before} ${units} ${units}`} style={place}>
      {children}
    </Svg>
  );
}

export function MovingPicture({ scene, size }: { scene: MovingScene; size: number }) {
  const { Ground, Moving, Cover, from } = scene;
  const [distance] = useState(() => new Animated.Value(1));
  const isSeen = useIsSeen();

  useEffect(() => {
    if (!isSeen) return;
    const move = Animated.loop(
      Animated.sequence([
        Animated.delay(500),
        Animated.timing(distance, {
          toValue: 0,
          duration: 1200,
          easing: Easing.inOut(Easing.quad),
          useNativeDriver: false,
        }),
        Animated.delay(1300),
      ]),
    );
    move.start();
    return () => move.stop();
  }, [distance, isSeen]);

  const shift = (units = 0) => Animated.multiply(distance, (units * size) / UNITS);
  return (
    <View style={[styles.frame, { width: size, height: size }]}>
      <Layer size={size}>
        <Ground />
      </Layer>
      <Animated.View
        style={[StyleSheet.absoluteFill, { transform: [{ translateX: shift(from.x) }, { translateY: shift(from.y) }] }]}
      >
        <Layer size={size} before={Math.max(0, from.x ?? 0, from.y ?? 0)}>
          <Moving />
        </Layer>
      </Animated.View>
      {Cover && (
        <View style={StyleSheet.absoluteFill}>
          <Layer size={size}>
            <Cover />
          </Layer>
        </View>
      )}
    </View>
  );
}

export const StillPicture = ({ Drawing, size }: { Drawing: () => ReactNode; size: number }) => (
  <Layer size={size}>
    <Drawing />
  </Layer>
);

/** For slides, which tell a picture its size. */
export const still = (Drawing: () => ReactNode) => (size: number) => <StillPicture Drawing={Drawing} size={size} />;
export const moving = (scene: MovingScene) => (size: number) => <MovingPicture scene={scene} size={size} />;

const styles = StyleSheet.create({ frame: { overflow: 'hidden' } });
