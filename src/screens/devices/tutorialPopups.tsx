import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import {
  CLICK_CLOSE_ON_BLUETOOTH_TUTORIAL_POPUP,
  CLICK_GO_TO_SET_ON_BLUETOOTH_TUTORIAL_POPUP,
  CLICK_GOT_IT_ON_LOCATION_SERVICE_TUTORIAL_POPUP,
  CLICK_I_KNOW_HOW_ON_BLUETOOTH_TUTORIAL_POPUP,
  CLICK_OK_ON_BLUETOOTH_TUTORIAL_POPUP,
  CLICK_TURN_BLUETOOTH_ON_ON_BLUETOOTH_TUTORIAL_POPUP,
} from '#/analytics/events';
import { CacheImage } from '#/components/CacheImage';
import { Icon } from '#/components/icons/Icon';
import { AppLogo } from '#/components/illustrations/AppLogo';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors, isIPhoneX } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { NativeUtils } from '#/platform/nativeUtils';
import { openAppSettings } from '#/platform/openAddress';
import { PhoneLesson } from './PhoneLesson';

interface ButtonProps {
  label: string;
  onPress: () => void;
}

const BlueButton = ({ label, onPress }: ButtonProps) => {
  const { f18 } = useFontStyle();
  return (
    <TouchableOpacity role="button" style={styles.blueButton} onPress={onPress}>
      <Text style={[styles.blueButtonLabel, f18]}>{t(label)}</Text>
    </TouchableOpacity>
  );
};

const pressed = (event: string, work: () => void) => () => {
  track(event);
  work();
};

interface AndroidBluetoothTutorialProps {
  promiseTurningOn: boolean;
  resolveTurningOn: boolean;
  enableBluetooth: () => void;
  closeTutorial: () => void;
}

/** Android can be asked to switch Bluetooth on from here. */
export function AndroidBluetoothTutorialComponent(props: AndroidBluetoothTutorialProps) {
  const { promiseTurningOn, resolveTurningOn, enableBluetooth, closeTutorial } = props;
  const { f16, f18 } = useFontStyle();
  if (promiseTurningOn) {
    return (
      <View style={[styles.card, styles.turningOn]}>
        {resolveTurningOn ? (
          <Icon name="check-circle" size={64} color={Colors.mainColor} />
        ) : (
          <ActivityIndicator size="large" color={Colors.mainColor} />
        )}
        <Text style={[styles.text, f18]}>{t('Turning Bluetooth on')}</Text>
      </View>
    );
  }
  return (
    <View style={styles.card}>
      <Text style={[styles.leftText, f18]}>{t('Bluetooth must be on')}</Text>
      <View style={styles.choices}>
        <Text
          role="button"
          style={[styles.choice, f16]}
          onPress={pressed(CLICK_CLOSE_ON_BLUETOOTH_TUTORIAL_POPUP, closeTutorial)}
        >
          {t('CLOSE')}
        </Text>
        <Text
          role="button"
          style={[styles.choice, styles.bold, f16]}
          onPress={pressed(CLICK_TURN_BLUETOOTH_ON_ON_BLUETOOTH_TUTORIAL_POPUP, enableBluetooth)}
        >
          {t('TURN BLUETOOTH ON')}
        </Text>
      </View>
    </View>
  );
}

interface PermissionBlockedProps {
  /** The app may not use Bluetooth; otherwise it is merely off. */
  unauthorized: boolean;
  setWatchTutorial: (watch: boolean) => void;
  closeTutorial: () => void;
  /** The clinic's. */
  logo?: string | null;
}

export function PermissionBlocked({ unauthorized, setWatchTutorial, closeTutorial, logo }: PermissionBlockedProps) {
  const { f18, f20 } = useFontStyle();
  const skip = pressed(CLICK_I_KNOW_HOW_ON_BLUETOOTH_TUTORIAL_POPUP, () => {
    setWatchTutorial(false);
    closeTutorial();
  });
  return (
    <View style={styles.card}>
      <View style={styles.centred}>
        {logo ? <CacheImage source={{ uri: logo }} resizeMode="contain" style={styles.logo} /> : <AppLogo size={64} />}
      </View>
      <Text style={[styles.text, f18]}>
        {t(unauthorized ? 'BluetoothBlockedDescription' : 'BluetoothOffDescription')}
      </Text>
      <View style={styles.divider} />
      <Text style={[styles.question, f20]}>{t('Do not know how to set access')}</Text>
      <BlueButton label="OK" onPress={pressed(CLICK_OK_ON_BLUETOOTH_TUTORIAL_POPUP, () => setWatchTutorial(true))} />
      <Text role="button" style={[styles.link, f18]} onPress={skip}>
        {t(unauthorized ? 'I know how to set access' : 'I know how to turn on')}
      </Text>
    </View>
  );
}

type WatchTutorialProps = Omit<PermissionBlockedProps, 'logo'>;

export function PermissionBlockedWatchTutorial({ unauthorized, setWatchTutorial, closeTutorial }: WatchTutorialProps) {
  const close = pressed(CLICK_GO_TO_SET_ON_BLUETOOTH_TUTORIAL_POPUP, () => {
    setWatchTutorial(false);
    closeTutorial();
    if (unauthorized) void openAppSettings();
  });
  const swipe = isIPhoneX ? 'swipeDown' : 'swipeUp';
  return (
    <View style={styles.card}>
      <PhoneLesson lesson={unauthorized ? 'toggle' : swipe} icon="bluetooth" />
      <View style={styles.divider} />
      <BlueButton label={unauthorized ? 'Go to set' : 'Ok'} onPress={close} />
    </View>
  );
}

interface LocationServiceTutorialProps {
  dismissLocationServiceTutorial: () => void;
}

export function LocationServiceTutorial({ dismissLocationServiceTutorial }: LocationServiceTutorialProps) {
  const { f18 } = useFontStyle();
  const openSettings = pressed(CLICK_GOT_IT_ON_LOCATION_SERVICE_TUTORIAL_POPUP, () => {
    dismissLocationServiceTutorial();
    NativeUtils.openGPSSetting().catch((error) => console.warn('cannot open settings', error));
  });
  return (
    <View style={styles.card}>
      <Text style={[styles.question, f18]}>{t('Open your phone location service')}</Text>
      <PhoneLesson lesson="toggle" icon="map-marker" />
      <BlueButton label="OK" onPress={openSettings} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 20, width: '90%', maxWidth: 400, padding: 24, borderRadius: 10, backgroundColor: 'white' },
  turningOn: { alignItems: 'center' },
  centred: { alignItems: 'center' },
  logo: { width: 64, height: 64 },
  text: { color: '#555', textAlign: 'center' },
  leftText: { color: 'rgba(0,0,0,0.54)' },
  question: { color: '#363B3E', fontWeight: 'bold', textAlign: 'center' },
  choices: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 12 },
  choice: { paddingVertical: 8, color: Colors.mainColor },
  bold: { fontWeight: 'bold' },
  divider: { alignSelf: 'center', width: '90%', height: 0.5, backgroundColor: '#555' },
  blueButton: {
    alignSelf: 'center',
    alignItems: 'center',
    minWidth: 180,
    paddingVertical: 10,
    paddingHorizontal: 16,
    borderRadius: 5,
    backgroundColor: '#027AFF',
  },
  blueButtonLabel: { color: 'white' },
  link: { padding: 4, color: '#027AFF', textAlign: 'center' },
});
