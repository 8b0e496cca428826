import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_MANUAL_ENTRY_ON_SELECT_METHOD_PAGE, CLICK_SCAN_QR_CODE_ON_SELECT_METHOD_PAGE } from '#/analytics/events';
import { navigate } from '#/app/navService';
import { Colors } from '#/app/theme';
import { useAppState } from '#/app/useStore';
import { CustomListRow } from '#/components/CustomListRow';
import { useLeadingEdge } from '#/components/scanner/hooks';
import { Text } from '#/components/Text';
import { TutorialTipBox } from '#/components/TutorialTipBox';
import { useFontStyle } from '#/components/useFontStyle';
import { titleOfModel } from '#/devices/userDevicesRegistry';
import { t } from '#/i18n/translator';
import { switchVideo } from '#/screens/carePlan/videoMeetingSlice';
import { ifCameraAllowed } from './cameraGate';
import { Triangle } from './DeviceParts';

const METHODS = [
  {
    key: 'scan-barcode',
    label: 'Scan QR Code',
    route: 'ScanDeviceBarcode',
    event: CLICK_SCAN_QR_CODE_ON_SELECT_METHOD_PAGE,
  },
  {
    key: 'manual-entry',
    label: 'Manual Entry',
    route: 'DeviceForm',
    event: CLICK_MANUAL_ENTRY_ON_SELECT_METHOD_PAGE,
  },
];

export function SelectAddDeviceMethodContainer() {
  const model = useAppState((state) => state.deviceForm.model);
  const isMyVideoMuted = useAppState((state) => state.videoMeeting.isMyVideoMuted);
  const showAddDeviceIntroduction = useAppState((state) => state.appOnboarding.showAddDeviceIntroduction);
  const { f18 } = useFontStyle();
  const maySwitch = useLeadingEdge(1000);

  const choose = ({ key, route, event }: (typeof METHODS)[number]) => {
    track(event);
    // A running video visit lets go of the camera.
    if (key === 'scan-barcode' && !isMyVideoMuted && maySwitch()) switchVideo();
    void ifCameraAllowed(() => navigate({ routeName: route, params: { title: titleOfModel(model ?? '') } }));
  };

  return (
    <View style={styles.page}>
      {METHODS.map((method) => (
        <CustomListRow key={method.key} containerStyle={styles.row} onPress={() => choose(method)}>
          <Text style={[styles.label, f18]}>{t(method.label)}</Text>
        </CustomListRow>
      ))}
      {showAddDeviceIntroduction && (
        <View pointerEvents="none" style={styles.coachMark}>
          <Triangle points="up" />
          <TutorialTipBox imageName="point_up" content={t('Add_device_5')} style={styles.tip} />
        </View>
      )}
    </View>
  );
}

const ROW_HEIGHT = 64;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  row: { minHeight: ROW_HEIGHT },
  label: { flex: 1, paddingLeft: 20, color: '#363B3E', textAlign: 'center' },
  coachMark: { position: 'absolute', top: ROW_HEIGHT, alignSelf: 'center', width: 250 },
  tip: { borderRadius: 12 },
});
