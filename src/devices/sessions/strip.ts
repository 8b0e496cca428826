/** How far a glucose meter has come with its test strip. */
export interface StripState {
  stripInserted: boolean;
  /** The meter is analysing the sample. */
  bloodDetected: boolean;
}

export const NO_STRIP: StripState = { stripInserted: false, bloodDetected: false };

/** Both meters report mg/dL, whatever their display shows. */
export interface GlucoseResult<Model> {
  value: number | string;
  unit: string;
  deviceModel: Model;
}

/** Title and description, as text keys, of the errors that both meters know. They number them differently. */
export const METER_ERRORS = {
  moisture: ['Moisture Detected', 'qa7_err3'],
  temperature: ['Device Temperature', 'qa7_err5_6'],
  tooLow: ['Low Result Out of Range', 'qa7_err12'],
  tooHigh: ['High Result Out of Range', 'qa7_err13'],
  other: ['An error has occurred', 'qa7_err_default'],
};
