import type { Page } from '@playwright/test';
import type { Services } from '../../local-backend/domain.ts';
import { pushesOf } from '../../local-backend/domains/pushes.ts';

/** Hands the app what the back end has pushed. A closed app is started by it. */
export async function deliverPushes(page: Page, { services }: { services: Services }, { closed = false } = {}) {
  for (const push of pushesOf(services).splice(0)) {
    const started = closed && page.waitForEvent('load');
    await page.evaluate(([sent, way]) => simulatedPush?.[way]({ ...sent }), [
      push,
      closed ? 'startWith' : 'notify',
    ] as const);
    await started;
  }
}
