/*
 * Shows the offered months in a horizontal list, from which one day can be picked. The calendar's
 * cells say which days can be selected; a Day turns its cell into a local midnight and hands that
 * to onPick as a timestamp. The chosen day comes back as a prop, which marks the cell and scrolls
 * its month into view. The scroll offset is kept in a ref, from which mouse and keys work out the
 * month to turn to.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import type { CalendarMonth, DayCell } from '#/features/carePlan/rescheduling';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { US_DF } from '#/lib/utilities';
import { useMouseAndKeys } from '#/platform/mouseAndKeys';

const SIDE = 12;
/** Of the next month so much shows at the edge. */
const GLIMPSE = 52;

interface RescheduleDateListProps {
  /**
   * The keys must read like "2030-05" and follow the order in which the months are shown, because
   * a month's index among them gives its scroll position.
   */
  calendar: Record<string, CalendarMonth>;
  /** A local midnight, like the day that is picked. */
  chosen?: number;
  onPick: (day: number) => void;
}

function Day({
  month,
  cell,
  chosen,
  onPick,
}: Omit<RescheduleDateListProps, 'calendar'> & { month: string; cell: DayCell }) {
  const { f16 } = useFontStyle();
  // The day is counted from the first of its month, so the cell needs only its number: "2030-05"
  // with label 17 gives local midnight on 17 May.
  const day = dayjs(`${month}-01`).date(cell.label);
  // Compared to the millisecond, so a chosen value with any time of day in it would mark no cell.
  const isChosen = day.valueOf() === chosen;
  return (
    <TouchableOpacity
      role="radio"
      aria-label={day.format(US_DF)}
      aria-checked={isChosen}
      disabled={!cell.selectable}
      onPress={() => onPick(day.valueOf())}
      style={styles.cell}
    >
      <Text style={[f16, cell.selectable ? styles.offered : styles.inert]}>{cell.label}</Text>
      <View style={[styles.dot, isChosen && styles.chosen]} />
    </TouchableOpacity>
  );
}

/** The months side by side. */
export function RescheduleDateList({ calendar, chosen, onPick }: RescheduleDateListProps) {
  const { f18 } = useFontStyle();
  // Each month is narrower than the window by the glimpse: in a window 400 wide a month takes 348,
  // and month n starts at n × 348.
  const width = useWindowDimensions().width - GLIMPSE;
  const list = useRef<ScrollView>(null);
  // A ref and not state, so that scrolling doesn't render all the months again.
  const offset = useRef(0);
  const turn = (month: number) => list.current?.scrollTo({ x: month * width, animated: true });
  // A step counts from the nearest month, while a drop goes on in the direction of the drag. At
  // offset 400 with months 348 wide the position is about 1.15: a step of 1 turns to month 2, a
  // drop with a negative distance also to 2, and any other drop back to 1.
  useMouseAndKeys(list, {
    onStep: (step) => turn(Math.round(offset.current / width) + step),
    onDrag() {},
    onDrop: (distance) => turn((distance < 0 ? Math.ceil : Math.floor)(offset.current / width)),
  });

  // It is -1 when no day is chosen or its month isn't in the calendar, and the effect then leaves
  // the list where it is.
  const place = chosen === undefined ? -1 : Object.keys(calendar).indexOf(dayjs(chosen).format('YYYY-MM'));
  // Picking another day of the same month changes neither place nor width, so the list doesn't
  // move. The cleanup cancels a scroll that is still waiting when the target changes or the list
  // goes away.
  useEffect(() => {
    if (place < 0) return;
    const timer = setTimeout(() => list.current?.scrollTo({ x: place * width, animated: true }), 100);
    return () => clearTimeout(timer);
  }, [place, width]);

  return (
    <ScrollView
      ref={list}
      horizontal
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => {
        offset.current = nativeEvent.contentOffset.x;
      }}
      role="radiogroup"
      aria-label={t('Date')}
      style={styles.list}
    >
      {Object.values(calendar).map(({ key, mapWeeks }) => (
        <View key={key} style={[styles.month, { width }]}>
          <Text style={[styles.title, f18]}>{t(dayjs(`${key}-01`).format('MMMM'))}</Text>
          {mapWeeks.map((week, row) => (
            <View key={row} style={styles.week}>
              {week.map((cell, column) =>
                'isEmpty' in cell ? (
                  <View key={column} style={styles.cell} />
                ) : (
                  <Day key={column} month={key} cell={cell} chosen={chosen} onPick={onPick} />
                ),
              )}
            </View>
          ))}
        </View>
      ))}
    </ScrollView>
  );
}

/**
 * The list has a fixed height: six weeks of 44 and the padding of 16 take 280 of the 330, which
 * leaves 50 for the title. The dot has no colour until its day is chosen, so choosing a day shifts
 * nothing.
 */
const styles = StyleSheet.create({
  list: { height: 330 },
  month: { paddingHorizontal: SIDE, paddingTop: 16 },
  title: { marginBottom: 8, marginLeft: 10, color: Colors.text, fontWeight: 'bold' },
  week: { flexDirection: 'row' },
  cell: { flex: 1, alignItems: 'center', justifyContent: 'center', height: 44 },
  offered: { color: 'black' },
  inert: { color: '#B5B9BE' },
  dot: { width: 6, height: 6, borderRadius: 3 },
  chosen: { backgroundColor: Colors.text },
});
