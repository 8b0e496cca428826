import { act, fireEvent, screen } from '@testing-library/react-native';
import { measureWithManual, selectPeriodOfTheDay, viewMeasurement } from '#/measurement/form/measureFormSlice';
import { setPreferredUnit } from '#/measurement/unitSelectionSlice';
import { navigate } from '#/navigation/navService';
import { pendingNotifications } from '#/platform/doubles/localNotifications';
import { bloodSugar, restarted } from '#/testing/measureFormTesting';
import { openPages, pressBack, settle, startClock, tap, tapTogether } from '#/testing/resultsTesting';
import type { PeriodOfTheDay } from '#/vitals/measurementRecord';

const HOUR = 3_600_000;
const OFFER = 'Set reminder for your Post-meal Blood Sugar Checking?';

beforeEach(() => {
  startClock(new Date(2026, 0, 15, 12).getTime());
  pendingNotifications.clear();
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

const hoursToReminders = () =>
  [...pendingNotifications.values()].map(({ date }) => Math.round((2 * (date.getTime() - Date.now())) / HOUR) / 2);

async function step(name: string) {
  await settle(1000);
  fireEvent.press(screen.getByLabelText(name));
}

describe('from a meter', () => {
  async function measure(pages: ReturnType<typeof openPages>, ...result: Parameters<typeof bloodSugar>) {
    await act(async () => navigate('MeasureWithQA7'));
    await act(async () => pages.dispatch(bloodSugar(...result)));
    await settle();
  }

  test('the answers go with the reading, and a period changed later changes its range', async () => {
    const pages = openPages();
    await measure(pages, 160);
    await tap('Next');
    await pressBack();
    expect(pages.front()).toBe('MedicationAndActivities');
    await tap('Took Insulin');
    await tap('Next');
    await tap('Lunch');
    expect(screen.queryByText('Next')).toBeNull();
    await tapTogether('After', 'Before');
    await tap('Next');
    await settle(2000);
    screen.getByText('HIGH');
    expect(pages.stored).toMatchObject([{ hadInsulin: true, hadMedicine: false, mealType: 'LUNCH', beforeMeal: true }]);

    await tap('Time Period');
    await tap('After');
    await tap('Done');
    screen.getByText('NORMAL');
    await tap('Mood and Symptoms');
    await tapTogether('Sad', 'Happy', 'Panic', 'Happy');
    await tap('Done');
    screen.getByText('Sad, Panic');
    await tap('Back to home page');
    expect(pages.front()).toBe('Home');
    expect(pages.stored).toMatchObject([{ beforeMeal: false, hadInsulin: true, moodTags: ['Sad', 'Panic'] }]);
  });

  test('a first reading is praised only once it has been sent', async () => {
    const pages = openPages({ online: false });
    await measure(pages, 110);
    for (const answer of ['None of above applies', 'Next', 'During sleep', 'Next']) await tap(answer);
    expect(screen.queryByText('BG_tutorial_9')).toBeNull();
    await pages.connect(true);
    await settle(2000);
    screen.getByText('BG_tutorial_9');
  });

  test('a low reading of the jack meter warns before the upload has its say', async () => {
    const pages = openPages();
    await measure(pages, 65, 'QA7');
    for (const answer of ['None of above applies', 'Next', 'During sleep', 'Next']) await tap(answer);
    screen.getByText('Please eat something and try again after 15 mins');
    expect(screen.queryByText('Result has been submitted')).toBeNull();
    await tap('OK');
    screen.getByText('Result has been submitted');
  });
});

describe('by hand', () => {
  async function submit(pages: ReturnType<typeof openPages>, text: string, period: PeriodOfTheDay) {
    await act(async () => pages.dispatch(measureWithManual('BG')));
    fireEvent.changeText(screen.getByTestId('ID_BG_ENTER_BG'), text);
    act(() => pages.dispatch(selectPeriodOfTheDay(period)));
    await tap('Submit');
  }

  test.each([
    ['19', 'mg/dL', []],
    ['20', 'mg/dL', [20]],
    ['600', 'mg/dL', [600]],
    ['601', 'mg/dL', []],
    ['0', 'mg/dL', []],
    ['55,5', 'mg/dL', [56]],
    ['12,5', 'mg/dL', []],
    ['12,5', 'mmol/L', [225]],
    ['120', 'mmol/L', []],
  ])('%s %s is kept as %j', async (text, unit, kept) => {
    const pages = openPages({ online: false });
    act(() => pages.dispatch(setPreferredUnit('glucose_before_meal', unit)));
    await submit(pages, text, 'OVERNIGHT');
    const { offlineMeasurements } = pages.app.store.getState().measurements.BG;
    expect(offlineMeasurements.map(({ vitals }) => vitals.glucose_before_meal)).toEqual(kept);
    expect(screen.queryByText('Result Out of Range') !== null).toBe(kept.length === 0);
  });

  test.each([
    [['Start Timer'], [2], false],
    [['No thanks', 'Got it'], [], true],
    [['No thanks', "Don't show me again", 'Got it'], [], false],
  ])('the offer is left by %j: one reading, reminders in %j hours, offered again %s', async (taps, hours, again) => {
    const pages = openPages();
    await submit(pages, '140', 'BEFORE_DINNER');
    expect(pages.stored).toEqual([]);
    for (const text of taps) await tap(text);
    expect([pages.front(), pages.stored.length, hoursToReminders()]).toEqual(['Home', 1, hours]);

    await submit(pages, '141', 'BEFORE_DINNER');
    expect(screen.queryByText(OFFER) !== null).toBe(again);
  });

  test('a time that was chosen in the offer stays while a message is read', async () => {
    const pages = openPages();
    await submit(pages, '140', 'BEFORE_DINNER');
    await step('Hours +');
    await act(async () => navigate('Chat'));
    await settle(1000);
    expect(screen.queryByText(OFFER)).toBeNull();
    await pressBack();
    await tap('Start Timer');
    expect(hoursToReminders()).toEqual([3]);
  });

  test('an app that is killed under the offer saves the reading when it comes back', async () => {
    const pages = openPages({ online: false });
    await submit(pages, '140', 'BEFORE_DINNER');
    screen.getByText(OFFER);
    const { offlineMeasurements } = restarted(pages.app).store.getState().measurements.BG;
    expect(offlineMeasurements).toMatchObject([{ vitals: { glucose_before_meal: 140 } }]);
  });

  test('a reading that still waits for its upload shows each tag at once, and takes them along', async () => {
    const pages = openPages({ online: false });
    await submit(pages, '250', 'AFTER_DINNER');
    const [waiting] = pages.app.store.getState().measurements.BG.offlineMeasurements;
    await act(async () => pages.dispatch(viewMeasurement(waiting)));
    await settle();
    screen.getByText('CRITICAL');
    for (const text of ['Mood and Symptoms', 'Dizzy', 'Hungry', 'Done']) await tap(text);
    await pages.connect(true);
    expect(pages.stored).toMatchObject([{ moodTags: ['Dizzy', 'Hungry'] }]);
  });
});

test("the timer's page keeps between 00:00 and 08:30, and cancelling takes the notification back", async () => {
  const pages = openPages();
  await act(async () => navigate('Timer'));
  for (const name of ['Minutes −', 'Hours −', 'Hours −', 'Minutes −', 'Minutes −']) await step(name);
  await tap('Start Timer');
  expect([pages.front(), hoursToReminders()]).toEqual(['Timer', []]);
  for (const name of [...Array(9).fill('Hours +'), 'Minutes +', 'Minutes +']) await step(name);
  await tap('Start Timer');
  expect([pages.front(), hoursToReminders()]).toEqual(['Home', [8.5]]);

  await act(async () => navigate('Timer'));
  await tap('Cancel');
  await tap('Yes');
  expect(hoursToReminders()).toEqual([]);
  screen.getByText('Your timer has been cancelled successfully');
  await settle(3000);
  expect(screen.queryByText('Your timer has been cancelled successfully')).toBeNull();
});
