/*
 * Draws the categories as a row of tabs that scrolls sideways. A press and a step from the mouse
 * or keys both end in the same function, which scrolls to the chip and then tells the parent. The
 * parent owns the active category; the measured chip positions sit in a ref, so storing them
 * causes no render.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import type { CategoryChip } from '#/features/education/educationSelectors';
import { t } from '#/i18n/translator';
import { useMouseAndKeys } from '#/platform/mouseAndKeys';

interface CategoryChipsProps {
  categories: CategoryChip[];
  /**
   * Compared with a chip's key, not with its label or slug.
   */
  activeCategory: string;
  onChoose: (chip: CategoryChip) => void;
}

export function CategoryChips({ categories, activeCategory, onChoose }: CategoryChipsProps) {
  const { f16 } = useFontStyle();
  const row = useRef<ScrollView>(null);
  /** Each chip's left edge in the row. */
  const places = useRef(new Map<string, number>());

  const choose = (chip?: CategoryChip) => {
    if (!chip) return;
    // A chip that has not been laid out yet has no place, and the row then scrolls to its start.
    row.current?.scrollTo({ x: places.current.get(chip.key) ?? 0, animated: true });
    onChoose(chip);
  };
  useMouseAndKeys(row, {
    // With three chips and the second active, a step of 1 gives index 2, the last chip. One more
    // step gives index 3, which is undefined, and choose ignores it.
    onStep: (step) => choose(categories[categories.findIndex(({ key }) => key === activeCategory) + step]),
    onDrag: () => {},
    onDrop: () => {},
  });

  return (
    <ScrollView ref={row} horizontal role="tablist" style={styles.row}>
      {categories.map((chip) => {
        const isActive = chip.key === activeCategory;
        return (
          <TouchableOpacity
            key={chip.key}
            role="tab"
            aria-selected={isActive}
            onLayout={({ nativeEvent }) => places.current.set(chip.key, nativeEvent.layout.x)}
            onPress={() => choose(chip)}
            style={styles.chip}
          >
            <Text style={[isActive ? styles.activeLabel : styles.label, f16]}>{t(chip.label)}</Text>
            <View style={[styles.underline, isActive && styles.activeUnderline]} />
          </TouchableOpacity>
        );
      })}
    </ScrollView>
  );
}

/**
 * The underline takes its height on each chip and only gains a colour on the active one, so the
 * row keeps its height when the choice changes.
 */
const styles = StyleSheet.create({
  row: { borderBottomWidth: 1, borderColor: Colors.divider, backgroundColor: 'white' },
  chip: { gap: 8, paddingHorizontal: 16, paddingTop: 14 },
  label: { color: Colors.secondaryText, fontWeight: '500' },
  activeLabel: { color: Colors.text, fontWeight: 'bold' },
  underline: { height: 5, borderTopLeftRadius: 3, borderTopRightRadius: 3 },
  activeUnderline: { backgroundColor: Colors.mainColor },
});
