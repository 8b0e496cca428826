import type { RouteLoads, Work } from '#/analytics/routeTracker';
import { hideSkippedConsentFormIndicator } from '#/auth/rememberMeSlice';
import { loadAppointments } from '#/features/carePlan/carePlanSlice';
import { loadConsent, loadConsentHistory } from '#/features/carePlan/consentForm';
import { selectCgmTimeRange } from '#/features/health/cgmNewSlice';
import { loadMonthlyPoints } from '#/features/rewards/pointsSlice';

export const routeLoads: RouteLoads['routeLoads'] = {
  Home: () => [loadAppointments(true), loadConsent(true), loadConsentHistory(), loadMonthlyPoints()],
  Settings: () => [hideSkippedConsentFormIndicator(), loadConsent(true)],
};

export const refreshHome = (): Work => selectCgmTimeRange();
