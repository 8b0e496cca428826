import type { RouteLoads, Work } from '#/analytics/routeTracker';
import { hideSkippedConsentFormIndicator } from '#/auth/rememberMeSlice';
import { loadAppointments } from '#/features/carePlan/carePlanSlice';
import { loadConsent, loadConsentHistory } from '#/features/carePlan/consentForm';

export const routeLoads: RouteLoads['routeLoads'] = {
  Home: () => [
    loadAppointments(true),
    loadConsent(true),
    loadConsentHistory(),
    // TODO: loadMonthlyPoints(),
  ],
  Settings: () => [hideSkippedConsentFormIndicator(), loadConsent(true)],
};

export const refreshHome = (): Work => []; // TODO: selectCgmTimeRange()
