/*
 * Drives the library routes through whole requests, without a network, as a patient, a second
 * patient or staff. `ask` sends a request under a session's token and gives back the parsed body,
 * whose `code` stands for the outcome. Two tests run once for each standard service in the tables,
 * so a service added there is covered without a new test. The others pin down search filters,
 * refusals, ownership, the removal of secrets and the fit with the real client.
 */
import { BackendClient } from '../../src/backend/BackendClient';
import type { Operations } from '../../src/backend/core/operation';
import { serviceTables } from '../../src/backend/serviceTables';
import { libraryRoutes } from './routes';

const SESSIONS: Record<string, { memberId: string; staff: boolean }> = {
  patient: { memberId: 'm1', staff: false },
  other: { memberId: 'm2', staff: false },
  staff: { memberId: 's1', staff: true },
};

let routes: ReturnType<typeof libraryRoutes>;
// The routes own their collections, so building them anew empties every service between tests. A
// token that isn't listed gives no session.
beforeEach(() => {
  routes = libraryRoutes({ sessionOf: ({ headers }) => SESSIONS[headers.get('x-session-token') ?? ''] ?? null });
});

async function ask(verb: string, path: string, body?: unknown, session = 'staff') {
  const headers = { 'x-session-token': session };
  // Without a body `JSON.stringify` gives undefined, so nothing is sent. That matters for GET,
  // which may not carry one.
  const answer = await routes.request(path, { method: verb, headers, body: JSON.stringify(body) });
  return answer.json();
}

/**
 * Pairs, because `test.each` spreads them into arguments and puts the name into the title.
 */
const standardServices = Object.values(serviceTables)
  .filter(({ isStandard }) => isStandard)
  .map((service) => [service.name, service] as const);

test.each(standardServices)('%s keeps documents', async (_, { basePath, operations }) => {
  const run = (name: string, id: string, body?: object) => {
    const { verb, path } = (operations as Operations)[name];
    return ask(verb, basePath + path.replace(/\{\w+\}/, id), body, 'staff');
  };
  // This one must survive the search and the deletion below. It goes in first because a request
  // that names no id reaches the document inserted last.
  await run('insert', '', { id: 'other', name: 'other' });
  const { data: inserted } = await run('insert', '', { name: 'first' });
  expect((await run('update', inserted.id, { name: 'second' })).data).toMatchObject({
    id: inserted.id,
    name: 'second',
  });
  expect((await run('get', inserted.id)).data.name).toBe('second');
  expect((await run('search', '', { filter: { name: 'second' } })).data).toMatchObject({ totalSize: 1, totalPage: 1 });
  expect((await run('delete', inserted.id)).code).toBe(200);
  expect((await run('search', '', {})).data.content).toMatchObject([{ id: 'other' }]);
});

test('searches by the conditions that filter records describe', async () => {
  const visits = [
    { id: 'a', type: 'INIT', startTime: '2026-03-04', tags: ['x', 'y'], summary: 'First visit' },
    { id: 'b', type: 'TECH', startTime: '2026-04-01', tags: ['x'], deleted: true },
  ];
  for (const visit of visits) await ask('POST', '/v1/hv/visits', visit);
  // Joins the ids in the order of insertion, so 'ab' means that both visits were found.
  const found = async (filter: object) =>
    (await ask('POST', '/v1/hv/visits/search', { filter })).data.content.map(({ id }: { id: string }) => id).join('');
  expect(await found({ typeIn: { in: ['TECH', 'MNT'] } })).toBe('b');
  expect(await found({ typeIn: { nin: ['TECH'] } })).toBe('a');
  // `gt` leaves out its own date and `lte` takes it in. ISO dates compare correctly as text.
  expect(await found({ startTimeRange: { gt: '2026-03-04', lte: '2026-04-01' } })).toBe('b');
  // Visit a has no `deleted` at all, which also counts as not true. A condition of null is
  // skipped.
  expect(await found({ deletedNe: { value: true }, idIn: null })).toBe('a');
  expect(await found({ tagsContain: { containsAll: ['x', 'y'] } })).toBe('a');
  expect(await found({ summaryNear: 'first' })).toBe('a');
  // For a member that is a list, one common value is enough, whereas `tagsContain` wants them all.
  expect(await found({ tagsIn: { in: ['x'] } })).toBe('ab');
});

test('refuses whom it must, and what it does not know', async () => {
  const codeOf = async (...request: Parameters<typeof ask>) => (await ask(...request)).code;
  expect(await codeOf('POST', '/v1/hv/tasks', {}, 'nobody')).toBe(401);
  // The right to call is settled before the 501, so a patient doesn't learn whether an operation
  // exists here.
  expect(await codeOf('GET', '/v1/hv/internal/clear-cache', undefined, 'patient')).toBe(403);
  expect(await codeOf('GET', '/v1/hv/internal/clear-cache', undefined, 'staff')).toBe(501);
  expect(await codeOf('GET', '/v1/hv/tasks/none')).toBe(404);
  expect(await codeOf('POST', '/v1/hv/tasks', ['no document'])).toBe(400);
  // The array's items are awaited in turn, so the second insert meets the first. The number 1 is
  // kept as the id "1".
  expect([await codeOf('POST', '/v1/hv/tasks', { id: 1 }), await codeOf('POST', '/v1/hv/tasks', { id: 1 })]).toEqual([
    200, 409,
  ]);
});

test('keeps the records of one patient from another, and from none of the staff', async () => {
  for (const id of ['m1', 'm2']) await ask('POST', '/v1/hv/patient', { id }, 'staff');
  // Each pair holds the code for m1, then for m2; the patient's session belongs to m1.
  const codes = (session: string, verb: string, path: string) =>
    Promise.all(['m1', 'm2'].map(async (id) => (await ask(verb, path + id, undefined, session)).code));
  expect(await codes('patient', 'GET', '/v1/hv/patient/')).toEqual([200, 403]);
  expect(await codes('patient', 'PUT', '/v1/hv/patient/')).toEqual([200, 403]);
  // No rule opens tickets to patients, so even their own id is refused.
  expect(await codes('patient', 'GET', '/v1/hv/ticket/patient/')).toEqual([403, 403]);
  expect(await codes('staff', 'GET', '/v1/hv/patient/')).toEqual([200, 200]);
  expect(await codes('patient', 'DELETE', '/v1/hv/patient/')).toEqual([403, 403]);
});

test.each(standardServices)('%s lets no patient find, change or remove what is another’s', async (name, service) => {
  const run = (operation: string, session: string, body?: object) => {
    const { verb, path } = (service.operations as Operations)[operation];
    return ask(verb, service.basePath + path.replace(/\{\w+\}/, 'm2'), body, session);
  };
  // Both ids are m2 because a patient record is owned through its `id` and other records through
  // `memberId`.
  const { data: document } = await run('insert', 'staff', { id: 'm2', memberId: 'm2', note: 'private' });
  // Claiming the record in the body doesn't help: the stored document is checked as well as the
  // changed one.
  expect((await run('update', 'patient', { id: 'm2', memberId: 'm1' })).code).toBe(403);
  expect((await run('delete', 'patient')).code).toBe(403);
  expect((await run('insert', 'patient', { memberId: 'm2' })).code).toBe(403);
  // Equality with the inserted document, `updatedAt` included, shows that none of the refused
  // calls left a trace.
  expect((await run('search', 'staff', {})).data.content).toEqual([document]);

  // A refusal and a page with the record filtered out are both fine, so only the note's text is
  // looked for.
  const read = JSON.stringify([await run('get', 'patient'), await run('search', 'patient', {})]);
  // Shared content is the exception. This pattern must keep step with the rule in `access.ts` that
  // names no owner.
  expect(read.includes('private')).toBe(/^(appBanner|appVersionConfig|article|handout|insuranceProvider)/i.test(name));
});

test('patients keep their own logs, and only read what the care team writes about them', async () => {
  const { data: log } = await ask('POST', '/v1/hv/symptom-logs', { note: 'Dizzy' }, 'patient');
  const change = async (body: object) => (await ask('PUT', `/v1/hv/symptom-logs/${log.id}`, body, 'patient')).code;
  // The second change would hand the log to another patient. The check of the merged document
  // stops it before anything is stored, so 'Better' remains.
  expect([await change({ note: 'Better' }), await change({ memberId: 'm2' })]).toEqual([200, 403]);
  const found = async (session: string) => (await ask('POST', '/v1/hv/symptom-logs/search', {}, session)).data;
  // The patient sent no `memberId`; the insert took it from the session.
  expect(await found('patient')).toMatchObject({ totalSize: 1, content: [{ note: 'Better', memberId: 'm1' }] });
  // A search isn't refused, it just leaves out what belongs to others.
  expect(await found('other')).toMatchObject({ totalSize: 0 });

  await ask('POST', '/v1/hv/care-note', { id: 'n', memberId: 'm1' });
  expect((await ask('GET', '/v1/hv/care-note/n', undefined, 'patient')).code).toBe(200);
  expect((await ask('DELETE', '/v1/hv/care-note/n', undefined, 'patient')).code).toBe(403);
});

test('never gives away what proves who somebody is', async () => {
  const employee = { name: 'Ann', password: 'p', auth: [{ hash: 'h', salt: 's', active: true }] };
  const { data } = await ask('POST', '/v1/hv/employees', employee);
  // Secrets are dropped at any depth, here inside a list, while their neighbour `active` stays.
  expect((await ask('GET', `/v1/hv/employees/${data.id}`)).data.auth).toEqual([{ active: true }]);
  expect(data).not.toHaveProperty('password');
});

test('answers the client library', async () => {
  // The client calls the global `fetch`, so its requests land in these routes. The replacement
  // stays for tests that run later in this file.
  globalThis.fetch = (async (url: string, init: RequestInit) => routes.request(url, init)) as typeof fetch;
  const { memoService, createMemoGetObject } = BackendClient;
  const headers = { 'x-session-token': 'staff' };
  const inserted = await memoService.insert({ headers, params: { request: { note: 'Call back' } } });
  const id = BackendClient.createMemoInsertObject(inserted.data).data?.id ?? '';
  const { data } = createMemoGetObject((await memoService.get({ headers, params: { id } })).data);
  expect(data?.note).toBe('Call back');
  // The timestamp travels as ISO text, and the client's object has to turn it back into a valid
  // date.
  expect(data?.createdAt?.isValid()).toBe(true);
});
