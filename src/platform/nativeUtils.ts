import { Linking } from 'react-native';
import { ZoomSDK } from './meetingSdk';
import { requireOptionalNativeModule } from './nativeModule';
import { isAndroid } from './os';

/** The app's own native module. Builds without it get by with what the framework offers. */
interface UtilitiesModule {
  /** Opens the successor app, or else the place where it is to be had. */
  checkAndOpenHalvoraPlus(storeUrl: string): Promise<unknown>;
  openAppStore(link: string): Promise<unknown>;
  openPhoneDial(number: string): Promise<unknown>;
  startSmsRetriever(): Promise<unknown>;
  openGPSSetting(): Promise<unknown>;
  canScheduleExactAlarms(): Promise<boolean>;
  openAlarmsSettings(): Promise<unknown>;
}

const standIn: UtilitiesModule = {
  checkAndOpenHalvoraPlus: (storeUrl) => Linking.openURL(storeUrl),
  openAppStore: (link) => Linking.openURL(link),
  openPhoneDial: (number) => Linking.openURL(`tel:${number}`),
  startSmsRetriever: async () => null,
  openGPSSetting: () => Linking.sendIntent('android.settings.LOCATION_SOURCE_SETTINGS'),
  canScheduleExactAlarms: async () => true,
  openAlarmsSettings: () => Linking.openSettings(),
};

const utilities = requireOptionalNativeModule<UtilitiesModule>('HalvoraUtilities') ?? standIn;

const onAndroid = async <T>(call: () => Promise<T>, elsewhere: T) => (isAndroid() ? call() : elsewhere);
const onIos = async <T>(call: () => Promise<T>, elsewhere: T) => (isAndroid() ? elsewhere : call());

export const NativeUtils = {
  checkAndOpenHalvoraPlus: (storeUrl: string) => utilities.checkAndOpenHalvoraPlus(storeUrl),
  openAppStore: (link: string) => utilities.openAppStore(link),
  openPhoneDial: (number: string) => utilities.openPhoneDial(number),
  /** From now on a text message with a code raises the event that `watchSmsCode` reports. */
  startSmsRetriever: () => onAndroid(() => utilities.startSmsRetriever(), null),
  openGPSSetting: () => onAndroid(() => utilities.openGPSSetting(), null),
  canScheduleExactAlarms: () => onAndroid(() => utilities.canScheduleExactAlarms(), true),
  openAlarmsSettings: () => onAndroid(() => utilities.openAlarmsSettings(), null),

  joinMeeting: (meetingNumber: string, password: string, displayName: string) =>
    ZoomSDK.joinMeeting(meetingNumber, password, displayName),
  initZoomSDKWithToken: (token: string) => ZoomSDK.initZoomSDKWithToken(token),
  setClinicName: (name: string) => ZoomSDK.setClinicName(name),
  leaveMeeting: () => ZoomSDK.leaveMeeting(),
  resumeOngoingMeeting: () => ZoomSDK.resumeOngoingMeeting(),
  minimizeMeetingWindow: () => onAndroid(() => ZoomSDK.minimizeMeetingWindow(), null),
  switchVideo: () => ZoomSDK.switchVideo(),
  checkOverlayPermissionStatus: () => onAndroid(() => ZoomSDK.checkOverlayPermissionStatus(), null),
  requestOverlayPermission: () => onAndroid(() => ZoomSDK.requestOverlayPermission(), null),
  switchToSpeaker: () => onIos(() => ZoomSDK.switchToSpeaker(), null),
};
