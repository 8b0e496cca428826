import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import type { TaskCongrats } from '#/features/carePlan/tasksRecords';
import { t } from '#/i18n/translator';
import { ProgressRing } from './ProgressRing';

function FirstMeasurement() {
  const { f16 } = useFontStyle();
  return (
    <>
      <View style={styles.rings}>
        <ProgressRing filled={0.02}>
          <Text style={styles.count}>0</Text>
        </ProgressRing>
        <Icon name="iconarrow" size={18} color="#979797" />
        <View>
          <Icon name="iconstart" size={10} color="#979797" style={styles.star} />
          <ProgressRing filled={0.34}>
            <Text style={styles.count}>1</Text>
          </ProgressRing>
        </View>
      </View>
      <Text style={[styles.text, f16]}>{t('You completed your first measurement!')}</Text>
      <Text style={[styles.note, f16]}>
        {t('Note: The progress circle will change every time you complete a measurement!')}
      </Text>
    </>
  );
}

interface CongratsPopupProps {
  congrats: TaskCongrats;
  onDone: () => void;
}

export function CongratsPopup({ congrats: { firstTest, congrats }, onDone }: CongratsPopupProps) {
  const { width } = useWindowDimensions();
  const { f16, f18 } = useFontStyle();
  return (
    <View style={[styles.panel, { width: width - 40 }]}>
      <Text style={[styles.title, f18]}>{t(firstTest ? 'Congrats' : 'Congrats!')}</Text>
      <View style={styles.line} />
      {firstTest && <FirstMeasurement />}
      {!firstTest && congrats && (
        <>
          <Icon name={congrats.iconName} size={80} color={congrats.color} />
          <Text style={[styles.text, f16]}>{t(congrats.description)}</Text>
        </>
      )}
      <TouchableOpacity
        {...testTag('POPUP_DONE')}
        role="button"
        onPress={onDone}
        style={[styles.done, { minWidth: width - 190 }]}
      >
        <Text style={[styles.doneText, f18]}>{t('Done')}</Text>
      </TouchableOpacity>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { alignItems: 'center', gap: 16, padding: 20, borderRadius: 16, backgroundColor: 'white' },
  title: { color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
  line: { alignSelf: 'stretch', height: 1, backgroundColor: Colors.divider },
  rings: { flexDirection: 'row', alignItems: 'center', gap: 16, paddingTop: 8 },
  star: { position: 'absolute', top: -12, left: 28 },
  count: { color: Colors.mainColor, fontSize: 20, lineHeight: 28, fontWeight: 'bold' },
  text: { color: Colors.title, textAlign: 'center' },
  note: { color: Colors.secondaryText, textAlign: 'center' },
  done: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 24,
    paddingVertical: 12,
    borderRadius: 100,
    backgroundColor: Colors.mainColor,
  },
  doneText: { color: 'white', fontWeight: 'bold' },
});
