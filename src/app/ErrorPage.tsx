import { StyleSheet, View } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider, SafeAreaView } from 'react-native-safe-area-context';
import { track } from '#/analytics/client';
import { CLICK_CALL_US_ON_ERROR_PAGE, CLICK_RESTART_ON_ERROR_PAGE } from '#/analytics/events';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors, DefaultStyles } from '#/components/theme/theme';
import { t } from '#/i18n/translator';
import { callSupport } from '#/lib/support';
import { restartApp } from '#/platform/phone';

function restart() {
  track(CLICK_RESTART_ON_ERROR_PAGE);
  void restartApp();
}

function callUs() {
  track(CLICK_CALL_US_ON_ERROR_PAGE);
  callSupport();
}

/** Takes the place of the whole app after an error in any screen, and of the navigators that knew the safe area. */
export const ErrorPage = () => (
  <SafeAreaProvider initialMetrics={initialWindowMetrics}>
    <SafeAreaView style={styles.page}>
      <Text style={[DefaultStyles.textHeader, styles.title]}>{t('Something went wrong!')}</Text>
      <Text style={[DefaultStyles.textContext, styles.description]}>{t('Global Error Description')}</Text>
      <TouchableOpacity style={[styles.button, styles.restart]} onPress={restart} role="button">
        <Text style={DefaultStyles.textHeader3}>Restart</Text>
      </TouchableOpacity>
      <TouchableOpacity style={[styles.button, styles.call]} onPress={callUs} role="button">
        <View style={styles.callLabel}>
          <Icon name="iconcall" size={20} color={Colors.mainColor} />
          <Text style={[DefaultStyles.textHeader3, styles.callText]}>{t('Contact us')}</Text>
        </View>
      </TouchableOpacity>
    </SafeAreaView>
  </SafeAreaProvider>
);

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', backgroundColor: '#FFFFFF' },
  title: { marginTop: 30, marginHorizontal: 20 },
  description: { marginTop: 20, marginHorizontal: 20, textAlign: 'center' },
  button: { width: 200, height: 50, borderRadius: 100, alignItems: 'center', justifyContent: 'center' },
  restart: { marginTop: 30, backgroundColor: Colors.mainColor },
  call: { marginTop: 20, borderWidth: 2, borderColor: Colors.mainColor },
  callLabel: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  callText: { color: Colors.mainColor },
});
