import { StyleSheet } from 'react-native';
import { tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { requestCameraAndMicrophonePermissions, requestContactsPermissions } from '#/devices/authorityStatusSlice';
import { cancelHideConsent } from '#/features/carePlan/consentForm';
import { t } from '#/i18n/translator';
import { isAndroid } from '#/platform/os';
import { askForNotifications } from '#/screens/devices/tutorialPopups';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { IntroPage, type PermissionRequest, Section } from './IntroPage';

export function ProgramIntro() {
  const dispatch = useAppDispatch();
  const isPutOff = useAppState(
    ({ videoMeeting: { consentEntry, consentHidden } }) =>
      Boolean(consentEntry.id) && !consentEntry.consent && consentHidden,
  );
  return (
    <IntroPage nextEvent={events.CLICK_NEXT_ON_PROGRAM_INTRO_PAGE}>
      <Section title="program_intro_t1" text="program_intro_c1" />
      <Section title="program_intro_t2" text="program_intro_c2" picture="program.jpg" />
      {isPutOff && (
        <Section title="program_intro_t3" text="program_intro_c3">
          <Text role="link" onPress={() => dispatch(cancelHideConsent())} style={styles.link}>
            {t('Tap here to sign')}
          </Text>
        </Section>
      )}
    </IntroPage>
  );
}

export const HealthMonitorIntro = () => (
  <IntroPage>
    <Section title="health_monitor_intro_t1" text="health_monitor_intro_c1" picture="take_measurement.jpg" />
    <Section title="health_monitor_intro_t2" text="health_monitor_intro_c2" picture="food_log.jpg" />
    <Section title="health_monitor_intro_t3" text="health_monitor_intro_c3" picture="share_progress.jpg" />
  </IntroPage>
);

export function ProgressTrackIntro() {
  const notifications: PermissionRequest = {
    isDue: useAppState((state) => state.authorityStatus.notificationStatus === 'denied') && !isAndroid(),
    title: 'Get personalized updates',
    text: 'notification_reminder',
    picture: 'point_pop-up_notification.png',
    ask: askForNotifications,
  };
  return (
    <IntroPage nextEvent={events.CLICK_NEXT_ON_PROGRESS_TRACK_INTRO_PAGE} requests={[notifications]}>
      <Section title="progress_track_intro_t1" text="progress_track_intro_c1" picture="smart_data.jpg" />
      <Section title="progress_track_intro_t2" text="progress_track_intro_c2" picture="performance.jpg" />
    </IntroPage>
  );
}

export function CareTeamIntro() {
  const dispatch = useAppDispatch();
  const status = useAppState((state) => state.authorityStatus);
  const contacts = isAndroid() ? [status.readContactsStatus, status.writeContactsStatus] : [status.contactsStatus];
  const requests: PermissionRequest[] = [
    {
      isDue: status.cameraStatus === 'denied' && status.microphoneStatus === 'denied',
      title: 'Make virtual visit be more engaging and interactive',
      text: 'camera_mic_reminder',
      picture: 'point_pop-up_camera.png',
      ask: tracked(events.CLICK_GOT_IT_ON_CAMERA_MIC_TUTORIAL_POPUP, () =>
        dispatch(requestCameraAndMicrophonePermissions()),
      ),
    },
    {
      isDue: contacts.includes('denied'),
      title: 'Let us become your healthy friends!',
      text: 'contacts_reminder',
      picture: 'point_pop-up_contact.png',
      ask: tracked(events.CLICK_GOT_IT_ON_CONTACTS_TUTORIAL_POPUP, () => dispatch(requestContactsPermissions())),
    },
  ];
  return (
    <IntroPage nextEvent={events.CLICK_NEXT_ON_CARE_TEAM_INTRO_PAGE} requests={requests}>
      <Section title="care_team_intro_t1" text="care_team_intro_c1" picture="visit.jpg" />
      <Section title="care_team_intro_t2" text="care_team_intro_c2" picture="chat_w_us.jpg" />
    </IntroPage>
  );
}

export const EducationIntro = () => (
  <IntroPage nextEvent={events.CLICK_NEXT_ON_EDUCATION_INTRO_PAGE}>
    <Section title="education_intro_t1" text="education_intro_c1" picture="education.jpg" />
  </IntroPage>
);

const styles = StyleSheet.create({ link: { color: Colors.mainColor, textDecorationLine: 'underline' } });
