import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { PillButton } from '#/components/buttons/PillButton';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { openNewApp } from '#/features/home/appDownloadCheckSlice';
import { t } from '#/i18n/translator';
import { callSupport } from '#/lib/support';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { NewAppLogo } from './newApp/NewAppLogo';

const TITLE = 'This app is no longer supported';
const MESSAGE = 'Please use the new Halvora+ app moving forward';

/** There is no way back: only on to the successor app, or to support. */
function Blocker({ title, message, logo }: Record<'title' | 'message' | 'logo', string | null>) {
  const dispatch = useAppDispatch();
  return (
    <SafeAreaView style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        <Text role="heading" style={styles.title}>
          {t(title || TITLE)}
        </Text>
        <NewAppLogo address={logo} size={100} />
        <Text style={styles.message}>{t(message || MESSAGE)}</Text>
        <View style={styles.buttons}>
          <PillButton look="outlined" size="f20" label={t('Open Halvora+')} onPress={() => dispatch(openNewApp())} />
          <PillButton color="rgba(255, 255, 255, 0.3)" size="f20" label={t('Call Support')} onPress={callSupport} />
        </View>
      </ScrollView>
    </SafeAreaView>
  );
}

export function BlockerScreen() {
  const { blockerTitle, blockerMessage, appLogoUrl } = useAppState((state) => state.appDownloadCheck);
  return <Blocker title={blockerTitle} message={blockerMessage} logo={appLogoUrl} />;
}

export function ForceBlockerScreen() {
  const { forceBlockerTitle, forceBlockerMessage, forceBlockerLogoUrl } = useAppState(
    (state) => state.appDownloadCheck,
  );
  return <Blocker title={forceBlockerTitle} message={forceBlockerMessage} logo={forceBlockerLogoUrl} />;
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#224672' },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'space-evenly', gap: 24, padding: 20 },
  title: { marginHorizontal: 10, color: 'white', fontSize: 24, lineHeight: 32, fontWeight: '700', textAlign: 'center' },
  message: {
    marginHorizontal: 15,
    color: 'white',
    fontSize: 18,
    lineHeight: 26,
    fontWeight: '500',
    textAlign: 'center',
  },
  buttons: { alignSelf: 'stretch', gap: 10 },
});
