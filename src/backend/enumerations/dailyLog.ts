/*
 * Defines the texts for logged symptoms, their severity, who reported them and a rating.
 */
import { type Code, codes } from './codes';

/**
 * Four of these texts, such as 'DIZZINESS', also occur in `BpSymptomEnum`, but neither set
 * contains the other.
 */
export const SymptomEnum = codes([
  'ABDOMINAL_PAIN',
  'CONSTIPATION',
  'DIARRHEA',
  'DIZZINESS',
  'HAIR_LOSS',
  'HEADACHE',
  'LACK_OF_APPETITE',
  'NAUSEA',
  'REACTION_AT_INJECTION_SITE',
  'RASH',
  'VOMITING',
  'OTHER',
]);
export type SymptomEnum = Code<typeof SymptomEnum>;

/**
 * Runs from the gravest down, then ends with two values that are no grade, so a position in the
 * list is not a usable severity score.
 */
export const SymptomSeverityEnum = codes(['SEVERE', 'MODERATE', 'MILD', 'NOT_SURE', 'NA']);
export type SymptomSeverityEnum = Code<typeof SymptomSeverityEnum>;

export const ReporterEnum = codes(['CARE_TEAM_REPORTED', 'PATIENT_REPORTED']);
export type ReporterEnum = Code<typeof ReporterEnum>;

export const RatingCategoryEnum = codes(['EXCELLENT', 'POOR']);
export type RatingCategoryEnum = Code<typeof RatingCategoryEnum>;
