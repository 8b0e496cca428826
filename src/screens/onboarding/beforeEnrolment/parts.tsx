import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { timeEvent, track, tracked } from '#/analytics/client';
import { PillButton } from '#/components/buttons/PillButton';
import { Card } from '#/components/layout/Card';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { cancelPolling, loadConsent } from '#/features/carePlan/consentForm';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { SupportCallDialog } from '#/screens/carePlan/visits/SupportCallDialog';
import type { AppState } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';

/** Without a programme, the clinic is known from the profile alone. */
export const clinicOf = ({ userProfile }: AppState) => userProfile.allRoles?.[0]?.organization;

/** Each tab is timed for as long as it lives, and looks for a consent form when it is first opened. */
export function useTabLife(timedEvent: string) {
  const dispatch = useAppDispatch();
  useEffect(() => {
    timeEvent(timedEvent);
    dispatch(loadConsent());
    return () => {
      cancelPolling();
      track(timedEvent);
    };
  }, [timedEvent, dispatch]);
}

/** Continues the header. Its texts are already translated. */
export function TitleBand({ title, text }: { title: string; text?: string }) {
  const { f18, f24 } = useFontStyle();
  return (
    <View style={styles.band}>
      <Text role="heading" style={[styles.white, styles.bold, f24]}>
        {title}
      </Text>
      {text !== undefined && <Text style={[styles.white, f18, { minHeight: f18.lineHeight }]}>{text}</Text>}
    </View>
  );
}

/** The band's colour runs on behind the top of the first card. */
export const BandEnd = () => <View style={styles.bandEnd} />;

interface VisitEntryProps {
  appointmentAt: number;
  text: string;
  children?: ReactNode;
}

export function VisitEntry({ appointmentAt, text, children }: VisitEntryProps) {
  const { f16, f18 } = useFontStyle();
  return (
    <Card style={styles.entry}>
      <Text style={[styles.time, styles.bold, f18]}>{dayjs(appointmentAt).format('lll')}</Text>
      <Text style={[styles.participants, f16]}>{text}</Text>
      {children}
    </Card>
  );
}

export const ScheduleButton = ({ event, onPress }: { event: string; onPress: () => void }) => (
  <PillButton compact label={t('Schedule a new visit')} onPress={tracked(event, onPress)} style={styles.schedule} />
);

/** Visits are booked by phone. */
export const CallClinicDialog = ({ onClose }: { onClose: () => void }) => (
  <SupportCallDialog number={useAppState(clinicOf)?.phone?.number} onClose={onClose} />
);

export const tabStyles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { paddingBottom: 8 },
  card: { marginHorizontal: 16, marginBottom: 20 },
});

const styles = StyleSheet.create({
  band: { gap: 4, paddingHorizontal: 20, paddingTop: 8, paddingBottom: 16, backgroundColor: Colors.mainColor },
  bandEnd: { height: 45, marginBottom: -45, backgroundColor: Colors.mainColor },
  white: { color: 'white' },
  bold: { fontWeight: 'bold' },
  entry: { gap: 6, marginHorizontal: 16, marginBottom: 12 },
  time: { color: Colors.title },
  participants: { color: Colors.secondaryText },
  schedule: { minWidth: 240, margin: 16 },
});
