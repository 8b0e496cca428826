import type { AppState } from '#/store/store';
import { parsePointsDetailList, parseRewardList } from './parsers/rewardParsers';
import type { MonthlyPointsStatistics, RedeemRecord, RewardCategory, RewardTemplate } from './records/rewardRecords';
import { callContent, callProduct, memberId, path } from './transport/productBackend';
import type { Page, PageInfo } from './transport/request';

interface Stamps {
  createdAt?: string;
  updatedAt?: string;
}

type ServerTemplate = Omit<RewardTemplate, 'dateSetting'> &
  Stamps & { dateSetting?: { startTime?: string | null; expireTime?: string | null } | null };

export type ServerRedeem = Omit<RedeemRecord, 'redeemTemplate' | 'redeemDate'> &
  Stamps & { redeemDate?: string; rewardRedeemTemplate?: RewardTemplate & Stamps };

export interface PointsDetail extends Stamps {
  id: string;
  type: string;
  points: number;
  date: string;
}

export const getRewardCategories = (state: AppState) =>
  callContent<RewardCategory[]>(state, 'GET', path`/reward-template/order/${memberId(state)}`);

export const getRewardItems = async (state: AppState) =>
  parseRewardList(
    await callContent<Page<ServerTemplate>>(state, 'POST', path`/reward-template/search-reward/${memberId(state)}`, {
      filter: {},
      pageInfo: { pagination: false },
    }),
  );

export const getTotalPoints = (state: AppState) =>
  callProduct<{ points?: number }>(state, 'GET', path`/patient/${memberId(state)}/patient-reward`);

export const getPointsDetails = async (state: AppState, pageInfo: PageInfo) =>
  parsePointsDetailList(
    await callProduct<Page<PointsDetail>>(state, 'POST', '/challenge-reward-details/search', {
      filter: { memberId: memberId(state) },
      pageInfo,
    }),
  );

/** The month is written YYYYMM. */
export const getMonthlyPoints = (state: AppState, monthOfYear: string) =>
  callContent<MonthlyPointsStatistics>(
    state,
    'GET',
    path`/challenge-reward-details/statistics/${memberId(state)}/${monthOfYear}`,
  );

export const getRedeemedItems = (state: AppState) =>
  callProduct<ServerRedeem[]>(state, 'GET', path`/reward-redeem/list/${memberId(state)}`);

export const doRedeemItem = (state: AppState, body: object) =>
  callProduct<ServerRedeem>(state, 'POST', '/reward-redeem', { ...body, memberId: memberId(state) });

export const addRewardSurvey = (state: AppState, body: object) =>
  callProduct(state, 'POST', '/reward-redeem/survey', { ...body, memberId: memberId(state) });

export const addRewardItemView = (state: AppState, id: string) =>
  callProduct<{ id: string; views: number }>(state, 'POST', path`/reward-template/add-view/${id}`);
