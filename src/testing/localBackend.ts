import { createLocalBackend, type LocalBackend } from '../../local-backend/app';

/** Answers every `fetch` of the test from a fresh local back end. */
export function useLocalBackend(): LocalBackend {
  const backend = createLocalBackend();
  globalThis.fetch = (async (input: RequestInfo | URL, init?: RequestInit) => {
    const answer = backend.fetch(new Request(input, init));
    const { signal } = init ?? {};
    if (!signal) return answer;
    return Promise.race([
      answer,
      new Promise((_, reject) => signal.addEventListener('abort', () => reject(new Error('Aborted')))),
    ]);
  }) as typeof fetch;
  return backend;
}
