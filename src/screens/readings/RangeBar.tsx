import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { t } from '#/i18n/translator';

interface Band {
  color: string;
  /** Its width against the others'. */
  share: number;
  /** The values at its two ends. */
  from: number;
  to: number;
}

interface RangeBarProps {
  length: number;
  bands: Band[];
  /** The place of the band in which the value lies. */
  band: number;
  value: number;
  /** Already translated. Without it the bar marks nothing. */
  pill?: { text: string; color: string; ink?: string; width?: number } | null;
  /** One for each border between two bands. */
  labels: string[];
  /** Under the bar's left and right end. */
  ends?: [string, string];
  /** Between the bands. */
  gap?: number;
}

const POINTER = 10;
const LABEL_WIDTH = 64;

const within = (value: number, low: number, high: number) => Math.min(Math.max(value || 0, low), high);

/** Coloured bands side by side, with a pill and a pointer over the place of one value. */
export function RangeBar({ length, bands, band, value, pill, labels, ends = ['...', ''], gap = 0 }: RangeBarProps) {
  const sharesBefore = (index: number) => bands.slice(0, index).reduce((sum, { share }) => sum + share, 0);
  const unit = length / sharesBefore(bands.length);
  const { from, to, share } = bands[band];
  const place = unit * (sharesBefore(band) + share * within((value - from) / (to - from), 0, 1));
  const centred = (width: number) => ({ width, left: within(place - width / 2, 0, length - width) });

  return (
    <View style={[styles.frame, { width: length }]}>
      <View style={styles.marker}>
        {pill && (
          <>
            <View style={[styles.pill, centred(pill.width ?? 100), { backgroundColor: pill.color }]}>
              <Text
                role={pill.text === t('CRITICAL') ? 'alert' : undefined}
                numberOfLines={1}
                style={[styles.pillText, { color: pill.ink ?? 'white' }]}
              >
                {pill.text}
              </Text>
            </View>
            <View testID="pointer" style={[styles.pointer, centred(POINTER)]}>
              <Svg width={POINTER} height={8}>
                <Path d={`M0 0h${POINTER}l${-POINTER / 2} 8z`} fill={pill.color} />
              </Svg>
            </View>
          </>
        )}
      </View>
      <View style={[styles.bar, { gap }]}>
        {bands.map((each, index) => (
          <View key={index} style={{ flex: each.share, backgroundColor: each.color }} />
        ))}
      </View>
      <View style={styles.labels}>
        {ends.map((end) => (
          <Text key={end} aria-hidden style={styles.label}>
            {end}
          </Text>
        ))}
        {labels.map((label, index) => (
          <Text
            key={index}
            style={[styles.label, styles.limit, { left: unit * sharesBefore(index + 1) - LABEL_WIDTH / 2 }]}
          >
            {label}
          </Text>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { alignSelf: 'center', height: 60 },
  marker: { height: 28 },
  pill: { position: 'absolute', height: 20, alignItems: 'center', justifyContent: 'center', borderRadius: 10 },
  pillText: { fontSize: 12, lineHeight: 16, fontWeight: 'bold' },
  pointer: { position: 'absolute', top: 19 },
  bar: { flexDirection: 'row', height: 8, marginVertical: 4, borderRadius: 4, overflow: 'hidden' },
  labels: { flexDirection: 'row', justifyContent: 'space-between', height: 16 },
  label: { color: Colors.secondaryText, fontSize: 12, lineHeight: 14 },
  limit: { position: 'absolute', width: LABEL_WIDTH, textAlign: 'center' },
});
