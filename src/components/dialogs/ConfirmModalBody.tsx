import { type ComponentType, isValidElement, type ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { DialogButton, SEPARATOR } from '../buttons/DialogButton';
import { Text } from '../Text';
import { DefaultStyles } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';
import { SystemDialog } from './SystemDialog';

interface ConfirmModalBodyProps {
  title?: string;
  description?: string;
  /** More content under the description. */
  BodyComponent?: ComponentType | ReactElement;
  negativeLabel?: string;
  positiveLabel?: string;
  onNegativePress?: () => void;
  onPositivePress?: () => void;
  /** One button above the other. */
  vertical?: boolean;
}

export function ConfirmModalBody(props: ConfirmModalBodyProps) {
  const { title, description, BodyComponent, vertical } = props;
  const { f18, f20 } = useFontStyle();
  const stacked = vertical && { minHeight: f20.lineHeight + 20 };
  const place = vertical ? stacked : styles.half;
  return (
    <SystemDialog
      buttons={
        <View style={!vertical && styles.row}>
          <DialogButton label={props.negativeLabel} onPress={props.onNegativePress} style={place} />
          {!vertical && <View style={styles.divider} />}
          <DialogButton bold label={props.positiveLabel} onPress={props.onPositivePress} style={place} />
        </View>
      }
    >
      {title ? (
        <Text role="heading" style={[DefaultStyles.errorMessageTitleText, f20]}>
          {title}
        </Text>
      ) : null}
      {description ? (
        <Text
          role={title ? undefined : 'heading'}
          style={[DefaultStyles.errorMessageDescription, f18, title ? styles.underTitle : null]}
        >
          {description}
        </Text>
      ) : null}
      {typeof BodyComponent === 'function' && <BodyComponent />}
      {isValidElement(BodyComponent) && BodyComponent}
    </SystemDialog>
  );
}

const styles = StyleSheet.create({
  underTitle: { marginTop: 10 },
  row: { flexDirection: 'row' },
  half: { flex: 1 },
  divider: { width: SEPARATOR.width, backgroundColor: SEPARATOR.color },
});
