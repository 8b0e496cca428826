import { useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { logout } from '#/auth/authSlice';
import { ConfirmModalBody } from '#/components/dialogs/ConfirmModalBody';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { Text, TouchableOpacity } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { useAppDispatch } from '#/store/useStore';

interface LogoutButtonProps {
  textStyle?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  textContainerStyle?: StyleProp<ViewStyle>;
  /** Called before the patient is signed out. */
  onLogout?: () => void;
}

/** A row that signs the patient out, once they have confirmed it. */
export function LogoutButton({ textStyle, containerStyle, textContainerStyle, onLogout }: LogoutButtonProps) {
  const dispatch = useAppDispatch();
  const { f18 } = useFontStyle();
  const [isAsking, setIsAsking] = useState(false);

  const signOut = () => {
    onLogout?.();
    setIsAsking(false);
    void dispatch(logout());
  };

  return (
    <>
      <TouchableOpacity
        role="button"
        {...testTag('BTN_LOGOUT', t('Logout'))}
        style={containerStyle}
        onPress={() => setIsAsking(true)}
      >
        <View style={[styles.box, { minHeight: 2 * f18.lineHeight + 10 }, textContainerStyle]}>
          <Text style={[styles.label, f18, textStyle]}>{t('Logout')}</Text>
        </View>
      </TouchableOpacity>
      <DimmedModal visible={isAsking}>
        <ConfirmModalBody
          title={t('Confirm Logout')}
          description={t('Are you sure you want to logout?')}
          positiveLabel={t('Logout')}
          negativeLabel={t('Cancel')}
          onPositivePress={signOut}
          onNegativePress={() => setIsAsking(false)}
        />
      </DimmedModal>
    </>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'white' },
  label: { color: '#ff6464', fontWeight: '400' },
});
