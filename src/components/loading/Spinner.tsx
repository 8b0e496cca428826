import { ActivityIndicator, type ActivityIndicatorProps, StyleSheet } from 'react-native';
import { t } from '#/i18n/translator';
import { Colors } from '../theme/theme';

/** The app's one sign of waiting, with a name for screen readers. */
export const Spinner = ({ style, ...props }: ActivityIndicatorProps) => (
  <ActivityIndicator color={Colors.mainColor} aria-label={t('Loading')} style={[styles.untouched, style]} {...props} />
);

const styles = StyleSheet.create({
  // A browser loses a tap whose target goes before the finger has left.
  untouched: { pointerEvents: 'none' },
});
