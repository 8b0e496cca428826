import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { IllustratedPopCard } from '#/components/dialogs/IllustratedPopCard';
import { IllustratedPopup } from '#/components/dialogs/IllustratedPopup';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { TutorialPromptBubble } from '#/components/hints/TutorialPromptBubble';
import { TutorialTipBox } from '#/components/hints/TutorialTipBox';
import { Colors } from '#/components/theme/theme';
import { t } from '#/i18n/translator';
import {
  dismissOnboarding,
  dismissOnboardingExercise,
  liveOnboardingTutorial,
} from '#/measurement/form/measureFormSlice';
import type { AppState } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { Stage } from './pointing';
import { SampleHome } from './SampleHome';
import { SampleTaskPopup } from './SampleTaskPopup';
import { sampleTaskInfo, type TourType } from './samples';
import { EXERCISE_STEPS, type Step, VITAL_STEPS } from './steps';

/** The page is seen by itself for so long. */
const OPENING_DELAY = 1000;
const DISMISSAL_DELAY = 300;

const ignore = () => {};

const Veiled = ({ children }: { children: ReactNode }) => <SafeAreaView style={styles.veil}>{children}</SafeAreaView>;

interface StepProps {
  type: TourType;
  onNext: () => void;
  onSkip: () => void;
}

function Explanation({ step, type, onNext, onSkip }: StepProps & { step: Step }) {
  const { shows, tip } = step;
  const content = t(step.text);
  const onTap = step.isTappable ? onNext : undefined;
  const bubble = tip ? (
    <TutorialTipBox content={content} imageName={tip.icon} onSkip={tip.skippable ? onSkip : undefined} />
  ) : (
    <TutorialPromptBubble content={content} onContinue={onNext} onSkip={onSkip} style={styles.bubble} />
  );
  return (
    <Stage aim={step.aim} bubble={bubble}>
      {shows === 'popup' ? (
        <Veiled>
          <View style={styles.wide}>
            <SampleTaskPopup taskInfo={sampleTaskInfo(type)} showCircle={step.showCircle} onStart={onTap} />
          </View>
        </Veiled>
      ) : (
        <SampleHome type={type} lit={shows} marks={step.marks} onPressTask={onTap} />
      )}
    </Stage>
  );
}

function Welcome({ onNext, onSkip }: Omit<StepProps, 'type'>) {
  const firstName = useAppState((state) => state.userProfile.firstName);
  return (
    <IllustratedPopup
      title={`${t('Hi')}, ${firstName ?? ''}`}
      secondTitle={t('We are your vital sign elves!')}
      description={t('on_boarding_start_description')}
      image="startImage.png"
      primaryButtonTitle={t('Start tutorial')}
      onPrimaryButton={onNext}
      secondButonTitle={t('Skip for now')}
      onSecondButton={onSkip}
    />
  );
}

const VITALS = {
  statuses: ['START_STATUS', ...Object.keys(VITAL_STEPS), 'END_STATUS'],
  steps: VITAL_STEPS,
  end: { text: 'on_boarding_end_description', image: 'startImage.png' },
  skip: { label: 'Yes, skip for now', image: 'skipImage.png' },
};

const EXERCISE: typeof VITALS = {
  statuses: [...Object.keys(EXERCISE_STEPS), 'END_STATUS'],
  steps: EXERCISE_STEPS,
  end: { text: 'exercise_on_boarding_end_description', image: 'illustration_celebration_man.png' },
  skip: { label: 'Skip for now', image: 'illustration_sad_man.png' },
};

function Tour({ type, onLeave }: { type: TourType; onLeave: () => void }) {
  const { statuses, steps, end, skip } = type === 'EXERCISE' ? EXERCISE : VITALS;
  const [position, setPosition] = useState(0);
  const [showSkip, setShowSkip] = useState(false);
  const [showModal, setShowModal] = useState(false);
  // A tapped notification may open another page over the tour.
  const isFocused = useIsFocused();
  const status = statuses[position];
  const moves = { onNext: () => setPosition(position + 1), onSkip: () => setShowSkip(true) };

  useEffect(() => {
    const timer = setTimeout(() => setShowModal(true), OPENING_DELAY);
    return () => clearTimeout(timer);
  }, []);

  function card() {
    if (showSkip) {
      return (
        <IllustratedPopup
          textAlignCenter
          title={t('Are you sure you want to skip the tutorial?')}
          description={t('on_boarding_skip_description')}
          image={skip.image}
          primaryButtonTitle={t('Continue Tutorial')}
          onPrimaryButton={() => setShowSkip(false)}
          secondButonTitle={t(skip.label)}
          onSecondButton={onLeave}
        />
      );
    }
    if (status === 'START_STATUS') return <Welcome {...moves} />;
    return (
      <IllustratedPopCard
        title={t('All Done!')}
        description={t(end.text)}
        image={end.image}
        primaryButtonTitle={t('Back to Homepage')}
        onEnd={onLeave}
        secondButonTitle={t('Watch again')}
        onWatchAgain={() => setPosition(0)}
      />
    );
  }

  return (
    <View style={styles.page}>
      <SampleHome type={type} />
      <SafeModal transparent animationType="fade" visible={showModal && isFocused} onRequestClose={ignore}>
        {status in steps && !showSkip ? (
          <Explanation key={status} step={steps[status]} type={type} {...moves} />
        ) : (
          <Veiled>{card()}</Veiled>
        )}
      </SafeModal>
    </View>
  );
}

const explainedVital = ({ measurements }: AppState) =>
  (['BG', 'BP', 'HS'] as const).find((type) => measurements.supportedVitalGroups.some(({ name }) => name === type)) ??
  'BG';

/** Shows how to read the home page, by one of the patient's own vitals. */
export function OnBoardingTutorialScreen() {
  const dispatch = useAppDispatch();
  useEffect(() => () => void setTimeout(() => dispatch(dismissOnboarding()), DISMISSAL_DELAY), [dispatch]);
  return <Tour type={useAppState(explainedVital)} onLeave={() => dispatch(liveOnboardingTutorial())} />;
}

export function ExerciseOnBoardingTutorialScreen() {
  const dispatch = useAppDispatch();
  return <Tour type="EXERCISE" onLeave={() => dispatch(dismissOnboardingExercise())} />;
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  veil: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.backdrop },
  wide: { flexShrink: 1, width: '100%', maxWidth: 480, paddingVertical: 8 },
  bubble: { padding: 14 },
});
