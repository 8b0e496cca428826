import { useState } from 'react';
import { Keyboard } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { useInput } from '#/components/inputs/useInput';
import { ListRow } from '#/components/layout/ListRow';
import { testTag } from '#/components/testTag';
import { t } from '#/i18n/translator';
import { saveManualInput, saveNoteAndCloseManual, showBgMealSelectionModal } from '#/measurement/form/measureFormSlice';
import { BloodSugarCard } from '#/screens/readings/bloodSugar';
import { useAppDispatch } from '#/store/useStore';
import { periodLabel } from '#/vitals/displayLabels';
import { convert } from '#/vitals/units';
import { TimerOffer, useIsTimerDue } from '../sugar/leavingCards';
import { type EntryCheck, EntryPageFrame, OUT_OF_RANGE } from './EntryPageFrame';
import type { EntryPageProps } from './entryProps';
import { NumberField } from './NumberField';

const EVENTS = {
  dateTime: events.CLICK_DATE_TIME_ON_BLOOD_SUGAR_MANUALLY_ENTRY_PAGE,
  notes: events.CLICK_NOTES_ON_BLOOD_SUGAR_MANUALLY_ENTRY_PAGE,
  submit: events.CLICK_DONE_BUTTON_ON_BLOOD_SUGAR_MANUALLY_ENTRY_PAGE,
};

/** What the meters can measure, in mg/dL. */
const LOWEST = 20;
const HIGHEST = 600;

/** A blood sugar that the patient types in. It is kept in whole mg/dL. */
export function BloodSugarManualEntryPage(entry: EntryPageProps) {
  const { meta, vitals, units, thresholds } = entry;
  const unit = units.glucose_before_meal;
  const dispatch = useAppDispatch();
  const isTimerDue = useIsTimerDue(meta);
  const [text, setText, latest] = useInput('');
  const [isValid, setValid] = useState(false);
  const [isOffering, setOffering] = useState(false);

  const check = (): EntryCheck => {
    Keyboard.dismiss();
    const value = Math.round(convert(Number(latest())).from(unit).to('mg/dL'));
    const isInRange = value >= LOWEST && value <= HIGHEST;
    setValid(isInRange);
    if (!isInRange) return latest() ? 'outOfRange' : 'incomplete';
    dispatch(saveManualInput({ vitalName: 'BG', value }));
    return 'valid';
  };
  const choosePeriod = () => {
    track(events.CLICK_TIME_PERIOD_ON_BLOOD_SUGAR_MANUALLY_ENTRY_PAGE);
    Keyboard.dismiss();
    dispatch(showBgMealSelectionModal());
  };
  const save = () => {
    setOffering(false);
    dispatch(saveNoteAndCloseManual(undefined, 'BG'));
  };

  const period = meta.periodOfTheDay && periodLabel(meta.periodOfTheDay);
  const periodRow = (
    <ListRow
      title={t('Time Period')}
      value={period}
      onPress={choosePeriod}
      {...testTag('BG_SELECT_TIME_PERIOD', `${t('Time Period')}: ${period ?? ''}`)}
    />
  );
  // Saving empties the form while the page is still seen.
  const isJudged = isValid && Object.keys(vitals).length > 0;

  return (
    <>
      <EntryPageFrame
        entry={entry}
        events={EVENTS}
        check={check}
        outOfRange={OUT_OF_RANGE}
        rows={periodRow}
        insteadOfSaving={isTimerDue ? () => setOffering(true) : undefined}
      >
        {(checkNow) => (
          <BloodSugarCard
            reading={entry}
            unit={unit}
            thresholds={thresholds}
            limits={isJudged ? thresholds : undefined}
            field={
              <NumberField
                autoFocus
                // Also in mg/dL: without its comma, 55,5 would count as 555.
                decimal
                keyboardType={unit === 'mg/dL' ? 'number-pad' : 'numeric'}
                value={text}
                onChangeText={setText}
                onBlur={checkNow}
                {...testTag('BG_ENTER_BG', t('Blood Sugar'))}
              />
            }
          />
        )}
      </EntryPageFrame>
      <DimmedModal waitsForPage visible={isOffering}>
        {isOffering && <TimerOffer onDone={save} />}
      </DimmedModal>
    </>
  );
}
