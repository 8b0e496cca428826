import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { track, tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { IllustratedPopup } from '#/components/dialogs/IllustratedPopup';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { ProcessCard } from '#/components/dialogs/ProcessCard';
import { ScrollingContent } from '#/components/layout/ScrollingContent';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { connectHealthPlatform } from '#/features/exercise/connectHealthPlatform';
import { stepGoalSelector } from '#/features/exercise/exerciseSelectors';
import { enableExerciseNotification, openExerciseTrackingTutorial } from '#/features/exercise/exerciseSlice';
import { activateExerciseFeature, submitStepsGoal } from '#/features/exercise/walkingGoal';
import { fillMarkers } from '#/i18n/markers';
import { t } from '#/i18n/translator';
import { dismissOnboardingExercise } from '#/measurement/form/measureFormSlice';
import { isAndroid } from '#/platform/os';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { WalkingGoalStepCard } from './GoalEditor';

type Status =
  | 'START_STATUS'
  | 'STEP_INFORMED_CONSENT'
  | 'STEP_1'
  | 'STEP_1_SUCCESS'
  | 'STEP_1_FAILED'
  | 'STEP_2'
  | 'STEP_3_SUCCESS';

const SUCCESS_TIME = 3000;
const PICTURE = { width: 150, height: 100 };

const withPlatform = (text: string) => fillMarkers(text, { xxx: isAndroid() ? 'Google Fit' : 'Apple Health' });

function ExerciseConsentCard({ onAccept, onNotNow }: { onAccept: () => void; onNotNow: () => void }) {
  const { f16 } = useFontStyle();
  return (
    <PopupCard
      title={t('Informed consent')}
      buttons={[
        { label: t('Accept'), onPress: onAccept },
        { label: t('Not now'), onPress: onNotNow },
      ]}
    >
      <ScrollingContent style={styles.consent} contentContainerStyle={styles.consentContent}>
        <Text style={[styles.consentText, f16]}>{t('Exercise informed consent doc')}</Text>
      </ScrollingContent>
    </PopupCard>
  );
}

const ConnectCard = ({ onConnect, onClose }: { onConnect: () => void; onClose: () => void }) => (
  <ProcessCard
    title={t('Step 1')}
    secondTitle={withPlatform(t('Connect xxx'))}
    {...(isAndroid()
      ? {
          image: 'Google_Fit.png',
          description: withPlatform(t('Halvora will only access your xxx to track walking data')),
        }
      : {
          image: 'Apple_Health_Prompt.png',
          imageStyle: { width: 204, height: 148 },
          description: t('Turn on Steps and then tap Allow on the upper right corner'),
        })}
    primaryButtonTitle={t('Connect')}
    onPrimaryButton={onConnect}
    onClose={onClose}
  />
);

interface ExerciseEnrollmentProps {
  startStep?: Status;
  skipTutorial?: boolean;
  /** The wizard has ended, in whatever way. */
  onCompleteSetup?: () => void;
}

/** Switches exercise tracking on, one card at a time: consent, the health platform, a goal. */
export function ExerciseEnrollmentPopup(props: ExerciseEnrollmentProps) {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const goal = useAppState(stepGoalSelector);
  const isWriting = useAppState((state) => state.exercise.editingPrograms);
  const [status, setStatus] = useState(props.startStep ?? 'STEP_INFORMED_CONSENT');
  const [postponing, setPostponing] = useState<'question' | 'reminder' | null>(null);

  const end = () => {
    dispatch(dismissOnboardingExercise(false));
    props.onCompleteSetup?.();
  };
  const finish = () => {
    end();
    // By then the patient may be reading a message, or answering a reading's questions.
    if (!props.skipTutorial && navigation.isFocused()) dispatch(openExerciseTrackingTutorial());
  };

  const postpone = () => setPostponing('question');
  const close = tracked(events.CLICK_CLOSE_ON_EXERCISE_ENROLLMENT, postpone);
  const connect = async () => {
    if (!(await connectHealthPlatform())) return setStatus('STEP_1_FAILED');
    setStatus('STEP_1_SUCCESS');
    setTimeout(() => setStatus('STEP_2'), SUCCESS_TIME);
  };
  const activate = async (stepsPerDay: number) => {
    track(events.CLICK_SUBMIT_GOAL_ON_EXERCISE_ENROLLMENT);
    dispatch(submitStepsGoal(stepsPerDay));
    dispatch(enableExerciseNotification(false));
    if (!(await dispatch(activateExerciseFeature(true)))) return;
    track(events.EVENT_ACTIVATE_EXERCISE_FEATURE);
    setPostponing(null);
    setStatus('STEP_3_SUCCESS');
    // Also when a more urgent pop-up has taken the wizard's place by then: it must not be offered again.
    setTimeout(finish, SUCCESS_TIME);
  };

  if (postponing === 'question') {
    return (
      <IllustratedPopup
        textAlignCenter
        title={t('Are you sure you want to activate the feature later?')}
        description={t('You can always disable the exercise function at any time')}
        image="illustration_sad_man.png"
        imageStyle={PICTURE}
        primaryButtonTitle={t('Activate Now')}
        onPrimaryButton={tracked(events.CLICK_ACTIVATE_NOW_ON_EXERCISE_ENROLLMENT, () => setPostponing(null))}
        secondButonTitle={t('Activate it later')}
        onSecondButton={tracked(events.CLICK_ACTIVATE_LATER_ON_EXERCISE_ENROLLMENT, () => setPostponing('reminder'))}
      />
    );
  }
  if (postponing === 'reminder') {
    return (
      <ProcessCard
        title={t('Done!')}
        image="illustration_QuitOnboarding_2.png"
        imageStyle={{ width: 254, height: 132 }}
        description={t('You can activate it at any time by going to your')}
        primaryButtonTitle={t('Got it')}
        onPrimaryButton={tracked(events.CLICK_GOT_IT_ON_EXERCISE_ENROLLMENT, end)}
      />
    );
  }
  switch (status) {
    case 'START_STATUS':
      return (
        <IllustratedPopup
          key={status}
          title={t('Regular physical activity helps improve your overall health')}
          description={t('We will help you to track walking steps, set goals and share progress with your care team')}
          image="illustration_walking_man.png"
          imageStyle={PICTURE}
          primaryButtonTitle={t('Activate')}
          onPrimaryButton={tracked(events.CLICK_ACTIVATE_ON_EXERCISE_ENROLLMENT, () =>
            setStatus('STEP_INFORMED_CONSENT'),
          )}
          secondButonTitle={t('Skip for now')}
          onSecondButton={tracked(events.CLICK_SKIP_FOR_NOW_ON_EXERCISE_ENROLLMENT, postpone)}
        />
      );
    case 'STEP_INFORMED_CONSENT':
      return (
        <ExerciseConsentCard
          onAccept={tracked(events.CLICK_ACCEPT_CONSENT_ON_EXERCISE_ENROLLMENT, () => setStatus('STEP_1'))}
          onNotNow={tracked(events.CLICK_NOT_NOW_ON_EXERCISE_ENROLLMENT, postpone)}
        />
      );
    case 'STEP_1':
      return <ConnectCard onConnect={tracked(events.CLICK_CONNECT_ON_EXERCISE_ENROLLMENT, connect)} onClose={close} />;
    case 'STEP_1_SUCCESS':
      return (
        <ProcessCard
          processSuccess
          title={t('Congrats!')}
          description={t(
            isAndroid() ? 'You’ve successfully connected Google Fit!' : 'You’ve successfully connected Apple Health!',
          )}
        />
      );
    case 'STEP_1_FAILED':
      return (
        <ProcessCard
          title={withPlatform(t('We failed to access xxx data'))}
          image="illustration_bell.png"
          description={withPlatform(t('Please note that you can only use exercise function by accessing xxx data'))}
          primaryButtonTitle={t('Got it')}
          onPrimaryButton={tracked(events.CLICK_GOT_IT_ON_EXERCISE_ENROLLMENT_CONNECT_FAILED, end)}
          onClose={postpone}
        />
      );
    case 'STEP_2':
      return (
        <WalkingGoalStepCard
          currentValue={goal}
          busy={isWriting}
          submitExerciseGoal={activate}
          discardExerciseGoal={() => !isWriting && close()}
        />
      );
    case 'STEP_3_SUCCESS':
      return (
        <ProcessCard
          processSuccess
          title={t('You are all set!')}
          description={t('Now, we’ll show you how to use the exercise feature!')}
        />
      );
  }
}

/** The home page's offer. */
export const ExerciseIntroPopup = () => <ExerciseEnrollmentPopup startStep="START_STATUS" />;

const styles = StyleSheet.create({
  consent: { height: 292, borderWidth: 1, borderRadius: 6, borderColor: Colors.divider },
  consentContent: { padding: 12 },
  consentText: { color: Colors.bodyText },
});
