/*
 * Loads and changes what belongs to a patient's care programme: enrolled programmes, visits,
 * self-evaluations, the change log and monthly reports. The exported functions that take a state
 * are plain calls to the product back end. initializeProgramAPI builds the API over both back
 * ends: its methods read the state at each call, and isHV sends them either to those product calls
 * or to the GraphQL client. Where the product answer has another form, a parser or a small mapping
 * brings it to the common one. What only GraphQL offers is rejected for product sessions before a
 * request is made.
 */
import type { AppState } from '#/store/store';
import { getVisitList } from './carePlanApi';
import { convertIncomingPrograms } from './parsers/mealPeriods';
import { parseMonthlyHealthReport, type ServerReport } from './parsers/reportParsers';
import { type Appointment, parseVisitList } from './parsers/visitParsers';
import type { EnrolledProgram, MonitoredVital, ProgramTask } from './records/programRecords';
import type { MonthlyHealthReportEntry } from './records/reportRecords';
import { type GraphQLClient, gql } from './transport/graphql';
import type { StateReader } from './transport/productBackend';
import { callContent, callProduct, memberId, path } from './transport/productBackend';

/**
 * Shared by the load and the edit, so an edited programme answers with its tasks in the same form
 * as a loaded one.
 */
const TASKS = `tasks {
  id type activated repeat
  schedule { calendar target start end beforeMeal mealType }
  threshold { measure unit baseline range exerciseGoal { target unit timeUnit } }
}`;

/**
 * Page and count are fixed, so a load sees at most the first 20 programmes.
 */
const ENROLLED_PROGRAMS = gql`
  query getEnrolledPrograms($filters: allEnrolledListOpts!) {
    allEnrolledProgramList(page: 1, count: 20, filters: $filters) {
      data {
        id name description status startDate endDate healthCondition
        ${TASKS}
        team {
          id
          members {
            primary
            user {
              id
              allRoles { name }
              profile { title firstName lastName fullName avatar { link } }
            }
          }
          name contactName
          phone { type number }
        }
        deviceInputEnabledTaskTypes manualInputEnabledTaskTypes
        organization { id name description identifier brandedName logo }
        updatedAt
        behavioralGoals { type category value }
      }
    }
  }
`;

/**
 * The fields are those that Appointment names, since the answer is returned without a parser. A
 * field left out here is simply missing from visits of this back end.
 */
const VISITS = gql`
  query visitList($filters: VisitListOpts, $sort: VisitListSort) {
    visitList(count: 50, filters: $filters, sort: $sort) {
      data {
        id type appointmentAt checkinAt checkoutAt reason
        organization { name }
        providers { profile { title firstName lastName fullName nickname gender } }
        assignees {
          assignedToCA { providerId name }
          assignedToRD { providerId name }
          assignedToHC { providerId name }
        }
        visitRoles category
        selfEvaluation {
          id memberId visitId
          evaluations {
            name yearsWithCondition comments seenDoctorInLastSixMonth otherTreatment
            specialistInfo { seenSpecialist contact }
            testRegularly treatments freq unit
          }
          areasOfImprovement diabetesAns bloodPressureAns CPODAns otherAreaAns
        }
      }
    }
  }
`;

const EDIT_ENROLLED_PROGRAM = gql`
  mutation editEnrolledProgram($id: EID!, $tasks: [InputTaskEnrolled]) {
    editEnrolledProgram(id: $id, tasks: $tasks) {
      id createdAt updatedAt
      ${TASKS}
    }
  }
`;

const CHANGE_LOG = gql`
  query epChangeLogList($page: Int, $count: Int, $filters: EPChangeLogListOpts, $sort: EPChangeLogListSort) {
    epChangeLogList(page: $page, count: $count, filters: $filters, sort: $sort) {
      data {
        id createdAt updatedAt enrolledProgramId
        change { tasks { id type activated } }
        modifiedByUser { username }
      }
    }
  }
`;

/**
 * Goes with ANSWERS below: GraphQL refuses an operation that uses a variable it doesn't declare,
 * or declares one it doesn't use. A new answer has to be added to both strings.
 */
const ANSWER_TYPES = `
  $evaluations: [InputEvaluation]
  $areasOfImprovement: [AreasOfImprovementEnums]
  $diabetesAns: diabetesAnsEnums
  $bloodPressureAns: Yes_No_Not_Sure_Enums
  $CPODAns: String
  $otherAreaAns: [String]`;

const ANSWERS = `
  evaluations: $evaluations
  areasOfImprovement: $areasOfImprovement
  diabetesAns: $diabetesAns
  bloodPressureAns: $bloodPressureAns
  CPODAns: $CPODAns
  otherAreaAns: $otherAreaAns`;

const CREATE_SELF_EVALUATION = gql`
  mutation createSelfEvaluation($memberId: EID!, $visitId: EID!, ${ANSWER_TYPES}) {
    createSelfEvaluation(memberId: $memberId, visitId: $visitId, ${ANSWERS}) { id }
  }
`;

const EDIT_SELF_EVALUATION = gql`
  mutation editSelfEvaluation($id: EID!, ${ANSWER_TYPES}) {
    editSelfEvaluation(id: $id, ${ANSWERS}) { id }
  }
`;

/**
 * Counts per period for every group but blood glucose, which is split by meals instead.
 */
const dayPeriods = 'morning { count } afternoon { count } evening { count } overnight { count }';
const glucosePeriods =
  'fasting { count } beforeMeal { count } afterMeal { count } bedtime { count } overnight { count }';

/**
 * One selection for the list, the detail and the review, so all three give a report in the same
 * form. The readings are asked for by the names that the app knows, such as blood_glucose, and
 * need no renaming afterwards.
 */
const REPORT = `
  id memberId monthOfYear startDate endDate createdAt
  createdBy { profile { firstName lastName } }
  BP {
    data { systolic_blood_pressure diastolic_blood_pressure date }
    severity
    statistics { all { count average } ${dayPeriods} }
    measurementDays
  }
  BG {
    data { blood_glucose beforeMeal mealType date }
    severity
    statistics { all { count average } ${glucosePeriods} }
    measurementDays
  }
  PO { data { blood_oxygen date } statistics { all { count average } ${dayPeriods} } measurementDays }
  HS { data { body_weight date } statistics { all { count average } ${dayPeriods} } measurementDays }
  TM { data { body_temperature date } statistics { all { count average } ${dayPeriods} } measurementDays }
  review { isHelpful }
  reviewedAt`;

const REPORTS_OF_MONTH = gql`
  query listMonthlySummaryReport($memberId: EID!, $monthOfYear: Int!) {
    listMonthlySummaryReport(memberId: $memberId, monthOfYear: $monthOfYear) { ${REPORT} }
  }
`;

const REPORT_BY_ID = gql`
  query getMonthlySummaryReportById($id: EID!) {
    getMonthlySummaryReportById(id: $id) { ${REPORT} }
  }
`;

const REVIEW_REPORT = gql`
  mutation reviewMonthlySummaryReport($id: EID!, $review: MonthlySummaryReportReviewInput) {
    reviewMonthlySummaryReport(id: $id, review: $review) { ${REPORT} }
  }
`;

/**
 * 'NONE' is also what commentMSR sends when no answer is given.
 */
export type ReviewAnswer = 'YES' | 'NO' | 'NONE';

export interface ExerciseGoal {
  /**
   * The literal types fix what a goal for the product back end may say: the repeat is weekly even
   * if the task it was made from repeats daily.
   */
  type: 'EXERCISE';
  repeat: 'WEEKLY';
  templateDetails: { templateName: string; templateDescription: string };
  /** Steps in a week. */
  target: number;
  activated: boolean;
}

interface EnrolledProgramsData {
  programs?: EnrolledProgram[] | null;
  enrolledStatus?: string;
  vitals?: MonitoredVital[];
}

/**
 * Doesn't check isHV; choosing the right back end is up to the caller, as with the other calls
 * down to commentMSR.
 */
export const getEnrolledPrograms = (state: AppState) =>
  callProduct<EnrolledProgramsData>(state, 'GET', path`/patient/${memberId(state)}/enrolled-programs`);

/**
 * Reading and updating the goal share this path. It names the member and no programme, so an
 * update needs no programme id.
 */
const exerciseGoalPath = (state: AppState) => path`/patient/${memberId(state)}/enrolled-programs/exercise-goal`;

export const getExerciseVitalInfo = (state: AppState) => callContent(state, 'GET', exerciseGoalPath(state));

/**
 * The saved goal comes back two levels down, in updateExerciseGoal.data, which editEnrolledProgram
 * unwraps.
 */
export const updateExerciseVital = (state: AppState, goal: ExerciseGoal) =>
  callProduct<{ updateExerciseGoal?: { data?: unknown } }>(state, 'PUT', exerciseGoalPath(state), goal);

/**
 * Asks for the first page of ten only, the latest updated report first. The month goes out as it
 * was given, text or number.
 */
export const getMSRList = (state: AppState, monthOfYear: string | number) =>
  callProduct<{ content: MonthlyHealthReportEntry[] }>(state, 'POST', '/monthly-summary-report/search', {
    filter: { memberId: memberId(state), monthOfYear },
    pageInfo: { pagination: true, sort: [{ direction: 'DESC', property: 'updatedAt' }], size: 10, page: 1 },
  });

export const getMSRDetail = (state: AppState, reportId: string) =>
  callProduct<ServerReport>(state, 'GET', path`/monthly-summary-report/${reportId}`);

/**
 * An empty or missing answer is sent as 'NONE', so the review always has a value.
 */
export const commentMSR = (state: AppState, { id, isHelpful }: { id: string; isHelpful?: ReviewAnswer | '' }) =>
  callProduct<ServerReport>(state, 'PUT', path`/monthly-summary-report/${id}`, {
    review: { isHelpful: isHelpful || 'NONE' },
  });

/** What a load of the programmes gives. `addsOn` comes from the product back end only. */
export interface LoadedPrograms {
  /**
   * Empty when the patient has none, in either form; it is never null.
   */
  programs: EnrolledProgram[];
  enrolledStatus?: string;
  addsOn?: { enrolledStatus?: string; vitals?: MonitoredVital[] };
}

/**
 * Thrown as a bare string, so callers compare the rejection itself and find no message property on
 * it.
 */
export const NOT_SUPPORTED = 'Not support in HV';

interface ProgramChange {
  id: string;
  createdAt: number | string;
  updatedAt: number | string;
  enrolledProgramId: string;
  change?: { tasks?: Pick<ProgramTask, 'id' | 'type' | 'activated'>[] | null } | null;
  modifiedByUser?: { username: string } | null;
}

/** The answers of a health screening. */
export type SelfEvaluationAnswers = Record<string, unknown>;

/**
 * Takes a reader instead of a state, so that each call sees the user and back end of that moment,
 * even if they have changed since the API was built.
 */
export const initializeProgramAPI = (client: GraphQLClient, getState: StateReader) => {
  // A function for the same reason: a constant would keep the user who was signed in when the API
  // was built.
  const userId = () => getState().auth.user.id;

  /** For what only the GraphQL back end offers. */
  const withoutProductBackend = async <T>(work: () => Promise<T>): Promise<T> => {
    // Inside an async function the throw becomes a rejection, so callers needn't guard the call
    // itself. The work isn't started, and no request leaves.
    if (getState().functionality.isHV) throw NOT_SUPPORTED;
    return work();
  };

  return {
    async getEnrolledPrograms() {
      const { allEnrolledProgramList } = await client.query<{ allEnrolledProgramList: { data: EnrolledProgram[] } }>(
        ENROLLED_PROGRAMS,
        { filters: { memberId: userId() } },
        'network-only',
      );
      // The query asks for beforeMeal and mealType, while users of the result read periodOfTheDay,
      // so the programmes have to go through this conversion.
      return convertIncomingPrograms(allEnrolledProgramList.data);
    },

    /** The patient's programmes in either form; of several in the older one those that run. */
    async fetchPrograms(): Promise<LoadedPrograms> {
      const state = getState();
      if (state.functionality.isHV) {
        // An answer without data is read as an empty object, which gives no programmes and an
        // undefined status.
        const { programs, enrolledStatus, vitals } = (await getEnrolledPrograms(state)).data ?? {};
        return { programs: programs ?? [], enrolledStatus, addsOn: { enrolledStatus, vitals } };
      }
      // Going through this means that fetchPrograms must be called on the API object; taken out as
      // a bare function it would lose the other method.
      const programs = await this.getEnrolledPrograms();
      // Running means started or created. Of programmes with the statuses ENDED, STARTED and
      // CREATED the last two are kept.
      const running = programs.filter(({ status }) => status === 'STARTED' || status === 'CREATED');
      // When none runs, the first one stands in whatever its status, so a patient with past
      // programmes still sees one. slice gives an empty list for an empty list, where programs[0]
      // would put undefined into it.
      return { programs: running.length > 0 ? running : programs.slice(0, 1) };
    },

    async getAppointments({ count, page }: { count?: number; page?: number } = {}): Promise<Appointment[]> {
      const state = getState();
      if (state.functionality.isHV) {
        // A count or page of 0 falls back to the default as well. { count: 20, page: 2 } asks for
        // visits 21 to 40, latest start first.
        const pageInfo = {
          size: count || 10,
          page: page || 1,
          pagination: true,
          sort: [{ direction: 'DESC' as const, property: 'startTime' }],
        };
        // The parser drops some video visits after the page was cut, so a page may hold fewer
        // visits than its size even when more follow.
        return parseVisitList(await getVisitList(state, pageInfo));
      }
      // Count and page have no part here: the query itself asks for up to 50 visits, the latest
      // first.
      const { visitList } = await client.query<{ visitList?: { data?: Appointment[] | null } | null }>(
        VISITS,
        { filters: { memberId: userId() }, sort: { field: 'APPOINTMENT_AT', direction: 'DESC' } },
        'network-only',
      );
      return visitList?.data ?? [];
    },

    async editEnrolledProgram(programId: string, task: ProgramTask): Promise<unknown> {
      // Only the first threshold is looked at. The check comes before the choice of back end, so
      // both refuse a task without a goal in the same way.
      const target = task.threshold?.[0]?.exerciseGoal?.target;
      // == null catches null and undefined but lets a target of 0 through.
      if (target == null) throw new Error('An exercise task without a goal');
      const state = getState();
      if (state.functionality.isHV) {
        // Only the target and the activated flag come from the task; programId isn't needed. A
        // task that leaves activated out counts as active, and only an explicit false turns the
        // goal off.
        const { data } = await updateExerciseVital(state, {
          type: 'EXERCISE',
          repeat: 'WEEKLY',
          templateDetails: { templateName: 'Exercise Goal', templateDescription: 'Daily exercise tracking' },
          target,
          activated: task.activated !== false,
        });
        // Undefined when the answer lacks the nested goal, so a caller can't take a resolved call
        // as proof of a returned goal.
        return data?.updateExerciseGoal?.data;
      }
      // The whole task travels here, in a list of one, because the mutation takes a list of tasks.
      const data = await client.mutate<{ editEnrolledProgram: unknown }>(EDIT_ENROLLED_PROGRAM, {
        id: programId,
        tasks: [task],
      });
      return data.editEnrolledProgram;
    },

    epChangeLogList: (enrolledProgramId: string) =>
      withoutProductBackend(async () => {
        // The log of a single programme, up to 20 entries. A missing list becomes an empty one.
        const { epChangeLogList } = await client.query<{ epChangeLogList?: { data?: ProgramChange[] | null } | null }>(
          CHANGE_LOG,
          { page: 1, count: 20, filters: { enrolledProgramId }, sort: { direction: 'ASC' } },
          'network-only',
        );
        return epChangeLogList?.data ?? [];
      }),

    createSelfEvaluation: (visitId: string, answers: SelfEvaluationAnswers) =>
      withoutProductBackend(async () => {
        // The keys of the answers have to match the variable names in ANSWER_TYPES, as they are
        // spread straight into the variables. They come last, so a memberId or visitId among them
        // would win.
        const variables = { memberId: userId(), visitId, ...answers };
        const data = await client.mutate<{ createSelfEvaluation: { id: string } }>(CREATE_SELF_EVALUATION, variables);
        return data.createSelfEvaluation;
      }),

    editSelfEvaluation: (id: string, answers: SelfEvaluationAnswers) =>
      withoutProductBackend(async () => {
        // Takes the id of the evaluation that createSelfEvaluation gave, not that of the visit.
        // The answers may be partial, as every answer variable is optional.
        const data = await client.mutate<{ editSelfEvaluation: { id: string } }>(EDIT_SELF_EVALUATION, {
          id,
          ...answers,
        });
        return data.editSelfEvaluation;
      }),

    /** The month is six digits, YYYYMM. */
    async getMonthlySummaryReport(monthOfYear: string): Promise<MonthlyHealthReportEntry[]> {
      const state = getState();
      if (state.functionality.isHV) {
        const { data } = await getMSRList(state, monthOfYear);
        // A missing body is an error here, so it can't be mistaken for a month without reports,
        // which is an empty content list.
        if (!data) throw new Error('A list of reports without data');
        return data.content;
      }
      // The query declares the month as Int!, so the text is converted: '202503' goes out as
      // 202503.
      const answer = await client.query<{ listMonthlySummaryReport: MonthlyHealthReportEntry[] }>(
        REPORTS_OF_MONTH,
        { memberId: userId(), monthOfYear: Number(monthOfYear) },
        'network-only',
      );
      return answer.listMonthlySummaryReport;
    },

    async getMonthlySummaryReportById(id: string): Promise<MonthlyHealthReportEntry> {
      const state = getState();
      // The product detail uses other field names and needs the parser; the GraphQL answer below
      // already has the app's names. If the data is missing, the parser still gives a report, with
      // its groups empty.
      if (state.functionality.isHV) return parseMonthlyHealthReport((await getMSRDetail(state, id)).data);
      const answer = await client.query<{ getMonthlySummaryReportById: MonthlyHealthReportEntry }>(
        REPORT_BY_ID,
        { id },
        'network-only',
      );
      return answer.getMonthlySummaryReportById;
    },

    async reviewMonthlySummaryReport(id: string, isHelpful: ReviewAnswer): Promise<MonthlyHealthReportEntry> {
      const state = getState();
      // The update answers with the report, which is parsed like the detail, so the caller can
      // replace the one it holds without loading it again.
      if (state.functionality.isHV) return parseMonthlyHealthReport((await commentMSR(state, { id, isHelpful })).data);
      const answer = await client.mutate<{ reviewMonthlySummaryReport: MonthlyHealthReportEntry }>(REVIEW_REPORT, {
        id,
        review: { isHelpful },
      });
      return answer.reviewMonthlySummaryReport;
    },
  };
};
