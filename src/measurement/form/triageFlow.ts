import { trackWithProperties } from '#/analytics/client';
import { EVENT_FIRST_MEASUREMENT, EVENT_SECOND_MEASUREMENT } from '#/analytics/events';
import { replaceScreen } from '#/navigation/navService';
import type { NavigationTarget } from '#/navigation/routes';
import type { Action, AppState, PlainAction, Thunk } from '#/store/store';
import { resultRoute } from './screens';
import {
  actions,
  app,
  type MeasureFormState,
  type MedicationAnswer,
  type SymptomsList,
  shownReading,
  withNewestReading,
} from './state';
import { reminderSelector } from './takeMedicationsSlice';
import { isCriticallyHigh, isCriticallyLow, pressuresOfLastWeek } from './triageRules';

/** Where a blood pressure from the monitor leads. The state doesn't list the new reading yet. */
export function screenAfterPressure(
  state: AppState,
  { measureIndex, hadMedicine, vitals }: MeasureFormState,
): NavigationTarget {
  const isFirst = measureIndex === 1;
  const isHigh = isCriticallyHigh(vitals);
  const isLow = isCriticallyLow(vitals, pressuresOfLastWeek(state));
  trackWithProperties(isFirst ? EVENT_FIRST_MEASUREMENT : EVENT_SECOND_MEASUREMENT, {
    IS_CRITICAL_HIGH: isHigh,
    IS_CRITICAL_LOW: isLow,
  });
  if (isHigh || isLow) {
    const route = isFirst ? 'TriageFirstMeasurementResultNewBp' : 'TriageSecondMeasurementResultBp';
    return { routeName: route, params: { isHighTriage: isHigh } };
  }
  if (!isFirst || !reminderSelector(state)) return 'MeasurementResultBp';
  const question = { measuredAt: Date.now(), from: 'measureform', title: 'Medication', hadMedicine, firstEdit: true };
  return { routeName: 'BpMedication', params: question };
}

const symptomTypeOf = (isHighTriage: boolean) => (isHighTriage ? 'HIGH_BP' : 'LOW_BP');

/** After a low reading the question is left out, and the reading's own answer stands. */
const answerOf = (state: MeasureFormState, isHighTriage: boolean, hadMedicine: MedicationAnswer) =>
  isHighTriage ? hadMedicine : (state.cachedNewMeasurement.hadMedicine ?? undefined);

const goTo =
  (target: NavigationTarget): Thunk =>
  () =>
    app.navigation.navigate(target);

const replaceWith =
  (target: NavigationTarget): Thunk =>
  () =>
    replaceScreen(target);

export function reduceTriage(state: MeasureFormState, action: Action): MeasureFormState {
  const { asyncDispatch } = action;
  switch (action.type) {
    case actions.SELECT_MEDICATION_NEW: {
      const { hadMedicine, isHighTriage } = action;
      asyncDispatch(goTo({ routeName: 'TriageBpSymptom', params: { hadMedicine, isHighTriage } }));
      return withNewestReading(state, { triageLevel: 'TRIAGE_IMMEDIATE', hadMedicine });
    }
    case actions.RECHECK_BP_NOTICE_NEW: {
      const { hadMedicine, isHighTriage } = action;
      asyncDispatch(goTo({ routeName: 'TriageRecheckBpNotice', params: { hadMedicine, isHighTriage } }));
      return withNewestReading(state, {
        triageLevel: 'TRIAGE_10_MIN',
        hadMedicine: answerOf(state, isHighTriage, hadMedicine),
        symptomType: symptomTypeOf(isHighTriage),
        symptomsList: undefined,
      });
    }
    case actions.SET_BP_SYMPTOMS: {
      const { hadMedicine, isHighTriage, symptomsList } = action;
      asyncDispatch(goTo({ routeName: 'TriageSeekAssistanceBp', params: { isHighTriage, hadMedicine, symptomsList } }));
      return withNewestReading(state, {
        triageLevel: 'TRIAGE_IMMEDIATE',
        symptomType: symptomTypeOf(isHighTriage),
        symptomsList,
      });
    }
    case actions.SWITCH_TO_RESULT_PAGE_NEW: {
      const { hadMedicine, isHighTriage, symptomsList } = action;
      asyncDispatch(replaceWith(resultRoute(state.vitalGroup)));
      return {
        ...withNewestReading(state, {
          triageLevel: 'TRIAGE_IMMEDIATE',
          hadMedicine,
          symptomType: symptomTypeOf(isHighTriage),
          symptomsList,
        }),
        recheckBP: false,
      };
    }
    case actions.SWITCH_TO_RESULT_PAGE: {
      asyncDispatch(replaceWith(resultRoute(state.vitalGroup)));
      if (action.recheckBP) return state;
      const symptomType = symptomTypeOf(action.isHighTriage);
      return { ...withNewestReading(state, { triageLevel: 'TRIAGE_10_MIN', symptomType }), recheckBP: false };
    }
    case actions.SELECT_RECHECK:
      asyncDispatch(replaceWith('TriageBpMedication'));
      return state;
    case actions.SELECT_NO_RECHECK:
      asyncDispatch(replaceWith({ routeName: 'TriageAskForHelpBp', params: { isHighTriage: action.isHighTriage } }));
      return withNewestReading(state, { triageLevel: 'TRIAGE_IMMEDIATE' });
    case actions.RECHECK_BP_NOTICE: {
      const { hadMedicine, notTakeAny, isHighTriage } = action;
      asyncDispatch(
        replaceWith({ routeName: 'TriageRecheckBpNotice', params: { hadMedicine, notTakeAny, isHighTriage } }),
      );
      return withNewestReading(state, {
        triageLevel: hadMedicine ? 'TRIAGE_10_MIN' : 'TRIAGE_3_HOUR',
        hadMedicine: answerOf(state, isHighTriage, hadMedicine),
      });
    }
    default:
      return state;
  }
}

export const selectMedicationNew = (hadMedicine: MedicationAnswer, isHighTriage: boolean): PlainAction => ({
  type: actions.SELECT_MEDICATION_NEW,
  hadMedicine,
  isHighTriage,
});

export const switchToRecheckBpNoticeNew = (hadMedicine: MedicationAnswer, isHighTriage: boolean): PlainAction => ({
  type: actions.RECHECK_BP_NOTICE_NEW,
  hadMedicine,
  isHighTriage,
});

/** Symptoms are reported for the new reading only, for which `from` stands. */
export const setBpSymptoms =
  (
    _from: 'measureform',
    hadMedicine: MedicationAnswer,
    symptomsList: SymptomsList,
    isHighTriage: boolean,
  ): Thunk<void> =>
  (dispatch, getState) =>
    dispatch({
      type: actions.SET_BP_SYMPTOMS,
      ...shownReading(getState().measureForm),
      hadMedicine,
      symptomsList,
      isHighTriage,
    });

export const switchToResultPageNew = (
  hadMedicine: MedicationAnswer,
  isHighTriage: boolean,
  symptomsList: SymptomsList,
): PlainAction => ({ type: actions.SWITCH_TO_RESULT_PAGE_NEW, hadMedicine, isHighTriage, symptomsList });

export const switchToResultPage = (recheckBP: boolean, isHighTriage: boolean): PlainAction => ({
  type: actions.SWITCH_TO_RESULT_PAGE,
  recheckBP,
  isHighTriage,
});

export const selectRecheck = (): PlainAction => ({ type: actions.SELECT_RECHECK });

export const selectNoRecheck = (isHighTriage: boolean): PlainAction => ({
  type: actions.SELECT_NO_RECHECK,
  isHighTriage,
});

export const switchToRecheckBpNotice = (
  hadMedicine: MedicationAnswer,
  notTakeAny: boolean,
  isHighTriage: boolean,
): PlainAction => ({ type: actions.RECHECK_BP_NOTICE, hadMedicine, notTakeAny, isHighTriage });
