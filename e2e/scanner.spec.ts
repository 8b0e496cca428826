/*
 * Tests the scanner, picture, link and dialog widgets on the fixture page, apart from the app. For
 * the scanner it draws a QR code into a video file that the browser uses as its camera, so a code
 * must be held up before the page is opened. Opening the page also wraps the browser's camera
 * call, which lets a test see whether the streams have been stopped. Results are read mostly from
 * the page's title, where the fixture reports its events.
 */
import { rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import type { Page } from '@playwright/test';
import * as QRCode from 'qrcode';
import { button, expect } from './support';
import { testWithWidgets } from './support/widgets';

/**
 * The process number keeps workers that run side by side from overwriting each other's camera
 * picture.
 */
const cameraFile = path.join(tmpdir(), `halvora-camera-${process.pid}.y4m`);

/** The browser takes this file for its camera, and opens it anew each time the camera is opened. */
const test = testWithWidgets('e2e/scanner.fixture.tsx').extend<object, { launchOptions: object }>({
  launchOptions: [
    async ({ launchOptions }, use) => {
      // Arguments that are already set are kept, and the camera is added to them. The browser
      // takes its arguments at launch, so the path stays fixed for the whole worker and just the
      // content of the file changes from test to test.
      const { args = [] } = launchOptions as { args?: string[] };
      const camera = [`--use-file-for-fake-video-capture=${cameraFile}`];
      await use({ ...launchOptions, args: [...args, ...camera] });
    },
    { scope: 'worker' },
  ],
});

/** Holds a QR code before the camera: one frame of video, in the middle of a grey picture. */
function holdCode(text: string) {
  // Each module of the code becomes a square of 8 pixels. A code of 25 modules is 200 pixels wide
  // and starts at 220 from the left and 140 from the top. More than 60 modules would not fit into
  // the height of 480.
  const [width, height, dot] = [640, 480, 8];
  const { data, size } = QRCode.create(text).modules;
  const left = (width - size * dot) / 2;
  const top = (height - size * dot) / 2;
  // Background and light modules share the brightness 190, so the grey around the code serves as
  // its quiet margin; dark modules are set to 40.
  const light = Buffer.alloc(width * height, 190);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      // Rounding down gives pixels before the code a negative column: with a left edge of 220, x =
      // 219 gives -1 and is left out, while 220 to 227 all give 0.
      const column = Math.floor((x - left) / dot);
      const row = Math.floor((y - top) / dot);
      const inside = column >= 0 && row >= 0 && column < size && row < size;
      if (inside && data[row * size + column]) light[y * width + x] = 40;
    }
  }
  // In this format the two colour planes have a quarter of the picture's size each, together half
  // a byte per pixel; 128 is neutral, so the picture stays grey. The planes must follow the
  // brightness in the file.
  const noColour = Buffer.alloc((width * height) / 2, 128);
  writeFileSync(
    cameraFile,
    Buffer.concat([Buffer.from(`YUV4MPEG2 W${width} H${height} F30:1 Ip A1:1 C420jpeg\nFRAME\n`), light, noColour]),
  );
}

/**
 * The wrapper has to be registered before the page is loaded, because an init script takes effect
 * from the next navigation on and then runs ahead of the page's own code.
 */
async function open(page: Page, address: string) {
  // Every stream that the page gets, to see whether it gives the camera back.
  await page.addInitScript(() => {
    const devices = navigator.mediaDevices;
    // The browser's function refuses to work when it is detached from its object, hence the bind.
    const ask = devices.getUserMedia.bind(devices);
    const streams: MediaStream[] = [];
    // The window gets the array itself, so streams that are added later can be seen through it
    // too.
    Object.assign(window, { streams });
    devices.getUserMedia = async (wish) => {
      const stream = await ask(wish);
      streams.push(stream);
      return stream;
    };
  });
  await page.goto(address);
}

/**
 * One flat list of the tracks of all streams so far: "live" while the camera is in use, "ended"
 * once it has been given back.
 */
const cameraStates = (page: Page) =>
  page.evaluate(() =>
    (window as unknown as { streams: MediaStream[] }).streams.flatMap((stream) =>
      stream.getTracks().map((track) => track.readyState),
    ),
  );

// One after the other in one worker, which bundles the widgets once.
test.describe.configure({ mode: 'default' });

// With force, it is no error if no test has written the file.
test.afterAll(() => rmSync(cameraFile, { force: true }));

test.describe('with a camera', () => {
  test.use({ permissions: ['camera'] });

  test('a device’s code before the camera adds the device', async ({ page }) => {
    holdCode('MAC:a1b2c3d4e5f6');
    await open(page, '/device');
    // The prefix is gone and the letters are capitals: the scanner hands on the bare device ID in
    // one spelling.
    await expect(page).toHaveTitle('added A1B2C3D4E5F6');
    // Reading a code does not end the camera by itself; it ends when the scanner is closed below.
    expect(await cameraStates(page)).toEqual(['live']);
    await page.getByText('Close').click();
    await expect.poll(() => cameraStates(page)).toEqual(['ended']);
  });

  test('a strange code is refused; typing the ID by hand releases the camera', async ({ page }) => {
    holdCode('https://somewhere.example');
    await open(page, '/device');
    await expect(page.getByText('The device ID you scanned is invalid.')).toBeVisible();
    // The code stays before the camera, so the pop-up comes back every two seconds.
    await expect(async () => {
      // The pop-up can return between the two taps and cover the second one. Its short limit makes
      // the attempt fail quickly, and the pair starts over.
      await page.getByText('Try again').click({ timeout: 3000 });
      await page.getByText('Having trouble scanning?').click({ timeout: 500 });
    }).toPass();
    await expect.poll(() => cameraStates(page)).toEqual(['ended']);
    // An ID typed with dashes and small letters must come out in the same form as a scanned one.
    await page.getByPlaceholder('Tap to enter Device ID').fill('00-1a-2b-3c-4d-5e');
    await page.getByRole('button', { name: 'Add Device' }).click();
    await expect(page).toHaveTitle('added 001A2B3C4D5E');
  });

  test('the plain scanner hands on whatever it reads', async ({ page }) => {
    holdCode('any text at all');
    await open(page, '/plain');
    await expect(page).toHaveTitle('read any text at all');
  });
});

test('a picture is fetched once and then shown from its copy, also after a restart', async ({ page }) => {
  // The first fetch fails and the second succeeds, so the picture appears only if the widget tries
  // again by itself.
  const answers = [404, 200];
  await page.route('https://files.example/**', (route) =>
    route.fulfill({
      // The browser's own picture, which stands in for a copy that failed, never loads here.
      status: route.request().resourceType() === 'fetch' ? answers.shift() : 404,
      headers: { 'access-control-allow-origin': '*', 'content-type': 'image/svg+xml' },
      body: '<svg xmlns="http://www.w3.org/2000/svg" width="800" height="400"><rect width="800" height="400" fill="red"/></svg>',
    }),
  );
  // Both rounds ask for the same file, with a different signature in the query, and the second one
  // loads the page afresh.
  for (const signature of [1, 2]) {
    const picture = `https://files.example/a/meal.svg?signature=${signature}`;
    await open(page, `/picture?uri=${encodeURIComponent(picture)}`);
    await expect(page).toHaveTitle(/^copied blob:/);
    await expect.poll(() => page.evaluate(() => document.images[0]?.naturalWidth)).toBe(800);
    // The file is 800 wide but is displayed at 200, so the size on the page must come from the
    // layout and not from the picture.
    await expect.poll(async () => (await page.locator('img').boundingBox())?.width).toBe(200);
    expect(answers).toEqual([]);
  }
});

test('a link opens outside the app', async ({ page, context }) => {
  // The route is set on the context because the link opens a new tab, which a route on the first
  // page would not cover.
  await context.route('https://articles.example/**', (route) => route.fulfill({ body: 'An article' }));
  await open(page, '/links');
  const opened = context.waitForEvent('page');
  await page.getByRole('link', { name: 'https://articles.example/salt' }).click();
  await expect(await opened).toHaveURL('https://articles.example/salt');
});

test('what is shown last lies on top and takes the back key; the focus returns to what has opened it', async ({
  page,
}) => {
  await open(page, '/dialogs');
  await page.getByText('Open the list').click();
  await page.getByText('Open the picture').click();
  await page.getByText('Ask about the picture').click();
  const question = page.getByRole('alertdialog');
  await expect(question).toHaveAccessibleName('First question');
  // Escape must leave the question unanswered. Had it closed the first one, the OK below would
  // have answered the second, and the expected name would be missing.
  await page.keyboard.press('Escape');
  await question.getByRole('button', { name: 'OK' }).click();
  await expect(question).toHaveAccessibleName('Second question');
  await question.getByRole('button', { name: 'OK' }).click();
  await expect(question).toBeHidden();
  await expect(button(page, 'Ask about the picture')).toBeFocused();

  // With the questions gone, the key reaches the topmost modal: the picture closes, while the list
  // beneath stays open and gets the focus back.
  await page.keyboard.press('Escape');
  await expect(page.getByText('Ask about the picture')).toBeHidden();
  await expect(button(page, 'Open the picture')).toBeFocused();

  // The focused link opens the picture again, which also proves that the focus is real and usable.
  await page.keyboard.press('Enter');
  await button(page, 'Close the list').click();
  await expect(page.getByText('Open the picture')).toBeHidden();
  await page.keyboard.press('Escape');
  await expect(page.getByText('Ask about the picture')).toBeHidden();
  // The link that opened the picture has vanished with the list, so the focus has to fall back to
  // the one that opened the list.
  await expect(button(page, 'Open the list')).toBeFocused();
});
