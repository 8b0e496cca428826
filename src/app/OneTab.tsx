import { type ReactNode, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider, SafeAreaView } from 'react-native-safe-area-context';
import { PillButton } from '#/components/buttons/PillButton';
import { AppLogo } from '#/components/illustrations/AppLogo';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { canStore, isElsewhere, takeTurn, watchTurn } from '#/platform/tabTurn';

/** Stands in the app's place. */
function Notice({ title, text, children }: { title: string; text: string; children?: ReactNode }) {
  const { f24, f18 } = useFontStyle();
  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <SafeAreaView style={styles.page}>
        <ScrollView contentContainerStyle={styles.content}>
          <AppLogo size={80} />
          <Text role="heading" style={[f24, styles.text, styles.title]}>
            {title}
          </Text>
          <Text style={[f18, styles.text]}>{text}</Text>
          {children}
        </ScrollView>
      </SafeAreaView>
    </SafeAreaProvider>
  );
}

function OtherTabPage() {
  const { f18 } = useFontStyle();
  const [isTaking, setIsTaking] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);

  const goOnHere = async () => {
    setIsTaking(true);
    setHasFailed(!(await takeTurn()));
    setIsTaking(false);
  };

  return (
    <Notice title={t('Halvora is open in another tab')} text={t('Go on there, or use Halvora here instead')}>
      <View style={styles.button}>
        <PillButton label={t('Use Halvora here')} busy={isTaking} onPress={goOnHere} />
      </View>
      {hasFailed && (
        <Text role="alert" style={[f18, styles.text]}>
          {t('No Internet Connection')}
        </Text>
      )}
    </Notice>
  );
}

/** Says so in the app's place while another tab of the browser has it, or the browser lets no tab have it. */
export function OneTab({ children }: { children: ReactNode }) {
  if (!useSyncExternalStore(watchTurn, isElsewhere)) return children;
  if (canStore()) return <OtherTabPage />;
  return <Notice title={t('Halvora can’t store anything in this browser')} text={t('Allow cookies and site data')} />;
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 20, padding: 24 },
  text: { color: Colors.mainText, textAlign: 'center' },
  title: { fontWeight: '700' },
  button: { alignSelf: 'stretch', maxWidth: 400 },
});
