import { type Context, Hono } from 'hono';
import { cors } from 'hono/cors';
import { type Domain, originOf, Refused, refusal, type Services, type Socket } from './domain.ts';
import { namesForeignFile, storage } from './domains/files.ts';
import * as domains from './domains/index.ts';
import { delayOf, type Fault, Faults, garblingIn, isHit, refusalIn } from './faults.ts';
import { execute, type Resolver, rootFieldNames } from './graphql.ts';
import { libraryRoutes } from './library/routes.ts';
import { moveRoutes } from './moves.ts';
import { type Patient, seedPatients } from './patients.ts';

const DOMAINS: Domain[] = Object.values(domains);

export const EXPIRED = 'Session invalid or expired';
const FOREIGN_FILE = "Another patient's file";
const TOKEN = 'x-session-token';
const GATEWAY_PAGE = '<html><body><h1>504 Gateway Time-out</h1></body></html>';
const PAGE = { 'content-type': 'text/html' };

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
    faults,
    messages: [],
    patientWith: (token) => sessions.get(token ?? '') ?? null,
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
    expireSessions: (patient) => {
      for (const [token, owner] of sessions) if (!patient || owner === patient) sessions.delete(token);
    },
  };

  const isOpen = (name: string) => DOMAINS.some((domain) => domain.open?.includes(name));

  /** What hit a request; some of it waits for the answer. */
  const faultsOf = new WeakMap<Context, { hit: Fault[]; pass: ReturnType<Faults['takeHold']> }>();

  /** Delays the request or loses its connection; a refusal is worded by the caller. */
  async function meetFaults(path: string, context?: Context) {
    const hit = faults.take(path);
    const pass = faults.takeHold(path);
    if (context) faultsOf.set(context, { hit, pass });
    await wait(delayOf(hit));
    await pass('request');
    if (isHit(hit, 'drop')) throw new ConnectionLost();
    return refusalIn(hit);
  }

  const routes = new Hono();
  routes.use(async (context, next) => {
    const refused = await meetFaults(context.req.path, context);
    if (refused) return refusal(context, refused.code ?? 500, refused.msg ?? 'Refused');
    // The domains know only patients.
    if (staffSessions.has(context.req.header(TOKEN) ?? '')) return library.fetch(context.req.raw);
    return sessionOf(context) || isOpen(context.req.path.replace('/v1/hv', ''))
      ? next()
      : refusal(context, 401, EXPIRED);
  });
  // Whichever domain takes a file's key will later give a link for it, so the keys are checked here for all.
  routes.use(async (context, next) => {
    const patient = sessionOf(context);
    const body: unknown = await context.req.raw
      .clone()
      .json()
      .catch(() => null);
    const isForeign = patient && namesForeignFile([body, context.req.queries()], patient, services);
    return isForeign ? refusal(context, 403, FOREIGN_FILE) : next();
  });
  for (const domain of DOMAINS) domain.rest?.(routes, services);

  const app = new Hono();
  app.use(cors({ origin: (origin) => origin, exposeHeaders: ['Location'], credentials: true }));
  app.use(async (context, next) => {
    await next();
    const { hit = [], pass } = faultsOf.get(context) ?? {};
    await pass?.('answer');
    if (delayOf(hit, 'late-answer')) await wait(delayOf(hit, 'late-answer'));
    if (isHit(hit, 'lose-answer')) throw new ConnectionLost();
    if (isHit(hit, 'gateway')) context.res = new Response(GATEWAY_PAGE, { status: 504, headers: PAGE });
    const garbling = garblingIn(hit);
    if (garbling === 'page') context.res = new Response(GATEWAY_PAGE, { status: 500, headers: PAGE });
    else if (garbling) {
      const text = await context.res.text();
      context.res = new Response(garbling === 'half' ? text.slice(0, text.length / 2) : '', context.res);
    }
  });
  app.route('/v1/hv', routes);
  app.use(async (context, next) => {
    const { path } = context.req;
    // The first two word their refusals themselves, and the controls always work.
    const refused = /^\/(v1\/hv|graphql|local|phone)(\/|$)/.test(path) ? undefined : await meetFaults(path, context);
    return refused ? new Response(refused.msg ?? 'Refused', { status: refused.code ?? 403 }) : next();
  });
  for (const domain of DOMAINS) domain.site?.(app, services);
  app.route('/storage', storage(services));

  app.post('/graphql', async (context) => {
    const { query, variables = {} } = await context.req.json();
    const fields = rootFieldNames(query);
    const refused = await meetFaults(`/graphql/${fields.join('/')}`, context);
    if (refused) return context.json({ errors: [{ message: refused.msg ?? 'Refused' }] });
    const patient = sessionOf(context);
    if (!patient && !fields.every(isOpen)) return context.json({ errors: [{ message: EXPIRED }] }, 401);
    const resolvers: Record<string, Resolver> = Object.assign(
      {},
      ...DOMAINS.map((domain) => domain.graphql?.(services, patient, originOf(context))),
    );
    const check = (args: object) => {
      if (patient && namesForeignFile(args, patient, services)) throw new Error(FOREIGN_FILE);
    };
    try {
      return context.json({ data: await execute(query, variables, resolvers, check) });
    } catch (error) {
      return context.json({ errors: [{ message: (error as Error).message }] });
    }
  });

  app.route('/local/moves', moveRoutes(DOMAINS, services));

  // Everybody is as on the first day: what a domain remembers lies with the patient.
  app.post('/local/restart', (context) => {
    patients.splice(0, patients.length, ...seedPatients());
    sessions.clear();
    faults.clear();
    services.messages.length = 0;
    for (const domain of DOMAINS) domain.restart?.(services);
    library = openLibrary();
    return context.text('ok');
  });

  app.get('/local/signed-in', (context) => context.json([...sessions.values()].at(-1)?.username ?? null));

  app.post('/local/staff-session', (context) => context.text(openStaffSession()));

  // Whatever no domain above answers, out of one store of documents.
  app.all('/v1/*', (context) => library.fetch(context.req.raw));

  app.onError((error, context) => {
    if (error instanceof ConnectionLost) throw error;
    if (error instanceof Refused) return refusal(context, error.code, error.message);
    // A page that is closed, or loaded anew, leaves half a request behind.
    const isBrokenOff = context.req.raw.signal.aborted || /end of JSON input/.test(error.message);
    if (!isBrokenOff) console.error(context.req.method, context.req.path, error);
    return context.json({ code: 500, msg: error.message, data: null });
  });

  /** Who takes the WebSocket that a request asks for: nobody at an unknown path, or when a fault stands in the way. */
  async function socketTaker(request: Request) {
    const { pathname } = new URL(request.url);
    const sockets = DOMAINS.flatMap((domain) => Object.entries(domain.sockets ?? {}));
    const take = sockets.find(([start]) => pathname.startsWith(start))?.[1];
    if (!take || (await meetFaults(pathname).catch(() => true))) return undefined;
    return (socket: Socket) => take(socket, request, services);
  }

  return {
    socketTaker,
    fetch: (request: Request) => app.fetch(request),
    app,
    faults,
    services,
    openStaffSession,
    expireSessions: services.expireSessions,
  };
}

export type LocalBackend = ReturnType<typeof createLocalBackend>;
