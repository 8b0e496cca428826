/*
 * Parses the times in the reward answers: reward lists, points details and redeemed rewards. The
 * two paged parsers take the items with contentOf, convert each one and let withContent put them
 * back into the page, whereas the redeem parsers work on a single item or a plain array.
 */
import { contentOf, type ServerTime, timeOrNull, withTimes } from './parsedTimes';
import { parseTime } from './parseTime';

interface Stamps {
  createdAt?: ServerTime;
  updatedAt?: ServerTime;
}

interface Page<T> {
  data?: { content?: T[] | null } | null;
}

/**
 * Spreading the answer and its data keeps their other fields next to the new content. Null data
 * spreads to nothing, so the result has a data object anyway.
 */
const withContent = <A extends Page<unknown>, T>(answer: A, content: T[]) => ({
  ...answer,
  data: { ...answer.data, content } as Omit<NonNullable<A['data']>, 'content'> & { content: T[] },
});

interface ServerTemplate extends Stamps {
  dateSetting?: { startTime?: ServerTime; expireTime?: ServerTime } | null;
}

export const parseRewardList = <T extends ServerTemplate, A extends Page<T>>(answer: A & Page<T>) =>
  withContent(
    answer,
    contentOf<T>(answer).map((template) => ({
      ...withTimes(template, 'createdAt', 'updatedAt'),
      dateSetting: {
        ...template.dateSetting,
        startTime: timeOrNull(template.dateSetting?.startTime),
        expireTime: timeOrNull(template.dateSetting?.expireTime),
      },
    })),
  );

export const parsePointsDetailList = <T extends Stamps & { date?: ServerTime }, A extends Page<T>>(
  answer: A & Page<T>,
) =>
  withContent(
    answer,
    contentOf<T>(answer).map((detail) => withTimes(detail, 'createdAt', 'updatedAt', 'date')),
  );

interface ServerRedeem extends Stamps {
  redeemDate?: ServerTime;
  rewardRedeemTemplate?: Stamps | null;
}

/**
 * A null, empty or zero redeemDate reaches parseTime as undefined. The template is spread into a
 * new object first, so withTimes gets an object even when none was sent. The result goes under
 * redeemTemplate, and the sent field stays.
 */
export const parseRewardRedeem = <T extends ServerRedeem>(redeem: T) => ({
  ...withTimes(redeem, 'createdAt', 'updatedAt'),
  redeemDate: parseTime(redeem.redeemDate || undefined),
  redeemTemplate: withTimes(
    { ...redeem.rewardRedeemTemplate } as NonNullable<T['rewardRedeemTemplate']>,
    'createdAt',
    'updatedAt',
  ),
});

/**
 * Unlike the paged parsers, this keeps nothing of the answer but its data. A null list becomes an
 * empty one.
 */
export const parseRewardRedeemedList = <T extends ServerRedeem>(answer: { data?: T[] | null }) => ({
  data: (answer.data ?? []).map((redeem) => parseRewardRedeem(redeem)),
});
