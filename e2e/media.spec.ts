import { once } from 'node:events';
import { readFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Page } from '@playwright/test';
import { PAGE_BRIDGE } from '../local-backend/pageBridge';
import { textPdf } from '../local-backend/pdf';
import { expect, shoot } from './support';
import { testWithWidgets } from './support/widgets';

const test = testWithWidgets('e2e/media.fixture.tsx');

// One after the other in one worker, which bundles the widgets once.
test.describe.configure({ mode: 'default' });

const open = (page: Page, query: Record<string, string>) => page.goto(`/?${new URLSearchParams(query)}`);
const told = (page: Page) => expect.poll(() => page.evaluate(() => media.told));
const press = (page: Page, name: string) => page.getByRole('button', { name }).click();

async function photoTold(page: Page) {
  await told(page).toHaveLength(1);
  const [path, ...size] = await page.evaluate(() => media.told[0].split(' '));
  return { path, size: size.map(Number) };
}

test('a photo is still there after a restart: it shows, zooms, goes up and is shared with its own bytes', async ({
  page,
  context,
}) => {
  await context.grantPermissions(['camera']);
  await open(page, { page: 'camera', subject: 'meal' });
  await shoot(page);
  const { path, size } = await photoTold(page);
  expect(size).toEqual([600, 600]);

  await open(page, { page: 'picture', source: path });
  await expect.poll(() => page.evaluate(() => document.images[0]?.naturalWidth)).toBe(600);
  const box = () => expect.poll(() => page.locator('img').boundingBox());
  await page.getByRole('img', { name: 'Meal' }).dblclick();
  await box().toMatchObject({ x: -195, width: 780 });
  await page.getByRole('img', { name: 'Meal' }).hover();
  await page.mouse.down();
  await page.mouse.move(385, 422, { steps: 3 });
  await page.mouse.up();
  await box().toMatchObject({ x: -5 });
  await press(page, 'Zoom out');
  await box().toMatchObject({ x: 0, width: 390 });

  const download = page.waitForEvent('download');
  await page.evaluate((path) => media.shareFile({ path, type: 'image/jpeg', fileName: 'Lunch.jpg' }), path);
  expect((await download).suggestedFilename()).toBe('Lunch.jpg');
  const bytes = readFileSync(await (await download).path());
  expect([...bytes.subarray(0, 2)]).toEqual([0xff, 0xd8]);

  // Chromium doesn't tell a test the files of a form, so a server has to receive it.
  const server = createServer(async (request, reply) => {
    const arrived = Buffer.concat(await request.toArray()).includes(bytes);
    reply.writeHead(request.method === 'OPTIONS' || arrived ? 204 : 400, { 'access-control-allow-origin': '*' }).end();
  }).listen(0, '127.0.0.1');
  await once(server, 'listening');
  const form = { url: `http://127.0.0.1:${(server.address() as AddressInfo).port}`, fields: {}, path };
  const outcome = await page.evaluate(
    (form) =>
      media.uploadForm({ ...form, mimeType: 'image/jpeg', onProgress() {}, signal: new AbortController().signal }),
    form,
  );
  server.close();
  expect(outcome).toMatchObject({ status: 204 });

  expect(await page.evaluate(() => media.files.listCacheFiles())).toEqual([]);
  expect(await page.evaluate(() => media.files.listFiles('app-file://kept'))).toEqual([{ path, size: bytes.length }]);
  await page.evaluate(() => media.files.deleteFile('app-file://kept/Camera'));
  await page.reload();
  await expect(page.getByText('Loading failed, tap to refresh')).toBeVisible();
});

/** The light at both edges, halfway up, of a picture that is 200 wide. */
const edgesOf = (page: Page, path: string) =>
  page.evaluate(async (path) => {
    const picture = new Image();
    picture.src = `data:image/jpeg;base64,${await media.files.readAsBase64(path)}`;
    await picture.decode();
    const context = new OffscreenCanvas(picture.width, picture.height).getContext('2d')!;
    context.drawImage(picture, 0, 0);
    return [5, 195].map((x) => Math.round(context.getImageData(x, 160, 1, 1).data[0] / 255));
  }, path);

test('a refused camera says so, and a wide card from the album is turned upright', async ({ page, context }) => {
  await context.grantPermissions([]);
  await open(page, { page: 'camera', subject: 'insuranceCard' });
  await expect(page.getByRole('alert')).toContainText('isn’t allowed to use the camera');
  const chooser = page.waitForEvent('filechooser');
  await press(page, 'Photo from Album');
  const whiteAbove = await page.evaluate(() => {
    const card = Object.assign(document.createElement('canvas'), { width: 320, height: 200 });
    const context = card.getContext('2d')!;
    context.fillRect(0, 0, 320, 200);
    context.fillStyle = 'white';
    context.fillRect(0, 0, 320, 100);
    return card.toDataURL().split(',')[1];
  });
  const buffer = Buffer.from(whiteAbove, 'base64');
  await (await chooser).setFiles({ name: 'card.png', mimeType: 'image/png', buffer });
  const { path, size } = await photoTold(page);
  expect(size).toEqual([200, 320]);
  // The list of cards turns it back to the left.
  expect(await edgesOf(page, path)).toEqual([0, 1]);
});

test('a document is drawn and zoomed; a broken one is fetched anew, a whole one never again', async ({ page }) => {
  const answers = [
    Buffer.from('<html>Sign in to the hotel’s network</html>'),
    Buffer.from(textPdf(['Walk every day'])),
  ];
  await page.route('https://files.example/**', (route) =>
    route.fulfill({ body: answers.shift(), headers: { 'access-control-allow-origin': '*' } }),
  );
  await open(page, { page: 'pdf', source: 'https://files.example/plan.pdf' });
  await press(page, 'Loading failed, tap to refresh');
  await told(page).toEqual(['failed', 'loaded']);

  await page.reload();
  await expect(page.getByRole('document').getByText('Walk every day')).toBeAttached();
  // Without the blank paper beside the text.
  const place = () => page.locator('canvas').evaluate((sheet) => sheet.getBoundingClientRect().toJSON());
  await expect.poll(place).toMatchObject({ x: expect.closeTo(-44, 0), width: 546 });
  await press(page, 'Zoom out');
  await expect.poll(place).toMatchObject({ x: 0, width: 390 });
  await press(page, 'Zoom in');
  await page.waitForFunction(() => {
    const sheet = document.querySelector('canvas')!;
    if (sheet.width !== 780 * devicePixelRatio) return false;
    const { data } = sheet.getContext('2d')!.getImageData(0, 0, sheet.width, sheet.height / 4);
    return data.some((light, at) => at % 4 === 0 && light < 100 && data[at + 3] === 255);
  });
});

test('a document of small print opens large enough to be read, at the beginning of its lines', async ({ page }) => {
  const small = Buffer.from(textPdf(['Walk every day after lunch. '.repeat(6)])).toString();
  await page.route('https://files.example/**', (route) =>
    route.fulfill({ body: small.replace('/F1 12 Tf', '/F1  6 Tf'), headers: { 'access-control-allow-origin': '*' } }),
  );
  await open(page, { page: 'pdf', source: 'https://files.example/small.pdf' });
  const sheet = () => page.locator('canvas').evaluate((canvas) => canvas.getBoundingClientRect().toJSON());
  // Six points on a page of 595 are twelve pixels, and the lines begin sixty points from its edge.
  await expect.poll(sheet).toMatchObject({ width: 1190, x: expect.closeTo(0.02 * 1190 - 120, 0) });
  await press(page, 'Zoom out');
  await expect.poll(sheet).toMatchObject({ width: 780 });
});

test('a video plays from where it is set to its end; a missing one fails', async ({ page, backend }) => {
  await open(page, { page: 'video', source: `${backend.url}/pictures/plate-method.mp4` });
  await told(page).toEqual(['loaded 30']);
  await press(page, 'Near the end');
  await press(page, 'Play');
  await told(page).toEqual(expect.arrayContaining([expect.stringMatching(/^at (29|30)$/), 'ended']));
  await told(page).not.toContain('at 1');

  await open(page, { page: 'video', source: `${backend.url}/pictures/none.mp4` });
  await told(page).toEqual(['failed']);
});

for (const [whose, originOf] of [
  ['another site', () => 'https://site.example'],
  ['the app’s own origin', (own: string) => own],
] as const) {
  test(`a page of ${whose} asks before it leaves, is the only one heard, and can’t reach the app`, async ({
    page,
    backend,
  }) => {
    const origin = originOf(backend.url);
    const body = `${PAGE_BRIDGE}<a href="second">On</a>
      <form action="callback"><button name="code" value="7">Allow</button></form>
      <script>
        const reach = () => { try { return parent.document.title + 'inside'; } catch { return 'outside'; } };
        addEventListener('message', ({ data }) => ReactNativeWebView.postMessage(data + ' ' + reach()));
      </script>`;
    await page.route(`${origin}/site/*`, (route) => route.fulfill({ contentType: 'text/html', body }));
    await open(page, { page: 'web', source: `${origin}/site/first` });
    const events: string[] = [];
    const comes = (event: string) => told(page).toEqual(events.push(event) && events);
    const frame = page.frameLocator('iframe');

    await comes('loaded /site/first false');
    await page.evaluate(() => postMessage('forged', '*'));
    await press(page, 'Post');
    await comes('message larger outside');
    await frame.getByText('On').click();
    await comes('loaded /site/second true');
    await frame.getByText('Allow').click();
    await comes(`refused ${origin}/site/callback?code=7`);
    await press(page, 'Back');
    await comes('loaded /site/first false');
  });
}

test('slides turn by mouse and by keys, round and round, and a drag presses nothing', async ({ page }) => {
  await open(page, { page: 'slides' });
  const slide = (name: string) => page.getByRole('button', { name });
  await expect(slide('One')).toBeInViewport({ ratio: 1 });
  await page.mouse.move(300, 30);
  await page.mouse.down();
  await page.mouse.move(200, 30, { steps: 4 });
  await page.mouse.up();
  await told(page).toEqual(['swipe left 0', 'rest 1']);

  await page.getByRole('group', { name: 'Slides' }).focus();
  for (const [index, name] of [
    [2, 'Three'],
    [0, 'One'],
  ] as const) {
    await page.keyboard.press('ArrowRight');
    await told(page).toContain(`rest ${index}`);
    await expect(slide(name)).toBeInViewport({ ratio: 1 });
  }
  await slide('One').click();
  await told(page).toEqual(['swipe left 0', 'rest 1', 'rest 2', 'rest 0', 'pressed One']);
});
