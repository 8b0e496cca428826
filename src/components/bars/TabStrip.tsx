import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { RedDotIndicator } from '../hints/RedDotIndicator';
import { Text, TouchableOpacity } from '../Text';
import { fitText } from '../theme/fitText';
import { Colors } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';

/** Between two labels, in letters. */
const GAP = '   ';
const SIDES = 20;

interface TabStripProps<Value> {
  /** The labels are already translated. */
  tabs: readonly { value: Value; label: string; dot?: boolean; testID?: string }[];
  selected: Value;
  onSelect: (value: Value) => void;
  /** A line under the chosen word, or a filled segment: on white, or on the header's colour. */
  look?: 'line' | 'segments' | 'header';
  size?: 'f14' | 'f16' | 'f18';
  style?: StyleProp<ViewStyle>;
}

/** Chooses what the page under it shows. Its labels shrink until they fit side by side. */
export function TabStrip<Value>({
  tabs,
  selected,
  onSelect,
  look = 'line',
  size = 'f16',
  style,
}: TabStripProps<Value>) {
  const { width } = useWindowDimensions();
  const font = fitText([tabs.map(({ label }) => label).join(GAP)], useFontStyle()[size], width - SIDES);
  const styles = LOOKS[look];
  return (
    <View role="tablist" style={[shared.strip, styles.strip, style]}>
      {tabs.map(({ value, label, dot, testID }) => (
        <TouchableOpacity
          key={label}
          role="tab"
          aria-selected={value === selected}
          testID={testID}
          onPress={() => onSelect(value)}
          style={[shared.tab, styles.tab, value === selected && styles.chosen]}
        >
          <Text
            style={[shared.label, font, look === 'header' && shared.onHeader, value === selected && styles.chosenLabel]}
          >
            {label}
          </Text>
          <RedDotIndicator show={Boolean(dot)} />
        </TouchableOpacity>
      ))}
    </View>
  );
}

const shared = StyleSheet.create({
  strip: { flexDirection: 'row', backgroundColor: 'white' },
  tab: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
  label: { color: Colors.bodyText, fontWeight: 'bold', textAlign: 'center' },
  onHeader: { color: 'white', fontWeight: '400' },
});

const LOOKS = {
  line: StyleSheet.create({
    strip: { borderBottomWidth: 1, borderColor: Colors.divider },
    tab: { minHeight: 44, paddingTop: 3, borderBottomWidth: 3, borderColor: 'transparent' },
    chosen: { borderColor: Colors.mainColor },
    chosenLabel: { color: Colors.mainText },
  }),
  segments: StyleSheet.create({
    strip: { padding: 2, borderWidth: 1, borderRadius: 100, borderColor: Colors.mainColor },
    tab: { minHeight: 38, paddingHorizontal: 8, borderRadius: 100 },
    chosen: { backgroundColor: Colors.mainColor },
    chosenLabel: { color: 'white' },
  }),
  header: StyleSheet.create({
    strip: {
      overflow: 'hidden',
      borderWidth: 1,
      borderRadius: 8,
      borderColor: 'white',
      backgroundColor: Colors.header,
    },
    // On a phone, tabs that grow would widen the strip to the window's edges.
    tab: { flexGrow: 0, minWidth: 100, minHeight: 32, paddingHorizontal: 8 },
    chosen: { backgroundColor: 'white' },
    chosenLabel: { color: Colors.header, fontWeight: 'bold' },
  }),
};
