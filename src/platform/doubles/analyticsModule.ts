import type { AnalyticsModule, Properties } from '../analyticsModule';

export interface RecordedEvent {
  name: string;
  /** The event's own properties over the super properties of that moment. */
  properties: Properties;
  distinctId: string;
  /** Milliseconds since `timeEvent`, or null when no clock ran. */
  elapsed: number | null;
}

const KEPT_EVENTS = 1000;
const ANONYMOUS = 'anonymous';

const emptyRecord = () => ({
  /** The projects opened, in order. */
  tokens: [] as string[],
  /** The latest events, the oldest first. */
  events: [] as RecordedEvent[],
  /** Those of them that no `flush` has sent yet. */
  queue: [] as RecordedEvent[],
  distinctId: ANONYMOUS,
  superProperties: {} as Properties,
  /** What is known of each user, by distinct id. */
  people: {} as Record<string, Properties>,
  aliases: {} as Record<string, string>,
  /** When the clock of each timed event was started. */
  clocks: {} as Record<string, number>,
});

/** What the stand-in was told, for tests to read. */
export const analyticsRecord = emptyRecord();

export const resetAnalyticsRecord = () => {
  Object.assign(analyticsRecord, emptyRecord());
};

function keep(list: RecordedEvent[], event: RecordedEvent) {
  list.push(event);
  if (list.length > KEPT_EVENTS) list.shift();
}

function recordEvent(name: string, properties: Properties) {
  const { clocks, distinctId, superProperties, events, queue } = analyticsRecord;
  const elapsed = name in clocks ? Date.now() - clocks[name] : null;
  delete clocks[name];
  const event = { name, properties: { ...superProperties, ...properties }, distinctId, elapsed };
  keep(events, event);
  keep(queue, event);
}

export const analyticsModule: AnalyticsModule = {
  async sharedInstanceWithToken(token) {
    analyticsRecord.tokens.push(token);
  },
  async track(event) {
    recordEvent(event, {});
  },
  async trackWithProperties(event, properties) {
    recordEvent(event, properties);
  },
  async registerSuperProperties(properties) {
    Object.assign(analyticsRecord.superProperties, properties);
  },
  async flush() {
    analyticsRecord.queue = [];
  },
  async createAlias(alias, distinctId) {
    analyticsRecord.aliases[alias] = distinctId ?? analyticsRecord.distinctId;
  },
  async identify(distinctId) {
    analyticsRecord.distinctId = distinctId;
  },
  async timeEvent(event) {
    analyticsRecord.clocks[event] = Date.now();
  },
  async set(properties) {
    const { people, distinctId } = analyticsRecord;
    people[distinctId] = { ...people[distinctId], ...properties };
  },
  async setOnce(properties) {
    const { people, distinctId } = analyticsRecord;
    people[distinctId] = { ...properties, ...people[distinctId] };
  },
  /** What was not flushed before is lost. */
  async reset() {
    Object.assign(analyticsRecord, { distinctId: ANONYMOUS, superProperties: {}, queue: [] });
  },
};
