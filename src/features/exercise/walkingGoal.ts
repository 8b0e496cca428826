// The exercise task of the patient's programme holds the goal, and whether tracking is on.
import { track, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { load } from '#/api/load';
import { getExerciseVitalInfo } from '#/api/programApi';
import type { ProgramTask } from '#/api/records/programRecords';
import { clearingCount } from '#/api/transport/openRequests';
import type { PlainAction, Thunk } from '#/store/store';
import { actions, backEnd, DEFAULT_GOAL, type ExerciseState, type StepsGoal } from './exerciseState';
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

export const getExerciseGoal = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  const clearings = clearingCount();
  const before = getState().exercise.goal;
  try {
    const goal = goalIn((await getExerciseVitalInfo(getState())).data as GoalReply | null);
    // A goal that the patient has set meanwhile is newer than this one.
    const { goal: now, editingPrograms } = getState().exercise;
    if (clearings === clearingCount() && now === before && !editingPrograms) {
      dispatch({ type: actions.DO_GET_STEPS_GOAL, goal });
    }
  } catch (error) {
    trackWithProperties(events.GET_EXERCISE_GOAL_FAILED, { error });
  }
};

export const submitStepsGoal = (stepsPerDay: number, repeat = 'WEEKLY', update = false): PlainAction => ({
  type: actions.DO_UPDATE_STEPS_GOAL,
  quantity: 7 * stepsPerDay,
  repeat,
  update,
});

const taskOf = ({ id, goal }: ExerciseState, activated: boolean) =>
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

/** Writes the task with the present goal, and tells whether the back end has taken it. */
export const activateExerciseFeature =
  (activate = true): Thunk<Promise<boolean>> =>
  async (dispatch) => {
    // The steps until now still have the patient's consent.
    if (!activate) void dispatch(readStepsFormLocal());
    let isWritten = false;
    await dispatch(
      load({
        when: ({ exercise }) => !exercise.editingPrograms,
        promise: { type: actions.PROMISE_EDIT_PROGRAMS, activate },
        request: async ({ carePlan, exercise }) =>
          backEnd().program.editEnrolledProgram(carePlan.programs[0].id, taskOf(exercise, activate)),
        resolve(res) {
          isWritten = true;
          return { type: actions.RESOLVE_EDIT_PROGRAMS, res, activate };
        },
        reject: (error) => ({ type: actions.REJECT_EDIT_PROGRAMS, error }),
        failureEvent: events.EVENT_ADD_EXERCISE_INTO_PROGRAM_FAILED,
      }),
    );
    if (isWritten) track(events.EVENT_ADD_EXERCISE_INTO_PROGRAM_SUCCESS);
    return isWritten;
  };

/** Looks in the programme's change log for the day on which tracking was first switched on. */
export const getExerciseEnabledAt = (programId: string) =>
  load({
    // The log knows a programme by its id without the type.
    request: async () => backEnd().program.epChangeLogList(btoa(atob(programId).split(':')[1])),
    resolve: (res) => ({ type: actions.RESOLVE_EP_CHANGE_LOG, res }),
    reject: () => ({ type: actions.REJECT_EP_CHANGE_LOG }),
  });
