import {
  ApolloClient,
  ApolloLink,
  CombinedGraphQLErrors,
  type DocumentNode,
  HttpLink,
  InMemoryCache,
  Observable,
  ServerError,
  type StoreObject,
} from '@apollo/client';
import { uuidV4 } from '#/platform/uuid';
import { PatientLeft, unlessAbandoned } from './openRequests';

/** Results without an id each get one of their own, so that two of them never merge. */
const RESULTS = new Set(['BPResult', 'BGResult', 'HSResult', 'POResult', 'HRResult', 'TMResult', 'ASSESSMENTResult']);

const recordKey = ({ __typename, id }: Readonly<StoreObject>) => {
  if (id) return String(id);
  return __typename && RESULTS.has(__typename) ? uuidV4() : undefined;
};

export const createCache = () =>
  new InMemoryCache({
    possibleTypes: {
      Profile: ['MemberProfile', 'HospitalProfile'],
      Measure: ['BPMeasure', 'BGMeasure', 'HSMeasure', 'HRMeasure', 'POMeasure'],
      Result: ['BPResult', 'BGResult', 'HSResult', 'HRResult', 'POResult', 'ASSESSMENTResult'],
    },
    // A change answers with a part of the profile only.
    typePolicies: { MemberProfile: { merge: true } },
    dataIdFromObject: recordKey,
  });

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

/** Takes the client library's errors apart; its own hold the request, headers included. */
function failureOf(error: unknown): GraphQLFailure {
  const message = error instanceof Error ? error.message : String(error);
  if (CombinedGraphQLErrors.is(error)) {
    return new GraphQLFailure(
      message,
      null,
      error.errors.map((each) => ({ message: each.message })),
    );
  }
  const statusCode = ServerError.is(error) ? error.statusCode : undefined;
  return new GraphQLFailure(message, { message, statusCode }, []);
}

const headerLink = (headers: () => Record<string, string>) =>
  new ApolloLink((operation, forward) => {
    operation.setContext({ headers: { ...headers() } });
    return forward(operation);
  });

const timeoutLink = (limit: number) =>
  new ApolloLink(
    (operation, forward) =>
      new Observable((observer) => {
        const timer = setTimeout(() => observer.error(new Error(`No answer within ${limit} ms`)), limit);
        const subscription = forward(operation).subscribe(observer);
        return () => {
          clearTimeout(timer);
          subscription.unsubscribe();
        };
      }),
  );

type Variables = Record<string, unknown>;

/** One GraphQL client as the domains use it: a document and its variables in, the answer's data out. */
export class GraphQLClient {
  private readonly client: ApolloClient;

  constructor(
    url: string,
    private readonly headers: () => Record<string, string>,
    cache: InMemoryCache,
    limit?: number,
  ) {
    const links = [headerLink(headers), ...(limit ? [timeoutLink(limit)] : []), new HttpLink({ uri: url })];
    this.client = new ApolloClient({
      link: ApolloLink.from(links),
      cache,
      // Equal questions asked at once get an answer each: two uploads of one name need two places.
      queryDeduplication: false,
      devtools: { enabled: false },
    });
  }

  /** Answers from the cache when it holds every field, unless `networkOnly` is asked for. */
  async query<T>(query: DocumentNode, variables: Variables = {}, fetchPolicy?: 'network-only'): Promise<T> {
    return this.send(() => this.client.query<T & {}>({ query, variables, fetchPolicy }));
  }

  async mutate<T>(mutation: DocumentNode, variables: Variables = {}): Promise<T> {
    return this.send(() => this.client.mutate<T & {}>({ mutation, variables }));
  }

  private async send<T>(work: () => Promise<{ data?: unknown }>): Promise<T> {
    try {
      const { data } = await (this.headers()['x-session-token'] ? unlessAbandoned(work) : work());
      return data as T;
    } catch (error) {
      throw error instanceof PatientLeft ? error : failureOf(error);
    }
  }
}
