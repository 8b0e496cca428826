import type {
  MeasurementMeta,
  MeasurementRecord,
  MissedMeasurement,
  ReadingGroupName,
  StepsRecord,
  TriageLevel,
} from '#/vitals/measurementRecord';
import { DEFAULT_THRESHOLDS, rangesOfTasks, type TaskThreshold } from '#/vitals/thresholds';
import { convert } from '#/vitals/units';
import { VITAL_GROUP_BG, VITAL_GROUP_BP, VITAL_GROUP_HS, VITAL_GROUP_PO, VITAL_GROUP_TM } from '#/vitals/vitalGroups';
import type { VitalUnits } from '#/vitals/vitalUnits';
import { convertIncomingPeriod } from './mealPeriods';
import type { ServerTime } from './parsedTimes';
import { parseTime } from './parseTime';

export interface ServerValue {
  value?: number | null;
  unit?: string | null;
}

interface MealSchedule {
  mealType?: string | null;
  /** The product back end sends a flag, care plans a word. */
  beforeMeal?: boolean | string | null;
}

/** A stored reading as both back ends send it; which values it has depends on its type. */
export interface ServerMeasure extends MealSchedule {
  id?: string;
  type?: string | null;
  date?: ServerTime;
  timezone?: string | null;
  user_notes?: string | null;
  manualInput?: boolean | null;
  systolic_blood_pressure?: ServerValue | null;
  diastolic_blood_pressure?: ServerValue | null;
  heart_rate?: ServerValue | null;
  arrhythmia?: boolean | number | null;
  triageLevel?: TriageLevel | null;
  measureIndex?: number | null;
  blood_glucose?: ServerValue | null;
  hadMedicine?: boolean | null;
  hadActivity?: boolean | null;
  hadInsulin?: boolean | null;
  moodTags?: string[] | null;
  body_weight?: ServerValue | null;
  body_weight_change?: ServerValue | null;
  blood_oxygen?: ServerValue | null;
  perfusion_index?: ServerValue | null;
  body_temperature?: ServerValue | null;
  steps?: ServerValue | null;
  details?: unknown[] | null;
}

/** What surrounds a reading, or stands in place of one that was missed. */
export interface ServerResult {
  id?: string;
  type?: string | null;
  date?: ServerTime;
  severity?: string | null;
  schedule?: MealSchedule | null;
  threshold?: TaskThreshold[] | null;
}

const MEALS = { BREAKFAST: 'breakfast', LUNCH: 'lunch', DINNER: 'dinner' } as const;

const isMeal = (mealType: unknown): mealType is keyof typeof MEALS => Object.hasOwn(MEALS, String(mealType));

export const convertIncomingMealType = (mealType: string | null | undefined) =>
  isMeal(mealType) ? MEALS[mealType] : 'lunch';

/** The patient's own ranges of blood sugar, over the standard ones. */
export function convertIncomingThreshold(threshold: TaskThreshold[] | null | undefined) {
  const { glucose_before_meal, glucose_after_meal } = { ...DEFAULT_THRESHOLDS, ...rangesOfTasks(threshold ?? []) };
  return { glucose_before_meal, glucose_after_meal };
}

/** Blood sugar lies in the app in mg/dL, whatever unit the back end answers in. */
export const milligrams = ({ value, unit }: ServerValue) =>
  unit?.toLowerCase() === 'mmol/l'
    ? convert(value ?? 0)
        .from('mmol/L')
        .to('mg/dL')
    : (value ?? 0);

const numberIn = (value: ServerValue | null | undefined) => value?.value ?? 0;

type Reading = Omit<MeasurementRecord, 'id' | 'resultId' | 'device' | 'measuredAt'>;

const annotations = ({ user_notes, manualInput }: ServerMeasure): MeasurementMeta => ({
  note: user_notes,
  manualInput: Boolean(manualInput),
});

const READINGS: Record<ReadingGroupName, (measure: ServerMeasure, threshold?: TaskThreshold[] | null) => Reading> = {
  BP: (measure) => ({
    vitalGroup: VITAL_GROUP_BP,
    vitals: {
      systolic: numberIn(measure.systolic_blood_pressure),
      diastolic: numberIn(measure.diastolic_blood_pressure),
      heart_rate: numberIn(measure.heart_rate),
    },
    meta: { ...annotations(measure), arrhythmia: Boolean(measure.arrhythmia) },
    hadMedicine: measure.hadMedicine,
    triageLevel: measure.triageLevel,
    measureIndex: measure.measureIndex,
  }),
  BG: (measure, threshold) => {
    const bgVital = measure.beforeMeal === true ? 'glucose_before_meal' : 'glucose_after_meal';
    return {
      vitalGroup: VITAL_GROUP_BG,
      vitals: { [bgVital]: milligrams(measure.blood_glucose ?? {}) },
      meta: {
        ...annotations(measure),
        bgVital,
        periodOfTheDay: convertIncomingPeriod(measure.mealType, measure.beforeMeal),
        mealType: convertIncomingMealType(measure.mealType),
      },
      timezone: measure.timezone,
      threshold: convertIncomingThreshold(threshold),
      hadMedicine: measure.hadMedicine,
      hadActivity: measure.hadActivity,
      hadInsulin: measure.hadInsulin,
      moodTags: measure.moodTags,
    };
  },
  HS: (measure) => ({
    vitalGroup: VITAL_GROUP_HS,
    vitals: { weight: numberIn(measure.body_weight) },
    meta: { ...annotations(measure), weight_change: numberIn(measure.body_weight_change) },
  }),
  PO: (measure) => ({
    vitalGroup: VITAL_GROUP_PO,
    vitals: {
      oxygen_saturation: measure.blood_oxygen?.value ?? undefined,
      heart_rate: numberIn(measure.heart_rate),
      perfusion_index: numberIn(measure.perfusion_index),
    },
    meta: annotations(measure),
  }),
  TM: (measure) => ({
    vitalGroup: VITAL_GROUP_TM,
    vitals: { temperature: numberIn(measure.body_temperature) },
    meta: annotations(measure),
  }),
};

const isReadingGroup = (type: unknown): type is ReadingGroupName => Object.hasOwn(READINGS, String(type));

export const stepsRecordOf = (measure: ServerMeasure, resultId: string): StepsRecord => ({
  resultId,
  id: measure.id ?? '',
  value: numberIn(measure.steps),
  details: measure.details,
  measuredAt: parseTime(measure.date),
  timezone: measure.timezone,
});

/** A stored reading as the app holds it; of any other type than the known ones there is none. */
export function transformIncomingMeasurement(
  measure: ServerMeasure,
  resultId = '',
  threshold?: TaskThreshold[] | null,
): MeasurementRecord | StepsRecord | undefined {
  if (measure.type === 'EXERCISE') return stepsRecordOf(measure, resultId);
  if (!isReadingGroup(measure.type)) return undefined;
  return {
    ...READINGS[measure.type](measure, threshold),
    resultId,
    id: measure.id,
    device: null,
    measuredAt: parseTime(measure.date),
  };
}

export function transformIncomingMissedMeasurement(result: ServerResult): MissedMeasurement {
  if (result.type !== 'BG') return result as unknown as MissedMeasurement;
  const { mealType, beforeMeal } = result.schedule ?? {};
  return {
    id: result.id ?? '',
    meta: { periodOfTheDay: convertIncomingPeriod(mealType, beforeMeal) },
    measuredAt: parseTime(result.date),
  };
}

/** A day's steps on their way to the back end. */
export interface StepsUpload {
  vitalGroup: { name: 'EXERCISE' };
  value: number;
  details?: unknown[] | null;
  measuredAt: number;
}

interface Value {
  value: number | undefined;
  unit: string;
}

/** What an upload carries; which fields it has depends on the group. */
export interface OutgoingMeasurement {
  date: number;
  systolic?: Value;
  diastolic?: Value;
  heartrate?: Value | null;
  arrhythmia?: boolean;
  wavelet?: number[];
  glucose?: Value;
  beforeMeal?: boolean;
  mealType?: string;
  weight?: Value;
  bloodOxygen?: Value;
  perfusionIndex?: Value | null;
  bodyTemperature?: Value;
  steps?: Value;
  details?: unknown[] | null;
  notes?: string | null;
  deviceModel: string;
  deviceAddress: string;
  manualInput: boolean;
  hadMedicine?: boolean | null;
  hadActivity?: boolean | null;
  hadInsulin?: boolean | null;
  moodTags?: string[] | null;
  measureIndex?: number | null;
  refMeasurementId?: string;
  point?: boolean;
  symptom?: { symptomType?: string; bpSymptomList?: string[] };
}

const NO_ADDRESS = '000000000000';

/** Monitors report 0 when they found no pulse. */
const unlessZero = (value: number | undefined, unit: string) =>
  typeof value === 'number' && value ? { value, unit } : null;

const mealTypeOf = (period: string | undefined) => {
  const mealType = period?.replace(/^(BEFORE|AFTER)_/, '');
  return isMeal(mealType) || mealType === 'BEDTIME' || mealType === 'OVERNIGHT' ? mealType : 'OTHER';
};

/** The back end keeps mmol/L. Rounding is for the eyes only: a reading must come back as it was taken. */
function glucoseOf({ vitals }: MeasurementRecord, unit: string): Value {
  const value = vitals.glucose_before_meal || vitals.glucose_after_meal;
  return { value: value === undefined ? undefined : convert(value).from(unit).to('mmol/L'), unit: 'mmol/L' };
}

const symptomOf = ({ symptomType, symptomsList }: MeasurementRecord) =>
  symptomType || symptomsList ? { symptom: { symptomType, bpSymptomList: symptomsList } } : {};

type GroupFields = Partial<OutgoingMeasurement> & { deviceModel: string };

const UPLOADS: Record<ReadingGroupName, (record: MeasurementRecord, units: VitalUnits) => GroupFields> = {
  BP: (record, units) => ({
    systolic: { value: record.vitals.systolic, unit: units.systolic },
    diastolic: { value: record.vitals.diastolic, unit: units.diastolic },
    heartrate: unlessZero(record.vitals.heart_rate, 'beats/min'),
    arrhythmia: Boolean(record.meta.arrhythmia),
    wavelet: record.meta.wavelet,
    deviceModel: record.device?.model || 'RD6',
    hadMedicine: record.hadMedicine,
    measureIndex: record.measureIndex,
    refMeasurementId: record.refMeasurementId || undefined,
    ...symptomOf(record),
  }),
  BG: (record, units) => ({
    glucose: glucoseOf(record, units.glucose_before_meal),
    beforeMeal: record.meta.bgVital === 'glucose_before_meal',
    mealType: mealTypeOf(record.meta.periodOfTheDay),
    deviceModel: record.device?.model || 'QA7',
    hadMedicine: record.hadMedicine,
    hadActivity: record.hadActivity,
    hadInsulin: record.hadInsulin,
    moodTags: record.moodTags,
  }),
  HS: (record, units) => ({
    weight: { value: record.vitals.weight, unit: units.weight },
    deviceModel: record.device?.model || 'WL4',
  }),
  PO: ({ vitals }, units) => ({
    bloodOxygen: { value: vitals.oxygen_saturation, unit: units.oxygen_saturation },
    heartrate: unlessZero(vitals.heart_rate, 'beats/min'),
    perfusionIndex: unlessZero(vitals.perfusion_index, units.perfusion_index),
    deviceModel: 'XP7',
  }),
  TM: ({ vitals }, units) => ({
    bodyTemperature: { value: vitals.temperature, unit: units.temperature },
    // The back end knows the thermometers under their family's name.
    deviceModel: 'YT6',
  }),
};

const stepsUploadOf = ({ value, details, measuredAt }: StepsUpload): OutgoingMeasurement => ({
  date: measuredAt,
  steps: { value, unit: 'step' },
  deviceModel: 'EXERCISE',
  deviceAddress: NO_ADDRESS,
  details,
  manualInput: false,
});

/** A reading as both back ends take it; a group that isn't uploaded gives none. */
export function transformOutgoingMeasurement(
  record: MeasurementRecord | StepsUpload,
  serverUnits: VitalUnits,
): OutgoingMeasurement | undefined {
  if (!('vitals' in record)) return stepsUploadOf(record);
  const { name } = record.vitalGroup;
  if (!isReadingGroup(name)) return undefined;
  return {
    date: record.measuredAt,
    ...UPLOADS[name](record, serverUnits),
    notes: record.meta.note,
    deviceAddress: record.device?.bluetoothMac || NO_ADDRESS,
    manualInput: Boolean(record.meta.manualInput),
    point: Boolean(record.point),
  };
}
