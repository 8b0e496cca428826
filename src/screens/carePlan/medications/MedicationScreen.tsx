import { useLayoutEffect } from 'react';
import { StyleSheet } from 'react-native';
import { CustomListRow } from '#/components/CustomListRow';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { getMedication } from '#/features/carePlan/carePlanSlice';
import { MEDICATION_INSTRUCTIONS } from '#/features/carePlan/document/codeTexts';
import { textOf } from '#/features/carePlan/document/markup';
import { t } from '#/i18n/translator';
import { titleCase } from '#/lib/utilities';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';

export function MedicationScreen({ route: { params } }: ScreenProps<'Medication'>) {
  const dispatch = useAppDispatch();
  const { f16, f20 } = useFontStyle();
  // The one opened before is never shown in this one's place: its dosage could be taken for this one's.
  const medication = useAppState(({ carePlan }) =>
    carePlan.medication?.id === params.id ? carePlan.medication : null,
  );
  useLayoutEffect(() => {
    dispatch(getMedication({ id: params.id }));
  }, [dispatch, params.id]);

  // The product back end gives a code, the other one the care team's own words.
  const instruction = medication?.instruction ?? '';
  const rows = [
    { label: 'Name', value: medication?.name },
    { label: 'Dosage', value: medication?.dosage },
    { label: 'Type', value: titleCase(medication?.type ?? '') },
  ];
  return (
    <ScrollView style={styles.page}>
      {rows.map(({ label, value }) => (
        <CustomListRow key={label} containerStyle={[styles.row, { minHeight: 3 * f20.fontSize }]}>
          <Text style={[styles.label, f16]}>{t(label)}</Text>
          <Text style={[styles.value, styles.right, f16]}>{value}</Text>
        </CustomListRow>
      ))}
      <CustomListRow containerStyle={styles.column}>
        <Text style={[styles.label, f16]}>{t('Instructions')}</Text>
        <Text style={[styles.value, f16]}>{textOf(MEDICATION_INSTRUCTIONS, instruction, instruction)}</Text>
      </CustomListRow>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  column: { gap: 8, minHeight: 80, paddingVertical: 16 },
  label: { color: Colors.title, fontWeight: 'bold' },
  value: { color: Colors.bodyText },
  right: { flex: 1, textAlign: 'right' },
});
