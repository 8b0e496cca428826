/*
 * Turns device readings into points and lets a patient spend them on rewards. No balance is
 * stored: the history is built anew from the readings and the redeemed rewards, and the balance is
 * its sum. Redeeming checks the catalogue and that balance, then lowers the stock and records the
 * redeem, which thereby counts as spent from the next look at the history. REST and GraphQL share
 * these steps and differ in how they shape the answers: GraphQL encodes template ids, REST leaves
 * them plain.
 */
import type { Context } from 'hono';
import { REWARD_CATEGORIES, REWARDS, type Reward } from '../content/rewards.ts';
import { type Domain, globalId, listPage, originOf, pageOf, Refused, type Services, success } from '../domain.ts';
import type { Resolver } from '../graphql.ts';
import { monthOf } from '../patientRecord.ts';
import { keptFor, type Patient, perPatient } from '../patients.ts';
import { readingsOf } from '../readings.ts';
import { DAY } from '../times.ts';

/**
 * Counts from the moment of the call, so a template's dates move along with the clock. A negative
 * number gives a past time.
 */
const inDays = (days: number) => new Date(Date.now() + days * DAY).toISOString();

/** One line of the points' history. */
interface PointsLine {
  /**
   * The prefix tells apart lines with the same source: a reading that also brings a bonus yields
   * both points-… and bonus-….
   */
  id: string;
  category: 'POINTS' | 'REWARD_REDEEM';
  /** A vital group, a bonus or what was redeemed. */
  type: string;
  /**
   * Negative for a redeemed reward, so that a plain sum over the history gives the balance.
   */
  points: number;
  date: string;
  createdAt: string;
  updatedAt: string;
  /**
   * The UTC day, cut from the ISO text. Readings are counted by the server's local day, so the two
   * can differ around midnight.
   */
  rewardDate: string;
  timezone: string;
}

/**
 * The country is the one part that the code reads. Whatever else the app sends is kept and handed
 * back with it.
 */
interface ShippingInfo {
  address?: { country?: string };
}

interface Redeem {
  id: string;
  /**
   * The catalogue's own object, not a snapshot. A survey finds its redeem by this identity, and
   * later changes to the stock or views show here too.
   */
  template: Reward;
  redeemDate: string;
  /**
   * Null for a reward without a store.
   */
  discountCode: { code: string; status: string } | null;
  shippingInfo: ShippingInfo | null;
  survey: { id: string; memberId: string; status: string }[];
}

/** The bonus for so many days with a reading in one month. */
const MILESTONES: Record<number, [type: string, points: number]> = {
  4: ['MEASUREMENT_MILESTONE_4', 50],
  8: ['MEASUREMENT_MILESTONE_8', 100],
  12: ['MEASUREMENT_MILESTONE_12', 150],
  16: ['VITALS_MEASUREMENT', 200],
};

/**
 * With three rewarded readings, a day earns at most 15 points before bonuses.
 */
const POINTS_FOR_A_READING = 5;
/** Later readings of the same day earn nothing. */
const REWARDED_READINGS = 3;

/**
 * The sign of the points picks the category, so callers must pass what was spent as a negative
 * number.
 */
const lineOf = (id: string, type: string, points: number, time: number): PointsLine => {
  const date = new Date(time).toISOString();
  return {
    id,
    category: points < 0 ? 'REWARD_REDEEM' : 'POINTS',
    type,
    points,
    date,
    createdAt: date,
    updatedAt: date,
    rewardDate: date.slice(0, 10),
    timezone: 'America/Chicago',
  };
};

/** What the readings of devices earned, the oldest first. */
function earnedBy(patient: Patient): PointsLine[] {
  // The filter also makes a new array, so the sort below leaves the patient's own list in its
  // order.
  const taken = readingsOf(patient).list.filter(
    ({ type, severity, manualInput }) => type !== 'EXERCISE' && severity !== 'MISSED' && !manualInput,
  );
  // Both counters rely on the readings coming oldest first: otherwise the wrong readings of a day
  // would be rewarded, and a bonus would land on the wrong date.
  const readingsByDay: Record<string, number> = {};
  const daysByMonth: Record<string, number> = {};
  return taken
    .sort((one, other) => one.date - other.date)
    .flatMap(({ id, type, date }) => {
      const day = new Date(date).toDateString();
      const month = monthOf(date);
      readingsByDay[day] = (readingsByDay[day] ?? 0) + 1;
      // The fourth reading of a day gives an empty list, which flatMap drops from the history.
      if (readingsByDay[day] > REWARDED_READINGS) return [];
      const lines = [lineOf(`points-${id}`, type, POINTS_FOR_A_READING, date)];
      // Just the first reading of a day adds to the month's days, so three readings on one day
      // bring no bonus nearer.
      if (readingsByDay[day] > 1) return lines;
      daysByMonth[month] = (daysByMonth[month] ?? 0) + 1;
      // An exact match pays each bonus once a month: day 4 finds 50 points, day 5 finds nothing.
      // Sixteen days with one reading each earn 16 × 5 = 80 and 50 + 100 + 150 + 200 = 500,
      // together 580.
      const bonus = MILESTONES[daysByMonth[month]];
      return bonus ? [...lines, lineOf(`bonus-${id}`, ...bonus, date)] : lines;
    });
}

/**
 * The latest first, since a new redeem goes to the front. The search for a survey's redeem depends
 * on that order.
 */
export const redeemsOf = perPatient(() => [] as Redeem[]);

/**
 * The price is read from the template at each call and negated, so a reward of 200 points becomes
 * a line of -200.
 */
const spentBy = (patient: Patient) =>
  redeemsOf(patient).map(({ id, template, redeemDate }) =>
    lineOf(
      `redeem-${id}`,
      template.action === 'VIDEO' ? 'VIRTUAL_CLASS' : 'DISCOUNT',
      -template.points,
      Date.parse(redeemDate),
    ),
  );

/** The whole history, the latest first. */
const historyOf = (patient: Patient) =>
  [...spentBy(patient), ...earnedBy(patient).reverse()].sort((one, other) => other.date.localeCompare(one.date));

/**
 * Walks the whole history at each call, so a new reading or redeem counts at once without an
 * update elsewhere.
 */
export const balanceOf = (patient: Patient) => historyOf(patient).reduce((sum, { points }) => sum + points, 0);

/** How many are left and how often each was seen is the same for all patients. */
const catalogueOf = keptFor((_services: Services) => REWARDS.map((reward) => ({ ...reward })));

/**
 * The encoded form of a template's own id. A parent's id is encoded without this prefix.
 */
const templateId = (id: string) => btoa(`reward_redeem_template:${id}`);

/** The GraphQL form names a template and its parent by encoded ids. */
const findReward = (services: Services, id: unknown) =>
  catalogueOf(services).find((reward) =>
    [reward.id, reward.parentTemplateId, templateId(reward.id), btoa(reward.parentTemplateId)].includes(String(id)),
  );

/**
 * Gives a catalogue entry the app's form. The parts for a class, a host or a store are built just
 * for rewards that have them; otherwise the missing value passes through.
 */
const templateOf = (reward: Reward, origin: string) => {
  // These fields are taken out because they go out in another form below. What remains in the rest
  // is sent unchanged.
  const { picture, video, host, store, startsIn, expiresIn, ...fields } = reward;
  return {
    __typename: 'RewardRedeemTemplate',
    ...fields,
    createdAt: inDays(startsIn),
    updatedAt: inDays(startsIn),
    iconUrl: `${origin}/pictures/${picture}.png`,
    images: [`${origin}/pictures/${picture}.png`],
    dateSetting: { startTime: inDays(startsIn), expireTime: expiresIn === undefined ? null : inDays(expiresIn) },
    microClass: video && {
      description: 'English',
      content: video.content,
      duration: video.duration,
      previewDuration: video.previewDuration,
      fileUrl: `${origin}/pictures/${video.file}`,
    },
    author: host && {
      role: host.role,
      description: host.description,
      info: host.description,
      avatarUrl: `${origin}/pictures/dietitian.png`,
      user: { __typename: 'User', id: 'host-1', profile: { fullName: host.name } },
    },
    discountInfo: store && { discount: store.discount, storeLink: `${origin}${store.storeLink}` },
  };
};

/**
 * Makes all its checks before the first change, so a refusal leaves stock and history as they
 * were. Nothing is awaited in between, so two requests can't both take the last item.
 */
function redeem(services: Services, patient: Patient, id: unknown, shippingInfo: ShippingInfo | null): Redeem {
  const reward = findReward(services, id);
  if (!reward) throw new Refused('Reward not found');
  if (reward.remaining < 1) throw new Refused('None left');
  // A balance equal to the price is enough: 200 points buy a reward of 200 and leave 0.
  if (balanceOf(patient) < reward.points) throw new Refused('Not enough points');
  if (reward.action === 'PHYSICAL_GIFT' && !shippingInfo) throw new Refused('No address to ship to');
  // Lowers the stock in the shared catalogue, so other patients see one less as well.
  reward.remaining -= 1;
  const made: Redeem = {
    id: crypto.randomUUID(),
    template: reward,
    redeemDate: new Date().toISOString(),
    discountCode: reward.store ? { code: `HALVORA${reward.store.discount}-${reward.id}`, status: 'ACTIVE' } : null,
    shippingInfo,
    survey: [],
  };
  // This also takes the points, since the history reads its spending from this list.
  redeemsOf(patient).unshift(made);
  return made;
}

/**
 * Adds the answer to the patient's latest redeem of that reward. An unknown id finds no reward,
 * hence no redeem, and ends in the same refusal as a reward not redeemed.
 */
function addSurvey(services: Services, patient: Patient, id: unknown, status: unknown) {
  const reward = findReward(services, id);
  const answered = redeemsOf(patient).find(({ template }) => template === reward);
  if (!answered) throw new Refused('Reward not redeemed');
  const survey = { id: crypto.randomUUID(), memberId: patient.memberId, status: String(status) };
  answered.survey.push(survey);
  return survey;
}

/**
 * Views are counted in the shared catalogue, for all patients together, and repeated views by one
 * patient count again.
 */
function addView(services: Services, id: unknown) {
  const reward = findReward(services, id);
  if (!reward) throw new Refused('Reward not found');
  reward.views += 1;
  return reward;
}

/**
 * Takes patient and origin first and returns a function for one redeem, so that it fits both a map
 * over the list and a single new redeem.
 */
const restRedeem =
  (patient: Patient, origin: string) =>
  ({ template, ...made }: Redeem) => ({
    ...made,
    memberId: patient.memberId,
    createdAt: made.redeemDate,
    updatedAt: made.redeemDate,
    templateId: template.id,
    parentTemplateId: template.parentTemplateId,
    rewardRedeemTemplate: templateOf(template, origin),
  });

/**
 * Differs from the REST form in its encoded ids, the added user and the country, which becomes an
 * object: 'US' turns into { code: 'US' }. Shipping info that is null stays null.
 */
const graphqlRedeem =
  (patient: Patient, origin: string) =>
  ({ template, shippingInfo, ...made }: Redeem) => ({
    __typename: 'RewardRedeem',
    ...made,
    shippingInfo: shippingInfo && {
      ...shippingInfo,
      address: { ...shippingInfo.address, country: { code: shippingInfo.address?.country } },
    },
    user: {
      __typename: 'User',
      id: globalId(patient.memberId),
      profile: {
        __typename: 'MemberProfile',
        firstName: patient.firstName,
        lastName: patient.lastName,
        fullName: `${patient.firstName} ${patient.lastName}`,
      },
    },
    redeemTemplate: {
      ...templateOf(template, origin),
      id: templateId(template.id),
      parentTemplateId: btoa(template.parentTemplateId),
    },
  });

/** Months are written YYYYMM. */
function statistics(patient: Patient, monthOfYear: string) {
  // Redeemed rewards are left out, so the total is what the month earned and not what is left of
  // it.
  const earned = historyOf(patient).filter(
    ({ date, points }) => points > 0 && monthOf(Date.parse(date)) === monthOfYear,
  );
  // The bonus lines are recognised by their type, so a new milestone above is picked up here
  // without a change.
  const bonuses = Object.values(MILESTONES).map(([type]) => type);
  return {
    monthOfYear,
    totalPoints: earned.reduce((sum, { points }) => sum + points, 0),
    milestones: earned.filter(({ type }) => bonuses.includes(type)),
  };
}

export const rewards: Domain = {
  rest(routes, services) {
    const { patientOf } = services;
    // Wraps a handler: it finds the patient, awaits the answer, whether plain or a promise, and
    // puts it into the success form. A Refused thrown on the way passes through to the caller.
    const answering = (answer: (context: Context, patient: Patient) => unknown) => async (context: Context) =>
      success(context, await answer(context, patientOf(context)));

    routes.get(
      '/reward-template/order/:memberId',
      answering(() => REWARD_CATEGORIES),
    );
    routes.post(
      '/reward-template/search-reward/:memberId',
      answering(async (context) => {
        // The page is cut first, so just its rewards are converted.
        const page = pageOf(catalogueOf(services), await context.req.json());
        return { ...page, content: page.content.map((reward) => templateOf(reward, originOf(context))) };
      }),
    );
    routes.post(
      '/reward-template/add-view/:id',
      answering((context) => {
        const { id, views } = addView(services, context.req.param('id'));
        return { id, views };
      }),
    );
    routes.get(
      '/patient/:memberId/patient-reward',
      answering((_context, patient) => ({ points: balanceOf(patient) })),
    );
    routes.post(
      '/challenge-reward-details/search',
      answering(async (context, patient) => pageOf(historyOf(patient), await context.req.json())),
    );
    routes.get(
      '/challenge-reward-details/statistics/:memberId/:month',
      answering((context, patient) => statistics(patient, context.req.param('month') ?? '')),
    );
    routes.get(
      '/reward-redeem/list/:memberId',
      answering((context, patient) => redeemsOf(patient).map(restRedeem(patient, originOf(context)))),
    );
    routes.post(
      '/reward-redeem',
      answering(async (context, patient) => {
        const { templateId: id, shippingInfo } = await context.req.json();
        return restRedeem(patient, originOf(context))(redeem(services, patient, id, shippingInfo));
      }),
    );
    routes.post(
      '/reward-redeem/survey',
      answering(async (context, patient) => {
        // The survey names the reward by its parent's id, which findReward accepts as well as the
        // reward's own.
        const { parentTemplateId, status } = await context.req.json();
        return addSurvey(services, patient, parentTemplateId, status);
      }),
    );
  },

  graphql(services, patient, origin): Record<string, Resolver> {
    // Without a patient there are no resolvers, so those below can rely on having one.
    if (!patient) return {};
    const form = graphqlRedeem(patient, origin);
    return {
      getPatientReward: () => ({
        __typename: 'PatientReward',
        id: `reward-${patient.memberId}`,
        points: balanceOf(patient),
      }),
      challengeRewardList: (args) =>
        listPage(historyOf(patient), args, (line) => ({ __typename: 'ChallengeReward', ...line })),
      getRewardRedeemList: (args) => listPage(redeemsOf(patient), args, form),
      rewardRedeem: ({ rewardRedeemTemplateId, shippingInfo }) =>
        form(redeem(services, patient, rewardRedeemTemplateId, shippingInfo as ShippingInfo | null)),
      // Answers with the encoded id of the reward found, whichever of the accepted ids the app
      // sent.
      addRedeemViews: ({ parentTemplateId }) => {
        const { id, views } = addView(services, parentTemplateId);
        return { __typename: 'RewardRedeemTemplate', id: templateId(id), views };
      },
      insertRewardRedeemSurvey: ({ rewardRedeemTemplateId, status }) => ({
        __typename: 'RewardRedeemSurvey',
        ...addSurvey(services, patient, rewardRedeemTemplateId, status),
      }),
    };
  },
};
