import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/translator';
import type { CameraProblem } from '#/platform/camera';
import { openAppSettings } from '#/platform/openAddress';
import { isBrowser } from '#/platform/os';
import { Text, TouchableOpacity } from '../Text';
import { useFontStyle } from '../theme/useFontStyle';

const WORDS: Record<CameraProblem, string> = {
  refused: 'Halvora isn’t allowed to use the camera',
  missing: 'The camera isn’t available',
};

/** Says, on a dark ground, why the camera shows nothing. */
export function CameraNotice({ problem }: { problem: CameraProblem }) {
  const { f16 } = useFontStyle();
  return (
    <View style={styles.notice}>
      <Text role="alert" style={[styles.text, f16]}>
        {t(WORDS[problem])}
      </Text>
      {problem === 'refused' && !isBrowser() && (
        <TouchableOpacity role="button" onPress={openAppSettings} style={styles.button}>
          <Text style={[styles.text, styles.link, f16]}>{t('Go to Settings')}</Text>
        </TouchableOpacity>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center', padding: 16 },
  text: { color: 'white', textAlign: 'center' },
  button: { minHeight: 44, justifyContent: 'center' },
  link: { fontWeight: 'bold', textDecorationLine: 'underline' },
});
