import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

interface TriageNoticeProps {
  picture?: ReactNode;
  /** These two are keys for the translator. */
  title: string;
  text: string;
}

/** What the patient is to do now. */
export function TriageNotice({ picture, title, text }: TriageNoticeProps) {
  const { f18, f24 } = useFontStyle();
  return (
    <View style={styles.notice}>
      {picture && <View style={styles.picture}>{picture}</View>}
      <Text style={[styles.title, f24]}>{t(title)}</Text>
      <Text style={[styles.text, f18]}>{t(text)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { alignItems: 'center', paddingHorizontal: 12, paddingVertical: 24 },
  picture: { marginVertical: 28 },
  title: { marginBottom: 16, color: '#2D3238', fontWeight: 'bold', textAlign: 'center' },
  text: { color: '#2D3238', textAlign: 'center' },
});
