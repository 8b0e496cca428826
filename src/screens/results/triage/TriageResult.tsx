import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors, DefaultStyles } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { t } from '#/i18n/translator';
import { vitalsWithConvertedUnitsSelector } from '#/measurement/form/measureFormSlice';
import { thresholdsWithConvertedUnitSelector } from '#/measurement/thresholdsSlice';
import { ArrhythmiaIconComponent } from '#/screens/readings/ArrhythmiaIconComponent';
import { ArrhythmiaPopup } from '#/screens/readings/ArrhythmiaPopup';
import { BpStageBar } from '#/screens/readings/BpStageBar';
import { useAppState } from '#/store/useStore';
import { format } from '#/vitals/units';
import { useIsRoomy } from './TriagePage';

const whole = (value = 0) => format(value).round();

/** The new blood pressure, above a question or an advice. */
export function TriageResult({ explanationEvent }: { explanationEvent: string }) {
  const vitals = useAppState((state) => vitalsWithConvertedUnitsSelector(state, { manualInput: false }));
  const thresholds = useAppState(thresholdsWithConvertedUnitSelector);
  const arrhythmia = useAppState((state) => state.measureForm.meta.arrhythmia);
  const [explained, setExplained] = useState(false);
  const isRoomy = useIsRoomy();
  const closeExplanation = () => {
    track(explanationEvent);
    setExplained(false);
  };

  return (
    <View style={[styles.card, !isRoomy && styles.lowCard]}>
      <BpStageBar preview measurement={{ vitals }} thresholds={thresholds} />
      <View style={styles.values}>
        <Value label="SYS/DIA" value={`${whole(vitals.systolic)}/${whole(vitals.diastolic)}`} unit="mmHg" />
        <Value label="PULSE" value={whole(vitals.heart_rate)} unit="bpm">
          {arrhythmia && (
            <TouchableOpacity
              role="button"
              aria-label={`${t('Irregular heartbeat')}, ${t('Information')}`}
              hitSlop={14}
              onPress={() => setExplained(true)}
            >
              <ArrhythmiaIconComponent style={DefaultStyles.arrhythmiaMedium} />
            </TouchableOpacity>
          )}
        </Value>
      </View>
      <DimmedModal visible={explained}>
        <ArrhythmiaPopup onClose={closeExplanation} />
      </DimmedModal>
    </View>
  );
}

interface ValueProps {
  label: string;
  value: number | string;
  unit: string;
  children?: React.ReactNode;
}

function Value({ label, value, unit, children }: ValueProps) {
  const { f14, f24, f34 } = useFontStyle();
  const isCramped = useIsCramped();
  const isRoomy = useIsRoomy();
  return (
    <View style={styles.value}>
      <View style={styles.label}>
        <Text style={[styles.small, f14]}>{label}</Text>
        {children}
      </View>
      <View style={!isCramped && styles.measured}>
        <Text style={[styles.number, isRoomy ? f34 : f24]}>{value}</Text>
        <Text style={[styles.small, f14, styles.unit]}>{unit}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 16, borderWidth: 1, borderRadius: 12, borderColor: Colors.faint, backgroundColor: 'white' },
  lowCard: { paddingHorizontal: 12, paddingTop: 0, paddingBottom: 8 },
  values: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 8, rowGap: 8 },
  label: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 20 },
  value: { maxWidth: '100%' },
  measured: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 4 },
  number: { color: Colors.text, fontWeight: 'bold' },
  small: { color: Colors.secondaryText },
  unit: { fontWeight: '400' },
});
