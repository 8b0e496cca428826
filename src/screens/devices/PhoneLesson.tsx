/*
 * Draws a small phone on which a looping animation shows a panel sliding in, a hand appearing and
 * a switch or button turning on. One animated value runs from 0 to 1 for each round, and the
 * moving parts derive their position, colour or opacity from it, so they can't drift apart. The
 * swipe lessons show a single round button on a shaded panel, while the toggle lesson shows one or
 * two switches on a panel that stays in place. The loop runs while useIsSeen reports true.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useIsSeen } from '#/components/dialogs/useIsSeen';
import { Icon } from '#/components/icons/Icon';
import { Colors } from '#/components/theme/theme';

const LESSON_TIME = 3600;
/**
 * Sets the size of the drawn screen and also how far a hidden panel is moved away, so the panel
 * starts exactly outside the edge, where the screen's overflow setting cuts it off.
 */
const SCREEN = { width: 132, height: 208 };
const SWITCH_ON = '#34A853';

type Lesson = 'swipeDown' | 'swipeUp' | 'toggle';

interface PhoneLessonProps {
  lesson: Lesson;
  /** What is switched on. */
  icon: string;
  /** A second switch, turned on after the first. */
  secondIcon?: string;
}

/** Plays again and again how something is switched on in the phone's own settings. */
export function PhoneLesson({ lesson, icon, secondIcon }: PhoneLessonProps) {
  // Created once by the initializer function and kept for the component's life. A new value at
  // each render would detach the running loop from the styles.
  const [time] = useState(() => new Animated.Value(0));
  const isSeen = useIsSeen();
  useEffect(() => {
    // No loop starts while the lesson isn't seen. When isSeen turns false, the cleanup of the
    // previous run has already stopped the old one.
    if (!isSeen) return;
    // Colours change as well, which the phone's own driver can't do.
    const play = Animated.loop(Animated.timing(time, { toValue: 1, duration: LESSON_TIME, useNativeDriver: false }));
    play.start();
    return () => play.stop();
  }, [time, isSeen]);

  /** From one value to the other while that part of the lesson runs. */
  const during = <T extends number | string>(start: number, end: number, from: T, to: T) =>
    time.interpolate({ inputRange: [0, start, end, 1], outputRange: [from, from, to, to] as number[] });

  // The panel's vertical offset before it slides in: -208 puts it above the screen, 208 below. For
  // toggle it goes from 0 to 0, so the panel doesn't move.
  const hidden = { swipeDown: -SCREEN.height, swipeUp: SCREEN.height, toggle: 0 }[lesson];
  // Holds the hidden offset until 0.1, then slides to 0 by 0.4. For swipeDown the offset at 0.25,
  // halfway through, is -104.
  const panel = { transform: [{ translateY: during(0.1, 0.4, hidden, 0) }] };
  // The start plus 0.08 must not pass 1, because the input range of an interpolation may not
  // decrease. The starts in use, 0.6 and 0.78, end at 0.68 and 0.86.
  const turning = (start: number, color: string) => ({
    backgroundColor: during(start, start + 0.08, '#9AA3AD', color),
  });
  // The knob travels 18 because the track is 42 wide, with a padding of 3 on both sides and a knob
  // of 18: 42 - 6 - 18 = 18. A change to one of these sizes needs a new distance here.
  const switchOf = (name: string, start: number) => (
    <View style={styles.row}>
      <Icon name={name} size={26} color={Colors.mainColor} />
      <Animated.View style={[styles.track, turning(start, SWITCH_ON)]}>
        <Animated.View style={[styles.knob, { transform: [{ translateX: during(start, start + 0.08, 0, 18) }] }]} />
      </Animated.View>
    </View>
  );
  // The hand fades in from 0.42 to 0.5 and moves up by 24 from 0.5 to 0.6, so it arrives just as
  // the first switch or the button begins to turn. In the toggle lesson it stands further to the
  // right, over the switches.
  return (
    <View style={styles.phone}>
      <View style={styles.screen}>
        <Animated.View style={[styles.panel, lesson !== 'toggle' && styles.shade, panel]}>
          {lesson === 'toggle' ? (
            <View style={styles.rows}>
              {switchOf(icon, 0.6)}
              {secondIcon && switchOf(secondIcon, 0.78)}
            </View>
          ) : (
            <Animated.View style={[styles.disc, turning(0.6, Colors.mainColor)]}>
              <Icon name={icon} size={30} color="white" />
            </Animated.View>
          )}
        </Animated.View>
        <Animated.View
          style={[
            styles.hand,
            lesson === 'toggle' && styles.handAtSwitch,
            { opacity: during(0.42, 0.5, 0, 1), transform: [{ translateY: during(0.5, 0.6, 24, 0) }] },
          ]}
        >
          <Icon name="icontap" size={34} color={Colors.text} />
        </Animated.View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  phone: { alignSelf: 'center', padding: 8, borderRadius: 22, backgroundColor: Colors.text },
  screen: { ...SCREEN, overflow: 'hidden', borderRadius: 15, backgroundColor: Colors.tint },
  panel: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  shade: { backgroundColor: 'rgba(43,49,56,0.55)' },
  disc: { alignItems: 'center', justifyContent: 'center', width: 56, height: 56, borderRadius: 28 },
  rows: { gap: 8 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    width: 116,
    padding: 10,
    borderRadius: 10,
    backgroundColor: 'white',
  },
  track: { width: 42, height: 24, padding: 3, borderRadius: 12 },
  knob: { width: 18, height: 18, borderRadius: 9, backgroundColor: 'white' },
  hand: { position: 'absolute', top: 112, left: 58 },
  handAtSwitch: { left: 84 },
});
