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
import { isElsewhere, takeTurn, watchTurn } from '#/platform/tabTurn';

function OtherTabPage() {
  const { f24, f18 } = useFontStyle();
  const [isTaking, setIsTaking] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);

  const goOnHere = async () => {
    setIsTaking(true);
    setHasFailed(!(await takeTurn()));
    setIsTaking(false);
  };

  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <SafeAreaView style={styles.page}>
        <ScrollView contentContainerStyle={styles.content}>
          <AppLogo size={80} />
          <Text role="heading" style={[f24, styles.text, styles.title]}>
            {t('Halvora is open in another tab')}
          </Text>
          <Text style={[f18, styles.text]}>{t('Go on there, or use Halvora here instead')}</Text>
          <View style={styles.button}>
            <PillButton label={t('Use Halvora here')} busy={isTaking} onPress={goOnHere} />
          </View>
          {hasFailed && (
            <Text role="alert" style={[f18, styles.text]}>
              {t('No Internet Connection')}
            </Text>
          )}
        </ScrollView>
      </SafeAreaView>
    </SafeAreaProvider>
  );
}

/** Says so in the app's place while another tab of the browser has it. */
export const OneTab = ({ children }: { children: ReactNode }) =>
  useSyncExternalStore(watchTurn, isElsewhere) ? <OtherTabPage /> : children;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 20, padding: 24 },
  text: { color: Colors.mainText, textAlign: 'center' },
  title: { fontWeight: '700' },
  button: { alignSelf: 'stretch', maxWidth: 400 },
});
