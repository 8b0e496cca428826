import { act } from '@testing-library/react-native';
import { load } from '#/features/food/foodDiarySlice';
import { viewFoodEntry } from '#/features/food/foodEntryFormSlice';
import { navigate, openRoutes } from '#/navigation/navService';
import { openPages, settle, startClock } from '#/testing/resultsTesting';

beforeEach(() => startClock());
afterEach(() => jest.useRealTimers());

test('a reviewed meal can’t be edited, also when a message opens it over another one', async () => {
  const { app, dispatch } = openPages({ username: 'maria' });
  const show = async (isReviewed: boolean) => {
    const meals = Object.values(app.store.getState().foodDiary.entryMap);
    act(() => dispatch(viewFoodEntry(meals.find(({ rating }) => Boolean(rating?.star) === isReviewed) ?? {})));
    await settle();
    return openRoutes().at(-1)?.params;
  };
  act(() => void dispatch(load()));
  await settle();
  expect(await show(false)).toEqual({ reviewed: false });
  act(() => navigate('Chat'));
  await settle();
  expect(await show(true)).toEqual({ reviewed: true });
});
