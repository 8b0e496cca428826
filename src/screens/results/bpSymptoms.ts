import type { BpSymptomEnum } from '#/backend/enumerations/measurement';

/** What the symptom check offers after a critically high reading. */
export const HIGH_BP_SYMPTOMS: BpSymptomEnum[] = [
  'BACK_PAIN',
  'CHANGE_IN_VISION',
  'CHEST_PAIN',
  'DIFFICULTY_SPEAKING',
  'NUMBNESS',
  'SHORTNESS_OF_BREATH',
  'WEAKNESS',
  'OTHER',
];

/** What it offers after a critically low one. */
export const LOW_BP_SYMPTOMS: BpSymptomEnum[] = [
  'BLURRED_VISION',
  'CONFUSION',
  'DIZZINESS',
  'FAINTING',
  'FATIGUE',
  'HEADACHE',
  'HEART_PALPITATIONS',
  'IRREGULAR_HEARTBEAT',
  'NAUSEA',
  'NECK_OR_BACK_PAIN',
  'OTHER',
];

/** The text table's key: `CHEST_PAIN` gives "Chest pain". */
export const symptomKey = (code: BpSymptomEnum) => code.charAt(0) + code.slice(1).toLowerCase().replaceAll('_', ' ');
