import { StyleSheet, View } from 'react-native';
import { CustomListRow } from '#/components/CustomListRow';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import type { PeriodOfTheDay } from '#/vitals/measurementRecord';
import { WideButton } from '../WideButton';

const PERIODS = [
  'BEFORE_BREAKFAST',
  'AFTER_BREAKFAST',
  'BEFORE_LUNCH',
  'AFTER_LUNCH',
  'BEFORE_DINNER',
  'AFTER_DINNER',
  'BEDTIME',
  'OVERNIGHT',
] as const satisfies PeriodOfTheDay[];

/** "Before Lunch" for BEFORE_LUNCH, in the patient's language. */
export const periodLabel = (code: PeriodOfTheDay) =>
  t(
    code
      .split('_')
      .map((word) => word.charAt(0) + word.slice(1).toLowerCase())
      .join(' '),
  );

interface PeriodOfDayPickerProps {
  periodOfTheDay?: PeriodOfTheDay;
  selectPeriodOfTheDay: (code: PeriodOfTheDay) => void;
  hideModal: () => void;
  maxHeight: number;
}

export function PeriodOfDayPicker(props: PeriodOfDayPickerProps) {
  const { periodOfTheDay, selectPeriodOfTheDay, hideModal, maxHeight } = props;
  const { f18, f20 } = useFontStyle();
  return (
    <View style={[styles.picker, { maxHeight }]}>
      <ScrollView style={styles.list}>
        {PERIODS.map((code) => (
          <CustomListRow
            key={code}
            hideChevron
            aria-checked={code === periodOfTheDay}
            onPress={() => selectPeriodOfTheDay(code)}
            containerStyle={[styles.row, { minHeight: 2 * f20.lineHeight }]}
            {...testTag(`POP_${code}`)}
          >
            <View style={styles.mark}>{code === periodOfTheDay && <View style={styles.dot} />}</View>
            <Text style={[styles.label, f18]}>{periodLabel(code)}</Text>
          </CustomListRow>
        ))}
      </ScrollView>
      <WideButton title="Select" onPress={hideModal} {...testTag('POP_SELECT')} />
    </View>
  );
}

const styles = StyleSheet.create({
  picker: { gap: 12 },
  list: { flexGrow: 0, flexShrink: 1 },
  row: { borderBottomWidth: 0, paddingHorizontal: 0 },
  mark: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 30,
    height: 30,
    marginRight: 12,
    borderRadius: 15,
    backgroundColor: '#EDF0F2',
  },
  dot: { width: 22, height: 22, borderRadius: 11, backgroundColor: Colors.mainColor },
  label: { flexShrink: 1, color: '#2D3238' },
});
