import type { Context } from 'hono';
import type { Domain } from '../domain.ts';

type Properties = Record<string, unknown>;

export interface ReceivedUsage {
  /** The latest, the oldest first. */
  events: { event: string; properties: Properties }[];
  /** What is known of each user, by distinct id. */
  people: Record<string, Properties>;
}

interface ProfileUpdate {
  $distinct_id: string;
  $set?: Properties;
  $set_once?: Properties;
}

const KEPT_EVENTS = 5000;

/** A batch comes as the body itself or as a form's field, there in Base64 from some phones. */
function parseBatch(body: string) {
  const text = body.startsWith('[') ? body : (new URLSearchParams(body).get('data') ?? '');
  return JSON.parse(text.startsWith('[') ? text : Buffer.from(text, 'base64').toString());
}

const receiver =
  <T>(take: (batch: T[]) => void) =>
  async (context: Context) => {
    try {
      take(parseBatch(await context.req.text()));
      return context.json(1);
    } catch {
      // A client drops what is refused with this status, and sends anything else again.
      return context.json(0, 400);
    }
  };

/** Stands in for the analytics service. It knows no session: a batch names its own users. */
export const analytics: Domain = {
  site(app) {
    const received: ReceivedUsage = { events: [], people: {} };

    const takeEvents = (batch: ReceivedUsage['events']) => {
      received.events = [...received.events, ...batch].slice(-KEPT_EVENTS);
    };
    const takeProfiles = (batch: ProfileUpdate[]) => {
      for (const { $distinct_id: id, $set, $set_once } of batch) {
        received.people[id] = { ...$set_once, ...received.people[id], ...$set };
      }
    };

    app.post('/analytics/track/', receiver(takeEvents));
    app.post('/analytics/engage/', receiver(takeProfiles));
    app.get('/local/analytics', (context) => context.json(received));
  },
};
