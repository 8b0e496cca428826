import type { Mixpanel } from 'mixpanel-react-native';
import { AppState, NativeModules } from 'react-native';
import { ANALYTICS_URL } from './environments';

export type Properties = Record<string, unknown>;

/** The door to the analytics service. Every call names the project by its token. */
export interface AnalyticsModule {
  /** Of the options only the first counts here: whether tracking is off until the user agrees. */
  sharedInstanceWithToken(token: string, ...options: (boolean | null)[]): Promise<unknown>;
  track(event: string, token: string): Promise<unknown>;
  trackWithProperties(event: string, properties: Properties, token: string): Promise<unknown>;
  registerSuperProperties(properties: Properties, token: string): Promise<unknown>;
  flush(token: string): Promise<unknown>;
  createAlias(alias: string, distinctId: string | null, token: string): Promise<unknown>;
  identify(distinctId: string, token: string): Promise<unknown>;
  timeEvent(event: string, token: string): Promise<unknown>;
  set(properties: Properties, token: string): Promise<unknown>;
  setOnce(properties: Properties, token: string): Promise<unknown>;
  reset(token: string): Promise<unknown>;
}

/** Phones carry the client's native part, with a queue of its own on disk. Elsewhere it runs as script alone. */
const isNative = Boolean(NativeModules.MixpanelReactNative);

/** The script's queue has no bound, so it stays out of the storage on which unsent readings depend. */
function inMemory() {
  const values = new Map<string, string>();
  return {
    getItem: async (key: string) => values.get(key) ?? null,
    setItem: async (key: string, value: string) => void values.set(key, value),
    removeItem: async (key: string) => void values.delete(key),
  };
}

async function open(token: string, optOut: boolean) {
  // The client would fall back to the service's public address.
  if (!ANALYTICS_URL) throw new Error('No address for usage events');
  const { Mixpanel } = await import('./analyticsLibrary');
  const client = isNative ? new Mixpanel(token, false) : new Mixpanel(token, false, false, inMemory());
  await client.init(optOut, {}, ANALYTICS_URL);
  if (!isNative) AppState.addEventListener('change', (state) => state !== 'active' && client.flush());
  return client;
}

/** The script gives every profile update that still waits to whoever is identified next: another patient, maybe. */
async function dropWaitingProfileUpdates(token: string) {
  const { MixpanelQueueManager } = await import('./analyticsLibrary');
  await MixpanelQueueManager.clearQueue(token, '/engage/');
}

/** The script doesn't tell when a call has taken effect; with its storage in memory, that is before any timer. */
const takeEffect = () => (isNative ? undefined : new Promise((resolve) => setTimeout(resolve)));

let opened: Promise<Mixpanel> | undefined;
let lastCall: Promise<unknown> = Promise.resolve();
let identified: string | undefined;

/** One after the other, also while the client loads: no event may overtake the sign-out before it. */
function inOrder(call: (client: Mixpanel) => unknown) {
  const outcome = lastCall.then(async () => {
    if (!opened) throw new Error('Analytics has not been started');
    await call(await opened);
    await takeEffect();
  });
  lastCall = outcome.catch(() => {});
  return outcome;
}

/** As they are at this moment, and without what can't be sent, such as functions. */
function withSnapshot(properties: Properties, call: (client: Mixpanel, properties: Properties) => void) {
  const snapshot = JSON.parse(JSON.stringify(properties));
  return inOrder((client) => call(client, snapshot));
}

export const analyticsModule: AnalyticsModule = {
  sharedInstanceWithToken(token, optOut) {
    opened ??= open(token, Boolean(optOut));
    return opened;
  },
  track: (event) => inOrder((client) => client.track(event)),
  trackWithProperties: (event, given) => withSnapshot(given, (client, properties) => client.track(event, properties)),
  registerSuperProperties: (given) =>
    withSnapshot(given, (client, properties) => client.registerSuperProperties(properties)),
  flush: () => inOrder((client) => client.flush()),
  createAlias: (alias, distinctId) =>
    inOrder(async (client) => client.alias(alias, distinctId ?? (await client.getDistinctId()))),
  identify: (distinctId, token) =>
    inOrder(async (client) => {
      if (!isNative && identified && identified !== distinctId) await dropWaitingProfileUpdates(token);
      identified = distinctId;
      await client.identify(distinctId);
    }),
  timeEvent: (event) => inOrder((client) => client.timeEvent(event)),
  set: (given) => withSnapshot(given, (client, properties) => client.getPeople().set(properties)),
  setOnce: (given) => withSnapshot(given, (client, properties) => client.getPeople().setOnce(properties)),
  reset: () => inOrder((client) => client.reset()),
};
