import { sessionVault } from '#/auth/sessionVault';
import type { CarePlanState } from '#/features/carePlan/carePlanSlice';
import { withoutMeetingPasswords } from '#/features/carePlan/visitList';
import { persistedMeasurements } from '#/measurement/readings/snapshots';
import type { MeasurementsState } from '#/measurement/readings/state';
import type { Vault } from '#/store/persistence';

/** Keeps out of plain storage the secrets (the session's, the meetings' passwords), and what can be loaded again. */
export const vault: Vault = {
  ...sessionVault,
  conceal: (key, slice) => {
    if (key === 'carePlan') return withoutMeetingPasswords(slice as CarePlanState);
    if (key === 'measurements') return persistedMeasurements(slice as MeasurementsState);
    return sessionVault.conceal(key, slice);
  },
};
