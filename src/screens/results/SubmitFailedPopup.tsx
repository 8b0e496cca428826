import { Image, StyleSheet } from 'react-native';
import sadFace from '#/assets/images/new_bp_work_flow/sadFace.png';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

interface SubmitFailedPopupProps {
  retrySubmit: () => void;
  /** Leaves the reading in the upload buffer. */
  dismissPopup: () => void;
}

export function SubmitFailedPopup({ retrySubmit, dismissPopup }: SubmitFailedPopupProps) {
  const { f18 } = useFontStyle();
  return (
    <PopupCard
      picture={<Image source={sadFace} style={styles.face} />}
      title={t('Looks there is an issue of submitting your data, please try again')}
      titleStyle={f18}
      buttons={[
        { label: t('Try again'), onPress: retrySubmit },
        { label: t('Submit later'), labelStyle: styles.later, onPress: dismissPopup },
      ]}
    />
  );
}

const styles = StyleSheet.create({ face: { width: 64, height: 64 }, later: { textDecorationLine: 'underline' } });
