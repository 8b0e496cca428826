// The exercise task of the patient's programme holds the goal, and whether tracking is on.
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { load } from '#/api/load';
import { getExerciseVitalInfo } from '#/api/programApi';
import type { EnrolledProgram, ProgramTask } from '#/api/records/programRecords';
import { write } from '#/api/write';
import { alertNetworkError } from '#/components/dialogs/alertNetworkError';
import type { PlainAction, Thunk } from '#/store/store';
import { actions, app, backEnd, DEFAULT_GOAL, type StepsGoal } from './exerciseState';
import { readStepsFormLocal } from './steps';

/** The back end sends a record, or a list of tasks. */
type GoalReply = { target?: number | null } & Partial<Record<0, Partial<ProgramTask>>>;

function goalIn(data: GoalReply | null | undefined): StepsGoal {
  if (!data || (data[0] && !data[0].threshold)) throw new Error('The reply holds no goal');
  return {
    quantity: data.target || DEFAULT_GOAL.quantity,
    repeat: data[0]?.threshold?.[0]?.exerciseGoal?.timeUnit ?? DEFAULT_GOAL.repeat,
  };
}

export const getExerciseGoal = () =>
  load({
    topic: 'programs',
    ungated: true,
    request: async (state) => goalIn((await getExerciseVitalInfo(state)).data as GoalReply | null),
    resolve: (goal) => ({ type: actions.DO_GET_STEPS_GOAL, goal }),
    failureEvent: events.GET_EXERCISE_GOAL_FAILED,
    failureProperties: (error) => ({ error }),
  });

export const submitStepsGoal = (stepsPerDay: number, repeat = 'WEEKLY', update = false): PlainAction => ({
  type: actions.DO_UPDATE_STEPS_GOAL,
  quantity: 7 * stepsPerDay,
  repeat,
  update,
});

export const exerciseTaskOf = (program: EnrolledProgram | undefined) =>
  program?.tasks?.find(({ type }) => type === 'EXERCISE');

const taskOf = (id: string | null, goal: StepsGoal, activated: boolean) =>
  ({
    id,
    schedule: [{ target: 1 }],
    type: 'EXERCISE',
    repeat: goal.repeat,
    threshold: [
      {
        measure: 'EXERCISE',
        range: [null, null, null, null],
        unit: 'step',
        exerciseGoal: { target: goal.quantity, unit: 'step', timeUnit: goal.repeat },
      },
    ],
    activated,
  }) as ProgramTask;

const fetchTask = async () => exerciseTaskOf((await backEnd().program.fetchPrograms()).programs[0]);

/** Whether the back end's task is as the patient has just wanted it. */
async function hasArrived(goal: StepsGoal, activate: boolean) {
  const task = await fetchTask();
  return Boolean(task?.activated) === activate && task?.threshold?.[0]?.exerciseGoal?.target === goal.quantity;
}

const writeTask = (activate: boolean, goal: StepsGoal) =>
  write<unknown>({
    topic: 'programs',
    // The flag tells of one write at a time.
    prepare: async () => void app.store.dispatch({ type: actions.PROMISE_EDIT_PROGRAMS, activate }),
    request: async ({ carePlan, exercise, functionality }) => {
      // A task without an id becomes another one, so it is asked for what an earlier change has made.
      const id = exercise.id ?? (functionality.isHV ? null : ((await fetchTask())?.id ?? null));
      return backEnd().program.editEnrolledProgram(carePlan.programs[0].id, taskOf(id, goal, activate));
    },
    findSent: async () => ((await hasArrived(goal, activate)) ? {} : undefined),
    resolve: (res) => ({ type: actions.RESOLVE_EDIT_PROGRAMS, res, activate, goal }),
    reject: (error) => ({ type: actions.REJECT_EDIT_PROGRAMS, error }),
    failureEvent: events.EVENT_ADD_EXERCISE_INTO_PROGRAM_FAILED,
  });

/** Switches tracking on or off with the present goal. Gives whether the back end has taken it; a failure is told here. */
export const activateExerciseFeature =
  (activate = true): Thunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    // The steps until now still have the patient's consent.
    if (!activate) void dispatch(readStepsFormLocal());
    const { editingPrograms, goal } = getState().exercise;
    const outcome = editingPrograms ? 'busy' : await dispatch(writeTask(activate, goal));
    if (outcome === 'taken') track(events.EVENT_ADD_EXERCISE_INTO_PROGRAM_SUCCESS);
    else if (outcome !== 'patientLeft') dispatch(alertNetworkError);
    return outcome === 'taken';
  };

/** A goal that the back end hasn't taken isn't the patient's goal: the one that holds there comes back. */
export const saveGoal =
  (goal: StepsGoal): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const outcome = await dispatch(writeTask(true, goal));
    if (outcome === 'taken' || outcome === 'patientLeft') return;
    dispatch(alertNetworkError);
    const { exercise } = getState();
    // A later change is still on its way.
    if (exercise.goal === goal) dispatch({ type: actions.DO_GET_STEPS_GOAL, goal: exercise.savedGoal });
  };

/** Looks in the programme's change log for the day on which tracking was first switched on. */
export const getExerciseEnabledAt = (programId: string) =>
  load({
    // The log knows a programme by its id without the type.
    request: async () => backEnd().program.epChangeLogList(btoa(atob(programId).split(':')[1])),
    resolve: (res) => ({ type: actions.RESOLVE_EP_CHANGE_LOG, res }),
    reject: () => ({ type: actions.REJECT_EP_CHANGE_LOG }),
  });
