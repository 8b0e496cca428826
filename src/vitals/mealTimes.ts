import type { BgVital, PeriodOfTheDay } from './measurementRecord';

export type MealType = 'breakfast' | 'lunch' | 'dinner';

interface MealReading {
  measuredAt: number;
  meta: { mealType?: string | null; bgVital?: string | null };
}

export function guessMealByTheTimeOfDay(): MealType {
  const hour = new Date().getHours();
  if (hour < 11) return 'breakfast';
  return hour < 17 ? 'lunch' : 'dinner';
}

const MINUTES_AFTER_MEAL = 15;
const minutesOfDay = (time: Date) => time.getHours() * 60 + time.getMinutes();
const hours = (count: number) => count * 60;

/** The part of the day in which a reading counts for its meal. */
const WINDOWS: Record<MealType, { after: number; upTo: number }> = {
  breakfast: { after: hours(6), upTo: hours(11) },
  lunch: { after: hours(11), upTo: hours(15) },
  dinner: { after: hours(15), upTo: hours(21) },
};

/** The latest time today at which each vital was measured for a meal. */
function timesOf(meal: MealType, readings: MealReading[]): { [V in BgVital]?: number } {
  const midnight = new Date().setHours(0, 0, 0, 0);
  const times: { [V in BgVital]?: number } = {};
  for (const { measuredAt, meta } of [...readings].sort((a, b) => a.measuredAt - b.measuredAt)) {
    const time = minutesOfDay(new Date(measuredAt));
    const { after, upTo } = WINDOWS[meal];
    if (measuredAt < midnight || meta.mealType !== meal || time <= after || time > upTo) continue;
    times[meta.bgVital === 'glucose_before_meal' ? 'glucose_before_meal' : 'glucose_after_meal'] = time;
  }
  return times;
}

/** The defaults of a new blood sugar reading: after the meal once today's reading before it is 15 minutes old. */
export function guessPeriodByTheTimeOfDay(
  loaded: MealReading[],
  buffered: MealReading[],
): { periodOfTheDay: PeriodOfTheDay; mealType: MealType; bgVital: BgVital } {
  const now = minutesOfDay(new Date());
  if (now < hours(6)) return { periodOfTheDay: 'OVERNIGHT', mealType: 'breakfast', bgVital: 'glucose_before_meal' };
  if (now > hours(21)) return { periodOfTheDay: 'BEDTIME', mealType: 'dinner', bgVital: 'glucose_after_meal' };

  const mealType: MealType = now < hours(11) ? 'breakfast' : now < hours(15) ? 'lunch' : 'dinner';
  const { glucose_before_meal: before, glucose_after_meal: after } = timesOf(mealType, [...loaded, ...buffered]);
  const eaten = (after !== undefined && now >= after) || (before !== undefined && now >= before + MINUTES_AFTER_MEAL);
  const meal = mealType.toUpperCase() as Uppercase<MealType>;
  return eaten
    ? { periodOfTheDay: `AFTER_${meal}`, mealType, bgVital: 'glucose_after_meal' }
    : { periodOfTheDay: `BEFORE_${meal}`, mealType, bgVital: 'glucose_before_meal' };
}
