import { useState } from 'react';
import { StyleSheet } from 'react-native';
import * as events from '#/analytics/events';
import { useInput } from '#/components/inputs/useInput';
import { testTag } from '#/components/testTag';
import { t } from '#/i18n/translator';
import { saveManualInput } from '#/measurement/form/measureFormSlice';
import { OxygenGauge, OxygenRangeBar } from '#/screens/readings/oxygen';
import { ReadingCard } from '#/screens/readings/ReadingCard';
import { useAppDispatch } from '#/store/useStore';
import { type EntryCheck, EntryPageFrame, OUT_OF_RANGE } from './EntryPageFrame';
import type { EntryPageProps } from './entryProps';
import { NumberField } from './NumberField';

const EVENTS = {
  dateTime: events.CLICK_DATE_TIME_ON_SPO2_MANUALLY_ENTRY_PAGE,
  notes: events.CLICK_NOTES_ON_SPO2_MANUALLY_ENTRY_PAGE,
  submit: events.CLICK_DONE_BUTTON_ON_SPO2_MANUALLY_ENTRY_PAGE,
};

/** How far the ring is filled while nothing is typed. */
const USUAL = 96;

const isWithin = (value: number, low: number, high: number) => value >= low && value <= high;

/** The pulse and the perfusion index may be missing. */
export function BloodOxygenManualEntryPage(entry: EntryPageProps) {
  const dispatch = useAppDispatch();
  const [typed, setTyped, latest] = useInput({ saturation: '', perfusion: '', pulse: '' });
  const [valid, setValid] = useState<number | null>(null);

  const check = (): EntryCheck => {
    setValid(null);
    const texts = latest();
    if (!texts.saturation) return 'incomplete';
    const [saturation, perfusion, pulse] = [texts.saturation, texts.perfusion, texts.pulse].map(Number);
    if (!isWithin(saturation, 30, 100) || perfusion > 100 || (pulse !== 0 && !isWithin(pulse, 30, 300))) {
      return 'outOfRange';
    }
    setValid(saturation);
    dispatch(
      saveManualInput({
        vitalName: 'PO',
        oxygen_saturation: saturation,
        heart_rate: pulse,
        perfusion_index: perfusion,
      }),
    );
    return 'valid';
  };
  const field = (name: keyof typeof typed, onBlur: () => void) => ({
    value: typed[name],
    onChangeText: (text: string) => setTyped({ ...latest(), [name]: text }),
    onBlur,
  });

  return (
    <EntryPageFrame entry={entry} events={EVENTS} check={check} outOfRange={OUT_OF_RANGE}>
      {(checkNow) => (
        <ReadingCard
          barTitle="Oxygen Range"
          bar={valid !== null && ((length) => <OxygenRangeBar value={valid} length={length} />)}
        >
          <OxygenGauge
            percent={entry.vitals.oxygen_saturation ?? USUAL}
            saturation={
              <NumberField
                autoFocus
                style={styles.inRing}
                {...field('saturation', checkNow)}
                {...testTag('PO_ENTER_PO', t('SpO2'))}
              />
            }
            perfusion={<NumberField decimal {...field('perfusion', checkNow)} {...testTag('PO_ENTER_PI', t('PI'))} />}
            pulse={<NumberField {...field('pulse', checkNow)} {...testTag('PO_ENTER_PULSE', t('Pulse'))} />}
          />
        </ReadingCard>
      )}
    </EntryPageFrame>
  );
}

const styles = StyleSheet.create({ inRing: { width: 76, height: 50 } });
