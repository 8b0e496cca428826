import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg from 'react-native-svg';
import { Text } from '#/components/Text';
import { useFontStyle } from '#/components/theme/useFontStyle';

interface ChartLegendProps {
  unitText: string;
  /** One for each series; a single series needs none. */
  labels?: string[];
  /** The series' markers, drawn at (15, 10), in the order of `labels`. */
  shapes?: ReactElement[];
}

/** The unit above the value axis, and what the markers stand for. */
export function ChartLegend({ unitText, labels, shapes }: ChartLegendProps) {
  const { f14 } = useFontStyle();
  return (
    <View style={[styles.row, labels && styles.spread]}>
      <Text style={[styles.text, f14, !labels && styles.overAxis]}>{unitText}</Text>
      {labels?.map((label, index) => (
        <View key={label} style={styles.pair}>
          <Svg width={20} height={20} viewBox="5 0 20 20">
            {shapes?.[index]}
          </Svg>
          <Text style={[styles.text, f14]}>{label}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', minHeight: 20 },
  spread: { justifyContent: 'space-around', paddingHorizontal: 4 },
  overAxis: { marginLeft: 35 },
  pair: { flexDirection: 'row', alignItems: 'center' },
  text: { color: '#5B6269' },
});
