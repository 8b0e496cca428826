import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { track, tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { MessageModalBody } from '#/components/dialogs/MessageModalBody';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { BrandedImage } from '#/components/illustrations/BrandedImage';
import { Illustration } from '#/components/illustrations/Illustration';
import { Colors } from '#/components/theme/theme';
import { loadPrograms } from '#/features/carePlan/carePlanSlice';
import { closeContent, submitPatientConsent } from '#/features/carePlan/consentForm';
import { dismissErrorMessage } from '#/features/carePlan/videoMeetingSlice';
import { cancelCall } from '#/features/carePlan/videoVisit';
import { promptOpenStore } from '#/features/home/appVersionCheckSlice';
import { t } from '#/i18n/translator';
import { NativeUtils } from '#/platform/nativeUtils';
import { isAndroid } from '#/platform/os';
import { VideoCallingComponent } from '#/screens/carePlan/visits/VideoCallingComponent';
import { ConsentSignedPopup } from '#/screens/consent/ConsentPopup';
import { SignConsentFormView } from '#/screens/consent/SignConsentFormView';
import {
  askForNotifications,
  CameraPermissionBlocked,
  CameraPermissionBlockedWatchTutorial,
} from '#/screens/devices/tutorialPopups';
import { HomeStateProvider } from '#/screens/home/homeState';
import { AppRatingComponent } from '#/screens/home/popups/AppRatingComponent';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { duePopup } from './duePopup';
import { CallClinicDialog, clinicOf } from './parts';
import type { PermissionPop } from './useJoining';

/** Here the form can't be put off: closing it declines it. */
function EnrolmentConsent() {
  const dispatch = useAppDispatch();
  const { consentEntry, submitting, errorMessage } = useAppState((state) => state.videoMeeting);
  const { id, content } = consentEntry;

  // The care team sends the form during the visit, whose window would cover it.
  useEffect(() => {
    if (!submitting) NativeUtils.minimizeMeetingWindow().catch((error) => console.log('meeting window', error));
  }, [submitting]);

  return (
    <SignConsentFormView
      key={id}
      {...{ content, submitting, errorMessage }}
      onPressClose={tracked(events.CLICK_CLOSE_OPTION_ON_CONSENT_FORM, () => dispatch(closeContent(id ?? '')))}
      onPressSubmit={(initials) => {
        track(events.CLICK_SUBMIT_OPTION_ON_CONSENT_FORM);
        dispatch(submitPatientConsent(content, initials));
      }}
      dismissErrorMessage={() => dispatch(dismissErrorMessage())}
    />
  );
}

const ignore = () => {};

interface HomeForGPPopupsProps {
  /** Of the current visit. */
  participants: string;
  permissionPop: PermissionPop | null;
  setPermissionPop: (pop: PermissionPop | null) => void;
  askForPermissions: () => void;
  showModal: boolean;
  closeModal: () => void;
}

/** One modal for all pop-ups of the visit home. */
export function HomeForGPPopups({ permissionPop, setPermissionPop, showModal, ...props }: HomeForGPPopupsProps) {
  const dispatch = useAppDispatch();
  const [displayTutorialPN, setDisplayTutorialPN] = useState(true);
  const due = useAppState((state) => duePopup(state, { displayTutorialPN, permissionPop, showModal }));
  const { calling, errorMessage } = useAppState((state) => state.videoMeeting);
  const logo = useAppState(clinicOf)?.logo;

  // The signature may have opened the programme, and then her journey starts there.
  useEffect(() => {
    if (due === 'signed') return () => void dispatch(loadPrograms(true));
  }, [due, dispatch]);

  const closePermissionPop = () => setPermissionPop(null);

  const bodies: Record<NonNullable<typeof due>, ReactNode> = {
    consent: <EnrolmentConsent />,
    update: (
      <MessageModalBody
        title={t('App new version description')}
        labelText={t('Upgrade Now')}
        onPress={tracked(events.CLICK_UPGRADE_NOW_ON_GP_HOME_PAGE, () => dispatch(promptOpenStore()))}
      />
    ),
    notifications: (
      <PopupCard
        picture={<BrandedImage logo={logo} />}
        text={t('Click “Allow” on the next screen')}
        buttons={[{ label: t('Got it'), onPress: () => askForNotifications(() => setDisplayTutorialPN(false)) }]}
      >
        <Illustration name="point_pop-up_notification.png" width={200} height={120} />
      </PopupCard>
    ),
    denied: (
      <PopupCard
        picture={<Illustration name="care_team.png" width={120} height={72} />}
        text={t(isAndroid() ? 'CameraAudioTutorialDescriptionAndroid' : 'CameraAudioTutorialDescription')}
        buttons={[{ label: t('Got it'), onPress: props.askForPermissions }]}
      />
    ),
    blocked: (
      <CameraPermissionBlocked
        setWatchTutorial={(watch) => watch && setPermissionPop('tutorial')}
        closeCameraTutorial={closePermissionPop}
      />
    ),
    tutorial: <CameraPermissionBlockedWatchTutorial closeCameraTutorial={closePermissionPop} />,
    'call clinic': <CallClinicDialog onClose={props.closeModal} />,
    error: <MessageModalBody {...errorMessage} onPress={() => dispatch(dismissErrorMessage())} />,
    waiting: (
      <VideoCallingComponent share={0.5} participants={props.participants} cancelCall={() => dispatch(cancelCall())} />
    ),
    rating: <AppRatingComponent />,
    signed: <ConsentSignedPopup logo={logo} />,
  };

  return (
    <HomeStateProvider>
      <SafeModal transparent animationType="fade" visible={due !== null} onRequestClose={ignore}>
        <SafeAreaView key={due} edges={['top', 'bottom']} style={[styles.backdrop, calling && styles.calling]}>
          {due && bodies[due]}
        </SafeAreaView>
      </SafeModal>
    </HomeStateProvider>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.backdrop },
  calling: { backgroundColor: '#49A1E2' },
});
