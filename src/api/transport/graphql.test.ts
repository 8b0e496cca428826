import { connection, GraphQLClient, gql } from './graphql';

const RESULTS = gql`
  query results($page: Int) {
    results(page: $page) {
      id
      value
    }
  }
`;

const headers: Record<string, string> = { 'x-api-key': 'key' };

function client(limit = 60_000) {
  return new GraphQLClient(connection('http://localhost/graphql'), () => headers, limit);
}

function answer(...replies: { status?: number; body: unknown }[]) {
  const fetch = jest.fn(async (_address: string, _init: RequestInit) => {
    const { status = 200, body } = replies.length > 1 ? replies.shift()! : replies[0];
    return new Response(JSON.stringify(body), { status, headers: { 'Content-Type': 'application/json' } });
  });
  globalThis.fetch = fetch as unknown as typeof globalThis.fetch;
  return fetch;
}

const results = (...values: { id?: string; value: number }[]) => ({
  body: { data: { results: values.map((value) => ({ __typename: 'BGResult', id: null, ...value })) } },
});

afterEach(() => jest.useRealTimers());

test('results without an id never merge, and one with an id is updated everywhere', async () => {
  answer(results({ value: 1 }, { value: 2 }, { id: 'a', value: 3 }), results({ id: 'a', value: 4 }));
  const api = client();
  const first = await api.query<{ results: { value: number }[] }>(RESULTS, { page: 1 });
  expect(first.results.map(({ value }) => value)).toEqual([1, 2, 3]);
  await api.query(RESULTS, { page: 2 });
  const again = await api.query<{ results: { value: number }[] }>(RESULTS, { page: 1 });
  expect(again.results.map(({ value }) => value)).toEqual([1, 2, 4]);
});

test('asks again only when told to, with the headers of that moment', async () => {
  const fetch = answer(results({ value: 1 }));
  const api = client();
  await api.query(RESULTS);
  await api.query(RESULTS);
  headers['x-session-token'] = 'token';
  await api.query(RESULTS, {}, 'network-only');
  const sent = fetch.mock.calls.map(([, init]) => (init.headers as Record<string, string>)['x-session-token']);
  expect(sent).toEqual([undefined, 'token']);
});

test.each([
  ['an HTTP refusal', { status: 401, body: { errors: [] } }, { networkError: { statusCode: 401 } }],
  [
    'an error in the answer',
    { body: { errors: [{ message: 'Session invalid or expired' }] } },
    { message: expect.stringContaining('Session invalid or expired'), networkError: null },
  ],
])('%s keeps its status and text, and no request headers', async (_, reply, expected) => {
  answer(reply);
  headers['x-session-token'] = 'secret-token';
  const error = await client()
    .query(RESULTS)
    .catch((each: unknown) => each);
  expect(error).toMatchObject(expected);
  expect(JSON.stringify(error)).not.toContain('secret-token');
});

test('the client with a limit fails as a network error when no answer comes', async () => {
  jest.useFakeTimers();
  globalThis.fetch = (() => new Promise(() => {})) as typeof fetch;
  const outcome = client(15_000)
    .query(RESULTS)
    .catch((each: unknown) => each);
  await jest.advanceTimersByTimeAsync(15_000);
  expect(await outcome).toMatchObject({ networkError: { message: expect.any(String) } });
});
