import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { tracked } from '#/analytics/client';
import { CLICK_FOOD_DIARY_CARD_ON_HEALTH_PAGE } from '#/analytics/events';
import { isDischarged } from '#/auth/careStatus';
import { Text, TouchableOpacity } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { foodDiaryLastEntrySelector, load } from '#/features/food/foodDiarySlice';
import { timeOrDate } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import { SummaryFrame } from '#/screens/readings/SummaryFrame';
import { useAppDispatch, useAppState, useClock } from '#/store/useStore';
import { MealLines } from './MealLines';

/** The newest meal, on the health tab. */
export function FoodDiaryCard() {
  const dispatch = useAppDispatch();
  const { f16 } = useFontStyle();
  const entry = useAppState(foodDiaryLastEntrySelector);
  const time = useClock(() => (entry ? timeOrDate(entry.createdAt) : ''));
  const isDischarge = useAppState(isDischarged) ? '1' : '';
  const loadAtFirst = useEffectEvent(() => entry ?? dispatch(load()));
  useEffect(() => void loadAtFirst(), []);

  const open = tracked(CLICK_FOOD_DIARY_CARD_ON_HEALTH_PAGE, () =>
    navigate({ routeName: 'FoodDiary', params: { isDischarge } }),
  );
  return (
    <TouchableOpacity {...testTag('HEALTH_FOOD_LOG_SUMMARY', t('FOOD DIARY'))} role="button" onPress={open}>
      <SummaryFrame icon="icon_Food_Frame_Black" title={t('FOOD DIARY')} viewMore={Boolean(entry)}>
        <View style={styles.body}>
          {entry ? (
            <MealLines entry={entry} time={time} noNote={t('No comment')} />
          ) : (
            <Text style={[styles.empty, f16]}>{t("You don't have any entries yet")}</Text>
          )}
        </View>
      </SummaryFrame>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  body: { paddingTop: 12 },
  empty: { color: Colors.secondaryText },
});
