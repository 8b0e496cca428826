import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import {
  CLICK_NO_OPTION_ON_PHONE_CALL_ALERT_DIALOG,
  CLICK_YES_OPTION_ON_PHONE_CALL_ALERT_DIALOG,
} from '#/analytics/events';
import { ConfirmModalBody } from '#/components/dialogs/ConfirmModalBody';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { t } from '#/i18n/translator';
import { NativeUtils } from '#/platform/nativeUtils';
import { phoneText } from './profileTexts';

function Question({ number }: { number: string }) {
  const { f18 } = useFontStyle();
  const gap = useIsCramped() ? '\n' : ' ';
  const text = `${t('Call')}${gap}${phoneText([{ number }])}`;
  return (
    <View style={styles.question}>
      <Icon name="iconcall" size={18} color={Colors.text} />
      <Text role="heading" style={[styles.text, f18]}>
        {text}
      </Text>
    </View>
  );
}

interface PhoneCallAlertProps {
  visible: boolean;
  /** As it is dialled. */
  number: string;
  onClose(): void;
}

/** Asks before the dialler opens. */
export function PhoneCallAlert({ visible, number, onClose }: PhoneCallAlertProps) {
  const call = () => {
    onClose();
    NativeUtils.openPhoneDial(number).catch((error) => console.warn('dialler', error));
    track(CLICK_YES_OPTION_ON_PHONE_CALL_ALERT_DIALOG);
  };
  const decline = () => {
    onClose();
    track(CLICK_NO_OPTION_ON_PHONE_CALL_ALERT_DIALOG);
  };
  return (
    <DimmedModal visible={visible}>
      <ConfirmModalBody
        vertical
        BodyComponent={<Question number={number} />}
        negativeLabel={t('No')}
        positiveLabel={t('Yes')}
        onNegativePress={decline}
        onPositivePress={call}
      />
    </DimmedModal>
  );
}

const styles = StyleSheet.create({
  question: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flexShrink: 1, color: Colors.text },
});
