/** What points buy. Times are days from now; addresses lie below this back end's own. */
export interface Reward {
  /**
   * Unique in the list, but not its order: 7109 stands between 7104 and 7105, so a position cannot
   * be worked out from an id.
   */
  id: string;
  /**
   * Differs from `id` in every entry, as 7001 does for reward 7101, so the two cannot stand in for
   * each other in a lookup.
   */
  parentTemplateId: string;
  /**
   * Has to equal a `category` of REWARD_CATEGORIES letter by letter. The type is a plain string,
   * so the compiler does not catch a misspelling.
   */
  category: string;
  /**
   * Decides which optional parts an entry has: a VIDEO brings `video` and `host`, both kinds of
   * discount bring `store`, a PHYSICAL_GIFT none of these. The type does not enforce this.
   */
  action: 'VIDEO' | 'PHYSICAL_GIFT' | 'DISCOUNT' | 'THIRD_PARTY_DISCOUNT';
  title: string;
  subTitle: string;
  points: number;
  /**
   * Present only where the price is reduced, and then higher than `points`: 100 against 80 for
   * reward 7102.
   */
  originalPoints?: number;
  /**
   * Set by hand and not derived from `startsIn`, so it stays until somebody removes it.
   */
  isNewReward?: boolean;
  /**
   * Cannot be left out. What is scarce has 5 to 37 here, the rest 100_000.
   */
  remaining: number;
  views: number;
  /**
   * A bare name without folder or ending. Rewards may share one, as 7105 and 7108 do.
   */
  picture: string;
  /** Durations in milliseconds. */
  video?: { file: string; content: string; duration: number; previewDuration: number };
  host?: { name: string; role: string; description: string };
  /**
   * `discount` is in percent, 10 for “10% off supplies”. `storeLink` may already have a query, as
   * in 7106, so a further parameter cannot simply begin with `?`.
   */
  store?: { discount: number; storeLink: string };
  /**
   * Negative for the past: -200 began 200 days ago. Because it is relative, the list looks the
   * same on whatever day the back end runs.
   */
  startsIn: number;
  /**
   * Without it the reward has no end. 60 ends in sixty days; -30 ended thirty days ago.
   */
  expiresIn?: number;
}

/**
 * One object for three rewards: changing it through one of them at run time would change it for
 * the others.
 */
const DANA = {
  name: 'Dana Whitfield',
  role: 'Registered Dietitian',
  description: 'Dana has helped people with diabetes and high blood pressure to enjoy their meals for fifteen years.',
};

/**
 * Rewards refer to `category`, so that text changes only together with theirs; `translation` can
 * change alone.
 */
export const REWARD_CATEGORIES = [
  { category: 'Mini Nutrition Clips', translation: 'Mini Nutrition Clips' },
  { category: 'Halvora Gifts', translation: 'Halvora Gifts' },
  { category: 'Health Services', translation: 'Health Services' },
];

/**
 * Reward 7108 ran from 400 to 30 days ago and is still in the list, so whoever reads it has to
 * compare the times.
 */
export const REWARDS: Reward[] = [
  {
    id: '7101',
    parentTemplateId: '7001',
    category: 'Mini Nutrition Clips',
    action: 'VIDEO',
    title: 'How to read a food label',
    subTitle: 'Serving size, carbohydrates and sodium: the three lines to look at first.',
    points: 50,
    remaining: 100_000,
    views: 412,
    picture: 'label',
    video: {
      file: 'food-label.mp4',
      content: 'What the numbers on a package mean for your blood sugar and blood pressure.',
      duration: 30_000,
      previewDuration: 10_000,
    },
    host: DANA,
    startsIn: -200,
  },
  {
    id: '7102',
    parentTemplateId: '7002',
    category: 'Mini Nutrition Clips',
    action: 'VIDEO',
    title: 'The plate method',
    subTitle: 'Half vegetables, a quarter protein, a quarter starch. No scale needed.',
    points: 80,
    originalPoints: 100,
    isNewReward: true,
    remaining: 100_000,
    views: 96,
    picture: 'plate',
    video: {
      file: 'plate-method.mp4',
      content: 'A simple way to build a meal that keeps your blood sugar steady.',
      duration: 30_000,
      previewDuration: 10_000,
    },
    host: DANA,
    startsIn: -12,
  },
  {
    id: '7103',
    parentTemplateId: '7003',
    category: 'Halvora Gifts',
    action: 'PHYSICAL_GIFT',
    title: 'Water bottle',
    subTitle: 'A 24 oz bottle with marks for every hour of the day.',
    points: 400,
    remaining: 37,
    views: 250,
    picture: 'bottle',
    startsIn: -90,
  },
  {
    id: '7104',
    parentTemplateId: '7004',
    category: 'Halvora Gifts',
    action: 'PHYSICAL_GIFT',
    title: 'Resistance band set',
    subTitle: 'Three bands and a card with eight exercises that you can do on a chair.',
    points: 600,
    originalPoints: 800,
    remaining: 12,
    views: 131,
    picture: 'bands',
    startsIn: -40,
  },
  {
    id: '7109',
    parentTemplateId: '7009',
    category: 'Halvora Gifts',
    action: 'PHYSICAL_GIFT',
    title: 'Kitchen scale and cookbook',
    subTitle: 'Sixty meals with their carbohydrates, and a scale to go with them.',
    points: 15_000,
    remaining: 5,
    views: 58,
    picture: 'scale',
    startsIn: -25,
  },
  {
    id: '7105',
    parentTemplateId: '7005',
    category: 'Halvora Gifts',
    action: 'DISCOUNT',
    title: '10% off supplies',
    subTitle: '10% off your next order of test strips and lancets.',
    points: 150,
    remaining: 100_000,
    views: 508,
    picture: 'strips',
    store: { discount: 10, storeLink: '/pages/shop' },
    startsIn: -300,
  },
  {
    id: '7106',
    parentTemplateId: '7006',
    category: 'Halvora Gifts',
    action: 'THIRD_PARTY_DISCOUNT',
    title: '20% off a vegetable box',
    subTitle: 'Fresh vegetables from farms near you, delivered each week.',
    points: 200,
    remaining: 100_000,
    views: 77,
    picture: 'vegetables',
    video: { file: 'plate-method.mp4', content: 'What to cook from a box.', duration: 30_000, previewDuration: 0 },
    store: { discount: 20, storeLink: '/pages/shop?from=halvora' },
    startsIn: -20,
    expiresIn: 60,
  },
  {
    id: '7107',
    parentTemplateId: '7007',
    category: 'Health Services',
    action: 'VIDEO',
    title: 'One-on-one with a dietitian',
    subTitle: 'Thirty minutes on the phone about your own meals. The care team finds a time with you in the chat.',
    points: 600,
    remaining: 20,
    views: 64,
    picture: 'dietitian',
    video: {
      file: 'plate-method.mp4',
      content: 'What to expect from your first talk with a dietitian.',
      duration: 30_000,
      previewDuration: 10_000,
    },
    host: DANA,
    startsIn: -60,
  },
  {
    id: '7108',
    parentTemplateId: '7008',
    category: 'Halvora Gifts',
    action: 'DISCOUNT',
    title: 'Spring discount',
    subTitle: '15% off supplies in spring.',
    points: 100,
    remaining: 100_000,
    views: 903,
    picture: 'strips',
    store: { discount: 15, storeLink: '/pages/shop' },
    startsIn: -400,
    expiresIn: -30,
  },
];
