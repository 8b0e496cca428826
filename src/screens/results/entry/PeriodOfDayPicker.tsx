import { StyleSheet, View } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { CustomListRow } from '#/components/CustomListRow';
import { SpokenTitle } from '#/components/dialogs/SpokenTitle';
import { ScrollingContent } from '#/components/layout/ScrollingContent';
import { Text } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { DAY_PERIODS } from '#/vitals/dayPeriods';
import { periodLabel } from '#/vitals/displayLabels';
import type { PeriodOfTheDay } from '#/vitals/measurementRecord';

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
      <SpokenTitle>{t('Time Period')}</SpokenTitle>
      <ScrollingContent>
        {DAY_PERIODS.map((code) => (
          <CustomListRow
            key={code}
            role="radio"
            hideChevron
            aria-checked={code === periodOfTheDay}
            onPress={() => selectPeriodOfTheDay(code)}
            containerStyle={[styles.row, { minHeight: 2 * f20.lineHeight }]}
            {...testTag(`POP_${code}`, periodLabel(code))}
          >
            <View style={styles.mark}>{code === periodOfTheDay && <View style={styles.dot} />}</View>
            <Text style={[styles.label, f18]}>{periodLabel(code)}</Text>
          </CustomListRow>
        ))}
      </ScrollingContent>
      <PillButton label={t('Select')} onPress={hideModal} {...testTag('POP_SELECT')} />
    </View>
  );
}

const styles = StyleSheet.create({
  picker: { gap: 12 },
  row: { borderBottomWidth: 0, paddingHorizontal: 0 },
  mark: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 30,
    height: 30,
    marginRight: 12,
    borderRadius: 15,
    backgroundColor: Colors.background,
  },
  dot: { width: 22, height: 22, borderRadius: 11, backgroundColor: Colors.mainColor },
  label: { flexShrink: 1, color: Colors.text },
});
