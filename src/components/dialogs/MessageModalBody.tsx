import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/translator';
import { DialogButton } from '../buttons/DialogButton';
import { Text } from '../Text';
import { DefaultStyles } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';
import { useDialogName } from './dialogName';

interface MessageModalBodyProps {
  title?: string;
  description?: string;
  hideButton?: boolean;
  labelText?: string;
  onPress?: () => void;
}

export function MessageModalBody({ title, description, hideButton, labelText, onPress }: MessageModalBodyProps) {
  const { f18, f20 } = useFontStyle();
  useDialogName(title || description);
  return (
    <View style={DefaultStyles.errorMessageModalContainer}>
      <View style={styles.texts}>
        <Text style={[DefaultStyles.errorMessageTitleText, f20]}>{title}</Text>
        <Text style={[DefaultStyles.errorMessageDescription, f18, styles.description]}>{description}</Text>
      </View>
      {!hideButton && <DialogButton label={labelText || t('OK')} onPress={onPress} style={styles.button} />}
    </View>
  );
}

const styles = StyleSheet.create({
  texts: { flexGrow: 1, justifyContent: 'center', paddingHorizontal: 16, paddingVertical: 20 },
  description: { marginTop: 10 },
  button: { width: '100%' },
});
