/*
 * Covers both sides of a points scheme: ChallengeRewardDetailsClass records points with their
 * category, while the redeem classes describe what can be claimed, each claim, and the survey
 * about it. A template can nest its parent template, and a redemption can nest the template, so
 * one redemption may carry the whole chain. The ids for those links are separate fields next to
 * the nested records.
 */
import { all, code, date, flag, list, many, number, one, record, text, value } from '../core/record';
import { ChallengeRewardCategoryEnum, RedeemSurveyStatus, RewardActionEnum } from '../enumerations/reward';
import { BaseModelClass, DateRangeFilterClass, InFilterClass } from './core';
import { ShipToClass } from './order';
import { FileInfoClass } from './shared';

/**
 * Keeps rewardDate as text and date as a converted date, with timezone beside them, so the two are
 * not interchangeable in comparisons. dateRange takes a date range filter and categoryIn an
 * InFilterClass, so the record can also carry search criteria.
 */
export class ChallengeRewardDetailsClass extends record(BaseModelClass, {
  memberId: value,
  category: code(ChallengeRewardCategoryEnum),
  type: text,
  rewardDate: text,
  measureId: value,
  referenceId: value,
  rewardRedeemId: value,
  date: date,
  points: number,
  timezone: text,
  categoryIn: one(InFilterClass),
  dateRange: one(DateRangeFilterClass),
}) {}

export class RewardRedeemParentTemplateClass extends record(BaseModelClass, {
  title: text,
  subTitle: text,
  isValid: flag,
  category: text,
  total: number,
  views: number,
}) {}

export class RewardAuthorClass extends record({ ...all(text, 'id', 'name', 'role', 'info', 'avatarUrl') }) {}

export class MicroClassClass extends record({
  duration: number,
  description: text,
  content: text,
  fileInfo: one(FileInfoClass),
  fileUrl: text,
}) {}

/**
 * productInclude and productExclude are each a single text, not a list, so code that needs
 * separate products has to split them itself.
 */
export class DiscountInfoClass extends record({
  discount: number,
  ...all(text, 'productInclude', 'productExclude', 'storeLink', 'shopyfiyUrl', 'ruleId'),
}) {}

export class DiscountCodeClass extends record({ code: text, status: text }) {}

export class DateSettingClass extends record({ startTime: date, expireTime: date }) {}

export class RewardRedeemTemplateClass extends record(BaseModelClass, {
  title: text,
  isValid: flag,
  category: text,
  action: code(RewardActionEnum),
  author: one(RewardAuthorClass),
  subTitle: text,
  parentTemplateId: value,
  language: text,
  points: number,
  originalPoints: number,
  episodeNumber: number,
  tags: text,
  isNewReward: flag,
  iconFileInfo: one(FileInfoClass),
  iconUrl: text,
  microClass: one(MicroClassClass),
  images: list,
  views: number,
  remaining: number,
  discountInfo: one(DiscountInfoClass),
  discountCode: one(DiscountCodeClass),
  dateSetting: one(DateSettingClass),
  parentTemplate: one(RewardRedeemParentTemplateClass),
  categoryIn: one(InFilterClass),
  groupBy: text,
}) {}

/**
 * discountCode and discountInfo exist here and again inside rewardRedeemTemplate. They are
 * separate inputs and may differ, so a reader must choose deliberately between the redemption's
 * own copy and the template's.
 */
export class RewardRedeemClass extends record(BaseModelClass, {
  memberId: value,
  redeemDate: date,
  templateId: value,
  parentTemplateId: value,
  rewardRedeemTemplate: one(RewardRedeemTemplateClass),
  timezone: text,
  discountCode: one(DiscountCodeClass),
  discountInfo: one(DiscountInfoClass),
  shippingInfo: one(ShipToClass),
  log: text,
  source: text,
}) {}

export class RewardSurveyClass extends record({ rating: number, question: text }) {}

export class RewardRedeemSurveyClass extends record(BaseModelClass, {
  surveys: many(RewardSurveyClass),
  memberId: value,
  parentTemplateId: value,
  status: code(RedeemSurveyStatus),
}) {}

export class PatientRewardClass extends record(BaseModelClass, { memberId: value, points: number, source: text }) {}

/**
 * totalPoints is read from the input and not summed: milestones worth 10 and 20 points do not by
 * themselves make it 30.
 */
export class ChallengeRewardStatisticsClass extends record({
  monthOfYear: text,
  totalPoints: number,
  milestones: many(ChallengeRewardDetailsClass),
}) {}
