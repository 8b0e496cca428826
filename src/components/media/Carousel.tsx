import {
  Children,
  isValidElement,
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import {
  Animated,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { useMouseAndKeys } from '#/platform/mouseAndKeys';
import { isBrowser } from '#/platform/os';
import { useIsSeen } from '../dialogs/useIsSeen';
import { outOfReach } from '../outOfReach';
import { ScrollView } from '../ScrollView';
import { useScrollEnd } from '../useScrollEnd';
import { type DotsLook, PageDots } from './PageDots';

/** Of a slide's width: the list rests on a slide when it is so near, and a mouse that drags so far turns to the next. */
const NEAR = 0.05;
const FLICK = 0.15;

export interface CarouselHandle {
  /** A fraction shows the edge of the next slide. */
  goTo(index: number): void;
}

interface CarouselProps {
  /** What screen readers call it. */
  label?: string;
  /** The window's when absent. */
  width?: number;
  /** A slide that is narrower than the carousel stands in its middle. */
  itemWidth?: number;
  /** Milliseconds of rest before the next slide comes by itself. Without `loop` that ends at the last one. */
  autoPlay?: number;
  loop?: boolean;
  /** Of the slides beside the one in front. */
  sideOpacity?: number;
  sideScale?: number;
  dots?: DotsLook | false;
  /** Another slide is in front, while the list may still be moving. */
  onIndexChange?(index: number): void;
  /** Once for each time that the list comes to rest on a slide, whatever moved it. */
  onRest?(index: number): void;
  /** Once for each swipe, with the slide that was in front at its start. */
  onSwipe?(direction: 'left' | 'right', from: number): void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
  ref?: Ref<CarouselHandle>;
}

/** Slides of equal size, turned one by one with a finger, a mouse or the arrow keys. */
export function Carousel(props: CarouselProps) {
  const window = useWindowDimensions();
  const { width = window.width, autoPlay, sideOpacity = 1, sideScale = 1, dots = {} } = props;
  const itemWidth = props.itemWidth ?? width;
  const slides = Children.toArray(props.children);
  const count = slides.length;
  /** A loop has a copy of the last slide before the first one, and of the first behind the last. */
  const lead = props.loop && count > 1 ? 1 : 0;
  const places = lead ? [slides[count - 1], ...slides, slides[0]] : slides;

  const list = useRef<ScrollView>(null);
  const [offset] = useState(() => new Animated.Value(lead * itemWidth));
  const [inFront, setInFront] = useState(0);
  const index = Math.max(0, Math.min(inFront, count - 1));
  const [resting, setResting] = useState(true);
  /** `told`: this movement is no swipe, or was reported. `jump`: the offset of a move that nobody is to notice. */
  const movement = useRef({ from: 0, told: false, jump: null as number | null });

  const slideAt = (position: number) =>
    lead ? (Math.round(position) + count) % count : Math.max(0, Math.min(Math.round(position), count - 1));

  const glideTo = (position: number) => {
    const place = Math.max(0, Math.min(position + lead, places.length - 1));
    list.current?.scrollTo({ x: place * itemWidth, animated: true });
  };
  const goTo = (position: number) => {
    movement.current.told = true;
    glideTo(position);
  };
  const jumpTo = (slide: number) => {
    movement.current.jump = (slide + lead) * itemWidth;
    list.current?.scrollTo({ x: movement.current.jump, animated: false });
  };
  const beginSwipe = () => {
    if (resting) movement.current.told = false;
  };

  useImperativeHandle(props.ref, () => ({ goTo }));
  useMouseAndKeys(list, {
    onStep: (step) => goTo(index + step),
    onDrag: beginSwipe,
    onDrop: (distance) => {
      const turned = Math.ceil(Math.abs(distance) / itemWidth - FLICK);
      glideTo(movement.current.from - Math.sign(distance) * turned);
    },
  });

  const advance = useEffectEvent(() => goTo(index + 1));
  const hasNext = lead > 0 || index < count - 1;
  const isSeen = useIsSeen();
  useEffect(() => {
    if (!autoPlay || !resting || !hasNext || !isSeen) return;
    const timer = setTimeout(() => advance(), autoPlay);
    return () => clearTimeout(timer);
  }, [autoPlay, resting, hasNext, isSeen]);

  const watchRest = useScrollEnd(({ x }) => {
    const position = x / itemWidth - lead;
    // A finger may hold the list still between two slides.
    if (Math.abs(position - Math.round(position)) > NEAR) return;
    const slide = slideAt(position);
    Object.assign(movement.current, { from: slide, told: false });
    if (slide !== Math.round(position)) jumpTo(slide);
    setResting(true);
    props.onRest?.(slide);
  });

  const follow = (event: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { x } = event.nativeEvent.contentOffset;
    offset.setValue(x);
    const { from, told, jump } = movement.current;
    if (jump !== null && Math.abs(x - jump) < 1) return;
    movement.current.jump = null;

    const position = x / itemWidth - lead;
    if (!told && Math.abs(position - from) > NEAR) {
      movement.current.told = true;
      props.onSwipe?.(position > from ? 'left' : 'right', from);
    }
    setResting(false);
    setInFront(slideAt(position));
    if (slideAt(position) !== inFront) props.onIndexChange?.(slideAt(position));
    watchRest(event);
  };

  const atPlace = (place: number, beside: number) =>
    offset.interpolate({
      inputRange: [place - 1, place, place + 1].map((each) => each * itemWidth),
      outputRange: [beside, 1, beside],
      extrapolate: 'clamp',
    });

  return (
    <View style={[{ width }, props.style]}>
      <ScrollView
        ref={list}
        horizontal
        role="group"
        aria-label={props.label}
        tabIndex={0}
        snapToInterval={itemWidth}
        disableIntervalMomentum={itemWidth === width}
        decelerationRate="fast"
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={16}
        onScroll={follow}
        onTouchMove={beginSwipe}
        // The slide in front stays there when the window or the number of slides changes.
        onContentSizeChange={(contentWidth) => contentWidth > 0 && resting && jumpTo(index)}
        style={styles.list}
        contentContainerStyle={{ paddingHorizontal: (width - itemWidth) / 2 }}
      >
        {places.map((slide, place) => {
          const isCopy = place < lead || place >= count + lead;
          // The Tab key would turn to whatever it visits.
          const isSeen = Math.abs(place - index - lead) * itemWidth < (width + itemWidth) / 2;
          const look = (sideOpacity < 1 || sideScale < 1) && {
            opacity: atPlace(place, sideOpacity),
            transform: [{ scale: atPlace(place, sideScale) }],
          };
          return (
            <View
              key={!isCopy && isValidElement(slide) ? slide.key : place}
              aria-hidden={isCopy || undefined}
              {...outOfReach(isCopy || !isSeen)}
              style={[styles.place, { width: itemWidth }]}
            >
              <Animated.View style={[styles.slide, look]}>{slide}</Animated.View>
            </View>
          );
        })}
      </ScrollView>
      {dots && <PageDots count={count} index={index} {...dots} />}
    </View>
  );
}

/** Browsers come to rest on a slide by styles of their own. */
const inBrowser = (style: object): ViewStyle => (isBrowser() ? style : {});

const styles = StyleSheet.create({
  list: inBrowser({ scrollSnapType: 'x mandatory', outlineOffset: -2 }),
  place: inBrowser({ scrollSnapAlign: 'center' }),
  slide: { flexGrow: 1, flexShrink: 1 },
});
