/*
 * Shows the step of the scale tour that fits the status, which the parent owns and this component
 * moves forward. Accepting the first bubble sets 1 and starts a timer that later sets 2, where the
 * coach mark waits for a device to be found.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { CoachMark } from '#/components/hints/CoachMark';
import { TutorialPromptBubble } from '#/components/hints/TutorialPromptBubble';
import { t } from '#/i18n/translator';

const POINTER_AFTER = 2000;

interface ScaleIntroductionProps {
  /** 0 asks, 1 instructs, 2 points to the button, 3 is done. */
  status: number;
  /**
   * The function form matters to the timer, which fires long after the render that started it and
   * must see the status of that moment.
   */
  setStatus: (next: number | ((status: number) => number)) => void;
  deviceFound: boolean;
  onSkip: () => void;
}

/** Walks a patient through their first weighing. */
export function ScaleIntroduction({ status, setStatus, deviceFound, onSkip }: ScaleIntroductionProps) {
  // Held in a ref so that the cleanup can cancel it on unmount, whichever step is showing. Before
  // the tour begins it is undefined, which clearTimeout ignores.
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const begin = () => {
    setStatus(1);
    // Moves on just from 1. If the parent has set 3 in the meantime, the late timer leaves it at 3
    // instead of bringing the tour back.
    timer.current = setTimeout(() => setStatus((present) => (present === 1 ? 2 : present)), POINTER_AFTER);
  };

  if (status === 0) {
    return (
      <TutorialPromptBubble
        style={styles.bubble}
        content={t('HS_tutorial_1')}
        mainButtonTitle={t('Sure')}
        onContinue={begin}
        secondButtonTitle={t('Explore by myself')}
        onSkip={onSkip}
      />
    );
  }
  if (status === 1) return <TutorialPromptBubble notShowButtons style={styles.bubble} content={t('HS_tutorial_2')} />;
  if (status !== 2 || !deviceFound) return null;
  return <CoachMark text="HS_tutorial_4" bottom={92} />;
}

const styles = StyleSheet.create({
  bubble: { position: 'absolute', left: 20, right: 20, bottom: 96, borderRadius: 12 },
});
