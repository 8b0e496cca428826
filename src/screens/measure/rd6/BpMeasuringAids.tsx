import { useEffect, useRef } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { t } from '#/i18n/translator';
import { MeasurementTips, type Tip } from '../shared/MeasurementTips';
import { MovingPicture, moving, still } from '../shared/MovingPicture';
import { StepTutorial, type TutorialStep } from '../shared/StepTutorial';
import { type CarouselHandle, TutorialCarousel } from '../shared/TutorialCarousel';
import * as arm from './armPictures';
import * as tip from './tipPictures';

const TIPS: Tip[] = [
  {
    picture: still(tip.EmptyBladder),
    title: 'Go to bathroom',
    text: 'A full bladder can increase your blood pressure readings',
  },
  {
    picture: still(tip.FeetFlat),
    title: 'Leg Uncrossed, Feet Flat',
    text: 'Keep legs uncrossed, back supported and feet flat on the floor while measuring',
  },
  {
    picture: still(tip.NothingBefore),
    text: 'Avoid food, caffeine, tobacco and alcohol 30 minutes before measurement',
  },
  { picture: still(tip.NotRightAfterWaking), text: 'Avoid measuring blood pressure right after you wake up' },
  {
    picture: still(tip.RestFiveMinutes),
    title: 'Rest For 5 Minutes',
    text: 'Avoid talking & moving while taking your measurement',
  },
];

const STEPS: TutorialStep[] = [
  {
    text: 'Fully insert the tube all the way into the port on the left side of the device',
    scene: arm.insertTube,
  },
  {
    text: 'Remove any clothing on your left arm before measuring Make sure your arm is resting on a flat surface',
    scene: arm.rollUpSleeve,
  },
  { text: 'Make sure that the tube is pointing towards your fingers', scene: arm.tubeToFingers },
  { text: 'Make sure the cuff is 1/2 inch(about 2 fingers) above the elbow bend', scene: arm.aboveElbow },
  { text: 'Allow 2 fingers to fit underneath the cuff', scene: arm.twoFingersUnderCuff },
  { text: 'Place your arm on a supportive surface at heart level', scene: arm.atHeartLevel },
].map(({ text, scene }, index) => ({
  title: `Step ${index + 1}`,
  text,
  picture: moving(scene),
  sound: `Tutorial_Step_${index + 1}`,
}));

const CUFF_STEPS = [
  { text: 'Roll up your sleeve and secure the cuff', scene: arm.secureCuff },
  { text: 'Tube extends down to fingers', scene: arm.tubeToFingers },
  { text: 'Allow 2 fingers to fit underneath the cuff', scene: arm.twoFingersUnderCuff },
];

interface AidProps {
  onClose: () => void;
  onStartMeasurement: () => void;
}

export const BpMeasurementTips = (props: AidProps) => <MeasurementTips {...props} tips={TIPS} autoScroll />;

export const BpMeasurementTutorial = (props: AidProps & { playMusic: boolean }) => (
  <StepTutorial {...props} steps={STEPS} autoScroll />
);

const HINT_TIME = 1000;
/** What the page takes besides the picture and six lines: those of the step's words and of the button. */
const AROUND_STEP = 260;
const SMALLEST_PICTURE = 110;

/** How to put the cuff on. It moves there and back once, to show that there is more to swipe to. */
export function BpCuffSteps({ autoScroll }: { autoScroll: boolean }) {
  const { width, height } = useWindowDimensions();
  const { f18, f20 } = useFontStyle();
  const font = useIsCramped() ? f18 : f20;
  const carousel = useRef<CarouselHandle>(null);

  useEffect(() => {
    const there = setTimeout(() => carousel.current?.setScrollToIndex(1), HINT_TIME);
    const back = setTimeout(() => carousel.current?.setScrollToIndex(0), 2 * HINT_TIME);
    return () => {
      clearTimeout(there);
      clearTimeout(back);
    };
  }, []);

  const containerWidth = Math.min(width, height);
  const itemWidth = Math.round(0.8 * containerWidth);
  const pictureSize = Math.min(itemWidth - 50, Math.max(SMALLEST_PICTURE, height - AROUND_STEP - 6 * font.lineHeight));
  const slides = CUFF_STEPS.map(({ text, scene }) => ({
    render: () => (
      <View style={styles.step}>
        <View style={styles.picture}>
          <MovingPicture scene={scene} size={pictureSize} />
        </View>
        <Text style={[styles.text, font]}>{t(text)}</Text>
      </View>
    ),
  }));
  return (
    <TutorialCarousel
      ref={carousel}
      data={slides}
      itemHeight={pictureSize}
      itemWeight={itemWidth}
      containerWidth={containerWidth}
      autoScroll={autoScroll}
    />
  );
}

const styles = StyleSheet.create({
  step: { alignItems: 'center', gap: 8 },
  picture: { overflow: 'hidden', borderRadius: 16 },
  text: { color: Colors.text, textAlign: 'center' },
});
