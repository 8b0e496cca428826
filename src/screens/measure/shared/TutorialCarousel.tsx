import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { singleTimer } from '#/devices/sessions/singleTimer';
import { t } from '#/i18n/translator';

export interface Slide {
  render: () => ReactNode;
}

export interface CarouselHandle {
  setScrollToIndex(index: number): void;
}

interface TutorialCarouselProps {
  data: Slide[];
  itemHeight: number;
  /** How wide a slide is. */
  itemWeight: number;
  containerWidth: number;
  hidePaginationOnLastItem?: boolean;
  showSkipAndReadAgain?: boolean;
  skipTitle?: string;
  onClose?: () => void;
  /** Called whenever a slide has come to rest. */
  onChangeSlide?: (index: number) => void;
  autoScroll?: boolean;
  /** In milliseconds. */
  autoScrollInterval?: number;
  ref?: Ref<CarouselHandle>;
}

const DEFAULT_INTERVAL = 6000;
/** A slide rests when nothing has moved for so many milliseconds: browsers don't tell the end of a swipe. */
const REST = 120;

/** Slides to swipe through, which can also advance by themselves up to the last one. */
export function TutorialCarousel(props: TutorialCarouselProps) {
  const { data, containerWidth, autoScroll, autoScrollInterval, onChangeSlide, ref } = props;
  const { f18 } = useFontStyle();
  const scroller = useRef<ScrollView>(null);
  const [moving] = useState(singleTimer);
  // A new record each time a slide comes to rest, so that the pause before the next one starts anew.
  const [resting, setResting] = useState({ index: 0 });
  const { index } = resting;
  const isLast = index === data.length - 1;

  const goTo = (next: number) => scroller.current?.scrollTo({ x: next * containerWidth, animated: true });
  useImperativeHandle(ref, () => ({ setScrollToIndex: goTo }));
  useEffect(() => moving.cancel, [moving]);

  useEffect(() => {
    if (!autoScroll || resting.index === data.length - 1) return;
    const next = (resting.index + 1) * containerWidth;
    const timer = setTimeout(
      () => scroller.current?.scrollTo({ x: next, animated: true }),
      autoScrollInterval || DEFAULT_INTERVAL,
    );
    return () => clearTimeout(timer);
  }, [autoScroll, autoScrollInterval, resting, data.length, containerWidth]);

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const reached = Math.round(nativeEvent.contentOffset.x / containerWidth);
    moving.start(REST, () => {
      setResting({ index: reached });
      onChangeSlide?.(reached);
    });
  };

  const arrow = (name: 'chevron-left' | 'chevron-right', label: string, step: number) => (
    <TouchableOpacity
      role="button"
      accessibilityLabel={label}
      onPress={() => goTo(index + step)}
      style={[styles.arrow, { top: (props.itemHeight * 2) / 3 }, step < 0 ? styles.left : styles.right]}
    >
      <Icon name={name} size={28} color={Colors.mainColor} />
    </TouchableOpacity>
  );

  return (
    <View style={{ width: containerWidth }}>
      <View>
        <ScrollView ref={scroller} horizontal pagingEnabled scrollEventThrottle={16} onScroll={onScroll}>
          {data.map(({ render }, slide) => (
            <View key={slide} style={[styles.page, { width: containerWidth }]}>
              <View style={[styles.slide, { width: props.itemWeight }]}>{render()}</View>
            </View>
          ))}
        </ScrollView>
        {index > 0 && arrow('chevron-left', t('Previous'), -1)}
        {!isLast && arrow('chevron-right', t('Next'), 1)}
      </View>
      <View style={styles.dots}>
        {!(isLast && props.hidePaginationOnLastItem) &&
          data.map((_, slide) => <View key={slide} style={[styles.dot, slide === index && styles.currentDot]} />)}
      </View>
      {props.showSkipAndReadAgain && (
        <TouchableOpacity role="button" style={styles.link} onPress={isLast ? () => goTo(0) : props.onClose}>
          <Text style={[styles.linkLabel, f18]}>{isLast ? t('Read again') : props.skipTitle}</Text>
        </TouchableOpacity>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center' },
  slide: { flexGrow: 1 },
  arrow: {
    position: 'absolute',
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: 'rgba(255,255,255,0.85)',
  },
  left: { left: 4 },
  right: { right: 4 },
  dots: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 8, height: 28 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: '#C9D1DA' },
  currentDot: { backgroundColor: Colors.mainColor },
  link: { alignSelf: 'center', minHeight: 44, justifyContent: 'center', paddingHorizontal: 16 },
  linkLabel: { color: Colors.mainColor, textDecorationLine: 'underline', textAlign: 'center' },
});
