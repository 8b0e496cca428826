import type { MeetingModule } from './meetingTypes';
import { requireOptionalNativeModule } from './nativeModule';

const missing = async () => {
  throw new Error('This build carries no meeting service');
};

const absent: MeetingModule = {
  initZoomSDKWithToken: missing,
  joinMeeting: missing,
  setClinicName: missing,
  leaveMeeting: missing,
  resumeOngoingMeeting: missing,
  minimizeMeetingWindow: missing,
  switchVideo: missing,
  checkOverlayPermissionStatus: missing,
  requestOverlayPermission: missing,
  switchToSpeaker: missing,
};

const standIn: MeetingModule =
  process.env.EXPO_PUBLIC_ENVIRONMENT === 'development'
    ? require('./simulator/meeting').simulatedMeetingModule
    : absent;

/** The door to the meeting service. */
export const ZoomSDK = requireOptionalNativeModule<MeetingModule>('ZoomSDK') ?? standIn;
