import type { LoggedSymptom, SymptomKey, SymptomLogEntry, SymptomsWithSeverity } from '#/api/records/logRecords';
import { withTimeout } from '#/api/transport/request';
import { openOverHealthTab } from '#/features/logs/openOverHealthTab';
import { nextTurn } from '#/lib/nextTurn';
import type { BareRoute, RouteParams } from '#/navigation/routes';
import { uuidV1 } from '#/platform/uuid';
import { whenStored } from '#/store/persistence';
import type { AppServices } from '#/store/services';
import { type AppState, createActions, type PlainAction, type Reducer, type Thunk } from '#/store/store';
import { loadSingle, symptomLogByTempIdSelector } from './symptomLogSlice';

const actions = createActions(
  ['SET_ADDED_SYMPTOMS', 'SET_ADDED_SYMPTOM_AND_SEVERITY', 'VIEW_EXISTING_LOG'],
  'SYMPTOM_FORM',
);

declare module '#/store/store' {
  interface ActionFields {
    'SYMPTOM_FORM::SET_ADDED_SYMPTOMS': { symptoms: SymptomKey[] };
    'SYMPTOM_FORM::SET_ADDED_SYMPTOM_AND_SEVERITY': { symptomsWithSeverity: SymptomsWithSeverity };
    'SYMPTOM_FORM::VIEW_EXISTING_LOG': { log: Partial<SymptomLogEntry> };
  }
}

export interface SymptomFormState extends Pick<SymptomLogEntry, 'tempId' | 'error' | 'loading' | 'loadError'> {
  formMode: 'new' | 'view';
  /** Of a log that waits it's the temporary one. */
  id: string | null;
  /** The chosen symptoms, or those of the loaded log in view. */
  symptoms?: SymptomKey[] | LoggedSymptom[];
  symptomsWithSeverity?: SymptomsWithSeverity;
  createdAt: number | null;
}

const initialState: SymptomFormState = {
  formMode: 'new',
  id: null,
  symptoms: [],
  symptomsWithSeverity: {},
  createdAt: null,
};

/** Storage that hangs doesn't keep the patient on the page; the log is on its way to the clinic meanwhile. */
const LONGEST_WRITE = 2000;

let app: AppServices;

export function initSymptomForm(services: AppServices): Reducer<SymptomFormState> {
  app = services;
  return symptomFormReducer;
}

export const symptomFormReducer: Reducer<SymptomFormState> = (state = initialState, action) => {
  switch (action.type) {
    case actions.SET_ADDED_SYMPTOMS: {
      const { symptoms } = action;
      action.asyncDispatch(() => app.navigation.navigate({ routeName: 'SymptomSeverity', params: { symptoms } }));
      return { ...initialState, symptoms };
    }
    case actions.SET_ADDED_SYMPTOM_AND_SEVERITY: {
      const params = { symptomsWithSeverity: action.symptomsWithSeverity, tempId: `temp-${uuidV1()}` };
      action.asyncDispatch(() => app.navigation.navigate({ routeName: 'SymptomReview', params }));
      return { ...state, ...params };
    }
    case actions.VIEW_EXISTING_LOG: {
      const { id, tempId, createdAt, error, loading, loadError, symptomList, symptomsWithSeverity } = action.log;
      return {
        ...{ tempId, error, loading, loadError, symptomsWithSeverity },
        formMode: 'view',
        id: id ?? tempId ?? null,
        createdAt: createdAt ?? null,
        symptoms: symptomList,
      };
    }
    case 'SYMPTOM_LOG::PROMISE_SUBMIT_LOG':
    case 'SYMPTOM_LOG::RESOLVE_SUBMIT_LOG':
    case 'SYMPTOM_LOG::REJECT_SUBMIT_LOG': {
      const { tempId } = action;
      if (tempId === state.tempId) {
        action.asyncDispatch(refreshViewedLog((now) => symptomLogByTempIdSelector(now, tempId)));
      }
      return state;
    }
    case 'SYMPTOM_LOG::RESOLVE_LOAD_SINGLE':
    case 'SYMPTOM_LOG::REJECT_LOAD_SINGLE': {
      const { logId } = action;
      if (logId === state.id) action.asyncDispatch(refreshViewedLog(({ symptomLog }) => symptomLog.logMap[logId]));
      return state;
    }
    case 'APP::LOGOUT_RESET':
      return initialState;
    default:
      return state;
  }
};

const refreshViewedLog =
  (find: (state: AppState) => SymptomLogEntry | undefined): Thunk<void> =>
  (dispatch, getState) => {
    const log = find(getState());
    if (log) dispatch({ type: actions.VIEW_EXISTING_LOG, log });
  };

export const setAddedSymptoms = (symptoms: SymptomKey[]): PlainAction => ({
  type: actions.SET_ADDED_SYMPTOMS,
  symptoms,
});

export const setAddedSymptomAndSeverity = (symptomsWithSeverity: SymptomsWithSeverity): PlainAction => ({
  type: actions.SET_ADDED_SYMPTOM_AND_SEVERITY,
  symptomsWithSeverity,
});

/** Hands the entered log to the queue. The page that says "saved" opens once the log lies in storage. */
export const addOfflineSymptom =
  (stayOnPage: boolean): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { tempId, symptomsWithSeverity = {} } = getState().symptomForm;
    if (!tempId) return;
    const symptoms = Object.keys(symptomsWithSeverity) as SymptomKey[];
    const log = { tempId, symptoms, createdAt: Date.now(), symptomsWithSeverity };
    dispatch({ type: 'SYMPTOM_LOG::ADD_OFFLINE_LOG', log });
    if (stayOnPage) return;
    await withTimeout(async () => dispatch(whenStored()), LONGEST_WRITE).catch(() => {});
    app.navigation.navigate('SymptomSavedPage');
  };

/** Opens a log as the phone has it, and loads it anew. */
export const viewSymptomItem =
  ({ id }: { id: string }, routeName: BareRoute = 'ViewSymptomLog'): Thunk<void> =>
  (dispatch, getState) => {
    const log = getState().symptomLog.logMap[id] ?? { id, loading: true };
    void dispatch(loadSingle(id));
    dispatch({ type: actions.VIEW_EXISTING_LOG, log });
    nextTurn(() => app.navigation.navigate(routeName));
  };

type Carried = RouteParams['ViewSymptomLogFromMessage'];

export const viewSymptomLogFromMessage =
  (
    id: Carried['id'],
    tempId: Carried['tempId'],
    symptoms: Carried['symptoms'],
    createdAt: Carried['createdAt'],
  ): Thunk<void> =>
  () => {
    const params = { id, tempId, symptoms, createdAt };
    nextTurn(() => app.navigation.navigate({ routeName: 'ViewSymptomLogFromMessage', params }));
  };

export const goToAddSymptom = (): Thunk<void> => () => app.navigation.navigate('SymptomTracker');

export const goToSymptomLogs = (): Thunk<void> => () => openOverHealthTab(app.navigation, 'SymptomLogList');
