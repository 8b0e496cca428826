import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/translator';
import { Text } from '../Text';
import { useFontStyle } from '../theme/useFontStyle';
import { ACCENT_COLOR, BUBBLE_COLOR, bubbleText, PointingHand } from './bubble';
import { LoneText } from './LoneText';
import type { HintBubbleProps } from './TooltipBubble';

export function NewPromptBubble({ content, style }: HintBubbleProps) {
  const { f18 } = useFontStyle();
  return (
    <View style={[styles.box, style]}>
      <Text style={styles.heading}>{t('New!')}</Text>
      <LoneText numberOfLines={10} style={[bubbleText, f18]}>
        {content}
      </LoneText>
      <PointingHand size={30} />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', height: 170, padding: 16, backgroundColor: BUBBLE_COLOR },
  heading: { fontSize: 16, lineHeight: 22, fontWeight: 'bold', color: ACCENT_COLOR },
});
