import type { Page } from '@playwright/test';
import { devicesOf } from '../local-backend/domains/devices';
import { readingsOf } from '../local-backend/readings';
import {
  type Backend,
  button,
  expect,
  expectPassing,
  play,
  restart,
  signIn,
  startReading,
  test,
  untilAnswered,
} from './support';

const text = (page: Page, words: string | RegExp) => page.getByText(words, { exact: true }).filter({ visible: true });

/** Gives the readings that have reached the care team since this call. */
function watch(backend: Backend, username: string) {
  const { list } = readingsOf(backend.patient(username));
  const before = list.length;
  return () => list.slice(before);
}

const kilograms = (readings: ReturnType<ReturnType<typeof watch>>) =>
  readings.map(({ body_weight }) => body_weight?.value.toFixed(1)).sort();

/** For what the local back end's programmes don't offer: hands the app an action, as its own code would. */
const dispatch = (page: Page, action: object) =>
  page.evaluate((given) => {
    const tab = document.querySelector('[data-testid=ID_HOME]') as HTMLElement;
    let fiber = Object.entries(tab).find(([key]) => key.startsWith('__reactFiber'))?.[1];
    while (!fiber.memoizedProps?.store?.dispatch) fiber = fiber.return;
    fiber.memoizedProps.store.dispatch(given);
  }, action);

const cancelOnceConnected = (page: Page) =>
  page.waitForFunction(() => {
    if (!document.body.textContent?.includes('Device connected!')) return false;
    const cancel = [...document.querySelectorAll('button')].findLast((each) => each.textContent === 'Cancel');
    cancel?.click();
    return Boolean(cancel);
  });

test("a WL4 weighs, and of its memory only the patient's own weights are sent, once", async ({ page, backend }) => {
  const sent = watch(backend, 'grace');
  await signIn(page, { username: 'grace' });
  await play(page, 'weights in the scale', 4);
  await startReading(page, 'HS');
  await expect(text(page, '171').last()).toBeVisible();
  await expect(text(page, '28.5').first()).toBeVisible();

  await button(page, 'Back to home page').click();
  await page.getByRole('checkbox', { name: /119.7 lbs/ }).click();
  await button(page, 'Upload').click();
  await button(page, 'Got it').click();
  await expect.poll(() => kilograms(sent())).toEqual(['77.6', '77.9', '78.2']);

  await startReading(page, 'HS');
  await button(page, 'Back to home page').click();
  await expect(button(page, 'Back to home page')).toBeHidden();
  await untilAnswered(page);
  expect(sent()).toHaveLength(4);
});

test('a WL6 that is added at once measures, and weights skipped there wait on the health tab', async ({
  page,
  backend,
}) => {
  const sent = watch(backend, 'maria');
  devicesOf(backend.patient('maria')).deviceList = [];
  await signIn(page);
  await play(page, { weight: 70, storedWeights: [70.4] });
  await startReading(page, 'HS');
  await button(page, 'Add Device').click();
  await expect(text(page, '154.3').last()).toBeVisible();
  await button(page, 'Back to home page').click();
  await button(page, 'Skip for now').click();
  await expect.poll(() => kilograms(sent())).toEqual(['70.0']);

  await page.getByTestId('ID_HEALTH').click();
  await button(page, 'Upload').click();
  await button(page, 'Got it').click();
  await expect.poll(() => kilograms(sent())).toEqual(['70.0', '70.4']);
});

test('the oximeter and the thermometer give judged readings; a cancelled weighing gives none', async ({
  page,
  backend,
}) => {
  const sent = watch(backend, 'grace');
  await signIn(page, { username: 'grace' });
  // The scale is quicker than a test on a busy machine: its weighing is cancelled from within the page.
  await play(page, 'healthy monitor', 4);
  await Promise.all([cancelOnceConnected(page), startReading(page, 'HS')]);
  await expectPassing(page, 'Release finger to finish', () => startReading(page, 'PO'));
  await expect(text(page, 'Oxygen Range')).toBeVisible();
  await expect(text(page, '4.57').last()).toBeVisible();
  await button(page, 'Back to home page').click();

  await play(page, 'high fever');
  await startReading(page, 'TM');
  await expect(text(page, '103.6')).toBeVisible();
  await expect(text(page, 'CRITICAL')).toBeVisible();
  await expect
    .poll(sent)
    .toMatchObject([{ blood_oxygen: { value: 97 } }, { body_temperature: { value: expect.closeTo(39.8, 1) } }]);
});

test('an Omron monitor is paired and synced, and a failed sync is tried again', async ({ page, backend }) => {
  const sent = watch(backend, 'omar');
  await signIn(page, { username: 'omar' });
  await play(page, 'healthy monitor');
  await page.getByTestId('ID_SETTINGS').click();
  await text(page, 'My Devices').click();
  await dispatch(page, { type: 'USER_PROFILE::RESOLVE_LOAD_PROFILE', userProfile: { extendDevices: ['BP7250'] } });
  await button(page, 'Add New Device').click();
  await text(page, /BP7250/).click();
  await button(page, 'Next').click();
  await expect(text(page, '00A0E7250008')).toBeVisible();
  await button(page, 'Add Device').click();
  await expect.poll(() => sent().map(({ arrhythmia }) => arrhythmia)).toEqual([false, true, false]);

  await restart(page);
  await page.getByTestId('ID_HOME').click();
  await play(page, 'connection refused');
  await button(page, 'Tap to sync data').click();
  await button(page, 'Can’t sync your Blood Pressure data').click();
  await play(page, { storedPressures: [] });
  await button(page, 'Try again').click();
  await expect(text(page, 'Your BP7250 has no new readings at this moment.')).toBeVisible();
  await button(page, 'Check your data in Health page').click();
  await expect(text(page, 'Measurements')).toBeVisible();
  expect(sent()).toHaveLength(3);
});

test('the activity tracker is added, and its console shows what it answers', async ({ page, backend }) => {
  // The way to the search leads over a vital without a device.
  devicesOf(backend.patient('maria')).deviceList = [];
  await signIn(page);
  await play(page, 'nobody there');
  await startReading(page, 'PO');
  await button(page, 'Dismiss').click();
  await dispatch(page, { type: 'ADD_DEVICE::SET_TARGET_DEVICE_MODEL', deviceModel: 'ZA8' });
  await play(page, 'healthy monitor');
  await button(page, 'Add Device').click();
  await expect(page.getByText(/Output Info:.*BASIC_ENERGE": 80/s)).toBeVisible();
  await button(page, 'Get live data').click();
  await expect(page.getByText(/"steps": 4210/)).toBeVisible();
});

test('typed readings count only with "Submit", and are found again on their detail pages', async ({
  page,
  backend,
}) => {
  const sent = watch(backend, 'henry');
  await signIn(page, { username: 'henry' });
  await startReading(page, 'HS');
  await page.getByTestId('ID_HS_ENTER_HS').fill('300');
  await button(page, 'Increase').click();
  await expect(page.getByTestId('ID_HS_ENTER_HS')).toHaveValue('300.1');
  await restart(page);

  await startReading(page, 'HS');
  await page.getByTestId('ID_HS_ENTER_HS').fill('215,5');
  await page.getByTestId('ID_HS_SUBMIT').click();
  await startReading(page, 'TM');
  await expect(page.getByTestId('ID_TM_ENTER_TM')).toBeFocused();
  await page.getByTestId('ID_TM_ENTER_TM').fill('100.4');
  await page.getByTestId('ID_TM_SUBMIT').click();
  await startReading(page, 'PO');
  await page.getByTestId('ID_PO_ENTER_PO').fill('89');
  await page.getByTestId('ID_PO_SUBMIT').click();
  await expect.poll(() => sent().map(({ type }) => type)).toEqual(['HS', 'TM', 'PO']);
  // The third reading asks for a rating.
  await button(page, 'Cancel').click();

  await page.getByTestId('ID_HEALTH').click();
  await page.getByTestId('ID_HEALTH_HS_SUMMARY').click();
  await page
    .getByRole('button', { name: /215\.5/ })
    .last()
    .click();
  await expect(text(page, 'OBESE')).toBeAttached();
  await expect(text(page, '30.9').last()).toBeAttached();
});

test('the tutorial can be read on a phone that lies on its side', async ({ page }) => {
  await signIn(page);
  await page.setViewportSize({ width: 844, height: 390 });
  await startReading(page, 'BP');
  await expect(button(page, 'Skip Tutorial')).toBeVisible();
  const words = await page.getByText('Step 1').boundingBox();
  expect(words?.width).toBeGreaterThan(180);
});
