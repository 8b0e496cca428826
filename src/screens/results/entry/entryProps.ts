import type { MeasureFormState } from '#/measurement/form/state';
import type { ReadingGroupName, Vitals } from '#/vitals/measurementRecord';
import type { ReadingThresholds } from '#/vitals/thresholds';
import type { VitalUnits } from '#/vitals/vitalUnits';

/** The reading being typed in, as every entry page shows it. */
export interface EntryPageProps extends Pick<MeasureFormState, 'meta' | 'noteField' | 'hadMedicine' | 'modal'> {
  group: ReadingGroupName;
  /** What was saved so far, in the patient's units. */
  vitals: Vitals;
  units: VitalUnits;
  thresholds: ReadingThresholds;
  manualTime: Date;
}
