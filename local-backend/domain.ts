import type { Context, Hono } from 'hono';
import type { Resolver } from './graphql.ts';
import type { Patient } from './patients.ts';

/** What the handlers know of the caller and of the back end. */
export interface Services {
  patients: Patient[];
  /** The patient whose session the request carries. A path that names somebody else is refused. */
  patientOf(context: Context): Patient;
  openSession(patient: Patient): string;
  closeSession(token: string): void;
  /** Text messages "sent" to a phone, the latest last. */
  messages: { phone: string; text: string; code?: string }[];
}

/** One domain of the back end: its REST routes (below /v1/hv) and its GraphQL fields. */
export interface Domain {
  rest?(routes: Hono, services: Services): void;
  /** The caller's patient is null before sign-in. `origin` is this back end's address, for links to it. */
  graphql?(services: Services, patient: Patient | null, origin: string): Record<string, Resolver>;
  /** Paths and fields that need no session. */
  open?: string[];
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
