import { screen } from '@testing-library/react-native';
import { pendingNotifications } from '#/platform/doubles/localNotifications';
import { openPages, pressBack, settle, tap } from '../resultsTesting';

const NOW = new Date('2026-03-12T15:00:00').getTime();
const MINUTE = 60_000;

beforeEach(() => {
  jest.useFakeTimers({ now: NOW });
  jest.spyOn(console, 'log').mockImplementation(() => {});
  pendingNotifications.clear();
});

afterEach(() => jest.useRealTimers());

test('symptoms lead to the call for help and reach the care team in the order of the taps', async () => {
  const { measure, front, stored } = openPages();
  await measure(185, 95);
  await tap("I'm not on any");
  expect(screen.queryByText('Headache')).toBeNull();
  await tap('Numbness');
  await tap('No, I feel fine');
  await tap('Numbness');
  await tap('Chest pain');
  await tap('Submit');
  screen.getByText(/or call 911/);
  await tap('Got it');
  expect(front()).toBe('MeasurementResultBp');
  expect(stored()[0]).toMatchObject({
    systolic_blood_pressure: { value: 185 },
    measureIndex: 1,
    symptom: { symptomType: 'HIGH_BP', bpSymptomList: ['NUMBNESS', 'CHEST_PAIN'] },
  });
  expect(stored()[0].hadMedicine ?? null).toBeNull();
});

test('a patient who feels fine is reminded after five minutes, and a recheck that is still low asks for help', async () => {
  const { measure, front, stored } = openPages();
  await measure(84, 54);
  await tap('No');
  await tap('No, I feel fine');
  await tap('Submit');
  screen.getByText(/drink water/);
  await tap('Got it');
  const [reminder] = pendingNotifications.values();
  expect(reminder).toMatchObject({ title: 'Hello, it’s time to recheck BP!' });
  expect(Math.round((+reminder.date - Date.now()) / MINUTE)).toBe(5);
  expect(front()).toBe('MeasurementResultBp');
  const [first] = stored();
  expect(first).toMatchObject({ hadMedicine: false, symptom: { symptomType: 'LOW_BP' } });

  await tap('Back to home page');
  await settle(4 * MINUTE);
  await measure(83, 54);
  expect(pendingNotifications.size).toBe(0);
  screen.getByText(/still lower than normal/);
  await tap('Got it');
  expect(stored()[0]).toMatchObject({ measureIndex: 2, refMeasurementId: first.id });
});

test('triage is left by its own buttons only', async () => {
  const { measure, front, stored } = openPages();
  const before = stored().length;
  await measure(185, 95);
  await pressBack();
  expect(front()).toBe('TriageFirstMeasurementResultNewBp');
  await tap('Yes');
  await pressBack();
  expect(front()).toBe('TriageBpSymptom');
  await tap('Submit');
  expect(front()).toBe('TriageBpSymptom');
  await tap('No, I feel fine');
  await tap('Submit');
  await pressBack();
  expect(front()).toBe('TriageRecheckBpNotice');
  await tap(/^Tips to Get/);
  await pressBack();
  expect(front()).toBe('TriageRecheckBpNotice');
  expect(stored()).toHaveLength(before);
});
