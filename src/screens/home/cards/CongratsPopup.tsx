import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { Icon } from '#/components/icons/Icon';
import { ScrollingContent } from '#/components/layout/ScrollingContent';
import { Text } from '#/components/Text';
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
  const { width, height } = useWindowDimensions();
  const { f16, f18 } = useFontStyle();
  return (
    <View style={[styles.panel, { width: width - 40, maxHeight: height - 40 }]}>
      <ScrollingContent contentContainerStyle={styles.content}>
        <Text role="heading" style={[styles.title, f18]}>
          {t(firstTest ? 'Congrats' : 'Congrats!')}
        </Text>
        <View style={styles.line} />
        {firstTest && <FirstMeasurement />}
        {!firstTest && congrats && (
          <>
            <Icon name={congrats.iconName} size={80} color={congrats.color} />
            <Text style={[styles.text, f16]}>{t(congrats.description)}</Text>
          </>
        )}
      </ScrollingContent>
      <PillButton
        {...testTag('POPUP_DONE')}
        compact
        label={t('Done')}
        onPress={onDone}
        style={{ minWidth: width - 190 }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: 16 },
  panel: { gap: 16, padding: 20, borderRadius: 16, backgroundColor: 'white' },
  title: { color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
  line: { alignSelf: 'stretch', height: 1, backgroundColor: Colors.divider },
  rings: { flexDirection: 'row', alignItems: 'center', gap: 16, paddingTop: 8 },
  star: { position: 'absolute', top: -12, left: 28 },
  count: { color: Colors.mainColor, fontSize: 20, lineHeight: 28, fontWeight: 'bold' },
  text: { color: Colors.title, textAlign: 'center' },
  note: { color: Colors.secondaryText, textAlign: 'center' },
});
