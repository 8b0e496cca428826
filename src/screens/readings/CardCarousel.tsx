import { Children, type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Card } from '#/components/layout/Card';
import { Carousel, type CarouselHandle } from '#/components/media/Carousel';

const PEEK_DURATION = 350;

interface CardCarouselProps {
  /** When the next card shows its edge, in milliseconds after the first picture. */
  peekAfter: number;
  onCardChange?: (index: number) => void;
  children: ReactNode;
}

/** Cards of equal height, swiped sideways one by one. */
export function CardCarousel({ peekAfter, onCardChange, children }: CardCarouselProps) {
  const pager = useRef<CarouselHandle>(null);
  const shown = useRef(0);

  const peek = useEffectEvent(() => [
    setTimeout(() => pager.current?.goTo(1 / 3), peekAfter),
    setTimeout(() => pager.current?.goTo(0), peekAfter + PEEK_DURATION),
  ]);
  useEffect(() => {
    const timers = peek();
    return () => timers.forEach(clearTimeout);
  }, []);

  const rest = (index: number) => {
    if (index !== shown.current) onCardChange?.(index);
    shown.current = index;
  };

  return (
    <Carousel ref={pager} dots={{ style: styles.dots }} onRest={rest}>
      {Children.toArray(children).map((card, index) => (
        <View key={index} style={styles.place}>
          <Card style={styles.card}>{card}</Card>
        </View>
      ))}
    </Carousel>
  );
}

const styles = StyleSheet.create({
  place: { flexGrow: 1, paddingHorizontal: 15, paddingTop: 16, paddingBottom: 12 },
  card: { flex: 1, padding: 0 },
  dots: { height: 7 },
});
