import { StackActions } from '@react-navigation/routers';
import { trackWithProperties } from '#/analytics/client';
import { EVENT_EDIT_FOOD_ENTRY_FAILED, EVENT_REFRESH_FOOD_DIARY_FAILED } from '#/analytics/events';
import type { MealEdit } from '#/api/foodDiaryApi';
import { canLoad } from '#/api/load';
import type { FoodDiaryEntry, FoodMeal } from '#/api/records/logRecords';
import { write } from '#/api/write';
import { alertNetworkError } from '#/components/dialogs/alertNetworkError';
import { openOverHealthTab } from '#/features/logs/openOverHealthTab';
import { nextTurn } from '#/lib/nextTurn';
import { isPageOpen, openRoutes, replaceScreen } from '#/navigation/navService';
import type { BareRoute } from '#/navigation/routes';
import { uuidV1 } from '#/platform/uuid';
import type { AppServices } from '#/store/services';
import { type AppState, createActions, type PlainAction, type Reducer, type Thunk } from '#/store/store';
import { guessMealByTheTimeOfDay } from '#/vitals/mealTimes';
import { diary } from './diaryState';
import { foodEntrySelector, loadSingle } from './foodDiarySlice';
import { mealApi } from './mealApi';

const actions = createActions(
  [
    'VIEW_EXISTING_ENTRY',
    'SET_MEAL',
    'SET_NOTE',
    'PROMISE_EDIT_FOOD_ENTRY',
    'RESOLVE_EDIT_FOOD_ENTRY',
    'REJECT_EDIT_FOOD_ENTRY',
  ],
  'FOOD_ENTRY_FORM',
);

declare module '#/store/store' {
  interface ActionFields {
    'FOOD_ENTRY_FORM::VIEW_EXISTING_ENTRY': {
      entry: Partial<FoodDiaryEntry>;
      keepsChanges?: boolean;
      underChat?: FoodEntryFormState;
    };
    'FOOD_ENTRY_FORM::SET_MEAL': { mealType: FoodMeal };
    'FOOD_ENTRY_FORM::SET_NOTE': { note: string };
    'FOOD_ENTRY_FORM::PROMISE_EDIT_FOOD_ENTRY': {};
    'FOOD_ENTRY_FORM::RESOLVE_EDIT_FOOD_ENTRY': { edit: MealEdit };
    'FOOD_ENTRY_FORM::REJECT_EDIT_FOOD_ENTRY': { error: unknown };
  }
}

export interface FoodEntryFormState
  extends Pick<
    FoodDiaryEntry,
    'tempId' | 'mealType' | 'note' | 'images' | 'comments' | 'error' | 'uploadJobId' | 'loading' | 'loadError'
  > {
  formMode: 'new' | 'view';
  id: string | null;
  rating: FoodDiaryEntry['rating'];
  /** Null while nothing but the id of the entry in view is known. */
  createdAt: number | null;
  /** An edit is being saved. */
  editing: boolean;
  /** What the patient has chosen or written since the entry came into the form, or was saved. */
  changes: Partial<Pick<FoodDiaryEntry, 'mealType' | 'note'>>;
  /** What the pages under the chat hold, a new meal or one that is edited, while the chat has led to this one. */
  underChat?: FoodEntryFormState;
}

const initialState: FoodEntryFormState = {
  formMode: 'new',
  id: null,
  rating: null,
  mealType: 'breakfast',
  note: '',
  images: [],
  createdAt: null,
  editing: false,
  changes: {},
};

const NO_NETWORK = 'No network connection';

let app: AppServices;

export function initFoodEntryForm(services: AppServices): Reducer<FoodEntryFormState> {
  app = services;
  return foodEntryFormReducer;
}

const currentRoute = () => app.store.getState().navService.currentRouteName;

function formOf(entry: Partial<FoodDiaryEntry>): FoodEntryFormState {
  const { tempId, rating, uploadJobId, error, loading, loadError, comments } = entry;
  return {
    ...initialState,
    ...{ tempId, rating, uploadJobId, error, loading, loadError, comments },
    formMode: 'view',
    id: entry.id ?? null,
    mealType: entry.mealType ?? initialState.mealType,
    note: entry.note ?? '',
    images: entry.images ?? [],
    createdAt: entry.createdAt ?? null,
  };
}

const changed = (state: FoodEntryFormState, changes: FoodEntryFormState['changes']) => ({
  ...state,
  ...changes,
  changes: { ...state.changes, ...changes },
});

const foodEntryFormReducer: Reducer<FoodEntryFormState> = (state = initialState, action) => {
  switch (action.type) {
    case 'PHOTO::NEW_PHOTO_SAVED': {
      if (currentRoute() !== 'TakeFoodPhoto') return state;
      action.asyncDispatch(() => replaceScreen('FoodPhotoPreview'));
      const { uri } = action.data;
      const images = [{ fileKey: null, link: uri, thumbnailLink: uri }];
      return { ...initialState, images, createdAt: Date.now(), mealType: guessMealByTheTimeOfDay() as FoodMeal };
    }
    case actions.VIEW_EXISTING_ENTRY: {
      const viewed = { ...formOf(action.entry), underChat: action.underChat };
      return action.keepsChanges ? changed({ ...viewed, editing: state.editing }, state.changes) : viewed;
    }
    case 'NAV_SERVICE::ROUTE_CHANGED': {
      const { underChat } = state;
      // The last one is the page that is being left.
      const isChatOpen = openRoutes()
        .slice(0, -1)
        .some(({ name }) => name === 'Chat');
      if (!underChat || isChatOpen) return state;
      // It may have been sent, reviewed or saved by now.
      if (underChat.formMode === 'view') action.asyncDispatch(refreshViewedEntry((now) => entryOf(now, underChat)));
      return { ...underChat, editing: false };
    }
    case actions.SET_MEAL:
      return changed(state, { mealType: action.mealType });
    case actions.SET_NOTE:
      return changed(state, { note: action.note });

    case actions.PROMISE_EDIT_FOOD_ENTRY:
      return { ...state, editing: true };
    case actions.RESOLVE_EDIT_FOOD_ENTRY: {
      const { id, note, mealType } = action.edit;
      const settled = (form: FoodEntryFormState) =>
        form.id === id && form.note === note && form.mealType === mealType ? { ...form, changes: {} } : form;
      const saved = settled({ ...state, underChat: state.underChat && settled(state.underChat) });
      // The patient may have left the page while it was saving, and edit another meal by now.
      if (!state.editing || id !== state.id) return saved;
      if (currentRoute() === 'EditFoodEntry') action.asyncDispatch(() => app.navigation.goBack());
      return { ...saved, editing: false, changes: {} };
    }
    case actions.REJECT_EDIT_FOOD_ENTRY:
      return { ...state, editing: false };

    case 'FOOD_DIARY::PROMISE_SUBMIT_ENTRY':
    case 'FOOD_DIARY::RESOLVE_SUBMIT_ENTRY':
    case 'FOOD_DIARY::REJECT_SUBMIT_ENTRY': {
      const { tempId } = action;
      if (tempId === state.tempId) action.asyncDispatch(refreshViewedEntry((now) => diary.withTempId(now, tempId)));
      return state;
    }
    case 'FOOD_DIARY::RESOLVE_LOAD_SINGLE':
    case 'FOOD_DIARY::REJECT_LOAD_SINGLE': {
      const { entryId } = action;
      if (entryId === state.id) action.asyncDispatch(refreshViewedEntry((now) => foodEntrySelector(now, entryId)));
      return state;
    }
    case 'APP::SESSION_EXPIRED_RESET':
    case 'APP::LOGOUT_RESET':
      return initialState;
    default:
      return state;
  }
};

const refreshViewedEntry =
  (find: (state: AppState) => Partial<FoodDiaryEntry> | undefined): Thunk<void> =>
  (dispatch, getState) => {
    const entry = find(getState());
    // Also under the chat.
    const keepsChanges = isPageOpen((page) => page === 'EditFoodEntry');
    const { underChat } = getState().foodEntryForm;
    if (entry) dispatch({ type: actions.VIEW_EXISTING_ENTRY, entry, keepsChanges, underChat });
    else trackWithProperties(EVENT_REFRESH_FOOD_DIARY_FAILED, { error: 'Can not find the entry to refresh' });
  };

export const setMealType = (mealType: FoodMeal): PlainAction => ({ type: actions.SET_MEAL, mealType });

export const setNote = (note: string): PlainAction => ({ type: actions.SET_NOTE, note });

export const goToFoodDiary = (): Thunk<void> => () => openOverHealthTab(app.navigation, 'FoodDiary');

/** Hands the new meal to the diary's queue. */
export const addOfflineFoodEntry = (): Thunk<void> => (dispatch, getState) => {
  const { mealType, note, images, createdAt } = getState().foodEntryForm;
  if (createdAt === null) return;
  const entry = { tempId: `temp-${uuidV1()}`, mealType, note, images, createdAt };
  dispatch({ type: 'FOOD_DIARY::ADD_OFFLINE_ENTRY', entry });
  dispatch(goToFoodDiary());
};

interface EntryName {
  id?: string | null;
  tempId?: string | null;
}

function entryOf(state: AppState, { id, tempId }: EntryName) {
  if (id) return foodEntrySelector(state, id);
  return tempId ? diary.withTempId(state, tempId) : undefined;
}

function entryToView(state: AppState, name: EntryName) {
  const { id } = name;
  const unknown = canLoad(state) ? { loading: true } : { loadError: NO_NETWORK };
  return entryOf(state, name) ?? (id ? { id, ...unknown } : undefined);
}

/** Opens an entry as the phone has it, and loads it anew. One that has left the queue unsent opens nothing. */
export const viewFoodEntry =
  (name: EntryName, routeName: BareRoute = 'ViewFoodEntry'): Thunk<void> =>
  (dispatch, getState) => {
    const entry = entryToView(getState(), name);
    if (!entry) return;
    if (name.id) void dispatch(loadSingle(name.id));
    const { foodEntryForm } = getState();
    const underChat = isPageOpen((page) => page === 'Chat') ? (foodEntryForm.underChat ?? foodEntryForm) : undefined;
    dispatch({ type: actions.VIEW_EXISTING_ENTRY, entry, underChat });
    nextTurn(() => app.navigation.navigate(routeName));
  };

export const editFoodEntry =
  (edit: MealEdit): Thunk<Promise<void>> =>
  async (dispatch) => {
    const outcome = await dispatch(
      write<unknown>({
        topic: 'meals',
        promise: { type: actions.PROMISE_EDIT_FOOD_ENTRY },
        request: async () => mealApi().changeMeal(edit),
        async findSent() {
          const { note, mealType } = await mealApi().getMeal(edit.id);
          // The older back end writes "LUNCH".
          return note === edit.note && mealType.toLowerCase() === edit.mealType.toLowerCase() ? {} : undefined;
        },
        resolve: () => ({ type: actions.RESOLVE_EDIT_FOOD_ENTRY, edit }),
        reject: (error) => ({ type: actions.REJECT_EDIT_FOOD_ENTRY, error }),
        failureEvent: EVENT_EDIT_FOOD_ENTRY_FAILED,
        failureProperties: (error) => ({ error }),
      }),
    );
    if (outcome !== 'taken' && outcome !== 'patientLeft') dispatch(alertNetworkError);
  };

export const switchToNoteField = () => app.navigation.navigate('FoodNoteTextInput');

export function switchToPreScreen() {
  setTimeout(() => app.navigation.dispatch(StackActions.pop()), 0);
}
