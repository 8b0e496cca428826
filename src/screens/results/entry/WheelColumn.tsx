import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { adjustable } from '#/components/inputs/adjustable';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { fitText } from '#/components/theme/fitText';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useScrollEnd } from '#/components/useScrollEnd';
import { isAndroid, isBrowser } from '#/platform/os';

/** Rows above the chosen one, and below it. */
const MARGIN = 2;
const ROLLING = 1000;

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
  const at = useRef(chosen * rowHeight);
  const isRolling = useRef(false);
  /** So long it is on its way to the chosen item. On a busy phone it may halt before it. */
  const ledUntil = useRef(0);
  const [rest, setRest] = useState(0);
  const [width, setWidth] = useState(Number.POSITIVE_INFINITY);

  const shown = () => Math.min(Math.max(Math.round(at.current / rowHeight), 0), items.length - 1);
  const chosenOffset = chosen * rowHeight;
  const lead = useEffectEvent(() => {
    ledUntil.current = shown() === chosen ? 0 : performance.now() + ROLLING;
    list.current?.scrollTo({ y: chosenOffset, animated: true });
  });
  // A choice that isn't accepted leaves `chosen` as it was: the column then rolls back from where it came to rest. One
  // that is heard of late, as in a dialogue, stops it on its way there.
  // biome-ignore lint/correctness/useExhaustiveDependencies: `rest` tells of another halt
  useEffect(() => lead(), [rest, chosenOffset]);

  const chooseShown = () => {
    isRolling.current = false;
    if (shown() === chosen) ledUntil.current = 0;
    else if (performance.now() >= ledUntil.current) onChoose(shown());
  };
  const watchRest = useScrollEnd(() => {
    setRest(at.current);
    chooseShown();
  });
  // The wheel may be closed while it still rolls.
  const close = useEffectEvent(() => isRolling.current && chooseShown());
  useEffect(() => () => void close(), []);

  const stepBy = (steps: number) => {
    if (items[chosen + steps]) onChoose(chosen + steps);
  };
  /** Reading the items one by one would roll the column, and so choose others. */
  const asOneControl = isBrowser()
    ? null
    : ({
        ...adjustable(stepBy),
        // An iPhone takes the name of the list within.
        'aria-label': isAndroid() ? label : undefined,
        'aria-valuetext': items[chosen],
        'aria-live': 'polite',
      } as const);

  // Not `flex`: on a phone the list's own `flexGrow` would go before it.
  const place = { flexGrow: share, flexBasis: 0 };
  const size = fitText(items, f18, width);
  const gap = <View style={{ height: rowHeight }} />;

  return (
    <View {...asOneControl} style={[styles.column, place]}>
      <ScrollView
        ref={list}
        role="radiogroup"
        aria-label={label}
        aria-hidden={isAndroid() || undefined}
        pagingEnabled
        snapToInterval={rowHeight}
        decelerationRate="fast"
        scrollEventThrottle={16}
        onScroll={(event) => {
          isRolling.current = true;
          at.current = event.nativeEvent.contentOffset.y;
          watchRest(event);
        }}
        onScrollBeginDrag={() => (ledUntil.current = 0)}
        onLayout={({ nativeEvent }) => {
          setWidth(nativeEvent.layout.width);
          list.current?.scrollTo({ y: chosenOffset, animated: false });
        }}
        style={[place, { height: (2 * MARGIN + 1) * rowHeight }]}
      >
        {gap}
        {gap}
        {items.map((item, index) => (
          <TouchableOpacity
            key={item}
            role="radio"
            aria-checked={index === chosen}
            // The Tab key needn't walk through half a year of days.
            focusable={!isBrowser() || Math.abs(index - chosen) <= 1}
            onPress={() => onChoose(index)}
            style={[styles.item, { height: rowHeight }]}
          >
            <Text numberOfLines={1} style={[styles.label, size, index === chosen && styles.chosen]}>
              {item}
            </Text>
          </TouchableOpacity>
        ))}
        {gap}
        {gap}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flexDirection: 'row' },
  item: { alignItems: 'center', justifyContent: 'center' },
  label: { color: Colors.secondaryText },
  chosen: { color: Colors.text, fontWeight: 'bold' },
});
