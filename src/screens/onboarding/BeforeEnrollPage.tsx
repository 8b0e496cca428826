/*
 * Shows a patient who is in no programme a notice and a way to log out. The page sits in a stack
 * navigator of its own, with a single route and no header, so the logo, the notice and the button
 * are all there is to see.
 */
import { createStackNavigator } from '@react-navigation/stack';
import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { AppLogo } from '#/components/illustrations/AppLogo';
import { Text } from '#/components/Text';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { LogoutButton } from '#/screens/settings/LogoutButton';

/**
 * The button stretches over the full width, although the page centres its children.
 */
function AccountForGPPage() {
  const { f20 } = useFontStyle();
  return (
    <SafeAreaView style={styles.page}>
      <AppLogo />
      <Text style={[styles.notice, f20]}>{t('You haven’t enrolled in any program')}</Text>
      <LogoutButton containerStyle={styles.logout} />
    </SafeAreaView>
  );
}

/**
 * Created once, outside the component, since a new navigator on each render would remount its
 * screens.
 */
const Stack = createStackNavigator();

/** Where a patient waits for a programme. One that begins meanwhile leads on from every route named "…ForGP". */
export const BeforeEnrollPage = () => (
  <Stack.Navigator screenOptions={{ headerShown: false }}>
    <Stack.Screen name="AccountForGP" component={AccountForGPPage} />
  </Stack.Navigator>
);

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 24, padding: 20, backgroundColor: 'white' },
  notice: { color: '#363B3E', textAlign: 'center' },
  logout: { alignSelf: 'stretch' },
});
