import type { VitalGroupName } from './measurementRecord';
import type { TimePeriod } from './timePeriod';

/** A range of readings shared in the chat. */
export interface SharedRange {
  vitalName: VitalGroupName;
  duration: TimePeriod;
  [field: string]: unknown;
}
