import { balanceOf } from '../local-backend/domains/rewards';
import { readingsOf } from '../local-backend/readings';
import { button, expect, goOffline, measure, signIn, test } from './support';

// What the back end has done, and the app never hears of, must be done once.
for (const kind of ['lose-answer', 'gateway'] as const) {
  test(`a reading whose answer is lost is stored once (${kind})`, async ({ page, backend }) => {
    const readings = readingsOf(backend.patient('james')).list;
    const before = readings.length;
    await signIn(page, { username: 'james' });
    backend.faults.add({ kind, path: 'insert-from-app', times: 1 });
    await measure(page, 'healthy monitor');
    await button(page, 'Not yet').click();
    await expect.poll(() => readings.length).toBe(before + 1);
    await goOffline(page);
    await page.context().setOffline(false);
    await button(page, 'Back to home page').click();
    await page.getByTestId('ID_HEALTH').click();
    await expect(page.getByText('Some of the data wasn’t uploaded')).toBeHidden();
    expect(readings).toHaveLength(before + 1);
  });

  test(`a reward whose answer is lost takes its points once (${kind})`, async ({ page, backend }) => {
    const maria = backend.patient('maria');
    const before = balanceOf(maria);
    await signIn(page);
    await button(page, 'My Rewards').click();
    await page.getByRole('button', { name: 'How to read a food label' }).click();
    backend.faults.add({ kind, path: 'hv/reward-redeem', times: 1 });
    await button(page, 'Redeem with 50 points').click();
    await expect(button(page, 'Redeem with 50 points')).toBeHidden();
    expect(balanceOf(maria)).toBe(before - 50);
  });
}
