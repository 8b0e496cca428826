import type { BpSymptomEnum } from '#/backend/enumerations/measurement';
import type { MealType } from './mealTimes';
import type { ReadingThresholds } from './thresholds';

export type VitalName =
  | 'glucose_before_meal'
  | 'glucose_after_meal'
  | 'blood_glucose'
  | 'a1c'
  | 'systolic'
  | 'diastolic'
  | 'heart_rate'
  | 'weight'
  | 'oxygen_saturation'
  | 'perfusion_index'
  | 'temperature'
  | 'steps'
  | 'sleep';

/** The groups whose readings the app takes and uploads. */
export const READING_GROUPS = ['BG', 'BP', 'HS', 'PO', 'TM'] as const;
export type ReadingGroupName = (typeof READING_GROUPS)[number];

export const isReadingGroup = (name: unknown): name is ReadingGroupName =>
  (READING_GROUPS as readonly unknown[]).includes(name);

export type VitalGroupName = ReadingGroupName | 'CGM' | 'AM';

export interface VitalGroup<N extends VitalGroupName = VitalGroupName> {
  name: N;
  description: string;
  vitals: VitalName[];
}

export type BgVital = 'glucose_before_meal' | 'glucose_after_meal';

export type PeriodOfTheDay =
  | 'BEFORE_BREAKFAST'
  | 'AFTER_BREAKFAST'
  | 'BEFORE_LUNCH'
  | 'AFTER_LUNCH'
  | 'BEFORE_DINNER'
  | 'AFTER_DINNER'
  | 'BEDTIME'
  | 'OVERNIGHT'
  | 'OTHER';

export type TriageLevel = 'TRIAGE_NOOP' | 'TRIAGE_IMMEDIATE' | 'TRIAGE_10_MIN' | 'TRIAGE_3_HOUR';
type SymptomType = 'HIGH_BP' | 'LOW_BP';

/** Measured values in server units: mg/dL, mmHg, beats per minute, kg, %, degrees Celsius. */
export type Vitals = { [V in VitalName]?: number };

/** The device a reading is filed under. Registered devices carry more. */
interface ReadingDevice {
  model: string;
  /** Twelve hexadecimal digits. */
  bluetoothMac?: string | null;
}

export interface MeasurementMeta {
  /** Typed in, not measured. */
  manualInput?: boolean;
  note?: string | null;
  /** The time that the patient chose for the reading; its `measuredAt` follows it. */
  manualTime?: Date | number | string | null;
  /** Blood sugar: the vital that holds the value. */
  bgVital?: BgVital;
  periodOfTheDay?: PeriodOfTheDay;
  mealType?: MealType | 'overnight' | 'bedtime';
  beforeMeal?: boolean;
  arrhythmia?: boolean;
  wavelet?: number[];
  /** One decimal, or "--" while the patient's height is unknown. */
  BMI?: string;
  /** The difference in kilograms to the weight before. */
  weight_change?: number;
}

/** A reading, from the moment it is taken until it lies in the lists loaded from the back end. */
export interface MeasurementRecord {
  /** The phone's own identity of the reading, kept after the upload. */
  tempId?: string;
  /** The back end's identity. A reading in the upload buffer has none. */
  id?: string;
  resultId?: string;
  vitalGroup: VitalGroup;
  vitals: Vitals;
  /** Milliseconds. */
  measuredAt: number;
  device?: ReadingDevice | null;
  meta: MeasurementMeta;
  /** The note while it is edited. */
  noteField?: string | null;
  /** Absent when a patient in triage takes no medication at all. */
  hadMedicine?: boolean | null;
  hadActivity?: boolean | null;
  hadInsulin?: boolean | null;
  moodTags?: string[] | null;
  triageLevel?: TriageLevel | null;
  /** 2 for the recheck of a first reading that asked for one, which `refMeasurementId` names. */
  measureIndex?: number | null;
  refMeasurementId?: string;
  /** Earns a daily reward point. */
  point?: boolean;
  symptomType?: SymptomType;
  symptomsList?: BpSymptomEnum[];
  /** The ranges in force when the reading was taken. */
  threshold?: ReadingThresholds;
  timezone?: string | null;
  /** The form has handed its copy to the upload buffer. */
  buffered?: boolean;
  /** The patient chose to lose the form's reading. */
  givenUp?: boolean;
  /** Whose the form's reading is. */
  patientId?: string;
  /** An upload has begun, so the back end may hold the reading: with `triedTime` as the time of its measuring. */
  tried?: boolean | 'perhaps';
  triedTime?: number;
  /** Failed uploads, and the last one's failure. */
  attempts?: number;
  error?: unknown;
  /** Of a reading from a scale's memory: 1 when the patient chose not to upload it. */
  skipped?: 0 | 1;
  checked?: boolean;
}

/** A scheduled reading that was not taken. */
export interface MissedMeasurement {
  id: string;
  meta?: { periodOfTheDay: PeriodOfTheDay };
  measuredAt: number;
}

/** The steps of one day. */
export interface StepsRecord {
  id: string;
  resultId: string;
  value: number;
  details?: unknown[] | null;
  measuredAt: number;
  /** Where they were walked. */
  timezone?: string | null;
}
