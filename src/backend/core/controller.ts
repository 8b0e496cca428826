/*
 * Turns the rows of a service table into classes whose methods send requests. A method takes its
 * parameters, fills the path, splits the query values into text pairs and files, and hands address
 * and body to sendHttp. The standard operations sit on a shared base class, and a service's own
 * are put on a subclass, where they win over those of the same name.
 */
import { type HttpResponse, sendHttp } from './http';
import { type FileObject, type Operation, type Operations, type Service, standardOperations } from './operation';
import { buildQueryString, percentEncode } from './queryString';
import { RecordView } from './record';

type Values = Readonly<Record<string, unknown>>;

export type ParamsOf<Row> = Row extends Operation<infer Params> ? Params : never;

/** An argument that may be left out as long as it has no parameter that must be there. */
export type WithParams<Params, Rest> = {} extends Params
  ? [call?: Rest & { readonly params?: Params }]
  : [call: Rest & { readonly params: Params }];

interface Call {
  /** Takes the place of the service's own address when it isn't empty. */
  readonly baseUrl?: string;
  readonly headers?: Readonly<Record<string, string>>;
}

export type Controller<Rows> = { readonly baseURL: string; readonly basePath: string } & {
  readonly [Name in keyof Rows]: (...call: WithParams<ParamsOf<Rows[Name]>, Call>) => Promise<HttpResponse>;
};
export type ControllerClass<Rows> = new (baseURL?: string) => Controller<Rows>;

class StandaloneController {
  readonly basePath: string = '';

  constructor(readonly baseURL = '') {}
}

/** The base of the services that keep documents. */
export const BaseController = withMethods(class extends StandaloneController {}, standardOperations(RecordView));

/** The class whose methods send the requests of a service's table. */
export function controllerClass<Rows extends Operations>({
  name,
  basePath,
  isStandard,
  own,
}: Service<string, Rows>): ControllerClass<Rows> {
  // Only the base differs: the own operations are added below either one, so they shadow a
  // standard method by ordinary inheritance.
  const Base = isStandard ? (BaseController as typeof StandaloneController) : StandaloneController;
  // Each service needs a class of its own, because withMethods writes to the prototype.
  const controller = class extends Base {
    override readonly basePath = basePath;
  };
  Object.defineProperty(controller, 'name', { value: `${name}Service` });
  return withMethods(controller, own) as ControllerClass<Rows>;
}

function withMethods<Rows extends Operations>(controller: typeof StandaloneController, operations: Rows) {
  for (const [name, operation] of Object.entries(operations)) {
    // A plain function and not an arrow, since "this" must be the instance with its addresses.
    // Being async, it turns an error from building the request into a rejection.
    const method = async function (this: StandaloneController, call: Call & { params?: object } = {}) {
      const { url, body } = requestOf(operation, call.params ?? {});
      return sendHttp({
        verb: operation.verb,
        url: (call.baseUrl || this.baseURL) + this.basePath + url,
        headers: call.headers,
        body,
      });
    };
    Object.defineProperty(controller.prototype, name, { value: method, configurable: true });
  }
  return controller as unknown as ControllerClass<Rows>;
}

function requestOf({ path, query, bodyOf }: Operation, params: object) {
  const values = params as Values;
  // Only null and undefined drop out; 0, false and the empty text are sent.
  const given = query.filter((name) => values[name] !== undefined && values[name] !== null);
  const files = given.filter((name) => isFile(values[name]));
  // String joins a list with commas: ['A', 'B'] becomes "A,B" and is written as one value, A%2CB.
  const pairs = given.filter((name) => !files.includes(name)).map((name) => ({ name, value: String(values[name]) }));
  return {
    url: fillPath(path, values) + buildQueryString(pairs),
    body: files.length ? formOf(files, values) : bodyOf(params as never),
  };
}

const fillPath = (path: string, values: Values) =>
  path.replace(/\{(\w+)\}/g, (_, name: string) => {
    // Encoding comes before the check, so "a/../b" becomes the single segment a%2F..%2Fb and
    // passes.
    const segment = percentEncode(String(values[name] ?? ''));
    // An empty segment or dots would lead to another path.
    if (/^\.{0,2}$/.test(segment)) throw new Error(`Path parameter "${name}" is missing`);
    return segment;
  });

/**
 * Besides a Blob, any object with a uri counts as a file.
 */
const isFile = (value: unknown): value is FileObject =>
  value instanceof Blob || (typeof value === 'object' && value !== null && 'uri' in value);

function formOf(names: readonly string[], values: Values) {
  const form = new FormData();
  for (const name of names) form.append(name, values[name] as Blob);
  return form;
}
