import { t } from '#/i18n/translator';
import { notTakeAnySelector } from '#/measurement/form/takeMedicationsSlice';
import { useAppState } from '#/store/useStore';
import { AnnotationRow } from './AnnotationRow';

interface MedicationRowProps {
  /** Of the reading: patients may have said of its day that they take no medication. */
  measuredAt: number | undefined;
  hadMedicine: boolean | null | undefined;
  onPress: () => void;
}

/** What a blood pressure's page says about the medication. */
export function MedicationRow({ measuredAt, hadMedicine, onPress }: MedicationRowProps) {
  const notTakeAny = useAppState((state) => notTakeAnySelector(state, { measuredAt }));
  const notTaken = notTakeAny ? "I'm not taking any" : 'Did not take medication';
  return (
    <AnnotationRow
      title="Medication"
      action="Edit"
      description={t(hadMedicine ? 'Took medication' : notTaken)}
      onPress={onPress}
    />
  );
}
