import { StyleSheet, View } from 'react-native';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { Icon } from '#/components/icons/Icon';
import { Colors } from '#/components/theme/theme';
import { t } from '#/i18n/translator';

interface ChatPermissionBlockedModalProps {
  visible: boolean;
  onRequestClose: () => void;
}

/** Tells a patient whose clinic has ended the care relation whom to call instead. */
export function ChatPermissionBlockedModal({ visible, onRequestClose }: ChatPermissionBlockedModalProps) {
  return (
    <DimmedModal visible={visible} onRequestClose={onRequestClose}>
      <PopupCard
        picture={
          <View style={styles.picture}>
            <Icon name="icon_Chat_Frame_Blue" size={56} color={Colors.mainColor} />
          </View>
        }
        title={t('No Access to Chat')}
        text={t('Device Support Contact')}
        buttons={[{ label: t('Got it'), onPress: onRequestClose }]}
      />
    </DimmedModal>
  );
}

const styles = StyleSheet.create({
  picture: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 100,
    height: 100,
    borderRadius: 50,
    backgroundColor: Colors.tint,
  },
});
