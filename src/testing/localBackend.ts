import { delay } from '#/lib/utilities';
import { createLocalBackend, type LocalBackend } from '../../local-backend/app';

let isAnswering = () => false;

/** Answers every `fetch` of the test from a fresh local back end. */
export function useLocalBackend(): LocalBackend {
  const backend = createLocalBackend();
  let open = 0;
  isAnswering = () => open > backend.faults.held;
  globalThis.fetch = (async (input: RequestInfo | URL, init?: RequestInit) => {
    const request = new Request(input, init);
    open += 1;
    const answer = Promise.resolve(backend.fetch(request)).finally(() => {
      open -= 1;
    });
    const { signal } = init ?? {};
    if (!signal) return answer;
    return Promise.race([
      answer,
      new Promise((_, reject) => signal.addEventListener('abort', () => reject(new Error('Aborted')))),
    ]);
  }) as typeof fetch;
  return backend;
}

/** Longer than any row of timers that only put work off for a turn. On the tests' clock work itself takes no time. */
const QUIET_MILLISECONDS = 10;

/**
 * Every request has been answered, except those that the test holds, and all that follows from the answers is done.
 * Not for tests with Jest's fake timers, which move the clock themselves.
 */
export async function settled() {
  for (let quiet = 0; quiet < QUIET_MILLISECONDS; quiet = isAnswering() ? 0 : quiet + 1) await delay(1);
}
