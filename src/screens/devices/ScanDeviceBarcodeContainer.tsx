/*
 * Connects the shared barcode scanner to the device form. A code that has been read is dispatched
 * to the form slice together with the title, and the slice decides what follows. The scanner also
 * gets the route's parameters, the navigation object and the state of the video visit.
 */
import { useNavigation, useRoute } from '@react-navigation/native';
import { ScanBarcode } from '#/components/scanner/ScanBarcode';
import { onDeviceBarcodeRead } from '#/devices/deviceFormSlice';
import { switchVideo } from '#/features/carePlan/videoMeetingSlice';
import { paramsOf } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';

/** Reads a device's code into the form. */
export function ScanDeviceBarcodeContainer() {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const params = paramsOf<'ScanDeviceBarcode'>(useRoute());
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
