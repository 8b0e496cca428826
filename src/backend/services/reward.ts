/*
 * Describes reward details and redemptions as two services, both of which list their records by
 * member.
 */
import { get, listOf, one, post, service } from '../core/operation';
import {
  ChallengeRewardDetailsClass,
  ChallengeRewardStatisticsClass,
  RewardRedeemClass,
  RewardRedeemSurveyClass,
} from '../records/reward';

/**
 * Monthly statistics need both memberId and monthOfYear in the path, in that order. They are read
 * as ChallengeRewardStatisticsClass, despite the name getRecommendedReads.
 */
export const challengeRewardDetails = service(
  'ChallengeRewardDetails',
  '/v1/hv/challenge-reward-details',
  ChallengeRewardDetailsClass,
  {
    getRecommendedReads: get('/statistics/{memberId}/{monthOfYear}', one(ChallengeRewardStatisticsClass)),
    findByMemberId: get('/list/{memberId}', listOf(ChallengeRewardDetailsClass)),
  },
);

export const rewardRedeem = service('RewardRedeem', '/v1/hv/reward-redeem', RewardRedeemClass, {
  findByMemberId: get('/list/{memberId}', listOf(RewardRedeemClass)),
  insertSurvey: post('/survey', 't', one(RewardRedeemSurveyClass)),
});
