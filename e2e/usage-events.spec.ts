import type { ReceivedUsage } from '../local-backend/domains/analytics';
import { expect, signIn, test } from './support';

test('usage events reach the local back end and no other host, under the patient and without her token', async ({
  page,
  backend,
}) => {
  const hosts = new Set<string>();
  let token = '';
  page.on('request', (request) => {
    if (request.url().startsWith('http')) hosts.add(new URL(request.url()).origin);
    token = request.headers()['x-session-token'] || token;
  });
  const received = async (): Promise<ReceivedUsage> => (await page.request.get('/local/analytics')).json();

  await signIn(page);
  await expect
    .poll(async () => Object.values((await received()).people))
    .toContainEqual(expect.objectContaining({ $first_name: 'Maria' }));

  const [patient] = Object.keys((await received()).people);
  const senders = async () =>
    (await received()).events.flatMap(({ event, properties }) =>
      event.startsWith('$') ? [] : [properties.distinct_id],
    );
  await expect.poll(async () => (await senders()).at(-1)).toBe(patient);
  expect((await senders())[0]).not.toBe(patient);
  expect(token).not.toBe('');
  expect(JSON.stringify(await received())).not.toContain(token);
  expect([...hosts]).toEqual([backend.url]);
});
