/*
 * Puts the same meal tests to both ways of reaching a diary: the functions that take the state,
 * and the GraphQL methods of the API object. `roads` gives each way the same four steps, so the
 * tests don't know which one they use. A last test, for the first way alone, checks the addresses
 * that are built from ids.
 */
import { signedInApp } from '#/testing/signedInApp';
import { storeFile } from '../../local-backend/domains/files';
import { mealsOf } from '../../local-backend/domains/food';
import { editFoodLog, type FoodLogRecord, foodLogDetail, foodLogList, uploadFoodLog } from './foodDiaryApi';
import { parseFoodLog, parseFoodLogList } from './parsers/logParsers';
import type { FoodDiaryEntry } from './records/logRecords';

/**
 * The links are local and must not reach the back end. The time is 2017-07-14 02:40:00 in UTC,
 * which the first test expects as text.
 */
const meal = (fileKey: string): FoodDiaryEntry => ({
  note: 'Rice & beans',
  mealType: 'lunch',
  images: [{ fileKey, link: 'file:///local.jpg', thumbnailLink: 'file:///local.jpg' }],
  createdAt: 1_500_000_000_000,
});

/** The same four steps in the form that the slice takes with the flag on, and with it off. */
const roads = {
  rest: ({ app }: ReturnType<typeof signedInApp>) => {
    const state = app.store.getState();
    return {
      create: async (entry: FoodDiaryEntry) => (await uploadFoodLog(state, entry)).data?.id as string,
      list: async (page: number) => parseFoodLogList((await foodLogList(state, { page })).data),
      detail: async (id: string) => parseFoodLog((await foodLogDetail(state, id)).data as FoodLogRecord).entry,
      edit: (entry: FoodDiaryEntry) => editFoodLog(state, entry),
    };
  },
  // Calls the GraphQL methods directly, not `listMeals` and its like, which choose by the flag.
  graphql: ({ api }: ReturnType<typeof signedInApp>) => ({
    create: async (entry: FoodDiaryEntry) => (await api.foodDiary.submitFoodDiaryEntry(entry)).id,
    list: (page: number) => api.foodDiary.getFoodDiaryEntries({ page }),
    detail: (id: string) => api.foodDiary.getFoodEntryDetails(id),
    edit: (entry: FoodDiaryEntry) => api.foodDiary.editFoodLogEntry(entry),
  }),
};

describe.each(['rest', 'graphql'] as const)('over %s', (form) => {
  const start = () => {
    const session = signedInApp(form === 'rest');
    return { ...session, diary: roads[form](session) };
  };

  test('a meal that was sent is found again, and changes when it is edited', async () => {
    const { backend, diary, patient } = start();
    // The file has to be in the storage first, because its link is fetched further down.
    storeFile(backend.services, 'FOOD_LOG/1001/a/rice.jpg', new ArrayBuffer(3), 'image/jpg');
    const id = await diary.create(meal('FOOD_LOG/1001/a/rice.jpg'));
    expect(mealsOf(patient).at(-1)).toMatchObject({
      id,
      createdAt: '2017-07-14T02:40:00',
      mealType: 'LUNCH',
      images: [{ fileKey: 'FOOD_LOG/1001/a/rice.jpg' }],
    });
    const entry = await diary.detail(id);
    expect(entry).toMatchObject({ id, note: 'Rice & beans', rating: null });
    const picture = await fetch(entry.images?.[0].link as string);
    expect(picture.headers.get('content-type')).toBe('image/jpg');

    // An edit sends id, note and meal type only; the empty file key goes nowhere.
    await diary.edit({ ...meal(''), id, note: 'Rice', mealType: 'dinner' });
    const edited = await diary.detail(id);
    expect([edited.note, edited.mealType?.toUpperCase()]).toEqual(['Rice', 'DINNER']);
  });

  test('pages of ten, newest first, with the whole number', async () => {
    const { diary, patient } = start();
    // Two pages must hold all the meals, so the test patient needs ten to twenty of them.
    const all = mealsOf(patient).map(({ id }) => id);
    const [first, second] = [await diary.list(1), await diary.list(2)];
    expect([...first.entries, ...second.entries].map(({ id }) => id)).toEqual(all);
    expect(first.entries).toHaveLength(10);
    expect(first.paginationData.total).toBe(all.length);
  });
});

test('an id from outside never leads to another address', async () => {
  const { app, backend } = signedInApp(true);
  const asked: string[] = [];
  const answer = backend.fetch;
  // Records the path after URL has resolved it, so an id that climbs out shows: ../patient/1001
  // left as it is would give /v1/hv/patient/1001.
  globalThis.fetch = (async (input: string, init: RequestInit) => {
    asked.push(new URL(input).pathname);
    return answer(new Request(input, init));
  }) as typeof fetch;
  for (const id of ['../patient/1001', '..', '1?x=/']) {
    await expect(foodLogDetail(app.store.getState(), id)).rejects.toContain('not found');
  }
  // Five parts are the empty one before the first slash, v1, hv, food-log and the id as a single
  // segment.
  expect(asked.every((path) => path.startsWith('/v1/hv/food-log/') && path.split('/').length === 5)).toBe(true);
});
