import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { fitLines } from '#/components/theme/fitText';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import { NO_VALUE } from '#/screens/readings/readingTexts';
import { SummaryFrame } from '#/screens/readings/SummaryFrame';
import { useAppState } from '#/store/useStore';

const LINKS = [
  {
    label: 'Vitals Guide',
    feature: 'healthGoals',
    icon: 'careplan-chart-icon',
    event: events.CLICK_CARE_PLAN_BUTTON_ON_HEALTH_PAGE,
    route: 'Schedule',
    tag: 'HEALTH_CARE_PLAN',
  },
  {
    label: 'My Visit',
    feature: 'visitHistory',
    icon: 'appointment',
    event: events.CLICK_APPOINTMENTS_BUTTON_ON_HEALTH_PAGE,
    route: 'Appointments',
    tag: 'HEALTH_APPOINTMENTS',
  },
  {
    label: 'Medication',
    feature: 'medication',
    icon: 'iconmedication',
    event: events.CLICK_MEDICATIONS_BUTTON_ON_HEALTH_PAGE,
    route: 'Medications',
    tag: 'HEALTH_MEDICATIONS',
  },
] as const;

const openRecords = tracked(events.CLICK_HEALTH_RECORDS_CARD_ON_HEALTH_PAGE, () => navigate('HealthRecords'));

function HealthRecords() {
  const { f14, f20, f30 } = useFontStyle();
  const { firstName, lastName, doctor } = useAppState((state) => state.userProfile);
  const physician = doctor?.profile?.fullName;
  return (
    <View>
      <View style={[styles.band, { height: 2 * f30.fontSize }]} />
      <TouchableOpacity
        {...testTag('HEALTH_RECORDS', t('HEALTH RECORDS'))}
        role="button"
        style={styles.records}
        onPress={openRecords}
      >
        <SummaryFrame icon="health" title={t('HEALTH RECORDS')}>
          <Text style={[styles.name, f20]}>{`${firstName || NO_VALUE} ${lastName || NO_VALUE}`}</Text>
          {physician ? (
            <Text numberOfLines={3} style={[styles.physician, f14]}>{`My Primary Physician - ${physician}`}</Text>
          ) : null}
        </SummaryFrame>
      </TouchableOpacity>
    </View>
  );
}

/** The ways into the care plan, as far as the patient's layout has them. */
export function CarePlanCard() {
  const { f16, f34 } = useFontStyle();
  const functionality = useAppState((state) => state.functionality);
  const links = LINKS.filter(({ feature }) => !functionality.customized || functionality[feature]);
  const { width } = useWindowDimensions();
  const font = fitLines(links.map(({ label }) => t(label)).join(' '), f16, (width - 12) / links.length - 4);
  const disc = f34.fontSize + 6;
  return (
    <View style={styles.card}>
      {(!functionality.customized || functionality.healthRecords) && <HealthRecords />}
      <View style={styles.links}>
        {links.map(({ label, icon, event, route, tag }) => (
          <TouchableOpacity
            key={label}
            {...testTag(tag, t(label))}
            role="button"
            style={styles.link}
            onPress={tracked(event, () => navigate(route))}
          >
            <View style={[styles.disc, { width: disc, height: disc }]}>
              <Icon name={icon} size={0.6 * disc} color="white" />
            </View>
            <Text style={[styles.label, font]}>{t(label)}</Text>
          </TouchableOpacity>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { backgroundColor: 'white' },
  band: { position: 'absolute', top: 0, left: 0, right: 0, backgroundColor: Colors.mainColor },
  records: { marginHorizontal: 10, overflow: 'hidden', borderRadius: 10, boxShadow: '0 2px 6px rgba(0,0,0,0.16)' },
  name: { marginTop: 10, color: Colors.text, fontWeight: 'bold' },
  physician: { color: Colors.secondaryText },
  links: { flexDirection: 'row', paddingHorizontal: 6 },
  link: { flex: 1, alignItems: 'center', gap: 6, paddingHorizontal: 4, paddingVertical: 14 },
  disc: { alignItems: 'center', justifyContent: 'center', borderRadius: 100, backgroundColor: Colors.mainColor },
  label: { color: Colors.text, textAlign: 'center' },
});
