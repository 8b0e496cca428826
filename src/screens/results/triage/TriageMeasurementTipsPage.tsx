import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import type { ScreenProps } from '#/navigation/screenProps';
import { CalmPerson, NoStimulants, SittingPerson, Toilet, WakingUp } from '../pictures/scenes';
import { TriagePage } from './TriagePage';

const TIPS: { Picture: ComponentType<{ size: number }>; title: string; text: string }[] = [
  { Picture: Toilet, title: 'Empty Your Bladder', text: 'How_to_empty_your_bladder' },
  { Picture: SittingPerson, title: 'Sit Properly', text: 'How_to_sit_properly' },
  { Picture: NoStimulants, title: 'Avoid Stimulants', text: 'How_to_avoid_stimulants' },
  { Picture: WakingUp, title: 'Wait After Waking Up', text: 'How_to_wake_up' },
  { Picture: CalmPerson, title: 'Stay Calm and Quiet', text: 'How_to_keep_calm' },
];

export function TriageMeasurementTipsPage({ navigation }: ScreenProps<'TriageMeasurementTips'>) {
  const isFirstTap = useLeadingEdge(100);
  const { f18 } = useFontStyle();
  return (
    <TriagePage pinsFoot foot={<PillButton label={t('Got it')} onPress={() => isFirstTap() && navigation.goBack()} />}>
      <View style={styles.tips}>
        {TIPS.map(({ Picture, title, text }) => (
          <View key={title} style={styles.tip}>
            <Picture size={56} />
            <View style={styles.words}>
              <Text style={[styles.title, f18]}>{t(title)}</Text>
              <Text style={[styles.text, f18]}>{t(text)}</Text>
            </View>
          </View>
        ))}
      </View>
    </TriagePage>
  );
}

const styles = StyleSheet.create({
  tips: { gap: 20, paddingTop: 20, borderTopWidth: 1, borderStyle: 'dashed', borderColor: Colors.faint },
  tip: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  words: { flex: 1 },
  title: { color: Colors.text, fontWeight: 'bold' },
  text: { color: Colors.secondaryText },
});
