/*
 * Makes the named exports of each service out of its table: the class, one shared instance, and an
 * answer factory and a hook per operation. The hooks send through the shared instance, so a hook
 * and a direct call build their requests in the same way. The types mirror the names that are put
 * together at run time, so both sides have to change together.
 */
import { type Controller, type ControllerClass, controllerClass, type ParamsOf, type WithParams } from './controller';
import type { HttpResponse } from './http';
import type { Operation, ResponseFactory, Service } from './operation';
import type { CallerOptions } from './requestHandle';
import { type RequestView, useRequestFactory } from './useRequestFactory';

type AnswerOf<Row> = Row extends Operation<never, infer Answer> ? Answer : never;

/** A request that sends by itself needs its parameters at once; the others may get them when they are sent. */
type HookArguments<Row, Options> =
  Row extends Operation<never, unknown, 'GET'>
    ? WithParams<ParamsOf<Row>, Options>
    : [caller?: Options & { readonly params?: ParamsOf<Row> }];

/**
 * The first signature is for callers who bring their own factory, whose answer type then replaces
 * the table's.
 */
export interface RequestHook<Row> {
  <Answer>(
    ...caller: HookArguments<Row, CallerOptions & { readonly ResponseClassCreator: ResponseFactory<Answer> }>
  ): RequestView<ParamsOf<Row>, Answer>;
  (...caller: HookArguments<Row, CallerOptions>): RequestView<ParamsOf<Row>, AnswerOf<Row>>;
  readonly createObject: ResponseFactory<AnswerOf<Row>>;
  readonly mock: () => Error;
  readonly getLastMockedValue: () => Error;
}

/** Everything that the library exports for one service. */
type ServiceExports<Name extends string, Rows> = { readonly [_ in `${Name}Service`]: ControllerClass<Rows> } & {
  readonly [_ in `${Uncapitalize<Name>}Service`]: Controller<Rows>;
} & {
  readonly [Method in keyof Rows & string as `create${Name}${Capitalize<Method>}Object`]: ResponseFactory<
    AnswerOf<Rows[Method]>
  >;
} & { readonly [Method in keyof Rows & string as `use${Name}${Capitalize<Method>}`]: RequestHook<Rows[Method]> };

function exportsOf(service: Service) {
  const ServiceClass = controllerClass(service);
  // Made without an address, so its requests start at the base path unless a call brings a
  // baseUrl.
  const singleton = new ServiceClass() as object as Record<string, (call: object) => Promise<HttpResponse>>;
  const exports: Record<string, unknown> = {
    [`${service.name}Service`]: ServiceClass,
    [`${service.name.charAt(0).toLowerCase()}${service.name.slice(1)}Service`]: singleton,
  };
  // Runs over all operations, the standard ones included, while the class is given only the own
  // ones and inherits the rest.
  for (const [method, operation] of Object.entries(service.operations)) {
    const name = `${service.name}${method.charAt(0).toUpperCase()}${method.slice(1)}`;
    exports[`create${name}Object`] = operation.answer;
    // The method is looked up on the instance at each call, which also keeps "this" bound to it.
    exports[`use${name}`] = requestHook(`use${name}`, operation, (call) => singleton[method](call));
  }
  return exports;
}

/**
 * A union in a parameter position is inferred as an intersection: A | B comes out as A & B, which
 * is the type of the merged object.
 */
type UnionToIntersection<Union> = (Union extends unknown ? (member: Union) => void : never) extends (
  all: infer All,
) => void
  ? All
  : never;
type ExportsOf<Table> = Table extends Service<infer Name, infer Rows> ? ServiceExports<Name, Rows> : never;

export const exportsOfAll = <Services extends Readonly<Record<string, Service>>>(services: Services) =>
  Object.assign({}, ...Object.values(services).map((service) => exportsOf(service))) as UnionToIntersection<
    ExportsOf<Services[keyof Services]>
  >;

/**
 * Gives the error back as a value; it does not throw.
 */
const notMocked = () => new Error('Mock has not been implemented!');

/**
 * Binding fixes the first argument, so the caller's options come second. Only a GET is set to send
 * on mount; the other verbs get no preset options.
 */
const requestHook = (typeName: string, { verb, answer }: Operation, reqFunc: (call: object) => Promise<HttpResponse>) =>
  Object.assign(
    useRequestFactory.bind(null, {
      options: verb === 'GET' ? { sendOnMount: true } : undefined,
      reqFunc,
      ResponseClassCreator: answer,
      typeName,
      type: verb,
    }),
    { createObject: answer, mock: notMocked, getLastMockedValue: notMocked },
  );
