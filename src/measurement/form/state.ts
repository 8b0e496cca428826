import type { UserDevice } from '#/devices/userDevicesRegistry';
import type { AppServices } from '#/store/services';
import { createActions } from '#/store/store';
import type {
  MeasurementMeta,
  MeasurementRecord,
  ReadingGroupName,
  VitalGroup,
  Vitals,
} from '#/vitals/measurementRecord';

export const actions = createActions(
  [
    'RESET',
    'SELECT_VITAL_GROUP',
    'SET_MODAL',
    'LANGUAGE_CONFIGURE',
    'PROMISE_NEW_MEASUREMENT',
    'DISMISS_ONBOARDING',
    'DISMISS_ONBOARDING_EXERCISE',
    'SET_PULL_OUT_STRIP_REMINDER',
    'VIEW_NEW_MEASUREMENT',
    'TAKE_WAITING_READING',
    'SET_META',
    'SET_NOTE_FIELD',
    'REQUEST_TO_MANUAL',
    'SAVE_MANUALINPUT',
    'CONFIRM_MANUALINPUT',
    'EXIT_MANUAL',
    'GIVE_UP_READING',
    'VIEW_EXISTING_MEASUREMENT',
    'VIEW_EXISTING_SHARE_MEASUREMENT',
    'EXIT_VIEW',
    'HADMEDICINE',
    'HADACTIVITY',
    'HADINSULIN',
    'CLEAR_MEDICATION_AND_ACTIVITIES',
    'MOODTAGS',
    'RESET_MOODS',
    'SET_BP_MEDICATION',
    'SWITCH_TO_PRE_SCREEN',
    'TIME_PERIOD_SELECTED',
    'CLEAR_ERROR_MESSAGE',
    'DISMISS_SUBMITTED_POPUP',
    'DISMISS_SUBMIT_FAILED_POPUP',
    'TOAST_SHOW',
    'TOAST_DISMISS',
    'RESUBMIT_SPECIFIC_MEASUREMENT',
    'BACK_TO_HOME_PAGE',
    'SELECT_MEDICATION_NEW',
    'SET_BP_SYMPTOMS',
    'RECHECK_BP_NOTICE_NEW',
    'SWITCH_TO_RESULT_PAGE_NEW',
    'SWITCH_TO_RESULT_PAGE',
    'SELECT_RECHECK',
    'SELECT_NO_RECHECK',
    'RECHECK_BP_NOTICE',
  ],
  'MEASURE_FORM',
);

type FormModal = 'bg-meal-selection' | 'date-selection';

/** Some fields of a reading, or none while there is no reading. */
export type PartialReading = Partial<MeasurementRecord>;

/** A vital group with the patient's devices for it. */
export interface GroupChoice {
  vitalGroup: VitalGroup | null;
  eligibleDevices: UserDevice[];
  /** The group's default device. */
  device: UserDevice | null;
  /** The default device of every group. */
  defaultDevices: UserDevice[];
}

/** Typed values in server units; the entry pages pass only valid ones. */
export type ManualInput =
  | { vitalName: 'BG' | 'TM'; value: number }
  | { vitalName: 'HS'; value: number; BMI: string; weight_change: number }
  | { vitalName: 'BP'; systolic: number; diastolic: number; heart_rate: number }
  | { vitalName: 'PO'; oxygen_saturation: number; heart_rate: number; perfusion_index: number };

/** Absent when the patient takes no medication at all. */
export type MedicationAnswer = boolean | undefined;

export type SymptomsList = MeasurementRecord['symptomsList'];

interface TriageAnswer {
  hadMedicine: MedicationAnswer;
  /** After a critically high reading; false after a critically low one. */
  isHighTriage: boolean;
}

declare module '#/store/store' {
  interface ActionFields {
    'MEASURE_FORM::RESET': {};
    'MEASURE_FORM::SELECT_VITAL_GROUP': GroupChoice;
    'MEASURE_FORM::SET_MODAL': { modal: FormModal | null };
    'MEASURE_FORM::LANGUAGE_CONFIGURE': { languageTag: string };
    /** A measuring or entry page is about to open. */
    'MEASURE_FORM::PROMISE_NEW_MEASUREMENT': {};
    'MEASURE_FORM::DISMISS_ONBOARDING': {};
    'MEASURE_FORM::DISMISS_ONBOARDING_EXERCISE': { stepBack: boolean };
    'MEASURE_FORM::SET_PULL_OUT_STRIP_REMINDER': { remind: boolean };

    /** Leads from the measuring page to the new reading's next screen. */
    'MEASURE_FORM::VIEW_NEW_MEASUREMENT': {};
    /** The first of those that have waited is the new reading now. */
    'MEASURE_FORM::TAKE_WAITING_READING': {};
    'MEASURE_FORM::REQUEST_TO_MANUAL': {};
    'MEASURE_FORM::SAVE_MANUALINPUT': ManualInput;
    /** The patient tapped "Submit": from now on the typed reading counts. */
    'MEASURE_FORM::CONFIRM_MANUALINPUT': {};
    'MEASURE_FORM::EXIT_MANUAL': { tempId?: string };
    'MEASURE_FORM::GIVE_UP_READING': {};

    'MEASURE_FORM::SET_META': { meta: MeasurementMeta };
    'MEASURE_FORM::SET_NOTE_FIELD': { note: string | null; isUpdate: boolean };
    'MEASURE_FORM::HADMEDICINE': { hadMedicine: boolean };
    'MEASURE_FORM::HADACTIVITY': { hadActivity: boolean };
    'MEASURE_FORM::HADINSULIN': { hadInsulin: boolean };
    'MEASURE_FORM::CLEAR_MEDICATION_AND_ACTIVITIES': {};
    'MEASURE_FORM::MOODTAGS': { moodTags: string[] };
    'MEASURE_FORM::SET_BP_MEDICATION': PartialReading & { hadMedicine: boolean };
    'MEASURE_FORM::TIME_PERIOD_SELECTED': {};
    'MEASURE_FORM::SWITCH_TO_PRE_SCREEN': { firstEdit: boolean };

    /** Opens the reading's detail page. */
    'MEASURE_FORM::VIEW_EXISTING_MEASUREMENT': { measurement: MeasurementRecord };
    'MEASURE_FORM::VIEW_EXISTING_SHARE_MEASUREMENT': { measurement: MeasurementRecord };
    'MEASURE_FORM::EXIT_VIEW': {};

    'MEASURE_FORM::RESET_MOODS': {};
    /** The patient is done with a reading. */
    'MEASURE_FORM::BACK_TO_HOME_PAGE': { vitalName: ReadingGroupName };
    'MEASURE_FORM::CLEAR_ERROR_MESSAGE': {};
    'MEASURE_FORM::DISMISS_SUBMITTED_POPUP': {};
    'MEASURE_FORM::DISMISS_SUBMIT_FAILED_POPUP': {};
    'MEASURE_FORM::TOAST_SHOW': {};
    'MEASURE_FORM::TOAST_DISMISS': {};
    'MEASURE_FORM::RESUBMIT_SPECIFIC_MEASUREMENT': { vitalName: ReadingGroupName; tempId: string };

    'MEASURE_FORM::SELECT_MEDICATION_NEW': TriageAnswer;
    'MEASURE_FORM::SET_BP_SYMPTOMS': Omit<PartialReading, 'hadMedicine'> &
      TriageAnswer & { symptomsList: SymptomsList };
    'MEASURE_FORM::RECHECK_BP_NOTICE_NEW': TriageAnswer;
    'MEASURE_FORM::SWITCH_TO_RESULT_PAGE_NEW': TriageAnswer & { symptomsList: SymptomsList };
    'MEASURE_FORM::SWITCH_TO_RESULT_PAGE': { recheckBP: boolean; isHighTriage: boolean };
    'MEASURE_FORM::SELECT_RECHECK': {};
    'MEASURE_FORM::SELECT_NO_RECHECK': { isHighTriage: boolean };
    'MEASURE_FORM::RECHECK_BP_NOTICE': TriageAnswer & { notTakeAny: boolean };
  }
}

/** Beside its own fields the form has those of the reading being taken. */
export interface MeasureFormState
  extends Pick<
    PartialReading,
    'tempId' | 'point' | 'triageLevel' | 'measureIndex' | 'refMeasurementId' | 'symptomType' | 'symptomsList'
  > {
  /** A vital group has been selected. */
  ready: boolean;
  /** "new" while a reading is taken or typed in, "view" while one of the lists is shown. */
  formMode: 'old' | 'new' | 'view';
  vitalGroup: VitalGroup | null;
  eligibleDevices: UserDevice[];
  device: UserDevice | null;
  defaultDevices: UserDevice[];
  /** The reading being taken. It's persisted until the upload buffer has it. */
  cachedNewMeasurement: PartialReading;
  /** Its first page has yet to take the measuring page's place. */
  isOpening: boolean;
  /** Measured while another reading was on its way through its pages, and still to be told. */
  waiting: ({ reading: MeasurementRecord } & Pick<MeasureFormState, 'errorMessage'>)[];
  existingMeasurementToShow: PartialReading;
  /** Opened from the chat; shown while `viewShareData` is set. */
  sharedMeasurementToShow: PartialReading;
  viewShareData: boolean;
  /** The typed reading has been submitted, though a question may still stand before its upload. */
  manualInputConfirmed: boolean;
  measuredAt: number | null;
  vitals: Vitals;
  meta: MeasurementMeta;
  modal: FormModal | null;
  noteField: string;
  hadMedicine: MedicationAnswer;
  hadActivity: boolean;
  hadInsulin: boolean;
  noneMedicationAndActivity: boolean;
  /** A period of the day has been chosen, not only guessed. */
  timePeriodSelected: boolean;
  /** What those two are for the reading being taken, while another one is shown. */
  answeredSoFar?: Pick<MeasureFormState, 'noneMedicationAndActivity' | 'timePeriodSelected'>;
  moodTags: string[];
  errorMessage: { title: string; description: string } | null;
  /** Of the upload of the reading that `tempId` names. */
  submitting: boolean;
  submitted: boolean;
  submitFailed: boolean;
  submitFailedReason: '' | 'submit';
  /** The hint that the reading has not been sent. */
  showToast: boolean;
  onBoarding: boolean;
  /** The exercise feature is still to be introduced. */
  onBoardingExercise: boolean;
  pullOutStripRemind: boolean;
  recheckBP: boolean;
  languageTag?: string;
}

export const initialState: MeasureFormState = {
  ready: false,
  formMode: 'old',
  vitalGroup: null,
  eligibleDevices: [],
  device: null,
  defaultDevices: [],
  cachedNewMeasurement: {},
  isOpening: false,
  waiting: [],
  existingMeasurementToShow: {},
  sharedMeasurementToShow: {},
  viewShareData: false,
  manualInputConfirmed: false,
  measuredAt: null,
  vitals: {},
  meta: { manualInput: false },
  modal: null,
  noteField: '',
  hadMedicine: false,
  hadActivity: false,
  hadInsulin: false,
  noneMedicationAndActivity: false,
  timePeriodSelected: false,
  moodTags: [],
  errorMessage: null,
  submitting: false,
  submitted: false,
  submitFailed: false,
  submitFailedReason: '',
  showToast: false,
  onBoarding: false,
  onBoardingExercise: true,
  pullOutStripRemind: true,
  recheckBP: true,
};

/** The app context, for everything that works on this slice. */
export let app: AppServices;

export const keepServices = (services: AppServices) => {
  app = services;
};

type ReadingField = 'cachedNewMeasurement' | 'existingMeasurementToShow' | 'sharedMeasurementToShow';

function shownField({ viewShareData, formMode }: MeasureFormState): ReadingField {
  if (viewShareData) return 'sharedMeasurementToShow';
  return formMode === 'new' ? 'cachedNewMeasurement' : 'existingMeasurementToShow';
}

/** The reading that the patient has before them: its fields, or none. */
export const shownReading = (state: MeasureFormState): PartialReading => state[shownField(state)];

export const isReading = (reading: PartialReading): reading is MeasurementRecord => Boolean(reading.vitalGroup);

function withReading(state: MeasureFormState, field: ReadingField, change: PartialReading): MeasureFormState {
  if (!isReading(state[field])) return { ...state, ...change } as MeasureFormState;
  return { ...state, [field]: { ...state[field], ...change } };
}

/** Changes the shown reading, or the form's own fields while there is none. */
export const withShownReading = (state: MeasureFormState, change: PartialReading) =>
  withReading(state, shownField(state), change);

/** The same for the reading being taken, whichever is shown. */
export const withNewestReading = (state: MeasureFormState, change: PartialReading) =>
  withReading(state, 'cachedNewMeasurement', change);

const COPIES: ReadingField[] = ['cachedNewMeasurement', 'existingMeasurementToShow', 'sharedMeasurementToShow'];

const isSameReading = (one: PartialReading, other: PartialReading) =>
  one.id ? one.id === other.id : one.tempId !== undefined && one.tempId === other.tempId;

/** Changes each copy of the reading that the form holds: its page may wait under the chat, too. */
export const withEdited = (state: MeasureFormState, edited: PartialReading, change: PartialReading) =>
  COPIES.filter((field) => isSameReading(edited, state[field])).reduce(
    (next, field) => withReading(next, field, change),
    state,
  );

const nameAndTriage = (reading: MeasurementRecord) => {
  const { tempId, point, triageLevel, measureIndex, refMeasurementId, symptomType, symptomsList } = reading;
  return { tempId, point, triageLevel, measureIndex, refMeasurementId, symptomType, symptomsList };
};

const valuesAndAnswers = ({ measuredAt, vitals, meta, ...reading }: MeasurementRecord) => ({
  measuredAt,
  vitals,
  meta,
  noteField: reading.noteField ?? '',
  hadMedicine: reading.hadMedicine ?? undefined,
  hadActivity: reading.hadActivity ?? false,
  hadInsulin: reading.hadInsulin ?? false,
  moodTags: reading.moodTags ?? [],
});

/** The form's own fields repeat its readings: the one being taken, and the one that is shown. */
export function mirror(state: MeasureFormState): MeasureFormState {
  if (state.formMode === 'old') return state;
  const { cachedNewMeasurement: taken } = state;
  const shown = shownReading(state);
  return {
    ...state,
    ...(isReading(taken) && nameAndTriage(taken)),
    ...(isReading(shown) && valuesAndAnswers(shown)),
  };
}
