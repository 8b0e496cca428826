import { requireOptionalNativeModule } from 'expo';

/** The door to the meeting service. Its answers arrive as device events. */
export interface MeetingModule {
  initZoomSDKWithToken(token: string): Promise<unknown>;
  joinMeeting(meetingNumber: string, password: string, displayName: string): Promise<unknown>;
  setClinicName(name: string): Promise<unknown>;
  leaveMeeting(): Promise<unknown>;
  resumeOngoingMeeting(): Promise<unknown>;
  minimizeMeetingWindow(): Promise<unknown>;
  switchVideo(): Promise<unknown>;
  checkOverlayPermissionStatus(): Promise<unknown>;
  requestOverlayPermission(): Promise<unknown>;
  switchToSpeaker(): Promise<unknown>;
}

const missing = async () => {
  throw new Error('This build carries no meeting service');
};

export const ZoomSDK: MeetingModule = requireOptionalNativeModule<MeetingModule>('ZoomSDK') ?? {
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
