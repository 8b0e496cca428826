import { Fragment, type ReactNode, useEffect, useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import type { MeasureWithQA7State } from '#/devices/sessions/qa7/qa7State';
import { t } from '#/i18n/translator';
import { Advice } from '#/screens/devices/DeviceParts';
import { NextStep } from '../shared/AidCard';
import { StillPicture } from '../shared/MovingPicture';
import { ApplyBlood, InsertMeter, InsertStrip } from './jackPictures';

export const CONNECTING = 1;
export const ANALYZING = 4;

/** From 0, without a meter, to 4: each step takes the ones before it. */
export function stepOf({ deviceInserted, connected, stripInserted, bloodDetected }: MeasureWithQA7State) {
  const missing = [deviceInserted, connected, stripInserted, bloodDetected].indexOf(false);
  return missing < 0 ? ANALYZING : missing;
}

/** What the patient does: the meter, the strip, the blood. */
const TASKS = [
  { Drawing: InsertMeter, title: 'Insert Blood Glucose Meter', text: 'Ensure that' },
  { Drawing: InsertStrip, title: 'Insert Test Strip', text: 'If test strip' },
  { Drawing: ApplyBlood, title: 'Obtain Blood Sample', text: 'With the blood drop' },
];

function StepIndicator({ done }: { done: number }) {
  const { f18 } = useFontStyle();
  return (
    <View
      accessible
      role="progressbar"
      aria-label={t('Blood Sugar')}
      aria-valuemin={0}
      aria-valuemax={3}
      aria-valuenow={done}
      style={styles.indicator}
    >
      {TASKS.map(({ title }, index) => (
        <Fragment key={title}>
          {index > 0 && <View style={[styles.line, index <= done && styles.done]} />}
          <View style={[styles.circle, index <= done && styles.reached, index < done && styles.done]}>
            {index < done ? (
              <Icon name="iconcheck" size={22} color="white" />
            ) : (
              <Text style={[styles.number, f18, index === done && styles.current]}>{index + 1}</Text>
            )}
          </View>
        </Fragment>
      ))}
    </View>
  );
}

const SLIDE_TIME = 350;

/** Comes in from the right (1), from the left (-1), or is simply there (0). */
function SlideIn({ side, children }: { side: number; children: ReactNode }) {
  const { width } = useWindowDimensions();
  const [translateX] = useState(() => new Animated.Value(side * width));
  useEffect(() => {
    const slide = Animated.timing(translateX, { toValue: 0, duration: SLIDE_TIME, useNativeDriver: false });
    slide.start();
    return () => slide.stop();
  }, [translateX]);
  return <Animated.View style={{ transform: [{ translateX }] }}>{children}</Animated.View>;
}

/** Whether the picture and the instruction slide, when the step before was another. */
function slidesOf(step: number, before: number) {
  if (step <= CONNECTING) return { picture: false, footer: step < before && before !== CONNECTING };
  const isNext = step === before + 1;
  return step === ANALYZING ? { picture: false, footer: !isNext } : { picture: true, footer: isNext };
}

const FOOTER_HEIGHT = 150;

/** Where the patient stands, and what to do next. `children` float over the instruction. */
export function QA7Steps({ session, children }: { session: MeasureWithQA7State; children: ReactNode }) {
  const { timeOut, errorMessage } = session;
  const { width, height } = useWindowDimensions();
  const isCramped = useIsCramped();
  const step = stepOf(session);
  const [move, setMove] = useState({ step, before: step });
  if (move.step !== step) setMove({ step, before: move.step });

  const done = timeOut ? 0 : Math.max(0, step - 1);
  const { Drawing, title, text } = TASKS[Math.min(done, TASKS.length - 1)];
  const slides = slidesOf(move.step, move.before);
  const side = timeOut || errorMessage ? 0 : Math.sign(move.step - move.before);
  const isWaiting = (step === CONNECTING || step === ANALYZING) && !errorMessage;

  return (
    <>
      <StepIndicator done={done} />
      <View style={[styles.picture, isWaiting && styles.faint]}>
        <SlideIn key={step} side={slides.picture ? side : 0}>
          <View style={styles.frame}>
            <StillPicture Drawing={Drawing} size={Math.min(width - 80, (isCramped ? 0.3 : 0.38) * height)} />
          </View>
        </SlideIn>
      </View>
      <View style={styles.footer}>
        <SlideIn key={step} side={slides.footer ? side : 0}>
          {done === TASKS.length ? (
            <View style={styles.notice}>
              <Advice flush text="Do not pull out" />
            </View>
          ) : (
            <NextStep title={timeOut ? 'Re-insert Blood Glucose Meter' : title} text={text} />
          )}
        </SlideIn>
      </View>
      <View style={[styles.floating, { bottom: isCramped ? 20 : FOOTER_HEIGHT }]}>{children}</View>
    </>
  );
}

const styles = StyleSheet.create({
  indicator: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 48, paddingVertical: 20 },
  line: { flex: 1, height: 2, backgroundColor: Colors.faint },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 40,
    height: 40,
    borderWidth: 2,
    borderRadius: 20,
    borderColor: Colors.faint,
  },
  reached: { borderColor: Colors.mainColor },
  done: { backgroundColor: Colors.mainColor },
  number: { color: Colors.secondaryText },
  current: { color: Colors.mainText, fontWeight: 'bold' },
  picture: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  frame: { overflow: 'hidden', borderRadius: 16 },
  faint: { opacity: 0.33 },
  footer: { justifyContent: 'center', minHeight: FOOTER_HEIGHT },
  floating: { position: 'absolute', left: 20, right: 20 },
  notice: { padding: 20 },
});
