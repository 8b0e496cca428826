/*
 * Leads a patient to a connected blood pressure monitor in two ways, by choosing among several
 * found and by typing an ID, and then checks what is shown when Bluetooth can't be used. `play`
 * sets the scene by name, so it has to come before the step that meets that scene. The tap that
 * should connect is handed to `expectPassing` as a function, so that the helper can be watching
 * before the message comes and goes.
 */
import { button, expect, expectPassing, play, restart, signIn, startReading, test } from './support';

const CONNECTED = 'Device connected!';

test('a patient without a monitor is helped to find theirs among several, and it stays theirs', async ({ page }) => {
  await signIn(page, { username: 'omar' });
  await play(page, 'nobody there', 1);
  await startReading(page, 'BP');
  await expect(page.getByText('Device searching')).toBeVisible();
  // The help on charging is a detour: "Try again" on it has to lead back to the search.
  await button(page, 'How to charge device?').click();
  await button(page, 'Try again').click();
  await expect(page.getByText('Device searching')).toBeVisible();

  // The scene changes while the search is on, so the devices have to turn up without another
  // start.
  await play(page, 'several devices', 1);
  await button(page, 'Got it').click();
  // Nothing is chosen for the patient: the button stays away until a device is picked.
  await expect(button(page, 'Add Device')).toBeHidden();
  await page.getByRole('radio').filter({ hasText: '00A0D6000A11' }).click();
  await page.getByRole('radio').filter({ hasText: '00A0D6000001' }).click();
  // The second choice must replace the first. With two radios checked the locator would match
  // both, and the expectation would fail.
  await expect(page.getByRole('radio', { checked: true })).toHaveText(/00A0D6000001/);
  await expectPassing(page, CONNECTED, () => button(page, 'Add Device').click());

  // After the restart, starting a reading is all the patient does: the chosen monitor was
  // remembered, so no list and no "Add Device" come between.
  await restart(page);
  await expectPassing(page, CONNECTED, () => startReading(page, 'BP'));
});

test('a monitor is added by the ID on its bottom', async ({ page }) => {
  await signIn(page, { username: 'omar' });
  await play(page, 'nobody there', 1);
  await startReading(page, 'BP');
  await button(page, 'Or scan code to add device').click();
  await button(page, 'Got it').click();
  await button(page, 'Having trouble scanning?').click();
  // Typed in small letters, though the list in the first test shows this ID in capitals: the case
  // must not matter.
  await page.getByPlaceholder('Tap to enter Device ID').fill('00a0d6000001');
  await play(page, 'healthy monitor');
  await expectPassing(page, CONNECTED, () => button(page, 'Add Device').click());
});

for (const { scene, notice, lesson } of [
  { scene: 'Bluetooth off', notice: 'Bluetooth not turned on yet. Please turn it on.', lesson: 'Ok' },
  { scene: 'Bluetooth forbidden', notice: 'please allow this app to access your phone bluetooth', lesson: 'Go to set' },
] as const) {
  test(`${scene}: the patient is shown what to do, and nothing is searched`, async ({ page }) => {
    await signIn(page);
    await play(page, scene);
    await startReading(page, 'BP');
    await expect(page.getByText(notice)).toBeVisible();
    await button(page, 'OK').click();
    // The notice's OK leads to a second step, whose button differs: "Ok" when Bluetooth is off,
    // "Go to set" when it is forbidden.
    await button(page, lesson).click();
    await expect(page.getByText(notice)).toBeHidden();
    await expect(page.getByTestId('ID_HOME')).toBeVisible();
  });
}
