import { StyleSheet, View } from 'react-native';
import { CLICK_SCHEDULE_NEW_VISIT_ON_GP_HOME_PAGE } from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { Card } from '#/components/layout/Card';
import { EmptyState } from '#/components/layout/EmptyState';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import type { ListedVisit } from '#/features/carePlan/visitList';
import {
  countdownText,
  getRemindText,
  getRemindTextForVisitStartTimePassed,
  JOINING_TIME,
  ONE_HOUR,
} from '#/features/onboarding/firstVisits';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { BandEnd, ScheduleButton, TitleBand, tabStyles, VisitEntry } from './parts';

/** Dark enough for white words. */
const JOIN_COLOR = '#C75000';

interface HomeForGPPageProps {
  now: number;
  patientName: string;
  appointment: ListedVisit | undefined;
  /** The other open video visits. */
  others: ListedVisit[];
  isMeetingRunning: boolean;
  /** The current visit was entered before. */
  wasBegun: boolean;
  showLoginSuccess: boolean;
  onJoin: () => void;
  onSchedule: () => void;
}

const isByToday = (time: number, now: number) => time < dayjs(now).endOf('day').valueOf();

function VisitCountdownText({ text, timeLeft }: { text: string; timeLeft: number }) {
  const { f16 } = useFontStyle();
  return timeLeft > 0 ? <Text style={[styles.clock, f16, timeLeft <= ONE_HOUR && styles.red]}>{text}</Text> : null;
}

function CurrentVisit({ visit, now, isMeetingRunning, ...props }: HomeForGPPageProps & { visit: ListedVisit }) {
  const { f16, f18, f20 } = useFontStyle();
  const { appointmentAt } = visit;
  const start = dayjs(appointmentAt);
  const timeLeft = appointmentAt - now;
  return (
    <Card style={[tabStyles.card, styles.current]}>
      <Text style={[styles.title, f20]}>
        {isByToday(appointmentAt, now) ? `${t('Today')} ${start.format('LT')}` : start.format('lll')}
        {isMeetingRunning && <Text style={styles.red}>{`    ${t('Ongoing')}`}</Text>}
      </Text>
      <Text style={[styles.centred, f18]}>{visit.participants}</Text>
      {timeLeft < 0 && <Text style={[styles.clock, f16]}>{getRemindTextForVisitStartTimePassed(-timeLeft)}</Text>}
      {timeLeft > JOINING_TIME ? (
        <VisitCountdownText text={getRemindText(appointmentAt, now)} timeLeft={timeLeft} />
      ) : (
        <PillButton
          compact
          color={JOIN_COLOR}
          label={t(isMeetingRunning || props.wasBegun ? 'Resume' : 'Start Video call')}
          onPress={props.onJoin}
          style={styles.join}
        />
      )}
    </Card>
  );
}

export function HomeForGPPage(props: HomeForGPPageProps) {
  const { appointment, others, now } = props;
  const { f18 } = useFontStyle();
  return (
    <View style={tabStyles.page}>
      <ScrollView bounces={false} contentContainerStyle={tabStyles.content}>
        <TitleBand
          title={`${t('Hi')}, ${props.patientName}`}
          text={appointment && isByToday(appointment.appointmentAt, now) ? t('You have a visit today') : ''}
        />
        <BandEnd />
        {appointment ? (
          <CurrentVisit {...props} visit={appointment} />
        ) : (
          <Card style={tabStyles.card}>
            <EmptyState
              picture="appointment"
              title={t("You don't have any visit yet")}
              text={t('Click the button below to schedule a new visit')}
              style={styles.none}
            />
          </Card>
        )}
        {others.map(({ id, appointmentAt, participants }) => (
          <VisitEntry key={id} appointmentAt={appointmentAt} text={participants}>
            <VisitCountdownText text={countdownText(appointmentAt - now)} timeLeft={appointmentAt - now} />
          </VisitEntry>
        ))}
        {others.length === 0 && props.showLoginSuccess && (
          <Text style={[styles.centred, f18]}>{t('Login successfully!')}</Text>
        )}
      </ScrollView>
      {!appointment && <ScheduleButton event={CLICK_SCHEDULE_NEW_VISIT_ON_GP_HOME_PAGE} onPress={props.onSchedule} />}
    </View>
  );
}

const styles = StyleSheet.create({
  current: { alignItems: 'center', gap: 14, paddingVertical: 28 },
  title: { color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
  centred: { color: Colors.secondaryText, textAlign: 'center' },
  clock: { color: Colors.text, fontStyle: 'italic' },
  red: { color: Colors.danger },
  join: { minWidth: 180 },
  none: { gap: 8, padding: 0 },
});
