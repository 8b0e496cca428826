import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import type { MeasureFormState } from '#/measurement/measureFormState';
import type { MeasurementRecord, ReadingGroupName, Vitals } from '#/measurement/measurementRecord';
import type { ReadingThresholds } from '#/measurement/thresholds';
import type { VitalUnits } from '#/measurement/unitSelectionSlice';

/** A new reading and the way of its upload, as every result page shows them. */
export interface ResultPageProps
  extends Pick<
    MeasureFormState,
    'meta' | 'noteField' | 'hadMedicine' | 'symptomsList' | 'tempId' | 'submitting' | 'submitted' | 'submitFailed'
  > {
  group: ReadingGroupName;
  /** In the patient's units. */
  vitals: Vitals;
  measurement: Partial<MeasurementRecord>;
  units: VitalUnits;
  thresholds: ReadingThresholds;
  /** The points that this reading earns, if any. */
  points: number | null;
  navigation: NavigationProp<ParamListBase>;
}
