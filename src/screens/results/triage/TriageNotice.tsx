import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { Urgent } from '#/components/Urgent';
import { t } from '#/i18n/translator';
import { useIsRoomy } from './TriagePage';

interface TriageNoticeProps {
  picture?: ReactNode;
  /** These two are keys for the translator. */
  title?: string;
  text: string;
}

/** What the patient is to do now. */
export function TriageNotice({ picture, title, text }: TriageNoticeProps) {
  const { f18, f20, f24 } = useFontStyle();
  const isRoomy = useIsRoomy();
  return (
    <View style={[styles.notice, isRoomy ? styles.roomy : !picture && styles.underCard]}>
      {picture && <View style={isRoomy ? styles.picture : styles.nearPicture}>{picture}</View>}
      <Urgent words={title ? `${t(title)}. ${t(text)}` : t(text)}>
        {title && (
          <Text role="heading" style={[styles.title, isRoomy ? f24 : f20]}>
            {t(title)}
          </Text>
        )}
        <Text style={[styles.text, f18]}>{t(text)}</Text>
      </Urgent>
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { alignItems: 'center' },
  underCard: { paddingTop: 12 },
  nearPicture: { marginBottom: 8 },
  roomy: { paddingHorizontal: 12, paddingVertical: 24 },
  picture: { marginVertical: 28 },
  title: { marginBottom: 16, color: Colors.text, fontWeight: 'bold', textAlign: 'center' },
  text: { color: Colors.text, textAlign: 'center' },
});
