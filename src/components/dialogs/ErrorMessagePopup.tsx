import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/translator';
import { Colors } from '../theme/theme';
import { PopupCard } from './PopupCard';

interface ErrorMessagePopupProps {
  title?: string;
  description?: string;
  /** Draws the content in place of the description. */
  body?: () => ReactNode;
  labelText?: string;
  disabled?: boolean;
  onPress?: () => void;
  onClose?: () => void;
}

export function ErrorMessagePopup(props: ErrorMessagePopupProps) {
  const { title, description, body, labelText, disabled, onPress, onClose } = props;
  return (
    <PopupCard
      title={title}
      text={body ? undefined : description}
      buttons={[{ label: labelText || t('OK'), size: 'f20', disabled, onPress }]}
      onClose={() => onClose?.()}
      style={styles.card}
    >
      {body && <View style={styles.body}>{body()}</View>}
    </PopupCard>
  );
}

const styles = StyleSheet.create({
  card: { backgroundColor: Colors.popupGrey },
  body: { alignSelf: 'stretch' },
});
