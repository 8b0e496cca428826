/*
 * Joins what a patient has redeemed with what is on offer, one item for each parentTemplateId, and
 * picks from such items for display. The status set in the merge later decides the sorting and
 * whether an offer's dates matter. The selectors read `redeem.data` from the state and leave it
 * unchanged.
 */
import type { RedeemDetails, RedeemRecord, RewardTemplate } from '#/api/records/rewardRecords';
import { thisMinute } from '#/i18n/dates';
import { createSelector } from '#/store/createSelector';
import type { AppState } from '#/store/store';

export const STATUS = { REDEEMED: 'redeemed', AVAILABLE: 'available' } as const;

export interface RewardItem extends Omit<RewardTemplate, 'action'>, Partial<RedeemDetails> {
  status: (typeof STATUS)[keyof typeof STATUS];
  /** Empty for a redeemed reward that is no longer offered. */
  action: RewardTemplate['action'] | '';
}

export const isRedeemed = ({ status }: Partial<RewardItem>) => status === STATUS.REDEEMED;

/** One item for each reward: its first redeem, else its first template. */
export function mergeRewards(redeems: RedeemRecord[], templates: RewardTemplate[]): RewardItem[] {
  // The template's fields win over a redeem's fields of the same name, so discountCode is put back
  // from the redeem afterwards.
  const redeemed = redeems.map(
    ({ redeemTemplate, ...redeem }): RewardItem => ({
      ...redeem,
      ...redeemTemplate,
      status: STATUS.REDEEMED,
      discountCode: redeem.discountCode,
      action: templates.find((each) => each.parentTemplateId === redeemTemplate.parentTemplateId)?.action ?? '',
    }),
  );
  const available = templates.map((template): RewardItem => ({ ...template, status: STATUS.AVAILABLE }));
  const parents = new Set<string>();
  // Set.add returns the set, which is truthy, so the first item of a parent passes and later ones
  // drop out. Redeemed A and A with templates A and B give redeemed A and available B.
  return [...redeemed, ...available].filter(
    ({ parentTemplateId }) => !parents.has(parentTemplateId) && parents.add(parentTemplateId),
  );
}

export const GIFTS = 'Halvora Gifts';

/** Older rewards name their categories differently. */
const GROUPS: Record<string, string | undefined> = { DISCOUNT: GIFTS, VIRTUAL_CLASS: 'Mini Nutrition Clips' };

/**
 * Available rewards come first, then the latest redeem, then the lower price; a difference of 0
 * passes on to the next rule.
 */
const inStoreOrder = (one: RewardItem, other: RewardItem) =>
  Number(isRedeemed(one)) - Number(isRedeemed(other)) ||
  (other.redeemDate ?? 0) - (one.redeemDate ?? 0) ||
  one.points - other.points;

const itemsOf = (state: AppState) => state.redeem.data;

/** By category, in the order in which the categories are shown. */
export const getRewardRedeemsGroupByCategory = createSelector(
  [itemsOf, (state: AppState) => state.redeem.categories],
  (items, categories) => {
    const groups: Record<string, { data: RewardItem[]; translation?: string }> = {};
    for (const { category, translation } of categories) {
      // filter makes a new array, so the sort leaves the state's list alone. An item whose
      // category isn't listed appears in no group.
      const data = items.filter((item) => (GROUPS[item.category] ?? item.category) === category).sort(inStoreOrder);
      if (data.length > 0) groups[category] = { data, translation };
    }
    return groups;
  },
);

/**
 * The start is included and the end is not. A missing or zero expireTime means no end.
 */
const isOnOffer = ({ dateSetting }: RewardItem, now: number) =>
  now >= (dateSetting?.startTime ?? 0) && (!dateSetting?.expireTime || now < dateSetting.expireTime);

/**
 * thisMinute is an input just to have the list worked out anew as time passes, since the filter
 * reads the clock itself.
 */
export const getRewardRedeems = createSelector([itemsOf, thisMinute], (items) =>
  items.filter((item) => isRedeemed(item) || isOnOffer(item, Date.now())),
);

/**
 * One shared object, so that repeated misses give the same reference and don't look like a change.
 */
const NO_REWARD = {};

export const getProductDetails = (state: AppState, parentTemplateId?: string): Partial<RewardItem> =>
  itemsOf(state).find((item) => item.parentTemplateId === parentTemplateId) ?? NO_REWARD;

/**
 * A survey still waiting to be sent counts as done, like one already on the reward.
 */
function microClassOf({ microClass, author, survey, ...reward }: Partial<RewardItem>, isSurveyQueued: boolean) {
  if (!microClass) return null;
  return {
    ...reward,
    video: microClass.fileUrl,
    intro: microClass.content,
    language: microClass.description,
    duration: microClass.duration,
    previewDuration: microClass.previewDuration,
    speaker: {
      name: author?.user?.profile?.fullName ?? '',
      photo: author?.avatarUrl,
      role: author?.role ?? '',
      description: author?.description ?? '',
    },
    surveyDone: isSurveyQueued || Boolean(survey?.length),
  };
}

export type MicroClass = NonNullable<ReturnType<typeof microClassOf>>;

/** The selector of one video class. It gives null for a reward without a video. */
export const getMicroClass = (parentTemplateId?: string) =>
  createSelector(
    [
      (state: AppState) => getProductDetails(state, parentTemplateId),
      ({ redeem }: AppState) =>
        redeem.rating.offlineRatingRequests.some((request) => request.parentTemplateId === parentTemplateId),
    ],
    microClassOf,
  );
