/*
 * Shows how yesterday's glucose was spread over five bands, as a coloured bar beside a list of
 * percentages. BANDS drives both, so its order, from highest to lowest, is the order on screen.
 * The shares, bounds and goal all come from the cgmData of the store, with fallbacks for whatever
 * has not been loaded. The information button opens a sheet that explains the target range with
 * the same goal.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { CgmMetricName, CgmThresholds } from '#/api/cgmApi';
import { PillButton } from '#/components/buttons/PillButton';
import { BottomSheet } from '#/components/dialogs/BottomSheet';
import { Icon } from '#/components/icons/Icon';
import { Card } from '#/components/layout/Card';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import type { CgmData } from '#/features/health/cgmNewSlice';
import { splitAtMarkers } from '#/i18n/markers';
import { t } from '#/i18n/translator';
import { useAppState } from '#/store/useStore';
import { boundsOf } from './cgmHelpers';
import { TargetRangePicture } from './cgmPictures';

/** `above` is the band whose lower bound is this one's upper end. */
const BANDS: { name: CgmMetricName; label: string; color: string; above?: keyof CgmThresholds; isThin?: true }[] = [
  { name: 'TAR_LEVEL_2', label: 'Very High', color: '#CE7A35', isThin: true },
  { name: 'TAR_LEVEL_1', label: 'High', color: '#DDA73B', above: 'TAR_LEVEL_2' },
  { name: 'TIR', label: 'In Range', color: '#53A15B', above: 'TAR_LEVEL_1' },
  { name: 'TBR_LEVEL_1', label: 'Low', color: '#BA282E', above: 'TIR' },
  { name: 'TBR_LEVEL_2', label: 'Very Low', color: '#742F32', above: 'TBR_LEVEL_1', isThin: true },
];

/**
 * Height of the bar for 100 percent, before thin bands are adjusted: a share of 70 percent becomes
 * 117.6.
 */
const FULL_SCALE = 168;
const THINNEST = 8;
const USUAL_GOAL = 70;

/**
 * Any field may be absent, for instance before the first load, so the helpers below each supply a
 * fallback.
 */
type Summary = Partial<CgmData>;

/**
 * A band without an entry counts as 0: it gets no segment in the bar but keeps its row in the
 * list, as 0%.
 */
const shareOf = ({ metrics }: Summary, name: CgmMetricName) =>
  metrics?.find(({ metricName }) => metricName === name)?.value ?? 0;

const goalOf = ({ cgmRealGoal }: Summary) => cgmRealGoal?.value ?? USUAL_GOAL;

/**
 * Hidden from screen readers, since the list beside it gives the same shares as text.
 */
const CgmRangeBar = ({ data }: { data: Summary }) => (
  <View aria-hidden style={styles.bar}>
    {BANDS.map(({ name, color, above, isThin }) => {
      // A share of 4 percent gives 6.72 and is raised to 8, while 5 percent gives 8.4 and stays.
      // The two outer bands are 8 high whatever their share, so the heights need not add up to
      // 168. A band with no share is left out, together with the bound written at its top.
      const length = (shareOf(data, name) / 100) * FULL_SCALE;
      if (length <= 0) return null;
      // The bound belongs to the edge shared with the band above: the top of TIR carries the lower
      // bound of TAR_LEVEL_1. It is shifted up by 4 to sit across that edge.
      return (
        <View key={name} style={[styles.band, { height: isThin || length <= 7 ? THINNEST : length }]}>
          <Text style={styles.bound}>{above && data.thresholds?.[above]?.lowerBound}</Text>
          <View style={[styles.segment, { backgroundColor: color }]} />
        </View>
      );
    })}
  </View>
);

function Explanation({ data }: { data: Summary }) {
  const { f14, f16 } = useFontStyle();
  const { low, high } = boundsOf(data.thresholds);
  // The keys are the markers in the translated text. Each is the beginning of the next, so the
  // split has to prefer the longest match, or "xxxx" would be taken for "xxx" and a stray letter.
  const values: Record<string, string | number> = { xxx: low, xxxx: high, xxxxx: `${goalOf(data)}%` };
  // Parts alternate between text and marker, so the odd ones are looked up in the values and set
  // in bold: "from xxx to xxxx" turns into "from 70 to 180" when no thresholds are loaded.
  return (
    <View style={styles.explanation}>
      <TargetRangePicture />
      <Text style={[styles.text, f16]}>
        {splitAtMarkers(t('CGM_Summary_copy1'), Object.keys(values)).map((part, index) => (
          <Text key={index} style={index % 2 === 1 && styles.strong}>
            {index % 2 === 1 ? values[part] : part}
          </Text>
        ))}
      </Text>
      <Text style={[styles.faint, f14]}>{t('CGM_Disclaimer')}</Text>
    </View>
  );
}

/** How much of yesterday the glucose spent in each band. */
export function YesterdaySummary() {
  const { f14, f16, f18, f24 } = useFontStyle();
  const data = useAppState((state) => state.cgmNew.cgmData);
  const [isExplained, setExplained] = useState(false);
  const close = () => setExplained(false);
  // Each share is rounded by itself, so the column may not total 100: 70.5 and 29.5 read 71% and
  // 30%. The bar uses the unrounded figures, so a share of 0.3 reads 0% and still has a segment.
  return (
    <Card>
      <View style={styles.row}>
        <Text role="heading" style={[styles.heading, f18]}>
          {t('Cgm_Summary_Copy')}
        </Text>
        <TouchableOpacity role="button" aria-label={t('Information')} hitSlop={12} onPress={() => setExplained(true)}>
          <Icon name="information-outline" size={24} color={Colors.text} />
        </TouchableOpacity>
      </View>
      <View style={styles.body}>
        <CgmRangeBar data={data} />
        <View style={styles.shares}>
          {BANDS.map(({ name, label, color }) => (
            <View key={name} style={styles.row}>
              <View style={[styles.dot, { backgroundColor: color }]} />
              <View style={styles.name}>
                <Text style={[styles.text, f16, name === 'TIR' && styles.strong]}>{t(label)}</Text>
                {name === 'TIR' && <Text style={[styles.faint, f14]}>{`${t('Goal')}: ≥ ${goalOf(data)}%`}</Text>}
              </View>
              <Text style={name === 'TIR' ? [styles.strong, f24] : [styles.text, f16]}>
                {`${Math.round(shareOf(data, name))}%`}
              </Text>
            </View>
          ))}
        </View>
      </View>
      <BottomSheet
        visible={isExplained}
        title={t('Cgm_Summary_Title')}
        onClose={close}
        footer={<PillButton look="text" label={t('Close')} onPress={close} />}
      >
        <Explanation data={data} />
      </BottomSheet>
    </Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  heading: { flexShrink: 1, color: Colors.text, fontWeight: 'bold' },
  body: { flexDirection: 'row', alignItems: 'center', gap: 20, marginTop: 16 },
  bar: { width: 56 },
  band: { flexDirection: 'row', justifyContent: 'flex-end', gap: 4 },
  bound: { top: -4, color: Colors.secondaryText, fontSize: 10, lineHeight: 10 },
  segment: { width: 30 },
  shares: { flex: 1, gap: 10 },
  dot: { width: 6, height: 6, borderRadius: 3 },
  name: { flex: 1 },
  text: { color: Colors.text },
  strong: { color: 'black', fontWeight: 'bold' },
  faint: { color: Colors.secondaryText },
  explanation: { gap: 16, padding: 20 },
});
