import { dayjs } from '#/i18n/dates';
import type { AppServices } from '#/store/services';
import type { AppState } from '#/store/store';
import { createActions, type Reducer } from '#/store/store';

const actions = createActions(['SET_NOT_TAKE_ANY_MEDICATIONS'], 'TAKE_MEDICATIONS');

type Dayjs = ReturnType<typeof dayjs>;
type Instant = Date | number | string | null | undefined;

declare module '#/store/store' {
  interface ActionFields {
    'TAKE_MEDICATIONS::SET_NOT_TAKE_ANY_MEDICATIONS': { measuredAt: Instant; flag: boolean };
  }
}

export interface TakeMedicationsState {
  /** The local days (YYYY-MM-DD) on which the patient said that they take no blood pressure medication. */
  notTakeAnyMedicationsList: string[];
}

const initialState: TakeMedicationsState = { notTakeAnyMedicationsList: [] };

/** An answer holds for so many days. */
const ANSWER_DAYS = 28;

const startOfDay = (instant: Instant) => dayjs(instant ?? undefined).startOf('day');
const dayOf = (instant: Instant) => startOfDay(instant).format('YYYY-MM-DD');
const wholeDays = (from: Dayjs, to: Dayjs) => to.diff(from, 'day');

/** The list belongs to the phone: it survives a sign-out. */
export function initTakeMedications(_app: AppServices): Reducer<TakeMedicationsState> {
  return takeMedicationsReducer;
}

export const takeMedicationsReducer: Reducer<TakeMedicationsState> = (state = initialState, action) => {
  if (action.type !== actions.SET_NOT_TAKE_ANY_MEDICATIONS) return state;
  const { measuredAt, flag } = action;
  const days = state.notTakeAnyMedicationsList;
  const day = dayOf(measuredAt);
  if (flag) return days.includes(day) ? state : { notTakeAnyMedicationsList: [...days, day] };
  const staysListed = (listed: string) => wholeDays(startOfDay(measuredAt), dayjs(listed)) >= ANSWER_DAYS;
  return { notTakeAnyMedicationsList: days.filter(staysListed) };
};

export const setNotTakeAnyMedicationsAt = (measuredAt: Instant, flag = true) => ({
  type: actions.SET_NOT_TAKE_ANY_MEDICATIONS,
  measuredAt,
  flag,
});

export const notTakeAnySelector = ({ takeMedications }: AppState, { measuredAt }: { measuredAt: Instant }) =>
  takeMedications.notTakeAnyMedicationsList.includes(dayOf(measuredAt));

const pressureReadings = ({ measurements: { BP } }: AppState) => [...BP.offlineMeasurements, ...BP.measurements];

function readingsOfToday(state: AppState) {
  const today = dayOf(Date.now());
  return pressureReadings(state).filter(({ measuredAt }) => dayOf(measuredAt) === today);
}

/** The patient has said today that the medication is taken. */
export const haveTakenSelector = (state: AppState) => readingsOfToday(state).some(({ hadMedicine }) => hadMedicine);

/** Whether to ask for the medication now. The answer changes with the clock. */
export function reminderSelector(state: AppState) {
  const readings = pressureReadings(state);
  if (readings.length === 0) return true;
  if (readingsOfToday(state).length > 0) {
    const latest = Math.max(...readings.map(({ measuredAt }) => measuredAt));
    if (haveTakenSelector(state) || dayjs().diff(latest, 'hour') < 1) return false;
  }
  const latestDay = [...state.takeMedications.notTakeAnyMedicationsList].sort().at(-1);
  return !latestDay || wholeDays(dayjs(latestDay), dayjs()) > ANSWER_DAYS;
}
