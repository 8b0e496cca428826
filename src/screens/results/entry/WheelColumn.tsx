import { startTransition, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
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
const SCROLLING_KEY = /Up$|Down$|Home|End| /;

interface WheelColumnProps {
  label: string;
  items: string[];
  chosen: number;
  onChoose: (index: number) => void;
  /** The column's share of the width. */
  share?: number;
}

/** One column of a wheel. Only the patient's hand chooses; by itself the column only goes to the chosen item. */
export function WheelColumn({ label, items, chosen, onChoose, share = 1 }: WheelColumnProps) {
  const { f18 } = useFontStyle();
  const rowHeight = f18.lineHeight + 14;
  const list = useRef<ScrollView>(null);
  const [rest, setRest] = useState<{ at: number; hand?: 'holds' | 'has let go' }>({ at: chosen * rowHeight });
  const roll = useRef(rest);
  const [width, setWidth] = useState(Number.POSITIVE_INFINITY);

  const shown = () => Math.min(Math.max(Math.round(roll.current.at / rowHeight), 0), items.length - 1);
  const goToChosen = (animated: boolean) => {
    // The hand has moved it on since.
    if (roll.current.hand && roll.current !== rest) return;
    roll.current = { at: roll.current.at };
    const y = chosen * rowHeight;
    if (!animated || roll.current.at !== y) list.current?.scrollTo({ y, animated });
  };
  const go = useEffectEvent(goToChosen);
  useLayoutEffect(() => go(false), []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: they tell when to look
  useEffect(() => go(true), [rest, chosen]);

  const chooseShown = () => {
    if (roll.current.hand && shown() !== chosen) onChoose(shown());
  };
  const watchRest = useScrollEnd(() => {
    if (roll.current.hand === 'holds') return;
    chooseShown();
    // Once the choice has been drawn, which takes a dialogue two steps: it rolls back from a refused one.
    startTransition(() => setRest(roll.current));
  });
  // The wheel may be closed while it still rolls.
  const close = useEffectEvent(chooseShown);
  useEffect(() => () => close(), []);

  const follow = (change: Partial<typeof rest>) => {
    roll.current = { ...roll.current, ...change };
    watchRest({ nativeEvent: { contentOffset: { x: 0, y: roll.current.at } } });
  };
  const hold = () => follow({ hand: 'holds' });
  const letGo = () => follow({ hand: 'has let go' });
  const liftFinger = () => roll.current.hand && letGo();
  const byHand = {
    onScrollBeginDrag: hold,
    onScrollEndDrag: letGo,
    // Browsers tell of no drag, but take its finger from the page.
    onPointerCancel: hold,
    onTouchEnd: liftFinger,
    onTouchCancel: liftFinger,
    onWheel: letGo,
    onKeyDownCapture: ({ key }: { key: string }) => SCROLLING_KEY.test(key) && letGo(),
  };
  const choose = (index: number) => {
    follow({ hand: undefined });
    onChoose(index);
  };

  const stepBy = (steps: number) => {
    if (items[chosen + steps]) choose(chosen + steps);
  };
  /** Reading the items one by one would roll the column. */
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
        // Android rounds an interval down, and would halt beside the later rows.
        snapToOffsets={items.map((_, index) => index * rowHeight)}
        decelerationRate="fast"
        scrollEventThrottle={16}
        {...byHand}
        onScroll={({ nativeEvent }) => follow({ at: nativeEvent.contentOffset.y })}
        onLayout={({ nativeEvent }) => {
          setWidth(nativeEvent.layout.width);
          goToChosen(false);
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
            onPress={() => choose(index)}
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
