import { untilLoaded } from '#/lib/untilLoaded';
import { fetchCodeReader, whenIdle } from '#/platform/browserWindow';
import { carePlan, chat, education, health, onboarding, rewards, settings } from './areas';
import { homeRoutes } from './homeRoutes';

/** What is of most use off line comes first. The reader is for the code on a vial of test strips. */
const PARTS = [
  () => untilLoaded(fetchCodeReader),
  ...[chat, health, carePlan, settings, education, rewards, onboarding].map((area) => area.fetch),
  // These are here, but their modules haven't run: the first reading would wait for them.
  ...Object.values(homeRoutes).map(({ screen }) => screen),
];

/** Fetches the late parts while the patient does nothing, so that they open at once, and without a network too. */
export async function fetchAhead() {
  for (const prepare of PARTS) {
    await whenIdle();
    // One that doesn't come holds up no other.
    void prepare();
  }
}
