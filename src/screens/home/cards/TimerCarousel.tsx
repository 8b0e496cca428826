/*
 * Shows the start buttons as a carousel, where the item in front has a pulsing halo and a press
 * either starts it or brings it forward. The carousel reports its position through
 * `onIndexChange`, and the selected index derived from it decides which item has the halo, is
 * active and may start. `HomeTimers` lies beside it and shares the same start callback. With
 * `forceUpdate` the selection stays on the first item while the carousel moves once there and
 * back.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import { isDischarged } from '#/auth/careStatus';
import { useIsSeen } from '#/components/dialogs/useIsSeen';
import { Carousel, type CarouselHandle } from '#/components/media/Carousel';
import { isAndroid } from '#/platform/os';
import { useAppState } from '#/store/useStore';
import type { VitalGroup, VitalGroupName } from '#/vitals/measurementRecord';
import { VitalStartButton } from '../VitalStartButton';
import { HomeTimers } from './HomeTimers';

/** A browser on a large screen shows the carousel of a large phone. */
const WIDEST = 480;

/**
 * A window of 400 gives a customized diameter of 240 in an item of 256 by 256; otherwise the
 * button stays at 170 and just the item's width, 200, follows the window. A window of 1200 counts
 * as 480, so the customized diameter ends at 288.
 */
function shapeOf(customized: boolean, windowWidth: number) {
  const width = Math.min(windowWidth, WIDEST);
  return customized
    ? { diameter: 0.6 * width, height: 0.64 * width, itemWidth: 0.64 * width, sideScale: 0.8 }
    : { diameter: 170, height: 182, itemWidth: 0.5 * width, sideScale: 0.66 };
}

/**
 * Milliseconds for one half of a breath, in or out.
 */
const BREATH = 1500;

/** Moves the halo of the item in front. */
function useBreath() {
  // The initializer runs once per mount, so renders in between don't replace the values under a
  // running animation.
  const [breath] = useState(() => ({ scale: new Animated.Value(1), opacity: new Animated.Value(0) }));
  const isSeen = useIsSeen();
  useEffect(() => {
    // Nothing is animated while the halo isn't seen; the effect runs again when that changes.
    if (!isSeen) return;
    const step = (value: Animated.Value, toValue: number) =>
      Animated.timing(value, { toValue, duration: BREATH, useNativeDriver: isAndroid() });
    const breathe = (opacity: number) => Animated.parallel([step(breath.scale, 1.06), step(breath.opacity, opacity)]);
    // One round lasts 1500 + 1500 + 100 milliseconds. Without `resetBeforeIteration: false`, each
    // round would jump back to scale 1 and opacity 0 instead of going on from where the last one
    // ended.
    const breathing = Animated.loop(Animated.sequence([breathe(0.4), breathe(0.15), Animated.delay(100)]), {
      resetBeforeIteration: false,
    });
    breathing.start();
    return () => breathing.stop();
  }, [breath, isSeen]);
  return { opacity: breath.opacity, transform: [{ scale: breath.scale }] };
}

/**
 * The hook runs in here and not in the carousel, so just the selected item has an animation. A
 * newly selected item mounts a new halo, which fades in from opacity 0.
 */
const Halo = ({ diameter }: { diameter: number }) => (
  <Animated.View
    style={[styles.halo, { width: diameter, height: diameter, borderRadius: diameter / 2 }, useBreath()]}
  />
);

interface TimerCarouselProps {
  groups: VitalGroup[];
  onPressStart: (group: VitalGroupName) => void;
  /** The form that the tours show: it moves once by itself, keeps its first button lit and has no timers. */
  forceUpdate?: boolean;
}

/**
 * Milliseconds before the demonstration moves back to the first item.
 */
const DEMONSTRATION_TIME = 500;

/** One start button for each vital group, swiped sideways, with the running timers beside them. */
export function TimerCarousel({ groups, onPressStart, forceUpdate }: TimerCarouselProps) {
  const { width } = useWindowDimensions();
  const customized = useAppState((state) => state.functionality.customized);
  const discharged = useAppState(isDischarged);
  const { diameter, height, itemWidth, sideScale } = shapeOf(customized, width);
  const slider = useRef<CarouselHandle>(null);
  const [selectedIndex, setSelectedIndex] = useState(0);
  // The list can shrink below the remembered index: index 3 with two groups left becomes 1. An
  // empty list gives -1, which matches no item.
  const selected = forceUpdate ? 0 : Math.min(selectedIndex, groups.length - 1);

  // The cleanup cancels the way back if the carousel unmounts or `forceUpdate` changes within the
  // half second.
  useEffect(() => {
    if (!forceUpdate) return;
    slider.current?.goTo(1);
    const timer = setTimeout(() => slider.current?.goTo(0), DEMONSTRATION_TIME);
    return () => clearTimeout(timer);
  }, [forceUpdate]);

  // Waits for the next frame, then starts the group in front; a press on a side item merely slides
  // it there.
  const press = (index: number) =>
    requestAnimationFrame(() => (index === selected ? onPressStart(groups[index].name) : slider.current?.goTo(index)));

  return (
    <View style={styles.carousel}>
      <Carousel
        ref={slider}
        itemWidth={itemWidth}
        sideOpacity={0.5}
        sideScale={sideScale}
        dots={{ color: 'white', style: styles.dots }}
        onIndexChange={setSelectedIndex}
      >
        {groups.map(({ name }, index) => (
          <View key={name} style={[styles.item, { height }]}>
            {index === selected && <Halo diameter={diameter} />}
            <VitalStartButton
              vitalGroup={name}
              diameter={diameter}
              active={index === selected}
              hideStartButton={discharged}
              onPressStart={() => press(index)}
            />
          </View>
        ))}
      </Carousel>
      {!forceUpdate && <HomeTimers groups={groups} top={height - 42} onPressStart={onPressStart} />}
    </View>
  );
}

/**
 * The halo is absolute and comes before the button in the item, so it lies behind the button
 * without moving it.
 */
const styles = StyleSheet.create({
  carousel: { width: '100%' },
  item: { alignItems: 'center', justifyContent: 'center' },
  halo: { position: 'absolute', backgroundColor: 'white' },
  dots: { height: 40 },
});
