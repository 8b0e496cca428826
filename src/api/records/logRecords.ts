import { type Code, codes } from '#/backend/enumerations/codes';

export type FoodMeal = 'breakfast' | 'lunch' | 'dinner' | 'snack';

interface FoodImage {
  /** Null until the picture is uploaded. */
  fileKey: string | null;
  link: string;
  thumbnailLink: string;
}

export interface FoodComment {
  text: string;
  commentedBy: { profile: { fullName: string } };
  commentedAt: string | number;
}

/** How far the sending or the loading of one entry has come. */
export interface EntryProgress {
  submitting?: boolean;
  /** It has gone out before, and may have arrived. */
  tried?: boolean | 'perhaps';
  error?: { message: string } | null;
  /** Of its picture, if it has one. */
  uploadJobId?: string | null;
  loading?: boolean;
  loadError?: unknown;
}

export interface FoodDiaryEntry extends EntryProgress {
  /** Absent while the entry is queued. */
  id?: string;
  /** Given on the phone. */
  tempId?: string;
  /** The GraphQL back end writes it in capitals. */
  mealType: FoodMeal | Uppercase<FoodMeal>;
  note: string;
  /** Only the first one is used. */
  images: FoodImage[];
  createdAt: number;
  /** The care team's review; without stars it is pending. */
  rating?: { star: number | null } | null;
  comments?: FoodComment[];
}

export interface DueMedication {
  medicationId: string;
  medicationName: string;
  dosage: string;
  type: string;
  medicationTypes: unknown[];
  scheduledTs: number;
  /** The answers that have gone out for it. The back end may have them. */
  tried?: 'Taken' | 'Skipped' | 'both';
}

/** Begins the key of a symptom that the patient typed. */
export const OWN_WORDS = 'added_';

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

export interface SymptomLogEntry extends EntryProgress {
  /** Absent while the log is queued. */
  id?: string;
  /** Given on the phone, with the next two; loaded logs have `symptomList` instead. */
  tempId?: string;
  symptoms?: SymptomKey[];
  symptomsWithSeverity?: SymptomsWithSeverity;
  symptomList?: LoggedSymptom[];
  createdAt: number;
}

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
