/*
 * Gives the patient's points, as a total and as a list of records, from whichever back end the
 * session uses. Both methods read the state anew and branch on functionality.isHV: the product
 * back end is asked through rewardsApi, the other one through the GraphQL client. The two branches
 * end in the same shape, so callers needn't know which one answered.
 */
import type { PointsRecord } from './records/rewardRecords';
import { getPointsDetails, getTotalPoints } from './rewardsApi';
import { type GraphQLClient, gql } from './transport/graphql';
import type { StateReader } from './transport/productBackend';

const PATIENT_REWARD = gql`
  query getPatientReward($memberId: EID!) {
    getPatientReward(memberId: $memberId) { id points }
  }
`;

const CHALLENGE_REWARDS = gql`
  query challengeRewardList($page: Int, $count: Int, $filters: RewardListOpts) {
    challengeRewardList(page: $page, count: $count, filters: $filters) {
      data { id date type category points rewardDate timezone }
      pageInfo { total lastPage }
    }
  }
`;

interface PointsPage {
  data: PointsRecord[];
  pageInfo: { total: number; lastPage: number };
}

export const initializePointsAPI = (client: GraphQLClient, getState: StateReader) => ({
  async getPatientReward(): Promise<{ points: number }> {
    const state = getState();
    if (state.functionality.isHV) {
      const { data } = await getTotalPoints(state);
      return { points: data?.points ?? 0 };
    }
    const { getPatientReward } = await client.query<{ getPatientReward?: { points?: number | null } | null }>(
      PATIENT_REWARD,
      { memberId: state.auth.user.id },
      'network-only',
    );
    // No reward, or one without points, counts as 0, as in the branch above.
    return { points: getPatientReward?.points ?? 0 };
  },

  async challengeRewardList(options: { count?: number; page?: number } = {}): Promise<PointsPage> {
    const state = getState();
    if (state.functionality.isHV) {
      // Because of ||, a count or page of 0 also falls back to 100 or 1.
      const { data } = await getPointsDetails(state, {
        size: options.count || 100,
        page: options.page || 1,
        pagination: true,
        sort: [{ direction: 'DESC', property: 'createdAt' }],
      });
      return { data: data.content, pageInfo: { total: data.totalSize || 0, lastPage: data.page || 1 } };
    }
    // Options override the defaults, so { page: 2 } asks for page 2 with a count of 100. The
    // filters come after them, which keeps the list to the signed-in member whatever the options
    // hold.
    const { challengeRewardList } = await client.query<{ challengeRewardList: PointsPage }>(
      CHALLENGE_REWARDS,
      { count: 100, page: 1, ...options, filters: { memberId: state.auth.user.id } },
      'network-only',
    );
    return { data: challengeRewardList.data, pageInfo: challengeRewardList.pageInfo };
  },
});
