import { useLocalBackend } from '#/testing/localBackend';
import type { ReceivedUsage } from '../../local-backend/domains/analytics';
import type { AnalyticsModule } from './analyticsModule';

const TOKEN = 'project-token';

/** The real door with the service's real client, as in a new run of the app. */
function start() {
  jest.resetModules();
  const analytics: AnalyticsModule = require('./analyticsModule').analyticsModule;
  return { analytics, started: analytics.sharedInstanceWithToken(TOKEN, false) };
}

let backend: ReturnType<typeof useLocalBackend>;
let requests: jest.SpyInstance;

async function receivedAfter(milliseconds: number): Promise<ReceivedUsage> {
  await jest.advanceTimersByTimeAsync(milliseconds);
  return (await backend.fetch(new Request('http://localhost:4200/local/analytics'))).json();
}

beforeEach(() => {
  jest.useFakeTimers();
  backend = useLocalBackend();
  requests = jest.spyOn(globalThis, 'fetch');
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('what is reported while the client still loads arrives by itself, in order, and only at our address', async () => {
  const { analytics } = start();
  const properties = { page: 'first' };
  analytics.identify('u1', TOKEN);
  analytics.registerSuperProperties({ team: 'A' }, TOKEN);
  analytics.timeEvent('VISIT', TOKEN);
  analytics.trackWithProperties('SHOWN', properties, TOKEN);
  properties.page = 'changed since';
  analytics.set({ Gender: 'F' }, TOKEN);
  analytics.setOnce({ Gender: 'M', Language: 'en' }, TOKEN);
  await jest.advanceTimersByTimeAsync(3000);
  analytics.track('VISIT', TOKEN);

  const { events, people } = await receivedAfter(8000);
  expect(events).toMatchObject([
    { event: '$identify' },
    { event: 'SHOWN', properties: { token: TOKEN, distinct_id: 'u1', team: 'A', page: 'first' } },
    { event: 'VISIT', properties: { $duration: expect.closeTo(3, -0.5) } },
  ]);
  expect(people).toEqual({ u1: { Gender: 'F', Language: 'en' } });
  expect([...new Set(requests.mock.calls.map(([address]) => new URL(address).host))]).toEqual(['localhost:4200']);
});

test('a sign-out sends what waits at once, and the very next event carries nothing of that patient', async () => {
  const { analytics } = start();
  analytics.identify('u1', TOKEN);
  analytics.registerSuperProperties({ team: 'A' }, TOKEN);
  analytics.track('LAST', TOKEN);
  analytics.flush(TOKEN);
  analytics.reset(TOKEN);
  analytics.track('NEXT', TOKEN);

  expect((await receivedAfter(500)).events.at(-1)).toMatchObject({ event: 'LAST', properties: { distinct_id: 'u1' } });
  const next = (await receivedAfter(10_000)).events.at(-1);
  expect(next?.event).toBe('NEXT');
  expect(JSON.stringify(next)).not.toMatch(/"u1"|"team"/);
});

test('a profile that was not sent yet is never filed under the next patient', async () => {
  const { analytics } = start();
  analytics.identify('u1', TOKEN);
  analytics.set({ $first_name: 'Maria' }, TOKEN);
  analytics.identify('u2', TOKEN);
  analytics.set({ Gender: 'M' }, TOKEN);
  expect((await receivedAfter(11_000)).people.u2).toEqual({ Gender: 'M' });
});

test('without an address nothing goes to the service’s public one', async () => {
  jest.doMock('./environments', () => ({ ANALYTICS_URL: '' }));
  const { analytics, started } = start();
  jest.dontMock('./environments');
  await expect(started).rejects.toThrow('No address');
  await expect(analytics.track('LOST', TOKEN)).rejects.toThrow();
  await jest.advanceTimersByTimeAsync(11_000);
  expect(requests).not.toHaveBeenCalled();
});
