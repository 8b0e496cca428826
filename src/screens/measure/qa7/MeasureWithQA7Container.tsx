import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { track, tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { ConfirmModalBody } from '#/components/dialogs/ConfirmModalBody';
import { MessageModalBody } from '#/components/dialogs/MessageModalBody';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { SpinnerModalBody } from '#/components/dialogs/SpinnerModalBody';
import { AutoDisappear } from '#/components/hints/AutoDisappear';
import { TutorialPromptBubble } from '#/components/hints/TutorialPromptBubble';
import { Colors } from '#/components/theme/theme';
import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import * as qa7 from '#/devices/sessions/qa7/measureWithQA7Slice';
import { LINK_FAILED, type MeterMessage } from '#/devices/sessions/qa7/qa7State';
import { cancelBGIntroduction } from '#/features/onboarding/appOnboardingSlice';
import { t } from '#/i18n/translator';
import type { ScreenProps } from '#/navigation/screenProps';
import { isMeetingRunning } from '#/platform/meetingTypes';
import { NativeUtils } from '#/platform/nativeUtils';
import { isAndroid } from '#/platform/os';
import { useKeepAwake } from '#/platform/phone';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { useDeviceSession } from '../shared/useDeviceSession';
import { ANALYZING, CONNECTING, QA7Steps, stepOf } from './QA7Steps';
import { TutorialVideoPlayer, tutorialVideoUrlOf } from './TutorialVideoPlayer';

/** Offers the tour to who measures for the first time. */
function Introduction() {
  const dispatch = useAppDispatch();
  const [bubble, setBubble] = useState<'offer' | 'answer' | null>('offer');
  if (bubble === 'offer') {
    return (
      <TutorialPromptBubble
        content={t('BG_tutorial_1')}
        mainButtonTitle={t('Sure')}
        secondButtonTitle={t('Explore by myself')}
        style={styles.bubble}
        onContinue={() => setBubble('answer')}
        onSkip={() => dispatch(cancelBGIntroduction())}
      />
    );
  }
  return (
    bubble && (
      <AutoDisappear disappearTime={3000} disappear={() => setBubble(null)}>
        <TutorialPromptBubble notShowButtons content={t('BG_tutorial_2')} style={styles.bubble} />
      </AutoDisappear>
    )
  );
}

/** The meter speaks through the line that a visit's sound takes; that sound goes back to the loudspeaker. */
const VisitBlock = ({ onLeave }: { onLeave: () => void }) => (
  <AutoDisappear disappearTime={1000} disappear={() => void NativeUtils.switchToSpeaker().catch(() => {})}>
    <MessageModalBody
      description={t('Can not make blood glucose measurements during the video meeting or phone call')}
      onPress={onLeave}
    />
  </AutoDisappear>
);

function MeterError({ message: { title, description, errorCode } }: { message: MeterMessage }) {
  const dispatch = useAppDispatch();
  const dismiss = () => dispatch(qa7.dismissErrorMessage());
  if (errorCode !== LINK_FAILED) return <MessageModalBody title={title} description={description} onPress={dismiss} />;
  const explain = () => {
    dismiss();
    qa7.goToFAQs();
  };
  return (
    <ConfirmModalBody
      vertical
      title={title}
      description={description}
      negativeLabel={t('How to handle this issue')}
      positiveLabel={t('OK')}
      onNegativePress={tracked(events.CLICK_HOW_TO_HANDLE_ON_BG_MEASURE_PAGE, explain)}
      onPositivePress={tracked(events.CLICK_OK_ON_BG_MEASURE_PAGE, dismiss)}
    />
  );
}

/** A blood sugar with the meter that hangs on the phone's audio jack. */
export function MeasureWithQA7Container({ navigation }: ScreenProps<'MeasureWithQA7'>) {
  useKeepAwake('MeasureWithQA7');
  const dispatch = useAppDispatch();
  const isOnTop = useIsFocused();
  const session = useDeviceSession((state) => state.measureWithQA7, qa7);
  const showBGIntroduction = useAppState((state) => state.appOnboarding.showBGIntroduction);
  const videoUrl = useAppState(tutorialVideoUrlOf);
  const [isBlocked, setBlocked] = useState(useAppState((state) => isMeetingRunning(state.videoMeeting.meetingStatus)));
  const isFirstTap = useLeadingEdge(1000);

  const showVideo = useEffectEvent(() => {
    if (!isFirstTap()) return;
    track(events.CLICK_TUTORIAL_VIDEO_ON_BG_MEASURE_PAGE);
    if (isAndroid()) DeviceSdkBridge.QA7Module.showVideoPlayer(videoUrl);
    else dispatch(qa7.showMeasurementTutorialVideo());
  });
  useEffect(() => navigation.setParams({ handleTutorialVideo: () => showVideo() }), [navigation]);

  const leave = () => {
    setBlocked(false);
    navigation.goBack();
  };
  const step = stepOf(session);
  const popup = () => {
    if (isBlocked) return <VisitBlock onLeave={leave} />;
    if (session.errorMessage) return <MeterError message={session.errorMessage} />;
    if (step === CONNECTING) return <SpinnerModalBody text={t('connecting')} />;
    return step === ANALYZING && <SpinnerModalBody text={t('Analyzing blood sample')} />;
  };
  const body = popup();
  const showsVideo = session.displayMeasurementTutorialVideo;

  return (
    <SafeAreaView edges={['bottom']} style={styles.page}>
      <QA7Steps session={session}>{showBGIntroduction && <Introduction />}</QA7Steps>
      <SafeModal
        transparent
        animationType="fade"
        visible={Boolean(body) && isOnTop && !showsVideo}
        onRequestClose={() => {}}
      >
        <View style={[styles.layer, (isBlocked || session.errorMessage) && styles.dim]}>{body}</View>
      </SafeModal>
      {showsVideo && isOnTop && <TutorialVideoPlayer onFinish={() => dispatch(qa7.closeMeasurementTutorialVideo())} />}
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden', backgroundColor: 'white' },
  bubble: { borderRadius: 16 },
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  dim: { backgroundColor: Colors.backdrop },
});
