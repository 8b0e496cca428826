import { globalId } from '../../domain.ts';
import { stageOf } from '../../judgement.ts';
import { monthOf } from '../../patientRecord.ts';
import { type Patient, perPatient } from '../../patients.ts';
import { MAIN_VALUES, readingsOf, type StoredReading, type Value } from '../../readings.ts';
import { DOCTOR } from '../../staff.ts';
import { DAY } from '../../times.ts';

const GROUPS = ['BP', 'BG', 'PO', 'HS', 'TM'] as const;
type Group = (typeof GROUPS)[number];

/** The values of a reading that a report shows, by the names of the GraphQL form. */
const SHOWN: Record<Group, string[]> = {
  BP: ['systolic_blood_pressure', 'diastolic_blood_pressure', 'heart_rate'],
  BG: ['blood_glucose', 'beforeMeal', 'mealType'],
  PO: ['blood_oxygen', 'heart_rate'],
  HS: ['body_weight', 'body_weight_change'],
  TM: ['body_temperature'],
};

const hourOf = ({ date }: StoredReading) => new Date(date).getHours();
const between = (from: number, to: number) => (reading: StoredReading) =>
  hourOf(reading) >= from && hourOf(reading) < to;

const DAY_PERIODS = {
  morning: between(6, 12),
  afternoon: between(12, 18),
  evening: between(18, 24),
  overnight: between(0, 6),
};

const isAtNight = ({ mealType }: StoredReading) => mealType === 'BEDTIME' || mealType === 'OVERNIGHT';

/** Fasting readings count among those before a meal, too. */
const GLUCOSE_PERIODS = {
  fasting: ({ mealType, beforeMeal }: StoredReading) => mealType === 'BREAKFAST' && beforeMeal === true,
  beforeMeal: (reading: StoredReading) => !isAtNight(reading) && reading.beforeMeal === true,
  afterMeal: (reading: StoredReading) => !isAtNight(reading) && reading.beforeMeal !== true,
  bedtime: ({ mealType }: StoredReading) => mealType === 'BEDTIME',
  overnight: ({ mealType }: StoredReading) => mealType === 'OVERNIGHT',
};

/** Blood sugar is reported in mg/dL. */
function reportedValue(reading: StoredReading, name: string) {
  const value = reading[name] as Value;
  return name === 'blood_glucose' && value.unit === 'mmol/L'
    ? { value: Math.round(value.value * 18), unit: 'mg/dL' }
    : value;
}

const average = (readings: StoredReading[], name: string) => {
  const sum = readings.reduce((total, reading) => total + reportedValue(reading, name).value, 0);
  const precision = /^body_/.test(name) ? 10 : 1;
  return Math.round((precision * sum) / readings.length) / precision;
};

/** The first category that the averages reach. */
const firstReached = (levels: [string, boolean][]) => levels.find(([, reached]) => reached)?.[0];

const SEVERITIES: Partial<Record<Group, (averages: number[]) => string | undefined>> = {
  BP: ([systolic, diastolic]) => stageOf(systolic, diastolic),
  BG: ([glucose]) =>
    firstReached([
      ['CriticallyHigh', glucose >= 250],
      ['High', glucose >= 180],
      ['CriticallyLow', glucose < 54],
      ['Low', glucose < 70],
      ['Normal', true],
    ]),
};

function sectionOf(group: Group, readings: StoredReading[]) {
  const names = group === 'BP' ? SHOWN.BP.slice(0, 2) : [MAIN_VALUES[group]];
  const averages = readings.length > 0 ? names.map((name) => average(readings, name)) : [];
  const periods = Object.entries(group === 'BG' ? GLUCOSE_PERIODS : DAY_PERIODS);
  return {
    data: readings.map((reading) => ({
      ...Object.fromEntries(SHOWN[group].map((name) => [name, reportedValue(reading, name)])),
      date: new Date(reading.date).toISOString(),
    })),
    severity: averages.length > 0 ? SEVERITIES[group]?.(averages) : undefined,
    statistics: {
      all: { count: readings.length, average: averages },
      ...Object.fromEntries(periods.map(([name, belongs]) => [name, { count: readings.filter(belongs).length }])),
    },
    measurementDays: new Set(readings.map(({ date }) => new Date(date).toDateString())).size,
  };
}

const camelCase = (name: string) => name.replace(/_(\w)/g, (_, letter: string) => letter.toUpperCase());

/** The product back end names the values of a reading in its own way. */
const wireReading = (reading: object) =>
  Object.fromEntries(Object.entries(reading).map(([name, value]) => [camelCase(name), value]));

/** The report that a month begins with, on the month before. */
function reportFor(patient: Patient, monthsAgo: number) {
  const today = new Date();
  const start = new Date(today.getFullYear(), today.getMonth() - monthsAgo - 1, 1);
  const end = new Date(today.getFullYear(), today.getMonth() - monthsAgo, 1);
  const readings = readingsOf(patient).list.filter(
    ({ severity, date }) => severity !== 'MISSED' && date >= start.getTime() && date < end.getTime(),
  );
  const sections = GROUPS.map((group) => {
    const own = readings.filter(({ type }) => type === group).reverse();
    return [group, own.length > 0 ? sectionOf(group, own) : null] as const;
  });
  const monthOfYear = Number(monthOf(end.getTime() + 14 * DAY));
  let review = { isHelpful: 'NONE' };
  let reviewedAt: string | null = null;
  const id = btoa(`reports:${patient.memberId}-${monthOfYear}`);

  const record = () => ({
    id,
    memberId: globalId(patient.memberId),
    monthOfYear,
    startDate: start.toISOString(),
    endDate: new Date(end.getTime() - 1).toISOString(),
    createdAt: end.toISOString(),
    createdBy: { profile: { firstName: DOCTOR.firstName, lastName: DOCTOR.lastName } },
    ...Object.fromEntries(sections),
    review,
    reviewedAt,
  });

  return {
    id,
    monthOfYear,
    record,
    wireForm: () => ({
      ...record(),
      memberId: patient.memberId,
      ...Object.fromEntries(
        sections.map(([group, section]) => [group, section && { ...section, data: section.data.map(wireReading) }]),
      ),
    }),
    answer(given: { isHelpful: string }) {
      review = given;
      reviewedAt = new Date().toISOString();
    },
  };
}

/** The latest first. The app announces a report of this month, so only one patient starts with one. */
export const reportsOf = perPatient((patient) => {
  const months = patient.username === 'rosa' ? [0, 1] : [1];
  return patient.enrolled ? months.map((monthsAgo) => reportFor(patient, monthsAgo)) : [];
});

/** Writes this month's report, in the place of an earlier one of this month. */
export function issueReport(patient: Patient) {
  const report = reportFor(patient, 0);
  const reports = reportsOf(patient);
  reports.splice(0, reports[0]?.id === report.id ? 1 : 0, report);
  return report;
}
