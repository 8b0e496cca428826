import { dayjs } from '#/i18n/dates';
import { nextTurn } from '#/lib/nextTurn';
import { replaceScreen } from '#/navigation/navService';
import type { Action, PlainAction, Thunk } from '#/store/store';
import type { MeasurementMeta, MeasurementRecord, PeriodOfTheDay } from '#/vitals/measurementRecord';
import { submitBpMedicine, submitMealType, submitMeasuredAt, submitMoods, submitNote } from '../readings/editQueues';
import {
  actions,
  app,
  isReading,
  type MeasureFormState,
  type PartialReading,
  shownReading,
  withEdited,
  withShownReading,
} from './state';

type ActionOf<T extends Action['type']> = Extract<Action, { type: T }>;

/** Sends what the patient changed on readings that the back end has. */
export const submitAnnotations = (): Thunk[] => [
  submitMeasuredAt(),
  submitMealType(),
  submitBpMedicine(),
  submitNote(),
  submitMoods(),
];

const PERIODS = {
  OVERNIGHT: { bgVital: 'glucose_before_meal', mealType: 'overnight', beforeMeal: true },
  BEDTIME: { bgVital: 'glucose_after_meal', mealType: 'bedtime', beforeMeal: false },
} as const;

const MEALS = { LUNCH: 'lunch', DINNER: 'dinner' } as const;

/** What a period of the day says about the blood sugar. */
function metaOfPeriod(periodOfTheDay: PeriodOfTheDay): MeasurementMeta {
  if (periodOfTheDay === 'OVERNIGHT' || periodOfTheDay === 'BEDTIME') {
    return { periodOfTheDay, ...PERIODS[periodOfTheDay] };
  }
  const [moment, meal] = periodOfTheDay.split('_');
  const beforeMeal = moment === 'BEFORE';
  return {
    periodOfTheDay,
    bgVital: beforeMeal ? 'glucose_before_meal' : 'glucose_after_meal',
    mealType: meal === 'LUNCH' || meal === 'DINNER' ? MEALS[meal] : 'breakfast',
    beforeMeal,
  };
}

function setMeta(state: MeasureFormState, { meta: change, asyncDispatch }: ActionOf<'MEASURE_FORM::SET_META'>) {
  const shown = shownReading(state);
  const { glucose_after_meal, glucose_before_meal } = shown.vitals ?? {};
  const glucose = glucose_after_meal || glucose_before_meal;
  const { bgVital, periodOfTheDay, mealType, beforeMeal, manualTime } = change;

  if (periodOfTheDay && shown.vitals) {
    const edit = { periodOfTheDay, mealType, bgVital, beforeMeal, vitalValue: glucose };
    asyncDispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_MEAL_TYPE', ...shown, ...edit });
  }
  const annotated: PartialReading = { meta: { ...(shown.meta ?? state.meta), ...change } };
  if (bgVital && glucose) annotated.vitals = { [bgVital]: glucose };
  // Only a time that is being chosen moves the reading, never one chosen earlier.
  if (manualTime) {
    const measuredAt = dayjs(manualTime).valueOf();
    annotated.measuredAt = measuredAt;
    if (state.formMode === 'view' && shown.measuredAt !== measuredAt) {
      const { tempId, id, resultId, vitalGroup } = shown;
      const reading = { tempId, id, resultId, vitalGroupName: vitalGroup?.name };
      asyncDispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_MEASURED_AT', ...reading, measuredAt });
    }
  }
  return withEdited(withShownReading(state, annotated), shown, annotated);
}

function setNote(state: MeasureFormState, action: ActionOf<'MEASURE_FORM::SET_NOTE_FIELD'>) {
  const { note, isUpdate, asyncDispatch } = action;
  const noteField = note ?? '';
  const shown = shownReading(state);
  if (isUpdate && isReading(shown)) {
    const vitalGroupName = shown.vitalGroup.name;
    asyncDispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_NOTE', ...shown, noteField, vitalGroupName, note });
  }
  return withShownReading(state, { noteField });
}

type Moods = Pick<MeasurementRecord, 'hadMedicine' | 'hadActivity' | 'hadInsulin' | 'moodTags'>;
type Flags = Partial<Pick<MeasureFormState, 'hadMedicine' | 'hadActivity' | 'hadInsulin'>>;

const NO_FLAGS = { hadMedicine: false, hadActivity: false, hadInsulin: false };

/** Whether the patient did none of what the question lists. */
export const noneOf = ({ hadMedicine, hadActivity, hadInsulin }: Moods) => !hadMedicine && !hadActivity && !hadInsulin;

function queueMoods(state: MeasureFormState, { asyncDispatch }: Action, change: Moods) {
  const shown = shownReading(state);
  if (isReading(shown)) asyncDispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_MOODS', ...shown, ...change });
}

function setFlags(state: MeasureFormState, action: Action, flags: Flags) {
  queueMoods(state, action, flags);
  return withShownReading({ ...state, noneMedicationAndActivity: noneOf({ ...state, ...flags }) }, flags);
}

export function reduceAnnotations(state: MeasureFormState, action: Action): MeasureFormState {
  const { asyncDispatch } = action;
  switch (action.type) {
    case actions.SET_META:
      return setMeta(state, action);
    case actions.SET_NOTE_FIELD:
      return setNote(state, action);
    case actions.HADMEDICINE:
      return setFlags(state, action, { hadMedicine: action.hadMedicine });
    case actions.HADACTIVITY:
      return setFlags(state, action, { hadActivity: action.hadActivity });
    case actions.HADINSULIN:
      return setFlags(state, action, { hadInsulin: action.hadInsulin });
    case actions.CLEAR_MEDICATION_AND_ACTIVITIES:
      return setFlags(state, action, NO_FLAGS);
    case actions.MOODTAGS: {
      const { moodTags } = action;
      queueMoods(state, action, { moodTags });
      return withShownReading(state, { moodTags });
    }
    case actions.SET_BP_MEDICATION: {
      const { hadMedicine } = action;
      const shown = shownReading(state);
      if (isReading(shown)) {
        asyncDispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_BP_MEDICATION', ...shown, hadMedicine });
      }
      return withShownReading(state, { hadMedicine });
    }
    case 'MEASUREMENTS::ADD_OFFLINE_NOTE':
      return withEdited(state, action, { noteField: action.note ?? '' });
    case 'MEASUREMENTS::ADD_OFFLINE_MOODS': {
      const { hadMedicine, hadActivity, hadInsulin, moodTags } = action;
      return withEdited(state, action, { hadMedicine, hadActivity, hadInsulin, moodTags });
    }
    case 'MEASUREMENTS::ADD_OFFLINE_BP_MEDICATION':
      return withEdited(state, action, { hadMedicine: action.hadMedicine });
    case actions.TIME_PERIOD_SELECTED:
      return { ...state, timePeriodSelected: true };
    case actions.SWITCH_TO_PRE_SCREEN:
      asyncDispatch([action.firstEdit ? showPressureResult : goBack, ...submitAnnotations()]);
      return state;
    default:
      return state;
  }
}

const showPressureResult: Thunk = () => nextTurn(() => replaceScreen('MeasurementResultBp'));
const goBack: Thunk = () => app.navigation.goBack();

export const selectManualTime = (time: Date): PlainAction => ({ type: actions.SET_META, meta: { manualTime: time } });

/** For the first digit: the form hears of a value only once its field is left. */
export const keepEntryTime = (): Thunk<void> => (dispatch, getState) => {
  const { measuredAt, meta } = getState().measureForm;
  if (measuredAt && !meta.manualTime) dispatch(selectManualTime(new Date(measuredAt)));
};

export const selectPeriodOfTheDay =
  (code: PeriodOfTheDay): Thunk<void> =>
  (dispatch) => {
    dispatch({ type: actions.SET_META, meta: metaOfPeriod(code) });
    dispatch({ type: actions.TIME_PERIOD_SELECTED });
  };

export const setNoteField = (note: string | null, isUpdate = false): PlainAction => ({
  type: actions.SET_NOTE_FIELD,
  note,
  isUpdate,
});

export const hadMedicine = (flag: boolean): PlainAction => ({ type: actions.HADMEDICINE, hadMedicine: flag });
export const hadActivity = (flag: boolean): PlainAction => ({ type: actions.HADACTIVITY, hadActivity: flag });
export const hadInsulin = (flag: boolean): PlainAction => ({ type: actions.HADINSULIN, hadInsulin: flag });
export const clearMedicationAndActivities = (): PlainAction => ({ type: actions.CLEAR_MEDICATION_AND_ACTIVITIES });

/** Changes the tags of the stored reading that is shown. */
export const editMoods =
  (
    hadMedicine: Moods['hadMedicine'],
    hadActivity: Moods['hadActivity'],
    hadInsulin: Moods['hadInsulin'],
    moodTags: string[],
  ): Thunk<void> =>
  (dispatch, getState) => {
    const { viewShareData, sharedMeasurementToShow, existingMeasurementToShow } = getState().measureForm;
    const viewed = viewShareData ? sharedMeasurementToShow : existingMeasurementToShow;
    dispatch({
      type: 'MEASUREMENTS::ADD_OFFLINE_MOODS',
      ...viewed,
      hadMedicine,
      hadActivity,
      hadInsulin,
      moodTags,
    });
  };

/** Takes the tag out of the list, or puts it at the end. `from` is "measureform" for the new reading. */
export const setMoodTags =
  (
    from: string,
    tag: string,
    tags: string[],
    ...flags: [Moods['hadMedicine'], Moods['hadActivity'], Moods['hadInsulin']]
  ): Thunk<void> =>
  (dispatch) => {
    const moodTags = tags.includes(tag) ? tags.filter((each) => each !== tag) : [...tags, tag];
    if (from === 'measureform') dispatch({ type: actions.MOODTAGS, moodTags });
    else dispatch(editMoods(...flags, moodTags));
  };

/** `from` is "measureform" for the new reading. */
export const setBpMedication =
  (from: string, hadMedicine: boolean): Thunk<void> =>
  (dispatch, getState) => {
    const reading = { ...shownReading(getState().measureForm), hadMedicine };
    if (from === 'measureform') dispatch({ type: actions.SET_BP_MEDICATION, ...reading });
    else dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_BP_MEDICATION', ...reading });
  };
