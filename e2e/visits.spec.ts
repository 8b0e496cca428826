import type { Page } from '@playwright/test';
import type { ReceivedUsage } from '../local-backend/domains/analytics.ts';
import { conversationOf } from '../local-backend/domains/chat/conversation.ts';
import { visitsOf } from '../local-backend/domains/visits.ts';
import {
  type Backend,
  button,
  expect,
  expectPassing,
  goOffline,
  heading,
  play,
  signIn,
  signOut,
  test,
  untilAnswered,
  withOlderBackEnd,
} from './support';
import { deliverPushes } from './support/pushes';

declare global {
  var sounds: HTMLAudioElement[];
}

test.beforeEach(({ page }) =>
  page.addInitScript(() => {
    globalThis.sounds = [];
    const { play } = HTMLAudioElement.prototype;
    HTMLAudioElement.prototype.play = function () {
      sounds.push(this);
      return play.call(this);
    };
  }),
);

const isMusicOn = (page: Page) => page.evaluate(() => sounds.some(({ loop, paused }) => loop && !paused));
const reminder = (page: Page) => page.getByRole('dialog', { name: 'It’s time for your appointment' });
const meetingWindow = (page: Page) => page.getByRole('region', { name: 'Simulated meeting' });
const waiting = (page: Page) => page.getByText('Please hold briefly while we prepare for your visit');
const todaysVisit = (backend: Backend) => visitsOf(backend.patient('vera')).list.at(-1);

/** The app asks for one after the first visit. */
const declineRating = (page: Page) =>
  page.getByRole('dialog', { name: 'Enjoying Halvora?' }).getByRole('button', { name: 'Cancel' }).click();

async function startVisit(page: Page) {
  if (!(await reminder(page).isVisible())) await button(page, 'Start now').click();
  await reminder(page).getByRole('button', { name: 'Start now' }).click();
}

async function signInForVisit(page: Page) {
  await page.context().grantPermissions(['camera', 'microphone']);
  await signIn(page, { username: 'vera' });
  await expect(reminder(page)).toContainText('Online Virtual Visit');
}

test('a video visit, from its reminder to the check-out', async ({ page, backend }) => {
  await signInForVisit(page);
  await reminder(page).getByRole('button', { name: 'Close' }).click();
  await expect(page.getByText(/, in [1-3] mins$/)).toBeVisible();
  await expect(reminder(page)).toBeHidden();

  await play(page, 'meeting answers late', 0.01);
  await startVisit(page);
  await expect(waiting(page)).toBeVisible();
  await expect.poll(() => isMusicOn(page)).toBe(true);
  await play(page, 'healthy monitor', 4);
  await expect(meetingWindow(page)).toContainText('Vera Lindqvist');
  await expect.poll(() => todaysVisit(backend)?.events).toEqual(['PATIENT_ENTER_MEETING']);
  await expect.poll(() => isMusicOn(page)).toBe(false);

  await button(page, 'Minimize').click();
  await expect(button(page, 'Ongoing...')).toBeDisabled();
  await button(page, 'Back to the meeting').click();
  await backend.move('visit-end', { patient: 'vera' });
  await button(page, 'Leave').click();
  await expect(meetingWindow(page)).toBeHidden();
  await declineRating(page);
  await expect(page.getByText('Online Virtual Visit')).toBeHidden();

  await page.getByTestId('ID_HEALTH').click();
  await page.getByTestId('ID_HEALTH_APPOINTMENTS').click();
  await expect(heading(page, 'Upcoming Appointments')).toBeVisible();
  await expect(page.getByText('[Finished]')).toHaveCount(4);
});

test('a call that fails says so, one that is hung up never joins, and one that drops can be made again', async ({
  page,
  backend,
}) => {
  await signInForVisit(page);
  await play(page, 'meeting service fails', 1);
  await startVisit(page);
  await expect(page.getByText('Connection error')).toBeVisible();
  await expect.poll(() => isMusicOn(page)).toBe(false);
  await button(page, 'OK').click();
  await expect(waiting(page)).toBeHidden();

  await play(page, 'meeting answers late', 0.01);
  await startVisit(page);
  await button(page, 'Hang up').click();
  await expect(waiting(page)).toBeHidden();
  await expect.poll(() => isMusicOn(page)).toBe(false);
  await play(page, 'healthy monitor', 100);
  await button(page, 'Need help?').click();
  await expect(page.getByText('You’re going to call (800)555-0142 for visit support')).toBeVisible();
  await button(page, 'Cancel').click();
  await expect(meetingWindow(page)).toBeHidden();
  expect(todaysVisit(backend)?.events).toEqual([]);

  await play(page, 'healthy monitor', 4);
  await startVisit(page);
  await expect(meetingWindow(page)).toContainText('Vera Lindqvist');
  await play(page, 'meeting drops', 10);
  await expect(meetingWindow(page)).toBeHidden();
  await declineRating(page);

  await play(page, 'healthy monitor', 4);
  await startVisit(page);
  await button(page, 'Minimize').click();
  await signOut(page);
  await expect(button(page, 'Back to the meeting')).toBeHidden();

  // Signing out sends the usage events. The service got ready after the hang-up too, and nothing was joined then.
  const [answered, joined] = ['EVENT_ZOOM_INIT_RESULT', 'EVENT_JOIN_MEETING'];
  const steps = async () => {
    const { events }: ReceivedUsage = await (await page.request.get('/local/analytics')).json();
    return events.map(({ event }) => event).filter((event) => event === answered || event === joined);
  };
  await expect.poll(steps).toEqual([answered, answered, answered, joined, answered, joined]);
});

test('right after a restart a visit is joined before the visits have loaded', async ({ page, backend }) => {
  await signInForVisit(page);
  await untilAnswered(page);
  const release = backend.faults.hold('clinic-event/search');
  await page.reload();
  await startVisit(page);
  await expect(meetingWindow(page)).toContainText('Vera Lindqvist');
  release();
});

test('the older back end’s visits can be joined, too', async ({ page, backend }) => {
  await withOlderBackEnd(page);
  await signInForVisit(page);
  await startVisit(page);
  await expect(meetingWindow(page)).toContainText('Vera Lindqvist');
  await expect.poll(() => todaysVisit(backend)?.events).toEqual(['JOIN']);
});

test('without the camera the tutorial shows, and once it is allowed the visit starts', async ({ page, context }) => {
  await context.grantPermissions([]);
  await signIn(page, { username: 'vera' });
  await reminder(page).getByRole('button', { name: 'Start now' }).click();
  await expect(page.getByRole('dialog')).toContainText(/camera/i);
  await page.getByText('I know how to set access').click();
  await expect(page.getByRole('dialog')).toBeHidden();

  await context.grantPermissions(['camera', 'microphone']);
  await startVisit(page);
  await expect(meetingWindow(page)).toBeVisible();
});

test('a visit can’t be started early; a missed one is moved through the chat, also off line', async ({
  page,
  context,
  backend,
}) => {
  await backend.move('visit-missed', { patient: 'james' });
  await signIn(page, { username: 'james' });
  await expect(page.getByText('Your visit is expired')).toBeVisible();
  await button(page, 'Reschedule').click();
  await button(page, 'Date').click();
  const day = page.getByRole('radio', { disabled: false }).first();
  const date = await day.getAttribute('aria-label');
  await day.click();
  await expect(button(page, 'Send')).toBeDisabled();
  await button(page, 'Time').click();
  await page.getByRole('radio', { name: '2:15 PM', exact: true }).click();
  await expect(page.getByRole('radio', { name: '2:15 PM', exact: true })).toBeChecked();
  await button(page, 'Confirm').click();

  await goOffline(page);
  await button(page, 'Send').click();
  await expect(page.getByText('Your visit is expired')).toBeHidden();
  await button(page, 'Got it').click();
  await context.setOffline(false);
  await expect
    .poll(() => conversationOf(backend.patient('james')).items.at(-1)?.payload.text)
    .toContain(`I want to reschedule my visit to ${date} 2:15 PM (`);

  await backend.move('visit-later', { patient: 'james' });
  await deliverPushes(page, backend);
  await expect(page.getByText('You have an upcoming appointment')).toBeVisible();
  await expectPassing(page, 'You can only start the visit 5 minutes before', () => button(page, 'Start now').click());
});
