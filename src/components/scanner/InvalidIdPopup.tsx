import { Image, StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_TRY_AGAIN_ON_INVALID_ENTER_POPUP, CLICK_TRY_AGAIN_ON_INVALID_QR_POPUP } from '#/analytics/events';
import sadFace from '#/assets/images/new_bp_work_flow/sadFace.png';
import { t } from '#/i18n/translator';
import { PillButton } from '../buttons/PillButton';
import { SafeModal } from '../dialogs/SafeModal';
import { Text } from '../Text';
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
    <SafeModal visible transparent animationType="fade" onRequestClose={() => {}}>
      <View style={styles.backdrop}>
        <View style={styles.card}>
          <Image source={sadFace} style={styles.face} />
          <Text style={[styles.title, f18]}>{t(title)}</Text>
          <Text style={[styles.text, f18]}>{t(text)}</Text>
          <PillButton label={t('Try again')} labelStyle={f18} onPress={tryAgain} />
        </View>
      </View>
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0,0,0,0.5)' },
  card: { alignItems: 'center', width: 320, borderRadius: 16, padding: 24, backgroundColor: 'white' },
  face: { width: 72, height: 72, marginBottom: 16 },
  title: { color: '#363B3E', fontWeight: 'bold', textAlign: 'center' },
  text: { marginTop: 8, marginBottom: 20, color: '#6D7278', textAlign: 'center' },
});
