import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

type QuestionBlock = 'BG' | 'BP' | 'BO';

export type QuestionId =
  | 'Q1_AREAS_OF_IMPROVEMENT'
  | 'BG_Q2_PRE_DIABETES'
  | 'BP_Q2_ELEVATED_BLOOD_PRESSURE'
  | 'BO_Q2_DISEASE'
  | `${QuestionBlock}_Q3_YEARS_WITH_CONDITION`
  | `${QuestionBlock}_Q4_SEEN_DOCTOR_PAST_SIX_MONTH`
  | `${QuestionBlock | 'HS'}_Q5_TEST_REGULARLY`
  | `${'BG' | 'BP' | 'HS'}_Q6_TEST_FREQUENCY`
  | 'BO_TEST_FREQUENCY'
  | `${QuestionBlock}_Q7_TREATMENT`
  | `${QuestionBlock}_Q8_SEEN_SPECIALIST`
  | `${QuestionBlock}_Q8_SPECIALIST_INFO`
  | 'Q9_OTHER_CONDITIONS';

export type HealthArea = 'BLOOD_GLUCOSE_MANAGEMENT' | 'BLOOD_PRESSURE_MANAGEMENT' | 'BLOOD_OXYGEN_CONTROL' | 'OTHERS';

export type ConditionName =
  | 'DIABETES'
  | 'PRE_DIABETES'
  | 'HYPERTENSION'
  | 'CHRONIC_OBSTRUCTIVE_PULMONARY_DISEASE'
  | 'OBESITY'
  | 'HIGH_CHOLESTEROL'
  | 'CHRONIC_KIDNEY_DISEASE'
  | 'CONGESTIVE_HEART_FAILURE'
  | 'HYPERLIPIDEMIA';

export type YesNoAnswer = 'YES' | 'NO' | 'NOT_SURE';
export type DiabetesAnswer = 'DIABETES' | 'PRE_DIABETES' | 'NEITHER' | 'NOT_SURE';
export type OtherCondition =
  'HIGH_CHOLESTEROL' | 'CHRONIC_KIDNEY_DISEASE' | 'CONGESTIVE_HEART_FAILURE' | 'WEIGHT_REDUCTION';

/** What the patient told of one condition. */
export interface InputEvaluation {
  name: ConditionName;
  /** Empty when the patient isn't sure. */
  yearsWithCondition?: number | '';
  seenDoctorInLastSixMonth?: YesNoAnswer | null;
  testRegularly?: YesNoAnswer | null;
  freq?: number;
  unit?: 'times/day' | 'times/week' | 'times/month';
  treatments?: string[];
  specialistInfo?: { seenSpecialist: boolean; contact?: string };
  comments?: unknown;
  otherTreatment?: unknown;
}

/** The answers for one visit. */
export interface SelfAssignmentBean {
  areasOfImprovement: HealthArea[];
  evaluations: InputEvaluation[];
  diabetesAns: DiabetesAnswer | null;
  bloodPressureAns: YesNoAnswer | null;
  CPODAns: YesNoAnswer | null;
  otherAreaAns: OtherCondition[];
  /** Where to go on; empty at first. */
  currentQuestion: QuestionId | '';
  candidateQuestions: QuestionId[];
  /** These three once it is submitted. */
  id?: string;
  memberId?: string;
  visitId?: string;
}

export interface SelfAssignmentState {
  /** By visit, to be laid over `bean`. */
  assignmentStatus: Record<string, Partial<SelfAssignmentBean>>;
  bean: SelfAssignmentBean;
  submitted: boolean;
  submitting: boolean;
}

export const initialSelfAssignmentState: SelfAssignmentState = {
  assignmentStatus: {},
  bean: {
    areasOfImprovement: [],
    evaluations: [],
    diabetesAns: null,
    bloodPressureAns: null,
    CPODAns: null,
    otherAreaAns: [],
    currentQuestion: '',
    candidateQuestions: [],
  },
  submitted: false,
  submitting: false,
};

export function initSelfAssignmentStore(_app: AppServices): Reducer<SelfAssignmentState> {
  return (state = initialSelfAssignmentState) => state;
}
