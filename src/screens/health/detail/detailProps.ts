import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import type { MeasurementRecord, ReadingGroupName } from '#/measurement/measurementRecord';
import type { ReadingThresholds } from '#/measurement/thresholds';
import type { VitalUnits } from '#/measurement/unitSelectionSlice';

/** A stored reading, as every detail page shows it. */
export interface DetailPageProps {
  group: ReadingGroupName;
  /** In the patient's units, with the edits that wait for their upload. */
  measurement: MeasurementRecord;
  units: VitalUnits;
  thresholds: ReadingThresholds;
  noteField: string;
  /** A discharged patient reads, but edits nothing. */
  isDischarge: boolean;
  /** The reading was opened from the chat. */
  viewShareData: boolean;
  navigation: NavigationProp<ParamListBase>;
}
