import { Fragment, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import type { ReviewAnswer } from '#/api/programApi';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { FittedText } from '#/components/FittedText';
import { Icon } from '#/components/icons/Icon';
import { Card } from '#/components/layout/Card';
import { LoadingOverlay } from '#/components/loading/LoadingOverlay';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { loadMHRById, reviewMHRById } from '#/features/carePlan/mhrSlice';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { thresholdsWithConvertedUnitSelector } from '#/measurement/thresholdsSlice';
import { navigate } from '#/navigation/navService';
import { useAppDispatch, useAppState } from '#/store/useStore';
import type { PatientMeasures, Report } from './badges';
import type { ReportGroup } from './sentences';
import { VitalSection } from './VitalSection';

const GROUPS: ReportGroup[] = ['BP', 'BG', 'PO', 'HS', 'TM'];

function usePatientMeasures(): PatientMeasures {
  const units = useAppState((state) => state.unitSelection);
  const centimetres = useAppState((state) => state.userProfile.height?.value);
  const thresholds = useAppState(thresholdsWithConvertedUnitSelector);
  const height = centimetres ? Number(centimetres) / 100 : -1;
  return { BGUnit: units.glucose_before_meal, HSUnit: units.weight, TMUnit: units.temperature, height, thresholds };
}

function TitleCard({ report }: { report: Report }) {
  const { f16, f20 } = useFontStyle();
  const period = [report.startDate, report.endDate].filter(Boolean).map((day) => dayjs(day).format('L'));
  const hasFew = GROUPS.every((group) => Number(report[group]?.measurementDays) < 2);
  return (
    <Card style={styles.titleCard}>
      <Text role="heading" style={[styles.centred, styles.strong, f20]}>
        {t('Monthly Health Report')}
      </Text>
      <FittedText numberOfLines={1} font={f16} style={[styles.centred, styles.period]}>
        {period.join(' - ')}
      </FittedText>
      <Text style={[styles.centred, f16]}>
        {t(hasFew ? 'Engagement for less measurements' : 'Engagement for enough measurements')}
      </Text>
    </Card>
  );
}

function ContactCard({ id }: Pick<Report, 'id'>) {
  const { f16 } = useFontStyle();
  const isCramped = useIsCramped();
  const openChat = () => {
    trackWithProperties(events.CLICK_CONTACT_US_ON_MHR_PAGE, { [events.PROPERTIES_MHR_ID]: id });
    navigate('Chat');
  };
  return (
    <Card onPress={openChat} style={[styles.contact, !isCramped && styles.sideBySide]}>
      <Text style={[isCramped ? styles.centred : styles.question, f16]}>{t('Have questions about this report?')}</Text>
      <View style={[styles.pill, !isCramped && styles.half]}>
        <Text style={[styles.pillText, f16]}>{t('Chat with us')}</Text>
      </View>
    </Card>
  );
}

const ANSWERS = [
  { answer: 'YES', label: 'Yes', icon: 'icon_like', event: events.CLICK_LIKE_ON_MHR_PAGE },
  { answer: 'NO', label: 'No', icon: 'icon_dislike', event: events.CLICK_DISLIKE_ON_MHR_PAGE },
] as const;

/** Shows the answer that the back end holds. A tap on that one withdraws it. */
function Feedback({ id, isHelpful }: { id: string; isHelpful: ReviewAnswer }) {
  const dispatch = useAppDispatch();
  const { f16 } = useFontStyle();
  const isFirstTap = useLeadingEdge(100);
  const give = ({ answer, event }: (typeof ANSWERS)[number]) => {
    const newIsHelpful = isHelpful === answer ? 'NONE' : answer;
    trackWithProperties(event, { [events.PROPERTIES_MHR_ID]: id, isHelpful, newIsHelpful });
    if (isFirstTap()) dispatch(reviewMHRById(id, newIsHelpful));
  };
  return (
    <View style={styles.feedback}>
      <Text style={[styles.centred, styles.blue, f16]}>{t('Is this Monthly Health Report helpful?')}</Text>
      <View role="radiogroup" style={styles.answers}>
        {ANSWERS.map((choice, index) => {
          const isGiven = isHelpful === choice.answer;
          return (
            <TouchableOpacity
              key={choice.answer}
              role="radio"
              once
              aria-checked={isGiven}
              onPress={() => give(choice)}
              style={[styles.answer, index > 0 && styles.divided]}
            >
              <Icon name={isGiven ? `${choice.icon}_active` : choice.icon} color={Colors.mainColor} />
              <Text style={[styles.blue, f16, isGiven && styles.strong]}>{t(choice.label)}</Text>
            </TouchableOpacity>
          );
        })}
      </View>
    </View>
  );
}

const DEFINITIONS = [
  { title: 'Fasting Reading', text: 'Fasting Reading Definition' },
  { title: 'Paired Reading', text: 'Paired Reading Definition' },
];

function Definitions({ onClose }: { onClose: () => void }) {
  const { f16, f18 } = useFontStyle();
  return (
    <PopupCard buttons={[{ label: t('Got it'), onPress: onClose }]}>
      {DEFINITIONS.map(({ title, text }) => (
        <Fragment key={title}>
          <Text role="heading" style={[styles.centred, styles.strong, f18]}>
            {t(title)}
          </Text>
          <Text style={[styles.centred, f16]}>{t(text)}</Text>
        </Fragment>
      ))}
    </PopupCard>
  );
}

/** Shows the report that `doUpdateHandledMHR` has named. */
export function MonthlyHealthReportScreen() {
  const dispatch = useAppDispatch();
  const { handlingMHR: report, loading, upLoading } = useAppState((state) => state.mhr);
  const supported = useAppState((state) => state.measurements.supportedVitalGroups);
  const measures = usePatientMeasures();
  const [shouldShowReminder, setShouldShowReminder] = useState(false);

  // A notification may name another report while the page is open.
  const { id } = report;
  const isWhole = report.startDate !== undefined;
  useEffect(() => {
    if (id && !isWhole) dispatch(loadMHRById(id));
  }, [dispatch, id, isWhole]);

  const groups = GROUPS.filter((group) => report[group]?.statistics && supported.some(({ name }) => name === group));
  return (
    <LoadingOverlay loading={loading || upLoading}>
      <ScrollView bounces={false} style={styles.page} contentContainerStyle={styles.content}>
        <View style={styles.band} />
        <TitleCard report={report} />
        {groups.map((group) => (
          <VitalSection
            key={group}
            group={group}
            report={report}
            measures={measures}
            onExplain={() => setShouldShowReminder(true)}
          />
        ))}
        <ContactCard id={id} />
        {id && report.review ? <Feedback id={id} isHelpful={report.review.isHelpful} /> : null}
      </ScrollView>
      <DimmedModal visible={shouldShowReminder}>
        <Definitions onClose={() => setShouldShowReminder(false)} />
      </DimmedModal>
    </LoadingOverlay>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#F0F1F4' },
  content: { gap: 16, paddingHorizontal: 16, paddingBottom: 100 },
  band: { position: 'absolute', left: 0, right: 0, top: 0, height: 72, backgroundColor: Colors.mainColor },
  titleCard: { gap: 8, padding: 20 },
  centred: { color: Colors.text, textAlign: 'center' },
  strong: { fontWeight: 'bold' },
  period: { color: Colors.secondaryText },
  contact: { alignItems: 'center', gap: 12 },
  sideBySide: { flexDirection: 'row' },
  half: { maxWidth: '55%' },
  question: { flex: 1, color: Colors.text },
  pill: { paddingHorizontal: 16, paddingVertical: 10, borderRadius: 24, backgroundColor: '#3377CB' },
  pillText: { color: 'white', fontWeight: 'bold', textAlign: 'center' },
  feedback: { gap: 12, paddingTop: 12 },
  blue: { color: Colors.mainText },
  answers: { flexDirection: 'row' },
  answer: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, minHeight: 44 },
  divided: { borderLeftWidth: 1, borderColor: Colors.mainColor },
});
