import { readingStage } from '#/navigation/readingPages';
import type { Action, PlainAction, Thunk } from '#/store/store';
import type { MeasurementRecord, ReadingGroupName, Vitals } from '#/vitals/measurementRecord';
import { holdsReading, inDoubt } from '../readings/snapshots';
import { submitMeasurement } from '../readings/uploadBuffer';
import { thresholdsWithConvertedUnitSelector } from '../thresholdsSlice';
import { goHome } from './screens';
import {
  actions,
  app,
  initialState,
  isReading,
  type MeasureFormState,
  type PartialReading,
  shownReading,
} from './state';
import { haveTakenSelector } from './takeMedicationsSlice';

const POPUP_TIME = 2000;

const MAIN_VITALS: { [group: string]: (keyof Vitals)[] | undefined } = {
  BP: ['systolic', 'diastolic'],
  HS: ['weight'],
  PO: ['oxygen_saturation'],
  TM: ['temperature'],
};

function isComplete({ vitalGroup, vitals, meta }: MeasurementRecord) {
  const main = vitalGroup.name === 'BG' ? [meta.bgVital ?? 'glucose_before_meal'] : MAIN_VITALS[vitalGroup.name];
  return main?.every((vital) => vitals?.[vital]) ?? false;
}

const isHeldByFormOnly = ({ buffered, id, givenUp }: PartialReading) => !buffered && !id && !givenUp;

/** Hands the new reading to its own patient's upload buffer, once, also when their data `hasLeft` the slices. */
export const handOver =
  ({ patientId, ...reading }: MeasurementRecord, hasLeft = false): Thunk<void> =>
  (dispatch, getState) => {
    if (!isHeldByFormOnly(reading) || !isComplete(reading)) return;
    const measurement = {
      ...reading,
      meta: { ...reading.meta, note: reading.noteField },
      threshold: thresholdsWithConvertedUnitSelector(getState()),
    };
    const { auth, measurements } = getState();
    if (patientId && (hasLeft || patientId !== auth.user.id)) {
      // The ranges in force are somebody else's.
      const { threshold, ...theirs } = measurement;
      dispatch({ type: 'MEASUREMENTS::FILE_MEASUREMENT', patientId, measurement: theirs });
    } else if (!holdsReading(measurements, reading)) {
      // The app may have been killed after the readings were stored and before the form was.
      dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_MEASUREMENT', measurement });
    }
  };

/** A typed reading counts from its "Submit" on, a measured one at once. */
export const isMeant = ({ cachedNewMeasurement: { meta }, manualInputConfirmed }: MeasureFormState) =>
  !meta?.manualInput || manualInputConfirmed;

/** Saves a reading whose pages the patient, or the phone, left before it was submitted. */
const rescueReading = (): Thunk<void> => (dispatch, getState) => {
  const { measureForm } = getState();
  const { cachedNewMeasurement: reading } = measureForm;
  if (isReading(reading) && isMeant(measureForm)) dispatch(handOver(reading));
};

/** Whichever road has led away from its pages. */
const rescueLeftReading = (): Thunk<void> => (dispatch, getState) => {
  if (getState().auth.isLoggedIn && !readingStage()) dispatch(rescueReading());
};

const rescueAndClear = (): Thunk<void> => (dispatch, getState) => {
  const { measureForm } = getState();
  const { cachedNewMeasurement: reading } = measureForm;
  if (!isReading(reading)) return;
  // A full phone may have rescued it at its last start, too.
  if (isMeant(measureForm)) dispatch(handOver(inDoubt(reading)));
  dispatch({ type: actions.RESET_MOODS });
};

const takenToday = ({ vitalGroup }: MeasureFormState) =>
  vitalGroup?.name === 'BP' && haveTakenSelector(app.store.getState());

function withoutReading(state: MeasureFormState): MeasureFormState {
  const { formMode, vitals, hadActivity, hadInsulin, moodTags, submitting } = initialState;
  return {
    ...state,
    cachedNewMeasurement: {},
    existingMeasurementToShow: {},
    sharedMeasurementToShow: {},
    viewShareData: false,
    manualInputConfirmed: false,
    // The upload may go on; it's no longer this form's.
    tempId: undefined,
    submitting,
    formMode,
    vitals,
    hadMedicine: takenToday(state),
    hadActivity,
    hadInsulin,
    moodTags,
    timePeriodSelected: false,
    noneMedicationAndActivity: false,
  };
}

type Uploaded = Extract<Action, { type: 'MEASUREMENTS::RESOLVE_SUBMIT_MEASUREMENT' }>;

/** The copies of the reading that the form holds learn its new ids. */
function uploaded(state: MeasureFormState, { tempId, id, resultId, asyncDispatch }: Uploaded): MeasureFormState {
  const named = <R extends PartialReading>(reading: R): R =>
    reading.tempId === tempId ? { ...reading, id, resultId } : reading;
  if (state.waiting.some(({ reading }) => reading.tempId === tempId)) {
    return { ...state, waiting: state.waiting.map(({ reading, ...rest }) => ({ ...rest, reading: named(reading) })) };
  }
  // Also the one whose page waits under another's.
  const learned = {
    ...state,
    cachedNewMeasurement: named(state.cachedNewMeasurement),
    existingMeasurementToShow: named(state.existingMeasurementToShow),
    sharedMeasurementToShow: named(state.sharedMeasurementToShow),
  };
  if (tempId !== state.tempId && tempId !== shownReading(state).tempId) return learned;
  setTimeout(() => asyncDispatch({ type: actions.DISMISS_SUBMITTED_POPUP }), POPUP_TIME);
  return {
    ...learned,
    submitting: false,
    submitted: true,
    ...(tempId === state.tempId && { submitFailed: false, submitFailedReason: '' }),
  };
}

export function reduceSubmission(state: MeasureFormState, action: Action): MeasureFormState {
  const { asyncDispatch } = action;
  switch (action.type) {
    case 'APP::READY':
    case 'AUTH::LOGIN':
      asyncDispatch(rescueAndClear());
      // A crisis that was given up reaches the care team after all, unless another reading has taken its place.
      return { ...state, cachedNewMeasurement: { ...state.cachedNewMeasurement, givenUp: undefined } };
    case 'AUTH::PROMISE_LOGOUT':
    case 'CARE_PLAN::GET_PROGRAM_CONFIG_FAILED':
      asyncDispatch(rescueReading());
      return state;

    case 'NAV_SERVICE::ROUTE_CHANGED':
      asyncDispatch(rescueLeftReading());
      return state;

    case 'MEASUREMENTS::ADD_OFFLINE_MEASUREMENT': {
      const { cachedNewMeasurement: reading } = state;
      if (!isReading(reading) || reading.tempId !== action.measurement.tempId) return state;
      return { ...state, cachedNewMeasurement: { ...reading, buffered: true } };
    }
    case 'MEASUREMENTS::PROMISE_SUBMIT_MEASUREMENT':
      return { ...state, submitting: action.tempId === state.tempId };
    case 'MEASUREMENTS::RESOLVE_SUBMIT_MEASUREMENT':
      return uploaded(state, action);
    case 'MEASUREMENTS::REJECT_SUBMIT_MEASUREMENT':
      return action.tempId === state.tempId
        ? { ...state, submitFailed: true, submitting: false, submitFailedReason: 'submit' }
        : state;

    case actions.RESUBMIT_SPECIFIC_MEASUREMENT:
      // The spinner waits for the upload itself: offline, none starts, and the page must stay free.
      asyncDispatch(submitMeasurement(action.vitalName, action.tempId));
      return { ...state, submitFailed: false };
    case actions.DISMISS_SUBMITTED_POPUP:
      return { ...state, submitted: false };
    case actions.DISMISS_SUBMIT_FAILED_POPUP:
      return { ...state, submitFailed: false };
    case actions.TOAST_SHOW:
      setTimeout(() => asyncDispatch({ type: actions.TOAST_DISMISS }), POPUP_TIME);
      return { ...state, showToast: true };
    case actions.TOAST_DISMISS:
      return { ...state, showToast: false };
    case actions.CLEAR_ERROR_MESSAGE:
      return { ...state, errorMessage: null };
    case actions.RESET_MOODS:
      return withoutReading(state);
    default:
      return state;
  }
}

export const submitNewMeasurement =
  (_vitalName: ReadingGroupName): Thunk<void> =>
  (dispatch, getState) => {
    const { formMode, cachedNewMeasurement: reading } = getState().measureForm;
    if (formMode === 'new' && isReading(reading)) dispatch(handOver(reading));
  };

export const backToHomePage =
  (vitalName: ReadingGroupName): Thunk<void> =>
  (dispatch) => {
    dispatch(rescueReading());
    dispatch({ type: actions.RESET_MOODS });
    dispatch({ type: actions.BACK_TO_HOME_PAGE, vitalName });
    goHome();
  };

/** "Submit" on an entry page. The page's navigation object isn't needed. */
export const saveNoteAndCloseManual =
  (_navigation: unknown, vitalName: ReadingGroupName): Thunk<void> =>
  (dispatch) => {
    dispatch(submitNewMeasurement(vitalName));
    dispatch(backToHomePage(vitalName));
  };

/** For "Submit" when a question still comes before the typed reading is saved: it's no longer lost with the page. */
export const confirmManualInput = (): PlainAction => ({ type: actions.CONFIRM_MANUALINPUT });

export const retrySubmit = (vitalName: ReadingGroupName, tempId: string): PlainAction => ({
  type: actions.RESUBMIT_SPECIFIC_MEASUREMENT,
  vitalName,
  tempId,
});

export const dismissSubmitFailedPopup = (): PlainAction => ({ type: actions.DISMISS_SUBMIT_FAILED_POPUP });

/** The hint that the reading hasn't been sent. */
export const showIndicatorToast = (): PlainAction => ({ type: actions.TOAST_SHOW });

export const dismissErrorMessage = (): PlainAction => ({ type: actions.CLEAR_ERROR_MESSAGE });
