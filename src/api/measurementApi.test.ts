import { delay } from '#/lib/utilities';
import { signedInApp } from '#/testing/signedInApp';
import type { MeasurementRecord } from '#/vitals/measurementRecord';
import { VITAL_GROUP_BG, VITAL_GROUP_BP, VITAL_GROUP_HS, VITAL_GROUP_PO, VITAL_GROUP_TM } from '#/vitals/vitalGroups';
import { deviceErrors } from '../../local-backend/domains/measurements';
import { readingsOf, seedReadings } from '../../local-backend/readings';

const HOUR = 3_600_000;
/** The first hour that the night of the clock change has twice in Los Angeles. */
const CLOCK_CHANGE = Date.parse('2024-11-03T01:30:00-07:00');

const READINGS: MeasurementRecord[] = [
  {
    vitalGroup: VITAL_GROUP_BP,
    vitals: { systolic: 131, diastolic: 84, heart_rate: 0 },
    measuredAt: CLOCK_CHANGE,
    meta: { arrhythmia: true, note: 'after a walk' },
    hadMedicine: true,
    measureIndex: 1,
    refMeasurementId: '',
  },
  {
    vitalGroup: VITAL_GROUP_BG,
    vitals: { glucose_before_meal: 101 },
    measuredAt: CLOCK_CHANGE + HOUR,
    device: { model: 'QC6', bluetoothMac: 'A1B2C3D4E5F6' },
    meta: { bgVital: 'glucose_before_meal', periodOfTheDay: 'BEFORE_DINNER', manualInput: true },
    hadInsulin: true,
    moodTags: ['TIRED'],
  },
  {
    vitalGroup: VITAL_GROUP_HS,
    vitals: { weight: 78.4 },
    measuredAt: CLOCK_CHANGE,
    meta: { manualInput: false },
  },
  {
    vitalGroup: VITAL_GROUP_PO,
    vitals: { oxygen_saturation: 97, heart_rate: 70, perfusion_index: 4.2 },
    measuredAt: CLOCK_CHANGE,
    meta: {},
  },
  { vitalGroup: VITAL_GROUP_TM, vitals: { temperature: 36.6 }, measuredAt: CLOCK_CHANGE, meta: {} },
];

describe.each([true, false])('with the product back end on: %s', (isHV) => {
  test.each(READINGS.map((reading) => [reading.vitalGroup.name, reading] as const))(
    'a %s reading comes back as it was taken, under the ids that its upload gave',
    async (group, reading) => {
      const { api } = signedInApp(isHV);
      const before = await api.measurement.getResultList(group, { count: 5, page: 1 });
      const stored = await api.measurement.submitMeasurement(reading);
      const { measurements, pageInfo } = await api.measurement.getResultList(group, { count: 5, page: 1 });
      expect(pageInfo.total).toBe((before.pageInfo.total ?? 0) + 1);
      expect(measurements[0]).toMatchObject({
        id: stored.id,
        resultId: stored.resultId,
        vitalGroup: reading.vitalGroup,
        measuredAt: reading.measuredAt,
        meta: {
          ...reading.meta,
          note: reading.meta.note ?? (isHV ? '' : null),
          manualInput: Boolean(reading.meta.manualInput),
        },
      });
      for (const [vital, value] of Object.entries(reading.vitals)) {
        expect(measurements[0].vitals).toHaveProperty(vital, expect.closeTo(value, 9));
      }
    },
  );

  test('the wire carries UTC, the zone and unrounded mmol/L', async () => {
    const { api, patient } = signedInApp(isHV);
    const send = jest.spyOn(globalThis, 'fetch');
    await api.measurement.submitMeasurement(READINGS[1]);
    const body = JSON.parse(String(send.mock.calls[0][1]?.body));
    const sent = isHV ? body : body.variables;
    expect(sent.timezone).toBe(Intl.DateTimeFormat().resolvedOptions().timeZone);
    expect(sent.date).toBe(isHV ? '2024-11-03T09:30:00' : CLOCK_CHANGE + HOUR);
    expect(readingsOf(patient).list.at(-1)).toMatchObject({
      blood_glucose: { value: 101 / 18, unit: 'mmol/L' },
      mealType: 'DINNER',
      deviceModel: 'QC6',
      deviceAddress: 'A1B2C3D4E5F6',
    });
  });

  test('edits change what they name and nothing else', async () => {
    const { api } = signedInApp(isHV);
    const { id = '', resultId = '' } = await api.measurement.submitMeasurement(READINGS[1]);
    await api.measurement.addNoteToResult(id, 'a/b?c', resultId);
    await api.measurement.editMealType(resultId, false, 'LUNCH');
    await api.measurement.editMoods(resultId, true, true, false, []);
    await api.measurement.editMeasuredAt(resultId, CLOCK_CHANGE - HOUR);
    const { measurements } = await api.measurement.getResultList('BG', { count: 1 });
    expect(measurements[0]).toMatchObject({
      id,
      measuredAt: CLOCK_CHANGE - HOUR,
      vitals: { glucose_after_meal: expect.closeTo(101, 9) },
      meta: { note: 'a/b?c', periodOfTheDay: 'AFTER_LUNCH', manualInput: true },
      hadMedicine: true,
      hadInsulin: false,
      moodTags: [],
    });

    const pressure = await api.measurement.submitMeasurement(READINGS[0]);
    await api.measurement.editBpMedicine(pressure.resultId ?? '', false);
    const [latest] = (await api.measurement.getResultList('BP', { count: 1 })).measurements;
    expect(latest).toMatchObject({ hadMedicine: false, vitals: { systolic: 131 } });
  });

  test('an id from outside edits no other path', async () => {
    const { api } = signedInApp(isHV);
    await expect(api.measurement.editBpMedicine('../audit-trail', true)).rejects.toBeTruthy();
    await expect(api.measurement.editBpMedicine(btoa('results:1?x=/'), true)).rejects.toBeTruthy();
  });

  test('pages follow each other, and missed readings count in the total only', async () => {
    const { api, patient } = signedInApp(isHV);
    const all = readingsOf(patient).newestFirst('BG');
    const first = await api.measurement.getResultList('BG', { count: 40, page: 1 });
    const second = await api.measurement.getResultList('BG', { count: 40, page: 2 });
    const times = [...first.measurements, ...second.measurements].map(({ measuredAt }) => measuredAt);
    const missed = [...first.missedMeasurements, ...second.missedMeasurements];
    expect(first.pageInfo.total).toBe(all.length);
    expect(times).toEqual(
      all
        .slice(0, 80)
        .filter(({ severity }) => severity !== 'MISSED')
        .map(({ date }) => date),
    );
    expect(missed).toHaveLength(80 - times.length);
    expect(missed[0]).toMatchObject({ measuredAt: expect.any(Number), meta: { periodOfTheDay: expect.any(String) } });

    seedReadings(patient, 1000);
    expect((await api.measurement.getResultList('BP', { count: 50, page: 4 })).measurements).toHaveLength(50);
  });

  test('steps are stored, listed and corrected', async () => {
    const { api } = signedInApp(isHV);
    const day = { vitalGroup: { name: 'EXERCISE' as const }, value: 4100, measuredAt: CLOCK_CHANGE };
    const { id = '' } = await api.measurement.submitMeasurement(day);
    await api.measurement.editEXERCISE({ id, value: 5200 });
    const { measurements } = await api.measurement.getResultList('EXERCISE', { count: 1 });
    expect(measurements[0]).toMatchObject({ value: 5200, measuredAt: CLOCK_CHANGE });
  });

  test('device errors go to the GraphQL back end only', async () => {
    const { api, patient } = signedInApp(isHV);
    const report = api.measurement.createDeviceError('QC6', '4', 'strip');
    if (isHV) await expect(report).rejects.toBe('Not support in HV');
    else await expect(report).resolves.toMatchObject({ id: expect.any(String) });
    expect(deviceErrors(patient)).toHaveLength(isHV ? 0 : 1);
  });

  test('glucose sensors have no result list', async () => {
    const { api } = signedInApp(isHV);
    await expect(api.measurement.getResultList('CGM')).rejects.toBeNull();
  });
});

test.each([true, false])('a first blood pressure names no other (product back end: %s)', async (isHV) => {
  const { api } = signedInApp(isHV);
  const send = jest.spyOn(globalThis, 'fetch');
  await api.measurement.submitMeasurement(READINGS[0]);
  expect(String(send.mock.calls[0][1]?.body)).not.toContain('"refMeasurementId":');
});

test('the flag counts at the moment of the call', async () => {
  const { app, api } = signedInApp(true);
  const send = jest.spyOn(globalThis, 'fetch');
  await api.measurement.getResultList('BP');
  const state = app.store.getState();
  jest.spyOn(app.store, 'getState').mockReturnValue(state);
  state.functionality.isHV = false;
  await api.measurement.getResultList('BP');
  expect(send.mock.calls.map(([url]) => new URL(String(url)).pathname)).toEqual([
    '/v1/hv/measurement/search',
    '/graphql',
  ]);
});

test('symptoms reach the GraphQL back end, although its mutation names no field for them', async () => {
  const { api } = signedInApp(false);
  const send = jest.spyOn(globalThis, 'fetch');
  await api.measurement.submitMeasurement({ ...READINGS[0], symptomType: 'HIGH_BP', symptomsList: [] });
  const { variables } = JSON.parse(String(send.mock.calls[0][1]?.body));
  expect(variables.symptom).toEqual({ symptomType: 'HIGH_BP', bpSymptomList: [] });
});

test('a device error that the back end refuses troubles nobody', async () => {
  const { api, backend } = signedInApp(false);
  backend.faults.add({ kind: 'refuse', path: 'createDeviceError' });
  await expect(api.measurement.createDeviceError('QC6', '4', 'strip')).resolves.toBeUndefined();
});

test('a request of the older form that gets no answer is ended: Android sends a sixth one only after one of five', async () => {
  const { api } = signedInApp(false);
  const signals: (AbortSignal | null | undefined)[] = [];
  globalThis.fetch = ((_address: string, init?: RequestInit) => {
    signals.push(init?.signal);
    return new Promise(() => {});
  }) as typeof fetch;
  const outcome = api.measurement.getResultList('BP', { count: 50, page: 1 }).catch(() => 'no answer');
  expect(await Promise.race([outcome, delay(120_000, 'still waiting')])).toBe('no answer');
  expect(signals.map((signal) => signal?.aborted)).toEqual([true]);
});
