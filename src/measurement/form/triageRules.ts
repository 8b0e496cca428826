import type { AppState } from '#/store/store';
import type { Vitals } from '#/vitals/measurementRecord';
import { readingsOf } from '../readings/merged';

const WEEK = 604_800_000;
/** Readings of the last week that make an average worth comparing with. */
const ENOUGH_READINGS = 2;
/** This far under the patient's own average is low. */
const DROP = 5;

export const isCriticallyHigh = ({ systolic = 0, diastolic = 0 }: Vitals) => systolic >= 180 || diastolic >= 120;

const average = (values: number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;

/** `lastWeek` holds the patient's earlier readings. They decide only where the pressures alone don't. */
export function isCriticallyLow({ systolic = 0, diastolic = 0 }: Vitals, lastWeek: Vitals[]) {
  if (systolic < 90 || (systolic < 120 && diastolic < 60)) return true;
  if (diastolic >= 60 || systolic >= 180) return false;
  if (lastWeek.length < ENOUGH_READINGS) return true;
  const isDrop = (vital: 'systolic' | 'diastolic', value: number) =>
    value <= average(lastWeek.map((vitals) => vitals[vital] ?? 0)) - DROP;
  return isDrop('diastolic', diastolic) || isDrop('systolic', systolic);
}

export const pressuresOfLastWeek = ({ measurements }: AppState): Vitals[] =>
  readingsOf(measurements.BP)
    .filter(({ measuredAt }) => measuredAt >= Date.now() - WEEK)
    .map(({ vitals }) => vitals);
