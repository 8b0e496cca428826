/*
 * Offers two ways of adding the chosen model, scanning its code or typing its details. Both rows
 * run through the same handler, which tracks the choice, switches the visit's video if the scanner
 * needs the camera, and leaves the navigation to ifCameraAllowed as a callback. The model comes
 * from the form in the store and supplies the title of the next page.
 */
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_MANUAL_ENTRY_ON_SELECT_METHOD_PAGE, CLICK_SCAN_QR_CODE_ON_SELECT_METHOD_PAGE } from '#/analytics/events';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { CustomListRow } from '#/components/CustomListRow';
import { CoachMark } from '#/components/hints/CoachMark';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { titleOfModel } from '#/devices/userDevicesRegistry';
import { switchVideo } from '#/features/carePlan/videoMeetingSlice';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import { useAppState } from '#/store/useStore';
import { ifCameraAllowed } from './cameraGate';

/**
 * The constant assertion keeps keys and routes as literal types, so the comparison with
 * scan-barcode and the route name given to navigate are checked by the compiler. The first entry
 * is the row that the coach mark is placed under.
 */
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
] as const;

export function SelectAddDeviceMethodContainer() {
  const model = useAppState((state) => state.deviceForm.model);
  const isMyVideoMuted = useAppState((state) => state.videoMeeting.isMyVideoMuted);
  const showAddDeviceIntroduction = useAppState((state) => state.appOnboarding.showAddDeviceIntroduction);
  const { f18 } = useFontStyle();
  const maySwitch = useLeadingEdge(1000);

  // The order of the conditions matters: maySwitch is asked last, so a manual entry or a video
  // that is already muted doesn't use up its interval of 1000.
  const choose = ({ key, route, event }: (typeof METHODS)[number]) => {
    track(event);
    // A running video visit lets go of the camera.
    if (key === 'scan-barcode' && !isMyVideoMuted && maySwitch()) switchVideo();
    void ifCameraAllowed(() => navigate({ routeName: route, params: { title: titleOfModel(model ?? '') } }));
  };

  return (
    <View style={styles.page}>
      {METHODS.map((method) => (
        <CustomListRow key={method.key} once containerStyle={styles.row} onPress={() => choose(method)}>
          <Text style={[styles.label, f18]}>{t(method.label)}</Text>
        </CustomListRow>
      ))}
      {showAddDeviceIntroduction && <CoachMark text="Add_device_5" points="up" top={ROW_HEIGHT} />}
    </View>
  );
}

/**
 * Shared by the rows' minimum height and the coach mark's offset, which keeps the mark just below
 * the first row. It is declared after the component, which works because it is read at render
 * time, when the module has finished loading.
 */
const ROW_HEIGHT = 64;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  row: { minHeight: ROW_HEIGHT },
  label: { flex: 1, paddingLeft: 20, color: Colors.title, textAlign: 'center' },
});
