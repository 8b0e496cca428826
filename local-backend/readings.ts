import { type Severity, severityOf } from './judgement.ts';
import { type Patient, perPatient, seededRandom } from './patients.ts';

export interface Value {
  value: number;
  unit: string;
}

export type ReadingType = 'BG' | 'BP' | 'HS' | 'PO' | 'TM' | 'EXERCISE';

/** A stored reading, or a scheduled one that was missed. */
export interface StoredReading {
  id: string;
  type: ReadingType;
  severity: Severity | 'MISSED';
  /** Milliseconds. */
  date: number;
  createdAt: number;
  timezone?: string;
  systolic_blood_pressure?: Value;
  diastolic_blood_pressure?: Value;
  heart_rate?: Value;
  blood_glucose?: Value;
  beforeMeal?: boolean;
  mealType?: string;
  body_weight?: Value;
  body_weight_change?: Value;
  blood_oxygen?: Value;
  perfusion_index?: Value;
  body_temperature?: Value;
  steps?: Value;
  schedule?: { mealType: string; beforeMeal: boolean };
  [field: string]: unknown;
}

type NewReading = Pick<StoredReading, 'type' | 'date'> & Partial<StoredReading>;

export const MAIN_VALUES: Record<ReadingType, string> = {
  BG: 'blood_glucose',
  BP: 'systolic_blood_pressure',
  HS: 'body_weight',
  PO: 'blood_oxygen',
  TM: 'body_temperature',
  EXERCISE: 'steps',
};

/** A patient's readings in the order in which they were stored. */
export class ReadingStore {
  readonly list: StoredReading[] = [];
  private lastId: number;
  private lastWeight?: Value;

  constructor({ memberId }: Patient) {
    this.lastId = Number(memberId) * 1_000_000;
  }

  add(reading: NewReading): StoredReading {
    this.lastId += 1;
    const severity = reading.severity === 'MISSED' ? 'MISSED' : severityOf(reading);
    const stored: StoredReading = { createdAt: Date.now(), ...reading, severity, id: String(this.lastId) };
    if (stored.body_weight) {
      const { value, unit } = stored.body_weight;
      stored.body_weight_change = { value: value - (this.lastWeight?.value ?? value), unit };
      this.lastWeight = stored.body_weight;
    }
    this.list.push(stored);
    return stored;
  }

  find = (id: string) => this.list.find((reading) => reading.id === id);

  newestFirst = (type: string) => this.list.filter((reading) => reading.type === type).reverse();
}

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

/** What a patient's body does over the months; chance adds the rest. */
interface Course {
  systolic: number;
  diastolic: number;
  weight: number;
  glucose: number;
}

type Chance = (from: number, to: number) => number;

/** One plausible reading; `progress` runs from 0, half a year ago, to 1, today. */
type Taking = (course: Course, progress: number, chance: Chance) => Partial<StoredReading>;

const whole = (value: number, unit: string): Value => ({ value: Math.round(value), unit });
const tenth = (value: number, unit: string): Value => ({ value: Math.round(value * 10) / 10, unit });

/** One day in twenty is out of the ordinary. */
const swing = (chance: Chance) => (chance(0, 1) < 0.05 ? chance(-65, 95) : chance(-22, 26));

const takeGlucose =
  (mealType: string, beforeMeal: boolean): Taking =>
  (course, progress, chance) => ({
    blood_glucose: {
      value: Math.round(course.glucose - 18 * progress + (beforeMeal ? 0 : 38) + swing(chance)) / 18,
      unit: 'mmol/L',
    },
    mealType,
    beforeMeal,
    hadMedicine: chance(0, 1) > 0.2,
    hadActivity: chance(0, 1) > 0.7,
    hadInsulin: false,
    moodTags: [],
    deviceModel: 'QC6',
  });

const TAKINGS: Record<ReadingType, Taking> = {
  BP: (course, progress, chance) => ({
    systolic_blood_pressure: whole(course.systolic - 14 * progress + chance(-9, 11), 'mmHg'),
    diastolic_blood_pressure: whole(course.diastolic - 8 * progress + chance(-6, 7), 'mmHg'),
    heart_rate: whole(chance(62, 84), 'beats/min'),
    arrhythmia: false,
    hadMedicine: chance(0, 1) > 0.15,
    measureIndex: 1,
    triageLevel: 'TRIAGE_NOOP',
    deviceModel: 'RD6',
  }),
  BG: takeGlucose('BREAKFAST', true),
  HS: (course, progress, chance) => ({
    body_weight: tenth(course.weight - 4.5 * progress + chance(-0.5, 0.5), 'kg'),
    deviceModel: 'WL4',
  }),
  PO: (_course, _progress, chance) => ({
    blood_oxygen: whole(chance(95.5, 99.4), '%'),
    heart_rate: whole(chance(62, 84), 'beats/min'),
    perfusion_index: tenth(chance(3, 9), '%'),
    deviceModel: 'XP7',
  }),
  TM: (_course, _progress, chance) => ({ body_temperature: tenth(chance(36.2, 36.9), 'C'), deviceModel: 'YT6' }),
  EXERCISE: (_course, progress, chance) => ({
    steps: whole(3400 + 2600 * progress + chance(-1500, 2200), 'step'),
    details: [],
  }),
};

const takeWithOmron: Taking = (...given) => ({ ...TAKINGS.BP(...given), deviceModel: 'BP7250' });

type Episode = [share: number, values: (chance: Chance) => Partial<StoredReading>];

const pressure = (share: number, systolic: number, diastolic: number): Episode => [
  share,
  (chance) => ({
    systolic_blood_pressure: whole(systolic + chance(-3, 3), 'mmHg'),
    diastolic_blood_pressure: whole(diastolic + chance(-3, 3), 'mmHg'),
  }),
];
const glucose = (share: number, from: number, to: number): Episode => [
  share,
  (chance) => ({ blood_glucose: { value: Math.round(chance(from, to)) / 18, unit: 'mmol/L' } }),
];
const oxygen = (share: number, from: number, to: number): Episode => [
  share,
  (chance) => ({ blood_oxygen: whole(chance(from, to), '%') }),
];
const temperature = (share: number, from: number, to: number): Episode => [
  share,
  (chance) => ({ body_temperature: tenth(chance(from, to), 'C') }),
];

/** Very good and very bad days, each with its share of the readings. */
const EPISODES: Partial<Record<ReadingType, Episode[]>> = {
  BP: [pressure(0.015, 185, 108), pressure(0.015, 88, 56), pressure(0.1, 116, 74)],
  BG: [glucose(0.01, 52, 59), glucose(0.02, 71, 79), glucose(0.01, 252, 290)],
  PO: [oxygen(0.025, 87, 89), oxygen(0.07, 91, 94)],
  TM: [temperature(0.025, 39.5, 39.8), temperature(0.05, 38.1, 38.8), temperature(0.09, 35.6, 36)],
};

function episodeOf(type: ReadingType, chance: Chance) {
  const [, values] = EPISODES[type]?.find(([share]) => chance(0, 1) < share) ?? [];
  return values?.(chance);
}

interface Habit {
  type: ReadingType;
  /** Hours after midnight. */
  hour: number;
  everyDays?: number;
  take?: Taking;
}

const BLOOD_PRESSURE: Habit[] = [
  { type: 'BP', hour: 7.5 },
  { type: 'BP', hour: 20 },
];
const WEIGHT: Habit = { type: 'HS', hour: 7.25 };

interface Life {
  course: Course;
  habits: Habit[];
  byHand?: boolean;
  /** So many days ago the readings end. */
  until?: number;
}

const LIVES: Record<string, Life> = {
  maria: {
    course: { systolic: 143, diastolic: 88, weight: 82.4, glucose: 138 },
    habits: [
      ...BLOOD_PRESSURE,
      WEIGHT,
      { type: 'BG', hour: 7.75, take: takeGlucose('BREAKFAST', true) },
      { type: 'BG', hour: 14, take: takeGlucose('LUNCH', false) },
      { type: 'BG', hour: 18, everyDays: 2, take: takeGlucose('DINNER', true) },
      { type: 'PO', hour: 9, everyDays: 2 },
      { type: 'TM', hour: 9.25, everyDays: 3 },
      { type: 'EXERCISE', hour: 12 },
    ],
  },
  grace: {
    course: { systolic: 138, diastolic: 86, weight: 82.9, glucose: 100 },
    habits: [{ type: 'BP', hour: 8, take: takeWithOmron }, WEIGHT, { type: 'PO', hour: 9 }, { type: 'TM', hour: 9.25 }],
  },
  henry: { course: { systolic: 128, diastolic: 82, weight: 104, glucose: 100 }, habits: [WEIGHT], byHand: true },
  edith: { course: { systolic: 146, diastolic: 82, weight: 64, glucose: 100 }, habits: BLOOD_PRESSURE },
  ruth: { course: { systolic: 138, diastolic: 78, weight: 59, glucose: 100 }, habits: BLOOD_PRESSURE },
  tom: { course: { systolic: 134, diastolic: 83, weight: 86, glucose: 100 }, habits: BLOOD_PRESSURE, until: 21 },
  walter: {
    course: { systolic: 138, diastolic: 86, weight: 88, glucose: 100 },
    habits: [...BLOOD_PRESSURE, { type: 'EXERCISE', hour: 12 }],
  },
  sofia: {
    course: { systolic: 124, diastolic: 78, weight: 70.2, glucose: 126 },
    habits: [
      { type: 'BG', hour: 7.5, take: takeGlucose('BREAKFAST', true) },
      { type: 'BG', hour: 8, everyDays: 5, take: takeGlucose('BREAKFAST', true) },
      { type: 'BG', hour: 20.5, take: takeGlucose('DINNER', false) },
    ],
  },
  james: {
    course: { systolic: 152, diastolic: 91, weight: 95.1, glucose: 100 },
    habits: [...BLOOD_PRESSURE, WEIGHT],
  },
};
LIVES.vera = LIVES.james;
LIVES.rosa = LIVES.maria;

const chanceOf = (patient: Patient, stream = 1): Chance => {
  const random = seededRandom(Number(patient.memberId) * stream);
  return (from, to) => from + random() * (to - from);
};

/** The latest days are ordinary ones. */
const CALM_DAYS = 3;
const DAYS = 182;

/** Half a year until yesterday evening, the same in every run but for its dates. Nobody measures every time. */
function relive(patient: Patient, store: ReadingStore) {
  const life = LIVES[patient.username];
  if (!life) return;
  const chance = chanceOf(patient);
  const fate = chanceOf(patient, 7919);
  const source = life.byHand ? { manualInput: true, deviceModel: undefined } : { manualInput: false };
  const timezone = Intl.DateTimeFormat().resolvedOptions().timeZone;
  const habits = [...life.habits].sort((a, b) => a.hour - b.hour);
  for (let daysAgo = DAYS; daysAgo > (life.until ?? 0); daysAgo -= 1) {
    for (const { type, hour, everyDays = 1, take = TAKINGS[type] } of habits) {
      if (daysAgo % everyDays) continue;
      const day = new Date();
      day.setDate(day.getDate() - daysAgo);
      const date = day.setHours(0, Math.round(hour * 60 + chance(-20, 20)), 0, 0);
      const values = take(life.course, 1 - daysAgo / DAYS, chance);
      const missed = chance(0, 1) < 0.06;
      const when = { type, date, createdAt: date + MINUTE, timezone };
      const episode = daysAgo > CALM_DAYS ? episodeOf(type, fate) : undefined;
      if (!missed) store.add({ ...when, ...values, ...episode, ...source, user_notes: '' });
      else if (type === 'BG') {
        const { mealType = '', beforeMeal = false } = values;
        store.add({ ...when, severity: 'MISSED', schedule: { mealType, beforeMeal } });
      }
    }
  }
}

/** What the back end holds of each patient. */
export const readingsOf = perPatient((patient) => {
  const store = new ReadingStore(patient);
  relive(patient, store);
  return store;
});

/** Gives the patient exactly `count` readings, of all vitals in turn, three hours apart until now. */
export function seedReadings(patient: Patient, count: number) {
  const store = readingsOf(patient);
  const chance = chanceOf(patient);
  const { course } = LIVES.maria;
  const types = (Object.keys(TAKINGS) as ReadingType[]).filter((type) => type !== 'EXERCISE');
  store.list.length = 0;
  for (let index = 0; index < count; index += 1) {
    const type = types[index % types.length];
    const date = Date.now() - (count - index) * 3 * HOUR;
    store.add({ type, date, createdAt: date, ...TAKINGS[type](course, index / count, chance), manualInput: false });
  }
}
