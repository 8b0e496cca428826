import type { Page, Route } from '@playwright/test';
import { noticeChannelsOf } from '../local-backend/domains/chat';
import { classesOf } from '../local-backend/domains/chat/classes';
import { conversationOf, post, postAs } from '../local-backend/domains/chat/conversation';
import { messagingOf } from '../local-backend/domains/chat/messagingService';
import { connectionsOf } from '../local-backend/domains/chat/socketService';
import { storedFile } from '../local-backend/domains/files';
import { DIETITIAN } from '../local-backend/staff';
import {
  type Backend,
  button,
  expect,
  goOffline,
  heading,
  pickFromAlbum,
  signIn,
  signInNext,
  signOut,
  test,
} from './support';

const card = (page: Page) => page.getByRole('button').filter({ hasText: 'Chat with us' });
const list = (page: Page) => page.getByRole('log');
const field = (page: Page) => page.getByRole('textbox', { name: 'Your message' });
const bubble = (page: Page, text: string | RegExp) => page.getByTestId('chat-message').filter({ hasText: text });

async function openChat(page: Page, username?: string) {
  await signIn(page, { username });
  await card(page).click();
  await expect(field(page)).toBeVisible();
}

async function write(page: Page, text: string) {
  await field(page).fill(text);
  await button(page, 'SEND').click();
}

/** What the patient's conversation has at the back end, without the markers. */
const received = (backend: Backend, username: string) =>
  conversationOf(backend.patient(username))
    .items.map(({ payload }) => payload)
    .filter(({ type }) => type !== 'ACK');

/** Scrolls towards older messages until the text is drawn. */
const scrollBackTo = (page: Page, text: string | RegExp) =>
  expect(async () => {
    await list(page).evaluate((element) => element.scrollBy(0, 1500));
    await expect(bubble(page, text).first()).toBeAttached({ timeout: 200 });
  }).toPass({ intervals: [0], timeout: 90_000 });

test('the socket delivers through repeats, losses and endings, then hands over to the messaging service', async ({
  page,
  backend,
}) => {
  await page.clock.install();
  const james = backend.patient('james');
  const socket = () => [...connectionsOf(james)].at(-1);
  const say = async (text: string) => {
    await backend.move('chat-message', { patient: 'james', text });
    await expect(bubble(page, text)).toHaveCount(1);
  };
  const trouble = (name: string) => backend.move(`socket-${name}`, { patient: 'james' });
  let polls = 0;
  page.on('request', (request) => (polls += Number(request.url().includes('/v2/subscribe'))));
  await openChat(page, 'james');
  await expect(page.getByText('Send a message to your care team to start the conversation')).toBeVisible();
  await expect.poll(socket).toBeDefined();
  await page.evaluate(() => simulatedPush?.register('push-token'));

  await say('One');
  await trouble('repeat');
  await trouble('skip');
  await say('Two');

  const first = socket();
  await page.clock.fastForward(4000);
  await trouble('terminate');
  await expect.poll(() => socket() !== undefined && socket() !== first).toBe(true);
  await say('Three');

  await trouble('silence');
  await backend.move('chat-message', { patient: 'james', text: 'Four' });
  await page.clock.fastForward(66_000);
  await expect(bubble(page, 'Four')).toHaveCount(1);
  expect(polls).toBe(0);

  await trouble('refuse');
  await expect.poll(() => messagingOf(james).waiting).toBe(1);
  await expect.poll(() => messagingOf(james).pushDevices.get('push-token')).toEqual(['notices-1002']);
  await say('Five');
  await write(page, 'Six');
  await expect(page.getByText('Sending...')).toBeHidden();
  await expect(page.getByTestId('chat-message')).toHaveText([/Six/, /Five/, /Four/, /Three/, /Two/, /One/]);
  expect(connectionsOf(james).size).toBe(0);

  await button(page, 'Go back').click();
  await signOut(page);
  await expect.poll(() => [messagingOf(james).waiting, messagingOf(james).pushDevices.size]).toEqual([0, 0]);
});

test('without a socket and without channels the start-ups pause, and end', async ({ page, backend }) => {
  await page.clock.install();
  noticeChannelsOf(backend.patient('james')).length = 0;
  backend.faults.add({ kind: 'refuse', path: 'connection/auth' });
  let [startUps, failures] = [0, 0];
  page.on('request', (request) => (startUps += Number(request.url().includes('notificationChannelGroup'))));
  page.on('console', (line) => (failures += Number(line.text() === 'chat socket ended Auth failed')));
  await signIn(page, { username: 'james' });
  // The clock runs: the first two pauses may pass by themselves.
  for (const tries of [1, 2, 3, 4, 5]) {
    await expect.poll(() => failures).toBeGreaterThanOrEqual(tries);
    if (tries > 1 && startUps === tries) await page.clock.fastForward(61_000);
  }
  await card(page).click();
  await write(page, 'Still there');
  await expect.poll(() => received(backend, 'james')).toHaveLength(1);
  expect(startUps).toBe(5);
});

test('two messages and a photo written off line outlive the app and arrive once, in order', async ({
  page,
  context,
  backend,
}) => {
  await openChat(page, 'james');
  await button(page, 'Share').click();
  await button(page, 'Photo').click();
  await pickFromAlbum(page, 'salad');
  await expect(page.getByRole('img', { name: 'Photo' })).toBeVisible();
  await goOffline(page);
  await button(page, 'Submit').click();
  await expect(page.getByText('Offline')).toBeVisible();
  await write(page, 'First');
  await write(page, 'Second');
  await expect(page.getByText('Sending...')).toHaveCount(2);
  await expect.poll(() => page.evaluate(() => localStorage.getItem('halvora:chat'))).toContain('Second');

  await page.goto('about:blank');
  await context.setOffline(false);
  // The first answer is lost. Not by the back end's fault of that name: the browser would repeat the request itself.
  await page.route('**/chs/publish', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await page.goto('/');
  await card(page).click();
  // The photo's message joins the queue when its upload has ended: behind the two texts.
  await expect.poll(() => received(backend, 'james').map(({ text }) => text)).toEqual(['First', 'Second', '']);
  await expect(page.getByTestId('chat-message')).toHaveCount(3);
  await expect(page.getByText('Sending...')).toBeHidden();
  await expect(button(page, 'Shared Photo').locator('img')).toHaveJSProperty('complete', true);

  const file = storedFile(backend.services, `${received(backend, 'james')[2].fileKey}`);
  const stored = Buffer.from(file?.content ?? new ArrayBuffer(0));
  expect([stored.subarray(0, 2).toString('hex'), stored.subarray(-2).toString('hex')]).toEqual(['ffd8', 'ffd9']);
  expect(stored.length).toBeGreaterThan(2000);
});

test('a refused message holds nobody up, outlasts an expired session, and is never another patient’s', async ({
  page,
  backend,
}) => {
  const refuse = (times?: number) =>
    backend.faults.add({ kind: 'refuse', path: 'chs/publish', code: 500, msg: '{"code":500}', times });
  const texts = (username: string) => received(backend, username).map(({ text }) => text);
  const james = backend.patient('james');
  await openChat(page, 'james');
  await expect.poll(() => conversationOf(james).items.length).toBe(1);
  refuse(2);
  await write(page, 'Refused');
  await write(page, 'Behind it');
  await expect.poll(() => texts('james')).toEqual(['Behind it']);
  await expect(bubble(page, 'Refused')).toContainText('Sending...');

  /** The session ends while a message waits; the app finds out when it fetches what the socket announces. */
  async function expireWith(text: string) {
    refuse();
    await write(page, text);
    await expect(bubble(page, text)).toContainText('Sending...');
    await expect.poll(() => connectionsOf(james).size).toBe(1);
    backend.expireSessions();
    postAs(james, DIETITIAN, { type: 'text', text: 'Are you there?' });
    await button(page, 'Go To Sign in Page').click();
    backend.faults.clear();
  }
  await expireWith('Too late');
  await signInNext(page, 'james');
  await expect.poll(() => texts('james')).toEqual(['Behind it', 'Are you there?', 'Refused', 'Too late']);

  await card(page).click();
  await expireWith('Private');
  await signInNext(page, 'henry');
  await card(page).click();
  await write(page, 'Hello');
  await expect.poll(() => texts('henry')).toEqual(['Hello']);
  await expect(page.getByTestId('chat-message')).toHaveText([/Hello/]);
});

test('the history pages to the very first message', async ({ page, backend }) => {
  const james = backend.patient('james');
  for (let number = 1; number <= 230; number += 1) {
    postAs(james, DIETITIAN, { type: 'text', text: `No. ${number};` });
    if (number === 190) for (let count = 0; count < 55; count += 1) post(james, { type: 'ACK', publisher: '1002' });
  }
  await signIn(page, { username: 'james' });
  await expect(card(page)).toHaveText(/Chat with us\d+/);
  await card(page).click();

  // The list draws only what is near the screen: each stretch is looked at as it passes.
  const seen = new Set<number>();
  await expect(async () => {
    const drawn = (await list(page).textContent())?.match(/\d+(?=;)/g)?.map(Number) ?? [];
    expect(new Set(drawn).size).toBe(drawn.length);
    for (const number of drawn) seen.add(number);
    await list(page).evaluate((element) => element.scrollBy(0, 2000));
    const earlier = button(page, 'Show earlier messages');
    if (await earlier.count()) await earlier.dispatchEvent('click', {}, { timeout: 500 });
    expect(seen.size).toBe(230);
  }).toPass({ intervals: [50], timeout: 90_000 });
});

test('Maria’s conversation: unread count, draft, previews, the viewer and every kind of bubble', async ({
  page,
  backend,
}) => {
  await signIn(page);
  await expect(card(page)).toHaveText(/Chat with us2$/);
  await backend.move('chat-link', { text: 'Have a look:' });
  await expect(card(page)).toHaveText(/Chat with us3$/);
  await card(page).click();
  await expect(bubble(page, 'Have a look:')).toContainText('No appointment & no charge.');
  await field(page).fill('Half a thought');
  await button(page, 'Go back').click();
  await expect(card(page)).toHaveText(/Chat with us$/);
  await card(page).click();
  await expect(field(page)).toHaveValue('Half a thought');

  await scrollBackTo(page, 'Meal plan.pdf');
  await page.getByRole('button', { name: /Meal plan.pdf/ }).click();
  await expect(page.getByText('Your meal plan for one day')).toBeVisible();
  const plan = page.getByText('Your meal plan for one day');
  const narrow = (await plan.boundingBox())?.width ?? 0;
  await page.getByRole('button', { name: /Zoom in/i }).click();
  await expect.poll(async () => (await plan.boundingBox())?.width).toBeGreaterThan(narrow * 1.2);
  const download = page.waitForEvent('download');
  await button(page, 'Share').click();
  expect((await download).suggestedFilename()).toBe('Meal plan.pdf');
  await button(page, 'OK').click();
  await button(page, 'Go back').click();
  await expect(page.getByText('Meal plan.pdf')).toBeInViewport();

  await button(page, 'Shared Photo').click();
  const picture = page.getByRole('img', { name: 'Shared Photo' }).locator('img');
  const width = async () => (await picture.boundingBox())?.width ?? 0;
  await expect.poll(width).toBeGreaterThan(300);
  const whole = await width();
  await page.getByRole('button', { name: /Zoom in/i }).click();
  await expect.poll(width).toBeGreaterThan(whole * 1.2);
  await button(page, 'Go back').click();

  await scrollBackTo(page, 'Welcome to Halvora, Maria!');
  await expect(bubble(page, 'Your water bottle')).toContainText('Halvora Gift');
});

test('a tap counts while the photo under it arrives', async ({ page }) => {
  const arrival = new Promise<Route>((hold) => page.route('**/*label.png*', hold, { times: 1 }));
  await openChat(page);
  await scrollBackTo(page, 'Is this soup all right for me?');
  const photo = button(page, 'Shared Photo');
  await photo.hover();
  await page.mouse.down();
  await (await arrival).continue();
  await expect(photo.locator('img')).toHaveJSProperty('complete', true);
  await page.mouse.up();
  await expect(page.getByRole('img', { name: 'Shared Photo' })).toBeVisible();
});

test('bubbles open what they point to', async ({ page }) => {
  await openChat(page);
  const opened: [inBubble: RegExp, onPage: string | RegExp][] = [
    [/One tablespoon of peanut butter/, 'An apple with peanut butter'],
    [/Blood Sugar data for the last 2 weeks/, 'Breakfast'],
    [/Blood Pressure reading for/, 'PULSE'],
    [/review my symptoms/, 'Dizziness'],
  ];
  for (const [inBubble, onPage] of opened) {
    await page.getByRole('button', { name: inBubble }).click();
    await expect(list(page)).toBeHidden();
    await expect(page.getByText(onPage).filter({ visible: true }).first()).toBeVisible();
    await page.goBack();
    await expect(heading(page, 'Messages')).toBeVisible();
  }
  await page.getByRole('link', { name: 'Ten minutes after a meal' }).last().click();
  await expect(page.frameLocator('iframe').getByRole('heading', { name: 'Ten minutes after a meal' })).toBeVisible();
  await page.goBack();
  await page.getByRole('button', { name: /Monthly Health Report is ready/ }).click();
  await expect(
    page
      .getByText(/Monthly Health Report/)
      .filter({ visible: true })
      .first(),
  ).toBeVisible();
  await expect(list(page)).toBeHidden();
});

test('a class, from its notice to the enrolment and a change of time', async ({ page, backend }) => {
  const enrolled = () => classesOf(backend.patient('maria')).enrolled.get('class-cooking');
  await signIn(page);
  await backend.move('chat-class');
  await expect(heading(page, 'Cooking with less salt')).toBeVisible();
  await expect(button(page, 'Sign up now')).toBeDisabled();
  await page.getByRole('radio').nth(1).click();
  await button(page, 'Sign up now').click();
  await page.getByRole('textbox', { name: 'Email' }).fill('maria@home');
  await expect(button(page, 'Submit')).toBeDisabled();
  await page.getByRole('textbox', { name: 'Email' }).fill('maria@home.org');

  backend.faults.add({ kind: 'refuse', path: 'class/enroll', code: 200, msg: '{"code":409}', times: 1 });
  await button(page, 'Submit').click();
  await expect(page.getByText('Submit Failed')).toBeVisible();
  await button(page, 'Submit').click();
  await expect(page.getByText(/successfully signed up/)).toBeVisible();
  expect([enrolled(), backend.patient('maria').email]).toEqual(['class-cooking-2', 'maria@home.org']);
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();

  await expect.poll(() => conversationOf(backend.patient('maria')).items.at(-1)?.payload.type).toBe('ACK');
  await backend.move('chat-announcement');
  await button(page, 'Virtual Class').click();
  await expect(page.getByText('Sleep and your heart')).toBeVisible();
  await button(page, 'Change time').click();
  await expect(button(page, 'Submit')).toBeDisabled();
  await page.getByRole('radio').nth(2).click();
  await button(page, 'Submit').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  expect(enrolled()).toBe('class-cooking-3');
});

test('a class is found, however much has been written since its notice', async ({ page, backend }) => {
  const maria = backend.patient('maria');
  for (let count = 0; count < 80; count++) postAs(maria, DIETITIAN, { type: 'text', text: 'Well done!' });
  post(maria, { type: 'ACK', publisher: maria.memberId });
  await backend.move('chat-announcement');
  await signIn(page);
  await button(page, 'Virtual Class').click();
  await expect(button(page, 'Sign up now')).toBeVisible();
});
