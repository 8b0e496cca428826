import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { Text } from '#/components/Text';
import { DefaultStyles } from '#/components/theme/theme';
import { t } from '#/i18n/translator';
import { useAppState } from '#/store/useStore';

function Blocker({ title, message }: { title: string | null; message: string | null }) {
  return (
    <SafeAreaView style={styles.page}>
      <Text style={DefaultStyles.textHeader}>{title || t('This app is no longer supported')}</Text>
      <Text style={[DefaultStyles.textContext, styles.message]}>
        {message ||
          t(
            'Please use the new Halvora+ app moving forward to access your account. Your health data has already been transferred, so you can delete this version without losing your progress.',
          )}
      </Text>
    </SafeAreaView>
  );
}

export function BlockerScreen() {
  const { blockerTitle, blockerMessage } = useAppState((state) => state.appDownloadCheck);
  return <Blocker title={blockerTitle} message={blockerMessage} />;
}

export function ForceBlockerScreen() {
  const { forceBlockerTitle, forceBlockerMessage } = useAppState((state) => state.appDownloadCheck);
  return <Blocker title={forceBlockerTitle} message={forceBlockerMessage} />;
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24, backgroundColor: 'white' },
  message: { marginTop: 20, textAlign: 'center' },
});
