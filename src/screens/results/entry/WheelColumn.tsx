import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useScrollEnd } from '#/screens/readings/useScrollEnd';

/** Rows above the chosen one, and below it. */
const MARGIN = 2;

interface WheelColumnProps {
  label: string;
  items: string[];
  chosen: number;
  onChoose: (index: number) => void;
  /** The column's share of the width. */
  share?: number;
}

/** One column of a wheel: the item that comes to rest in the middle is chosen, and so is one that is tapped. */
export function WheelColumn({ label, items, chosen, onChoose, share = 1 }: WheelColumnProps) {
  const { f18 } = useFontStyle();
  const rowHeight = f18.lineHeight + 14;
  const list = useRef<ScrollView>(null);
  const [rest, setRest] = useState(0);

  const chosenOffset = chosen * rowHeight;
  // A choice that isn't accepted leaves `chosen` as it was: the column then rolls back from where it came to rest.
  useEffect(() => {
    if (rest !== chosenOffset) list.current?.scrollTo({ y: chosenOffset, animated: true });
  }, [rest, chosenOffset]);

  const watchScroll = useScrollEnd(({ y }) => {
    const index = Math.min(Math.max(Math.round(y / rowHeight), 0), items.length - 1);
    setRest(y);
    if (index !== chosen) onChoose(index);
  });
  const gap = <View style={{ height: rowHeight }} />;

  return (
    <ScrollView
      ref={list}
      role="list"
      aria-label={label}
      pagingEnabled
      snapToInterval={rowHeight}
      decelerationRate="fast"
      scrollEventThrottle={16}
      onScroll={watchScroll}
      onLayout={() => list.current?.scrollTo({ y: chosenOffset, animated: false })}
      style={{ flex: share, height: (2 * MARGIN + 1) * rowHeight }}
    >
      {gap}
      {gap}
      {items.map((item, index) => (
        <TouchableOpacity
          key={item}
          role="button"
          aria-selected={index === chosen}
          onPress={() => onChoose(index)}
          style={[styles.item, { height: rowHeight }]}
        >
          <Text numberOfLines={1} style={[styles.label, f18, index === chosen && styles.chosen]}>
            {item}
          </Text>
        </TouchableOpacity>
      ))}
      {gap}
      {gap}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  item: { alignItems: 'center', justifyContent: 'center' },
  label: { color: '#8A9099' },
  chosen: { color: '#2D3238', fontWeight: 'bold' },
});
