import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { ScrollingPage } from '#/components/layout/ScrollingPage';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { Urgent } from '#/components/Urgent';
import { t } from '#/i18n/translator';

interface GuidePageProps {
  children: ReactNode;
  /** Stays in reach while the page scrolls. */
  footer?: ReactNode;
}

/** A white page that tells what to do with the device, from top to bottom. */
export const GuidePage = ({ children, footer }: GuidePageProps) => (
  <ScrollingPage contentContainerStyle={styles.content} foot={footer}>
    {children}
  </ScrollingPage>
);

/** Takes a key for the translator. The device turns the page: screen readers tell each step as it comes. */
export function GuideTitle({ text }: { text: string }) {
  const { f18, f20 } = useFontStyle();
  const isCramped = useIsCramped();
  return (
    <Urgent words={t(text)}>
      <Text role="heading" style={[styles.title, isCramped ? f18 : f20]}>
        {t(text)}
      </Text>
    </Urgent>
  );
}

/** As high while it is empty, so that nothing moves when the device connects. */
export function ConnectedLine({ connected }: { connected: boolean }) {
  const { f18 } = useFontStyle();
  return (
    <View style={[styles.line, { minHeight: Math.max(f18.lineHeight, 28) }]}>
      {connected && (
        <>
          <Icon name="bluetooth-connect" size={28} color={Colors.mainColor} />
          <Text style={[styles.connected, f18]}>{t('Device connected!')}</Text>
        </>
      )}
    </View>
  );
}

/** Unseen, across the top: a tap that was meant for "Cancel" in the header, or came close to it. */
export const CancelArea = ({ onPress, right = 0 }: { onPress: () => void; right?: number }) => (
  <TouchableOpacity role="button" aria-label={t('Cancel')} onPress={onPress} style={[styles.cancel, { right }]} />
);

const styles = StyleSheet.create({
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'space-evenly', gap: 12, padding: 20 },
  title: { color: Colors.mainColor, fontWeight: 'bold', textAlign: 'center' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  connected: { flexShrink: 1, color: Colors.text, fontWeight: 'bold' },
  cancel: { position: 'absolute', top: 0, left: 0, height: 100 },
});
