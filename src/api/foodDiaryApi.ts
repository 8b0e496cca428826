/*
 * Creates, lists, reads and edits meals over two back ends. The standalone functions call the
 * product back end with a state they are given; the object from `initializeFoodDiaryAPI` holds the
 * GraphQL calls and four methods that read the state, choose by `isHV` and bring most answers to
 * one form. GraphQL reads bypass the cache, so a list asked for after an edit comes from the
 * server.
 */
import { dayjs } from '#/i18n/dates';
import { DATE_FORMAT } from '#/lib/utilities';
import type { AppState } from '#/store/store';
import { parseFoodLog, parseFoodLogList } from './parsers/logParsers';
import type { FoodDiaryEntry } from './records/logRecords';
import { type GraphQLClient, gql } from './transport/graphql';
import type { StateReader } from './transport/productBackend';
import { callProduct, memberId, path } from './transport/productBackend';
import { newestFirst, type Page } from './transport/request';

/** A meal as the product back end keeps it; the parsers of the logs turn it into an entry. */
export type FoodLogRecord = Omit<FoodDiaryEntry, 'createdAt'> & { createdAt: string };

type NewEntry = Pick<FoodDiaryEntry, 'note' | 'images' | 'mealType' | 'createdAt'>;
type EntryEdit = Pick<FoodDiaryEntry, 'id' | 'note' | 'mealType'>;
/**
 * An entry's id may be missing in general, but a change must name its meal.
 */
export type MealEdit = EntryEdit & { id: string };

/**
 * The key alone names a stored picture; links, which may be local, are left out.
 */
const withKeysOnly = (images: FoodDiaryEntry['images']) => images.map(({ fileKey }) => ({ fileKey }));

/**
 * The time goes as UTC text, so 1_500_000_000_000 becomes 02:40 on 14 July 2017 whatever the
 * phone's time zone. The GraphQL call sends the number itself.
 */
export const uploadFoodLog = (state: AppState, { note, images, mealType, createdAt }: NewEntry) =>
  callProduct<{ id: string }>(state, 'POST', '/food-log', {
    memberId: memberId(state),
    note,
    mealType: mealType.toUpperCase(),
    images: withKeysOnly(images),
    createdAt: dayjs.utc(createdAt).format(DATE_FORMAT),
  });

export const foodLogList = (state: AppState, options: { size?: number; page?: number } = {}) =>
  callProduct<Page<FoodLogRecord>>(state, 'POST', '/food-log/search', {
    filter: { memberId: memberId(state) },
    pageInfo: newestFirst(options),
  });

/**
 * The `path` tag keeps an id such as ../patient/1001 within this address, which a plain template
 * wouldn't.
 */
export const foodLogDetail = (state: AppState, id: string) =>
  callProduct<FoodLogRecord>(state, 'GET', path`/food-log/${id}`);

export const editFoodLog = (state: AppState, { id = '', note, mealType }: EntryEdit) =>
  callProduct<FoodLogRecord>(state, 'PUT', path`/food-log/${id}`, { note, mealType: mealType.toUpperCase() });

/**
 * Shared by the list and the single entry, so that both ask for the same fields.
 */
const FOOD_ENTRY = `
  id note mealType createdAt
  images { fileKey link thumbnailLink }
  rating { star }
  comments { text commentedBy { profile { fullName } } commentedAt }`;

const FOOD_LOG_LIST = gql`
  query foodLogList($page: Int, $count: Int, $filters: FoodLogListOpts, $sort: FoodLogListSort) {
    foodLogList(page: $page, count: $count, filters: $filters, sort: $sort) {
      pageInfo { total lastPage }
      data { ${FOOD_ENTRY} }
    }
  }
`;

const GET_FOOD_LOG = gql`
  query getFoodLog($id: EID!) {
    getFoodLog(id: $id) { ${FOOD_ENTRY} }
  }
`;

const CREATE_FOOD_LOG = gql`
  mutation createFoodLog(
    $memberId: EID!
    $note: String
    $images: [ImageTypeInput]
    $mealType: MealTypeEnum
    $createdAt: Date
  ) {
    createFoodLog(memberId: $memberId, note: $note, images: $images, mealType: $mealType, createdAt: $createdAt) { id }
  }
`;

const EDIT_FOOD_LOG = gql`
  mutation editFoodLog($id: EID!, $note: String, $mealType: MealTypeEnum) {
    editFoodLog(id: $id, note: $note, mealType: $mealType) { id }
  }
`;

interface EntryPage {
  data: FoodDiaryEntry[];
  pageInfo: { total: number; lastPage: number };
}

/** The first four ask the back end that is in use, the others the GraphQL one. */
export const initializeFoodDiaryAPI = (client: GraphQLClient, getState: StateReader) => ({
  // The GraphQL branch goes through `this`, so call it on the object; taken off on its own, the
  // method would lose its way there.
  async listMeals({ count, page }: { count: number; page: number }) {
    const state = getState();
    return state.functionality.isHV
      ? parseFoodLogList((await foodLogList(state, { size: count, page })).data)
      : this.getFoodDiaryEntries({ count, page });
  },

  async getMeal(id: string): Promise<FoodDiaryEntry> {
    const state = getState();
    // Missing data becomes an empty record, so that the id check below decides and not the parser.
    const entry = state.functionality.isHV
      ? parseFoodLog((await foodLogDetail(state, id)).data ?? {}).entry
      : await this.getFoodEntryDetails(id);
    // GraphQL gives an empty object for an unknown meal, so one check serves both back ends.
    if (!entry.id) throw new Error('No such food entry');
    return entry as FoodDiaryEntry;
  },

  /** Gives the new entry's id. */
  async createMeal(entry: NewEntry): Promise<string> {
    const state = getState();
    const created = state.functionality.isHV
      ? (await uploadFoodLog(state, entry)).data
      : await this.submitFoodDiaryEntry(entry);
    // An answer without an id counts as a failure, since callers need the id to find the meal
    // again.
    if (!created?.id) throw new Error('The back end named no food entry');
    return created.id;
  },

  // The product back end's answer and the GraphQL one differ in form, hence `unknown`; wait for
  // it, but don't read it.
  async changeMeal(change: MealEdit): Promise<unknown> {
    const state = getState();
    return state.functionality.isHV ? editFoodLog(state, change) : this.editFoodLogEntry(change);
  },

  async getFoodDiaryEntries(options: { count?: number; page?: number } = {}) {
    // Given options override the defaults of page 1 with 10 entries, while the filter and the
    // order come last and can't be overridden.
    const { foodLogList } = await client.query<{ foodLogList: EntryPage }>(
      FOOD_LOG_LIST,
      {
        count: 10,
        page: 1,
        ...options,
        filters: { memberId: getState().auth.user.id },
        sort: { field: 'CREATED_AT', direction: 'DESC' },
      },
      'network-only',
    );
    const { total, lastPage } = foodLogList.pageInfo;
    // Copies each entry, so a caller who sets a field doesn't change the client's own object;
    // nested images and comments are still shared.
    return { paginationData: { total, lastPage }, entries: foodLogList.data.map((entry) => ({ ...entry })) };
  },

  async getFoodEntryDetails(id: string): Promise<Partial<FoodDiaryEntry>> {
    const { getFoodLog } = await client.query<{ getFoodLog?: FoodDiaryEntry }>(GET_FOOD_LOG, { id }, 'network-only');
    // Spreading a missing entry gives an empty object, which `getMeal` turns into an error.
    return { ...getFoodLog };
  },

  async submitFoodDiaryEntry({ note, images, mealType, createdAt }: NewEntry) {
    const { createFoodLog } = await client.mutate<{ createFoodLog: { id: string } }>(CREATE_FOOD_LOG, {
      memberId: getState().auth.user.id,
      note,
      images: withKeysOnly(images),
      mealType: mealType.toUpperCase(),
      createdAt,
    });
    return { id: createFoodLog.id };
  },

  async editFoodLogEntry({ id, note, mealType }: EntryEdit) {
    const { editFoodLog } = await client.mutate<{ editFoodLog: { id: string } }>(EDIT_FOOD_LOG, {
      id,
      note,
      mealType: mealType.toUpperCase(),
    });
    return { id: editFoodLog.id };
  },
});
