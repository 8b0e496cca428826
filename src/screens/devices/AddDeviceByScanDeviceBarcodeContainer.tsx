import { useNavigation } from '@react-navigation/native';
import { BPScanBarcode } from '#/components/scanner/BPScanBarcode';
import { addSelectedDevice } from '#/devices/addDeviceSlice';
import { switchVideo } from '#/features/carePlan/videoMeetingSlice';
import { useAppDispatch, useAppState } from '#/store/useStore';

/** Adds the device by its code, scanned or typed. */
export function AddDeviceByScanDeviceBarcodeContainer() {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const deviceModel = useAppState((state) => state.addDevice.deviceModel);
  const isMyVideoMutedByScanQR = useAppState((state) => state.videoMeeting.isMyVideoMutedByScanQR);
  return (
    <BPScanBarcode
      subtitle="Having trouble scanning?"
      deviceModel={deviceModel}
      isMyVideoMutedByScanQR={isMyVideoMutedByScanQR}
      switchVideo={switchVideo}
      addSelectedDevice={(bluetoothMac) => dispatch(addSelectedDevice(bluetoothMac))}
      navigation={navigation}
    />
  );
}
