import { GLUCOSE_RANGES } from '../../judgement.ts';
import type { Patient } from '../../patients.ts';

export interface ExerciseGoal {
  /** Steps in a week. */
  target: number;
  activated: boolean;
}

type Period =
  | 'beforeBreakfast'
  | 'afterBreakfast'
  | 'beforeLunch'
  | 'afterLunch'
  | 'beforeDinner'
  | 'afterDinner'
  | 'bedtime'
  | 'overnight';

interface Vital {
  type: 'BG' | 'BP' | 'HS' | 'PO' | 'TM' | 'CGM';
  repeat: 'SCHEDULED' | 'DAILY' | 'WEEKLY';
  target: number;
  /** Entered by hand instead of measured with a device. */
  byHand?: boolean;
  /** Of blood sugar: the days on which each period is due. */
  periods?: Partial<Record<Period, Day[]>>;
}

const DAYS = {
  mon: 'MONDAY',
  tues: 'TUESDAY',
  wed: 'WEDNESDAY',
  thurs: 'THURSDAY',
  fri: 'FRIDAY',
  sat: 'SATURDAY',
  sun: 'SUNDAY',
};
type Day = keyof typeof DAYS;
const EVERY_DAY = Object.keys(DAYS) as Day[];

interface Plan {
  name: string;
  healthCondition: string;
  vitals: Vital[];
  behavioralGoals: { type: string; category: string; value: string }[];
}

const BLOOD_SUGAR: Vital = {
  type: 'BG',
  repeat: 'SCHEDULED',
  target: 1,
  periods: { beforeBreakfast: EVERY_DAY, afterDinner: EVERY_DAY },
};
const SENSOR: Vital = { type: 'CGM', repeat: 'DAILY', target: 1 };

const diabetesPlan = (...vitals: Vital[]): Plan => ({
  name: 'Diabetes Management',
  healthCondition: 'Diabetes',
  vitals,
  behavioralGoals: [{ type: 'FOOD', category: 'CARBOHYDRATES', value: 'Drink water instead of juice' }],
});

const PLANS: Record<string, Plan> = {
  sofia: diabetesPlan(BLOOD_SUGAR),
  ken: diabetesPlan(BLOOD_SUGAR, { type: 'BP', repeat: 'DAILY', target: 1 }),
  hana: diabetesPlan({ ...BLOOD_SUGAR, byHand: true }),
  dana: diabetesPlan(BLOOD_SUGAR, SENSOR),
  eli: diabetesPlan(BLOOD_SUGAR, SENSOR),
  maria: {
    name: 'Diabetes and Blood Pressure Management',
    healthCondition: 'Diabetes, Hypertension',
    vitals: [
      {
        type: 'BG',
        repeat: 'SCHEDULED',
        target: 1,
        periods: { beforeBreakfast: EVERY_DAY, afterLunch: EVERY_DAY, beforeDinner: ['mon', 'wed', 'fri'] },
      },
      { type: 'BP', repeat: 'DAILY', target: 2 },
      { type: 'HS', repeat: 'DAILY', target: 1 },
      { type: 'PO', repeat: 'WEEKLY', target: 3 },
      { type: 'TM', repeat: 'WEEKLY', target: 2 },
    ],
    behavioralGoals: [
      { type: 'FOOD', category: 'CARBOHYDRATES', value: 'Fill half of the plate with vegetables at dinner' },
      { type: 'ACTIVITY', category: 'PHYSICAL_ACTIVITY', value: 'Walk 20 minutes after lunch, five days a week' },
    ],
  },
  nora: {
    name: 'Blood Pressure Management',
    healthCondition: 'Hypertension',
    vitals: [{ type: 'BP', repeat: 'DAILY', target: 2 }],
    behavioralGoals: [],
  },
  grace: {
    name: 'Heart Health',
    healthCondition: 'Hypertension',
    vitals: (['BP', 'HS', 'PO', 'TM'] as const).map((type) => ({ type, repeat: 'DAILY', target: 1 })),
    behavioralGoals: [],
  },
  henry: {
    name: 'Weight Management',
    healthCondition: 'Obesity',
    vitals: (['HS', 'PO', 'TM'] as const).map((type) => ({ type, repeat: 'DAILY', target: 1, byHand: true })),
    behavioralGoals: [],
  },
  james: {
    name: 'Blood Pressure Management',
    healthCondition: 'Hypertension',
    vitals: [
      { type: 'BP', repeat: 'DAILY', target: 2 },
      { type: 'HS', repeat: 'DAILY', target: 1 },
    ],
    behavioralGoals: [{ type: 'FOOD', category: 'SODIUM', value: 'Cook without salt four days a week' }],
  },
};

PLANS.wendy = PLANS.walter = PLANS.edith = PLANS.ruth = PLANS.tom = PLANS.nora;

PLANS.vera = PLANS.omar = PLANS.james;
PLANS.linh = PLANS.paula = PLANS.iris = PLANS.james;
PLANS.rosa = PLANS.maria;
PLANS.selma = PLANS.petra = PLANS.hana;

export const planOf = ({ username }: Patient) => PLANS[username];

/** The monitored vitals as the product back end sends them. */
export const vitalsOf = (patient: Patient) =>
  planOf(patient).vitals.map(({ type, repeat, target, periods }) => ({
    id: `vital-${patient.memberId}-${type}`,
    type,
    repeat,
    target,
    activated: true,
    templateDetails: {
      templateName: `${type} Goal`,
      schedule: periods && Object.fromEntries(EVERY_DAY.map((day) => [day, dueOn(day, periods)])),
    },
  }));

const dueOn = (day: Day, periods: Partial<Record<Period, Day[]>>) =>
  Object.fromEntries(Object.entries(periods).map(([period, days]) => [period, days.includes(day)]));

/** "beforeBreakfast" is the meal "BREAKFAST" with `beforeMeal`. */
function mealOf(period: string) {
  const [, when, meal] = /^(before|after)?(\w+)$/.exec(period) ?? [];
  return { mealType: meal.toUpperCase(), beforeMeal: when === 'before' };
}

const scheduleOf = ({ periods, target }: Vital) => {
  const entry = { target, start: '0000', end: '2359', beforeMeal: null, mealType: null };
  if (!periods) return [{ ...entry, calendar: Object.values(DAYS) }];
  return Object.entries(periods).map(([period, days]) => ({
    ...entry,
    ...mealOf(period),
    calendar: days.map((day) => DAYS[day]),
  }));
};

const range = (measure: string, unit: string, limits: number[]) => ({ measure, unit, baseline: null, range: limits });

const THRESHOLDS: Partial<Record<Vital['type'], object[]>> = {
  BP: [range('SYSTOLIC', 'mmHg', [80, 90, 130, 180]), range('DIASTOLIC', 'mmHg', [50, 60, 80, 120])],
  BG: GLUCOSE_RANGES.map((limits) => ({ ...limits, baseline: null })),
};

/** The programme's tasks in the GraphQL form. */
export function tasksOf(patient: Patient, goal: ExerciseGoal = { target: 42_000, activated: false }) {
  const task = (type: string) => ({ id: btoa(`tasks:${patient.memberId}-${type}`), type });
  const measured = planOf(patient).vitals.filter(({ type }) => type !== 'CGM');
  const vitals = measured.map((vital) => ({
    ...task(vital.type),
    activated: true,
    repeat: vital.repeat,
    schedule: scheduleOf(vital),
    threshold: THRESHOLDS[vital.type] ?? [],
  }));
  const exerciseGoal = { target: goal.target, unit: 'STEP', timeUnit: 'WEEKLY' };
  const walking = {
    ...task('EXERCISE'),
    activated: goal.activated,
    repeat: 'WEEKLY',
    schedule: [],
    threshold: [{ measure: 'STEPS', unit: 'STEP', baseline: null, range: null, exerciseGoal }],
  };
  return [...vitals, walking];
}
