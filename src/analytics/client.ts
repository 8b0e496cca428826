import { analyticsModule, type Properties } from '#/platform/analyticsModule';
import { MIXPANEL_API_TOKEN } from '#/platform/environments';
import { isAndroid } from '#/platform/os';
import type { AppServices } from '#/store/services';

const ignore = () => {};

/** Makes the native call at once. Nobody waits for its outcome, and its failure reaches no caller. */
function send(nativeCall: () => Promise<unknown>, onFailure: () => void = ignore) {
  (async () => nativeCall())().catch(onFailure);
}

type WithStatus = Error & { status?: unknown; statusCode?: unknown; networkError?: { statusCode?: unknown } | null };

const isPlainRecord = (value: unknown): value is Properties =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;

/** A caught error may carry the request with its headers and session token: only what describes it is sent. */
function describeErrors(value: unknown): unknown {
  if (value instanceof Error) {
    const { name, message, status, statusCode, networkError } = value as WithStatus;
    return { name, message, status: status ?? statusCode ?? networkError?.statusCode };
  }
  if (Array.isArray(value)) return value.map(describeErrors);
  return isPlainRecord(value) ? describeErrorsIn(value) : value;
}

const describeErrorsIn = (properties: Properties): Properties =>
  Object.fromEntries(Object.entries(properties).map(([key, value]) => [key, describeErrors(value)]));

/** Android's start call takes the first option alone. */
const openAnalytics = (token: string) =>
  isAndroid()
    ? analyticsModule.sharedInstanceWithToken(token, false)
    : analyticsModule.sharedInstanceWithToken(token, false, true, false, null);

export function initializeMixpanelAPI(app: AppServices) {
  send(
    () => openAnalytics(MIXPANEL_API_TOKEN),
    () => app.customBugsnagNotify?.('initial Mixpanel failed', { custom: { hint: 'linitializeMixpanelAPI' } }),
  );
}

export function track(event: string) {
  send(() => analyticsModule.track(event, MIXPANEL_API_TOKEN));
}

/** What a control does, with the event that reports it. */
export const tracked = (event: string, work: () => unknown) => () => {
  track(event);
  work();
};

export function trackWithProperties(event: string, properties: Properties) {
  send(() => analyticsModule.trackWithProperties(event, describeErrorsIn(properties), MIXPANEL_API_TOKEN));
}

/** The properties go with every later event. */
export function registerSuperProperties(properties: Properties) {
  send(() => analyticsModule.registerSuperProperties(describeErrorsIn(properties), MIXPANEL_API_TOKEN));
}

export function flush() {
  send(() => analyticsModule.flush(MIXPANEL_API_TOKEN));
}

export function createAlias(alias: string) {
  send(() => analyticsModule.createAlias(alias, null, MIXPANEL_API_TOKEN));
}

export function identify(distinctId: string) {
  send(() => analyticsModule.identify(distinctId, MIXPANEL_API_TOKEN));
}

/** Starts the clock of an event: the next `track` of that name carries the time elapsed. */
export function timeEvent(event: string) {
  send(() => analyticsModule.timeEvent(event, MIXPANEL_API_TOKEN));
}

/** Describes the identified user. */
export function set(properties: Properties) {
  send(() => analyticsModule.set(describeErrorsIn(properties), MIXPANEL_API_TOKEN));
}

/** Like `set`, but keeps what is already known. */
export function setOnce(properties: Properties) {
  send(() => analyticsModule.setOnce(describeErrorsIn(properties), MIXPANEL_API_TOKEN));
}

/** Ends the identity and drops the super properties. */
export function reset() {
  send(() => analyticsModule.reset(MIXPANEL_API_TOKEN));
}
