/*
 * Declares reward, challenge and redemption codes, each as a runtime list with a type of the same
 * name derived from it.
 */
import { type Code, codes } from './codes';

export const RewardActionEnum = codes(['VIDEO', 'DISCOUNT', 'THIRD_PARTY_DISCOUNT', 'PHYSICAL_GIFT']);
export type RewardActionEnum = Code<typeof RewardActionEnum>;

export const ChallengeRewardCategoryEnum = codes(['POINTS', 'REWARD_REDEEM']);
export type ChallengeRewardCategoryEnum = Code<typeof ChallengeRewardCategoryEnum>;

export const RedeemSurveyStatus = codes(['SUBMITTED', 'CLOSED']);
export type RedeemSurveyStatus = Code<typeof RedeemSurveyStatus>;
