import type { MeasureFormState } from '#/measurement/measureFormState';
import type { ReadingGroupName, Vitals } from '#/measurement/measurementRecord';
import type { ReadingThresholds } from '#/measurement/thresholds';
import type { VitalUnits } from '#/measurement/unitSelectionSlice';

/** The reading being typed in, as every entry page shows it. */
export interface EntryPageProps extends Pick<MeasureFormState, 'meta' | 'noteField' | 'hadMedicine' | 'modal'> {
  group: ReadingGroupName;
  /** What was saved so far, in the patient's units. */
  vitals: Vitals;
  units: VitalUnits;
  thresholds: ReadingThresholds;
  manualTime: Date;
}
