import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import type { SymptomLogEntry } from '#/api/records/logRecords';
import { symptomListOf } from '#/api/symptomLogApi';
import { PillButton } from '#/components/buttons/PillButton';
import { CustomListRow } from '#/components/CustomListRow';
import { preventEarlyMounting } from '#/components/loading/preventEarlyMounting';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { viewSymptomItem } from '#/features/symptoms/symptomFormSlice';
import { load, loadMore, symptomLogsAllEntriesSelector } from '#/features/symptoms/symptomLogSlice';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import type { ScreenProps } from '#/navigation/screenProps';
import { JournalList } from '#/screens/logs/JournalList';
import { useCareTeamLink } from '#/screens/readings/useCareTeamLink';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { SymptomLines } from './SymptomLogCard';
import { Aside, SymptomPage, SymptomRows } from './symptomParts';

/** A log that waits on the phone opens nothing. */
function SymptomLogListItem({ log, height }: { log: SymptomLogEntry; height: number }) {
  const dispatch = useAppDispatch();
  const { id } = log;
  const open = tracked(events.CLICK_SYMPTOM_LOG_DETAIL_PAGE, () => id && dispatch(viewSymptomItem({ id })));
  return (
    <CustomListRow onPress={open} hideArrow={!id} containerStyle={{ height }}>
      <View style={styles.row}>
        <SymptomLines log={log} localMark={t('Local Data')} />
      </View>
    </CustomListRow>
  );
}

function SymptomLogListView() {
  const dispatch = useAppDispatch();
  const logs = useAppState(symptomLogsAllEntriesSelector);
  const paging = useAppState((state) => state.symptomLog);
  const isConnected = useAppState((state) => state.netInfo.isConnected);
  const rowHeight = 5 * useFontStyle().f20.fontSize;
  useEffect(() => {
    if (isConnected) void dispatch(load());
  }, [dispatch, isConnected]);

  const reload = () => dispatch(load());
  return (
    <JournalList
      entries={logs}
      paging={paging}
      texts={{
        failed: t('Failed to load symptom logs'),
        loading: t('Loading symptom logs'),
        empty: t('No symptoms have been logged yet'),
      }}
      emptyIcon="emoticon-sad-outline"
      rowHeight={rowHeight}
      renderRow={(log) => <SymptomLogListItem log={log} height={rowHeight} />}
      onRefresh={reload}
      onRetry={reload}
      loadMore={() => dispatch(loadMore())}
    />
  );
}

export const SymptomLogListPage = preventEarlyMounting()(SymptomLogListView, 'SymptomLogList');

const LogTime = ({ time }: { time: number | null }) =>
  time ? <Aside size="f18">{dayjs(time).format('lll').toLowerCase()}</Aside> : null;

export function ViewSymptomLogPage() {
  const { id, tempId, createdAt, symptoms, symptomsWithSeverity } = useAppState((state) => state.symptomForm);
  const symptomList = symptoms?.every((each) => typeof each === 'object') ? symptoms : undefined;
  const rows = symptomListOf({ symptomList, symptomsWithSeverity });
  const { askCareTeam, notice } = useCareTeamLink(() => {
    const symptomLog = { symptomLogId: id, tempId, createdAt, symptoms: rows };
    navigate({ routeName: 'Chat', params: id || tempId ? { symptomLog } : undefined });
  });
  const send = tracked(events.CLICK_SYMPTOM_LOG_DETAIL_PAGE_SEND_TO_CARE_TEAM, askCareTeam);
  return (
    <SymptomPage
      stacked
      footer={
        <>
          <Aside>{t('Need_symptom_support')}</Aside>
          <PillButton label={t('Send to My Care Team')} onPress={send} />
        </>
      }
    >
      <LogTime time={createdAt} />
      <SymptomRows symptoms={rows} />
      {notice}
    </SymptomPage>
  );
}

/** Shows only what the chat message carried. */
export const ViewSymptomLogFromMessagePage = ({ route: { params } }: ScreenProps<'ViewSymptomLogFromMessage'>) => (
  <SymptomPage title={t('Symptom')}>
    <LogTime time={Number(params.createdAt)} />
    <SymptomRows symptoms={params.symptoms ?? []} />
  </SymptomPage>
);

const styles = StyleSheet.create({ row: { flex: 1 } });
