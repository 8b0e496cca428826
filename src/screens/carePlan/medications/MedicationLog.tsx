import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { tracked, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import type { MedicationLogRecord } from '#/api/medicationApi';
import type { DueMedication } from '#/api/records/logRecords';
import { CloseButton } from '#/components/buttons/CloseButton';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { useInput } from '#/components/inputs/useInput';
import { Card } from '#/components/layout/Card';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { hideLogMedicationPopup, updateMedicationLogRecord } from '#/features/home/medicationLog';
import { t } from '#/i18n/translator';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { getFormattedDate, timeStringOf } from './doseDates';

type Status = MedicationLogRecord['status'];

const TAP_GAP = 500;
const STATUS_EVENTS = { Skipped: events.EVENT_MEDICATION_LOG_SKIPPED, Taken: events.EVENT_MEDICATION_LOG_TAKEN };

interface MedicationLogItemProps {
  dose: DueMedication;
  /** The answer that is on its way. */
  sending?: Status;
  onAnswer: (status: Status) => void;
}

function MedicationLogItemComponent({ dose, sending, onAnswer }: MedicationLogItemProps) {
  const { f20 } = useFontStyle();
  const name = dose.medicationName || t('Unknown Medication');
  return (
    <Card role="group" aria-label={name} style={styles.dose}>
      <Text style={[styles.strong, f20]}>{name}</Text>
      <View style={styles.answers}>
        {(['Skipped', 'Taken'] as const).map((status) => (
          <PillButton
            key={status}
            look="outlined"
            size="f16"
            label={t(status)}
            busy={sending === status}
            onPress={() => onAnswer(status)}
            style={styles.answer}
          />
        ))}
      </View>
    </Card>
  );
}

type Dose = Pick<DueMedication, 'medicationId' | 'scheduledTs'>;

const answerTo = (dose: Dose, answers: MedicationLogRecord[]) =>
  answers.find(
    ({ medicationId, scheduledTs }) => medicationId === dose.medicationId && scheduledTs === dose.scheduledTs,
  )?.status;

/** The doses of a reminder. Each stays until the back end has its answer. */
export function MedicationLogDisplayComponent() {
  const dispatch = useAppDispatch();
  const { f16, f20, f24 } = useFontStyle();
  const { bottom } = useSafeAreaInsets();
  const groups = Object.entries(useAppState((state) => state.notifications.medicationReminderList));
  const reminderTime = useAppState((state) => state.notifications.lastMedicationReminderScheduledTs);
  const [sending, setSending, latest] = useInput<MedicationLogRecord[]>([]);
  const [hasFailed, setHasFailed] = useState(false);
  const isFirstTap = useLeadingEdge(TAP_GAP);

  const send = async (records: MedicationLogRecord[]) => {
    setHasFailed(false);
    setSending([...latest(), ...records]);
    await dispatch(updateMedicationLogRecord(records)).catch(() => setHasFailed(true));
    setSending(latest().filter((record) => !records.includes(record)));
  };

  // While the back end is slow, no dose gets a second answer that contradicts its first.
  const handleMedicationAction = ({ medicationId, scheduledTs }: DueMedication, status: Status) => {
    if (!isFirstTap() || answerTo({ medicationId, scheduledTs }, latest())) return;
    trackWithProperties(STATUS_EVENTS[status], { medicationId, scheduledTs });
    void send([{ medicationId, scheduledTs, status }]);
  };
  const handleLogAllAsTaken = () => {
    const records = groups
      .flatMap(([time, doses]) => doses.map(({ medicationId }) => ({ medicationId, scheduledTs: Number(time) })))
      .filter((dose) => !answerTo(dose, latest()))
      .map((dose): MedicationLogRecord => ({ ...dose, status: 'Taken' }));
    if (records.length === 0) return;
    const medicationIds = records.map(({ medicationId }) => medicationId);
    trackWithProperties(events.EVENT_MEDICATION_LOG_ALL_AS_TAKEN, { medicationIds, quantity: records.length });
    void send(records);
  };
  const close = () => dispatch(hideLogMedicationPopup());

  return (
    <SafeModal transparent animationType="slide" onRequestClose={close}>
      <View style={styles.backdrop}>
        <View style={[styles.sheet, { paddingBottom: Math.max(30, bottom) }]}>
          <Text style={[styles.day, f16]}>{getFormattedDate(reminderTime)}</Text>
          <Text role="heading" style={[styles.strong, styles.centred, f24]}>
            {t('Log Medications')}
          </Text>
          <ScrollView contentContainerStyle={styles.list}>
            {groups.map(([time, doses]) => (
              <View key={time} style={styles.dose}>
                <Text style={[styles.strong, f20]}>{timeStringOf(time)}</Text>
                {doses.map((dose) => (
                  <MedicationLogItemComponent
                    key={dose.medicationId}
                    dose={dose}
                    sending={answerTo(dose, sending)}
                    onAnswer={(status) => handleMedicationAction(dose, status)}
                  />
                ))}
              </View>
            ))}
          </ScrollView>
          {hasFailed && (
            <Text role="alert" style={[styles.failure, f16]}>
              {t('Submit Failed')}
            </Text>
          )}
          <PillButton label={t('Log All as Taken')} onPress={handleLogAllAsTaken} style={styles.all} />
          <CloseButton onPress={tracked(events.CLICK_CLOSE_ON_MEDICATION_LOG_LIST, close)} style={styles.cross} />
        </View>
      </View>
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0,0,0,0.5)' },
  sheet: {
    height: '92%',
    gap: 6,
    paddingTop: 24,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: Colors.background,
  },
  day: { paddingHorizontal: 44, color: Colors.secondaryText, textAlign: 'center' },
  strong: { color: Colors.text, fontWeight: 'bold' },
  centred: { textAlign: 'center' },
  list: { gap: 20, padding: 16 },
  dose: { gap: 12 },
  answers: { flexDirection: 'row', gap: 12 },
  answer: { flex: 1, paddingHorizontal: 8 },
  failure: { color: Colors.danger, textAlign: 'center' },
  all: { alignSelf: 'center', width: '80%' },
  cross: { position: 'absolute', top: 6, right: 6 },
});
