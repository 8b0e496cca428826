import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { t } from '#/i18n/translator';
import { PictureDisc } from './discs';

interface BloodSugarTimerCardProps {
  onStartMeasurement: () => void;
  /** Sets a new timer of ten minutes. */
  onStartTimer: () => void;
  onDiscardTimerTick: () => void;
}

export function BloodSugarTimerCard(props: BloodSugarTimerCardProps) {
  const width = useWindowDimensions().width - 40;
  return (
    <View style={[styles.cards, { width }]}>
      <View style={styles.card}>
        <Text role="heading" style={styles.title}>
          {t('Time’s up!')}
        </Text>
        <View style={styles.line} />
        <Icon name="AvatarBS" size={50} color="#f09286" />
        <Text style={styles.text}>{t("It's time to check your blood sugar")}</Text>
        <PillButton
          compact
          look="outlined"
          label={t('Start')}
          labelStyle={styles.measure}
          onPress={props.onStartMeasurement}
          style={styles.start}
        />
      </View>
      <View style={styles.choices}>
        <TouchableOpacity role="button" onPress={props.onStartTimer} style={styles.choiceRow}>
          <Text style={styles.choice}>{t('Remind me in 10 minutes')}</Text>
        </TouchableOpacity>
        <View style={styles.separator} />
        <TouchableOpacity role="button" onPress={props.onDiscardTimerTick} style={styles.choiceRow}>
          <Text style={styles.choice}>{t('Stop')}</Text>
        </TouchableOpacity>
      </View>
    </View>
  );
}

export function BpRecheckTimerCard({ onStartMeasurement }: { onStartMeasurement: () => void }) {
  const width = useWindowDimensions().width - 40;
  return (
    <View style={[styles.card, { width }]}>
      <PictureDisc icon="iconTimer_width-2" />
      <Text role="heading" style={styles.title}>
        {t('Time to recheck your Blood Pressure')}
      </Text>
      <PillButton label={t('Measure Now')} labelStyle={styles.measure} onPress={onStartMeasurement} />
    </View>
  );
}

const styles = StyleSheet.create({
  cards: { gap: 16 },
  card: { alignItems: 'center', gap: 16, padding: 24, borderRadius: 16, backgroundColor: 'white' },
  title: { color: Colors.title, fontSize: 24, lineHeight: 36, fontWeight: 'bold', textAlign: 'center' },
  line: { alignSelf: 'stretch', height: 1, backgroundColor: Colors.divider },
  text: { color: Colors.title, fontSize: 18, lineHeight: 24, textAlign: 'center' },
  start: { minWidth: 180, minHeight: 50 },
  choices: { borderRadius: 16, backgroundColor: 'white' },
  choiceRow: { paddingHorizontal: 24, paddingVertical: 16 },
  choice: { color: Colors.mainColor, fontSize: 20, lineHeight: 28, textAlign: 'center' },
  separator: { height: StyleSheet.hairlineWidth, backgroundColor: '#979797' },
  measure: { fontSize: 20, lineHeight: 28 },
});
