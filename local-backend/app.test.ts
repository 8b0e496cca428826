import { createLocalBackend, EXPIRED } from './app';
import { authKeyOf } from './domains/chat/messagingService';
import { linkTo, storeFile } from './domains/files';

function start() {
  const backend = createLocalBackend();
  const token = backend.services.openSession(backend.services.patients[0]);
  const ask = (path: string, init?: RequestInit) =>
    backend.fetch(new Request(`http://localhost${path}`, { ...init, headers: { 'x-session-token': token } }));
  const codeOf = async (path: string) => (await (await ask(path)).json()).code;
  const query = async (text: string, variables = {}) =>
    (await ask('/graphql', { method: 'POST', body: JSON.stringify({ query: text, variables }) })).json();
  return { backend, ask, codeOf, query };
}

test('a patient reads no record of another one', async () => {
  const { codeOf } = start();
  for (const part of ['', '/device', '/orders', '/consent-form', '/enrolled-programs', '/patient-reward']) {
    expect([part, await codeOf(`/v1/hv/patient/1001${part}`)]).toEqual([part, 200]);
    expect([part, await codeOf(`/v1/hv/patient/1002${part}`)]).toEqual([part, 403]);
  }
});

test("the messaging service opens a patient's channels to their own key only", async () => {
  const { backend, ask } = start();
  const [maria, james] = backend.services.patients;
  const elsewhere = createLocalBackend().services.patients[0];
  const statuses = [maria, james, elsewhere].map(
    async (patient) => (await ask(`/v2/subscribe/key/notices-1001/0?auth=${authKeyOf(patient)}`)).status,
  );
  expect(await Promise.all(statuses)).toEqual([200, 403, 403]);
});

test('staff work on the documents of every service until the back end restarts', async () => {
  const { backend } = start();
  const token = backend.openStaffSession();
  const ask = async (path: string, body: object) => {
    const init = { method: 'POST', headers: { 'x-session-token': token }, body: JSON.stringify(body) };
    return (await backend.fetch(new Request(`http://localhost${path}`, init))).json();
  };
  await ask('/v1/hv/measurement', { note: 'By hand' });
  expect((await ask('/v1/hv/measurement/search', {})).data.content).toMatchObject([{ note: 'By hand' }]);
  await backend.fetch(new Request('http://localhost/local/restart', { method: 'POST' }));
  expect((await ask('/v1/hv/measurement/search', {})).data.content).toEqual([]);
});

test('requests can be refused, lost and delayed, and sessions end', async () => {
  const { backend, ask, codeOf, query } = start();
  backend.faults.add({ kind: 'refuse', path: '/orders', code: 503, times: 1 });
  expect([await codeOf('/v1/hv/patient/1001/orders'), await codeOf('/v1/hv/patient/1001/orders')]).toEqual([503, 200]);
  backend.faults.add({ kind: 'refuse', path: 'orderList', msg: 'Closed', times: 1 });
  expect(await query('{ orderList { data { id } } }')).toEqual({ errors: [{ message: 'Closed' }] });
  backend.faults.add({ kind: 'drop', path: '/patient/1001', times: 1 });
  await expect(ask('/v1/hv/patient/1001')).rejects.toThrow('Network request failed');

  backend.faults.add({ kind: 'delay', path: '/patient/1001', milliseconds: 30, times: 1 });
  const order: string[] = [];
  const slow = codeOf('/v1/hv/patient/1001').then(() => order.push('slow'));
  await codeOf('/v1/hv/patient/1001/device').then(() => order.push('quick'));
  await slow;
  expect(order).toEqual(['quick', 'slow']);

  backend.expireSessions();
  expect(await codeOf('/v1/hv/patient/1001')).toBe(401);
  expect(await query('{ orderList { data { id } } }')).toEqual({ errors: [{ message: EXPIRED }] });
});

describe('files', () => {
  const [own, foreign] = ['FOOD_LOG/1001/a/IMG_1002.jpg', 'FOOD_LOG/1002/a/rice.jpg'];

  test.each([
    ['/v1/hv/file-manager/download-url', (fileKey: string) => ({ fileKey })],
    ['/graphql', (key: string) => ({ query: `{ getSignedFileDownload(fileKey: "${key}") { link } }` })],
    ['/graphql', (key: string) => ({ query: `mutation { uploadInsurance(fileKey: ["${key}"]) { fileInfo } }` })],
    [
      '/graphql',
      (fileKey: string) => ({
        query: 'mutation ($info: Info) { createFileUpload(fileInfo: $info) { fileInfo { link } } }',
        variables: { info: { fileKey } },
      }),
    ],
  ])('a patient gets links to their own only (%#, %s)', async (path, bodyFor) => {
    const { backend, ask } = start();
    const answerFor = async (key: string) => {
      storeFile(backend.services, key, new ArrayBuffer(1), 'image/jpeg');
      return (await ask(path, { method: 'POST', body: JSON.stringify(bodyFor(key)) })).text();
    };
    expect(await answerFor(own)).toContain('signature=');
    expect(await answerFor(foreign)).not.toContain('signature=');
  });

  test.each([
    ['text/html', 'binary/octet-stream', 'attachment'],
    ['image/png, text/html', 'binary/octet-stream', 'attachment'],
    ['image/svg+xml', 'image/svg+xml', 'attachment'],
    ['image/png', 'image/png', null],
    ['application/pdf', 'application/pdf', null],
  ])('what was uploaded as %s never opens as a page', async (type, servedAs, disposition) => {
    const { backend, ask } = start();
    storeFile(backend.services, own, new ArrayBuffer(1), type);
    const { headers } = await ask(linkTo(backend.services, '', own)!);
    const told = ['content-type', 'content-disposition', 'x-content-type-options'].map((name) => headers.get(name));
    expect(told).toEqual([servedAs, disposition, 'nosniff']);
  });
});

test('every move has a name of its own, and acts on the chosen patient', async () => {
  const { ask, codeOf } = start();
  const names = (await (await ask('/local/moves')).json()).map(({ name }: { name: string }) => name);
  expect(names).toEqual([...new Set(names)]);

  const expire = (patient: string) => ask('/local/moves/expire', { method: 'POST', body: JSON.stringify({ patient }) });
  expect([(await expire('nobody')).status, (await expire('james')).status]).toEqual([404, 200]);
  expect(await codeOf('/v1/hv/patient/1001')).toBe(200);
  await expire('maria');
  expect(await codeOf('/v1/hv/patient/1001')).toBe(401);
});

test('no move breaks down, whomever it is made for', async () => {
  const { backend, ask } = start();
  const moves: { name: string }[] = await (await ask('/local/moves')).json();
  const broken: string[] = [];
  for (const { username: patient } of backend.services.patients) {
    for (const { name } of moves) {
      const answer = await ask(`/local/moves/${name}`, { method: 'POST', body: JSON.stringify({ patient }) });
      if (answer.status > 400) broken.push(`${name} for ${patient}: ${await answer.text()}`);
    }
  }
  expect(broken).toEqual([]);
});

test('no two demo patients share an id, a username, a phone or a surname', () => {
  const { patients } = start().backend.services;
  const marks = patients.flatMap(({ memberId, username, phone, lastName }) => [memberId, username, phone, lastName]);
  expect(marks).toEqual([...new Set(marks)]);
});
