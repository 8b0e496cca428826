// A health platform that has counted the steps of every day, whoever may read them, and counts on as the day goes by.
import { storage } from '#/platform/storage';
import type { FitnessModule, FitnessSample } from '../fitness';
import { onNewScene, type Scene, stage } from './playing';

declare module './playing' {
  interface Scene {
    /** The patient says no, or has taken the permission back; every count fails; the phone has no such service. */
    healthPlatform?: 'refuses' | 'fails' | 'missing';
    /** Steps that are walked as the scene begins. They stay counted. */
    walk?: number;
  }
}

export const FITNESS_SCENES = {
  'steps: a brisk walk': { walk: 2500 },
  'steps: refused': { healthPlatform: 'refuses' },
  'steps: counting fails': { healthPlatform: 'fails' },
  'steps: no health platform': { healthPlatform: 'missing' },
} satisfies Record<string, Partial<Scene>>;

/** Like the real one it outlives the app. */
interface Memory {
  isAllowed: boolean;
  /** By the start of the day. */
  walks: Record<number, number>;
}

const KEY = 'simulator:health-platform';
const DAY = 86_400_000;
const QUARTER_HOUR = 900_000;
const SERVICE_MISSING = 1;

let changes = Promise.resolve();

const read = async (): Promise<Memory> => JSON.parse((await storage.getItem(KEY)) ?? '{"isAllowed":false,"walks":{}}');

const recall = () => changes.then(read);

function remember(change: (memory: Memory) => Partial<Memory>) {
  changes = recall()
    .then((memory) => storage.setItem(KEY, JSON.stringify({ ...memory, ...change(memory) })))
    .catch((error) => console.warn('health platform', error));
  return changes;
}

const startOfDay = (time: number) => new Date(time).setHours(0, 0, 0, 0);
const nextDay = (start: number) => startOfDay(start + 1.5 * DAY);

onNewScene(() => {
  const { walk, healthPlatform } = stage.scene;
  const today = startOfDay(Date.now());
  if (walk) void remember(({ walks }) => ({ walks: { ...walks, [today]: (walks[today] ?? 0) + walk } }));
  if (healthPlatform === 'refuses') void remember(() => ({ isAllowed: false }));
});

/** Between 2,000 and 9,000 in a whole day, the same in every run; today's grow by the quarter of an hour. */
function everydaySteps(start: number) {
  const whole = 2000 + ((Math.round(start / DAY) * 2671) % 7000);
  const quarters = Math.ceil((Date.now() - start) / QUARTER_HOUR);
  return Math.round(whole * Math.min(1, Math.max(0, (quarters * QUARTER_HOUR) / DAY)));
}

function needService() {
  if (stage.scene.healthPlatform === 'missing') throw new Error('The health platform is not available');
}

async function isAuthorized() {
  needService();
  return (await recall()).isAllowed;
}

export const simulatedFitness: FitnessModule = {
  PermissionKinds: { Steps: 0 },
  PermissionAccesses: { Read: 0 },
  isAuthorized,
  async requestPermissions() {
    needService();
    await remember(() => ({ isAllowed: stage.scene.healthPlatform !== 'refuses' }));
    return isAuthorized();
  },
  async getSteps({ startDate, endDate }) {
    if (!(await isAuthorized())) throw new Error('Steps may not be read');
    if (stage.scene.healthPlatform === 'fails') throw new Error('The steps could not be read');
    const { walks } = await recall();
    const days: FitnessSample[] = [];
    for (let start = startOfDay(startDate); start <= endDate; start = nextDay(start)) {
      days.push({
        startDate: new Date(start).toISOString(),
        endDate: new Date(nextDay(start)).toISOString(),
        quantity: everydaySteps(start) + (walks[start] ?? 0),
      });
    }
    return days;
  },
  subscribeToSteps: isAuthorized,
  isGooglePlayServicesAvailable: async () => (stage.scene.healthPlatform === 'missing' ? SERVICE_MISSING : 0),
  disconnect: () => remember(() => ({ isAllowed: false })),
};
