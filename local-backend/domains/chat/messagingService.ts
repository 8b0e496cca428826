import { type Context, Hono } from 'hono';
import type { Domain, Services } from '../../domain.ts';
import { type Patient, perPatient } from '../../patients.ts';
import { conversationOf, nextTimetoken, noticeOf } from './conversation.ts';
import type { Item } from './items.ts';

/** A subscription without news is answered after so long, and the client asks again. */
const LONGEST_POLL = 60_000;

/** It alone opens a patient's channels, so it can't be guessed. */
export const authKeyOf = perPatient(() => `auth-${crypto.randomUUID()}`);
export const noticeChannelOf = ({ memberId }: Patient) => `notices-${memberId}`;
export const teamChannelOf = ({ memberId }: Patient) => `care-team-${memberId}`;

export const messagingOf = perPatient(() => ({
  /** The channels that each phone gets pushes for. */
  pushDevices: new Map<string, string[]>(),
  /** Subscriptions that wait for news. */
  waiting: 0,
}));

const channelsOf = (patient: Patient) => [noticeChannelOf(patient), patient.memberId, teamChannelOf(patient)];
const listIn = (text = '') => text.split(',').filter(Boolean);

/** The patient whose key the request carries, if all the channels that it names are theirs. */
function callerOf(context: Context, { patients }: Services) {
  const patient = patients.find((each) => authKeyOf(each) === context.req.query('auth'));
  const named = listIn(context.req.param('channels') ?? context.req.query('add'));
  return patient && named.every((channel) => channelsOf(patient).includes(channel)) ? patient : undefined;
}

const forbidden = (context: Context) => context.json({ status: 403, error: true, message: 'Forbidden' }, 403);

function news(patient: Patient, signal: AbortSignal) {
  const { listeners } = conversationOf(patient);
  messagingOf(patient).waiting += 1;
  return new Promise<void>((resolve) => {
    const end = () => {
      if (!listeners.delete(end)) return;
      clearTimeout(timer);
      messagingOf(patient).waiting -= 1;
      resolve();
    };
    const timer = setTimeout(end, LONGEST_POLL).unref();
    listeners.add(end);
    signal.addEventListener('abort', end);
  });
}

/** The patient's own channel carries the item, the notification channel a notice of it. */
const deliveries = (patient: Patient, channels: string[], item: Item) =>
  channels.flatMap((c) => {
    const isNotice = c === noticeChannelOf(patient);
    if (isNotice && item.payload.type === 'ACK') return [];
    const d = isNotice ? noticeOf(patient, item) : item.payload;
    return [{ a: '0', f: 0, c, d, i: item.payload.publisher, p: { t: item.timestamp, r: 1 } }];
  });

/** The outside messaging service, as far as its client in the app asks: subscriptions, presence and pushes. */
export const messagingService: Domain = {
  site(app, services) {
    const routes = new Hono();
    const answer = (path: string, handle: (context: Context, patient: Patient) => Response | Promise<Response>) =>
      routes.get(path, (context) => {
        const patient = callerOf(context, services);
        return patient ? handle(context, patient) : forbidden(context);
      });

    answer('/v2/subscribe/:key/:channels/0', async (context, patient) => {
      const since = context.req.query('tt') ?? '0';
      if (since === '0') return context.json({ t: { t: String(BigInt(nextTimetoken(patient)) - 1n), r: 1 }, m: [] });
      const later = () => conversationOf(patient).items.filter(({ timestamp }) => timestamp > since);
      if (later().length === 0) await news(patient, context.req.raw.signal);
      const items = later();
      const m = items.flatMap((item) => deliveries(patient, listIn(context.req.param('channels')), item));
      return context.json({ t: { t: items.at(-1)?.timestamp ?? since, r: 1 }, m });
    });
    answer('/v2/presence/sub-key/:key/channel/:channels/:action', (context) =>
      context.json({ status: 200, message: 'OK', service: 'Presence' }),
    );
    answer('/v1/push/sub-key/:key/devices/:device', (context, patient) => {
      messagingOf(patient).pushDevices.set(context.req.param('device') ?? '', listIn(context.req.query('add')));
      return context.json([1, 'Modified Channels']);
    });
    answer('/v1/push/sub-key/:key/devices/:device/remove', (context, patient) => {
      messagingOf(patient).pushDevices.delete(context.req.param('device') ?? '');
      return context.json([1, 'Removed Device']);
    });
    routes.get('/time/0', (context) => context.json([Date.now() * 10_000]));
    app.route('/', routes);
  },
};
