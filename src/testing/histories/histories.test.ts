import { chat } from './chat';
import { playHistory } from './history';
import { meals, symptoms } from './journals';
import { readings } from './readings';
import { steps } from './steps';

/** Every kind of unsent work that takes part. */
const STRANDS = [readings, chat, meals, symptoms, steps];

/** `HISTORIES=1-2000 npx jest histories` plays these seeds; `HISTORIES=17,301` plays two of them again. */
const seeds: number[] = (process.env.HISTORIES ?? '1-24').split(',').flatMap((range: string) => {
  const [first, last = first] = range.split('-').map(Number);
  return Array.from({ length: last - first + 1 }, (_, index) => first + index);
});

const totals: Record<string, number> = {};
const { log, debug, warn } = console;

beforeAll(() => {
  // Not by spies, which would remember every line of a long run.
  Object.assign(console, { log() {}, debug() {}, warn() {} });
});
beforeEach(() => {
  jest.useFakeTimers({
    now: new Date('2026-03-02T09:00:00'),
    doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'],
  });
});
afterEach(() => jest.useRealTimers());
afterAll(() => {
  Object.assign(console, { log, debug, warn });
  if (process.env.HISTORIES) process.stdout.write(`${JSON.stringify(totals, null, 2)}\n`);
});

test.each(seeds)('history %i loses nothing, doubles nothing and keeps the patients apart', async (seed) => {
  const { faults, log: story, counts } = await playHistory(seed, STRANDS);
  for (const [what, count] of Object.entries(counts)) totals[what] = (totals[what] ?? 0) + count;
  if (faults.length > 0) throw new Error([...faults, '', ...story].join('\n'));
});
