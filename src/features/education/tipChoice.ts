import { parseTime } from '#/api/parsers/parseTime';
import type { EducationTip, TipCategory } from '#/api/records/educationRecords';
import type { MeasurementRecord } from '#/vitals/measurementRecord';

const WEEK = 604_800_000;
const TIP_INTERVAL = 2 * WEEK;

export const TIP_CATEGORIES: Record<TipCategory, { title: string; iconName: string }> = {
  LIFE_STYLE: { title: 'Lifestyle/ Stress Relief', iconName: 'iconlife_style' },
  DIET: { title: 'Diet', iconName: 'icondiet' },
  EXERCISE: { title: 'Exercise', iconName: 'iconexercise' },
  MEDICATIONS: { title: 'Medications', iconName: 'iconmedication' },
  GENERALIZED_AWARENESS: { title: 'Generalized Awareness', iconName: 'iconawareness' },
};

const ALL = Object.keys(TIP_CATEGORIES) as TipCategory[];
/** A high upper and a low lower value call for no advice on exercise or medicine. */
const RESTRICTED: TipCategory[] = ['LIFE_STYLE', 'DIET', 'GENERALIZED_AWARENESS'];

type Advice = [level: EducationTip['level'], among: TipCategory[]];

/** Means that lie between two ranges, or that contradict each other, get no advice. */
function adviceFor(systolic: number, diastolic: number): Advice | undefined {
  if (systolic >= 130) return ['HIGH', diastolic >= 60 ? ALL : RESTRICTED];
  if (systolic < 90) return diastolic <= 79 ? ['LOW', ALL] : undefined;
  if (!(systolic <= 129)) return undefined;
  if (diastolic >= 80) return ['HIGH', ALL];
  if (diastolic < 60) return ['LOW', ALL];
  return diastolic <= 79 ? ['NORMAL', ALL] : undefined;
}

/** The first of those with one `id`, or with one `tempId`. */
function distinct(readings: MeasurementRecord[]) {
  const known = { id: new Set(), tempId: new Set() };
  return readings.filter(({ id, tempId }) => {
    const isDouble = known.id.has(id) || known.tempId.has(tempId);
    if (id) known.id.add(id);
    if (tempId) known.tempId.add(tempId);
    return !isDouble;
  });
}

/** The tip to ask for after a new blood pressure, if it is time for one. */
export function nextTip(tips: EducationTip[], all: MeasurementRecord[]) {
  const now = Date.now();
  const readings = distinct(all);
  if (readings.length <= 2 || tips.some(({ createdAt }) => now - parseTime(createdAt) < TIP_INTERVAL)) return undefined;
  const recent = readings.filter(({ measuredAt }) => measuredAt >= now - TIP_INTERVAL);
  if (recent.filter(({ measuredAt }) => measuredAt >= now - WEEK).length < 2) return undefined;

  const mean = (name: 'systolic' | 'diastolic') =>
    recent.reduce((sum, { vitals }) => sum + Number(vitals[name]), 0) / recent.length;
  const advice = adviceFor(mean('systolic'), mean('diastolic'));
  if (!advice) return undefined;

  const [level, among] = advice;
  const had = tips.slice(0, 4).map(({ category }) => category);
  const fresh = among.filter((category) => !had.includes(category));
  const choices = fresh.length > 0 ? fresh : among;
  return { level, category: choices[Math.floor(Math.random() * choices.length)] };
}
