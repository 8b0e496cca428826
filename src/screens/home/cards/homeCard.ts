import type { RefusalNotices } from '#/features/home/startMeasurement';

/** What the page offers to each of its sections. */
export type HomeCardProps = RefusalNotices;
