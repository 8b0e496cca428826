import type { AppState } from '#/store/store';

/** What a reading earns, and how many of a day's readings do. */
export const rewardRules = ({ rewardPointsSettings }: AppState['functionality']) => ({
  pointsPerMeasure: rewardPointsSettings?.pointsPerMeasure ?? 3,
  dailyRewardTimes: rewardPointsSettings?.dailyRewardTimes ?? 6,
});
