import { Image, StyleSheet } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_TRY_AGAIN_ON_INVALID_ENTER_POPUP, CLICK_TRY_AGAIN_ON_INVALID_QR_POPUP } from '#/analytics/events';
import sadFace from '#/assets/images/new_bp_work_flow/sadFace.png';
import { t } from '#/i18n/translator';
import { DimmedModal } from '../dialogs/DimmedModal';
import { PopupCard } from '../dialogs/PopupCard';
import { useFontStyle } from '../theme/useFontStyle';

const CONTENTS = {
  scan: {
    title: 'The device ID you scanned is invalid',
    text: 'Please double check and re-scan',
    event: CLICK_TRY_AGAIN_ON_INVALID_QR_POPUP,
  },
  entry: {
    title: 'The device ID you entered is invalid',
    text: 'Please double check and re-enter',
    event: CLICK_TRY_AGAIN_ON_INVALID_ENTER_POPUP,
  },
};

export type InvalidId = keyof typeof CONTENTS;

/** Only its button closes it. */
export function InvalidIdPopup({ invalid, onTryAgain }: { invalid: InvalidId; onTryAgain: () => void }) {
  const { f18 } = useFontStyle();
  const { title, text, event } = CONTENTS[invalid];
  const tryAgain = () => {
    track(event);
    onTryAgain();
  };
  return (
    <DimmedModal visible>
      <PopupCard
        picture={<Image source={sadFace} style={styles.face} />}
        title={t(title)}
        titleStyle={f18}
        text={t(text)}
        buttons={[{ label: t('Try again'), onPress: tryAgain }]}
      />
    </DimmedModal>
  );
}

const styles = StyleSheet.create({ face: { width: 72, height: 72 } });
