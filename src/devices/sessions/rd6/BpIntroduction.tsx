import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { TutorialPromptBubble } from '#/components/TutorialPromptBubble';
import { TutorialTipBox } from '#/components/TutorialTipBox';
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

const Arrow = ({ up, left }: { up?: boolean; left: `${number}%` }) => (
  <View style={[styles.arrow, up ? styles.up : styles.down, { left }]} />
);

interface BpIntroductionProps {
  step: number;
  onBegin: () => void;
  /** The patient wants to find out alone. */
  onRefuse: () => void;
}

export function BpIntroduction({ step, onBegin, onRefuse }: BpIntroductionProps) {
  switch (step) {
    case 0:
      return (
        <View style={styles.low}>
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
        <View style={styles.low} pointerEvents="none">
          <TutorialPromptBubble style={styles.bubble} content={t('BP_tutorial_6')} notShowButtons />
        </View>
      );
    case 2:
      return (
        <View style={styles.high} pointerEvents="none">
          <TutorialTipBox style={styles.bubble} imageName="swipe_left" content={t('BP_tutorial_7')} />
          <Arrow left="50%" />
        </View>
      );
    case 3:
      return (
        <View style={styles.underButtons} pointerEvents="none">
          {['BP_tutorial_8_1', 'BP_tutorial_8_2'].map((text) => (
            <View key={text} style={styles.half}>
              <Arrow up left="50%" />
              <TutorialPromptBubble style={styles.bubble} content={t(text)} notShowButtons />
            </View>
          ))}
        </View>
      );
    case LAST_STEP:
      return (
        <View style={styles.aboveStart} pointerEvents="none">
          <TutorialTipBox style={styles.bubble} imageName="point_down" content={t('BP_tutorial_9')} />
          <Arrow left="50%" />
        </View>
      );
    default:
      return null;
  }
}

const across = { position: 'absolute', left: 16, right: 16 } as const;

const styles = StyleSheet.create({
  low: { ...across, bottom: 24 },
  high: { ...across, top: 84 },
  underButtons: { ...across, top: 68, flexDirection: 'row', gap: 12 },
  aboveStart: { ...across, bottom: 104 },
  half: { flex: 1 },
  bubble: { borderRadius: 12 },
  arrow: {
    width: 0,
    height: 0,
    marginLeft: -10,
    borderLeftWidth: 10,
    borderRightWidth: 10,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
  up: { borderBottomWidth: 10, borderBottomColor: '#222222' },
  down: { borderTopWidth: 10, borderTopColor: '#222222' },
});
