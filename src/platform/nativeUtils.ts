import { Linking } from 'react-native';
import { ZoomSDK } from './meetingSdk';
import { isAndroid } from './os';
import { nativeRadios } from './phoneRadios';

/** A build may lack the native module. Each caller decides what to do without it. */
function requireRadios() {
  if (!nativeRadios) throw new Error('This build has no native module PhoneRadios');
  return nativeRadios;
}

const onAndroid = async <T>(call: () => Promise<T>, elsewhere: T) => (isAndroid() ? call() : elsewhere);
const onIos = async <T>(call: () => Promise<T>, elsewhere: T) => (isAndroid() ? elsewhere : call());

export const NativeUtils = {
  /** Opens the place where the successor app is to be had. */
  checkAndOpenHalvoraPlus: (storeUrl: string) => Linking.openURL(storeUrl),
  openAppStore: (link: string) => Linking.openURL(link),
  /** Older iPhones take an address with a blank for a file. */
  openPhoneDial: (number: string) => Linking.openURL(`tel:${number.replace(/\s/g, '')}`),
  /** Once it settles, a text message with a code raises the event that `watchSmsCode` reports. */
  startSmsRetriever: () => onAndroid(() => requireRadios().startSmsRetriever(), null),
  openGPSSetting: () => onAndroid(() => Linking.sendIntent('android.settings.LOCATION_SOURCE_SETTINGS'), null),
  canScheduleExactAlarms: () => onAndroid(() => requireRadios().canScheduleExactAlarms(), true),
  openAlarmsSettings: () => onAndroid(() => requireRadios().openAlarmsSettings(), null),

  // These may give nothing back, and refuse a wrong argument before they begin.
  joinMeeting: async (meetingNumber: string, password: string, displayName: string) =>
    ZoomSDK.joinMeeting(meetingNumber, password, displayName),
  initZoomSDKWithToken: async (token: string) => ZoomSDK.initZoomSDKWithToken(token),
  setClinicName: async (name: string) => ZoomSDK.setClinicName(name),
  leaveMeeting: async () => ZoomSDK.leaveMeeting(),
  resumeOngoingMeeting: async () => ZoomSDK.resumeOngoingMeeting(),
  minimizeMeetingWindow: () => onAndroid(() => ZoomSDK.minimizeMeetingWindow(), null),
  switchVideo: async () => ZoomSDK.switchVideo(),
  checkOverlayPermissionStatus: () => onAndroid(() => ZoomSDK.checkOverlayPermissionStatus(), null),
  requestOverlayPermission: () => onAndroid(() => ZoomSDK.requestOverlayPermission(), null),
  switchToSpeaker: () => onIos(() => ZoomSDK.switchToSpeaker(), null),
};
