/*
 * Runs the programme API against the local back end, in both the REST and the GraphQL form where
 * the two offer the same thing. signedInApp takes the isHV flag and optionally a user. Tests
 * change something through the API or the patient's own data, then read it again to see the
 * change. The product calls imported from programApi take only the state and don't look at the
 * flag, so a test with a GraphQL session can use them too.
 */
import { signedInApp } from '#/testing/signedInApp';
import { visitsOf } from '../../local-backend/domains/visits';
import { getEnrolledPrograms, getExerciseVitalInfo } from './programApi';
import type { ProgramTask } from './records/programRecords';

const BOTH = [['REST', true] as const, ['GraphQL', false] as const];
/**
 * getMonth counts from zero, hence the + 1, and padStart keeps the month at two digits: March
 * gives 03.
 */
const THIS_MONTH = `${new Date().getFullYear()}${String(new Date().getMonth() + 1).padStart(2, '0')}`;

/**
 * editEnrolledProgram throws unless the first threshold has a goal with a target. The task is
 * inactive, so a test can tell that false isn't lost to a default.
 */
const walkingTask = (target: number) => ({
  id: 't',
  type: 'EXERCISE',
  repeat: 'DAILY',
  activated: false,
  threshold: [{ measure: 'STEPS', exerciseGoal: { target, unit: 'STEP', timeUnit: 'WEEKLY' } }],
});

describe('programmes', () => {
  test('both back ends name the monitored vitals, GraphQL with the periods of the day', async () => {
    const { app, api } = signedInApp(false);
    const [programme] = await api.program.getEnrolledPrograms();
    // The order matters as well: tests below take the exercise task with at(-1).
    expect(programme.tasks?.map(({ type }) => type)).toEqual(['BG', 'BP', 'HS', 'PO', 'TM', 'EXERCISE']);
    expect(programme.tasks?.[0].schedule?.map(({ periodOfTheDay }) => periodOfTheDay)).toEqual([
      'BEFORE_BREAKFAST',
      'AFTER_LUNCH',
      'BEFORE_DINNER',
    ]);
    // The same patient asked over REST. The periods are flags under a weekday here, not one
    // schedule entry each.
    const { data } = await getEnrolledPrograms(app.store.getState());
    expect(data?.vitals?.map(({ type }) => type)).toEqual(['BG', 'BP', 'HS', 'PO', 'TM']);
    expect(data?.vitals?.[0].templateDetails?.schedule?.mon).toMatchObject({ beforeBreakfast: true, afterLunch: true });
  });

  test('a loaded task travels back without the marks of its types', async () => {
    const { api } = signedInApp(false);
    const [{ id, tasks }] = await api.program.getEnrolledPrograms();
    const task = tasks?.at(-1) as ProgramTask;
    await expect(api.program.editEnrolledProgram(id, task)).resolves.toMatchObject({ id });
  });

  test('who is invited only has no programme', async () => {
    const { app, api } = signedInApp(false, 'linh');
    // Both forms give an empty list, not null or a rejection.
    expect(await api.program.getEnrolledPrograms()).toEqual([]);
    expect((await getEnrolledPrograms(app.store.getState())).data?.programs).toEqual([]);
  });

  test.each(BOTH)('a new walking goal is in the next answer (%s)', async (_form, isHV) => {
    const { app, api } = signedInApp(isHV);
    const [{ id }] = await signedProgramme(api);
    await api.program.editEnrolledProgram(id, walkingTask(50_000));
    const [{ tasks }] = await signedProgramme(api);
    // The product branch sends activated !== false, so a value dropped on the way would come back
    // as true.
    expect(tasks?.at(-1)).toMatchObject({ activated: false, threshold: [{ exerciseGoal: { target: 50_000 } }] });
    // This reads over REST in both runs, so a goal saved through GraphQL has to reach the same
    // data.
    expect((await getExerciseVitalInfo(app.store.getState())).data).toMatchObject({ target: 50_000 });
  });

  // A const below its users is fine, as the test bodies run only after describe has finished.
  const signedProgramme = (api: ReturnType<typeof signedInApp>['api']) => api.program.getEnrolledPrograms();
});

test.each(BOTH)('visits come newest first, with who takes part (%s)', async (_form, isHV) => {
  const { api, patient } = signedInApp(isHV);
  const visits = await api.program.getAppointments();
  const times = visits.map(({ appointmentAt }) => appointmentAt);
  // The expected times come from the patient's stored visits, so no fixed dates are needed.
  expect(times).toEqual(
    visitsOf(patient)
      .latestFirst()
      .map(({ startTime }) => startTime),
  );
  expect(visits.at(-1)).toMatchObject({ reason: 'Initial visit', category: 'IN_CLINIC' });
  expect(visits.at(-1)?.checkoutAt).toBeGreaterThan(0);
});

test('the product back end gives the page of visits that is asked for', async () => {
  const { api, patient } = signedInApp(true);
  // Twenty visits, for days 40 to 59 from now, exceed the default page of 10 and can fill one of
  // 20. The five on page 2 are possible because the patient has visits already.
  for (let day = 40; day < 60; day += 1) visitsOf(patient).book({ startTime: Date.now() + day * 86_400_000 });
  expect(await api.program.getAppointments()).toHaveLength(10);
  expect(await api.program.getAppointments({ count: 20, page: 2 })).toHaveLength(5);
});

test.each(BOTH)('monthly reports: list, detail and the answer that stays (%s)', async (_form, isHV) => {
  const { api } = signedInApp(isHV, 'rosa');
  const [{ id }] = await api.program.getMonthlySummaryReport(THIS_MONTH);
  // A month without reports is an empty list, not an error.
  expect(await api.program.getMonthlySummaryReport('201901')).toEqual([]);

  const report = await api.program.getMonthlySummaryReportById(id);
  // Over REST this name exists only because the report parser adds it.
  expect(report.BP?.data?.[0].systolic_blood_pressure.value).toBeGreaterThan(80);
  expect(report.BG?.data?.[0].blood_glucose.value).toBeGreaterThan(60);
  expect(report.BP?.statistics?.all.count).toBe(report.BP?.data?.length);

  await api.program.reviewMonthlySummaryReport(id, 'YES');
  // The report is fetched again, so the review has to be stored and not just echoed by the call
  // above.
  expect((await api.program.getMonthlySummaryReportById(id)).review).toMatchObject({ isHelpful: 'YES' });
});

describe('what only the GraphQL back end has', () => {
  test('self-evaluations and the change log', async () => {
    const { api } = signedInApp(false);
    const [visit] = await api.program.getAppointments();
    const { id } = await api.program.createSelfEvaluation(visit.id, { diabetesAns: 'TYPE_2', otherAreaAns: [] });
    await api.program.editSelfEvaluation(id, { diabetesAns: 'TYPE_1' });
    // The evaluation is read through its visit, which must show the edited answer under the id
    // from the creation.
    const [{ selfEvaluation }] = await api.program.getAppointments();
    expect(selfEvaluation).toMatchObject({ id, visitId: visit.id, diabetesAns: 'TYPE_1' });

    const [programme] = await api.program.getEnrolledPrograms();
    await api.program.editEnrolledProgram(programme.id, { ...walkingTask(1), activated: true });
    expect(await api.program.epChangeLogList('1')).toMatchObject([
      { enrolledProgramId: '1', change: { tasks: [{ type: 'EXERCISE', activated: true }] } },
    ]);
  });

  test('the product back end is not even asked', async () => {
    const { api } = signedInApp(true);
    const request = jest.spyOn(globalThis, 'fetch');
    // The calls all start while the array is built; the loop only awaits their outcomes. toBe fits
    // because the rejection is a bare string, not an Error.
    for (const call of [
      api.program.epChangeLogList('1'),
      api.program.createSelfEvaluation('1', {}),
      api.program.editSelfEvaluation('1', {}),
      api.medication.getMedication({ id: '1' }),
      api.userDevices.uploadUserDevicesInfo([]),
    ]) {
      await expect(call).rejects.toBe('Not support in HV');
    }
    // This one rejects with null instead of the message.
    await expect(api.user.upsertUserPreferenceSendOnlineClassNotice(true)).rejects.toBeNull();
    expect(request).not.toHaveBeenCalled();
  });
});
