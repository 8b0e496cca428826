import { judgementOf } from '#/screens/readings/judgement';
import { signedInApp } from '#/testing/signedInApp';
import type { MeasurementRecord, Vitals } from '#/vitals/measurementRecord';
import { DEFAULT_THRESHOLDS } from '#/vitals/thresholds';
import { convert } from '#/vitals/units';
import { VITAL_GROUP_BG, VITAL_GROUP_BP, VITAL_GROUP_PO, VITAL_GROUP_TM } from '#/vitals/vitalGroups';
import { devicesOf } from './domains/devices';
import { seedPatients } from './patients';
import { readingsOf } from './readings';

/** The app's word for a reading, as a patient with the usual units sees it. */
function wordFor(reading: MeasurementRecord) {
  const { temperature } = reading.vitals;
  const vitals = temperature
    ? { temperature: Number(convert(temperature).from('C').to('F').toFixed(1)) }
    : reading.vitals;
  return judgementOf({ ...reading, vitals }, DEFAULT_THRESHOLDS)?.word.toUpperCase();
}

function severityInApp(reading: MeasurementRecord) {
  const word = wordFor(reading);
  if (word === 'NORMAL') return word;
  const leadsToTriage = reading.vitalGroup.name === 'BP' && (word === 'LOW' || word === 'HYPERTENSIVE CRISIS');
  return word === 'CRITICAL' || leadsToTriage ? 'CRITICAL' : 'RISK';
}

test.each([
  ['BP', ['LOW', 'NORMAL', 'ELEVATED', 'HYPERTENSION STAGE 1', 'HYPERTENSION STAGE 2', 'HYPERTENSIVE CRISIS']],
  ['BG', ['LOW', 'NORMAL', 'HIGH', 'CRITICAL']],
  ['PO', ['LOW', 'NORMAL', 'CRITICAL']],
  ['TM', ['LOW', 'NORMAL', 'HIGH', 'CRITICAL']],
] as const)('every seeded %s is judged as the app judges it, and Maria has each kind', async (group, words) => {
  for (const { username } of seedPatients()) {
    const { api, patient } = signedInApp(true, username);
    const stored = readingsOf(patient)
      .newestFirst(group)
      .filter(({ severity }) => severity !== 'MISSED');
    const { measurements } = await api.measurement.getResultList(group, { count: 1000, page: 1 });
    expect(stored.map(({ severity }) => severity)).toEqual(measurements.map(severityInApp));
    if (username === 'maria') expect(new Set(measurements.map(wordFor))).toEqual(new Set(words));
  }
});

const readingOf = (vitalGroup: MeasurementRecord['vitalGroup'], vitals: Vitals, meta = {}): MeasurementRecord => ({
  vitalGroup,
  vitals,
  meta,
  measuredAt: Date.now(),
});
const around = (...limits: number[]) => limits.flatMap((limit) => [limit - 1, limit, limit + 1]);
const sugar = (bgVital: string) => (value: number) => readingOf(VITAL_GROUP_BG, { [bgVital]: value }, { bgVital });

const AT_THE_LIMITS = [
  ...around(90, 120, 180).flatMap((systolic) =>
    [59, 60, 79, 80, 119, 120].map((diastolic) => readingOf(VITAL_GROUP_BP, { systolic, diastolic, heart_rate: 70 })),
  ),
  ...around(60, 80, 130, 200).map(sugar('glucose_before_meal')),
  ...around(70, 100, 180, 250).map(sugar('glucose_after_meal')),
  ...around(89, 95).map((value) =>
    readingOf(VITAL_GROUP_PO, { oxygen_saturation: value, heart_rate: 70, perfusion_index: 4 }),
  ),
  ...around(350, 361, 379, 394).map((tenths) => readingOf(VITAL_GROUP_TM, { temperature: tenths / 10 })),
];

test.each([true, false])('uploads at the limits are judged as in the app (product back end: %s)', async (isHV) => {
  const { api, patient } = signedInApp(isHV, 'omar');
  for (const reading of AT_THE_LIMITS) {
    await api.measurement.submitMeasurement(reading);
    const { vitals } = reading;
    expect([vitals, readingsOf(patient).list.at(-1)?.severity]).toEqual([vitals, severityInApp(reading)]);
  }
});

test('a blood sugar that is moved behind its meal is judged anew', async () => {
  const { api, backend, patient } = signedInApp(true, 'omar');
  const { id } = await api.measurement.submitMeasurement(sugar('glucose_before_meal')(150));
  const [stored] = readingsOf(patient).list;
  expect(stored.severity).toBe('RISK');
  const headers = { 'x-session-token': backend.services.openSession(patient) };
  await backend.app.request(`/v1/hv/measurement/${id}`, { method: 'PUT', headers, body: '{"beforeMeal":false}' });
  expect(stored.severity).toBe('NORMAL');
});

test('patients own the devices that their readings came from', () => {
  for (const patient of seedPatients()) {
    const owned = devicesOf(patient).deviceList.flatMap(({ devices }) => devices.map(({ deviceModel }) => deviceModel));
    const foreign = readingsOf(patient)
      .list.filter(({ type, severity, manualInput }) => type !== 'EXERCISE' && severity !== 'MISSED' && !manualInput)
      // Readings name the thermometer by its family.
      .map(({ deviceModel }) => String(deviceModel).replace('YT6', 'YT9C'))
      .filter((model) => !owned.includes(model));
    expect([patient.username, ...new Set(foreign)]).toEqual([patient.username]);
  }
});
