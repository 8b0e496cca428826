import type { MeasureFormState } from '#/measurement/form/state';
import type { GroupRoute } from '#/navigation/routes';
import type { ScreenNavigation } from '#/navigation/screenProps';
import type { MeasurementRecord, ReadingGroupName, Vitals } from '#/vitals/measurementRecord';
import type { ReadingThresholds } from '#/vitals/thresholds';
import type { VitalUnits } from '#/vitals/vitalUnits';

/** A new reading and the way of its upload, as every result page shows them. */
export interface ResultPageProps
  extends Pick<
    MeasureFormState,
    | 'meta'
    | 'noteField'
    | 'hadMedicine'
    | 'hadActivity'
    | 'hadInsulin'
    | 'noneMedicationAndActivity'
    | 'moodTags'
    | 'errorMessage'
    | 'symptomsList'
    | 'tempId'
    | 'submitting'
    | 'submitted'
    | 'submitFailed'
  > {
  group: ReadingGroupName;
  /** In the patient's units. */
  vitals: Vitals;
  measurement: Partial<MeasurementRecord>;
  units: VitalUnits;
  thresholds: ReadingThresholds;
  /** The points that this reading earns, if any. */
  points: number | null;
  navigation: ScreenNavigation<GroupRoute<'result'>>;
}
