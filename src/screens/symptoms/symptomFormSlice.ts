import type { AppServices } from '#/app/services';
import type { Reducer } from '#/app/store';
import { type Code, codes } from '#/backend/enumerations/codes';

export const SymptomEnum = codes([
  'ABDOMINAL_PAIN',
  'CONSTIPATION',
  'DIARRHEA',
  'DIZZINESS',
  'HAIR_LOSS',
  'HEADACHE',
  'LACK_OF_APPETITE',
  'NAUSEA',
  'RASH',
  'REACTION_AT_INJECTION_SITE',
  'VOMITING',
  'OTHER',
]);
export type SymptomEnum = Code<typeof SymptomEnum>;

/** A listed symptom, or one in the patient's own words. */
export type SymptomKey = SymptomEnum | `added_${string}`;

/** `NA` comes from the back end only. */
export type SymptomSeverity = 'MILD' | 'MODERATE' | 'SEVERE' | 'NOT_SURE' | 'NA';

export type SymptomsWithSeverity = Partial<Record<SymptomKey, SymptomSeverity>>;

/** A symptom as the back end lists it: a listed one or the patient's own words. */
export interface LoggedSymptom {
  symptom?: SymptomEnum;
  manualSymptom?: string;
  severity: SymptomSeverity;
  note?: string;
}

export interface SymptomLogEntry {
  /** Absent while the log is queued. */
  id?: string;
  /** Given on the phone, with the next two; loaded logs have `symptomList` instead. */
  tempId?: string;
  symptoms?: SymptomKey[];
  symptomsWithSeverity?: SymptomsWithSeverity;
  symptomList?: LoggedSymptom[];
  createdAt: number;
  submitting?: boolean;
  error?: { message: string } | null;
  loading?: boolean;
  loadError?: unknown;
}

export interface SymptomFormState extends Pick<SymptomLogEntry, 'tempId' | 'error' | 'loading' | 'loadError'> {
  formMode: 'new' | 'view';
  id: string | null;
  /** The chosen symptoms, or those of the loaded log in view. */
  symptoms?: SymptomKey[] | LoggedSymptom[];
  symptomsWithSeverity?: SymptomsWithSeverity;
  createdAt: number | null;
}

export const initialSymptomFormState: SymptomFormState = {
  formMode: 'new',
  id: null,
  symptoms: [],
  symptomsWithSeverity: {},
  createdAt: null,
};

export function initSymptomForm(_app: AppServices): Reducer<SymptomFormState> {
  return (state = initialSymptomFormState) => state;
}
