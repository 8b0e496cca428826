import { act, fireEvent, screen } from '@testing-library/react-native';
import { load } from '#/features/food/foodDiarySlice';
import { viewFoodEntry } from '#/features/food/foodEntryFormSlice';
import { navigate, openRoutes } from '#/navigation/navService';
import { openPages, pressBack, settle, startClock, tap, tapTogether } from '#/testing/resultsTesting';
import { mealsOf } from '../../../local-backend/domains/food';

beforeEach(() => startClock());
afterEach(() => jest.useRealTimers());

test('a meal is saved as the one that was chosen last', async () => {
  const { app, backend, dispatch } = openPages({ username: 'maria' });
  const patient = backend.services.patients.find(({ username }) => username === 'maria')!;
  act(() => void dispatch(load()));
  await settle();
  act(() => dispatch(viewFoodEntry(app.store.getState().foodDiary.entryMap['meal-1'])));
  await settle();
  await act(async () => navigate('EditFoodEntry'));
  await tapTogether('Snack', 'Save Changes');
  expect(mealsOf(patient)[0]).toMatchObject({ id: 'meal-1', mealType: 'SNACK' });
});

test('what was changed on a meal waits under the chat while another one is looked at and changed', async () => {
  const { app, dispatch } = openPages({ username: 'maria' });
  const change = async (id: string, meal: string) => {
    await act(async () => dispatch(viewFoodEntry({ id })));
    await settle();
    await act(async () => navigate('EditFoodEntry'));
    await tap(meal);
  };
  await change('meal-1', 'Snack');
  await act(async () => navigate('Chat'));
  await change('meal-7', 'Dinner');
  await tap('Save Changes');
  for (let pressed = 0; pressed < 2; pressed += 1) await pressBack();
  await tap('Save Changes');
  const { entryMap } = app.store.getState().foodDiary;
  expect([entryMap['meal-1'].mealType, entryMap['meal-7'].mealType]).toEqual(['snack', 'dinner']);
});

test.each([
  ['note page', []],
  ['edit, whose note was only looked at', ['Done']],
])('a note that is written over the chat isn’t taken away by the same meal’s %s below', async (_, before) => {
  const { app, dispatch } = openPages({ username: 'maria' });
  const buttons = ['Done', 'Save Changes'];
  const openNote = async () => {
    await act(async () => dispatch(viewFoodEntry({ id: 'meal-1' })));
    await settle();
    for (const page of ['EditFoodEntry', 'FoodNoteTextInput'] as const) await act(async () => navigate(page));
  };
  await openNote();
  for (const button of before) await tap(button);
  await act(async () => navigate('Chat'));
  await openNote();
  fireEvent.changeText(screen.getByPlaceholderText('Enter notes about your meal'), 'with rice');
  for (const button of buttons) await tap(button);
  for (let pressed = 0; pressed < 2; pressed += 1) await pressBack();
  for (const button of buttons.slice(before.length)) await tap(button);
  expect(app.store.getState().foodDiary.entryMap['meal-1'].note).toBe('with rice');
});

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
