import { untilLoaded } from '#/lib/untilLoaded';
import { fetchCodeReader, whenIdle } from '#/platform/browserWindow';
import { carePlan, chat, education, health, onboarding, rewards, settings } from './areas';

/** What is of most use off line comes first. The reader is for the code on a vial of test strips. */
const FETCHES = [
  () => untilLoaded(fetchCodeReader),
  ...[chat, health, carePlan, settings, education, rewards, onboarding].map((area) => area.fetch),
];

/** Fetches the late parts while the patient does nothing, so that they open at once, and without a network too. */
export async function fetchAhead() {
  for (const fetchPart of FETCHES) {
    await whenIdle();
    // One that doesn't come holds up no other.
    void fetchPart();
  }
}
