import { nextTurn } from '#/lib/nextTurn';
import { navigate } from '#/navigation/navService';
import type { GroupRoute } from '#/navigation/routes';
import type { Action, Thunk } from '#/store/store';
import type { PeriodOfTheDay, VitalGroupName } from '#/vitals/measurementRecord';
import type { SharedRange } from '#/vitals/sharedRange';
import * as chart from './chartSlice';
import { actions, initialState, type ListView, type MeasurementsState } from './state';

/** Switches the blood sugars between logbook and list. */
export const selectView =
  (viewType: ListView = 'LOGBOOK'): Thunk<void> =>
  (dispatch, getState) => {
    const before = getState().measurements.viewType;
    dispatch({ type: actions.SELECT_VIEW_TYPE, viewType });
    if (viewType === 'LIST' && before !== 'LIST') dispatch(chart.selectTimePeriod('BG', 'TWO_WEEK'));
  };

/** The period of the list pages, and of the chart above the list where one is shown. */
export const selectTimePeriod =
  (vitalGroupName: VitalGroupName = 'BG', timePeriod: MeasurementsState['timePeriod'] = 'TWO_WEEK'): Thunk<void> =>
  (dispatch, getState) => {
    dispatch({ type: actions.SELECT_TIME_PERIOD, timePeriod });
    if (vitalGroupName !== 'BG' || getState().measurements.viewType === 'LIST') {
      dispatch(chart.selectTimePeriod(vitalGroupName, timePeriod));
    }
  };

export const clickLogbookMissedBox =
  (mealType: PeriodOfTheDay): Thunk<void> =>
  () =>
    nextTurn(() => navigate({ routeName: 'MissedMeasurement', params: { mealType } }));

export const closeLogbookMeasurementsModal = () => ({ type: actions.CLOSE_LOGBOOK_MEASUREMENTS_MODAL });

/** Leaves a list page. */
export const exitLogbook =
  (vitalGroupName: VitalGroupName = 'BG'): Thunk<void> =>
  (dispatch) => {
    dispatch({ type: actions.EXIT });
    if (vitalGroupName !== 'BG') nextTurn(() => dispatch(chart.selectTimePeriod(vitalGroupName, 'TWO_WEEK')));
  };

/** Opens a range of readings that was shared in the chat. */
export const viewShareMeasurements =
  (data: SharedRange | null | undefined, routeName: GroupRoute<'list'> = 'BgMeasurementList'): Thunk<void> =>
  (dispatch) => {
    if (!data) return;
    dispatch({ type: actions.VIEW_EXISTING_SHARE_DATA, data });
    if (data.vitalName === 'BP') dispatch(chart.selectTimePeriod(data.vitalName, data.duration));
    nextTurn(() => navigate({ routeName, params: data }));
  };

export const exitViewShareData = () => ({ type: actions.EXIT_VIEW_SHARE_DATA });

/** The list pages' and the export page's share of the slice. */
export function reduceView(state: MeasurementsState, action: Action): MeasurementsState {
  switch (action.type) {
    case actions.SELECT_VIEW_TYPE: {
      const { viewType } = action;
      return viewType === state.viewType ? state : { ...state, viewType, timePeriod: 'TWO_WEEK' };
    }
    case actions.SELECT_TIME_PERIOD:
      return { ...state, timePeriod: action.timePeriod };
    case actions.LOGBOOK_BOX_CLICKED:
      return {
        ...state,
        logbookBoxMeasurements: action.measurements,
        modalVisible: action.measurements.length > 1,
      };
    case actions.CLOSE_LOGBOOK_MEASUREMENTS_MODAL:
    case actions.SHARE_SPECIFIC_DATA:
    // The reading may be one of the box, under the chat: it has another place now, and perhaps another colour.
    case actions.ADD_OFFLINE_MEAL_TYPE:
      return { ...state, modalVisible: false };
    case actions.EXIT: {
      const { modalVisible, viewShareData, timePeriod, viewType } = initialState;
      return { ...state, modalVisible, viewShareData, timePeriod, viewType };
    }
    case actions.VIEW_EXISTING_SHARE_DATA:
      // The box that was open under the chat isn't one of this range.
      return {
        ...state,
        modalVisible: false,
        viewShareData: true,
        timePeriod: action.data.duration,
        viewType: 'LOGBOOK',
      };
    case actions.EXIT_VIEW_SHARE_DATA:
      return { ...state, viewShareData: false };

    case actions.PROMISE_SHARE_MEASUREMENT:
      return { ...state, sharing: true };
    case actions.RESOLVE_SHARE_MEASUREMENT:
      return { ...state, sharing: false, shareSuccess: true };
    case actions.REJECT_SHARE_MEASUREMENT:
      return { ...state, sharing: false, errorMessage: action.errorMessage };
    case actions.CLEAR_ERROR_MESSAGE:
      return { ...state, errorMessage: null, shareSuccess: false };
    default:
      return state;
  }
}
