/*
 * Follows one blood pressure reading through the whole app, from connecting the monitor to the
 * note that the care team can read. The steps share one page and build on each other: each starts
 * on the screen where the one before has ended, so they can be neither reordered nor run alone.
 * The values played at the start, 126/78 with a heart rate of 71, are looked for again in the back
 * end, on the card and in the list.
 */
import { expect, expectPassing, latestPressureOf, play, signIn, startReading, test } from './support';

test('one reading, from the cuff to the care team', async ({ page, request }) => {
  const button = (name: string | RegExp) => page.getByRole('button', { name });

  await test.step('Maria’s monitor connects', async () => {
    await signIn(page);
    // The reading is prepared before the measurement starts, so that the monitor has something to
    // deliver.
    await play(page, { bloodPressure: { systolic: 126, diastolic: 78, heartRate: 71 } });
    await expectPassing(page, 'Device connected!', () => startReading(page, 'BP'));
  });

  await test.step('she puts the cuff on and measures', async () => {
    await button('Skip Tutorial').click();
    await button('Explore by myself').click();
    await expect(page.getByText('Battery: 80%')).toBeVisible();
    await expectPassing(page, 'PULSE WAVE', () => button('START MEASUREMENT').click());
  });

  await test.step('she says that she took her medication, and sees the result', async () => {
    // This answer is what the care team later sees as hadMedicine.
    await expectPassing(page, 'Result has been submitted', () => button('Yes, I did').click());
    await expect(page.getByText('Result has been submitted')).toBeHidden();
    await expect(page.getByText('Elevated').first()).toBeVisible();
  });

  await test.step('the care team has it, with her answer', async () => {
    expect(await latestPressureOf('maria', request)).toMatchObject({
      systolic_blood_pressure: { value: 126, unit: 'mmHg' },
      diastolic_blood_pressure: { value: 78, unit: 'mmHg' },
      heart_rate: { value: 71 },
      hadMedicine: true,
      manualInput: false,
      deviceModel: 'RD6',
    });
  });

  await test.step('the Health tab shows it on its card, and the list on top', async () => {
    await button('Back to home page').click();
    await page.getByTestId('ID_HEALTH').click();
    const card = page.getByTestId('ID_HEALTH_BP_SUMMARY');
    await expect(card).toContainText('126/78');
    await card.click();
    // The pattern matches any reading, so taking the first match proves that the new one is at the
    // top of the list.
    await expect(button(/\d+\/\d+/).first()).toContainText('126/78');
  });

  await test.step('she opens the reading and writes a note, which the care team reads', async () => {
    await button(/126\/78/)
      .first()
      .click();
    await button('Notes for myself').click();
    await page.getByRole('textbox').fill('After my morning walk');
    await button('Done').click();
    await expect(button('After my morning walk')).toBeVisible();
    // The latest reading is requested anew on each try, because the note may reach the back end a
    // moment after the screen shows it.
    await expect.poll(async () => (await latestPressureOf('maria', request)).user_notes).toBe('After my morning walk');
  });
});
