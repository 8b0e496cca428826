import type { ReactNode } from 'react';
import { Dimensions, StyleSheet, View } from 'react-native';
import { t } from '#/i18n/translator';
import { PillButton } from '../buttons/PillButton';
import { Icon } from '../icons/Icon';
import { Text, TouchableOpacity } from '../Text';
import { DefaultStyles } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';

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
  const { f18, f20 } = useFontStyle();
  return (
    <View style={styles.card}>
      {title ? <Text style={[DefaultStyles.errorMessageTitleText, f20]}>{title}</Text> : null}
      <View style={styles.content}>
        {body ? body() : <Text style={[DefaultStyles.errorMessageDescription, f18]}>{description}</Text>}
      </View>
      <PillButton label={labelText || t('OK')} labelStyle={f20} disabled={disabled} onPress={onPress} />
      <TouchableOpacity
        role="button"
        aria-label={t('Close')}
        activeOpacity={1}
        hitSlop={16}
        onPress={onClose}
        style={styles.close}
      >
        <Icon name="close" size={24} color="#979797" />
      </TouchableOpacity>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    width: Dimensions.get('window').width - 60,
    borderRadius: 16,
    paddingTop: 44,
    paddingHorizontal: 24,
    paddingBottom: 24,
    backgroundColor: 'rgb(239,239,239)',
  },
  content: { alignSelf: 'stretch', marginTop: 12, marginBottom: 24 },
  close: { position: 'absolute', top: 12, right: 12 },
});
