import { vault } from '#/app/vault';
import { cancelPolling } from '#/features/carePlan/consentForm';
import { initChatChannel } from '#/features/chat/chatSlice';
import { conversationSelector } from '#/features/chat/selectors';
import { messagingClients, pushChannels } from '#/platform/doubles/messaging';
import { socketClients } from '#/platform/doubles/notificationSocket';
import type { AppServices } from '#/store/services';
import { conversationOf, postAs } from '../../local-backend/domains/chat/conversation';
import { DIETITIAN } from '../../local-backend/staff';
import { settled } from './localBackend';
import { signedInApp } from './signedInApp';

// A return to the foreground sets it going.
afterEach(() => cancelPolling());

/** The addresses of all requests from now on. */
function watchRequests() {
  const { fetch } = globalThis;
  const requests: string[] = [];
  globalThis.fetch = (input, init) => {
    requests.push(String(input));
    return fetch(input, init);
  };
  return requests;
}

/** What a restart would find of the chat's two slices. */
export function storedChat({ store }: AppServices) {
  const state = store.getState();
  const stored = { chat: vault.conceal('chat', state.chat, state), photo: vault.conceal('photo', state.photo, state) };
  return JSON.parse(JSON.stringify(stored));
}

/** The phone of James, who hasn't said anything to his care team yet. */
export function chatPhone({ isHV = true, online = true, stored = {} } = {}) {
  socketClients.length = 0;
  messagingClients.length = 0;
  pushChannels.clear();
  const { app, backend, patient } = signedInApp(isHV, 'james', {
    netInfo: { isConnected: online },
    chat: { userUUID: '1002' },
    notifications: { registrationToken: 'push-token' },
    ...stored,
  });
  const { dispatch, getState } = app.store;
  Object.assign(getState().auth, {
    chatInfo: { uuid: '1002', authKey: 'auth-1002', publishKey: 'p', subscribeKey: 's' },
  });
  const requests = watchRequests();
  const { items } = conversationOf(patient);
  const socket = () => socketClients[socketClients.length - 1].options.operation;

  return {
    app,
    backend,
    patient,
    dispatch,
    getState,
    requests,
    items,
    socket,
    chat: () => getState().chat,
    /** The texts on the screen and those that the back end has, both oldest first. */
    shown: () =>
      conversationSelector(getState())
        .map(({ text }) => text)
        .reverse(),
    sent: () => items.filter(({ payload }) => payload.type !== 'ACK').map(({ payload }) => payload.text),
    say: (text: string, more = {}) => postAs(patient, DIETITIAN, { type: 'text', text, ...more }),
    async start() {
      await settled();
      dispatch(initChatChannel());
      await settled();
    },
    /** The socket says that the conversation has changed. */
    notify: () => socket().onMessage?.([envelopeOf({ patient: '1002', publisher: DIETITIAN.id })]),
  };
}

export const envelopeOf = (payload: object, build_version = {}) =>
  JSON.stringify({ build_version, payload: JSON.stringify(payload), timetoken: `${Date.now()}0000` });
