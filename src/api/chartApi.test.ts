import { signedInApp } from '#/testing/signedInApp';
import { authKeyOf } from '../../local-backend/domains/chat/messagingService';
import { readingsOf } from '../../local-backend/readings';
import { transformChartFromHVMeasurements, transformChartResponse, transformMHRChart } from './parsers/chartTransforms';
import type { ServerMeasure } from './parsers/measurementTransforms';

const DAY = 86_400_000;

describe.each([true, false])('with the product back end on: %s', (isHV) => {
  test.each([
    ['BP', ['systolic', 'diastolic']],
    ['BG', ['glucose_before_meal', 'glucose_after_meal']],
    ['HS', ['weight', 'weight_change']],
    ['PO', ['oxygen_saturation']],
    ['TM', ['temperature']],
    ['EXERCISE', ['steps']],
  ])("the %s chart shows the stored readings' values", async (group, vitals) => {
    const { api, patient } = signedInApp(isHV);
    const now = Date.now();
    const chart = await api.chart.getChartData(group, 'TWO_WEEK', now, now - 14 * DAY);
    const stored = readingsOf(patient).list.filter(
      ({ type, severity, date }) => type === group && severity !== 'MISSED' && date > now - 14 * DAY,
    );
    expect(Object.keys(chart?.vitals ?? {})).toEqual(vitals);
    const times = Object.values(chart?.vitals ?? {}).flatMap((points) => points.map(([time]) => time));
    expect(new Set(times)).toEqual(new Set(stored.map(({ date }) => date)));
    const main = chart?.vitals[vitals[0]].map(([, value]) => value) ?? [];
    expect(chart?.yMax).toBeGreaterThanOrEqual(Math.max(...main));
    expect(chart?.yMin).toBeLessThanOrEqual(Math.min(...main));
    if (group === 'BG') expect(Math.min(...main)).toBeGreaterThan(40);
  });

  test('an unknown group is refused', async () => {
    const { api } = signedInApp(isHV);
    const chart = api.chart.getChartData('CGM', 'TWO_WEEK', 1, 0);
    if (isHV) await expect(chart).rejects.toBeNull();
    else await expect(chart).rejects.toThrow('getChartData invalid vitalGroupName CGM');
  });
});

test("the patient's chat identity", async () => {
  const { api, patient } = signedInApp(true);
  await expect(api.chat.getChatProfile()).resolves.toEqual({
    uuid: '1001',
    publish_key: expect.any(String),
    subscribe_key: expect.any(String),
    auth_key: authKeyOf(patient),
    channels: [{ uuid: 'care-team-1001', teamId: 'team-1', description: expect.any(String) }],
  });
  const fallback = await api.chat.getAuthKey();
  expect(fallback).toEqual({ auth_key: expect.stringMatching(/^[a-z\d-]{22}$/), autk_key_expiry: null });
});

const at = (time: number, values: Partial<ServerMeasure>): ServerMeasure => ({ date: time, ...values });
const pressure = (systolic: number | undefined, diastolic: number) =>
  at(1, {
    systolic_blood_pressure: systolic ? { value: systolic } : null,
    diastolic_blood_pressure: { value: diastolic },
  });
const trend = (series: Record<string, number[]>) => ({
  meta: { aggregation: 'RAW' },
  series: Object.fromEntries(
    Object.entries(series).map(([name, values]) => [name, values.map((value) => ({ date: 1, value, count: 1 }))]),
  ),
});

test.each([
  ['BP', trend({ BP_systolic_blood_pressure: [150], BP_diastolic_blood_pressure: [95] }), 152, 93],
  ['BP', trend({}), 120, 80],
  ['BP', undefined, 120, 80],
  ['HS', trend({ HS_body_weight_change: [-5] }), 74, 70],
  ['PO', trend({ PO_blood_oxygen: [90] }), 99, 89],
  ['CGM', { data: { data: [{ displayTime: '2025-03-02 07:30:00', value: 80 }, { value: 180 }, {}] } }, 182, 70],
  ['CGM', {}, 250, 70],
  ['EXERCISE', {}, 0, 10_000],
])('the range of a %s trend: %j', (group, answer, yMax, yMin) => {
  expect(transformChartResponse(group, answer)).toMatchObject({ yMax, yMin });
});

test.each<[string, ServerMeasure[], number, number]>([
  ['BP', [pressure(150, 95)], 165, 80],
  ['BP', [pressure(undefined, 95)], 120, 80],
  ['BG', [at(1, { blood_glucose: { value: 5.5, unit: 'mmol/L' }, beforeMeal: true })], 102, 96],
  ['HS', [], 74, 30],
  ['TM', [at(1, { body_temperature: { value: null } })], 39, 35],
])('the range of stored %s readings: %j', (group, entries, yMax, yMin) => {
  expect(transformChartFromHVMeasurements({ vitalGroupName: group }, entries)).toMatchObject({ yMax, yMin });
});

test('steps: repeated days, mean and ticks', () => {
  const steps = (value: number, date: string) => ({ date, steps: { value } });
  const points = (entries: ServerMeasure[]) =>
    transformChartFromHVMeasurements({ vitalGroupName: 'EXERCISE' }, entries)?.vitals.steps.map(([, value]) => value);
  expect(points([steps(3000, '2025-03-02'), steps(2500, '2025-03-02')])).toEqual([3000]);
  expect(points([steps(2500, '2025-03-02'), steps(3000, '2025-03-02')])).toEqual([2500, 3000]);

  const data = [1000, 2000, 2001].map((value, index) => ({ date: index, value }));
  const chart = transformChartResponse('EXERCISE', { data }, 'ONE_WEEK');
  expect(chart).toMatchObject({
    averageStep: 1667,
    totalTicks: 12,
    vitals: {
      steps: [
        [2, 2001],
        [1, 2000],
        [0, 1000],
      ],
    },
  });
  const month = Array.from({ length: 31 }, (_, date) => ({ date, value: 1 }));
  expect(transformChartResponse('EXERCISE', { data: month }, 'ONE_MONTH')?.totalTicks).toBe(31);
});

test.each([
  ['2026-03-09T12:59:59Z', 'Australia/Sydney'],
  ['2026-03-10T06:59:59Z', 'America/Los_Angeles'],
  ['2026-03-10T09:59:59Z', 'Pacific/Honolulu'],
  ['2026-03-10T06:59:59Z', null],
  ['2026-03-10T06:59:59Z', 'Nowhere/Land'],
])('a day whose steps end at %s in %s stands at its own date', (date, timezone) => {
  // Phones can't read back what they have written for people.
  jest.spyOn(Date.prototype, 'toLocaleString').mockReturnValue('');
  const chart = transformChartFromHVMeasurements({ vitalGroupName: 'EXERCISE' }, [
    { date, timezone, steps: { value: 3000 } },
  ]);
  jest.restoreAllMocks();
  expect(chart?.vitals.steps).toEqual([[new Date(2026, 2, 9, 23, 59, 59).getTime(), 3000]]);
});

test("a report's charts come in the patient's unit", () => {
  const weight = [at(1, { body_weight: { value: 70, unit: 'kg' } })];
  expect(transformMHRChart({ vitalGroupName: 'HS', preferredUnit: 'lbs' }, weight)).toEqual({
    vitalGroupName: 'HS',
    weight: [[1, 154.3]],
    yMax: 198.4,
    yMin: 110.2,
  });
  const glucose = [at(1, { blood_glucose: { value: 126, unit: 'mg/dL' }, beforeMeal: true })];
  expect(transformMHRChart({ vitalGroupName: 'BG', preferredUnit: 'mmol/L' }, glucose)).toMatchObject({
    beforeMeal: [[1, 7]],
    afterMeal: [],
  });
});
