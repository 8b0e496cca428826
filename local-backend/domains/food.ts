/*
 * Keeps each patient's food log and serves it over REST and GraphQL. Routes, resolvers and the
 * care team's review all work on the one list from mealsOf, which has to stay sorted newest first.
 * Meals are stored with bare file keys and get their picture links just before an answer leaves.
 * Times are stored as text; GraphQL answers turn them back into numbers, while REST answers send
 * the text.
 */
import { type Domain, listPage, originOf, pageOf, Refused, refusal, type Services, success } from '../domain.ts';
import type { Resolver } from '../graphql.ts';
import { type Patient, perPatient } from '../patients.ts';
import { DIETITIAN, fullName } from '../staff.ts';
import { DAY, timeOf, utcText } from '../times.ts';
import { linkTo } from './files.ts';

interface Meal {
  id: string;
  note: string;
  mealType: string;
  createdAt: string;
  /** A stored picture, or one of the seeded drawings. */
  images: { fileKey: string }[];
  /**
   * Null until someone reviews the meal.
   */
  rating: { star: number } | null;
  comments: { text: string; commentedBy: { profile: { fullName: string } }; commentedAt: string }[];
}

const REVIEWER = { profile: { fullName: `${fullName(DIETITIAN)}, ${DIETITIAN.title}` } };

/**
 * The days count back to the review, and the meal itself lies one day earlier. The row [1, 18, …]
 * is a dinner at 18:10 two days ago, reviewed at 18:10 yesterday. A row with 0 days should have no
 * review, since its comment could lie later today than now.
 */
type SeededMeal = [daysAgo: number, hour: number, mealType: string, picture: string, note: string, review?: string];

const SEEDED: SeededMeal[] = [
  [0, 7, 'BREAKFAST', 'oatmeal', 'Oatmeal with blueberries and a few walnuts'],
  [1, 18, 'DINNER', 'fish', 'Baked salmon, green beans and half a cup of brown rice', 'Great balance! Keep it up.'],
  [1, 12, 'LUNCH', 'salad', 'Chicken salad, dressing on the side', 'Lots of colour on this plate.'],
  [2, 7, 'BREAKFAST', 'eggs', 'Two eggs and a slice of whole-wheat toast', 'Good protein to start the day.'],
  [3, 15, 'SNACK', 'apple', 'An apple with peanut butter', 'One tablespoon of peanut butter is a good measure.'],
  [4, 18, 'DINNER', 'soup', 'Lentil soup', 'Lentils are a good source of fibre. Was there salt added?'],
  [6, 12, 'LUNCH', 'salad', 'Bean salad with avocado'],
  [7, 7, 'BREAKFAST', 'oatmeal', 'Oatmeal and half a banana', 'Half a banana is the right portion.'],
  [9, 18, 'DINNER', 'fish', 'Tilapia tacos on corn tortillas', 'Two tortillas are about 30 g of carbohydrates.'],
  [11, 12, 'LUNCH', 'soup', 'Vegetable soup and crackers'],
  [13, 7, 'BREAKFAST', 'eggs', 'Scrambled eggs with spinach', 'Spinach was a good idea.'],
  [15, 15, 'SNACK', 'apple', 'Apple slices'],
  [18, 18, 'DINNER', 'fish', 'Shrimp with zucchini noodles', 'A tasty way to save carbohydrates.'],
];

/**
 * Hours are in the time zone of the process, and setHours returns the milliseconds that utcText
 * then takes.
 */
const dayAndHour = (daysAgo: number, hour: number) =>
  utcText(new Date(Date.now() - daysAgo * DAY).setHours(hour, 10, 0, 0));

/**
 * Stars run from 3 to 5 by position in the table: the second row has index 1 and gets 4 stars, the
 * fourth has index 3 and gets 3. Moving rows therefore changes both ids and stars.
 */
const seededMeal = ([daysAgo, hour, mealType, picture, note, review]: SeededMeal, index: number): Meal => ({
  id: `meal-${index + 1}`,
  note,
  mealType,
  createdAt: dayAndHour(daysAgo + 1, hour),
  images: [{ fileKey: `pictures/${picture}.png` }],
  rating: review ? { star: 3 + (index % 3) } : null,
  comments: review
    ? [
        {
          text: review,
          commentedBy: REVIEWER,
          commentedAt: dayAndHour(daysAgo, hour),
        },
      ]
    : [],
});

/** The patient's meals, newest first. */
export const mealsOf = perPatient(({ enrolled, username }): Meal[] =>
  enrolled && username !== 'wendy' ? SEEDED.map(seededMeal) : [],
);

/**
 * Takes just these four fields from the request, so an id, a rating or comments sent along have no
 * effect.
 */
function addMeal(patient: Patient, { note, mealType, images, createdAt }: Partial<Meal>) {
  const meal: Meal = {
    id: crypto.randomUUID(),
    note: note ?? '',
    mealType: mealType ?? 'SNACK',
    createdAt: utcText(timeOf(createdAt)),
    images: images ?? [],
    rating: null,
    comments: [],
  };
  const meals = mealsOf(patient);
  meals.push(meal);
  // The app may log a meal for an earlier time, so putting it at the front wouldn't do. Comparing
  // the stored texts backwards puts the latest first.
  meals.sort((one, other) => other.createdAt.localeCompare(one.createdAt));
  return meal;
}

/**
 * The time can't be changed here, so the list needs no new sorting. An unknown id gives null,
 * which REST turns into a 404 and GraphQL into an error.
 */
function editMeal(patient: Patient, id: unknown, { note, mealType }: Partial<Meal>) {
  const meal = mealsOf(patient).find((each) => each.id === id);
  if (!meal) return null;
  Object.assign(meal, { note, mealType });
  return meal;
}

/** The dietitian's review of the latest meal. */
export function reviewLatestMeal(patient: Patient, text: string, star = 4) {
  // The first meal is the latest because addMeal keeps the list sorted.
  const [meal] = mealsOf(patient);
  if (!meal) throw new Refused('The patient has logged no meal');
  meal.rating = { star };
  // Comments add up over several reviews, while the rating above is replaced.
  meal.comments.push({ text, commentedBy: REVIEWER, commentedAt: utcText(Date.now()) });
  return meal;
}

/**
 * Works on a copy, so links never get into the stored meals.
 */
const withLinks = (services: Services, origin: string) => (meal: Meal) => ({
  ...meal,
  images: meal.images.map(({ fileKey }) => {
    // Seeded drawings lie at a fixed path under the origin. Uploaded pictures need a signed link,
    // which is null while nothing is stored under the key.
    const link = fileKey.startsWith('pictures/') ? `${origin}/${fileKey}` : linkTo(services, origin, fileKey);
    return { fileKey, link, thumbnailLink: link };
  }),
});

const UNKNOWN = 'Food log not found';

export const food: Domain = {
  rest(routes, services) {
    const { patientOf } = services;
    routes.post('/food-log', async (context) => {
      const meal = addMeal(patientOf(context), await context.req.json());
      return success(context, withLinks(services, originOf(context))(meal));
    });
    routes.post('/food-log/search', async (context) => {
      // The page is cut first, so links are made just for the meals that are sent.
      const page = pageOf(mealsOf(patientOf(context)), await context.req.json());
      return success(context, { ...page, content: page.content.map(withLinks(services, originOf(context))) });
    });
    routes.get('/food-log/:id', (context) => {
      const meal = mealsOf(patientOf(context)).find(({ id }) => id === context.req.param('id'));
      return meal ? success(context, withLinks(services, originOf(context))(meal)) : refusal(context, 404, UNKNOWN);
    });
    routes.put('/food-log/:id', async (context) => {
      const meal = editMeal(patientOf(context), context.req.param('id'), await context.req.json());
      return meal ? success(context, withLinks(services, originOf(context))(meal)) : refusal(context, 404, UNKNOWN);
    });
  },

  graphql(services, patient, origin): Record<string, Resolver> {
    if (!patient) return {};
    // The time comes after the spread, so the number replaces the stored text.
    const form = (meal: Meal) => ({ ...withLinks(services, origin)(meal), createdAt: timeOf(meal.createdAt) });
    return {
      foodLogList: (args) => listPage(mealsOf(patient), args, form),
      getFoodLog: ({ id }) => {
        const meal = mealsOf(patient).find((each) => each.id === id);
        return meal ? form(meal) : null;
      },
      createFoodLog: (meal) => form(addMeal(patient, meal)),
      editFoodLog: ({ id, ...changes }) => {
        const meal = editMeal(patient, id, changes);
        if (!meal) throw new Error(UNKNOWN);
        return form(meal);
      },
    };
  },

  moves: {
    'Meals and symptoms': [
      {
        name: 'meal-rating',
        label: 'Rate the latest meal, without a message',
        field: 'Stars, 1 to 5',
        run({ patient, text }) {
          // Empty text passes and counts as 4 stars below; "0", "6" and "45" are refused.
          if (!/^[1-5]?$/.test(text)) throw new Refused('Give 1 to 5 stars');
          reviewLatestMeal(patient, 'Thank you for logging this meal.', Number(text || 4));
        },
      },
    ],
  },
};
