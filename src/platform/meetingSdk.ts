import { requireOptionalNativeModule } from 'expo';
import type { ComponentType } from 'react';
import type { MeetingModule } from './meetingTypes';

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

/** The real service opens a window of its own; the simulated one needs a place above the app. */
export const MeetingWindow: ComponentType =
  process.env.EXPO_PUBLIC_ENVIRONMENT === 'development'
    ? require('./simulator/MeetingWindow').MeetingWindow
    : () => null;
