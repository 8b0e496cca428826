/*
 * Counts down the running timers from the notifications state. The blood-sugar timer is drawn as a
 * ring with an icon and digits, while the blood-pressure one runs through the same `useCountdown`
 * hook without drawing anything. Each ticker picks one timer and mounts a component under the
 * timer's id, so a new timer gets a fresh countdown. The hook's callback dispatches that id back
 * to the store.
 */
import { StyleSheet } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useCountdown } from '#/components/useCountdown';
import { onTimerTick, onTimerTickBp, type TimerEntry } from '#/features/home/notificationsSlice';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { ProgressRing } from './ProgressRing';

/**
 * `ring` goes whole to `ProgressRing`; its colour also paints the icon and the digits.
 */
const FORMS = {
  LARGE: {
    ring: { size: 230, stroke: 8, color: Colors.mainColor, emptyColor: 'rgba(49,119,201,0.2)' },
    icon: 60,
    gap: 20,
    digits: { fontSize: 40, lineHeight: 50 },
  },
  SMALL: {
    ring: { size: 74, stroke: 4, color: '#FFFFFF', emptyColor: 'rgba(255,255,255,0.2)' },
    icon: 24,
    gap: 2,
    digits: { fontSize: 16, lineHeight: 22 },
  },
};

type Scale = keyof typeof FORMS;

/**
 * Cuts instead of rounding, so 59.7 seconds stays "59" and doesn't read "60".
 */
const twoDigits = (value: number) => String(Math.trunc(value)).padStart(2, '0');

interface CountdownProps {
  timer: TimerEntry;
  /**
   * In milliseconds, like the time left, since the ring shows the quotient of the two.
   */
  totalTime: number;
  scale: Scale;
}

function TimerCountdown({ timer, totalTime, scale }: CountdownProps) {
  const dispatch = useAppDispatch();
  const timeLeft = useCountdown(timer.expiresAt, () => dispatch(onTimerTick(timer.id)));
  const { ring, icon, gap, digits } = FORMS[scale];
  // With 5,025,000 milliseconds left these are 1.39, 23.75 and 45, so "01", "23" and "45".
  const [hours, minutes, seconds] = [timeLeft / 3_600_000, (timeLeft / 60_000) % 60, (timeLeft / 1000) % 60].map(
    twoDigits,
  );
  const withHours = scale === 'SMALL' ? [hours, minutes] : [hours, minutes, seconds];
  // That example reads "01:23:45" when large and "01:23" when small. Below one hour both forms
  // show minutes and seconds, so the small one then changes its units.
  const shown = hours === '00' ? [minutes, seconds] : withHours;
  return (
    <ProgressRing {...ring} filled={timeLeft / totalTime}>
      <Icon name="iconTimer_width-2" size={icon} color={ring.color} />
      <Text style={[styles.digits, digits, { marginTop: gap, color: ring.color }]}>{shown.join(':')}</Text>
    </ProgressRing>
  );
}

/** The running blood-sugar timer. */
export function TimerTicker({ scale }: { scale: Scale }) {
  const { timers, totalTime } = useAppState((state) => state.notifications);
  // Takes the first timer in the record; with none, nothing is drawn.
  const [timer] = Object.values(timers);
  return timer ? <TimerCountdown key={timer.id} timer={timer} totalTime={totalTime} scale={scale} /> : null;
}

/**
 * A component of its own, so that the hook runs just while there is a timer to watch.
 */
function RecheckTimerWatcher({ timer }: { timer: TimerEntry }) {
  const dispatch = useAppDispatch();
  useCountdown(timer.expiresAt, () => dispatch(onTimerTickBp(timer.id)));
  return null;
}

/** Watches over the running timer for the blood-pressure recheck; the patient doesn't see it. */
export function RecheckTimerTicker() {
  const [timer] = Object.values(useAppState((state) => state.notifications.timersBp));
  return timer ? <RecheckTimerWatcher key={timer.id} timer={timer} /> : null;
}

/**
 * Digits of equal width keep the text from shifting as it counts.
 */
const styles = StyleSheet.create({
  digits: { fontWeight: 'bold', fontVariant: ['tabular-nums'] },
});
