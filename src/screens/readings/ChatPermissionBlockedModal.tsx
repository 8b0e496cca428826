import { Dimensions, StyleSheet, View } from 'react-native';
import { CustomButton } from '#/components/buttons/CustomButton';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

interface ChatPermissionBlockedModalProps {
  visible: boolean;
  onRequestClose: () => void;
}

/** Tells a patient whose clinic has ended the care relation whom to call instead. */
export function ChatPermissionBlockedModal({ visible, onRequestClose }: ChatPermissionBlockedModalProps) {
  const { f18, f20 } = useFontStyle();
  return (
    <SafeModal transparent animationType="fade" visible={visible} onRequestClose={onRequestClose}>
      <View style={styles.backdrop}>
        <View style={styles.card}>
          <View style={styles.picture}>
            <Icon name="icon_Chat_Frame_Blue" size={56} color={Colors.mainColor} />
          </View>
          <Text style={[styles.title, f20]}>{t('No Access to Chat')}</Text>
          <Text style={[styles.text, f18]}>{t('Device Support Contact')}</Text>
          <CustomButton
            title={t('Got it')}
            onPress={onRequestClose}
            buttonStyle={[styles.button, { height: 2 * f20.lineHeight }]}
            textStyle={[styles.label, f18]}
          />
        </View>
      </View>
    </SafeModal>
  );
}

const { width } = Dimensions.get('window');

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0,0,0,0.6)' },
  card: {
    alignItems: 'center',
    gap: 16,
    width: width - 40,
    minHeight: 170,
    padding: 20,
    borderRadius: 5,
    backgroundColor: 'white',
  },
  picture: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 100,
    height: 100,
    borderRadius: 50,
    backgroundColor: '#E3EEFA',
  },
  title: { color: '#2D3238', fontWeight: 'bold', textAlign: 'center' },
  text: { color: '#6B7178', textAlign: 'center' },
  button: { width: width - 120, borderWidth: 0, borderRadius: 100, backgroundColor: Colors.mainColor },
  label: { color: 'white', fontWeight: 'bold' },
});
