import { FetchError } from 'expo/src/winter/fetch/FetchErrors';
import type { PlainAction } from '#/store/store';
import { settled } from '#/testing/localBackend';
import { signedInApp } from '#/testing/signedInApp';
import { load } from './load';
import { isOpen, isUnanswered } from './queue/outcome';
import { connection, GraphQLClient } from './transport/graphql';
import { abandonOpenRequests } from './transport/openRequests';
import { NoAnswer, requestMethod, requestMethodRaw } from './transport/request';
import { write } from './write';

const told = (name: string) => ({ type: name }) as unknown as PlainAction;

/** A phone that writes down what its slices are told. */
function phone() {
  const { app } = signedInApp(true, 'maria', { netInfo: { isConnected: true } });
  const { getState, dispatch } = app.store;
  const steps: string[] = [];
  const spy = ((item: PlainAction) => {
    if (typeof item !== 'function') steps.push(item.type);
    return dispatch(item);
  }) as typeof dispatch;
  const change = (request: () => Promise<unknown>, more = {}) =>
    write({
      topic: 'orders',
      promise: told('promise'),
      request,
      resolve: () => told('resolve'),
      reject: () => told('reject'),
      ...more,
    })(spy, getState);
  const ask = (request: () => Promise<string>) =>
    load({ topic: 'orders', request, resolve: (answer) => told(answer) })(spy, getState);
  return { ...app.store, steps, change, ask };
}

/** Something that ends when the test says so. */
function held<T>(value: T) {
  let release = () => {};
  const ended = new Promise<T>((resolve) => {
    release = () => resolve(value);
  });
  return { ended, release };
}

const lost = async () => {
  throw new NoAnswer('lost');
};
const refused = async () => {
  throw '{"code":500}';
};

test.each([
  ['an answer', async () => 1, undefined, 'taken', ['promise', 'resolve']],
  ['a refusal', refused, async () => 1, 'refused', ['promise', 'reject']],
  ['a lost answer', lost, undefined, 'unanswered', ['promise', 'reject']],
  ['a lost answer to what has arrived', lost, async () => 1, 'taken', ['promise', 'resolve']],
  ['a lost answer to what has not', lost, async () => undefined, 'unanswered', ['promise', 'reject']],
  ['a lost answer and a lost search', lost, lost, 'unanswered', ['promise', 'reject']],
])('%s', async (_, request, findSent, outcome, steps) => {
  const { change, steps: seen } = phone();
  expect([await change(request, { findSent }), seen]).toEqual([outcome, steps]);
});

test('once an answer is lost, each write is looked for before it goes out', async () => {
  const { change } = phone();
  const request = jest.fn(lost) as jest.Mock;
  const findSent = jest.fn().mockRejectedValueOnce(new NoAnswer('lost')).mockResolvedValue('found');
  const findOther = jest.fn(async () => undefined);
  const other = jest.fn(async () => 1);
  await change(other, { findSent: findOther });
  expect(findOther).not.toHaveBeenCalled();
  await change(request, { findSent });
  // It isn't there, whatever became of the one before.
  await change(other, { findSent: findOther });
  expect(await change(request, { findSent })).toBe('taken');
  expect([request, other, findOther].map(({ mock }) => mock.calls.length)).toEqual([1, 2, 1]);
});

test('writes go in order, loads wait for them, and one asked before them is asked again', async () => {
  const { change, ask, steps } = phone();
  const [answer, first, second] = [held('old'), held(1), held(2)];
  const asked = jest.fn().mockReturnValueOnce(answer.ended).mockResolvedValue('new');
  const loading = ask(asked);
  const secondRequest = jest.fn(() => second.ended);
  void change(() => first.ended);
  void change(secondRequest);
  answer.release();
  await settled();
  expect([asked, secondRequest].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
  first.release();
  await settled();
  second.release();
  await loading;
  expect(steps).toEqual(['promise', 'promise', 'resolve', 'resolve', 'new']);
});

test('a patient who leaves ends her writes: none goes out later, none tells anything, and none holds up the next one', async () => {
  const { change, ask, steps, dispatch } = phone();
  const first = held(1);
  const later = jest.fn();
  const outcomes = [change(() => first.ended), change(later), change(later, { prepare: later })];
  await settled();
  abandonOpenRequests();
  dispatch({ type: 'APP::LOGOUT_RESET' });
  await ask(async () => 'hers');
  first.release();
  expect(await Promise.all(outcomes)).toEqual(['patientLeft', 'patientLeft', 'patientLeft']);
  expect([steps.slice(3), later.mock.calls]).toEqual([['hers'], []]);
});

test('a patient who leaves while something is prepared sends nothing in the next one’s name', async () => {
  const { change } = phone();
  const name = held('');
  const request = jest.fn();
  const outcome = change(request, { prepare: () => name.ended });
  await settled();
  abandonOpenRequests();
  name.release();
  expect([await outcome, request.mock.calls]).toEqual(['patientLeft', []]);
});

const page =
  (status: number, body: string, type = 'text/html') =>
  async () =>
    new Response(body, { status, headers: { 'content-type': type } });
const broken = (error: Error) => () => Promise.reject(error);
const GATEWAY = '<html><h1>504 Gateway Time-out</h1></html>';

test.each([
  ['a phone’s lost connection', broken(new FetchError('The network connection was lost')), true],
  ['a browser’s', broken(new TypeError('Failed to fetch')), true],
  ['a gateway’s page', page(504, GATEWAY), true],
  ['a gateway’s note', page(503, '{"message":"Endpoint request timed out"}', 'application/json'), true],
  ['the back end’s own refusal', page(503, '{"code":503,"errors":[{"message":"Closed"}]}', 'application/json'), false],
  ['a page from the back end itself', page(404, '<html></html>'), false],
])('%s leaves open whether the work was done: %s', async (_, reply, isOpen) => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
  globalThis.fetch = reply as unknown as typeof fetch;
  const request = { method: 'POST', api: 'http://localhost/v1/hv/thing' } as const;
  const client = new GraphQLClient(connection('http://localhost/graphql'), () => ({}), 60_000);
  const failures = [requestMethod(request), requestMethodRaw(request), client.mutate('mutation { thing }')].map(
    (each) =>
      each.then(
        () => false,
        (error: unknown) => isUnanswered(error),
      ),
  );
  const expected = isOpen ? [true, true, true] : [false, false, false];
  expect(await Promise.all(failures)).toEqual(expected);
});

const SESSION = '{"code":200,"data":{"sessionToken":"a secret"}}';

test.each([
  ['a reply that was cut off', page(200, SESSION.slice(0, -3), 'application/json')],
  ['an empty reply', page(200, '')],
  ['a page that takes its place', page(200, '<html></html>')],
  ['a page that tells of a crash', page(500, '<html></html>')],
])('%s leaves it open, too, and is shown to nobody', async (_, reply) => {
  const log = jest.spyOn(console, 'log').mockImplementation(() => {});
  globalThis.fetch = reply as unknown as typeof fetch;
  const request = { method: 'POST', api: 'http://localhost/v1/hv/thing' } as const;
  const client = new GraphQLClient(connection('http://localhost/graphql'), () => ({}), 60_000);
  const calls = [requestMethod(request), requestMethodRaw(request), client.mutate('mutation { thing }')];
  const failures = await Promise.all(calls.map((call) => call.catch((error: unknown) => error)));
  expect(failures.map(isOpen)).toEqual([true, true, true]);
  expect(JSON.stringify([log.mock.calls, failures.map(String)])).not.toContain('secret');
});
