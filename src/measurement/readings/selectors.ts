import type { AppState } from '#/store/store';
import type { MeasurementRecord, VitalGroupName, Vitals } from '#/vitals/measurementRecord';
import { convertGlucoseThresholds } from '#/vitals/thresholds';
import { convert, format } from '#/vitals/units';
import type { UnitVital } from '#/vitals/vitalUnits';
import type { UnitSelectionState } from '../unitSelectionSlice';
import { readingsOf, sharedEnd } from './merged';

export interface GroupProps {
  vitalGroupName: VitalGroupName;
}

interface HeightProps {
  /** The patient's, in metres; -1 when the profile has none. */
  height: number;
}

interface TimeProps {
  measuredAt: number;
}

/** Computes anew only when an argument has changed. */
export function remembered<A extends unknown[], R>(compute: (...values: A) => R) {
  let last: { values: A; result: R } | undefined;
  return (...values: A): R => {
    if (!last || values.some((value, index) => value !== last?.values[index])) {
      last = { values, result: compute(...values) };
    }
    return last.result;
  };
}

const isUnitVital = (vital: string, units: UnitSelectionState): vital is UnitVital =>
  Object.hasOwn(units.serverUnits, vital);

function converted(value: number, vital: string, units: UnitSelectionState, exact?: boolean) {
  return isUnitVital(vital, units) ? convert(value).from(units.serverUnits[vital]).to(units[vital], exact) : value;
}

/** Values that are 0 or absent stay as they are. */
export function convertVitals(vitals: Vitals, units: UnitSelectionState, exact = false): Vitals {
  const result: Record<string, number | undefined> = {};
  for (const [vital, value] of Object.entries(vitals)) {
    result[vital] = value && typeof value === 'number' ? converted(value, vital, units, exact) : value;
  }
  return result;
}

/** "--" while the height is unknown. */
export const bodyMassIndex = (kilograms: number | undefined, height: number) =>
  height > 0
    ? format((kilograms ?? 0) / height / height)
        .decimals(1)
        .round()
        .toFixed(1)
    : '--';

/** A reading in the patient's units; `older` is the one before it, which weights are compared with. */
export function convertReading(
  reading: MeasurementRecord,
  units: UnitSelectionState,
  height: number,
  older?: MeasurementRecord,
): MeasurementRecord {
  const { meta, threshold, vitalGroup } = reading;
  const vitals = convertVitals(reading.vitals, units, meta.manualInput);
  if (vitalGroup.name === 'BG' && threshold) {
    return { ...reading, vitals, threshold: convertGlucoseThresholds(threshold, units) };
  }
  if (vitalGroup.name !== 'HS') return { ...reading, vitals };
  const olderWeight = older && convertVitals(older.vitals, units, older.meta.manualInput).weight;
  const weight_change = olderWeight === undefined ? 0 : (vitals.weight ?? 0) - olderWeight;
  return { ...reading, vitals, meta: { ...meta, BMI: bodyMassIndex(reading.vitals.weight, height), weight_change } };
}

interface Conversion<R> {
  units: UnitSelectionState;
  height: number;
  older?: MeasurementRecord;
  result: R;
}

const convertedReadings = new WeakMap<MeasurementRecord, Conversion<MeasurementRecord>>();

/** Every selector shares the one conversion of a reading, so that a new reading costs no work on the others. */
function convertOnce(reading: MeasurementRecord, units: UnitSelectionState, height: number, older?: MeasurementRecord) {
  const last = convertedReadings.get(reading);
  if (last?.units === units && last.height === height && last.older === older) return last.result;
  const result = convertReading(reading, units, height, older);
  convertedReadings.set(reading, { units, height, older, result });
  return result;
}

interface ConvertedList extends Conversion<MeasurementRecord[]> {
  readings: MeasurementRecord[];
}

/** By the oldest reading of the list, which stays while new ones come. */
const convertedLists = new WeakMap<MeasurementRecord, ConvertedList>();

function convertList(readings: MeasurementRecord[], units: UnitSelectionState, height: number) {
  const oldest = readings.at(-1);
  if (!oldest) return readings;
  const held = convertedLists.get(oldest);
  const last = held?.units === units && held.height === height ? held : undefined;
  if (last?.readings === readings) return last.result;
  const shared = last ? sharedEnd(readings, last.readings) : 0;
  const result = readings
    .slice(0, readings.length - shared)
    .map((reading, place) => convertOnce(reading, units, height, readings[place + 1]))
    .concat(last && shared > 0 ? last.result.slice(-shared) : []);
  convertedLists.set(oldest, { units, height, readings, result });
  return result;
}

/** A group's readings in the patient's units, newest first. */
export const makeMeasurementsWithConvertedUnitSelector =
  () =>
  ({ measurements, unitSelection }: AppState, { vitalGroupName, height }: GroupProps & HeightProps) =>
    convertList(readingsOf(measurements[vitalGroupName]), unitSelection, height);

const placeAt = (readings: MeasurementRecord[], time: number) =>
  readings.findIndex(({ measuredAt }) => measuredAt <= time);

/** The latest reading up to a moment, in the patient's units. */
export const makeLatestMeasurementWithConvertedUnitSelector =
  () =>
  (
    { measurements, unitSelection }: AppState,
    { vitalGroupName, height, measuredAt }: GroupProps & HeightProps & TimeProps,
  ) => {
    const readings = readingsOf(measurements[vitalGroupName]);
    const place = placeAt(readings, measuredAt);
    return place < 0 ? null : convertOnce(readings[place], unitSelection, height, readings[place + 1]);
  };

/** Seconds within which a reading counts as the recheck that was asked for. */
const RECHECK_WINDOWS: Partial<Record<string, number>> = { TRIAGE_3_HOUR: 10_800, TRIAGE_10_MIN: 600 };

/** Whether a blood pressure at this time is the recheck that the first one asked for. */
export function awaitsRecheck({ measureIndex, triageLevel, measuredAt }: MeasurementRecord, time: number) {
  const window = measureIndex === 1 ? RECHECK_WINDOWS[triageLevel ?? ''] : undefined;
  return window !== undefined && Math.trunc((time - measuredAt) / 1000) <= window;
}

/** What a new blood pressure starts with. */
export function makeTriageSelector() {
  const triage = remembered((isRecheck: boolean, firstId: string | undefined) => ({
    triageLevel: 'TRIAGE_NOOP' as const,
    measureIndex: isRecheck ? 2 : 1,
    refMeasurementId: isRecheck ? firstId : '',
  }));
  return ({ measurements }: AppState, { vitalGroupName, measuredAt }: GroupProps & TimeProps) => {
    const readings = readingsOf(measurements[vitalGroupName]);
    const first: MeasurementRecord | undefined = readings[placeAt(readings, measuredAt)];
    return triage(first !== undefined && awaitsRecheck(first, measuredAt), first?.id);
  };
}

/** Whether a reading of the group hasn't reached the back end. */
export function makeNotSyncMeasurementSelector() {
  const isMissing = ({ resultId }: MeasurementRecord) => typeof resultId !== 'string';
  const anyMissing = remembered(
    (buffer: MeasurementRecord[], loaded: MeasurementRecord[]) => buffer.some(isMissing) || loaded.some(isMissing),
  );
  return ({ measurements }: AppState, { vitalGroupName }: GroupProps) =>
    anyMissing(measurements[vitalGroupName].offlineMeasurements, measurements[vitalGroupName].measurements);
}

export const convertMeasurementToPreferredUnits = <R extends MeasurementRecord | null | undefined>(
  { unitSelection }: AppState,
  measurement: R,
): R =>
  measurement
    ? { ...measurement, vitals: convertVitals(measurement.vitals, unitSelection, measurement.meta.manualInput) }
    : measurement;
