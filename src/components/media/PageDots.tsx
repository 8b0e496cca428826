import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '../theme/theme';

export interface DotsLook {
  color?: string;
  /** Of the dots of the other slides, which are faint when it is absent. */
  otherStyle?: StyleProp<ViewStyle>;
  size?: number;
  /** Of their row. */
  style?: StyleProp<ViewStyle>;
}

/** One dot for each slide; none for a single one. */
export function PageDots(props: DotsLook & { count: number; index: number }) {
  const { count, index, color = Colors.mainColor, otherStyle = styles.faint, size = 7, style } = props;
  const dot = { width: size, height: size, borderRadius: size / 2, backgroundColor: color };
  return (
    <View style={[styles.row, style]}>
      {count > 1 &&
        Array.from({ length: count }, (_, slide) => <View key={slide} style={[dot, slide !== index && otherStyle]} />)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, height: 28 },
  faint: { opacity: 0.3 },
});
