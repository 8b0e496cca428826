import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { storedFile } from '../local-backend/domains/files';
import { mealsOf } from '../local-backend/domains/food';
import { type Backend, button, expect, goOffline, heading, pickFromAlbum, shoot, signIn, test } from './support';

const meal = (page: Page, note: string) => page.getByRole('button').filter({ hasText: note, visible: true });

async function openDiary(page: Page) {
  await page.getByTestId('ID_HEALTH').click();
  await page.getByTestId('ID_HEALTH_FOOD_LOG_SUMMARY').click();
  await expect(heading(page, 'Food Diary')).toBeVisible();
}

async function writeNote(page: Page, note: string) {
  await page.getByRole('button', { name: /^Notes/ }).click();
  await page.getByRole('textbox').fill(note);
  await button(page, 'Done').click();
}

async function addFromAlbum(page: Page, picture: string, note: string) {
  await button(page, 'Add').click();
  await pickFromAlbum(page, picture);
  await writeNote(page, note);
  await button(page, 'Submit').click();
  await expect(meal(page, note).last()).toBeVisible();
}

/** Width and height of what the back end has stored for a meal. */
function sizeOfPicture(page: Page, backend: Backend, { images }: ReturnType<typeof mealsOf>[number]) {
  const bytes = [...new Uint8Array(storedFile(backend.services, images[0].fileKey)?.content ?? new ArrayBuffer(0))];
  return page.evaluate(async (content) => {
    const { width, height } = await createImageBitmap(new Blob([new Uint8Array(content)]));
    return [width, height];
  }, bytes);
}

test('a meal is photographed, noted, sent and edited, and its rating comes back', async ({
  page,
  context,
  backend,
}) => {
  const meals = mealsOf(backend.patient('maria'));
  await context.grantPermissions(['camera']);
  await signIn(page);
  await openDiary(page);
  await button(page, 'Add').click();
  await shoot(page);
  await page.getByRole('radio', { name: 'Snack' }).click();
  await writeNote(page, 'A pear');
  await button(page, 'Submit').dblclick();

  await expect(meal(page, 'A pear').last()).toContainText('Review Pending');
  expect(meals.filter(({ note }) => note === 'A pear')).toMatchObject([{ mealType: 'SNACK' }]);
  expect(await sizeOfPicture(page, backend, meals[0])).toEqual([600, 600]);

  await meal(page, 'A pear').last().click();
  await button(page, 'Edit').click();
  await page.getByRole('radio', { name: 'Lunch' }).click();
  await writeNote(page, 'A pear and cheese');
  backend.faults.add({ kind: 'refuse', path: `food-log/${meals[0].id}`, times: 1 });
  await button(page, 'Save Changes').click();
  await expect(page.getByText('Please check your network connection')).toBeVisible();
  await button(page, 'OK').click();
  await button(page, 'Save Changes').click();
  await expect.poll(() => meals[0]).toMatchObject({ note: 'A pear and cheese', mealType: 'LUNCH' });
  await expect(heading(page, 'Meal Details')).toBeVisible();

  await backend.move('chat-food-review', { text: 'Fruit with protein: well done.' });
  await expect(page.getByRole('img', { name: '4 of 5 stars' }).last()).toBeVisible();
  await expect(page.getByText('Fruit with protein: well done.').last()).toBeVisible();

  await button(page, 'Go back').click();
  await meal(page, 'A pear and cheese').last().click();
  await expect(heading(page, 'Meal Review')).toBeVisible();
  await expect(button(page, 'Edit')).toBeHidden();
});

test('three meals made offline outlast a restart, and arrive in order with their pictures', async ({
  page,
  context,
  backend,
}) => {
  const meals = mealsOf(backend.patient('wendy'));
  await signIn(page, { username: 'wendy' });
  for (const name of ['Skip for now', 'Activate it later', 'Got it']) await button(page, name).click();
  await openDiary(page);
  await expect(page.getByText('No food diary entries at this time')).toBeVisible();

  await goOffline(page);
  const pictures = { first: 'soup', second: 'banner-plate', third: 'apple' };
  for (const [note, picture] of Object.entries(pictures)) await addFromAlbum(page, picture, `The ${note} meal`);
  await expect(meal(page, 'The first meal')).toContainText('Syncing');
  await page.goto('about:blank');
  expect(meals).toEqual([]);

  const sent: string[] = [];
  context.on('request', (request) => request.url().endsWith('/food-log') && sent.push(request.postDataJSON().note));
  await context.setOffline(false);
  await page.goto('/');

  await expect.poll(() => meals.length).toBe(3);
  expect(sent).toEqual(['The first meal', 'The second meal', 'The third meal']);
  for (const [note, picture] of Object.entries(pictures)) {
    const original = readFileSync(`local-backend/pictures/${picture}.png`);
    const [width, height] = await sizeOfPicture(page, backend, meals.filter((each) => each.note.includes(note))[0]);
    expect(Math.max(width, height)).toBeLessThanOrEqual(600);
    expect(width / height).toBeCloseTo(original.readUInt32BE(16) / original.readUInt32BE(20), 1);
  }
});

test('a refused meal says so and goes with a retry; the diary loads to its end', async ({ page, backend }) => {
  await signIn(page);
  await openDiary(page);
  backend.faults.add({ kind: 'refuse', path: 'file-manager/upload', times: 1 });
  await addFromAlbum(page, 'fish', 'Trout');
  await meal(page, 'Trout').last().filter({ hasText: 'Uploaded fail' }).click();
  await button(page, 'Retry Submit').click();
  await expect(heading(page, 'Meal Review')).toBeVisible();

  await button(page, 'Go back').click();
  await meal(page, 'Trout').last().hover();
  await expect(async () => {
    await page.mouse.wheel(0, 2000);
    await expect(meal(page, 'Shrimp with zucchini noodles')).toBeVisible({ timeout: 1000 });
  }).toPass();
  await expect(button(page, 'Press To Load More')).toBeHidden();
});
