import type { RefusalNotices } from '#/features/home/startMeasurement';

/** What the page offers to each of its sections. */
export interface HomeCardProps extends RefusalNotices {
  refreshing: boolean;
  onRefresh: () => void;
}
