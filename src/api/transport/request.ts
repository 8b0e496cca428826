import { whenDrawn } from '#/platform/browserWindow';
import { unlessAbandoned } from './openRequests';

const TIMEOUT = 15_000;

export type Method = 'GET' | 'POST' | 'PUT' | 'DELETE';

interface Request<B = unknown> {
  method: Method;
  /** The whole address, query included. */
  api: string;
  token?: string | null;
  body?: B;
}

/** The JSON body of every reply. Code 200 means success, whatever the HTTP status says. */
export interface Envelope<T = unknown> {
  code: number;
  msg?: string;
  data?: T | null;
}

export interface Page<T> {
  content: T[];
  totalSize: number;
  page: number;
}

export interface PageInfo {
  page?: number;
  size?: number;
  pagination?: boolean;
  sort?: { direction: 'DESC' | 'ASC'; property: string }[];
}

export interface FormPart {
  name: string;
  /** A plain value, or a file's content as Base64 text when `filename` is given. */
  data: string;
  filename?: string;
  'Content-Type'?: string;
}

/** A key of the translator's, since patients read it. */
export const NO_ANSWER = 'Network request failed';

/** Nobody knows whether the request was carried out. `reason` tells the log what happened. */
export class NoAnswer extends Error {
  constructor(readonly reason: unknown) {
    super(NO_ANSWER);
    this.name = 'NoAnswer';
  }
}

export async function withTimeout<T>(work: (signal: AbortSignal) => Promise<T>, limit = TIMEOUT): Promise<T> {
  const controller = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeout = new Promise<never>((_, reject) => {
    timer = setTimeout(() => {
      reject(new NoAnswer(`No answer within ${limit} ms`));
      controller.abort();
    }, limit);
  });
  try {
    return await Promise.race([work(controller.signal), timeout]);
  } finally {
    clearTimeout(timer);
  }
}

/** "Bad gateway", "unavailable" and "timed out": said on the way, while the back end may have done its work. */
const ON_THE_WAY = [502, 503, 504];

/** The back end's own replies have one of these fields; a gateway's page or note has none. */
export function isBackEnds(text: string) {
  try {
    const reply: unknown = JSON.parse(text);
    return ['code', 'data', 'errors'].some((field) => Object.hasOwn(Object(reply), field));
  } catch {
    return false;
  }
}

const lost = (error: unknown) => {
  throw new NoAnswer(error);
};

let drawing: Promise<void> | undefined;

/**
 * For a page that opens: its requests wait for the next frame. A browser draws on the thread that runs the app, and would
 * show the page only after they have left.
 */
export function letDrawFirst() {
  drawing ??= whenDrawn().then(() => {
    drawing = undefined;
  });
}

/**
 * `fetch`, as every call of a back end makes it. Browsers and phones reject with errors of their own when a connection
 * breaks, and gateways answer with pages: whatever leaves open whether the work was done is a `NoAnswer` here.
 */
export async function reach(address: RequestInfo | URL, init?: RequestInit): Promise<Response> {
  if (drawing) await drawing;
  const reply = await fetch(address, init).catch(lost);
  if (ON_THE_WAY.includes(reply.status) && !isBackEnds(await textOf(reply.clone()))) {
    throw new NoAnswer(`A gateway answered ${reply.status}`);
  }
  return reply;
}

/** The connection may break while the reply arrives. */
export const textOf = (reply: Response) => reply.text().catch(lost);

const JSON_TYPE = 'application/json;charset=UTF-8';

/** Of a request that is answered in JSON. */
export const jsonHeaders = (token: Request['token'], contentType = JSON_TYPE) => ({
  'x-session-token': token || '',
  Accept: 'application/json',
  'Content-Type': contentType,
});

/** Sends one request and gives the reply's text, whatever its status. */
const send = ({ method, api, token }: Request, contentType: string, body?: string | Uint8Array<ArrayBuffer>) =>
  withTimeout(async (signal) => {
    const reply = await reach(api, { method, headers: jsonHeaders(token, contentType), body, signal });
    return textOf(reply);
  });

const sendJson = (request: Request) =>
  send(request, JSON_TYPE, request.body === undefined ? undefined : JSON.stringify(request.body));

/** The line tells neither the token nor the body. */
async function reportingFailure<T>({ method, api, token }: Request, work: () => Promise<T>): Promise<T> {
  try {
    return await (token ? unlessAbandoned(work) : work());
  } catch (error) {
    console.log(method, api, 'error::', error);
    throw error;
  }
}

const isJson = (text: string) => text.trimStart().startsWith('{');

/** JSON without its end was cut off on the way: a lost answer. It may hold a new session, so nobody is shown it. */
function parse<T>(text: string): Envelope<T> {
  try {
    return JSON.parse(text);
  } catch (error) {
    throw isJson(text) ? new NoAnswer('The reply was cut off') : error;
  }
}

/** Resolves an envelope whose code is 200; rejects with the reply's text otherwise. */
export const requestMethod = <T = unknown>(request: Request): Promise<Envelope<T>> =>
  reportingFailure(request, async () => {
    const text = await sendJson(request);
    const envelope = isJson(text) ? parse<T>(text) : undefined;
    if (envelope?.code !== 200) throw text;
    return envelope;
  });

/** Resolves every parsed reply: the caller looks at its code. */
export const requestMethodRaw = <T = unknown>(request: Request): Promise<Envelope<T>> =>
  reportingFailure(request, async () => parse<T>(await sendJson(request)));

/** Sends a form; rejects with the parsed envelope when its code isn't 200. */
export const requestMethodMultiplePart = <T = unknown>(request: Request<FormPart[]>): Promise<Envelope<T>> =>
  reportingFailure(request, async () => {
    const boundary = `halvora-${Math.random().toString(36).slice(2)}${Date.now().toString(36)}`;
    const body = encodeForm(request.body ?? [], boundary);
    const envelope = parse<T>(await send(request, `multipart/form-data; boundary=${boundary}`, body));
    if (envelope?.code !== 200) throw envelope;
    return envelope;
  });

const bytesOf = (binary: string) => Uint8Array.from(binary, (character) => character.charCodeAt(0));
const quoted = (text: string) => `"${text.replace(/["\r\n]/g, encodeURIComponent)}"`;

/** Written by hand because the phone's own forms can't carry bytes that lie in memory. */
export function encodeForm(parts: FormPart[], boundary: string): Uint8Array<ArrayBuffer> {
  const encoder = new TextEncoder();
  const chunks = parts.flatMap(({ name, data, filename, 'Content-Type': type }) => [
    encoder.encode(
      `--${boundary}\r\nContent-Disposition: form-data; name=${quoted(name)}${
        filename === undefined ? '' : `; filename=${quoted(filename)}`
      }${type ? `\r\nContent-Type: ${type}` : ''}\r\n\r\n`,
    ),
    filename === undefined ? encoder.encode(data) : bytesOf(atob(data)),
    encoder.encode('\r\n'),
  ]);
  chunks.push(encoder.encode(`--${boundary}--\r\n`));
  const body = new Uint8Array(chunks.reduce((length, chunk) => length + chunk.length, 0));
  let offset = 0;
  for (const chunk of chunks) {
    body.set(chunk, offset);
    offset += chunk.length;
  }
  return body;
}

/** Asks for one page of a log: the first ten entries unless told otherwise. */
export const newestFirst = (page: { size?: number; page?: number }) => ({
  size: 10,
  page: 1,
  ...page,
  pagination: true,
  sort: [{ direction: 'DESC', property: 'createdAt' }],
});
