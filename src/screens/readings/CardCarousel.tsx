import { Children, type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { ScrollView } from '#/components/ScrollView';
import { Colors } from '#/components/theme/theme';
import { useScrollEnd } from './useScrollEnd';

const PEEK_DURATION = 350;

interface CardCarouselProps {
  /** When the next card shows its edge, in milliseconds after the first picture. */
  peekAfter: number;
  onCardChange?: (index: number) => void;
  children: ReactNode;
}

/** Cards of equal height, swiped sideways one by one. */
export function CardCarousel({ peekAfter, onCardChange, children }: CardCarouselProps) {
  const { width } = useWindowDimensions();
  const pager = useRef<ScrollView>(null);
  const [shown, setShown] = useState(0);
  const cards = Children.toArray(children);

  const peek = useEffectEvent(() => {
    const scrollTo = (x: number) => pager.current?.scrollTo({ x, animated: true });
    return [setTimeout(() => scrollTo(width / 3), peekAfter), setTimeout(() => scrollTo(0), peekAfter + PEEK_DURATION)];
  });
  useEffect(() => {
    const timers = peek();
    return () => timers.forEach(clearTimeout);
  }, []);

  const watchScroll = useScrollEnd(({ x }) => {
    const index = Math.round(x / width);
    if (index === shown) return;
    setShown(index);
    onCardChange?.(index);
  });

  return (
    <View>
      <ScrollView
        ref={pager}
        horizontal
        pagingEnabled
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={16}
        onScroll={watchScroll}
      >
        {cards.map((card, index) => (
          <View key={index} style={[styles.place, { width }]}>
            <View style={styles.card}>{card}</View>
          </View>
        ))}
      </ScrollView>
      <View style={styles.dots}>
        {cards.map((_, index) => (
          <View key={index} style={[styles.dot, index !== shown && styles.faint]} />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { flexGrow: 1, paddingHorizontal: 15, paddingTop: 16, paddingBottom: 12 },
  card: {
    flex: 1,
    borderRadius: 12,
    backgroundColor: 'white',
    shadowColor: '#000',
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 0.08,
    shadowRadius: 6,
    elevation: 2,
  },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 8 },
  dot: { width: 7, height: 7, borderRadius: 3.5, backgroundColor: Colors.mainColor },
  faint: { opacity: 0.3 },
});
