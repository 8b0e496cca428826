import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { t } from '#/i18n/translator';
import { Text } from '../Text';
import { Colors, DefaultStyles } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';
import { useCountdown } from '../useCountdown';

interface ResendCountdownProps {
  /** Milliseconds since the epoch. */
  expiresAt?: number | null;
  /** Called once, when the wait is over. */
  onTimeTick?: () => void;
  short?: boolean;
  style?: { container?: StyleProp<ViewStyle> };
}

export function ResendCountdown({ expiresAt, onTimeTick, short, style }: ResendCountdownProps) {
  const { f16 } = useFontStyle();
  const left = useCountdown(expiresAt, onTimeTick);
  const seconds = typeof expiresAt === 'number' ? String((left / 1000) % 60).padStart(2, '0') : '--';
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
