import { type ReactNode, useEffect, useState } from 'react';
import { SOUNDS } from '#/assets/sounds';
import { t } from '#/i18n/translator';
import { playSound } from '#/platform/sound';
import { AidCard, ClosingSlide, SlidePicture, SlideTexts } from './AidCard';

/** The texts are keys for the translator; the one of the sound gives the name of the active language's recording. */
export interface TutorialStep {
  title: string;
  text: string;
  picture: (size: number) => ReactNode;
  sound: string;
}

interface StepTutorialProps {
  steps: TutorialStep[];
  autoScroll: boolean;
  /** Off during a video visit. */
  playMusic: boolean;
  onClose: () => void;
  onStartMeasurement: () => void;
}

const STEP_TIME = 20_000;
const VOLUME = 0.3;

/** Leads through the preparations, each of them also spoken. */
export function StepTutorial({ steps, autoScroll, playMusic, onClose, onStartMeasurement }: StepTutorialProps) {
  const [index, setIndex] = useState(0);
  const [soundOn, setSoundOn] = useState(true);
  const sound = playMusic && soundOn ? steps[index]?.sound : undefined;

  useEffect(() => {
    const recording = sound && SOUNDS[t(sound)];
    if (recording) return playSound(recording, VOLUME);
  }, [sound]);

  const slides = steps.map(({ title, text, picture }) => ({
    render: () => (
      <>
        <SlideTexts title={title} text={text} />
        <SlidePicture picture={picture} />
      </>
    ),
  }));
  const closing = {
    render: () => <ClosingSlide title="Great Job" text="You’ve finished the tutorial" onStart={onStartMeasurement} />,
  };
  const speaker = {
    icon: soundOn ? 'volume-high' : 'volume-off',
    label: t('Sound'),
    onPress: () => setSoundOn(!soundOn),
  };
  return (
    <AidCard
      title={t('Prepared For Measurement')}
      right={playMusic ? speaker : undefined}
      data={[...slides, closing]}
      skipTitle={t('Skip Tutorial')}
      onClose={onClose}
      onChangeSlide={setIndex}
      autoScroll={autoScroll}
      autoScrollInterval={STEP_TIME}
    />
  );
}
