import type { Context, Hono } from 'hono';
import type { Faults } from './faults.ts';
import type { Resolver } from './graphql.ts';
import type { Patient } from './patients.ts';

/** What the handlers know of the caller and of the back end. */
export interface Services {
  patients: Patient[];
  /** The patient whose session the request carries. A path that names somebody else is refused. */
  patientOf(context: Context): Patient;
  /** For what carries its token elsewhere than in the header, such as a socket. */
  patientWith(token: string | null | undefined): Patient | null;
  openSession(patient: Patient): string;
  closeSession(token: string): void;
  /** Ends a patient's sessions, or everybody's: the next request of each is refused. */
  expireSessions(patient?: Patient): void;
  faults: Faults;
  /** Text messages "sent" to a phone, the latest last. */
  messages: { phone: string; text: string; code?: string }[];
}

/** Something that the care team or the world does: a button beside the phone, and `POST /local/moves/<name>`. */
export interface Move {
  name: string;
  label: string;
  /** The label of its text field, if it takes a text. */
  field?: string;
  /** A text that it returns is shown to whoever made the move; so is the reason of a `Refused`. */
  run(chosen: { patient: Patient; text: string; services: Services; origin: string }): unknown;
}

/** The back end's side of an open WebSocket. */
export interface Socket {
  send(text: string): void;
  close(code?: number): void;
  onMessage(listener: (text: string) => void): void;
  onClose(listener: () => void): void;
}

/** One domain of the back end: its REST routes (below /v1/hv) and its GraphQL fields. */
export interface Domain {
  rest?(routes: Hono, services: Services): void;
  /** The caller's patient is null before sign-in. `origin` is this back end's address, for links to it. */
  graphql?(services: Services, patient: Patient | null, origin: string): Record<string, Resolver>;
  /** Paths and fields that need no session. */
  open?: string[];
  /** Routes with their whole path and no session check: web pages, other companies' services, controls in /local. */
  site?(app: Hono, services: Services): void;
  /** WebSockets, by how their path begins. */
  sockets?: Record<string, (socket: Socket, request: Request, services: Services) => void>;
  /** Forgets, when the back end starts over, what it keeps for all patients together. */
  restart?(services: Services): void;
  /** By the heading under which they stand. */
  moves?: Record<string, Move[]>;
}

/** This back end's address as the caller sees it. */
export const originOf = (context: Context) => new URL(context.req.url).origin;

/** The envelope of every REST answer. */
export const success = (context: Context, data: unknown = null) => context.json({ code: 200, msg: 'success', data });
export const refusal = (context: Context, code: number, msg: string) => context.json({ code, msg, data: null });

/** Thrown by a handler: the caller gets the refusal with its reason. */
export class Refused extends Error {
  constructor(
    reason: string,
    readonly code = 400,
  ) {
    super(reason);
  }
}

interface Search {
  pageInfo?: { page?: number; size?: number; pagination?: boolean };
}

/** One page of a list, newest first as the caller gives it. */
export function pageOf<T>(records: T[], { pageInfo }: Search) {
  const { page = 1, size = 20, pagination = true } = pageInfo ?? {};
  const content = pagination ? records.slice((page - 1) * size, page * size) : records;
  const totalPage = pagination ? Math.ceil(records.length / size) : 1;
  return { content, totalSize: records.length, totalPage, page, size };
}

/** One page of a list in the GraphQL form. */
export function listPage<T>(records: T[], args: Record<string, unknown>, form: (record: T) => unknown) {
  const { page = 1, count = 20 } = args as { page?: number; count?: number };
  return {
    data: records.slice((page - 1) * count, page * count).map(form),
    pageInfo: { total: records.length, lastPage: Math.max(1, Math.ceil(records.length / count)) },
  };
}

export const globalId = (memberId: string) => btoa(`accounts:${memberId}`);
