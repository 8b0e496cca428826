import { Keyboard, StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { Icon } from '#/components/icons/Icon';
import { useInput } from '#/components/inputs/useInput';
import { testTag } from '#/components/testTag';
import { t } from '#/i18n/translator';
import { saveManualInput, switchToBpMedication } from '#/measurement/form/measureFormSlice';
import { isBrowser } from '#/platform/os';
import { AnnotationRow } from '#/screens/readings/AnnotationRow';
import { BpChart } from '#/screens/readings/BpChart';
import { BpStageBar, StageScale } from '#/screens/readings/BpStageBar';
import { CardCarousel } from '#/screens/readings/CardCarousel';
import { VitalRow } from '#/screens/readings/VitalRow';
import { useAppDispatch } from '#/store/useStore';
import { type EntryCheck, EntryPageFrame, OUT_OF_RANGE } from './EntryPageFrame';
import type { EntryPageProps } from './entryProps';
import { NumberField } from './NumberField';

const EVENTS = {
  dateTime: events.CLICK_DATE_TIME_ON_BP_MANUALLY_ENTRY_PAGE,
  notes: events.CLICK_NOTES_ON_BP_MANUALLY_ENTRY_PAGE,
  submit: events.CLICK_DONE_BUTTON_ON_BP_MANUALLY_ENTRY_PAGE,
};

const FIELDS = [
  { vital: 'systolic', label: 'SYS', tag: 'BP_ENTER_SYS' },
  { vital: 'diastolic', label: 'DIA', tag: 'BP_ENTER_DIA' },
  { vital: 'heart_rate', label: 'PULSE', tag: 'BP_ENTER_PULSE' },
] as const;

const CHART = 1;
const isPlausible = (value: number) => value >= 30 && value <= 300;

/** A blood pressure that the patient types in. The pulse may be missing. */
export function BloodPressureManualEntryPage(entry: EntryPageProps) {
  const { vitals, units, thresholds, hadMedicine } = entry;
  const dispatch = useAppDispatch();
  const [typed, setTyped, latest] = useInput({ systolic: '', diastolic: '', heart_rate: '' });

  const check = (): EntryCheck => {
    const texts = latest();
    if (!texts.systolic || !texts.diastolic) return 'incomplete';
    const systolic = Number(texts.systolic);
    const diastolic = Number(texts.diastolic);
    const pulse = Number(texts.heart_rate);
    if (!isPlausible(systolic) || !isPlausible(diastolic) || (pulse !== 0 && !isPlausible(pulse))) return 'outOfRange';
    dispatch(saveManualInput({ vitalName: 'BP', systolic, diastolic, heart_rate: pulse }));
    return 'valid';
  };
  const editMedication = () => {
    track(events.CLICK_MEDICATION_ON_BP_MANUALLY_ENTRY_PAGE);
    Keyboard.dismiss();
    dispatch(switchToBpMedication(Date.now(), 'measureform', 'Medication', hadMedicine));
  };

  return (
    <EntryPageFrame
      entry={entry}
      events={EVENTS}
      check={check}
      outOfRange={OUT_OF_RANGE}
      rows={
        <AnnotationRow
          title="Medication"
          action="Edit"
          description={t(hadMedicine ? 'Took medication' : 'Did not take medication')}
          onPress={editMedication}
        />
      }
    >
      {(checkNow) => (
        <CardCarousel peekAfter={150} onCardChange={(card) => card === CHART && Keyboard.dismiss()}>
          <View>
            {vitals.systolic ? (
              <BpStageBar measurement={{ vitals }} thresholds={thresholds} />
            ) : (
              <View style={styles.scale}>
                <StageScale />
              </View>
            )}
            {FIELDS.map(({ vital, label, tag }) => (
              <VitalRow
                key={vital}
                label={label}
                unit={units[vital]}
                marker={vital === 'heart_rate' && <Icon name="normal-hr-icon" size={22} color="rgb(255,100,100)" />}
              >
                <NumberField
                  value={typed[vital]}
                  onChangeText={(text) => setTyped({ ...latest(), [vital]: text })}
                  onBlur={checkNow}
                  aria-label={isBrowser() ? t(label) : undefined}
                  {...testTag(tag, t(label))}
                />
              </VitalRow>
            ))}
          </View>
          <BpChart thresholds={thresholds} />
        </CardCarousel>
      )}
    </EntryPageFrame>
  );
}

const styles = StyleSheet.create({
  // As high as with a stage: the fields below must not move under a finger.
  scale: { justifyContent: 'center', minHeight: 84, paddingHorizontal: 20, opacity: 0.4 },
});
