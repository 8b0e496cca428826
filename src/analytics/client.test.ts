/*
 * Checks that the analytics client hands its calls to the native module with the right arguments
 * and keeps native failures away from callers. One table drives the same tests for the simple
 * operations; the start call is tested apart because its arguments depend on the platform. Spies
 * on the shared `analyticsModule` show what was called and `analyticsRecord` shows what arrived,
 * so both are reset between tests. The last test follows caught errors through nested properties.
 */
import { Platform } from 'react-native';
import type { AnalyticsModule } from '#/platform/analyticsModule';
import { analyticsModule, analyticsRecord, resetAnalyticsRecord } from '#/platform/doubles/analyticsModule';
import { MIXPANEL_API_TOKEN } from '#/platform/environments';
import type { AppServices } from '#/store/services';
import { settled } from '#/testing/localBackend';
import * as client from './client';

// Jest hoists this above the imports, so the client and the expectations below both see
// 'project-token'.
jest.mock('#/platform/environments', () => ({ MIXPANEL_API_TOKEN: 'project-token' }));

/**
 * The cast lets a test pass just the hook it is about.
 */
const app = (hooks: Partial<AppServices> = {}) => hooks as AppServices;

beforeEach(resetAnalyticsRecord);
afterEach(() => jest.restoreAllMocks());

/**
 * Each row holds the native method, the client call and the arguments expected before the token.
 * The `null` of `createAlias` is added by the client, not by the caller.
 */
const operations: [keyof AnalyticsModule, () => void, unknown[]][] = [
  ['track', () => client.track('E'), ['E']],
  ['trackWithProperties', () => client.trackWithProperties('E', { a: 1 }), ['E', { a: 1 }]],
  ['registerSuperProperties', () => client.registerSuperProperties({ a: 1 }), [{ a: 1 }]],
  ['flush', () => client.flush(), []],
  ['createAlias', () => client.createAlias('alias'), ['alias', null]],
  ['identify', () => client.identify('u1'), ['u1']],
  ['timeEvent', () => client.timeEvent('E'), ['E']],
  ['set', () => client.set({ $email: 'a@b.c' }), [{ $email: 'a@b.c' }]],
  ['setOnce', () => client.setOnce({ $email: 'a@b.c' }), [{ $email: 'a@b.c' }]],
  ['reset', () => client.reset(), []],
];

describe.each(operations)('%s', (name, call, args) => {
  test('makes its native call at once, with the project token last', () => {
    const native = jest.spyOn(analyticsModule, name);
    call();
    // Comparing the whole call list also proves that there was one call. Nothing is awaited before
    // it, so a call put off to a later tick would fail here.
    expect(native.mock.calls).toEqual([[...args, MIXPANEL_API_TOKEN]]);
  });

  test.each([
    ['rejects', () => Promise.reject(new Error('offline'))],
    [
      'throws',
      () => {
        // A synchronous throw takes another path than a rejection: the async wrapper in `send` has
        // to turn it into one before `catch` can see it.
        throw new Error('no bridge');
      },
    ],
  ])('a native call that %s reaches no caller', async (_, fail) => {
    jest.spyOn(analyticsModule, name).mockImplementation(fail);
    expect(call).not.toThrow();
    await settled(); // an unhandled rejection fails the test
  });
});

describe('start', () => {
  test.each([
    ['ios', [MIXPANEL_API_TOKEN, false, true, false, null]],
    ['web', [MIXPANEL_API_TOKEN, false, true, false, null]],
    ['android', [MIXPANEL_API_TOKEN, false]],
  ] as const)('on %s', (os, args) => {
    // `restoreAllMocks` in `afterEach` puts the real platform back.
    jest.replaceProperty(Platform, 'OS', os);
    const start = jest.spyOn(analyticsModule, 'sharedInstanceWithToken');
    client.initializeMixpanelAPI(app());
    expect(start.mock.calls).toEqual([args]);
  });

  test('a failure is reported through the hook, if there is one, and later events are sent all the same', async () => {
    jest.spyOn(analyticsModule, 'sharedInstanceWithToken').mockRejectedValue(new Error('no'));
    const customBugsnagNotify = jest.fn();
    // Both starts fail, but the first has no hook to call, so a single report is expected below.
    client.initializeMixpanelAPI(app());
    client.initializeMixpanelAPI(app({ customBugsnagNotify }));
    await settled();
    expect(customBugsnagNotify.mock.calls).toEqual([
      ['initial Mixpanel failed', { custom: { hint: 'linitializeMixpanelAPI' } }],
    ]);
    client.track('E');
    expect(analyticsRecord.events).toHaveLength(1);
  });
});

test('of a caught error only name, message and status are sent, wherever it lies', () => {
  // The same request hangs directly on one error and under `networkError` on the other, so both
  // places are covered.
  const request = { headers: { Authorization: 'Bearer secret' } };
  const refused = Object.assign(new TypeError('Refused'), { request, statusCode: 401 });
  const wrapped = Object.assign(new Error('Lost'), { networkError: { statusCode: 503, request } });
  // A `Date` is an object but not a plain record, so it has to come through unchanged instead of
  // being rebuilt from its entries.
  const measuredAt = new Date(0);
  client.trackWithProperties('FAILED', { error: refused, list: [{ deep: wrapped }], reason: 'text', measuredAt });

  const [{ properties }] = analyticsRecord.events;
  expect(properties).toEqual({
    error: { name: 'TypeError', message: 'Refused', status: 401 },
    list: [{ deep: { name: 'Error', message: 'Lost', status: 503 } }],
    reason: 'text',
    measuredAt,
  });
  expect(JSON.stringify(properties)).not.toContain('secret');
});
