import { StyleSheet, View } from 'react-native';
import { Backdrop } from '#/components/dialogs/Backdrop';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { SpokenTitle } from '#/components/dialogs/SpokenTitle';
import { Icon } from '#/components/icons/Icon';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { shareSpecificDataToChat } from '#/measurement/form/viewing';
import type { LogbookReading } from '#/measurement/readings/logbook';
import { closeLogbookMeasurementsModal } from '#/measurement/readings/view';
import { BG_JUDGEMENTS } from '#/screens/readings/judgement';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { periodLabel } from '#/vitals/displayLabels';

function ReadingCard({ reading, onPress }: { reading: LogbookReading; onPress: () => void }) {
  const { value, unit, severity, color, measuredAt, meta } = reading;
  return (
    <TouchableOpacity role="button" style={styles.card} onPress={onPress}>
      <View style={[styles.square, { backgroundColor: color }]}>
        <Text style={styles.value}>{value}</Text>
        <Text style={styles.unit}>{unit}</Text>
        <Text style={styles.severity}>{t(BG_JUDGEMENTS[severity].word.toUpperCase())}</Text>
      </View>
      <View style={styles.when}>
        <Text style={styles.time}>{dayjs(measuredAt).format('lll')}</Text>
        <Text style={[styles.time, styles.period]}>{periodLabel(meta.periodOfTheDay ?? '')}</Text>
      </View>
      <Icon name="chevron-right" size={32} color={Colors.faint} />
    </TouchableOpacity>
  );
}

/** The readings of a box that holds several. */
export function ReadingsPopup() {
  const dispatch = useAppDispatch();
  const visible = useAppState((state) => state.measurements.modalVisible);
  const readings = useAppState((state) => state.measurements.logbookBoxMeasurements) as LogbookReading[];
  const close = () => dispatch(closeLogbookMeasurementsModal());
  return (
    <DimmedModal visible={visible} onRequestClose={close}>
      <Backdrop onPress={close} />
      <SpokenTitle>{t('Blood Sugar')}</SpokenTitle>
      <ScrollView style={styles.list} contentContainerStyle={styles.cards}>
        {readings.map((reading) => (
          <ReadingCard
            key={reading.id ?? reading.tempId}
            reading={reading}
            onPress={() => dispatch(shareSpecificDataToChat(reading))}
          />
        ))}
      </ScrollView>
    </DimmedModal>
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 0, width: 323, maxWidth: '96%', maxHeight: 450 },
  cards: { gap: 12 },
  card: { flexDirection: 'row', alignItems: 'center', overflow: 'hidden', borderRadius: 6, backgroundColor: 'white' },
  square: { alignItems: 'center', justifyContent: 'center', width: 89, minHeight: 89, paddingBottom: 2 },
  value: { color: 'white', fontSize: 31, lineHeight: 36, fontWeight: 'bold' },
  unit: { color: 'white', fontSize: 10 },
  severity: { marginTop: 5, color: 'white', fontSize: 12, lineHeight: 14, fontWeight: 'bold', textAlign: 'center' },
  when: { flex: 1, gap: 6 },
  time: { color: Colors.bodyText, fontSize: 16, textAlign: 'right' },
  period: { fontWeight: 'bold' },
});
