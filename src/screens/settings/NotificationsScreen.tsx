import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import {
  updateArticlePushFrequency,
  updateMeasurementReminder,
  updateMedicationReminder,
} from '#/auth/functionalitySlice';
import type { ArticlePushFrequencyEnum } from '#/backend/enumerations/appContent';
import { ChoiceRow } from '#/components/inputs/ChoiceRow';
import { SwitchRow } from '#/components/inputs/SwitchRow';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { useAppDispatch, useAppState } from '#/store/useStore';

const REMINDERS = [
  {
    field: 'measurementReminder',
    title: 'Measurement Reminders',
    description: 'Measurement Reminders Setting',
    update: updateMeasurementReminder,
    tapped: events.CLICK_ACTIVATE_ON_MEASUREMENT_REMINDER_SETTING_PAGE,
    enabled: events.EVENT_ENABLE_MEASUREMENT_REMINDER_FEATURE,
    disabled: events.EVENT_DEACTIVATE_MEASUREMENT_REMINDER_FEATURE,
  },
  {
    field: 'medicationReminder',
    title: 'Medication Reminders',
    description: 'Medication Reminders Setting',
    update: updateMedicationReminder,
    tapped: events.CLICK_ACTIVATE_ON_MEDICATION_REMINDER_SETTING_PAGE,
    enabled: events.EVENT_ENABLE_MEDICATION_REMINDER_FEATURE,
    disabled: events.EVENT_DEACTIVATE_MEDICATION_REMINDER_FEATURE,
  },
] as const;

const FREQUENCIES = [
  {
    value: 'RECOMMENDED',
    title: 'Featured Articles (Recommended)',
    event: events.EVENT_SELECTED_ARTICLE_PUSH_FREQUENCY_RECOMMENDED,
  },
  { value: 'WEEKLY', title: 'Article Weekly', event: events.EVENT_SELECTED_ARTICLE_PUSH_FREQUENCY_WEEKLY },
  { value: 'MONTHLY', title: 'Article Monthly', event: events.EVENT_SELECTED_ARTICLE_PUSH_FREQUENCY_MONTHLY },
] as const;

/** The switch moves once the back end has accepted. */
function Reminder({ field, title, description, update, tapped, enabled, disabled }: (typeof REMINDERS)[number]) {
  const dispatch = useAppDispatch();
  const on = useAppState((state) => state.functionality[field]);
  const { f14 } = useFontStyle();
  const [isSending, setIsSending] = useState(false);
  const change = async (wanted: boolean) => {
    track(tapped);
    setIsSending(true);
    const sending = dispatch(update(wanted));
    track(wanted ? enabled : disabled);
    await sending;
    setIsSending(false);
  };
  return (
    <View>
      <SwitchRow title={t(title)} on={on} busy={isSending} onChange={change} />
      <Text style={[styles.description, f14]}>{t(description)}</Text>
    </View>
  );
}

/** A choice shows at once, and gives way to what the back end holds when that has answered. */
function ArticleReminders() {
  const dispatch = useAppDispatch();
  const accepted = useAppState((state) => state.functionality.articlePushFrequency);
  const [asked, setAsked] = useState<{ value: ArticlePushFrequencyEnum } | null>(null);
  const selected = asked?.value ?? accepted ?? 'RECOMMENDED';

  const select = async (value: ArticlePushFrequencyEnum, event: string) => {
    const request = { value };
    setAsked(request);
    track(event);
    await dispatch(updateArticlePushFrequency(value));
    setAsked((latest) => (latest === request ? null : latest));
  };
  const change = (on: boolean) =>
    on
      ? select('RECOMMENDED', events.EVENT_ENABLE_EDUCATION_REMINDER_FEATURE)
      : select('NEVER', events.EVENT_DEACTIVATE_EDUCATION_REMINDER_FEATURE);

  return (
    <View>
      <SwitchRow title={t('Education Article Reminders')} on={selected !== 'NEVER'} onChange={change} />
      {selected !== 'NEVER' && (
        <View role="radiogroup" aria-label={t('Education Article Reminders')}>
          {FREQUENCIES.map(({ value, title, event }) => (
            <ChoiceRow key={value} title={t(title)} checked={value === selected} onPress={() => select(value, event)} />
          ))}
        </View>
      )}
    </View>
  );
}

export function NotificationsScreen() {
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView style={styles.page} contentContainerStyle={[styles.content, { paddingBottom: 16 + bottom }]}>
      {REMINDERS.map((reminder) => (
        <Reminder key={reminder.field} {...reminder} />
      ))}
      <ArticleReminders />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { gap: 20, paddingTop: 16 },
  description: { marginTop: 8, marginHorizontal: 20, color: Colors.secondaryText },
});
