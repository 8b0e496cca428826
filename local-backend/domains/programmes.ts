import { type Domain, globalId, listPage, pageOf, refusal, success } from '../domain.ts';
import type { Resolver } from '../graphql.ts';
import { type Patient, perPatient } from '../patients.ts';
import { CLINIC, fullName, STAFF } from '../staff.ts';
import { DAY } from '../times.ts';
import { carePlanChangesOf, carePlanOf } from './programmes/carePlan.ts';
import { issueReport, reportsOf } from './programmes/reports.ts';
import { type ExerciseGoal, planOf, tasksOf, vitalsOf } from './programmes/tasks.ts';

/** What the patient's exercise goal has been, the latest last. */
export const goalsOf = perPatient(({ username }): (ExerciseGoal & { changedAt: number })[] =>
  username === 'walter' ? [{ target: 35_000, activated: true, changedAt: Date.now() - 183 * DAY }] : [],
);

const idOf = ({ memberId }: Patient) => btoa(`enrolledPrograms:${memberId}01`);

const organization = {
  id: btoa(`organizations:${CLINIC.id}`),
  name: CLINIC.businessName,
  description: CLINIC.nickName,
  identifier: 'pelbrook',
  brandedName: CLINIC.businessName,
  logo: null,
  timezone: 'America/Chicago',
};

const team = {
  id: btoa('teams:1'),
  name: 'Pelbrook Care Team',
  contactName: 'Halvora Care Team',
  phone: { type: 'WORK', number: '8005550142' },
  members: STAFF.map((employee, index) => ({
    primary: index === 0,
    user: {
      id: globalId(employee.id),
      allRoles: employee.roles.map((name) => ({ name })),
      profile: {
        title: employee.title,
        firstName: employee.firstName,
        lastName: employee.lastName,
        fullName: fullName(employee),
        avatar: null,
      },
    },
  })),
};

const isDischarged = ({ username }: Patient) => username === 'tom';

/** A patient's programmes: one for who is enrolled. */
function programmesOf(patient: Patient) {
  const plan = planOf(patient);
  if (!patient.enrolled || !plan) return [];
  return [
    {
      id: idOf(patient),
      name: plan.name,
      description: `Remote care for ${plan.healthCondition.toLowerCase()}`,
      status: isDischarged(patient) ? 'DISCHARGED' : 'STARTED',
      startDate: new Date().setHours(0, 0, 0, 0) - 190 * DAY,
      endDate: isDischarged(patient) ? new Date().setHours(0, 0, 0, 0) - 21 * DAY : null,
      healthCondition: plan.healthCondition,
      tasks: tasksOf(patient, goalsOf(patient).at(-1)),
      team: [team],
      deviceInputEnabledTaskTypes: plan.vitals.filter(({ byHand }) => !byHand).map(({ type }) => type),
      manualInputEnabledTaskTypes: plan.vitals.filter(({ byHand }) => byHand).map(({ type }) => type),
      manualInputEnable: false,
      organization,
      updatedAt: new Date().setHours(0, 0, 0, 0) - DAY,
      behavioralGoals: plan.behavioralGoals,
    },
  ];
}

function changeGoal(patient: Patient, { target, activated }: ExerciseGoal) {
  const goal = { target, activated, changedAt: Date.now() };
  goalsOf(patient).push(goal);
  return goal;
}

export const programmes: Domain = {
  rest(routes, { patientOf }) {
    routes.get('/patient/:memberId/enrolled-programs', (context) => {
      const patient = patientOf(context);
      const programs = programmesOf(patient);
      const enrolledStatus = programs.length === 0 ? 'NOT_ENROLLED' : isDischarged(patient) ? 'DISCHARGED' : 'ENROLLED';
      return success(context, { programs, enrolledStatus, vitals: programs.length > 0 ? vitalsOf(patient) : [] });
    });

    routes.get('/patient/:memberId/enrolled-programs/exercise-goal', (context) => {
      const { target = null, activated = false } = goalsOf(patientOf(context)).at(-1) ?? {};
      return success(context, { type: 'EXERCISE', repeat: 'WEEKLY', target, activated });
    });

    routes.put('/patient/:memberId/enrolled-programs/exercise-goal', async (context) => {
      const goal = changeGoal(patientOf(context), await context.req.json());
      return success(context, { updateExerciseGoal: { data: goal } });
    });

    routes.post('/monthly-summary-report/search', async (context) => {
      const search = await context.req.json();
      const reports = reportsOf(patientOf(context)).filter(
        ({ monthOfYear }) => String(monthOfYear) === String(search.filter.monthOfYear),
      );
      return success(
        context,
        pageOf(
          reports.map((report) => report.wireForm()),
          search,
        ),
      );
    });

    routes.get('/monthly-summary-report/:id', (context) => {
      const report = reportsOf(patientOf(context)).find(({ id }) => id === context.req.param('id'));
      return report ? success(context, report.wireForm()) : refusal(context, 404, 'Report not found');
    });

    routes.put('/monthly-summary-report/:id', async (context) => {
      const report = reportsOf(patientOf(context)).find(({ id }) => id === context.req.param('id'));
      if (!report) return refusal(context, 404, 'Report not found');
      report.answer((await context.req.json()).review);
      return success(context, report.wireForm());
    });

    routes.post('/patient/care-plan/search', async (context) => {
      const carePlan = carePlanOf(patientOf(context));
      return success(context, pageOf(carePlan ? [carePlan] : [], await context.req.json()));
    });
  },

  moves: {
    'Care plan': [
      {
        name: 'visit-summary',
        label: 'Revise the care plan after a visit',
        field: 'Visit summary',
        run({ patient, text }) {
          const visitSummary = text || 'We went through your readings. Keep measuring as you do.';
          const visit = { id: `summed-up-${patient.memberId}`, visitType: 'CLINIC_FOLLOW_UP', visitSummary };
          carePlanChangesOf(patient).visit = { ...visit, startTime: new Date().toISOString() };
        },
      },
      {
        name: 'monthly-report',
        label: 'Write this month’s report',
        run({ patient }) {
          issueReport(patient);
          return 'The app announces it at its next start.';
        },
      },
    ],
  },

  graphql(_services, patient): Record<string, Resolver> {
    if (!patient) return {};
    const reportWith = (wanted: unknown) => {
      const report = reportsOf(patient).find(({ id }) => id === wanted);
      if (!report) throw new Error('Report not found');
      return report;
    };
    return {
      // This back end's programmes are older than the consent form, which the app can't have signed there.
      allEnrolledProgramList: (args) =>
        listPage(programmesOf(patient), args, (programme) => ({ ...programme, startDate: Date.UTC(2020, 5, 1) })),

      editEnrolledProgram: ({ id, tasks }) => {
        const [task] = tasks as { activated: boolean; threshold: { exerciseGoal: { target: number } }[] }[];
        if (id !== idOf(patient)) throw new Error('Programme not found');
        const { target } = task.threshold[0].exerciseGoal;
        const { changedAt } = changeGoal(patient, { target, activated: task.activated });
        return { ...programmesOf(patient)[0], createdAt: changedAt, updatedAt: changedAt };
      },

      epChangeLogList: (args) =>
        listPage(goalsOf(patient), args, ({ activated, changedAt }) => ({
          id: btoa(`changes:${changedAt}`),
          createdAt: changedAt,
          updatedAt: changedAt,
          enrolledProgramId: (args.filters as { enrolledProgramId: string }).enrolledProgramId,
          change: { tasks: [{ id: btoa(`changedTasks:${changedAt}`), type: 'EXERCISE', activated }] },
          modifiedByUser: { username: patient.username },
        })),

      listMonthlySummaryReport: ({ monthOfYear }) =>
        reportsOf(patient)
          .filter((report) => report.monthOfYear === monthOfYear)
          .map((report) => report.record()),
      getMonthlySummaryReportById: ({ id }) => reportWith(id).record(),
      reviewMonthlySummaryReport: ({ id, review }) => {
        const report = reportWith(id);
        report.answer(review as { isHelpful: string });
        return report.record();
      },
    };
  },
};
