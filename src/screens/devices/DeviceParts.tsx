/*
 * Two text blocks that device screens can share: a centred headline with its description, and a
 * line of advice beside an information icon. Both translate their texts themselves, so callers
 * pass translator keys and not finished text.
 */
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

/** What happens, and under it what the patient can do. */
export const Headline = ({ title, description }: { title: string; description: string }) => {
  const { f18, f20 } = useFontStyle();
  return (
    <View style={styles.headline}>
      <Text style={[styles.title, f20]}>{t(title)}</Text>
      <Text style={[styles.description, f18]}>{t(description)}</Text>
    </View>
  );
};

interface AdviceProps {
  /** A key for the translator. */
  text: string;
  /** Without margins at the sides. */
  flush?: boolean;
  /**
   * Goes to the text and not to the box around it. It comes last in the list of styles, so it
   * overrides the default colour and font.
   */
  style?: StyleProp<TextStyle>;
}

/**
 * The side padding of 20 is there unless flush is set, which suits a parent that already has its
 * own.
 */
export const Advice = ({ text, flush, style }: AdviceProps) => {
  const { f16 } = useFontStyle();
  return (
    <View style={[styles.advice, !flush && styles.inset]}>
      <Icon name="information-outline" size={20} color={Colors.mainColor} />
      <Text style={[styles.adviceText, f16, style]}>{t(text)}</Text>
    </View>
  );
};

const styles = StyleSheet.create({
  headline: { gap: 8, paddingHorizontal: 20 },
  title: { color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
  description: { color: Colors.bodyText, textAlign: 'center' },
  advice: { flexDirection: 'row', justifyContent: 'center', gap: 8, maxWidth: '100%' },
  inset: { paddingHorizontal: 20 },
  adviceText: { flexShrink: 1, color: Colors.bodyText },
});
