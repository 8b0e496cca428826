import { useRoute } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { t } from '#/i18n/translator';
import { Text } from './Text';
import { Colors, DefaultStyles } from './theme/theme';

/** What a route shows whose own screen isn't there yet. */
export function PlainPage() {
  const { name } = useRoute();
  const words = name.replace(/([a-z])([A-Z])/g, '$1 $2');
  return (
    <SafeAreaView style={styles.page} testID={`page-${name}`}>
      <Text style={DefaultStyles.textHeader}>{t(words)}</Text>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 20, backgroundColor: Colors.background },
});
