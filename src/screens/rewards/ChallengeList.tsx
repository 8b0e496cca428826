import { StyleSheet, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { Illustration } from '#/components/illustrations/Illustration';
import { Card } from '#/components/layout/Card';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { BONUSES } from '#/features/rewards/challengeRules';
import { dayjs } from '#/i18n/dates';
import { fillMarkers } from '#/i18n/markers';
import { t } from '#/i18n/translator';
import { rewardRules } from '#/measurement/form/rewardRules';
import { useAppState } from '#/store/useStore';

interface ChallengeProps {
  title: string;
  text: string;
  /** What it says in place of its bar. */
  completed?: string | false;
  value?: number;
  target: number;
}

function Challenge({ title, text, completed, value, target }: ChallengeProps) {
  const { f10, f14, f16 } = useFontStyle();
  const count = value && Number.isInteger(value) ? value : 0;
  const height = f10.fontSize;
  return (
    <Card style={styles.card}>
      <Text style={[styles.title, f16]}>{title}</Text>
      <Text style={[styles.quiet, f14]}>{text}</Text>
      {completed ? (
        <View style={styles.row}>
          <Icon name="check-circle" size={22} color={Colors.mainColor} />
          <Text style={[styles.state, f14]}>{completed}</Text>
        </View>
      ) : (
        <View style={styles.row}>
          <View style={styles.track}>
            <View
              style={[styles.fill, { height, minWidth: height, width: `${Math.min(100, (100 * count) / target)}%` }]}
            />
          </View>
          <Text style={[styles.state, f14]}>{`${count}/${target}`}</Text>
        </View>
      )}
    </Card>
  );
}

/** How points are earned, and how far the patient is today and this month. */
export function ChallengeList() {
  const progress = useAppState((state) => state.challenge.challengeProgress);
  const { pointsPerMeasure, dailyRewardTimes } = rewardRules(useAppState((state) => state.functionality));
  const { f14 } = useFontStyle();
  const today = progress.todayMeasurement?.checkedTimes ?? 0;
  return (
    <ScrollView contentContainerStyle={styles.list}>
      <View style={[styles.row, styles.lead]}>
        <Illustration name="reward_progress.png" width={30} height={30} />
        <Text style={[styles.invitation, f14]}>
          {t('Complete the challenges below and earn points to redeem rewards!')}
        </Text>
      </View>
      <Challenge
        title={t('Daily Measurement')}
        text={fillMarkers(t('+xxx points/measurement (Max yyy pts/day)'), {
          xxx: pointsPerMeasure,
          yyy: pointsPerMeasure * dailyRewardTimes,
        })}
        completed={today >= dailyRewardTimes && t('Completed today')}
        value={today}
        target={dailyRewardTimes}
      />
      {BONUSES.map(({ days, points, flag }) => (
        <Challenge
          key={days}
          title={t('Monthly Measurement Bonus')}
          text={fillMarkers(t('Measure xx_d days/month, +yy_p points'), { xx_d: days, yy_p: points })}
          completed={
            progress[flag] && fillMarkers(t('Completed on xx'), { xx: dayjs(progress[`${flag}At`]).format('L') })
          }
          value={progress.completedCount}
          target={days}
        />
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  list: { gap: 12, paddingBottom: 60 },
  lead: { marginTop: 0, padding: 16, backgroundColor: 'white' },
  invitation: { flex: 1, color: Colors.text },
  card: { gap: 2, marginHorizontal: 16 },
  title: { color: Colors.text, fontWeight: 'bold' },
  quiet: { color: Colors.secondaryText },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, marginTop: 8 },
  state: { color: Colors.mainText, fontWeight: 'bold' },
  track: { flex: 1, borderRadius: 100, backgroundColor: Colors.tint },
  fill: { borderRadius: 100, backgroundColor: Colors.mainColor },
});
