/*
 * Starts the patient's chat and keeps a live transport for it: a socket where the internal service
 * is on, otherwise a client of the messaging service, which also takes over when the socket fails.
 * A start-up fetches keys and channels and puts them in the store, and the transport is then
 * opened with them. What arrives goes to the store as actions, while each new connection loads
 * from the history what was missed. The running pieces hang on one shared object that sign-out
 * replaces, which is how late answers are recognised. The services must have been kept in `app`
 * before anything here runs.
 */
import { track, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { getNotificationChannelGroup } from '#/api/chatApi';
import type { ChatPayload } from '#/api/records/chatRecords';
import { createMessagingClient, type MessagingClient, type MessagingListener } from '#/platform/messaging';
import { type SocketCallbacks, WebSocketClient } from '#/platform/notificationSocket';
import { uuidV1 } from '#/platform/uuid';
import type { AppState, Thunk } from '#/store/store';
import { loadUpcomingMessages } from './history';
import { actions, app, type Credentials } from './state';

/**
 * In milliseconds, from the start of one socket to the start of the next.
 */
const SOCKET_SPACING = 3000;
/** Before each further start-up while the patient has no channels. None is shorter than the sockets' spacing. */
const PAUSES = [3000, 10_000, 30_000, 60_000];

interface Line {
  socket?: WebSocketClient;
  /**
   * Zero before the first start, which therefore passes the spacing check.
   */
  lastSocketStart: number;
  pubNub?: MessagingClient<ChatPayload>;
  /** Start-ups that an empty list of channels has caused in a row, and the timer of the next. */
  repeats: number;
  /**
   * At most one is pending, because the old one is cleared before another is set.
   */
  pause?: ReturnType<typeof setTimeout>;
}

const newLine = (): Line => ({ lastSocketStart: 0, repeats: 0 });

/** What runs for the signed-in patient. A new one takes its place at every sign-out. */
let line = newLine();

async function credentialsOf({ auth, functionality }: AppState): Promise<Credentials> {
  if (functionality.isHV) {
    // Here the keys are already in the state, so no request is made, and the patient's own id is
    // the one channel. Without an id there is no channel at all.
    const { uuid = null, authKey = null, publishKey = null, subscribeKey = null } = auth.chatInfo;
    return { userUUID: uuid, subscribeKey, publishKey, authKey, channels: uuid ? [uuid] : [] };
  }
  if (!app.api) throw new Error('No server');
  const { uuid = null, subscribe_key = null, publish_key = null, ...profile } = await app.api.chat.getChatProfile();
  trackWithProperties(events.EVENT_INITIAL_CHAT, { step: 'getChatProfile' });
  // A second request is made only when the profile brings no key or an empty one.
  const authKey = profile.auth_key || (await app.api.chat.getAuthKey()).auth_key;
  return { userUUID: uuid, subscribeKey: subscribe_key, publishKey: publish_key, authKey, channels: profile.channels };
}

/** Starts the chat: its keys and channels; the reducer goes on with the first page and a live transport. */
export const initialize = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  if (!getState().auth.isLoggedIn) return;
  // Compared again after each await. A sign-out in between puts another object in `line`, and the
  // answer is then dropped before it can touch the next patient's state.
  const begunOn = line;
  dispatch({ type: actions.PROMISE_INITIALIZE });
  // Moves on with the requests, so that the failure event names the one that failed.
  let step = 'getChatProfile';
  try {
    const credentials = await credentialsOf(getState());
    if (line !== begunOn) return;
    step = 'getNotificationChannelGroup';
    const { channels, group } = await getNotificationChannelGroup(getState(), credentials.authKey);
    if (line !== begunOn) return;
    trackWithProperties(events.EVENT_INITIAL_CHAT, { step });
    trackWithProperties(events.EVENT_INITIAL_CHAT_SUCCESS, { source: 'CHS' });
    // An answer without an id must not wipe out the one already held.
    const userUUID = credentials.userUUID ?? getState().chat.userUUID;
    const newState = { ...credentials, userUUID, chs_channels: channels, chs_channel_group: group };
    dispatch({ type: actions.RESOLVE_INITIALIZE_CHS, newState });
    dispatch({ type: 'USER_PROFILE::DO_LOAD_PROFILE' });
  } catch (error) {
    // A failure that belongs to a former sign-in is neither reported nor shown.
    if (line !== begunOn) return;
    trackWithProperties(events.EVENT_INITIAL_CHAT_FAILED, { error, step });
    dispatch({ type: actions.REJECT_INITIALIZE, error });
  }
};

export const startTransport =
  (chat: Credentials): Thunk<void> =>
  (_, getState) =>
    getState().mock.isInternalService ? startSocketTransport(chat) : startPubNubTransport(chat);

/**
 * A start that comes too soon is dropped, not postponed: 2999 ms after the last one nothing
 * happens and the present socket stays, while at 3000 ms a new one replaces it.
 */
function startSocketTransport(chat: Credentials) {
  // A clock that was set back must not keep the socket from starting.
  if (Math.abs(Date.now() - line.lastSocketStart) < SOCKET_SPACING) return;
  line.lastSocketStart = Date.now();
  track(events.EVENT_START_INTERNAL_NOTIFICATION_SERVICE);

  // While the socket runs, the phone gets no pushes through the messaging service.
  holdPubNubClient(chat);
  // The removal is asked for through a messaging client, so one is created for this call alone and
  // closed straight after it. Its outcome is reported whenever it arrives.
  unregisterPushDevice();
  releasePubNubClient();

  // The reason matters: onTerminated ignores BY_SELF, whereas another one would start the
  // messaging service beside the new socket.
  line.socket?.terminate('BY_SELF');
  const { auth, deviceInfo: phone, functionality, serverConfig } = app.store.getState();
  const server = serverConfig.currentServer;
  line.socket = new WebSocketClient({
    token: auth.sessionCredentials.sessionToken ?? '',
    baseUrl: functionality.isHV ? server.wsRestUrlV2 : server.wsRestUrl,
    connectionId: uuidV1(),
    // Only a back end on the developer's own machine goes without.
    ssl: !server.hvRestUrlV2.startsWith('http://'),
    operation: socketCallbacks,
    timeout: { heartbeatCycle: 20 },
    mobileInfo: {
      phoneId: phone.deviceId,
      phoneName: phone.deviceName,
      phoneModel: `${phone.deviceBrand} ${phone.deviceModel}`,
      phoneOSVersion: `${phone.systemName} ${phone.systemVersion}`,
      appVersion: phone.version,
      appBuildNumber: phone.buildNumber,
    },
  });
  void line.socket.start();
}

/**
 * Without the patient's id there is no conversation to ask for, so nothing happens.
 */
function catchUp() {
  const { userUUID } = app.store.getState().chat;
  if (userUUID) void app.store.dispatch(loadUpcomingMessages(userUUID));
}

function reportEnd(event: string, reason: string) {
  console.log('chat socket ended', reason);
  trackWithProperties(event, { [events.PROPERTIES_FAILED_REASON]: reason });
}

/**
 * One object serves every socket. It reads the line and the store when it is called, so it holds
 * nothing of the socket it was first given to.
 */
const socketCallbacks: SocketCallbacks = {
  onReady(timestamp) {
    console.log('chat socket ready');
    line.repeats = 0;
    trackWithProperties(events.EVENT_INTERNAL_NOTIFICATION_SERVICE_ON_READY, { timestamp });
    catchUp();
  },
  onMessage(list) {
    console.log('chat socket delivered', list.length);
    // Each envelope has its own try, so one that can't be parsed doesn't cost the others. An error
    // thrown while the action is dispatched ends in the same catch-up.
    for (const envelope of list) {
      try {
        app.store.dispatch({ type: actions.WS_MESSAGE_RECEIVED, data: JSON.parse(envelope) });
      } catch {
        // Whatever it meant, the history has it.
        catchUp();
      }
    }
    return true;
  },
  onTerminated(reason) {
    reportEnd(events.EVENT_INTERNAL_NOTIFICATION_SERVICE_ON_TERMINATED, reason);
    // REFRESH asks for another socket, still subject to the spacing. BY_SELF comes from this
    // module's own calls and needs no successor. Any other reason, such as TIMEOUT, hands over to
    // the messaging service.
    if (reason === 'REFRESH') startSocketTransport(app.store.getState().chat);
    else if (reason !== 'BY_SELF') startPubNubTransport(app.store.getState().chat);
  },
  onFailure(reason) {
    reportEnd(events.EVENT_INTERNAL_NOTIFICATION_SERVICE_ON_FAILURE, reason);
    startPubNubTransport(app.store.getState().chat);
  },
};

function startPubNubTransport(chat: Credentials) {
  const { chs_channels = [], channels } = chat;
  const nextStep = chs_channels.length === 0 ? 'INIT_CHAT' : 'SWITCH_TO_PUBNUB';
  trackWithProperties(events.EVENT_START_PUBNUB_SERVICE, { chs_channels, nextStep });
  // With no notice channels there is nothing worth subscribing to, so the whole start-up is
  // repeated in the hope of a fuller answer.
  if (chs_channels.length === 0) return initializeAfterPause();
  line.repeats = 0;
  // A channel is either its id or an object holding it. These are listened to live, but pushes are
  // registered for the notice channels alone.
  const own = channels.map((channel) => (typeof channel === 'string' ? channel : channel.uuid));
  holdPubNubClient(chat).subscribe([...chs_channels, ...own], pubNubListener);
  registerPushChannels(chs_channels);
}

/**
 * The count picks the pause: 0 gives 3 seconds, 1 gives 10, 2 gives 30 and 3 gives 60. At 4 it
 * gives up until something sets the count back, such as a ready socket or a list with channels.
 */
function initializeAfterPause() {
  if (line.repeats >= PAUSES.length) return;
  clearTimeout(line.pause);
  line.pause = setTimeout(() => app.store.dispatch(initialize()), PAUSES[line.repeats]);
  line.repeats += 1;
}

const pubNubListener: MessagingListener<ChatPayload> = {
  message: (data) => app.store.dispatch({ type: actions.MESSAGE_RECEIVED, data }),
  connected: catchUp,
};

/**
 * Closes the client before it, so a line never holds two open ones that would deliver everything
 * twice.
 */
function holdPubNubClient({ userUUID, publishKey, subscribeKey, authKey }: Credentials) {
  releasePubNubClient();
  line.pubNub = createMessagingClient<ChatPayload>({
    uuid: userUUID ?? '',
    publishKey: publishKey ?? '',
    subscribeKey: subscribeKey ?? '',
    authKey: authKey ?? '',
  });
  return line.pubNub;
}

function releasePubNubClient() {
  line.pubNub?.close();
  line.pubNub = undefined;
}

const pushToken = () => app.store.getState().notifications.registrationToken;

/**
 * A phone without a push token still gets its messages live; just the registration is skipped.
 */
function registerPushChannels(channels: string[]) {
  const device = pushToken();
  if (!device) return;
  void line.pubNub?.addPushChannels(channels, device).then((status) => {
    trackWithProperties(status.error ? events.EVENT_SUB_PUBNUB_FAILED : events.EVENT_SUB_PUBNUB_SUCCESS, { status });
  });
}

function unregisterPushDevice() {
  const device = pushToken();
  if (!device) return;
  void line.pubNub?.removePushDevice(device).then((status) => {
    const event = status.error ? events.EVENT_UNSUB_PUBNUB_FAILED : events.EVENT_UNSUB_PUBNUB_SUCCESS;
    trackWithProperties(event, { status });
  });
}

/** Before a new start-up. The socket runs on until the next one takes its place. */
export function prepareRestart() {
  releasePubNubClient();
  clearTimeout(line.pause);
  // A restart asked for from outside gets the full series of pauses again.
  line.repeats = 0;
}

/** Nothing goes on in the patient's name, and a start-up that is under way comes to nothing. */
export function endTransports() {
  // Must come before prepareRestart, which closes the client that the removal goes through.
  unregisterPushDevice();
  prepareRestart();
  if (line.socket) console.log('Logout user account, terminate the ws connection');
  line.socket?.terminate('BY_SELF');
  // Last, because the steps above act on the old line. From here on a start-up begun on it fails
  // its comparison.
  line = newLine();
}

/** For a new state container, which has nothing to do with what another one began. */
export function forgetTransports() {
  // A timer left running would start the chat on whichever store `app` holds by then.
  clearTimeout(line.pause);
  line = newLine();
}
