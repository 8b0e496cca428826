// Each call in the form of the back end that is in use.
import { editFoodLog, foodLogDetail, foodLogList, uploadFoodLog } from '#/api/foodDiaryApi';
import { parseFoodLog, parseFoodLogList } from '#/api/parsers/logParsers';
import type { FoodDiaryEntry } from '#/api/records/logRecords';
import { PAGE_SIZE } from '#/features/logs/journal';
import type { AppServices } from '#/store/services';
import type { AppState } from '#/store/store';
import type { MealPage } from './diaryState';

export type MealEdit = Pick<FoodDiaryEntry, 'note' | 'mealType'> & { id: string };

let app: AppServices;

export function keepApp(services: AppServices) {
  app = services;
}

function graphQL() {
  if (!app.api) throw new Error('No back end yet');
  return app.api.foodDiary;
}

export const requestPage = async (state: AppState, page: number): Promise<MealPage> =>
  state.functionality.isHV
    ? parseFoodLogList((await foodLogList(state, { size: PAGE_SIZE, page })).data)
    : graphQL().getFoodDiaryEntries({ count: PAGE_SIZE, page });

export async function requestMeal(state: AppState, id: string): Promise<FoodDiaryEntry> {
  const entry = state.functionality.isHV
    ? parseFoodLog((await foodLogDetail(state, id)).data ?? {}).entry
    : await graphQL().getFoodEntryDetails(id);
  if (!entry.id) throw new Error('No such food entry');
  return entry as FoodDiaryEntry;
}

/** Gives the new entry's id. */
export async function createMeal(state: AppState, entry: FoodDiaryEntry): Promise<string> {
  const created = state.functionality.isHV
    ? (await uploadFoodLog(state, entry)).data
    : await graphQL().submitFoodDiaryEntry(entry);
  if (!created?.id) throw new Error('The back end named no food entry');
  return created.id;
}

export const changeMeal = async (state: AppState, edit: MealEdit): Promise<unknown> =>
  state.functionality.isHV ? editFoodLog(state, edit) : graphQL().editFoodLogEntry(edit);
