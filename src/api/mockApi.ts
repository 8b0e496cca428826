import { type GraphQLClient, gql } from './transport/graphql';
import type { StateReader } from './transport/productBackend';

export interface DynamicConfigs {
  isTesting: boolean;
  chatViaCHS: boolean;
  isInternalService: boolean;
}

const DYNAMIC_CONFIGS = gql`
  query getSystemDynamicConfigs($count: Int, $page: Int) {
    getSystemDynamicConfigs(count: $count, page: $page) {
      pageInfo { total lastPage }
      data { id configKey value }
    }
  }
`;

interface ConfigPage {
  data: { id: string; configKey: string; value: string }[];
}

/** The switches that the back end can turn while the app runs. */
export const initializeMockAPI = (client: GraphQLClient, getState: StateReader) => ({
  async getSystemDynamicConfigs(): Promise<DynamicConfigs> {
    try {
      const { getSystemDynamicConfigs } = await client.query<{ getSystemDynamicConfigs: ConfigPage }>(
        DYNAMIC_CONFIGS,
        { count: 10, page: 1 },
        'network-only',
      );
      const setting = (key: string) => getSystemDynamicConfigs.data.find(({ configKey }) => configKey === key)?.value;
      const firstTestBuild = Number.parseInt(setting('AAPP_TRIAGE_TEST') ?? '', 10);
      return {
        isTesting: Number.parseInt(getState().deviceInfo.buildNumber, 10) >= firstTestBuild,
        chatViaCHS: setting('AAPP_CHAT_MESSAGE_SOURCE') !== 'PUBNUB',
        isInternalService: setting('AAPP_NOTIFICATION_CONNECTION_TYPE') !== 'PUBNUB',
      };
    } catch (error) {
      console.log('[getSystemDynamicConfigs] ERROR:', error);
      throw error;
    }
  },
});
