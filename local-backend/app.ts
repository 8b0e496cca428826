import { type Context, Hono } from 'hono';
import { cors } from 'hono/cors';
import { type Domain, originOf, Refused, refusal, type Services } from './domain.ts';
import { articles } from './domains/articles.ts';
import { audit } from './domains/audit.ts';
import { auth } from './domains/auth.ts';
import { chat } from './domains/chat.ts';
import { configuration } from './domains/configuration.ts';
import { consent } from './domains/consent.ts';
import { customization } from './domains/customization.ts';
import { devices } from './domains/devices.ts';
import { files, storage } from './domains/files.ts';
import { food } from './domains/food.ts';
import { measurements } from './domains/measurements.ts';
import { medications } from './domains/medications.ts';
import { orders } from './domains/orders.ts';
import { profile } from './domains/profile.ts';
import { programmes } from './domains/programmes.ts';
import { rewards } from './domains/rewards.ts';
import { tips } from './domains/tips.ts';
import { visits } from './domains/visits.ts';
import { delayOf, Faults, isDropped, refusalIn } from './faults.ts';
import { execute, rootFieldNames } from './graphql.ts';
import { libraryRoutes } from './library/routes.ts';
import { type Patient, seedPatients } from './patients.ts';

const DOMAINS: Domain[] = [
  audit,
  auth,
  measurements,
  chat,
  files,
  food,
  orders,
  rewards,
  tips,
  articles,
  configuration,
  consent,
  customization,
  devices,
  medications,
  profile,
  programmes,
  visits,
];

export const EXPIRED = 'Session invalid or expired';
const TOKEN = 'x-session-token';

const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/** Thrown for a lost connection: in-process callers see a failed fetch, the server cuts the socket. */
export class ConnectionLost extends TypeError {
  constructor() {
    super('Network request failed');
  }
}

/** The whole back end as one request handler, with all that it remembers. */
export function createLocalBackend() {
  const patients = seedPatients();
  const sessions = new Map<string, Patient>();
  const faults = new Faults();
  let sessionCount = 0;

  const sessionOf = (context: Context) => sessions.get(context.req.header(TOKEN) ?? '') ?? null;
  /** Tokens of the clinic's own people, who may call what patients may not. */
  const staffSessions = new Set<string>();
  const openStaffSession = () => {
    const token = `staff-${crypto.randomUUID()}`;
    staffSessions.add(token);
    return token;
  };

  const openLibrary = () =>
    libraryRoutes({
      sessionOf: ({ headers }) => {
        const token = headers.get(TOKEN) ?? '';
        if (staffSessions.has(token)) return { memberId: '', staff: true };
        const patient = sessions.get(token);
        return patient ? { memberId: patient.memberId, staff: false } : null;
      },
    });
  let library = openLibrary();

  const services: Services = {
    patients,
    messages: [],
    patientOf: (context) => {
      const patient = sessionOf(context);
      if (!patient) throw new Refused(EXPIRED, 401);
      const named = context.req.param('memberId');
      if (named && named !== patient.memberId) throw new Refused("Another patient's record", 403);
      return patient;
    },
    openSession: (patient) => {
      sessionCount += 1;
      const token = `session-${sessionCount}-${crypto.randomUUID()}`;
      sessions.set(token, patient);
      return token;
    },
    closeSession: (token) => {
      sessions.delete(token);
    },
  };

  const isOpen = (name: string) => DOMAINS.some((domain) => domain.open?.includes(name));

  /** Delays the request or loses its connection; a refusal is worded by the caller. */
  async function meetFaults(path: string) {
    const hit = faults.take(path);
    await wait(delayOf(hit));
    if (isDropped(hit)) throw new ConnectionLost();
    return refusalIn(hit);
  }

  const routes = new Hono();
  routes.use(async (context, next) => {
    const refused = await meetFaults(context.req.path);
    if (refused) return refusal(context, refused.code ?? 500, refused.msg ?? 'Refused');
    // The domains know only patients.
    if (staffSessions.has(context.req.header(TOKEN) ?? '')) return library.fetch(context.req.raw);
    return sessionOf(context) || isOpen(context.req.path.replace('/v1/hv', ''))
      ? next()
      : refusal(context, 401, EXPIRED);
  });
  for (const domain of DOMAINS) domain.rest?.(routes, services);

  const app = new Hono();
  app.use(cors({ origin: (origin) => origin, exposeHeaders: ['Location'], credentials: true }));
  app.route('/v1/hv', routes);
  app.use('/storage/*', async (context, next) => {
    const refused = await meetFaults(context.req.path);
    return refused ? context.text(refused.msg ?? 'Refused', 403) : next();
  });
  app.route('/storage', storage(services));

  app.post('/graphql', async (context) => {
    const { query, variables = {} } = await context.req.json();
    const fields = rootFieldNames(query);
    const refused = await meetFaults(`/graphql/${fields.join('/')}`);
    if (refused) return context.json({ errors: [{ message: refused.msg ?? 'Refused' }] });
    const patient = sessionOf(context);
    if (!patient && !fields.every(isOpen)) return context.json({ errors: [{ message: EXPIRED }] }, 401);
    const resolvers = Object.assign(
      {},
      ...DOMAINS.map((domain) => domain.graphql?.(services, patient, originOf(context))),
    );
    try {
      return context.json({ data: await execute(query, variables, resolvers) });
    } catch (error) {
      return context.json({ errors: [{ message: (error as Error).message }] });
    }
  });

  // What tests and the curious steer the back end with: `curl -X POST localhost:4200/local/expire`.
  app.get('/local/messages', (context) => context.json(services.messages));
  app.post('/local/faults', async (context) => {
    faults.add(await context.req.json());
    return context.text('ok');
  });
  app.delete('/local/faults', (context) => {
    faults.clear();
    return context.text('ok');
  });
  app.post('/local/expire', (context) => {
    sessions.clear();
    return context.text('ok');
  });

  // Everybody is as on the first day: what a domain remembers lies with the patient.
  app.post('/local/restart', (context) => {
    patients.splice(0, patients.length, ...seedPatients());
    sessions.clear();
    faults.clear();
    library = openLibrary();
    return context.text('ok');
  });

  app.post('/local/staff-session', (context) => context.text(openStaffSession()));

  // Whatever no domain above answers, out of one store of documents.
  app.all('/v1/*', (context) => library.fetch(context.req.raw));

  app.onError((error, context) => {
    if (error instanceof ConnectionLost) throw error;
    if (error instanceof Refused) return refusal(context, error.code, error.message);
    console.error(context.req.method, context.req.path, error);
    return context.json({ code: 500, msg: error.message, data: null });
  });

  return {
    fetch: (request: Request) => app.fetch(request),
    app,
    faults,
    services,
    openStaffSession,
    /** Every session ends: the next request of each is refused. */
    expireSessions: () => sessions.clear(),
  };
}

export type LocalBackend = ReturnType<typeof createLocalBackend>;
