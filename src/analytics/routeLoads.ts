import type { AsyncDispatch } from '#/app/store';
import { hideSkippedConsentFormIndicator } from '#/auth/rememberMeSlice';
import { loadAppointments } from '#/screens/carePlan/carePlanSlice';
import { loadConsent, loadConsentHistory } from '#/screens/carePlan/consentForm';

type Work = Parameters<AsyncDispatch>[0];

/** What a tab loads each time it comes to the front, in this order. */
export const routeLoads: Partial<Record<string, () => Work[]>> = {
  Home: () => [
    loadAppointments(true),
    loadConsent(true),
    loadConsentHistory(),
    // TODO: loadMonthlyPoints(),
  ],
  Settings: () => [hideSkippedConsentFormIndicator(), loadConsent(true)],
};

/** What is loaded again every minute while the Home tab stays in front. */
export const refreshHome = (): Work => []; // TODO: selectCgmTimeRange()
