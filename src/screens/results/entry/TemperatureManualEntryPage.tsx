import { useState } from 'react';
import { Keyboard } from 'react-native';
import * as events from '#/analytics/events';
import { useInput } from '#/components/inputs/useInput';
import { testTag } from '#/components/testTag';
import { t } from '#/i18n/translator';
import { saveManualInput } from '#/measurement/form/measureFormSlice';
import { LargeValue } from '#/screens/readings/LargeValue';
import { ReadingCard } from '#/screens/readings/ReadingCard';
import { TemperatureRangeBar } from '#/screens/readings/temperature';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { convert } from '#/vitals/units';
import { type EntryCheck, EntryPageFrame, OUT_OF_RANGE } from './EntryPageFrame';
import type { EntryPageProps } from './entryProps';
import { NumberField } from './NumberField';

const EVENTS = {
  dateTime: events.CLICK_DATE_TIME_ON_TM_MANUALLY_ENTRY_PAGE,
  notes: events.CLICK_NOTES_ON_TM_MANUALLY_ENTRY_PAGE,
  submit: events.CLICK_DONE_BUTTON_ON_TM_MANUALLY_ENTRY_PAGE,
};

export function TemperatureManualEntryPage(entry: EntryPageProps) {
  const unit = entry.units.temperature;
  const dispatch = useAppDispatch();
  const serverUnit = useAppState((state) => state.unitSelection.serverUnits.temperature);
  const [text, setText, latest] = useInput('');
  const [valid, setValid] = useState<number | null>(null);

  const check = (): EntryCheck => {
    Keyboard.dismiss();
    setValid(null);
    if (!latest()) return 'incomplete';
    const value = Number(latest());
    const celsius = convert(value).from(unit).to(serverUnit);
    if (celsius < 25 || celsius > 50) return 'outOfRange';
    setValid(value);
    dispatch(saveManualInput({ vitalName: 'TM', value: celsius }));
    return 'valid';
  };

  return (
    <EntryPageFrame entry={entry} events={EVENTS} check={check} outOfRange={OUT_OF_RANGE}>
      {(checkNow) => (
        <ReadingCard
          barTitle="Range Goals"
          bar={valid !== null && ((length) => <TemperatureRangeBar value={valid} unit={unit} length={length} />)}
        >
          <LargeValue unit={unit}>
            <NumberField
              decimal
              autoFocus
              value={text}
              onChangeText={setText}
              onBlur={checkNow}
              {...testTag('TM_ENTER_TM', t('Temperature'))}
            />
          </LargeValue>
        </ReadingCard>
      )}
    </EntryPageFrame>
  );
}
