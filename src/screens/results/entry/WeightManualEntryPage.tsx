import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import * as events from '#/analytics/events';
import { Icon } from '#/components/icons/Icon';
import { useInput } from '#/components/inputs/useInput';
import { TouchableOpacity } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { Colors } from '#/components/theme/theme';
import { t } from '#/i18n/translator';
import { saveManualInput } from '#/measurement/form/measureFormSlice';
import { heightInMetres } from '#/measurement/form/selectors';
import { bodyMassIndex, makeLatestMeasurementWithConvertedUnitSelector } from '#/measurement/readings/selectors';
import { LargeValue } from '#/screens/readings/LargeValue';
import { WeightCards } from '#/screens/readings/weight';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { convert, format } from '#/vitals/units';
import { type EntryCheck, EntryPageFrame } from './EntryPageFrame';
import type { EntryPageProps } from './entryProps';
import { NumberField } from './NumberField';

const EVENTS = {
  dateTime: events.CLICK_DATE_TIME_ON_WEIGHT_MANUALLY_ENTRY_PAGE,
  notes: events.CLICK_NOTES_ON_WEIGHT_MANUALLY_ENTRY_PAGE,
  submit: events.CLICK_DONE_BUTTON_ON_WEIGHT_MANUALLY_ENTRY_PAGE,
};

const STEP = 0.1;

const latestReading = makeLatestMeasurementWithConvertedUnitSelector();

interface StepButtonProps {
  icon: string;
  label: string;
  disabled: boolean;
  onPress: () => void;
}

const StepButton = ({ icon, label, ...button }: StepButtonProps) => (
  <TouchableOpacity role="button" aria-label={t(label)} style={styles.step} {...button}>
    <Icon name={icon} size={36} color={button.disabled ? Colors.inactive : Colors.mainColor} />
  </TouchableOpacity>
);

/** Starts from the latest weight, and compares with the latest one at the time that is chosen. */
export function WeightManualEntryPage(entry: EntryPageProps) {
  const unit = entry.units.weight;
  const dispatch = useAppDispatch();
  const serverUnit = useAppState((state) => state.unitSelection.serverUnits.weight);
  const height = useAppState(heightInMetres);
  const measuredAt = entry.manualTime.getTime();
  const latest = useAppState(
    (state) => latestReading(state, { vitalGroupName: 'HS', measuredAt, height })?.vitals.weight,
  );
  const [text, setText, latestText] = useInput('');
  /** The last valid weight, from which the buttons step. */
  const [inputValue, setInputValue] = useState(0);
  const [isValid, setIsValid] = useState(false);
  const [isFocused, setIsFocused] = useState(false);

  const valuesOf = (weight: number) => {
    const value = convert(weight).from(unit).to(serverUnit);
    const weight_change = latest === undefined ? 0 : value - convert(latest).from(unit).to(serverUnit);
    return { value, weight_change, BMI: bodyMassIndex(value, height) };
  };
  const isPlausible = (weight: number) => {
    const kilograms = convert(weight).from(unit).to(serverUnit);
    return kilograms > 10 && kilograms < 453.5;
  };
  const update = (exact: number, isEntered = true): EntryCheck => {
    const weight = format(exact).autoUnit(unit).round();
    setIsValid(isPlausible(weight));
    if (!isPlausible(weight)) return 'outOfRange';
    setInputValue(weight);
    setText(String(weight));
    if (isEntered) dispatch(saveManualInput({ vitalName: 'HS', ...valuesOf(weight) }));
    return 'valid';
  };
  const step = (by: number) => {
    // On a phone the tap leaves the focus in the field, whose weight hasn't been taken yet.
    const typed = Number(latestText());
    return update((isPlausible(typed) ? typed : inputValue) + by);
  };
  const check = (isSubmitted = false): EntryCheck => {
    Keyboard.dismiss();
    setIsFocused(false);
    // The page may wait over night with a weight that was only looked at.
    const typed = latestText();
    if (typed) return update(Number(typed), isSubmitted || typed !== String(inputValue));
    setIsValid(false);
    return 'incomplete';
  };

  const startFromLatest = useEffectEvent(() => {
    if (latest !== undefined) update(latest, false);
  });
  useEffect(() => startFromLatest(), []);

  const shown = isValid ? valuesOf(inputValue) : undefined;
  const outOfRange = { description: unit === 'lbs' ? 'Valid lbs reminder' : 'Valid Kg reminder' };
  return (
    <EntryPageFrame entry={entry} events={EVENTS} check={check} outOfRange={outOfRange}>
      {(checkNow, tell) => (
        <WeightCards
          unit={unit}
          change={shown && convert(shown.weight_change).from(serverUnit).to(unit, true)}
          BMI={shown?.BMI}
          onIndexShown={checkNow}
          weight={
            <View style={styles.row}>
              <StepButton
                icon="minus-circle-outline"
                label="Decrease"
                disabled={!text}
                onPress={() => tell(step(-STEP))}
              />
              <LargeValue unit={unit}>
                <NumberField
                  decimal
                  value={text}
                  onChangeText={setText}
                  onFocus={() => setIsFocused(true)}
                  onBlur={checkNow}
                  style={text !== '' && !isFocused && styles.resting}
                  {...testTag('HS_ENTER_HS', t('Weight'))}
                />
              </LargeValue>
              <StepButton
                icon="plus-circle-outline"
                label="Increase"
                disabled={!text}
                onPress={() => tell(step(STEP))}
              />
            </View>
          }
        />
      )}
    </EntryPageFrame>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-evenly' },
  step: { padding: 4 },
  resting: { borderColor: Colors.divider },
});
