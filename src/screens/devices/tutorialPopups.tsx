/*
 * Holds the pop-ups that explain how to grant permissions or switch on phone services: Bluetooth,
 * location, notifications, alarms, and camera with microphone. They keep no state of their own;
 * the parent decides which one shows and hears of choices through callbacks. The Bluetooth and
 * camera ones come in two stages: a notice that something is blocked, then a lesson once
 * setWatchTutorial(true) is called. Buttons that lead to the phone's settings or its permission
 * question first tell the parent to close, and then leave the app's own screen.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { track, tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { IllustratedPopup } from '#/components/dialogs/IllustratedPopup';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { SpokenTitle } from '#/components/dialogs/SpokenTitle';
import { Icon } from '#/components/icons/Icon';
import { BrandedImage } from '#/components/illustrations/BrandedImage';
import { Illustration } from '#/components/illustrations/Illustration';
import { Spinner } from '#/components/loading/Spinner';
import { Text } from '#/components/Text';
import { Colors, isIPhoneX } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { t } from '#/i18n/translator';
import { NativeUtils } from '#/platform/nativeUtils';
import { openAppSettings } from '#/platform/openAddress';
import { requestPermission } from '#/platform/permissions';
import { PhoneLesson } from './PhoneLesson';

const LINK_BLUE = '#027AFF';

/**
 * The pop-up has already been dismissed when this runs, so a failure is logged and the user stays
 * in the app.
 */
const cannotOpen = (error: unknown) => console.warn('cannot open settings', error);

interface AndroidBluetoothTutorialProps {
  /**
   * While true, the progress card replaces the question and its buttons, so the request cannot be
   * repeated from here.
   */
  promiseTurningOn: boolean;
  /**
   * Read only while promiseTurningOn is true: it turns the spinner into a check mark.
   */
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
        {resolveTurningOn ? <Icon name="check-circle" size={64} color={Colors.mainColor} /> : <Spinner size="large" />}
        <Text role="heading" style={[styles.text, f18]}>
          {t('Turning Bluetooth on')}
        </Text>
      </View>
    );
  }
  return (
    <View style={styles.card}>
      <Text role="heading" style={[styles.leftText, f18]}>
        {t('Bluetooth must be on')}
      </Text>
      <View style={styles.choices}>
        <Text
          role="button"
          style={[styles.choice, f16]}
          onPress={tracked(events.CLICK_CLOSE_ON_BLUETOOTH_TUTORIAL_POPUP, closeTutorial)}
        >
          {t('CLOSE')}
        </Text>
        <Text
          role="button"
          style={[styles.choice, styles.bold, f16]}
          onPress={tracked(events.CLICK_TURN_BLUETOOTH_ON_ON_BLUETOOTH_TUTORIAL_POPUP, enableBluetooth)}
        >
          {t('TURN BLUETOOTH ON')}
        </Text>
      </View>
    </View>
  );
}

interface BlockedNoticeProps {
  /**
   * Left out on a cramped screen, so that the question and both answers fit.
   */
  picture: ReactNode;
  text: string;
  link: string;
  /**
   * Runs on OK, which accepts the lesson.
   */
  onWatch: () => void;
  /**
   * Runs on the link, for users who already know the way.
   */
  onSkip: () => void;
}

/** Says what the phone withholds, and offers the lesson. */
function BlockedNotice({ picture, text, link, onWatch, onSkip }: BlockedNoticeProps) {
  const { f16, f20 } = useFontStyle();
  // The question must be seen with its answers.
  const isCramped = useIsCramped();
  // On a cramped screen the picture becomes false, which React does not draw, and the question
  // shrinks from f20 to f16.
  return (
    <PopupCard
      picture={!isCramped && picture}
      text={text}
      buttons={[
        { label: t('OK'), color: LINK_BLUE, onPress: onWatch },
        { label: link, color: LINK_BLUE, onPress: onSkip },
      ]}
    >
      <Text style={[styles.question, isCramped ? f16 : f20]}>{t('Do not know how to set access')}</Text>
    </PopupCard>
  );
}

interface PermissionBlockedProps {
  /** The app may not use Bluetooth; otherwise it is merely off. */
  unauthorized: boolean;
  /**
   * True moves on from the notice to the lesson. The flag belongs to the parent, so it has to be
   * lowered when the tutorial ends.
   */
  setWatchTutorial: (watch: boolean) => void;
  closeTutorial: () => void;
  /** The clinic's. */
  logo?: string | null;
}

/**
 * The first stage for Bluetooth. OK raises the watch flag without closing, which leaves the parent
 * to swap in the lesson; the link ends the tutorial. The unauthorized flag picks the wording of
 * both the text and the link.
 */
export const PermissionBlocked = ({ unauthorized, setWatchTutorial, closeTutorial, logo }: PermissionBlockedProps) => (
  <BlockedNotice
    picture={<BrandedImage logo={logo} />}
    text={t(unauthorized ? 'BluetoothBlockedDescription' : 'BluetoothOffDescription')}
    link={t(unauthorized ? 'I know how to set access' : 'I know how to turn on')}
    onWatch={tracked(events.CLICK_OK_ON_BLUETOOTH_TUTORIAL_POPUP, () => setWatchTutorial(true))}
    onSkip={tracked(events.CLICK_I_KNOW_HOW_ON_BLUETOOTH_TUTORIAL_POPUP, () => {
      // Lowers the flag too, so that a tutorial opened later does not start with the lesson.
      setWatchTutorial(false);
      closeTutorial();
    })}
  />
);

/**
 * The lesson draws a phone where the notice has the clinic's logo, so it takes no logo.
 */
type WatchTutorialProps = Omit<PermissionBlockedProps, 'logo'>;

/**
 * The second stage for Bluetooth. A missing permission gets the toggle lesson and a button that
 * goes on to the app's settings. When Bluetooth is merely off, the lesson shows the swipe and the
 * button just closes.
 */
export function PermissionBlockedWatchTutorial({ unauthorized, setWatchTutorial, closeTutorial }: WatchTutorialProps) {
  const close = tracked(events.CLICK_GO_TO_SET_ON_BLUETOOTH_TUTORIAL_POPUP, () => {
    setWatchTutorial(false);
    closeTutorial();
    // The app's settings page holds the permission, not the Bluetooth switch, so there is no use
    // in opening it when Bluetooth is merely off.
    if (unauthorized) void openAppSettings();
  });
  // The iPhone X and its successors open Control Center by a swipe down from the top corner,
  // iPhones with a home button by a swipe up from the bottom edge.
  const swipe = isIPhoneX ? 'swipeDown' : 'swipeUp';
  return (
    <PopupCard
      picture={<PhoneLesson lesson={unauthorized ? 'toggle' : swipe} icon="bluetooth" />}
      buttons={[{ label: t(unauthorized ? 'Go to set' : 'Ok'), color: LINK_BLUE, onPress: close }]}
    >
      <SpokenTitle>{t('How to Turn on Bluetooth')}</SpokenTitle>
    </PopupCard>
  );
}

interface LocationServiceTutorialProps {
  dismissLocationServiceTutorial: () => void;
}

export function LocationServiceTutorial({ dismissLocationServiceTutorial }: LocationServiceTutorialProps) {
  // Dismisses first, so the pop-up is not still waiting when the user comes back from the
  // settings. The dismissal therefore does not mean that the service is on.
  const openSettings = tracked(events.CLICK_GOT_IT_ON_LOCATION_SERVICE_TUTORIAL_POPUP, () => {
    dismissLocationServiceTutorial();
    NativeUtils.openGPSSetting().catch(cannotOpen);
  });
  return (
    <PopupCard
      title={t('Open your phone location service')}
      buttons={[{ label: t('OK'), color: LINK_BLUE, onPress: openSettings }]}
    >
      <PhoneLesson lesson="toggle" icon="map-marker" />
    </PopupCard>
  );
}

/** The "Got it" of every pop-up that announces the phone's question. */
export function askForNotifications(close?: () => void) {
  // The order matters: the tap is tracked, the app's pop-up is told to close, and then the phone
  // is asked, so that its question does not compete with the pop-up. A rejected request is logged
  // and goes no further, so callers learn nothing of the outcome.
  track(events.CLICK_GOT_IT_ON_PUSH_NOTIFICATION_TUTORIAL_POPUP);
  close?.();
  requestPermission('notifications').catch((error) => console.log('notifications', error));
}

/**
 * Passes its callback on as the close step, so onRequestNotification runs just before the phone's
 * question, not after the answer.
 */
export const NotificationTutorial = ({ onRequestNotification }: { onRequestNotification: () => void }) => (
  <IllustratedPopup
    textAlignCenter
    title={t('Allow sending Notification')}
    description={t('notification_reminder')}
    image="point_pop-up_notification.png"
    imageStyle={{ width: 200, height: 120 }}
    primaryButtonTitle={t('Got it')}
    onPrimaryButton={() => askForNotifications(onRequestNotification)}
  />
);

/** Without exact alarms Android delivers the timers and the reminders late. */
export function AlarmsPermissionTutorial({ onUpdated }: { onUpdated: () => void }) {
  // Calls onUpdated before the settings open, so it reports that the user has dealt with the
  // pop-up, not that alarms are now allowed.
  const openSettings = tracked(events.CLICK_GO_TO_SET_ON_ALARM_TUTORIAL_POPUP, () => {
    onUpdated();
    NativeUtils.openAlarmsSettings().catch(cannotOpen);
  });
  // Skipping runs the same callback; the two choices differ in the tracked event and in opening
  // the settings.
  const skip = tracked(events.CLICK_I_KNOW_HOW_ON_ALARM_TUTORIAL_POPUP, onUpdated);
  return (
    <PopupCard
      title={t('Allow Alarms & Reminders')}
      text={t('Alarms and Reminders description')}
      buttons={[
        { label: t('Open in settings'), onPress: openSettings },
        { label: t('I know how to turn on'), onPress: skip },
      ]}
    >
      <PhoneLesson lesson="toggle" icon="iconTimer_width-2" />
    </PopupCard>
  );
}

interface CameraTutorialProps {
  setWatchTutorial: (watch: boolean) => void;
  closeCameraTutorial: () => void;
}

/**
 * The camera's counterpart to PermissionBlocked, with the same two ways out but a fixed picture
 * and wording, since here access is always what is withheld.
 */
export const CameraPermissionBlocked = ({ setWatchTutorial, closeCameraTutorial }: CameraTutorialProps) => (
  <BlockedNotice
    picture={<Illustration name="care_team.png" width={120} height={72} />}
    text={t('CameraAudioTutorialDescriptionBlocked')}
    link={t('I know how to set access')}
    onWatch={tracked(events.CLICK_OK_ON_CAMERA_AUDIO_TUTORIAL_POPUP, () => setWatchTutorial(true))}
    onSkip={tracked(events.CLICK_I_KNOW_HOW_ON_CAMERA_AUDIO_TUTORIAL_POPUP, () => {
      setWatchTutorial(false);
      closeCameraTutorial();
    })}
  />
);

export function CameraPermissionBlockedWatchTutorial(props: Pick<CameraTutorialProps, 'closeCameraTutorial'>) {
  // Closes the tutorial before leaving for the app's settings, where both permissions are found.
  const openSettings = tracked(events.CLICK_GO_TO_SET_ON_CAMERA_AUDIO_TUTORIAL_POPUP, () => {
    props.closeCameraTutorial();
    void openAppSettings();
  });
  // Two icons in one lesson, because a call needs the camera and the microphone; the text counts
  // them as 2 steps.
  return (
    <PopupCard
      picture={<PhoneLesson lesson="toggle" icon="camera" secondIcon="microphone" />}
      text={t('Follow the 2 steps above to set access')}
      buttons={[{ label: t('Go to set'), color: LINK_BLUE, onPress: openSettings }]}
    />
  );
}

/**
 * The card styles serve the Android Bluetooth pop-up, which does not use PopupCard and so brings
 * its own box. Its width is 90% of the parent up to 400: a parent of 360 gives 324, one of 500
 * would give 450 and is held at 400.
 */
const styles = StyleSheet.create({
  card: { gap: 20, width: '90%', maxWidth: 400, padding: 24, borderRadius: 10, backgroundColor: 'white' },
  turningOn: { alignItems: 'center' },
  text: { color: Colors.bodyText, textAlign: 'center' },
  leftText: { color: 'rgba(0,0,0,0.54)' },
  choices: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 12 },
  choice: { paddingVertical: 8, color: Colors.mainColor },
  bold: { fontWeight: 'bold' },
  question: {
    alignSelf: 'stretch',
    paddingTop: 14,
    borderTopWidth: 1,
    borderColor: Colors.divider,
    color: Colors.title,
    fontWeight: 'bold',
    textAlign: 'center',
  },
});
