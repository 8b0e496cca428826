import { track, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { notifyCareTeam } from '#/api/carePlanApi';
import type { MeetingCredential } from '#/api/parsers/visitParsers';
import { withTimeout } from '#/api/transport/request';
import type { MeetingEventType } from '#/api/videoMeetingApi';
import { SafeAlert } from '#/components/dialogs/SafeAlert';
import { onDeviceEvent } from '#/platform/deviceEvents';
import { isInMeeting, isMeetingEnding, type MeetingEvents, type MeetingStatus } from '#/platform/meetingTypes';
import { NativeUtils } from '#/platform/nativeUtils';
import type { AppServices } from '#/store/services';
import { type Action, type AppState, createActions, type Thunk } from '#/store/store';
import { afterCallEvent, type VideoMeetingState } from './videoMeetingState';
import { VISIT_COUNT } from './visitList';
import { startWaitingMusic, stopWaitingMusic } from './waitingMusic';

const actions = createActions(
  [
    'PROMISE_CHECK_IN',
    'REJECT_CHECK_IN',
    'PROMISE_JOIN',
    'CANCEL_CALL',
    'ON_ZOOM_SDK_INITIALIZE_RESULT',
    'ON_MEETING_STATUS_CHANGED',
    'ON_VIDEO_STATUS_CHANGED',
    'ON_AUDIO_STATUS_CHANGED',
    'ON_AUDIO_TYPE_CHANGED',
    'ON_OVERLAY_PERMISSION_STATUS',
  ],
  'VIDEO_MEETING',
);

declare module '#/store/store' {
  interface ActionFields {
    'VIDEO_MEETING::PROMISE_CHECK_IN': { visitId: string };
    /** The call couldn't be placed. */
    'VIDEO_MEETING::REJECT_CHECK_IN': {};
    'VIDEO_MEETING::PROMISE_JOIN': {};
    'VIDEO_MEETING::CANCEL_CALL': {};
    'VIDEO_MEETING::ON_ZOOM_SDK_INITIALIZE_RESULT': { event: MeetingEvents['onZoomSDKInitializeResult'] };
    'VIDEO_MEETING::ON_MEETING_STATUS_CHANGED': { event: MeetingEvents['onMeetingStatusChanged'] };
    'VIDEO_MEETING::ON_VIDEO_STATUS_CHANGED': { event: MeetingEvents['onVideoStatusChanged'] };
    'VIDEO_MEETING::ON_AUDIO_STATUS_CHANGED': { event: MeetingEvents['onAudioStatusChanged'] };
    'VIDEO_MEETING::ON_AUDIO_TYPE_CHANGED': { event: MeetingEvents['onAudioTypeChanged'] };
    'VIDEO_MEETING::ON_OVERLAY_PERMISSION_STATUS': { event: MeetingEvents['onOverlayPermissionStatus'] };
  }
}

const isShowing = (status: MeetingStatus) => isInMeeting(status) || status === 'MEETING_STATUS_CONNECTING';

const ALERT_GAP = 1000;

let app: AppServices;
let subscriptions: (() => void)[] = [];
let lastFailure: number;
/** The latest call. Its credentials never lie in the state, which is written to plain storage. */
let call: { credential?: MeetingCredential };

export function initVideoVisit(services: AppServices) {
  app = services;
  lastFailure = Number.NEGATIVE_INFINITY;
  call = {};
}

export function reduceVideoVisit(state: VideoMeetingState, action: Action): VideoMeetingState {
  switch (action.type) {
    case 'APP::INITIALIZE':
    case 'APP::MOUNT':
      subscribe();
      return state;
    case 'APP::UNMOUNT':
      unsubscribe();
      return state;

    case actions.PROMISE_CHECK_IN:
      action.asyncDispatch(prepareMeeting());
      return { ...afterCallEvent(state, 'checkIn'), canceled: false, visitId: action.visitId };
    case actions.REJECT_CHECK_IN:
      stopWaitingMusic();
      alertConnectionError();
      return afterCallEvent(state, 'giveUp');
    case actions.PROMISE_JOIN:
      return afterCallEvent(state, 'join');
    case actions.CANCEL_CALL:
    case 'VIDEO_MEETING::CLEAR_ERROR_MESSAGE':
      stopWaitingMusic();
      return { ...afterCallEvent(state, 'giveUp'), canceled: true, errorMessage: null };

    case actions.ON_ZOOM_SDK_INITIALIZE_RESULT:
      trackWithProperties(events.EVENT_ZOOM_INIT_RESULT, { ZoomAuthResult: { ...action.event } });
      // An answer from before the credentials belongs to an earlier call.
      if (call.credential) action.asyncDispatch(action.event.errorCode === 0 ? enterMeeting() : failCall());
      return { ...state, errorCode: action.event.errorCode };
    case actions.ON_MEETING_STATUS_CHANGED:
      return statusChanged(state, action.event.meetingStatus);
    case actions.ON_VIDEO_STATUS_CHANGED: {
      const { isMyVideoMuted } = action.event;
      return { ...state, isMyVideoMuted, isMyVideoMutedByScanQR: state.isMyVideoMutedByScanQR && isMyVideoMuted };
    }
    case actions.ON_AUDIO_STATUS_CHANGED:
      return { ...state, isMyAudioMuted: action.event.isMyAudioMuted };
    case actions.ON_AUDIO_TYPE_CHANGED:
      return { ...state, portType: action.event.portType };
    case actions.ON_OVERLAY_PERMISSION_STATUS:
      return { ...state, overlayStatus: action.event.status };
    default:
      return state;
  }
}

function statusChanged(state: VideoMeetingState, meetingStatus: MeetingStatus): VideoMeetingState {
  const { carePlan, functionality } = app.store.getState();
  const changed = { ...state, meetingStatus };
  if (isShowing(meetingStatus)) {
    if (isInMeeting(meetingStatus)) stopWaitingMusic();
    showClinicName(carePlan.upcomingAppointments.find(({ id }) => id === state.visitId)?.organization);
    return afterCallEvent(changed, 'show');
  }
  if (!state.calling) stopWaitingMusic();
  if (!isMeetingEnding(meetingStatus)) return changed;

  leaveMeeting();
  const ended = afterCallEvent(changed, 'end');
  // The product back end says itself when a visit is over. A meeting that the patient never got into hasn't ended it.
  if (functionality.isHV || state.stage !== 'open' || !state.visitId) return ended;
  return { ...ended, visitStatus: { ...state.visitStatus, [state.visitId]: 'END' } };
}

const logFailure = (call: string) => (error: unknown) => console.log(call, error);

function showClinicName(organization: { name?: string | null } | null | undefined) {
  if (organization) NativeUtils.setClinicName(organization.name ?? '').catch(logFailure('clinic name'));
}

export const leaveMeeting = () => void NativeUtils.leaveMeeting().catch(logFailure('leave meeting'));

/** Brings the window of the running meeting back. */
export const resumeOngoingMeeting = () => void NativeUtils.resumeOngoingMeeting().catch(logFailure('resume meeting'));

function alertConnectionError() {
  const now = Date.now();
  if (now - lastFailure >= ALERT_GAP) {
    SafeAlert.alert('Connection error', 'Please check your network and try again.', [{ text: 'OK' }]);
  }
  lastFailure = now;
}

const meeting = () => app.store.getState().videoMeeting;

const calledVisit = () => app.store.getState().carePlan.appointments.find(({ id }) => id === meeting().visitId);

/** A patient who has hung up hears no more of the call. */
const failCall = (): Thunk<void> => (dispatch) => {
  if (meeting().calling) dispatch({ type: actions.REJECT_CHECK_IN });
};

/** The GraphQL back end gives them for one visit at a time; the other one with the visits, whose stored copies lack them. */
async function fetchCredential({ functionality, videoMeeting: { visitId } }: AppState) {
  if (!app.api) return undefined;
  if (!functionality.isHV) return (await app.api.videoMeeting.getVideoToken(visitId)).data.getVirtualVisitToken;
  const visits = await app.api.program.getAppointments({ count: VISIT_COUNT });
  return visits.find(({ id }) => id === visitId)?.zoomCredential;
}

const prepareMeeting = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  const mine: typeof call = {};
  call = mine;
  startWaitingMusic();
  try {
    const credential = calledVisit()?.zoomCredential ?? (await withTimeout(() => fetchCredential(getState())));
    // The patient may have hung up meanwhile, and called again.
    if (call !== mine || !meeting().calling) return;
    if (!credential) throw new Error('A visit without credentials');
    mine.credential = credential;
    await NativeUtils.initZoomSDKWithToken(credential.signature);
  } catch {
    if (call === mine) dispatch(failCall());
  }
};

const enterMeeting = (): Thunk<void> => (dispatch, getState) => {
  if (meeting().stage !== 'preparing' || !call.credential) return;
  const { meetingNumber, password } = call.credential;
  const { firstName, lastName } = getState().userProfile;
  showClinicName(calledVisit()?.organization);
  track(events.EVENT_JOIN_MEETING);
  dispatch({ type: actions.PROMISE_JOIN });
  NativeUtils.joinMeeting(meetingNumber, password, `${firstName ?? ''} ${lastName ?? ''}`).catch(() =>
    dispatch(failCall()),
  );
};

export const checkIn =
  (visitId: string): Thunk<void> =>
  (dispatch) =>
    dispatch({ type: actions.PROMISE_CHECK_IN, visitId });

export function cancelCall(): Thunk<void> {
  leaveMeeting();
  return (dispatch) => dispatch({ type: actions.CANCEL_CALL });
}

async function postVisitEvent(eventType: MeetingEventType) {
  try {
    await app.api?.videoMeeting.postVideoMeetingEvent(meeting().visitId, eventType);
  } catch (error) {
    trackWithProperties(events.EVENT_POST_MEETING_STATUS_FAILED, { error, action: eventType });
    if (eventType === 'JOIN' && error instanceof Error && error.message.includes('END')) leaveMeeting();
  }
}

async function reportArrival() {
  const state = app.store.getState();
  if (!state.functionality.isHV) return postVisitEvent('JOIN');
  try {
    await notifyCareTeam(state, state.videoMeeting.visitId);
    track(events.EVENT_NOTIFY_CT_SUCCESS);
  } catch (error) {
    trackWithProperties(events.EVENT_NOTIFY_CT_FAILED, { [events.PROPERTIES_FAILED_REASON]: error });
  }
}

function onMeetingStatusChanged(event: MeetingEvents['onMeetingStatusChanged']) {
  const status = event.meetingStatus;
  const isAbandoned = meeting().stage === 'abandoned';
  trackWithProperties(events.EVENT_MEETING_STATUS_CHANGED, { ...event });
  if (isInMeeting(status) && !isAbandoned) {
    track(events.EVENT_VIDEO_START);
    void reportArrival();
  }
  if (isMeetingEnding(status)) track(events.EVENT_VIDEO_END);
  app.store.dispatch({ type: actions.ON_MEETING_STATUS_CHANGED, event });

  if (isAbandoned && isShowing(status)) leaveMeeting();
  if (meeting().stage === 'joining' && isMeetingEnding(status)) app.store.dispatch(failCall());
}

function onLeaveMeetingBySelf() {
  track(events.EVENT_VIDEO_END_BY_PATIENT);
  if (app.store.getState().functionality.isHV) leaveMeeting();
  else void postVisitEvent('CHECK_OUT');
}

function unsubscribe() {
  for (const end of subscriptions) end();
  subscriptions = [];
}

const on = <Name extends keyof MeetingEvents>(name: Name, listener: (event: MeetingEvents[Name]) => void) =>
  onDeviceEvent(name, listener);

function subscribe() {
  unsubscribe();
  subscriptions = [
    on('onZoomSDKInitializeResult', (event) =>
      app.store.dispatch({ type: actions.ON_ZOOM_SDK_INITIALIZE_RESULT, event }),
    ),
    on('onMeetingStatusChanged', onMeetingStatusChanged),
    on('onLeaveMeetingBySelf', onLeaveMeetingBySelf),
    on('onOverlayPermissionStatus', (event) =>
      app.store.dispatch({ type: actions.ON_OVERLAY_PERMISSION_STATUS, event }),
    ),
    on('onVideoStatusChanged', (event) => {
      if (event.isMyVideoMuted === meeting().isMyVideoMuted) return;
      trackWithProperties(events.EVENT_VIDEO_STATUS_CHANGED, { [events.PROPERTIES_VIDEO_STATUS]: event });
      app.store.dispatch({ type: actions.ON_VIDEO_STATUS_CHANGED, event });
    }),
    on('onAudioStatusChanged', (event) => {
      if (event.isMyAudioMuted === meeting().isMyAudioMuted) return;
      trackWithProperties(events.EVENT_AUDIO_STATUS_CHANGED, { [events.PROPERTIES_AUDIO_STATUS]: event });
      app.store.dispatch({ type: actions.ON_AUDIO_STATUS_CHANGED, event });
    }),
    on('onAudioTypeChanged', (event) => {
      if (event.portType === meeting().portType) return;
      trackWithProperties(events.EVENT_AUDIO_TYPE_CHANGED, { [events.PROPERTIES_AUDIO_TYPE]: event });
      app.store.dispatch({ type: actions.ON_AUDIO_TYPE_CHANGED, event });
    }),
  ];
}
