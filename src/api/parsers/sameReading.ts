import type { MeasurementRecord, Vitals } from '#/vitals/measurementRecord';

const secondOf = ({ measuredAt }: MeasurementRecord) => Math.floor(measuredAt / 1000);

/** A blood sugar moves from one vital to the other with its period of the day. */
const glucoseIn = (vitals: Vitals) => vitals.glucose_before_meal || vitals.glucose_after_meal;

const OTHER_VITALS = ['systolic', 'diastolic', 'heart_rate', 'weight', 'oxygen_saturation', 'temperature'] as const;

const isWithin = (margin: number, a: number | null | undefined, b: number | null | undefined) =>
  Math.abs((a ?? 0) - (b ?? 0)) < margin;

/** Of the same second, with the same values. The back end may round them to a tenth, blood sugar in mmol/L. */
export const isSameReading = (a: MeasurementRecord, b: MeasurementRecord) =>
  secondOf(a) === secondOf(b) &&
  isWithin(0.95, glucoseIn(a.vitals), glucoseIn(b.vitals)) &&
  OTHER_VITALS.every((vital) => isWithin(0.06, a.vitals[vital], b.vitals[vital]));
