import type { CacheWriter, RequestContext } from './context';
import type { HttpResponse } from './http';
import { MethodTypeEnum } from './method';
import type { ResponseFactory } from './operation';

type Headers = Readonly<Record<string, string>>;

export interface RequestOptions {
  /** Look in the response cache before sending, and save accepted answers there. */
  readonly cache?: boolean;
  /** Send when the view first shows and when its parameters change. */
  readonly sendOnMount?: boolean;
  readonly log?: boolean;
  readonly logError?: boolean;
  /** How many times a failed attempt is repeated. */
  readonly retry?: number;
  /** In milliseconds. */
  readonly retryDelay?: number;
  readonly throwError?: boolean;
}

export interface RequestDescription<Answer = unknown> {
  readonly options?: RequestOptions;
  readonly reqFunc: (call: {
    readonly baseUrl: string;
    readonly isMock?: boolean;
    readonly params?: object;
    readonly headers: Headers;
  }) => Promise<HttpResponse>;
  readonly ResponseClassCreator: ResponseFactory<Answer>;
  /** The name of the hook, under which its answers are cached. */
  readonly typeName: string;
  readonly type: MethodTypeEnum;
}

/** What a view gives its hook each time it is drawn, beside the parameters. */
export interface CallerOptions {
  readonly options?: RequestOptions;
  readonly headers?: Headers;
}
export interface CallerArguments<Params = object, Answer = unknown> extends CallerOptions {
  readonly params?: Params;
  /** Takes the place of the operation's own factory. */
  readonly ResponseClassCreator?: ResponseFactory<Answer>;
}

export interface SendArguments<Params = object> {
  readonly params?: Params;
  readonly options?: Pick<RequestOptions, 'cache'>;
  readonly headers?: Headers;
}

export interface RequestState<Answer = unknown> {
  readonly isLoading: boolean;
  /** The failure of the latest attempt, if it failed. */
  readonly error?: unknown;
  /** The HTTP status of the latest answer. */
  readonly status?: number;
  readonly data?: unknown;
  readonly dataObj?: Answer;
}

interface Surroundings {
  readonly context: RequestContext;
  readonly cache: Partial<CacheWriter>;
  readonly caller: CallerArguments;
}

const DEBOUNCE_MS = 50;

export function getOptions(hook: RequestOptions = {}, caller: RequestOptions = {}, type?: MethodTypeEnum) {
  const option = <Name extends keyof RequestOptions>(name: Name, fallback: NonNullable<RequestOptions[Name]>) =>
    [caller[name], hook[name], fallback].find((value) => value !== undefined) as typeof fallback;
  return {
    cache: option('cache', false),
    sendOnMount: option('sendOnMount', type === MethodTypeEnum.GET),
    log: option('log', false),
    logError: option('logError', false),
    maxRetryCount: option('retry', 3),
    retryDelay: option('retryDelay', 2000),
    throwError: option('throwError', true),
  };
}

/** The requests of one view in one session: sends and repeats them, and holds what the view shows of them. */
export class RequestHandle {
  private state: RequestState = { isLoading: false };
  private readonly listeners = new Set<() => void>();
  private lastParams?: object;
  private followed?: { readonly params?: string };
  private latestSend = 0;
  private debounce?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly description: RequestDescription,
    private surroundings: Surroundings,
  ) {
    this.lastParams = surroundings.caller.params;
  }

  readonly subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  readonly getState = () => this.state;

  update(surroundings: Surroundings) {
    this.surroundings = surroundings;
  }

  /** Sends by itself when the view first shows and whenever its parameters have become others. */
  follow() {
    const { params } = this.surroundings.caller;
    const text = JSON.stringify(params);
    if (this.followed && this.followed.params === text) return;
    this.followed = { params: text };
    if (this.options().sendOnMount) this.debouncedSendRequest(undefined, params);
  }

  readonly debouncedSendRequest = (options?: SendArguments['options'], params?: object, headers?: Headers) => {
    clearTimeout(this.debounce);
    this.debounce = setTimeout(() => {
      // A failure shows in the state: nobody waits for this send.
      this.send({ options, params, headers }).catch(() => undefined);
    }, DEBOUNCE_MS);
  };

  readonly refetch = () => {
    const { params, headers } = this.surroundings.caller;
    return this.send({ params, headers, options: { cache: false } });
  };

  readonly send = async (args: SendArguments = {}): Promise<unknown> => {
    const { maxRetryCount, retryDelay, logError, throwError } = this.options();
    const attempt = this.prepare(args);
    for (let repeats = 0; ; repeats++) {
      try {
        return await attempt();
      } catch (error) {
        if (repeats >= maxRetryCount) {
          if (logError) console.error(this.description.typeName, withoutRequest(error));
          if (throwError) throw error;
          return undefined;
        }
      }
      await new Promise((resolve) => setTimeout(resolve, retryDelay));
    }
  };

  /** Fixes what a send and its repeats have in common. Only the latest send of a view writes what the view shows. */
  private prepare({ options, params = this.lastParams, headers }: SendArguments) {
    const { context, cache, caller } = this.surroundings;
    const { reqFunc, typeName, ResponseClassCreator } = this.description;
    const { log, ...effective } = this.options();
    const create = caller.ResponseClassCreator ?? ResponseClassCreator;
    // Found now, so that an answer which comes in another session is kept for this one.
    const cached = (options?.cache ?? effective.cache) ? cache.entryFor?.({ typeName, params }) : undefined;
    const call = {
      baseUrl: context.url,
      isMock: context.isMock,
      params,
      headers: mergeHeaders(context.token ? { 'x-session-token': context.token } : {}, caller.headers, headers),
    };
    const send = ++this.latestSend;
    this.lastParams = params;
    const show = (change: Partial<RequestState>) => {
      if (send === this.latestSend) this.setState({ ...this.state, ...change });
    };

    return async () => {
      show({ isLoading: true });
      try {
        const known = cached?.read();
        if (known) {
          show({ isLoading: false, data: known, dataObj: create(known) });
          return known;
        }
        const response = await reqFunc(call);
        if (log) console.log(typeName, withoutRequest(response));
        const data = response.data || null;
        const dataObj = create(response.data);
        if (!isRefusal(data)) cached?.save(data);
        show({ isLoading: false, status: response.status, error: undefined, data, dataObj });
        return data;
      } catch (error) {
        show({ isLoading: false, error, data: undefined, dataObj: undefined });
        throw error;
      }
    };
  }

  private options() {
    return getOptions(this.description.options, this.surroundings.caller.options, this.description.type);
  }

  private setState(state: RequestState) {
    this.state = state;
    for (const listener of this.listeners) listener();
  }
}

/** Header names know no case; a later source replaces an earlier one. */
const mergeHeaders = (...sources: (Headers | undefined)[]): Headers =>
  Object.fromEntries(
    sources.flatMap((headers = {}) => Object.entries(headers).map(([name, value]) => [name.toLowerCase(), value])),
  );

/** The back end refuses with an envelope whose code isn't 200, whatever the HTTP status says. */
function isRefusal(body: unknown) {
  const code = typeof body === 'object' && body !== null && 'code' in body ? body.code : undefined;
  return typeof code === 'number' && code !== 200;
}

/** What may be logged of an answer or a failure. Many clients hang the request with its session token on both. */
function withoutRequest(outcome: unknown) {
  const { status, data, message } = Object(outcome) as { status?: unknown; data?: unknown; message?: unknown };
  return { status, data, message };
}
