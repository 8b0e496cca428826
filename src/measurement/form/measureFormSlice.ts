import { bestLanguage, isLanguageKey } from '#/i18n/languages';
import { preferredLanguages } from '#/platform/localization';
import { storage } from '#/platform/storage';
import type { AppServices } from '#/store/services';
import type { Action, PlainAction, Reducer, Thunk } from '#/store/store';
import { submitMealType, submitMeasuredAt } from '../readings/editQueues';
import { reduceAnnotations } from './annotations';
import { reduceGroupChoice, supportedGroupOr } from './group';
import { reduceJackMeter } from './jackMeter';
import { reduceNewReading } from './newReading';
import { actions, app, initialState, keepServices, type MeasureFormState, mirror } from './state';
import { handOver, reduceSubmission } from './submission';
import { reduceTriage } from './triageFlow';
import { reduceViewing } from './viewing';

export {
  clearMedicationAndActivities,
  editMoods,
  hadActivity,
  hadInsulin,
  hadMedicine,
  keepEntryTime,
  selectManualTime,
  selectPeriodOfTheDay,
  setBpMedication,
  setMoodTags,
  setNoteField,
} from './annotations';
export { measureWithDevice } from './gate';
export { selectVitalGroup, setVitalGroupIfNull } from './group';
export { exitManualInput, giveUpReading, measureWithManual, saveManualInput } from './newReading';
export {
  replaceWithMeasurementResult,
  replaceWithTimePeriod,
  switchToBpMedication,
  switchToMoodField,
  switchToNoteField,
  switchToPreScreen,
} from './screens';
export {
  isMeasureWithQC6Selector,
  measurementShareWithConvertedUnitsSelector,
  measurementWithConvertedUnitsSelector,
  vitalsWithConvertedUnitsSelector,
} from './selectors';
export type { ManualInput, MeasureFormState } from './state';
export {
  backToHomePage,
  confirmManualInput,
  dismissErrorMessage,
  dismissSubmitFailedPopup,
  retrySubmit,
  saveNoteAndCloseManual,
  showIndicatorToast,
  submitNewMeasurement,
} from './submission';
export {
  selectMedicationNew,
  selectNoRecheck,
  selectRecheck,
  setBpSymptoms,
  switchToRecheckBpNotice,
  switchToRecheckBpNoticeNew,
  switchToResultPage,
  switchToResultPageNew,
} from './triageFlow';
export { exitView, viewMeasurement, viewShareMeasurement } from './viewing';

export function initMeasureForm(services: AppServices): Reducer<MeasureFormState> {
  keepServices(services);
  return measureFormReducer;
}

const SHARES = [
  reduceForm,
  reduceGroupChoice,
  reduceJackMeter,
  reduceNewReading,
  reduceAnnotations,
  reduceTriage,
  reduceSubmission,
  reduceViewing,
];

export const measureFormReducer: Reducer<MeasureFormState> = (state = initialState, action) => {
  const changed = SHARES.reduce((current, reduce) => reduce(current, action), state);
  return changed === state ? state : mirror(changed);
};

function reduceForm(state: MeasureFormState, action: Action): MeasureFormState {
  const { asyncDispatch } = action;
  switch (action.type) {
    case 'persist/REHYDRATE':
      return restored(action.payload.measureForm);
    case 'APP::READY':
    case 'AUTH::LOGIN':
      asyncDispatch(readLanguage());
      return state;

    case actions.RESET:
    case 'APP::SESSION_EXPIRED_RESET': {
      // What has waited is still to be told after the next sign-in.
      const { cachedNewMeasurement, manualInputConfirmed, waiting } = state;
      return { ...withoutPatient(state), cachedNewMeasurement, manualInputConfirmed, waiting };
    }
    case 'APP::LOGOUT_RESET':
      asyncDispatch(state.waiting.map(({ reading }) => handOver(reading, true)));
      return { ...withoutPatient(state), recheckBP: state.vitalGroup ? state.recheckBP : initialState.recheckBP };

    case actions.SET_MODAL:
      if (!action.modal) asyncDispatch([submitMeasuredAt(), submitMealType()]);
      return { ...state, modal: action.modal };
    case actions.LANGUAGE_CONFIGURE:
      return { ...state, languageTag: action.languageTag };
    case actions.DISMISS_ONBOARDING:
      return { ...state, onBoarding: false };
    case actions.DISMISS_ONBOARDING_EXERCISE:
      if (action.stepBack) asyncDispatch(liveOnboardingTutorial());
      return { ...state, onBoardingExercise: false };
    case actions.SET_PULL_OUT_STRIP_REMINDER:
      return { ...state, pullOutStripRemind: action.remind };
    default:
      return state;
  }
}

function restored(stored: Partial<MeasureFormState> = {}): MeasureFormState {
  const { cachedNewMeasurement, manualInputConfirmed, vitalGroup } = stored;
  return {
    ...initialState,
    cachedNewMeasurement: cachedNewMeasurement ?? {},
    manualInputConfirmed: manualInputConfirmed ?? false,
    waiting: stored.waiting?.filter(({ reading }) => reading) ?? [],
    vitalGroup: vitalGroup ?? null,
    onBoarding: stored.onBoarding ?? false,
    onBoardingExercise: stored.onBoardingExercise ?? true,
    pullOutStripRemind: stored.pullOutStripRemind ?? true,
    recheckBP: stored.recheckBP ?? true,
  };
}

const withoutPatient = ({ onBoarding, onBoardingExercise, vitalGroup }: MeasureFormState): MeasureFormState => ({
  ...initialState,
  onBoarding,
  onBoardingExercise,
  vitalGroup: vitalGroup ? null : supportedGroupOr(null, app.store.getState()),
});

/** The language that the patient chose, or the phone's. */
const readLanguage = (): Thunk<Promise<void>> => async (dispatch) => {
  const chosen = await storage.getItem('languageTag').catch(() => null);
  const languageTag = isLanguageKey(chosen) ? chosen : bestLanguage(preferredLanguages());
  dispatch({ type: actions.LANGUAGE_CONFIGURE, languageTag });
};

export const reset = (): PlainAction => ({ type: actions.RESET });

export const showBgMealSelectionModal = (): PlainAction => ({ type: actions.SET_MODAL, modal: 'bg-meal-selection' });
export const showDateSelectionModal = (): PlainAction => ({ type: actions.SET_MODAL, modal: 'date-selection' });
export const hideModal = (): PlainAction => ({ type: actions.SET_MODAL, modal: null });

export const dismissOnboarding = (): PlainAction => ({ type: actions.DISMISS_ONBOARDING });

export const dismissOnboardingExercise = (stepBack = true): PlainAction => ({
  type: actions.DISMISS_ONBOARDING_EXERCISE,
  stepBack,
});

/** Only leaves the screen: the tutorial stays due. */
export const liveOnboardingTutorial = (): Thunk<void> => () => app.navigation.goBack();

export const setPullOutStripReminder = (remind: boolean): PlainAction => ({
  type: actions.SET_PULL_OUT_STRIP_REMINDER,
  remind,
});
