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

  const { events, people } = await received();
  const [patient] = Object.keys(people);
  const senders = events.filter(({ event }) => !event.startsWith('$')).map(({ properties }) => properties.distinct_id);
  expect(senders[0]).not.toBe(patient);
  expect(senders.at(-1)).toBe(patient);
  expect(token).not.toBe('');
  expect(JSON.stringify({ events, people })).not.toContain(token);
  expect([...hosts]).toEqual([backend.url]);
});
