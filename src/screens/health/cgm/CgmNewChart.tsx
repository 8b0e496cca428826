/*
 * Joins the big glucose value and the curve, for the home card, the glucose page and the enlarged
 * chart. Readings and thresholds come from the store, while the mode, window and size come from
 * the caller. The curve reports a touched reading through onPoint; it is kept here, handed back to
 * the curve and, outside the HOME mode, shown in place of the latest value.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { CgmReading } from '#/api/cgmApi';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import type { CgmRange } from '#/features/health/cgmNewSlice';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { useAppState } from '#/store/useStore';
import { CgmCurve, type CgmMode } from './CgmCurve';
import { CgmValue } from './CgmValue';
import { getLatestValidCgmReading, useAgeText } from './cgmHelpers';
import { SensorIcon } from './cgmPictures';

/**
 * A shared constant keeps the same identity between renders; a literal default would hand the
 * curve a new array each time.
 */
const NO_READINGS: CgmReading[] = [];

interface CgmNewChartProps {
  mode: CgmMode;
  time?: CgmRange;
  /** Of the curve. */
  width: number;
  /**
   * The value is stacked on top of this height, so a caller with limited room has to subtract it
   * first.
   */
  height: number;
}

/** The latest value over its curve. A finger on the curve shows the value under it instead. */
export function CgmNewChart({ mode, time = '3_HOURS', width, height }: CgmNewChartProps) {
  const { f16 } = useFontStyle();
  const { rawData: readings = NO_READINGS, thresholds } = useAppState((state) => state.cgmNew.cgmData);
  const [pointed, setPointed] = useState<CgmReading>();
  const latest = getLatestValidCgmReading(readings);
  const age = useAgeText(latest?.localTime);
  const curve = <CgmCurve {...{ readings, thresholds, mode, time, width, height, pointed }} onPoint={setPointed} />;

  // The two checks look at the number of readings, not at their values: a list of nothing but
  // nulls still draws the curve, under a placeholder value.
  if (mode === 'HOME') {
    return (
      <View>
        <View style={styles.titleRow}>
          <SensorIcon />
          <Text style={[styles.title, styles.name, f16]}>{t('CGM Glucose')}</Text>
          <Text style={[styles.title, f16]}>{age}</Text>
        </View>
        {readings.length > 0 && <CgmValue value={latest?.value} trend={latest?.trend} />}
        {readings.length > 0 ? curve : <Text style={[styles.empty, f16]}>{t('Empty_CGM')}</Text>}
      </View>
    );
  }
  // A touched gap has a null value and falls back to the latest reading, as does no touch at all.
  // A touched 132 from 14:05 is shown with "2:05PM" in place of the age.
  const shown =
    typeof pointed?.value === 'number'
      ? { value: pointed.value, timeText: dayjs(pointed.localTime).format('h:mmA') }
      : { value: latest?.value, timeText: age };
  return (
    <View style={{ width }}>
      <CgmValue {...shown} trend={mode === 'CGM' ? latest?.trend : undefined} />
      {curve}
    </View>
  );
}

const styles = StyleSheet.create({
  titleRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  title: { color: Colors.secondaryText, fontWeight: 'bold' },
  name: { flexGrow: 1 },
  empty: { paddingVertical: 48, color: Colors.secondaryText, textAlign: 'center' },
});
