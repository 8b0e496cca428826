import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { ScreenInformation } from '#/components/ScreenInformation';
import type { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { loadPrograms } from '#/features/carePlan/carePlanSlice';
import { openEducationDetail } from '#/features/education/educationSlice';
import { t } from '#/i18n/translator';
import { ARTICLE_LINK_PREFIX } from '#/platform/environments';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { GoalList, GoalSection } from './GoalList';

const RELATED_ARTICLES = [
  {
    title: 'Balance Your Plate: Counting Carbohydrates with Food Exchanges',
    linkUrl: `${ARTICLE_LINK_PREFIX}/balance-your-plate-counting-carbohydrates-with-food-exchanges?platform=app`,
  },
];

/** The care team writes its goals in English, so this tab exists in English only. */
export function ScheduleLifestyleTab() {
  const dispatch = useAppDispatch();
  const goals = useAppState((state) => state.carePlan.programs[0]?.behavioralGoals);
  const list = useRef<ScrollView>(null);
  return (
    <GoalList
      list={list}
      onRefresh={() => dispatch(loadPrograms(true))}
      information={
        <ScreenInformation
          icon={{ name: 'icondiet' }}
          title={t("What's your lifestyle goals?")}
          content={t('lifestyle_goal_explanation')}
        />
      }
    >
      <GoalSection title="LIFESTYLE GOAL">
        {goals?.map(({ value }, index) => (
          <View key={index} style={styles.goal}>
            <View style={styles.bullet} />
            <Text style={styles.text}>{String(value ?? '')}</Text>
          </View>
        ))}
      </GoalSection>
      <GoalSection title="RELATED ARTICLES">
        {RELATED_ARTICLES.map(({ title, linkUrl }) => (
          <View key={linkUrl} style={styles.article}>
            <Text style={styles.text}>{title}</Text>
            <TouchableOpacity
              role="link"
              once
              hitSlop={12}
              onPress={() => dispatch(openEducationDetail({ linkUrl, redirectKey: 'Schedule' }))}
            >
              <Text style={[styles.text, styles.link]}>See details</Text>
            </TouchableOpacity>
          </View>
        ))}
      </GoalSection>
    </GoalList>
  );
}

const styles = StyleSheet.create({
  goal: { flexDirection: 'row', gap: 10, minHeight: 22 },
  bullet: { width: 6, height: 6, marginTop: 8, borderRadius: 3, backgroundColor: Colors.text },
  text: { flexShrink: 1, color: Colors.text, fontSize: 16, lineHeight: 22 },
  article: { gap: 12, padding: 16, borderWidth: 1, borderRadius: 12, borderColor: Colors.inactive },
  link: { color: Colors.mainColor },
});
