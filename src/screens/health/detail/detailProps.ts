import type { GroupRoute } from '#/navigation/routes';
import type { ScreenNavigation } from '#/navigation/screenProps';
import type { MeasurementRecord, ReadingGroupName } from '#/vitals/measurementRecord';
import type { ReadingThresholds } from '#/vitals/thresholds';
import type { VitalUnits } from '#/vitals/vitalUnits';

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
  navigation: ScreenNavigation<GroupRoute<'detail'>>;
}
