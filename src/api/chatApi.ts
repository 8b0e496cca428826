import { delay } from '#/lib/utilities';
import { CHAT_AUTH_KEY } from '#/platform/environments';
import { type GraphQLClient, gql } from './transport/graphql';
import type { StateReader } from './transport/productBackend';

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
