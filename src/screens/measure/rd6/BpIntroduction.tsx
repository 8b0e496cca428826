import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CoachMark, Triangle } from '#/components/hints/CoachMark';
import { TutorialPromptBubble } from '#/components/hints/TutorialPromptBubble';
import { TutorialTipBox } from '#/components/hints/TutorialTipBox';
import { t } from '#/i18n/translator';

const STEP_TIME = 3000;
const LAST_STEP = 4;

/**
 * The walk through the screen on first use: the question (0), then a bubble for each part of the screen. The last one
 * stays until the measurement is started.
 */
export function useBpIntroduction(paused: boolean) {
  const [step, setStep] = useState(0);
  useEffect(() => {
    if (paused || step === 0 || step >= LAST_STEP) return;
    const timer = setTimeout(() => setStep(step + 1), STEP_TIME);
    return () => clearTimeout(timer);
  }, [paused, step]);
  return { step, begin: () => setStep(1), end: () => setStep(LAST_STEP + 1) };
}

interface BpIntroductionProps {
  step: number;
  onBegin: () => void;
  /** The patient wants to find out alone. */
  onRefuse: () => void;
}

export function BpIntroduction({ step, onBegin, onRefuse }: BpIntroductionProps) {
  const { bottom } = useSafeAreaInsets();
  const low = { ...across, bottom: bottom + 16 };
  switch (step) {
    case 0:
      return (
        <View style={low}>
          <TutorialPromptBubble
            style={styles.bubble}
            content={t('BP_tutorial_1')}
            mainButtonTitle={t('Sure')}
            secondButtonTitle={t('Explore by myself')}
            onContinue={onBegin}
            onSkip={onRefuse}
          />
        </View>
      );
    case 1:
      return (
        <View style={low} pointerEvents="none">
          <TutorialPromptBubble style={styles.bubble} content={t('BP_tutorial_6')} notShowButtons />
        </View>
      );
    case 2:
      return (
        <View style={styles.high} pointerEvents="none">
          <TutorialTipBox style={styles.bubble} imageName="swipe_left" content={t('BP_tutorial_7')} />
          <Triangle points="down" />
        </View>
      );
    case 3:
      return (
        <View style={styles.underButtons} pointerEvents="none">
          {['BP_tutorial_8_1', 'BP_tutorial_8_2'].map((text) => (
            <View key={text} style={styles.half}>
              <Triangle points="up" />
              <TutorialPromptBubble style={[styles.bubble, styles.narrow]} content={t(text)} notShowButtons />
            </View>
          ))}
        </View>
      );
    case LAST_STEP:
      return <CoachMark text="BP_tutorial_9" bottom={bottom + 70} />;
    default:
      return null;
  }
}

const across = { position: 'absolute', left: 16, right: 16 } as const;

const styles = StyleSheet.create({
  high: { ...across, top: 84 },
  underButtons: { ...across, top: 68, flexDirection: 'row', gap: 12 },
  narrow: { paddingHorizontal: 10 },
  half: { flex: 1 },
  bubble: { borderRadius: 12 },
});
