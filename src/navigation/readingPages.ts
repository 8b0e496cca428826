import type { AppServices } from '#/store/services';
import { isPageOpen } from './navService';

const READING_ROUTES = /^(MeasureWith|MeasurementResult|Triage|BpMedication|MedicationAndActivities|TimePeriod)/;

/** Whether the route is one of those that a new reading goes through, from the device to its result. */
export const isReadingRoute = (routeName: string) => READING_ROUTES.test(routeName);

/** Whether a page of a new reading is open. */
export const isReadingOpen = () => isPageOpen(isReadingRoute);

/** Whether a page is open on which a device measures, or the patient types. */
export const isReadingBegun = () => isPageOpen((name) => /^Measure(With|mentManual)/.test(name));

/**
 * While it's true, nothing may cover the pages that the patient hasn't asked for: it would come between a critical
 * reading and its advice, or cost the reading itself.
 */
export const isReadingUnderWay = () => isReadingOpen() || isReadingBegun();

/** Settles at once, or when the last page of the reading has been left, in whatever way: ask again what still holds. */
export async function untilReadingIsOver({ store }: AppServices, isUnderWay = isReadingUnderWay) {
  while (isUnderWay()) {
    await new Promise<void>((changed) => {
      const stop = store.subscribe(() => {
        stop();
        changed();
      });
    });
  }
}
