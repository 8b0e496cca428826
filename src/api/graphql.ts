import { unlessAbandoned } from './openRequests';

/** An operation as text. It is parsed when first sent. */
export type GraphQLDocument = string;

/** Marks an operation for editors and formatters. */
export const gql = (parts: TemplateStringsArray | string, ...values: GraphQLDocument[]): GraphQLDocument =>
  typeof parts === 'string' ? parts : parts.map((part, index) => part + (values[index] ?? '')).join('');

type Variables = Record<string, unknown>;

export interface GraphQLRequest {
  kind: 'query' | 'mutation';
  document: GraphQLDocument;
  variables: Variables;
  headers: Record<string, string>;
  limit?: number;
  fetchPolicy?: 'network-only';
}

/** What a refused or failed GraphQL request rejects with. */
export class GraphQLFailure extends Error {
  constructor(
    message: string,
    readonly networkError: { message: string; statusCode?: number } | null,
    readonly graphQLErrors: readonly { message: string }[],
  ) {
    super(message);
    this.name = 'GraphQLFailure';
  }
}

type Send = (request: GraphQLRequest) => Promise<unknown>;

/** The way to one GraphQL endpoint. Most patients never need it, so its client library loads with the first request. */
export function connection(url: string): Send {
  let send: Promise<Send> | undefined;
  return async (request) => {
    send ??= import('./graphqlEngine').then(({ connect }) => connect(url));
    try {
      return await (await send)(request);
    } catch (error) {
      // A library that couldn't be loaded, off line perhaps, is asked for again next time.
      if (!(error instanceof GraphQLFailure)) send = undefined;
      throw error;
    }
  };
}

/** One GraphQL client as the domains use it: a document and its variables in, the answer's data out. */
export class GraphQLClient {
  constructor(
    private readonly send: Send,
    /** Those of the moment go with each request. */
    private readonly headers: () => Record<string, string>,
    private readonly limit?: number,
  ) {}

  /** Answers from the cache when it holds every field, unless `networkOnly` is asked for. */
  query<T>(document: GraphQLDocument, variables: Variables = {}, fetchPolicy?: 'network-only'): Promise<T> {
    return this.request({ kind: 'query', document, variables, fetchPolicy });
  }

  mutate<T>(document: GraphQLDocument, variables: Variables = {}): Promise<T> {
    return this.request({ kind: 'mutation', document, variables });
  }

  private async request<T>(request: Omit<GraphQLRequest, 'headers' | 'limit'>): Promise<T> {
    const headers = { ...this.headers() };
    const work = () => this.send({ ...request, headers, limit: this.limit });
    return (await (headers['x-session-token'] ? unlessAbandoned(work) : work())) as T;
  }
}
