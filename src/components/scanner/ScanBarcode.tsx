import { useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { t } from '#/i18n/translator';
import { type CameraProblem, CodeCamera, type ReadResult } from '#/platform/camera';
import { FittedText } from '../FittedText';
import { Text } from '../Text';
import { useFontStyle } from '../theme/useFontStyle';
import { usePreview, useThrottle, useVideoHandBack, type VideoHandBack } from './hooks';
import { Viewfinder } from './Viewfinder';

interface ScanBarcodeProps extends VideoHandBack {
  onBarCodeRead: (result: ReadResult, routeTitle: string | undefined) => void;
  /** Text keys. */
  title?: string;
  subtitle?: string;
  titleStyle?: StyleProp<TextStyle>;
  subtitleStyle?: StyleProp<TextStyle>;
  /** No camera yet. */
  loading?: boolean;
  /** What the camera reads goes nowhere. */
  scanDisabled?: boolean;
  route?: { params?: { title?: string } };
  navigation: { goBack(): void };
}

/** Hands what the camera reads to its owner, who judges it. */
export function ScanBarcode(props: ScanBarcodeProps) {
  const { title, subtitle, titleStyle, subtitleStyle, loading, scanDisabled, route } = props;
  const { f22, f24 } = useFontStyle();
  const preview = usePreview(props.navigation);
  const [problem, setProblem] = useState<CameraProblem | null>(null);
  const mayAct = useThrottle(2000);
  useVideoHandBack(props);

  const read = (result: ReadResult) => {
    if (mayAct() && !scanDisabled) props.onBarCodeRead?.(result, route?.params?.title);
  };

  if (loading) {
    return <Viewfinder title={<Text style={[styles.title, f24]}>{t('Please wait')}</Text>} backgroundColor="black" />;
  }
  return (
    <View style={styles.screen}>
      {preview && <CodeCamera onRead={read} onProblem={setProblem} />}
      <Viewfinder
        problem={problem}
        title={title ? <Text style={[styles.title, f24, titleStyle]}>{t(title)}</Text> : null}
        subtitle={
          subtitle ? (
            <FittedText numberOfLines={3} font={f22} style={[styles.subtitle, subtitleStyle]}>
              {t(subtitle)}
            </FittedText>
          ) : null
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'black' },
  title: { color: 'white', fontWeight: 'bold', textAlign: 'center' },
  subtitle: { color: 'white', textAlign: 'center' },
});
