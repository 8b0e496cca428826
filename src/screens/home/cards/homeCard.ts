import type { RefusalNotices } from '../StartMeasurement';

/** What the page offers to each of its sections. */
export interface HomeCardProps extends RefusalNotices {
  refreshing: boolean;
  onRefresh: () => void;
}
