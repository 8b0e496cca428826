import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';
import { t } from '#/i18n/translator';
import { Colors } from '../theme/theme';

/** The app's one sign of waiting, with a name for screen readers. */
export const Spinner = (props: ActivityIndicatorProps) => (
  <ActivityIndicator color={Colors.mainColor} aria-label={t('Loading')} {...props} />
);
