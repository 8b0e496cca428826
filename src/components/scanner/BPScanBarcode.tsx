import { useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { track, trackWithProperties } from '#/analytics/client';
import {
  CLICK_ADD_DEVICE_ON_ENTER_ID_PAGE,
  CLICK_SCANNING_ISSUE_ON_SCAN_QR_PAGE,
  EVENT_SCAN_QR_FAILED,
  EVENT_SCAN_QR_SUCCESS,
  PROPERTIES_QR_CONTENT,
} from '#/analytics/events';
import { t } from '#/i18n/translator';
import { type CameraProblem, CodeCamera, type ReadResult } from '#/platform/camera';
import { useLeadingEdge } from '../buttons/useLeadingEdge';
import { Icon } from '../icons/Icon';
import { useInput } from '../inputs/useInput';
import { Text, TouchableOpacity } from '../Text';
import { useFontStyle } from '../theme/useFontStyle';
import { DeviceIdEntry } from './DeviceIdEntry';
import { extractDeviceMacAddressFromBarcode, isDeviceId } from './deviceId';
import { usePreview, useThrottle, useVideoHandBack, type VideoHandBack } from './hooks';
import { type InvalidId, InvalidIdPopup } from './InvalidIdPopup';
import { Viewfinder } from './Viewfinder';

const HARD_TO_SCAN_AFTER = 3000;

interface BPScanBarcodeProps extends VideoHandBack {
  /** Text key of the way to manual entry. */
  subtitle?: string;
  titleStyle?: StyleProp<TextStyle>;
  subtitleStyle?: StyleProp<TextStyle>;
  /** No camera yet. */
  loading?: boolean;
  deviceModel?: string;
  addSelectedDevice: (deviceId: string) => void;
  navigation: { goBack(): void };
}

/** Finds a device's ID by its QR code or by hand and hands it on to be added. */
export function BPScanBarcode(props: BPScanBarcodeProps) {
  const { subtitle, titleStyle, subtitleStyle, loading, deviceModel } = props;
  const { f18 } = useFontStyle();
  const preview = usePreview(props.navigation);
  const [problem, setProblem] = useState<CameraProblem | null>(null);
  const handBackVideo = useVideoHandBack(props);
  const mayRead = useThrottle(2000);
  const mayAdd = useLeadingEdge(100);

  const [bluetoothMac, setBluetoothMac, latest] = useInput('');
  const [displayManualInput, setDisplayManualInput] = useState(false);
  const [scanTimeout, setScanTimeout] = useState(false);
  const [invalidBarCode, setInvalidBarCode] = useState(false);
  const [invalidInput, setInvalidInput] = useState(false);

  useEffect(() => {
    const timer = setTimeout(() => setScanTimeout(true), HARD_TO_SCAN_AFTER);
    return () => clearTimeout(timer);
  }, []);

  const add = (deviceId: string) => {
    if (mayAdd()) props.addSelectedDevice(deviceId.toUpperCase());
  };

  const read = ({ data }: ReadResult) => {
    if (!mayRead()) return;
    const content = { [PROPERTIES_QR_CONTENT]: data };
    let deviceId: string;
    try {
      deviceId = extractDeviceMacAddressFromBarcode(data);
    } catch {
      trackWithProperties(EVENT_SCAN_QR_FAILED, content);
      setInvalidBarCode(true);
      return;
    }
    trackWithProperties(EVENT_SCAN_QR_SUCCESS, content);
    add(deviceId);
  };

  const enterByHand = () => {
    track(CLICK_SCANNING_ISSUE_ON_SCAN_QR_PAGE);
    setDisplayManualInput(true);
    handBackVideo();
  };

  const addTyped = () => {
    track(CLICK_ADD_DEVICE_ON_ENTER_ID_PAGE);
    if (isDeviceId(latest())) add(latest());
  };

  const drawScanner = () => {
    const titleLook = [styles.text, f18, titleStyle];
    if (loading) return <Viewfinder title={<Text style={titleLook}>{t('Please wait')}</Text>} backgroundColor="#111" />;
    const scanningTips = scanTimeout
      ? 'Make sure there’re plenty of light and the QR code is in focus'
      : 'Scan QR code by framing it in the square below';
    return (
      <>
        {preview && <CodeCamera onRead={read} onProblem={setProblem} />}
        <Viewfinder
          problem={problem}
          title={
            <View style={styles.tips}>
              {scanTimeout && <Icon name="information-outline" size={14} color="white" style={styles.icon} />}
              <Text style={[titleLook, scanTimeout && styles.besideIcon]}>{t(scanningTips)}</Text>
            </View>
          }
          subtitle={
            <TouchableOpacity role="button" onPress={enterByHand}>
              <Text style={[styles.text, styles.link, f18, subtitleStyle]}>{t(subtitle)}</Text>
            </TouchableOpacity>
          }
        />
      </>
    );
  };

  const invalid: InvalidId | null = invalidBarCode ? 'scan' : invalidInput ? 'entry' : null;
  return (
    <View style={styles.screen}>
      {displayManualInput ? (
        <DeviceIdEntry
          deviceModel={deviceModel}
          value={bluetoothMac}
          onChange={setBluetoothMac}
          onInvalid={() => setInvalidInput(true)}
          onAdd={addTyped}
        />
      ) : (
        drawScanner()
      )}
      {invalid && (
        <InvalidIdPopup
          invalid={invalid}
          onTryAgain={() => (invalid === 'scan' ? setInvalidBarCode(false) : setInvalidInput(false))}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'black' },
  tips: { flexDirection: 'row', justifyContent: 'center' },
  icon: { marginTop: 5, marginRight: 6 },
  besideIcon: { textAlign: 'left' },
  text: { flexShrink: 1, color: 'white', textAlign: 'center' },
  link: { textDecorationLine: 'underline' },
});
