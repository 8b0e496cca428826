import { once } from 'node:events';
import { createServer, get } from 'node:http';
import type { AddressInfo } from 'node:net';
import { WebSocket } from 'ws';
import { createLocalBackend } from '../local-backend/app';
import type { Socket } from '../local-backend/domain';
import { linkTo, storeFile } from '../local-backend/domains/files';
import { listen } from '../local-backend/listen';
import { expect, test, withoutHints } from './support';

const statusOf = (url: string, headers: Record<string, string>) =>
  new Promise((resolve) => get(`${url}/local/messages`, { headers }, (answer) => resolve(answer.resume().statusCode)));

for (const { openAs, address, forThePhone } of [
  { openAs: undefined, address: '127.0.0.1', forThePhone: 403 },
  { openAs: '192.168.1.20', address: '0.0.0.0', forThePhone: 200 },
]) {
  test(`opened for ${openAs ?? 'no phone'}, the back end answers no foreign name or page`, async () => {
    const { url, bound, close } = await listen(createLocalBackend(), { openAs });
    const callers: [Record<string, string>, number][] = [
      [{}, 200],
      [{ origin: 'http://localhost:8081' }, 200],
      [{ host: '192.168.1.20:4200' }, forThePhone],
      [{ host: 'rebound.example' }, 403],
      [{ origin: 'https://localhost.example' }, 403],
      [{ origin: 'null' }, 403],
    ];
    const answers = await Promise.all(callers.map(async ([headers]) => [headers, await statusOf(url, headers)]));
    close();
    expect(answers).toEqual(callers);
    expect(bound.address).toBe(address);
  });
}

test('a WebSocket reaches whoever takes it, but not from a foreign page', async () => {
  const echo = (socket: Socket) => socket.onMessage((text) => socket.send(`heard ${text}`));
  const { url, close } = await listen({ ...createLocalBackend(), socketTaker: async () => echo });
  const socket = new WebSocket(url);
  await once(socket, 'open');
  socket.send('this');
  expect(String(await once(socket, 'message'))).toContain('heard this');
  await expect(once(new WebSocket(url, { origin: 'https://foreign.example' }), 'open')).rejects.toThrow('403');
  close();
});

test("the page reader reads the clinic's pages for a patient, and nothing else on this machine", async ({
  backend,
  request,
}) => {
  const asked: unknown[] = [];
  const neighbour = createServer(({ url }, answer) => answer.end(String(asked.push(url))));
  await once(neighbour.listen(0), 'listening');
  const { port } = neighbour.address() as AddressInfo;
  const read = async (url: string, token = backend.services.openSession(backend.patient('maria'))) =>
    (await request.get('/page-reader', { params: { url }, headers: { 'x-session-token': token } })).text();

  const fluShots = `${backend.url}/pages/clinic/flu-shots.html`;
  expect(await read(fluShots)).toContain('Flu shots');
  expect(await read(fluShots, '')).not.toContain('Flu shots');
  const hosts = ['localhost', '127.0.0.1', '2130706433', '0.0.0.0', '[::1]', '[::ffff:127.0.0.1]'];
  for (const url of [
    `${backend.url}/pages/../local/messages`,
    ...hosts.map((host) => `http://${host}:${port}/pages/`),
  ]) {
    expect([url, await read(url)]).toEqual([url, 'The page was not reached']);
  }
  neighbour.close();
  expect(asked).toEqual([]);
});

test('an uploaded page is saved, not shown', async ({ page, backend }) => {
  const key = 'FILE_UPLOAD/1001/a/page.html';
  storeFile(backend.services, key, new TextEncoder().encode('<title>Shown</title>').buffer, 'text/html');
  await expect(page.goto(linkTo(backend.services, backend.url, key)!)).rejects.toThrow('Download is starting');
});

test('the page around the phone fits a small window, and steers the app and the back end', async ({ page }) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await withoutHints(page);
  await page.goto('/phone');
  const app = page.frameLocator('iframe');
  await expect(page.locator('iframe')).toBeInViewport({ ratio: 0.99 });
  const james = page.getByRole('radio', { name: /James Carter · james · \(555\) 010-0002/ });
  await expect(james).not.toBeChecked();
  expect(await page.evaluate(() => document.documentElement.scrollHeight)).toBe(800);

  await test.step('James signs in with the code that the page shows', async () => {
    await app.getByTestId('ID_WT_LOGIN').click();
    await app.getByLabel('Mobile Number').fill('5550100002');
    await app.getByRole('checkbox').click();
    await app.getByRole('button', { name: 'Sign in', exact: true }).click();
    await app.getByRole('button', { name: 'OK' }).click();
    await expect(app.getByText('From Messages')).toBeVisible();
    await app.getByRole('button', { name: 'OK' }).click();
    const code = await page.getByRole('log').locator('code').innerText();
    await app.locator('input[autocomplete="one-time-code"]').fill(code);
    await expect(app.getByTestId('ID_HOME')).toBeVisible();
    await expect(james).toBeChecked();
  });

  await test.step('the scene is chosen in the page, or in its console', async () => {
    expect(await page.evaluate(() => halvora?.scenes)).toContain('lost link');
    await page.getByRole('combobox', { name: /^Scene/ }).selectOption('Bluetooth off');
    await app.getByTestId('ID_PLUS').click();
    await app.getByTestId('ID_PLUS_BP').click();
    await expect(app.getByText('Bluetooth not turned on yet. Please turn it on.')).toBeVisible();
  });

  await test.step('a move acts on the chosen patient', async () => {
    await page.getByText('Network and sessions').click();
    await page.getByRole('button', { name: 'End the session' }).click();
    await expect(page.getByRole('status')).toHaveText('End the session: Done');
    await page.reload();
    await expect(app.getByRole('alertdialog', { name: 'Session Expired' })).toBeVisible();
  });

  await test.step('the choice of the older back end lasts until everything starts over', async () => {
    const older = page.getByRole('checkbox', { name: /older back end/ });
    await older.check();
    await page.reload();
    await expect(older).toBeChecked();
    await page.getByRole('button', { name: 'Start over' }).click();
    await expect(older).not.toBeChecked();
    await expect(app.getByTestId('ID_WT_LOGIN')).toBeVisible();
    await expect(page.getByRole('log')).toHaveText('Text messages show here as they are sent.');
  });
});
