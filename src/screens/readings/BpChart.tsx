import { StyleSheet, View } from 'react-native';
import Svg, { Path, Rect, Text as SvgText } from 'react-native-svg';
import { FONT_FAMILY, Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { get5TierSeverityColor, get5TierSeverityShortly } from '#/vitals/severity';
import type { FiveTierRange, ReadingThresholds } from '#/vitals/thresholds';

const STAGES = [
  'Low',
  'Normal',
  'Elevated',
  'Hypertension Stage 1',
  'Hypertension Stage 2',
  'Hypertensive Crisis',
] as const;

const WIDTH = 300;
const HEIGHT = 190;
const AXIS = { left: 34, bottom: 24 };
const SYSTOLIC = { from: 70, to: 200 };
const DIASTOLIC = { from: 40, to: 135 };

const along = (value: number, { from, to }: typeof SYSTOLIC, length: number) => ((value - from) / (to - from)) * length;
const xOf = (diastolic: number) => AXIS.left + along(diastolic, DIASTOLIC, WIDTH - AXIS.left);
const yOf = (systolic: number) => HEIGHT - AXIS.bottom - along(systolic, SYSTOLIC, HEIGHT - AXIS.bottom);

/** The area of all pressures below the two limits. */
const Area = ({ stage, systolic, diastolic }: { stage: string; systolic: number; diastolic: number }) => (
  <Rect
    x={AXIS.left}
    y={yOf(systolic)}
    width={xOf(diastolic) - AXIS.left}
    height={yOf(SYSTOLIC.from) - yOf(systolic)}
    fill={get5TierSeverityColor(stage)}
    stroke="white"
    strokeWidth={1.5}
  />
);

const AxisValue = ({ x, y, children }: { x: number; y: number; children: number }) => (
  <SvgText x={x} y={y} fontSize={12} fontFamily={FONT_FAMILY} fill={Colors.secondaryText} textAnchor="middle">
    {children}
  </SvgText>
);

function Areas({ upper, lower }: { upper: FiveTierRange; lower: FiveTierRange }) {
  return (
    <Svg width="100%" height={HEIGHT} viewBox={`0 0 ${WIDTH} ${HEIGHT}`}>
      <Area stage="Hypertensive Crisis" systolic={SYSTOLIC.to} diastolic={DIASTOLIC.to} />
      <Area stage="Hypertension Stage 2" systolic={upper.stage2} diastolic={lower.stage2} />
      <Area stage="Hypertension Stage 1" systolic={upper.stage1} diastolic={lower.stage1} />
      <Area stage="Elevated" systolic={upper.hyper} diastolic={lower.hyper} />
      <Area stage="Normal" systolic={upper.normal} diastolic={lower.hyper} />
      <Path
        d={`M${AXIS.left} ${yOf(upper.normal)}H${xOf(lower.low)}V${yOf(upper.low)}H${WIDTH}V${yOf(SYSTOLIC.from)}H${AXIS.left}z`}
        fill={get5TierSeverityColor('Low')}
        stroke="white"
        strokeWidth={1.5}
      />
      {[upper.low, upper.normal, upper.hyper, upper.stage1, upper.stage2].map((value) => (
        <AxisValue key={value} x={16} y={yOf(value) + 4}>
          {value}
        </AxisValue>
      ))}
      {[lower.low, lower.hyper, lower.stage1, lower.stage2].map((value) => (
        <AxisValue key={value} x={xOf(value)} y={HEIGHT - 7}>
          {value}
        </AxisValue>
      ))}
    </Svg>
  );
}

/** The stages over both pressures, in the colours and with the limits by which readings are judged. */
export function BpChart({ thresholds }: { thresholds: ReadingThresholds }) {
  const { f14 } = useFontStyle();
  const { systolic_5tier: upper, diastolic_5tier: lower } = thresholds;
  if (!upper || !lower) return null;
  return (
    <View style={styles.chart}>
      <Text style={[styles.axis, f14]}>{`${t('SYS')} (${upper.unit})`}</Text>
      <Areas upper={upper} lower={lower} />
      <Text style={[styles.axis, f14, styles.right]}>{`${t('DIA')} (${lower.unit})`}</Text>
      <View style={styles.legend}>
        {STAGES.map((stage) => (
          <View key={stage} style={styles.entry}>
            <View style={[styles.dot, { backgroundColor: get5TierSeverityColor(stage) }]} />
            <Text style={[styles.name, f14]}>{t(get5TierSeverityShortly(stage))}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  chart: { flex: 1, justifyContent: 'center', paddingHorizontal: 16, paddingVertical: 12 },
  axis: { color: Colors.secondaryText },
  right: { textAlign: 'right' },
  legend: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 4, marginTop: 8 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 12, height: 12, borderRadius: 6 },
  name: { color: Colors.text },
});
