import {
  ApolloClient,
  ApolloLink,
  CombinedGraphQLErrors,
  gql,
  HttpLink,
  InMemoryCache,
  Observable,
  ServerError,
  type StoreObject,
} from '@apollo/client';
import { RemoveTypenameFromVariablesLink } from '@apollo/client/link/remove-typename';
import { uuidV4 } from '#/platform/uuid';
import { GraphQLFailure, type GraphQLRequest } from './graphqlRequest';
import { isBackEnds, NoAnswer, reach } from './request';

/** Results without an id each get one of their own, so that two of them never merge. */
const RESULTS = new Set(['BPResult', 'BGResult', 'HSResult', 'POResult', 'HRResult', 'TMResult', 'ASSESSMENTResult']);

const recordKey = ({ __typename, id }: Readonly<StoreObject>) => {
  if (id) return String(id);
  return __typename && RESULTS.has(__typename) ? uuidV4() : undefined;
};

const createCache = () =>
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
  // A page made by something on the way is no answer of the back end's, whatever it says.
  const isAnswer = ServerError.is(error) && (error.statusCode < 500 || isBackEnds(error.bodyText));
  const statusCode = isAnswer ? error.statusCode : undefined;
  return new GraphQLFailure(message, { message, statusCode }, []);
}

const timeoutLink = (limit: number) =>
  new ApolloLink(
    (operation, forward) =>
      new Observable((observer) => {
        const timer = setTimeout(() => observer.error(new NoAnswer(`No answer within ${limit} ms`)), limit);
        const subscription = forward(operation).subscribe(observer);
        return () => {
          clearTimeout(timer);
          subscription.unsubscribe();
        };
      }),
  );

/** The clients of one back end, over one cache: a record read through one is known to the other. */
export function connect(url: string) {
  const cache = createCache();
  const clientWith = (limit: number) =>
    new ApolloClient({
      link: ApolloLink.from([
        // Loaded records travel back as parts of changes, and no input type knows the mark of their type.
        new RemoveTypenameFromVariablesLink(),
        timeoutLink(limit),
        new HttpLink({ uri: url, includeUnusedVariables: true, fetch: reach }),
      ]),
      cache,
      // Equal questions asked at once get an answer each: two uploads of one name need two places.
      queryDeduplication: false,
      devtools: { enabled: false },
    });
  const clients = new Map<number, ApolloClient>();

  return async ({ kind, document, variables, headers, limit, fetchPolicy }: GraphQLRequest): Promise<unknown> => {
    const client = clients.get(limit) ?? clientWith(limit);
    clients.set(limit, client);
    const context = { headers };
    try {
      const { data } =
        kind === 'query'
          ? await client.query({ query: gql(document), variables, fetchPolicy, context })
          : await client.mutate({ mutation: gql(document), variables, context });
      return data;
    } catch (error) {
      throw failureOf(error);
    }
  };
}
