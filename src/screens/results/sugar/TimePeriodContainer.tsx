import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { tracked, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { CoachMark } from '#/components/hints/CoachMark';
import { ChoiceRow } from '#/components/inputs/ChoiceRow';
import { t } from '#/i18n/translator';
import * as form from '#/measurement/form/measureFormSlice';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';
import type { DayPeriod } from '#/vitals/dayPeriods';
import { getDisplayLabel } from '#/vitals/displayLabels';
import { StepPage } from './StepPage';

const MEALS = ['BREAKFAST', 'LUNCH', 'DINNER'] as const;
const MOMENTS = [
  { prefix: 'BEFORE', label: 'Before' },
  { prefix: 'AFTER', label: 'After' },
] as const;
const NIGHT = ['BEDTIME', 'OVERNIGHT'] as const;

/** When in the day the blood sugar was taken. The period that the clock suggests doesn't count as an answer. */
export function TimePeriodContainer({ route }: ScreenProps<'TimePeriod'>) {
  const firstEdit = Boolean(route.params?.firstEdit);
  const dispatch = useAppDispatch();
  const period = useAppState((state) => form.measurementWithConvertedUnitsSelector(state).meta?.periodOfTheDay);
  const isSelected = useAppState((state) => state.measureForm.timePeriodSelected);
  const showsTour = useAppState((state) => state.appOnboarding.showBGIntroduction) && firstEdit;
  // Until a meal is unfolded: a message may lead to this reading, and to another period, over this page.
  const [unfolded, unfold] = useState<(typeof MEALS)[number]>();
  const openMeal = unfolded ?? (isSelected ? MEALS.find((meal) => period?.endsWith(meal)) : undefined);
  const isFirstTap = useLeadingEdge(100);
  const isAnswered = isSelected && (!openMeal || Boolean(period?.endsWith(openMeal)));

  const choose = (code: DayPeriod) => {
    if (!isFirstTap(code)) return;
    trackWithProperties(events.SELECT_PERIOD_ON_TIME_PERIOD_PAGE, { [events.PROPERTIES_VALUE]: code });
    unfold(undefined);
    dispatch(form.selectPeriodOfTheDay(code));
  };
  const tip = (text: string) => (
    <View style={styles.tip}>
      <CoachMark text={text} points="up" />
    </View>
  );

  return (
    <StepPage
      firstEdit={firstEdit}
      button={isAnswered ? 'ready' : 'hidden'}
      pointsAtNext={showsTour}
      onNext={tracked(events.CLICK_NEXT_ON_TIME_PERIOD_PAGE, () => dispatch(form.replaceWithMeasurementResult()))}
      onDone={tracked(events.CLICK_DONE_ON_TIME_PERIOD_PAGE, () => dispatch(form.switchToPreScreen()))}
    >
      {MEALS.map((meal) => (
        <View key={meal}>
          <ChoiceRow
            title={getDisplayLabel(meal)}
            checked={meal === openMeal}
            onPress={() => isFirstTap(meal) && unfold(meal)}
          />
          {meal === openMeal && (
            <View style={styles.moments}>
              {MOMENTS.map(({ prefix, label }) => {
                const checked = isSelected && period === `${prefix}_${meal}`;
                return (
                  <PillButton
                    key={prefix}
                    role="radio"
                    aria-checked={checked}
                    label={t(label)}
                    look={checked ? 'chosen' : 'outlined'}
                    style={styles.moment}
                    onPress={() => choose(`${prefix}_${meal}`)}
                  />
                );
              })}
            </View>
          )}
          {meal === openMeal && showsTour && !isAnswered && tip('BG_tutorial_5')}
        </View>
      ))}
      {NIGHT.map((code) => (
        <ChoiceRow
          key={code}
          title={getDisplayLabel(code)}
          checked={!openMeal && period === code}
          onPress={() => choose(code)}
        />
      ))}
      {showsTour && !openMeal && !isAnswered && tip('BG_tutorial_4')}
    </StepPage>
  );
}

const styles = StyleSheet.create({
  moments: { flexDirection: 'row', gap: 12, paddingHorizontal: 20, paddingVertical: 12 },
  moment: { flex: 1 },
  tip: { marginHorizontal: 20, marginBottom: 8 },
});
