import { vault } from '#/app/vault';
import { cancelPolling } from '#/features/carePlan/consentForm';
import { initChatChannel } from '#/features/chat/chatSlice';
import { conversationSelector } from '#/features/chat/selectors';
import { delay } from '#/lib/utilities';
import { messagingClients, pushChannels } from '#/platform/doubles/messaging';
import { socketClients } from '#/platform/doubles/notificationSocket';
import type { AppServices } from '#/store/services';
import { conversationOf, postAs } from '../../local-backend/domains/chat/conversation';
import { DIETITIAN } from '../../local-backend/staff';
import { signedInApp } from './signedInApp';

// A return to the foreground sets it going.
afterEach(() => cancelPolling());

/** Waits until no request has been on its way for a moment. */
function watchRequests() {
  const { fetch } = globalThis;
  const requests: string[] = [];
  let open = 0;
  globalThis.fetch = (input, init) => {
    requests.push(String(input));
    open += 1;
    return fetch(input, init).finally(() => {
      open -= 1;
    });
  };
  async function rest() {
    for (let quiet = 0; quiet < 3; quiet = open > 0 ? 0 : quiet + 1) await delay(3);
  }
  return { requests, rest };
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
  const { requests, rest } = watchRequests();
  const { items } = conversationOf(patient);
  const socket = () => socketClients[socketClients.length - 1].options.operation;

  return {
    app,
    backend,
    patient,
    dispatch,
    getState,
    requests,
    rest,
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
      await rest();
      dispatch(initChatChannel());
      await rest();
    },
    /** The socket says that the conversation has changed. */
    notify: () => socket().onMessage?.([envelopeOf({ patient: '1002', publisher: DIETITIAN.id })]),
  };
}

export const envelopeOf = (payload: object, build_version = {}) =>
  JSON.stringify({ build_version, payload: JSON.stringify(payload), timetoken: `${Date.now()}0000` });
