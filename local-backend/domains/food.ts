import { type Domain, listPage, originOf, pageOf, refusal, type Services, success } from '../domain.ts';
import type { Resolver } from '../graphql.ts';
import { type Patient, perPatient } from '../patients.ts';
import { DAY, timeOf, utcText } from '../times.ts';
import { linkTo } from './files.ts';

interface Meal {
  id: string;
  note: string;
  mealType: string;
  createdAt: string;
  /** A stored picture, or one of the seeded drawings. */
  images: { fileKey: string }[];
  rating: { star: number } | null;
  comments: { text: string; commentedBy: { profile: { fullName: string } }; commentedAt: string }[];
}

type SeededMeal = [daysAgo: number, hour: number, mealType: string, picture: string, note: string, review?: string];

const SEEDED: SeededMeal[] = [
  [0, 12, 'BREAKFAST', 'oatmeal', 'Oatmeal with blueberries and a few walnuts'],
  [1, 23, 'DINNER', 'fish', 'Baked salmon, green beans and half a cup of brown rice', 'Great balance! Keep it up.'],
  [1, 17, 'LUNCH', 'salad', 'Chicken salad, dressing on the side', 'Lots of colour on this plate.'],
  [2, 12, 'BREAKFAST', 'eggs', 'Two eggs and a slice of whole-wheat toast', 'Good protein to start the day.'],
  [3, 20, 'SNACK', 'apple', 'An apple with peanut butter', 'One tablespoon of peanut butter is a good measure.'],
  [4, 23, 'DINNER', 'soup', 'Lentil soup', 'Lentils are a good source of fibre. Was there salt added?'],
  [6, 17, 'LUNCH', 'salad', 'Bean salad with avocado'],
  [7, 12, 'BREAKFAST', 'oatmeal', 'Oatmeal and half a banana', 'Half a banana is the right portion.'],
  [9, 23, 'DINNER', 'fish', 'Tilapia tacos on corn tortillas', 'Two tortillas are about 30 g of carbohydrates.'],
  [11, 17, 'LUNCH', 'soup', 'Vegetable soup and crackers'],
  [13, 12, 'BREAKFAST', 'eggs', 'Scrambled eggs with spinach', 'Spinach was a good idea.'],
  [15, 20, 'SNACK', 'apple', 'Apple slices'],
  [18, 23, 'DINNER', 'fish', 'Shrimp with zucchini noodles', 'A tasty way to save carbohydrates.'],
];

const dayAndHour = (daysAgo: number, hour: number) => {
  const day = utcText(Date.now() - daysAgo * DAY).slice(0, 10);
  return `${day}T${String(hour).padStart(2, '0')}:10:00`;
};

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
          commentedBy: { profile: { fullName: 'Dana Whitfield, RD' } },
          commentedAt: dayAndHour(daysAgo, hour),
        },
      ]
    : [],
});

/** The patient's meals, newest first. */
export const mealsOf = perPatient(({ enrolled }): Meal[] => (enrolled ? SEEDED.map(seededMeal) : []));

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
  meals.sort((one, other) => other.createdAt.localeCompare(one.createdAt));
  return meal;
}

function editMeal(patient: Patient, id: unknown, { note, mealType }: Partial<Meal>) {
  const meal = mealsOf(patient).find((each) => each.id === id);
  if (!meal) return null;
  Object.assign(meal, { note, mealType });
  return meal;
}

const withLinks = (services: Services, origin: string) => (meal: Meal) => ({
  ...meal,
  images: meal.images.map(({ fileKey }) => {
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
};
