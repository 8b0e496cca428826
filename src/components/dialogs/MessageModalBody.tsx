import { StyleSheet } from 'react-native';
import { t } from '#/i18n/translator';
import { DialogButton } from '../buttons/DialogButton';
import { Text } from '../Text';
import { DefaultStyles } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';
import { SystemDialog } from './SystemDialog';

interface MessageModalBodyProps {
  title?: string;
  description?: string;
  hideButton?: boolean;
  labelText?: string;
  onPress?: () => void;
}

export function MessageModalBody({ title, description, hideButton, labelText, onPress }: MessageModalBodyProps) {
  const { f18, f20 } = useFontStyle();
  return (
    <SystemDialog buttons={!hideButton && <DialogButton label={labelText || t('OK')} onPress={onPress} />}>
      <Text role={title ? 'heading' : undefined} style={[DefaultStyles.errorMessageTitleText, f20]}>
        {title}
      </Text>
      <Text
        role={title ? undefined : 'heading'}
        style={[DefaultStyles.errorMessageDescription, f18, styles.description]}
      >
        {description}
      </Text>
    </SystemDialog>
  );
}

const styles = StyleSheet.create({
  description: { marginTop: 10 },
});
