import { encodeForm, requestMethod, requestMethodMultiplePart, requestMethodRaw } from './request';

const api = 'http://localhost/v1/hv/thing';
let log: jest.SpyInstance;

function answer(body: string, status = 200) {
  const fetch = jest.fn(async (_address: string, _init: RequestInit) => new Response(body, { status }));
  globalThis.fetch = fetch as unknown as typeof globalThis.fetch;
  return fetch;
}

beforeEach(() => {
  log = jest.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(() => jest.useRealTimers());

const settle = (promise: Promise<unknown>) =>
  promise.then(
    (value) => ({ resolved: value }),
    (error: unknown) => ({ rejected: error }),
  );

const ok = { code: 200, data: 1 };
const refused = { code: 401, msg: 'no' };
const parseError = expect.objectContaining({ name: 'SyntaxError' });

test.each([
  ['success under a failure status', JSON.stringify(ok), 500, { resolved: ok }, { resolved: ok }, { resolved: ok }],
  [
    'a refusal under status 200',
    JSON.stringify(refused),
    200,
    { rejected: JSON.stringify(refused) },
    { rejected: refused },
    { resolved: refused },
  ],
  [
    'a code that is a text',
    '{"code":"200"}',
    200,
    { rejected: '{"code":"200"}' },
    { rejected: { code: '200' } },
    { resolved: { code: '200' } },
  ],
  ['an empty body', '', 200, { rejected: '' }, { rejected: parseError }, { rejected: parseError }],
])('%s', async (_, body, status, plain, form, raw) => {
  answer(body, status);
  expect(await settle(requestMethod({ method: 'GET', api }))).toEqual(plain);
  expect(await settle(requestMethodMultiplePart({ method: 'PUT', api, body: [] }))).toEqual(form);
  expect(await settle(requestMethodRaw({ method: 'GET', api, token: 't' }))).toEqual(raw);
});

test('sends the token or an empty one, and no body with a GET', async () => {
  const fetch = answer('{"code":200}');
  await requestMethod({ method: 'GET', api });
  await requestMethod({ method: 'POST', api, token: 'secret', body: { a: 1 } });
  expect(
    fetch.mock.calls.map(([, init]) => [(init.headers as Record<string, string>)['x-session-token'], init.body]),
  ).toEqual([
    ['', undefined],
    ['secret', '{"a":1}'],
  ]);
});

test('gives up after 15 seconds, and tells neither token nor body', async () => {
  jest.useFakeTimers();
  globalThis.fetch = (() => new Promise(() => {})) as typeof fetch;
  const outcome = settle(requestMethod({ method: 'POST', api, token: 'secret', body: { password: 'hidden' } }));
  await jest.advanceTimersByTimeAsync(15_000);
  expect(await outcome).toEqual({ rejected: expect.any(Error) });
  expect(log).toHaveBeenCalledWith('POST', api, 'error::', expect.any(Error));
  expect(JSON.stringify(log.mock.calls)).not.toMatch(/secret|hidden/);
});

test('a file travels byte for byte', async () => {
  const bytes = Uint8Array.from({ length: 256 }, (_, index) => index);
  const data = btoa(String.fromCharCode(...bytes));
  const body = encodeForm([{ name: 'file', filename: 'a"b.jpg', 'Content-Type': 'image/jpeg', data }], 'edge');
  const form = await new Response(body, {
    headers: { 'Content-Type': 'multipart/form-data; boundary=edge' },
  }).formData();
  const file = (form as unknown as Map<string, Blob>).get('file')!;
  expect(new Uint8Array(await new Response(file).arrayBuffer())).toEqual(bytes);
  expect(file.type).toBe('image/jpeg');
});
