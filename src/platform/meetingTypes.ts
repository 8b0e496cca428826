/** The calls of the meeting service. What comes of them arrives as device events. */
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

/** Its events, by name. */
export interface MeetingEvents {
  /** 0 when the service is ready. */
  onZoomSDKInitializeResult: { errorCode: number };
  onMeetingStatusChanged: { meetingStatus: string | number };
  onLeaveMeetingBySelf: object;
  onVideoStatusChanged: { isMyVideoMuted: boolean };
  onAudioStatusChanged: { isMyAudioMuted: boolean };
  /** Where the sound goes. */
  onAudioTypeChanged: { portType: string };
  /** The permission to draw over other apps. */
  onOverlayPermissionStatus: { status: number };
}

export type MeetingStatus = MeetingEvents['onMeetingStatusChanged']['meetingStatus'];

export const isInMeeting = (status: MeetingStatus) => status === 'MEETING_STATUS_INMEETING' || status === 2;
/** Also while it connects or disconnects. */
export const isMeetingRunning = (status: MeetingStatus) => status !== 'MEETING_STATUS_IDLE' && status !== 0;
export const isMeetingEnding = (status: MeetingStatus) => status === 'MEETING_STATUS_DISCONNECTING' || status === 0;
