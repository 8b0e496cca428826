import {
  EVEN_GET_MHR_BY_ID_FAILED,
  EVEN_GET_MHR_FAILED,
  EVEN_REVIEW_MHR_BY_ID_FAILED,
  PROPERTIES_ERROR,
} from '#/analytics/events';
import { load } from '#/api/load';
import type { ReviewAnswer } from '#/api/programApi';
import type { MonthlyHealthReportEntry } from '#/api/records/reportRecords';
import { write } from '#/api/write';
import { dayjs } from '#/i18n/dates';
import { createSelector } from '#/store/createSelector';
import type { AppServices } from '#/store/services';
import { createActions, type Reducer, type Thunk } from '#/store/store';
import type { ErrorMessage } from './videoMeetingState';

const actions = createActions(
  [
    'PROMISE_LOAD_MHR_BY_ID',
    'RESOLVE_LOAD_MHR_BY_ID',
    'REJECT_LOAD_MHR_BY_ID',
    'PROMISE_REVIEW_MHR_BY_ID',
    'RESOLVE_REVIEW_MHR_BY_ID',
    'REJECT_REVIEW_MHR_BY_ID',
    'RESOLVE_LOAD_MHR',
    'DO_UPDATE_HANDLED_MHR',
  ],
  'MHR',
);

/** `id` is the one that was asked for. */
interface LoadedReport {
  id: string;
  res: MonthlyHealthReportEntry;
}

declare module '#/store/store' {
  interface ActionFields {
    'MHR::PROMISE_LOAD_MHR_BY_ID': {};
    'MHR::RESOLVE_LOAD_MHR_BY_ID': LoadedReport;
    'MHR::REJECT_LOAD_MHR_BY_ID': { errorMessage: ErrorMessage };
    'MHR::PROMISE_REVIEW_MHR_BY_ID': {};
    'MHR::RESOLVE_REVIEW_MHR_BY_ID': LoadedReport;
    'MHR::REJECT_REVIEW_MHR_BY_ID': { errorMessage: ErrorMessage };
    'MHR::RESOLVE_LOAD_MHR': { res: { id: string }[] };
    'MHR::DO_UPDATE_HANDLED_MHR': { id: string; viewReport: boolean };
  }
}

export interface MhrState {
  /** The report in view; only its id until it has loaded. */
  handlingMHR: Partial<MonthlyHealthReportEntry>;
  /** The reports as listed, under their month (YYYYMM). */
  MHRs: Record<string, { id: string }[] | undefined>;
  /** Ids of the reports that the patient has opened or dismissed. */
  handledMHR: Record<string, true>;
  loading: boolean;
  upLoading: boolean;
  errorMessage?: ErrorMessage;
}

const initialMhrState: MhrState = {
  handlingMHR: {},
  MHRs: {},
  handledMHR: {},
  loading: false,
  upLoading: false,
};

let app: AppServices;

export function initMonthlyHealthReportStore(services: AppServices): Reducer<MhrState> {
  app = services;
  return mhrReducer;
}

const thisMonth = () => dayjs().format('YYYYMM');

/** Another report may have been opened since. */
const withReport = (state: MhrState, { id, res }: LoadedReport): MhrState =>
  (state.handlingMHR.id ?? id) === id ? { ...state, handlingMHR: { ...res } } : state;

const mhrReducer: Reducer<MhrState> = (state = initialMhrState, action) => {
  switch (action.type) {
    case 'persist/REHYDRATE':
      return { ...initialMhrState, ...action.payload.mhr, loading: false, upLoading: false };
    case 'APP::LOGOUT_RESET':
      return initialMhrState;
    case 'NAV_SERVICE::CHANGE_NAV_MODE':
      if (action.navMode === 'patient') action.asyncDispatch(loadReportsOfMonth());
      return state;
    case actions.RESOLVE_LOAD_MHR:
      return { ...state, MHRs: { [thisMonth()]: action.res } };

    case actions.PROMISE_LOAD_MHR_BY_ID:
      return { ...state, loading: true };
    case actions.RESOLVE_LOAD_MHR_BY_ID:
      return { ...withReport(state, action), loading: false };
    case actions.REJECT_LOAD_MHR_BY_ID:
      return { ...state, loading: false, errorMessage: action.errorMessage };

    case actions.PROMISE_REVIEW_MHR_BY_ID:
      return { ...state, upLoading: true };
    case actions.RESOLVE_REVIEW_MHR_BY_ID:
      return { ...withReport(state, action), upLoading: false };
    case actions.REJECT_REVIEW_MHR_BY_ID:
      return { ...state, upLoading: false, errorMessage: action.errorMessage };

    case actions.DO_UPDATE_HANDLED_MHR:
      return {
        ...state,
        handledMHR: Object.fromEntries((state.MHRs[thisMonth()] ?? []).map(({ id }) => [id, true])),
        handlingMHR: action.viewReport ? { id: action.id } : state.handlingMHR,
      };
    default:
      return state;
  }
};

const failureProperties = (error: unknown) => ({ [PROPERTIES_ERROR]: error });

const loadReportsOfMonth = () =>
  load({
    ungated: true,
    request: () => app.api!.program.getMonthlySummaryReport(thisMonth()),
    resolve: (res) => ({ type: actions.RESOLVE_LOAD_MHR, res }),
    failureEvent: EVEN_GET_MHR_FAILED,
    failureProperties,
  });

export const loadMHRById = (id: string) =>
  load({
    topic: 'reports',
    ungated: true,
    promise: { type: actions.PROMISE_LOAD_MHR_BY_ID },
    request: () => app.api!.program.getMonthlySummaryReportById(id),
    resolve: (res) => ({ type: actions.RESOLVE_LOAD_MHR_BY_ID, id, res }),
    reject: () => ({
      type: actions.REJECT_LOAD_MHR_BY_ID,
      errorMessage: { title: 'Error', description: 'Load Monthly Health Report Failed' },
    }),
    failureEvent: EVEN_GET_MHR_BY_ID_FAILED,
    failureProperties,
  });

export const reviewMHRById = (id: string, isHelpful: ReviewAnswer) =>
  write({
    topic: 'reports',
    promise: { type: actions.PROMISE_REVIEW_MHR_BY_ID },
    request: () => app.api!.program.reviewMonthlySummaryReport(id, isHelpful),
    resolve: (res) => ({ type: actions.RESOLVE_REVIEW_MHR_BY_ID, id, res }),
    reject: () => ({ type: actions.REJECT_REVIEW_MHR_BY_ID, errorMessage: { title: 'Error', description: '' } }),
    reload: () => loadMHRById(id),
    failureEvent: EVEN_REVIEW_MHR_BY_ID_FAILED,
    failureProperties,
  });

/** Marks all of this month's reports as seen. With `viewReport` the report page will show the one with this id. */
export const doUpdateHandledMHR =
  (id: string, viewReport: boolean): Thunk<void> =>
  (dispatch) =>
    dispatch({ type: actions.DO_UPDATE_HANDLED_MHR, id, viewReport });

/** The report that the home page announces. */
export const vitalsWithConvertedUnitsSelector = createSelector(
  [(state) => state.mhr.handledMHR, (state) => state.mhr.MHRs],
  (handledMHR, MHRs) => {
    const reports = MHRs[thisMonth()] ?? [];
    const isNoneHandled = Object.keys(handledMHR).length === 0;
    return (isNoneHandled ? reports.at(-1) : reports.find(({ id }) => !handledMHR[id])) ?? null;
  },
);
