import { delay } from '#/lib/utilities';
import { CHAT_AUTH_KEY } from '#/platform/environments';
import type { AppState } from '#/store/store';
import type { ChatPayload, HistoryItem } from './records/chatRecords';
import { type GraphQLClient, gql } from './transport/graphql';
import type { StateReader } from './transport/productBackend';
import { requestMethodRaw } from './transport/request';

/** The patient's identity and keys at the messaging service. */
export interface ChatProfile {
  uuid?: string;
  publish_key?: string;
  subscribe_key?: string;
  auth_key?: string | null;
  channels: { uuid: string; teamId: string; description: string }[];
}

const GET_USER_CHAT_INFO = gql`
  query getUserChatInfo($userId: EID!) {
    getUserChatInfo(userId: $userId) {
      userChatId
      publishKey
      subscribeKey
      authKey
      cipherKey
      channels { teamId name description }
    }
  }
`;

interface ChatInfoAnswer {
  getUserChatInfo?: {
    userChatId?: string;
    publishKey?: string;
    subscribeKey?: string;
    authKey?: string | null;
    channels?: { name: string; teamId: string; description: string }[] | null;
  } | null;
}

export const initializeChatAPI = (client: GraphQLClient, getState: StateReader) => ({
  async getChatProfile(): Promise<ChatProfile> {
    const variables = { userId: getState().auth.user.id };
    const { getUserChatInfo: info } = await client.query<ChatInfoAnswer>(GET_USER_CHAT_INFO, variables, 'network-only');
    return {
      uuid: info?.userChatId,
      publish_key: info?.publishKey,
      subscribe_key: info?.subscribeKey,
      auth_key: info?.authKey,
      channels: (info?.channels ?? []).map(({ name, teamId, description }) => ({ uuid: name, teamId, description })),
    };
  },

  /** For patients whose profile brings no key of their own. */
  async getAuthKey() {
    await delay(160);
    return { auth_key: CHAT_AUTH_KEY, autk_key_expiry: null };
  },
});

function callChatService<T>({ auth, functionality, serverConfig }: AppState, name: string, body: object) {
  const { hvRestUrlV2, url } = serverConfig.currentServer;
  const base = functionality.isHV ? hvRestUrlV2 : url.replace(/.graphql.*/, '');
  const token = auth.sessionCredentials.sessionToken;
  return requestMethodRaw<T>({ method: 'POST', api: `${base}/chs/${name}`, token, body });
}

const refusal = (reply: unknown) => new Error(JSON.stringify(reply));

export interface HistoryQuery {
  patientIds: string[];
  /** The items at or before it; without it the newest ones. */
  fromtimestamp?: string;
  count: number;
  origin: 'new';
}

/** One page of the conversation, read markers included, in the service's own order. */
export async function getHistoryMessages(state: AppState, query: HistoryQuery): Promise<HistoryItem[]> {
  const reply: unknown = await callChatService(state, 'history', query);
  if (!Array.isArray(reply)) throw refusal(reply);
  return reply[0]?.messages ?? [];
}

export async function getNotificationChannelGroup(state: AppState, authKey: string | null) {
  const reply = await callChatService<{ channels?: string[]; group?: string }>(state, 'notificationChannelGroup', {
    authKey,
  });
  if (!reply?.data) throw refusal(reply);
  return reply.data;
}

/** A reply without a code counts as accepted. */
export async function publishMessage(state: AppState, channel: string, payload: ChatPayload) {
  const reply = await callChatService(state, 'publish', { channel, payload: JSON.stringify(payload) });
  if (reply?.code !== undefined && reply.code !== 200) throw refusal(reply);
  return reply;
}
