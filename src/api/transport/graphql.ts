import { type GraphQLDocument, GraphQLFailure, type GraphQLRequest, type Variables } from './graphqlRequest';
import { unlessAbandoned } from './openRequests';

/** Marks an operation for editors and formatters. */
export const gql = (parts: TemplateStringsArray | string, ...values: GraphQLDocument[]): GraphQLDocument =>
  typeof parts === 'string' ? parts : parts.map((part, index) => part + (values[index] ?? '')).join('');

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
    private readonly limit: number,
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
