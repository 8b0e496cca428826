import { APIResponseClass, PageResponseClass } from '../records/core';
import type { MethodTypeEnum } from './method';
import { type RecordClass, toRecords } from './record';

// The language of the service tables. Nothing here knows React, so a back end can be driven by the same tables.

/** Builds the typed answer out of a response body. */
export type ResponseFactory<Answer> = (body: unknown) => Answer;

export interface Operation<Params = never, Answer = unknown, Verb extends MethodTypeEnum = MethodTypeEnum> {
  readonly verb: Verb;
  /** The path after the service's base path, with its parameters in braces. */
  readonly path: string;
  readonly query: readonly string[];
  readonly bodyOf: (params: Params) => unknown;
  readonly answer: ResponseFactory<Answer>;
}
export type Operations = Readonly<Record<string, Operation>>;

/** A file as a browser or a phone hands it over. */
export type FileObject = Blob | { readonly uri: string; readonly name: string; readonly type: string };
type PathValue = string | number;
type QueryValue = string | number | boolean | readonly PathValue[] | FileObject | null;

type PathNames<Path> = Path extends `${string}{${infer Name}}${infer Rest}` ? Name | PathNames<Rest> : never;
type Split<Names> = Names extends `${infer Name}&${infer Rest}` ? Name | Split<Rest> : Names;
type QueryNames<Path> = Path extends `${string}?${infer Names}` ? Split<Names> : never;
type Params<Path, Body = never> = { readonly [_ in PathNames<Path>]: PathValue } & {
  readonly [_ in QueryNames<Path> & string]?: QueryValue;
} & { readonly [_ in Body & string]: unknown };

/** The member of the parameters that is the body, or `{}` for a body that is always empty. */
type Body = string | Record<string, never>;

function operation<Parameters, Answer, Verb extends MethodTypeEnum>(
  verb: Verb,
  template: string,
  bodyOf: (params: Parameters) => unknown,
  answer: ResponseFactory<Answer>,
): Operation<Parameters, Answer, Verb> {
  const [path = '', query] = template.split('?');
  return { verb, path, query: query?.split('&') ?? [], bodyOf, answer };
}

const bodyMember = (body: Body) => (params: object) =>
  typeof body === 'string' ? (params as Record<string, unknown>)[body] : {};
const noBody = () => undefined;

export const get = <Path extends string, Answer>(path: Path, answer: ResponseFactory<Answer>) =>
  operation<Params<Path>, Answer, 'GET'>('GET', path, noBody, answer);

export const del = <Path extends string, Answer>(path: Path, answer: ResponseFactory<Answer>) =>
  operation<Params<Path>, Answer, 'DELETE'>('DELETE', path, noBody, answer);

export const post = <Path extends string, Member extends Body, Answer>(
  path: Path,
  body: Member,
  answer: ResponseFactory<Answer>,
) => operation<Params<Path, Member>, Answer, 'POST'>('POST', path, bodyMember(body), answer);

export const put = <Path extends string, Member extends Body, Answer>(
  path: Path,
  body: Member,
  answer: ResponseFactory<Answer>,
) => operation<Params<Path, Member>, Answer, 'PUT'>('PUT', path, bodyMember(body), answer);

/** An envelope whose data is one record. */
export const one =
  <Data>(record: RecordClass<Data>): ResponseFactory<APIResponseClass<Data>> =>
  (body) =>
    new APIResponseClass(body, (data) => new record(data));

/** An envelope whose data is a list of records. */
export const listOf =
  <Data>(record: RecordClass<Data>): ResponseFactory<APIResponseClass<Data[]>> =>
  (body) =>
    new APIResponseClass(body, (data) => toRecords(data, record) as Data[]);

/** An envelope whose data is a page of records. */
export const pageOf =
  <Data>(record: RecordClass<Data>): ResponseFactory<APIResponseClass<PageResponseClass<Data>>> =>
  (body) =>
    new APIResponseClass(body, (data) => new PageResponseClass(data, (element) => new record(element)));

/** An envelope whose data stays as received. */
export const asReceived: ResponseFactory<APIResponseClass> = (body) => new APIResponseClass(body);

/** A record without an envelope. */
export const bare =
  <Answer>(record: RecordClass<Answer>): ResponseFactory<Answer> =>
  (body) =>
    new record(body);

interface Document {
  readonly document?: object;
}
type Members = Readonly<Record<string, unknown>>;

/** What a service does with the documents of its own record, unless its table says otherwise. */
export const standardOperations = <Data>(record: RecordClass<Data>) => ({
  get: get('/{id}', one(record)),
  update: operation(
    'PUT',
    '/{id}',
    ({ id: _, document, ...members }: Document & Members & { readonly id: PathValue }) => ({ ...document, ...members }),
    one(record),
  ),
  insert: operation('POST', '', ({ document }: Document) => ({ ...document }), one(record)),
  delete: del('/{id}', one(record)),
  search: operation('POST', '/search', (params: Members) => params, pageOf(record)),
});
type StandardOperations<Data> = ReturnType<typeof standardOperations<Data>>;

export interface Service<Name extends string = string, Rows extends Operations = Operations> {
  readonly name: Name;
  readonly basePath: string;
  /** Whether the service has the standard operations, with its own in the place of some or without. */
  readonly isStandard: boolean;
  readonly own: Operations;
  readonly operations: Rows;
}

/** A service with the standard operations on one record, and operations of its own, which replace those of their name. */
export function service<Name extends string, Data, Own extends Operations = {}>(
  name: Name,
  basePath: string,
  record: RecordClass<Data>,
  own: Own = {} as Own,
): Service<Name, Own & Omit<StandardOperations<Data>, keyof Own>> {
  // Own operations come first, also those that replace a standard one.
  const operations = { ...own, ...standardOperations(record), ...own };
  return { name, basePath, isStandard: true, own, operations };
}

/** A service with nothing but its own operations. */
export const standaloneService = <Name extends string, Own extends Operations>(
  name: Name,
  basePath: string,
  own: Own,
): Service<Name, Own> => ({ name, basePath, isStandard: false, own, operations: own });
