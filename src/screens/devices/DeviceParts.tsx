import { type StyleProp, StyleSheet, type TextProps, type TextStyle, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

type TextLinkProps = TextProps & { label: string };

/** An underlined text that can be tapped. */
export const TextLink = ({ label, style, ...props }: TextLinkProps) => {
  const { f18 } = useFontStyle();
  return (
    <Text role="button" style={[styles.link, f18, style]} {...props}>
      {t(label)}
    </Text>
  );
};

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

export const Advice = ({ text, style }: { text: string; style?: StyleProp<TextStyle> }) => {
  const { f16 } = useFontStyle();
  return (
    <View style={styles.advice}>
      <Icon name="information-outline" size={20} color={Colors.mainColor} />
      <Text style={[styles.adviceText, f16, style]}>{t(text)}</Text>
    </View>
  );
};

const styles = StyleSheet.create({
  link: { padding: 8, color: Colors.mainText, textAlign: 'center', textDecorationLine: 'underline' },
  headline: { gap: 8, paddingHorizontal: 20 },
  title: { color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
  description: { color: Colors.bodyText, textAlign: 'center' },
  advice: { flexDirection: 'row', justifyContent: 'center', gap: 8, paddingHorizontal: 20 },
  adviceText: { flexShrink: 1, color: Colors.bodyText },
});
