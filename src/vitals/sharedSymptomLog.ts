/** A symptom log as the symptom pages hand it to the chat: a loaded one, or one that was just made. */
export interface SharedSymptomLog {
  symptomLogId?: string | null;
  tempId?: string | null;
  /** Bare keys say nothing here: then `symptomsWithSeverity` counts. */
  symptoms?: (string | { symptom?: string | null; manualSymptom?: string | null; severity?: string | null })[];
  /** By key; that of the patient's own words begins with "added_". */
  symptomsWithSeverity?: Partial<Record<string, string>>;
  createdAt?: number | null;
}
