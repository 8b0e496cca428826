import { write } from '#/api/write';
import { alertNetworkError } from '#/components/dialogs/alertNetworkError';
import { loadAppointments } from '#/features/carePlan/carePlanSlice';
import { VISIT_COUNT } from '#/features/carePlan/visitList';
import type { AppServices } from '#/store/services';
import { type AppState, createActions, type PlainAction, type Reducer, type Thunk } from '#/store/store';
import { withField } from './answerRules';
import { answersOf, type Field, NO_ANSWERS, type SelfAssignmentBean, SKIPPED, STATUS_REVIEW } from './questionnaire';

const actions = createActions(
  ['SET_FIELDS', 'PROMISE_SUBMIT', 'RESOLVE_SUBMIT', 'REJECT_SUBMIT', 'DISMISS_SUBMITTED_POP', 'SET_ALLFILEDS'],
  'SELF_ASSIGNMENT',
);

declare module '#/store/store' {
  interface ActionFields {
    'SELF_ASSIGNMENT::SET_FIELDS': Field & { visitId: string; reviewStatus: number };
    'SELF_ASSIGNMENT::PROMISE_SUBMIT': {};
    'SELF_ASSIGNMENT::RESOLVE_SUBMIT': { res: { id: string } };
    'SELF_ASSIGNMENT::REJECT_SUBMIT': { error: unknown };
    'SELF_ASSIGNMENT::DISMISS_SUBMITTED_POP': {};
    'SELF_ASSIGNMENT::SET_ALLFILEDS': { allFields: Partial<SelfAssignmentBean>; visitId: string };
  }
}

export interface SelfAssignmentState {
  /** By visit, to be laid over `bean`. They outlast a sign-out. */
  assignmentStatus: Record<string, Partial<SelfAssignmentBean>>;
  bean: SelfAssignmentBean;
  /** The home page is still to say so. */
  submitted: boolean;
  submitting: boolean;
}

const initialSelfAssignmentState: SelfAssignmentState = {
  assignmentStatus: {},
  bean: NO_ANSWERS,
  submitted: false,
  submitting: false,
};

let app: AppServices;

export function initSelfAssignmentStore(services: AppServices): Reducer<SelfAssignmentState> {
  app = services;
  return selfAssignmentReducer;
}

const withEntry = (state: SelfAssignmentState, visitId: string, fields: Partial<SelfAssignmentBean>) => ({
  ...state,
  assignmentStatus: { ...state.assignmentStatus, [visitId]: { ...state.assignmentStatus[visitId], ...fields } },
});

const selfAssignmentReducer: Reducer<SelfAssignmentState> = (state = initialSelfAssignmentState, action) => {
  switch (action.type) {
    case 'persist/REHYDRATE':
      return { ...initialSelfAssignmentState, assignmentStatus: action.payload.selfAssignment?.assignmentStatus ?? {} };
    case 'APP::LOGOUT_RESET':
      return { ...state, submitting: false, submitted: false };
    case actions.SET_FIELDS: {
      const held = answersOf(state.assignmentStatus[action.visitId]);
      return withEntry(state, action.visitId, withField(held, action, action.reviewStatus <= STATUS_REVIEW));
    }
    case actions.SET_ALLFILEDS:
      return withEntry(state, action.visitId, action.allFields);

    case actions.PROMISE_SUBMIT:
      action.asyncDispatch(() => app.navigation.navigate('Home'));
      return { ...state, submitting: true };
    case actions.RESOLVE_SUBMIT:
      action.asyncDispatch(loadAppointments());
      return { ...state, submitting: false, submitted: true };
    case actions.REJECT_SUBMIT:
      return { ...state, submitting: false };
    case actions.DISMISS_SUBMITTED_POP:
      return { ...state, submitted: false };
    default:
      return state;
  }
};

export const setFields = (field: Field, visitId: string, reviewStatus: number): PlainAction => ({
  type: actions.SET_FIELDS,
  ...field,
  visitId,
  reviewStatus,
});

/** Takes in a screening that was filed before. */
export const setAllFileds = (allFields: Partial<SelfAssignmentBean>, visitId: string): PlainAction => ({
  type: actions.SET_ALLFILEDS,
  allFields,
  visitId,
});

export const dismissSubmittedPop = (): PlainAction => ({ type: actions.DISMISS_SUBMITTED_POP });

export const reviewSelfAssignment = (visitId: string, reviewStatus: number) =>
  app.navigation.navigate({ routeName: 'ReviewSelfAssignment', params: { visitId, reviewStatus } });

export const liveSelfAssignment = () => app.navigation.goBack();

function sentFields(answers: SelfAssignmentBean, unanswered: typeof SKIPPED | null) {
  const { areasOfImprovement, diabetesAns, bloodPressureAns, CPODAns, otherAreaAns, evaluations } = answers;
  return {
    areasOfImprovement,
    diabetesAns: diabetesAns ?? unanswered,
    bloodPressureAns: bloodPressureAns ?? unanswered,
    CPODAns: CPODAns ?? unanswered,
    otherAreaAns,
    evaluations,
  };
}

type ProgramApi = NonNullable<AppServices['api']>['program'];

/** Files the patient's answers. To file the same ones again changes nothing, so a lost answer is asked for by doing so. */
const send =
  (
    visitId: string,
    file: (program: ProgramApi, answers: SelfAssignmentBean) => Promise<{ id: string }>,
  ): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!app.api || !entrySelector(getState(), visitId)) return;
    const { program } = app.api;
    const request = (state: AppState) => file(program, answersOf(entrySelector(state, visitId)));
    const outcome = await dispatch(
      write({
        topic: 'screening',
        when: ({ selfAssignment }) => !selfAssignment.submitting,
        promise: { type: actions.PROMISE_SUBMIT },
        request,
        findSent: request,
        resolve: (res) => ({ type: actions.RESOLVE_SUBMIT, res }),
        reject: (error) => ({ type: actions.REJECT_SUBMIT, error }),
      }),
    );
    if (outcome === 'refused' || outcome === 'unanswered' || outcome === 'offline') dispatch(alertNetworkError);
  };

export const submitSelfAssignment = (visitId: string) =>
  send(visitId, async (program, answers) => {
    // An earlier try may have arrived, and a second screening would stand beside the first.
    const visits = await program.getAppointments({ count: VISIT_COUNT });
    const filed = visits.find(({ id }) => id === visitId)?.selfEvaluation;
    return filed
      ? program.editSelfEvaluation(filed.id, sentFields(answers, SKIPPED))
      : program.createSelfEvaluation(visitId, sentFields(answers, null));
  });

export const editSelfAssignment = (visitId: string) =>
  send(visitId, (program, answers) => program.editSelfEvaluation(answers.id ?? '', sentFields(answers, SKIPPED)));

export const entrySelector = (state: AppState, visitId: string): Partial<SelfAssignmentBean> | undefined =>
  state.selfAssignment.assignmentStatus[visitId];
