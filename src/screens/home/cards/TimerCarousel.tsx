import { useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  Animated,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { isDischarged } from '#/auth/careStatus';
import { ScrollView } from '#/components/ScrollView';
import { isAndroid, isBrowser } from '#/platform/os';
import { useAppState } from '#/store/useStore';
import type { VitalGroup, VitalGroupName } from '#/vitals/measurementRecord';
import { VitalStartButton } from '../VitalStartButton';
import { HomeTimers } from './HomeTimers';

/** A browser on a large screen shows the carousel of a large phone. */
const WIDEST = 480;

function shapeOf(customized: boolean, windowWidth: number) {
  const width = Math.min(windowWidth, WIDEST);
  return customized
    ? { diameter: 0.6 * width, height: 0.64 * width, itemWidth: 0.64 * width, sideScale: 0.8 }
    : { diameter: 170, height: 182, itemWidth: 0.5 * width, sideScale: 0.66 };
}

/** Browsers come to rest on an item by a style of their own. */
const RESTING = isBrowser() ? { scrollSnapType: 'x mandatory' } : {};
const RESTING_PLACE = isBrowser() ? { scrollSnapAlign: 'center' } : {};

const BREATH = 1500;

/** Moves the halo of the item in front. */
function useBreath() {
  const [breath] = useState(() => ({ scale: new Animated.Value(1), opacity: new Animated.Value(0) }));
  useEffect(() => {
    const step = (value: Animated.Value, toValue: number) =>
      Animated.timing(value, { toValue, duration: BREATH, useNativeDriver: isAndroid() });
    const breathe = (opacity: number) => Animated.parallel([step(breath.scale, 1.06), step(breath.opacity, opacity)]);
    const breathing = Animated.loop(Animated.sequence([breathe(0.4), breathe(0.15), Animated.delay(100)]), {
      resetBeforeIteration: false,
    });
    breathing.start();
    return () => breathing.stop();
  }, [breath]);
  return { opacity: breath.opacity, transform: [{ scale: breath.scale }] };
}

const Halo = ({ diameter }: { diameter: number }) => (
  <Animated.View
    style={[styles.halo, { width: diameter, height: diameter, borderRadius: diameter / 2 }, useBreath()]}
  />
);

interface TimerCarouselProps {
  groups: VitalGroup[];
  onPressStart: (group: VitalGroupName) => void;
}

/** One start button for each vital group, swiped sideways, with the running timers beside them. */
export function TimerCarousel({ groups, onPressStart }: TimerCarouselProps) {
  const { width } = useWindowDimensions();
  const customized = useAppState((state) => state.functionality.customized);
  const discharged = useAppState(isDischarged);
  const { diameter, height, itemWidth, sideScale } = shapeOf(customized, width);
  const slider = useRef<ScrollView>(null);
  const [offset] = useState(() => new Animated.Value(0));
  const [selectedIndex, setSelectedIndex] = useState(0);
  const selected = Math.min(selectedIndex, groups.length - 1);

  const scrollToItem = (index: number, animated: boolean) =>
    slider.current?.scrollTo({ x: index * itemWidth, animated });
  const keepSelection = useEffectEvent(() => scrollToItem(selected, false));
  useEffect(() => {
    if (itemWidth > 0) keepSelection();
  }, [itemWidth]);

  const onScroll = Animated.event([{ nativeEvent: { contentOffset: { x: offset } } }], {
    useNativeDriver: false,
    listener: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
      setSelectedIndex(Math.max(0, Math.round(nativeEvent.contentOffset.x / itemWidth))),
  });

  const press = (index: number) =>
    requestAnimationFrame(() => (index === selected ? onPressStart(groups[index].name) : scrollToItem(index, true)));

  const atItem = (index: number, inFront: number, beside: number) =>
    offset.interpolate({
      inputRange: [index - 1, index, index + 1].map((place) => place * itemWidth),
      outputRange: [beside, inFront, beside],
      extrapolate: 'clamp',
    });

  return (
    <View style={styles.carousel}>
      <ScrollView
        ref={slider}
        horizontal
        snapToInterval={itemWidth}
        decelerationRate="fast"
        scrollEventThrottle={16}
        onScroll={onScroll}
        style={[{ height }, RESTING as ViewStyle]}
        contentContainerStyle={{ paddingHorizontal: (width - itemWidth) / 2 }}
      >
        {groups.map(({ name }, index) => (
          <View key={name} style={[styles.item, { width: itemWidth, height }, RESTING_PLACE as ViewStyle]}>
            {index === selected && <Halo diameter={diameter} />}
            <Animated.View
              style={{ opacity: atItem(index, 1, 0.5), transform: [{ scale: atItem(index, 1, sideScale) }] }}
            >
              <VitalStartButton
                vitalGroup={name}
                diameter={diameter}
                active={index === selected}
                hideStartButton={discharged}
                onPressStart={() => press(index)}
              />
            </Animated.View>
          </View>
        ))}
      </ScrollView>
      <View style={styles.dots}>
        {groups.length > 1 &&
          groups.map(({ name }, index) => <View key={name} style={[styles.dot, index !== selected && styles.faint]} />)}
      </View>
      <HomeTimers groups={groups} top={height - 42} onPressStart={onPressStart} />
    </View>
  );
}

const styles = StyleSheet.create({
  carousel: { width: '100%' },
  item: { alignItems: 'center', justifyContent: 'center' },
  halo: { position: 'absolute', backgroundColor: 'white' },
  dots: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, height: 40 },
  dot: { width: 7, height: 7, borderRadius: 3.5, backgroundColor: 'white' },
  faint: { opacity: 0.3 },
});
