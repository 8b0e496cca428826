import type { AsyncDispatch } from '#/app/store';

type Work = Parameters<AsyncDispatch>[0];

/** What a tab loads each time it comes to the front, in this order. */
export const routeLoads: Partial<Record<string, () => Work[]>> = {
  Home: () => [
    // TODO: loadAppointments(true),
    // TODO: loadConsent(true),
    // TODO: loadConsentHistory(),
    // TODO: loadMonthlyPoints(),
  ],
  Settings: () => [
    // TODO: hideSkippedConsentFormIndicator(),
    // TODO: loadConsent(true),
  ],
};

/** What is loaded again every minute while the Home tab stays in front. */
export const refreshHome = (): Work => []; // TODO: selectCgmTimeRange()
