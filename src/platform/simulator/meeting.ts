/*
 * Plays the meeting service as a chain of phases in which each phase plans the next. Calls of the
 * module and the window's buttons change one shared meeting object, which watchers follow to draw
 * it, while the app hears of it through raised events. The scene sets the delay and the fault, and
 * so where the chain breaks off. A join runs from asked through connecting to in meeting, and
 * every end leads through disconnecting to idle.
 */
import { raiseDeviceEvent } from '../deviceEvents';
import type { MeetingEvents, MeetingModule } from '../meetingTypes';
import { later, onNewScene, stage } from './playing';

/** Before "connecting" the service has a request to join, but no meeting yet that could be left. */
type Phase = 'idle' | 'preparing' | 'asked' | 'connecting' | 'in meeting' | 'disconnecting';

/**
 * Phases without an entry, preparing and asked, raise no status.
 */
const STATUSES: { [P in Phase]?: string } = {
  connecting: 'MEETING_STATUS_CONNECTING',
  'in meeting': 'MEETING_STATUS_INMEETING',
  disconnecting: 'MEETING_STATUS_DISCONNECTING',
  idle: 'MEETING_STATUS_IDLE',
};

const NO_MEETING = {
  phase: 'idle' as Phase,
  meetingNumber: '',
  displayName: '',
  clinicName: '',
  minimized: false,
  videoMuted: false,
  audioMuted: false,
};

let meeting = NO_MEETING;
let endStep = () => {};
const watchers = new Set<() => void>();

export const simulatedMeeting = () => meeting;

export function watchMeeting(watcher: () => void) {
  watchers.add(watcher);
  return () => void watchers.delete(watcher);
}

function change(changes: Partial<typeof meeting>) {
  // Makes a new object instead of changing the old one, since watchers tell a change by comparing
  // the two.
  meeting = { ...meeting, ...changes };
  for (const watcher of watchers) watcher();
}

const raise = <Name extends keyof MeetingEvents>(name: Name, event: MeetingEvents[Name]) =>
  raiseDeviceEvent(name, event);

/**
 * Going idle resets everything, the clinic's name and the muted states included, so they have to
 * be set again for the next meeting.
 */
function enter(phase: Phase) {
  change(phase === 'idle' ? NO_MEETING : { phase });
  planNextStep();
  const meetingStatus = STATUSES[phase];
  if (meetingStatus) raise('onMeetingStatusChanged', { meetingStatus });
}

/**
 * Ends the step still waiting before it plans another, so one at most is pending. With the default
 * delay a join at 0 s is connecting at 0.8 and in the meeting at 1.8; if the scene drops it, it
 * disconnects at 6.8 and is idle at 7.1.
 */
function planNextStep() {
  const { meetingDelay = 0.8, meetingFault } = stage.scene;
  const after = (seconds: number, step: () => void) => {
    endStep = later(seconds * 1000, step);
  };
  endStep();
  switch (meeting.phase) {
    case 'preparing':
      return after(meetingDelay, () => {
        // Not enter('idle'), which would clear a clinic name already set and raise an idle status.
        change({ phase: 'idle' });
        raise('onZoomSDKInitializeResult', { errorCode: meetingFault === 'not ready' ? 3 : 0 });
      });
    case 'asked':
      return after(meetingDelay, () => enter(meetingFault === 'not admitted' ? 'disconnecting' : 'connecting'));
    case 'connecting':
      return after(1, () => {
        enter('in meeting');
        reportMedia();
      });
    case 'in meeting':
      return meetingFault === 'dropped' ? after(5, () => enter('disconnecting')) : undefined;
    case 'disconnecting':
      return after(0.3, () => enter('idle'));
  }
}

// A new scene ends all that was planned, and the meeting goes on by its rules.
onNewScene(planNextStep);

function reportMedia() {
  raise('onVideoStatusChanged', { isMyVideoMuted: meeting.videoMuted });
  raise('onAudioStatusChanged', { isMyAudioMuted: meeting.audioMuted });
  raise('onAudioTypeChanged', { portType: 'Speaker' });
}

export const isOpen = ({ phase }: typeof meeting) => phase === 'connecting' || phase === 'in meeting';

function leave() {
  if (isOpen(meeting)) enter('disconnecting');
}

/**
 * Ignored while still connecting. Either switch reports picture and sound together.
 */
function toggle(part: 'videoMuted' | 'audioMuted') {
  if (meeting.phase !== 'in meeting') return;
  change({ [part]: !meeting[part] });
  reportMedia();
}

const grantOverlay = async () => raise('onOverlayPermissionStatus', { status: 1 });

export const simulatedMeetingModule: MeetingModule = {
  async initZoomSDKWithToken() {
    // Only an open meeting makes this reject. While a join is still being asked for, the call goes
    // through and takes that join's place.
    if (isOpen(meeting)) throw new Error('A meeting is running');
    enter('preparing');
  },
  async joinMeeting(meetingNumber, _password, displayName) {
    change({ meetingNumber, displayName });
    enter('asked');
  },
  setClinicName: async (clinicName) => change({ clinicName }),
  leaveMeeting: async () => leave(),
  resumeOngoingMeeting: async () => change({ minimized: false }),
  // Without an open meeting this sets false, so a later one doesn't begin as a tile.
  minimizeMeetingWindow: async () => change({ minimized: isOpen(meeting) }),
  switchVideo: async () => toggle('videoMuted'),
  checkOverlayPermissionStatus: grantOverlay,
  requestOverlayPermission: grantOverlay,
  switchToSpeaker: async () => raise('onAudioTypeChanged', { portType: 'Speaker' }),
};

/** What only the window's own buttons do. */
export const windowControls = {
  switchAudio: () => toggle('audioMuted'),
  leave() {
    // Raised before the status turns to disconnecting, and only here: leaveMeeting ends the
    // meeting without this event.
    raise('onLeaveMeetingBySelf', {});
    leave();
  },
};
