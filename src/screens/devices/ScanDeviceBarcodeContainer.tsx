import { useNavigation, useRoute } from '@react-navigation/native';
import { paramsOf } from '#/app/navigation/patientRoute';
import { useAppDispatch, useAppState } from '#/app/useStore';
import { ScanBarcode } from '#/components/scanner/ScanBarcode';
import { onDeviceBarcodeRead } from '#/devices/deviceFormSlice';
import { switchVideo } from '#/screens/carePlan/videoMeetingSlice';

/** Reads a device's code into the form. */
export function ScanDeviceBarcodeContainer() {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const params = paramsOf<{ title: string }>(useRoute());
  const isMyVideoMutedByScanQR = useAppState((state) => state.videoMeeting.isMyVideoMutedByScanQR);
  return (
    <ScanBarcode
      subtitle="Scan the QR code"
      isMyVideoMutedByScanQR={isMyVideoMutedByScanQR}
      switchVideo={switchVideo}
      onBarCodeRead={(result, title) => dispatch(onDeviceBarcodeRead(result, title))}
      route={{ params }}
      navigation={navigation}
    />
  );
}
