import { StyleSheet, View } from 'react-native';
import type { FoodDiaryEntry } from '#/api/records/logRecords';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { MealState, MealThumbnail, mealName } from './mealParts';

interface MealLinesProps {
  entry: FoodDiaryEntry;
  time: string;
  /** Stands in for a missing note. */
  noNote?: string;
}

/** A meal in brief: its picture beside meal and time, the note, and the review. */
export function MealLines({ entry, time, noNote }: MealLinesProps) {
  const { f14, f16, f18 } = useFontStyle();
  return (
    <View style={styles.meal}>
      <MealThumbnail images={entry.images} />
      <View style={styles.lines}>
        <View style={styles.top}>
          <Text style={[styles.name, f18]}>{mealName(entry.mealType)}</Text>
          <Text style={[styles.secondary, f14]}>{time}</Text>
        </View>
        <Text numberOfLines={1} style={[styles.secondary, f16, !entry.note && styles.noNote]}>
          {entry.note || noNote}
        </Text>
        <MealState {...entry} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  meal: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  lines: { flex: 1, gap: 3 },
  top: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', columnGap: 6 },
  name: { color: Colors.title, fontWeight: 'bold' },
  secondary: { color: Colors.secondaryText },
  noNote: { fontStyle: 'italic' },
});
