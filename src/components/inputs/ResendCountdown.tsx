import { useEffect, useEffectEvent, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { t } from '#/i18n/translator';
import { Text } from '../Text';
import { Colors, DefaultStyles } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';
import { useIsAway } from '../useIsAway';

interface ResendCountdownProps {
  /** Milliseconds since the epoch. */
  expiresAt?: number | null;
  /** Called once, when the wait is over. */
  onTimeTick?: () => void;
  short?: boolean;
  style?: { container?: StyleProp<ViewStyle> };
}

const timeLeft = (expiresAt: number) => Math.max(expiresAt - Date.now(), 0);

const secondsShown = (expiresAt: unknown) =>
  typeof expiresAt === 'number' ? String(Math.floor(timeLeft(expiresAt) / 1000) % 60).padStart(2, '0') : '--';

/** Reads the clock on every display frame, so it is right again after a stay in the background. */
export function ResendCountdown({ expiresAt, onTimeTick, short, style }: ResendCountdownProps) {
  const counting = typeof expiresAt === 'number';
  const { f16 } = useFontStyle();
  const [shown, setShown] = useState(() => secondsShown(expiresAt));
  const isAway = useIsAway();

  const isOver = useEffectEvent(() => {
    setShown(secondsShown(expiresAt));
    const over = typeof expiresAt === 'number' && timeLeft(expiresAt) === 0;
    if (over) onTimeTick?.();
    return over;
  });

  useEffect(() => {
    // An iPhone knows no display frames behind other apps: it would do nothing else.
    if (!counting || isAway) return;
    const step = () => {
      if (!isOver()) frame = requestAnimationFrame(step);
    };
    let frame = requestAnimationFrame(step);
    return () => cancelAnimationFrame(frame);
  }, [counting, isAway]);

  const seconds = counting ? shown : '--';
  if (short) return <Text>{` (${seconds}s)`}</Text>;
  return (
    <View style={[styles.container, style?.container]}>
      <Text style={[DefaultStyles.text, f16, styles.text]}>{`${t('Resend after')} ${seconds} ${t('Seconds')}`}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  container: { alignItems: 'center' },
  text: { color: Colors.secondaryText, textAlign: 'center' },
});
