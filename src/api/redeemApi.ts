import { dayjs } from '#/i18n/dates';
import { parseRewardRedeem, parseRewardRedeemedList } from './parsers/rewardParsers';
import type { RedeemRecord, RewardSurveyRequest } from './records/rewardRecords';
import { addRewardItemView, addRewardSurvey, doRedeemItem, getRedeemedItems, type ServerRedeem } from './rewardsApi';
import { type GraphQLClient, gql } from './transport/graphql';
import type { StateReader } from './transport/productBackend';

/** Where a gift goes. */
interface ShippingAddress {
  fullName: string;
  phone: { countryCode: string; number: string; type: string };
  address: {
    streetName: string;
    streetNumber: string;
    unit: string;
    city: string;
    state: string;
    postCode: string;
    country: string;
  };
}

export interface RedeemRequest {
  /** The template that is redeemed. */
  id: string;
  parentTemplateId?: string;
  /** Empty for what isn't shipped. */
  shippingAddress?: ShippingAddress | Record<string, never>;
}

type Survey = Pick<RewardSurveyRequest, 'id' | 'surveys' | 'comment' | 'status'>;

const USER = 'user { id profile { firstName lastName fullName } }';
const PHONE = 'phone { type countryCode areaCode number }';

const REDEEM_LIST = gql`
  query getRewardRedeemList($memberId: EID!, $page: Int, $count: Int) {
    getRewardRedeemList(memberId: $memberId, page: $page, count: $count) {
      data {
        id
        ${USER}
        redeemDate
        redeemTemplate {
          id
          parentTemplateId
          organizationId
          category
          title
          subTitle
          isNewReward
          originalPoints
          author {
            role
            info
            avatarUrl
            user { id profile { firstName lastName fullName avatar { fileKey link thumbnailLink } } }
          }
          dateSetting { startTime expireTime }
          iconUrl
          images
          remaining
          points
          views
          microClass { description content duration fileUrl previewDuration }
          discountInfo { discount productInclude productExclude storeLink }
        }
        survey { id memberId status }
        discountCode { code status }
        shippingInfo { fullName ${PHONE} address { streetName unit city state postCode } }
      }
      pageInfo { total lastPage }
    }
  }
`;

const REDEEM = gql`
  mutation rewardRedeem(
    $memberId: EID!
    $rewardRedeemTemplateId: EID!
    $timezone: String!
    $shippingInfo: InputShippingInfo
  ) {
    rewardRedeem(
      memberId: $memberId
      rewardRedeemTemplateId: $rewardRedeemTemplateId
      timezone: $timezone
      shippingInfo: $shippingInfo
    ) {
      id
      ${USER}
      redeemDate
      redeemTemplate { id }
      discountCode { code status }
      shippingInfo { fullName ${PHONE} address { streetName unit city state postCode country { code } } }
    }
  }
`;

const ADD_VIEW = gql`
  mutation addRedeemViews($parentTemplateId: EID!) {
    addRedeemViews(parentTemplateId: $parentTemplateId) { id views }
  }
`;

const INSERT_SURVEY = gql`
  mutation insertRewardRedeemSurvey(
    $memberId: EID!
    $rewardRedeemTemplateId: EID!
    $status: RedeemSurveyStatus!
    $surveys: [InputRedeemSurveySchema]
    $comment: String
  ) {
    insertRewardRedeemSurvey(
      memberId: $memberId
      rewardRedeemTemplateId: $rewardRedeemTemplateId
      status: $status
      surveys: $surveys
      comment: $comment
    ) {
      id
      memberId
      status
    }
  }
`;

interface RedeemPage {
  data: RedeemRecord[];
  /** The product back end gives all at once. */
  pageInfo?: { total: number; lastPage: number };
}

/** The new redeem; the GraphQL back end names its template by the id alone. */
export type NewRedeem = Omit<RedeemRecord, 'redeemTemplate'> & { redeemTemplate?: { id: string } };

const redeemedBefore = async (state: Parameters<typeof getRedeemedItems>[0]): Promise<RedeemPage> =>
  parseRewardRedeemedList<ServerRedeem>(await getRedeemedItems(state)) as RedeemPage;

export const initializeRedeemAPI = (client: GraphQLClient, getState: StateReader) => ({
  async getRewardRedeemList(options: { count?: number; page?: number } = {}): Promise<RedeemPage> {
    const state = getState();
    if (state.functionality.isHV) return redeemedBefore(state);
    const { getRewardRedeemList } = await client.query<{ getRewardRedeemList: RedeemPage }>(
      REDEEM_LIST,
      { count: 50, page: 1, ...options, memberId: state.auth.user.id },
      'network-only',
    );
    return { data: getRewardRedeemList.data, pageInfo: getRewardRedeemList.pageInfo };
  },

  async rewardRedeem({ id, shippingAddress = {} }: RedeemRequest): Promise<NewRedeem> {
    const state = getState();
    const timezone = dayjs.tz.guess();
    const shippingInfo = Object.keys(shippingAddress).length > 0 ? { ...shippingAddress } : null;
    if (state.functionality.isHV) {
      const { data } = await doRedeemItem(state, { timezone, templateId: id, shippingInfo });
      return parseRewardRedeem(data ?? ({} as ServerRedeem));
    }
    const { rewardRedeem } = await client.mutate<{ rewardRedeem: NewRedeem }>(REDEEM, {
      memberId: state.auth.user.id,
      rewardRedeemTemplateId: id,
      timezone,
      shippingInfo,
    });
    return rewardRedeem;
  },

  async addRedeemViews(parentTemplateId: string): Promise<{ id: string; views: number } | null | undefined> {
    const state = getState();
    if (state.functionality.isHV) return (await addRewardItemView(state, parentTemplateId)).data;
    const { addRedeemViews } = await client.mutate<{ addRedeemViews: { id: string; views: number } }>(ADD_VIEW, {
      parentTemplateId,
    });
    return addRedeemViews;
  },

  async insertRewardRedeemSurvey({ id, surveys, comment, status }: Survey): Promise<unknown> {
    const state = getState();
    if (state.functionality.isHV) {
      return (await addRewardSurvey(state, { parentTemplateId: id, surveys, comment, status })).data;
    }
    const { insertRewardRedeemSurvey } = await client.mutate<{ insertRewardRedeemSurvey: unknown }>(INSERT_SURVEY, {
      memberId: state.auth.user.id,
      rewardRedeemTemplateId: id,
      status,
      surveys,
      comment,
    });
    return insertRewardRedeemSurvey;
  },
});
