import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import type { SymptomLogEntry } from '#/api/records/logRecords';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { goToAddSymptom, goToSymptomLogs } from '#/features/symptoms/symptomFormSlice';
import { load, symptomLogsLastLogSelector } from '#/features/symptoms/symptomLogSlice';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { SummaryFrame } from '#/screens/readings/SummaryFrame';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { symptomNames } from './symptomLabels';
import { Aside } from './symptomParts';

/** A log in brief. One that only the phone has carries the mark. */
export function SymptomLines({ log, localMark }: { log: SymptomLogEntry; localMark: string }) {
  const { f18 } = useFontStyle();
  const time = dayjs(log.createdAt);
  return (
    <View style={styles.lines}>
      <View style={styles.line}>
        <Aside size="f18">{time.format('L')}</Aside>
        <Aside size="f18">{time.format('LT').toLowerCase()}</Aside>
      </View>
      <View style={styles.line}>
        <Text numberOfLines={1} style={[styles.names, f18]}>
          {symptomNames(log)}
        </Text>
        {!log.id && <Aside size="f14">{localMark}</Aside>}
      </View>
    </View>
  );
}

/** The newest symptom log, on the health tab. */
export function SymptomLogCard() {
  const dispatch = useAppDispatch();
  const { f16 } = useFontStyle();
  const log = useAppState(symptomLogsLastLogSelector);
  const loadAtFirst = useEffectEvent(() => log ?? dispatch(load()));
  useEffect(() => void loadAtFirst(), []);

  const openList = tracked(events.CLICK_HEALTH_TAB_SYMPTOM_LOGS_VIEW_MORE, () => dispatch(goToSymptomLogs()));
  const add = tracked(events.CLICK_HEALTH_TAB_SYMPTOM_LOGS_ADD_SYMPTOMS, () => dispatch(goToAddSymptom()));
  const frame = { icon: 'emoticon-sad-outline', title: t('SYMPTOM LOGS') };
  const tag = testTag('HEALTH_SYMPTOM_LOG_SUMMARY', frame.title);
  const list = { ...tag, role: 'button', once: true, onPress: openList } as const;

  if (log) {
    return (
      <TouchableOpacity {...list}>
        <SummaryFrame {...frame}>
          <View style={styles.body}>
            <SymptomLines log={log} localMark={t('Local')} />
          </View>
        </SummaryFrame>
      </TouchableOpacity>
    );
  }
  return (
    <SummaryFrame {...frame} viewMore={false}>
      <TouchableOpacity {...list} style={[styles.line, styles.body]}>
        <Aside>{t('No symptoms have been logged yet')}</Aside>
        <Icon name="chevron-right" size={16} color={Colors.faint} />
      </TouchableOpacity>
      <TouchableOpacity role="button" once onPress={add} style={styles.body}>
        <Text style={[styles.add, f16]}>{t('Add Symptoms')}</Text>
      </TouchableOpacity>
    </SummaryFrame>
  );
}

const styles = StyleSheet.create({
  body: { paddingTop: 12, paddingBottom: 4 },
  lines: { gap: 6 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10 },
  names: { flex: 1, color: Colors.title, fontWeight: 'bold' },
  add: { color: Colors.mainColor, fontWeight: 'bold' },
});
