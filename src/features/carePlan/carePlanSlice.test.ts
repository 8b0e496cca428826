import * as analytics from '#/analytics/client';
import { logout } from '#/auth/authSlice';
import { delay } from '#/lib/utilities';
import { resetPatientStack } from '#/navigation/patientStack';
import { changeAppState, resetAppState } from '#/platform/doubles/foreground';
import type { Store } from '#/store/store';
import { settled } from '#/testing/localBackend';
import { phone, setOnline } from '#/testing/measurementsTesting';
import { signedInApp } from '#/testing/signedInApp';
import { customizationOf } from '../../../local-backend/domains/customization';
import { visitsOf } from '../../../local-backend/domains/visits';
import {
  careTeamSelector,
  changeCareTeamSortOrder,
  contactInfoSelector,
  getMedication,
  loadAppointments,
  loadPrograms,
  medicationList,
  preLoadPrograms,
  upcomingAppointmentsSelector,
} from './carePlanSlice';
import { loadConsent } from './consentForm';
import { withoutMeetingPasswords } from './visitList';

jest.mock('#/navigation/patientStack', () => ({ resetPatientStack: jest.fn() }));
// The app stays where it is: opening it would start the loads of patient mode.
jest.mock('#/features/shell/redirectSlice', () => ({ initRedirect: () => () => ({}) }));

const online = { netInfo: { isConnected: true } };

/** The slices that change, in order. */
function changesOf(store: Store) {
  const changes: string[] = [];
  let last = store.getState();
  store.subscribe(() => {
    const next = store.getState();
    if (next.functionality !== last.functionality) changes.push('customization');
    if (next.carePlan !== last.carePlan) changes.push('programmes');
    last = next;
  });
  return changes;
}

describe('the load that ends a sign-in', () => {
  test.each([true, false])(
    'brings the customisation first, then the programmes (product back end: %s)',
    async (isHV) => {
      const { app, patient } = signedInApp(isHV, 'maria', online);
      Object.assign(customizationOf(patient), {
        education: false,
        dexcomToken: { tokenStatus: 'ACTIVE', token: 'secret' },
      });
      const track = jest.spyOn(analytics, 'trackWithProperties');
      const changes = changesOf(app.store);
      await app.store.dispatch(preLoadPrograms());
      expect(changes).toEqual(['customization', 'programmes']);
      const { carePlan, functionality } = app.store.getState();
      expect(carePlan.programs[0].name).toContain('Diabetes');
      expect(carePlan.vitals?.length).toBe(isHV ? 5 : undefined);
      expect(functionality.education).toBe(false);
      expect(JSON.stringify(track.mock.calls)).not.toContain('secret');
      expect(JSON.stringify(functionality)).not.toContain('secret');
    },
  );

  test('goes on without the customisation', async () => {
    const { app, backend } = signedInApp(true, 'maria', online);
    backend.faults.add({ kind: 'refuse', path: '/app-functions', code: 500 });
    const before = app.store.getState().functionality;
    await app.store.dispatch(preLoadPrograms());
    expect(app.store.getState().functionality).toEqual(before);
    expect(app.store.getState().carePlan.programs).toHaveLength(1);
  });

  test.each(['refuse', 'drop'] as const)('leads back to signed out when the programmes fail (%s)', async (kind) => {
    const { app, backend } = signedInApp(true, 'maria', online);
    backend.faults.add({ kind, path: '/enrolled-programs' });
    await app.store.dispatch(preLoadPrograms());
    expect(app.store.getState().auth.isLoggedIn).toBe(false);
    expect(app.store.getState().carePlan.programs).toEqual([]);
  });

  test('says nothing more once the session it began in has ended', async () => {
    const { app, backend } = signedInApp(true, 'maria', online);
    backend.faults.add({ kind: 'drop', path: '/enrolled-programs' });
    const load = app.store.dispatch(preLoadPrograms());
    const { auth } = app.store.getState();
    await app.store.dispatch(logout());
    app.store.dispatch({ type: 'persist/REHYDRATE', payload: { auth } });
    await load;
    expect(app.store.getState().auth.isLoggedIn).toBe(true);
  });
});

describe('reloads', () => {
  beforeEach(() => jest.mocked(resetPatientStack).mockClear());

  test('programmes are loaded once in five minutes unless forced, and never offline', async () => {
    const { app, backend } = signedInApp(true, 'maria', online);
    const request = jest.spyOn(backend.app, 'fetch');
    const loads = async (force?: boolean) => {
      request.mockClear();
      await app.store.dispatch(loadPrograms(force));
      // Every load also reports the phone, some time later.
      return request.mock.calls.filter(([{ url }]) => !url.endsWith('/phone-report-info')).length;
    };
    expect([await loads(), await loads(), await loads(true)]).toEqual([1, 0, 1]);
    app.store.dispatch({ type: 'persist/REHYDRATE', payload: { netInfo: { isConnected: false } } as never });
    expect(await loads(true)).toBe(0);
  });

  test('the patient’s pages follow the enrolment', async () => {
    const { app, patient } = signedInApp(true, 'maria', { ...online, navService: { currentRouteName: 'HomeForGP' } });
    await app.store.dispatch(loadPrograms(true));
    patient.enrolled = false;
    await app.store.dispatch(loadPrograms(true));
    expect(app.store.getState().carePlan.programs).toEqual([]);
    await app.store.dispatch(loadPrograms(true));
    await settled();
    expect(jest.mocked(resetPatientStack).mock.calls).toEqual([['Main'], ['BeforeEnrollPage'], ['BeforeEnrollPage']]);
  });

  test('a programme that came under another page opens the main tabs on the way back', async () => {
    const { app } = signedInApp(true, 'maria', { ...online, navService: { currentRouteName: 'Languages' } });
    await app.store.dispatch(loadPrograms(true));
    await settled();
    expect(resetPatientStack).not.toHaveBeenCalled();
    app.store.dispatch({ type: 'NAV_SERVICE::ROUTE_CHANGED', routeName: 'HomeForGP' });
    await settled();
    expect(jest.mocked(resetPatientStack).mock.calls).toEqual([['Main']]);
  });

  test('the end of an enrolment doesn’t show after a reading by whose end there is a programme again', async () => {
    const { app, patient } = signedInApp(true, 'maria', online);
    app.store.dispatch({ type: 'NAV_SERVICE::ROUTE_CHANGED', routeName: 'MeasureWithRD6' });
    for (const enrolled of [false, true]) {
      patient.enrolled = enrolled;
      await app.store.dispatch(loadPrograms(true));
    }
    app.store.dispatch({ type: 'NAV_SERVICE::ROUTE_CHANGED', routeName: 'Home' });
    await settled();
    expect(resetPatientStack).not.toHaveBeenCalled();
  });

  test('a failed load is tried again after ten seconds', async () => {
    const { app, backend } = signedInApp(true, 'maria', online);
    jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
    try {
      backend.faults.add({ kind: 'refuse', path: '/enrolled-programs', times: 1 });
      const load = app.store.dispatch(loadPrograms(true));
      await jest.advanceTimersByTimeAsync(100);
      await load;
      expect(app.store.getState().carePlan.loadProgramsError).toBeTruthy();
      await jest.advanceTimersByTimeAsync(9_800);
      expect(app.store.getState().carePlan.programs).toEqual([]);
      await jest.advanceTimersByTimeAsync(500);
      expect(app.store.getState().carePlan).toMatchObject({
        programs: [{ status: 'STARTED' }],
        loadProgramsError: null,
      });
    } finally {
      jest.useRealTimers();
    }
  });

  test('pushes reload what has changed two seconds later', async () => {
    const { app, patient } = signedInApp(true, 'maria', online);
    jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
    try {
      const { store } = app;
      const goalChanged = { title: 'notifyProgramChanged', status: 'behavioralGoalChanged' };
      store.dispatch({ type: 'NOTIFICATIONS::PROGRAM_CAHNGED', title: goalChanged.title, options: goalChanged });
      store.dispatch({ type: 'NOTIFICATIONS::VISIT_CAHNGED', title: 'notifyVisitListChanged' });
      await jest.advanceTimersByTimeAsync(2_500);
      expect(store.getState().carePlan.appointments).toHaveLength(visitsOf(patient).list.length);
      expect(store.getState().carePlan.programs).toEqual([]);
      expect(store.getState().videoMeeting.visitHasBehavioralChange).toBeNull();

      const options = { ...goalChanged, visitId: 'v1' };
      store.dispatch({ type: 'NOTIFICATIONS::PROGRAM_CAHNGED', title: options.title, options });
      await jest.advanceTimersByTimeAsync(2_500);
      expect(store.getState().videoMeeting.visitHasBehavioralChange).toBe('v1');
    } finally {
      jest.useRealTimers();
    }
  });
});

describe('visits', () => {
  test('today’s visit is found behind many that are booked ahead', async () => {
    const { app, patient } = signedInApp(true, 'maria', online);
    const today = visitsOf(patient).book({ startTime: Date.now() + 60_000 });
    for (let day = 2; day < 30; day += 1) visitsOf(patient).book({ startTime: Date.now() + day * 86_400_000 });
    await app.store.dispatch(loadAppointments());
    expect(app.store.getState().carePlan.upcomingAppointments[0].id).toBe(today.id);
  });

  test('today counts from local midnight; visits already checked out come last', () => {
    const { app } = signedInApp(true);
    const midnight = new Date().setHours(0, 0, 0, 0);
    const visit = (id: string, appointmentAt: number, checkoutAt: number | null = null) => ({
      id,
      appointmentAt,
      checkinAt: null,
      checkoutAt,
    });
    const appointments = [
      visit('later', midnight + 2),
      visit('yesterday', midnight - 1),
      visit('over', midnight, midnight + 1),
      visit('last week', midnight - 9),
      visit('now', midnight + 1),
      visit('unknown', Number.NaN),
    ];
    app.store.dispatch({ type: 'CARE_PLAN::RESOLVE_LOAD_APPOINTMENTS', appointments });
    const { upcomingAppointments, previousAppointments } = app.store.getState().carePlan;
    expect(upcomingAppointments.map(({ id }) => id)).toEqual(['now', 'later', 'over']);
    expect(previousAppointments.map(({ id }) => id)).toEqual(['yesterday', 'last week']);

    // Midnight passes without a network.
    jest.useFakeTimers({ now: midnight + 26 * 3_600_000 });
    app.store.dispatch({ type: 'APP_STATE::MINUTE_BEGAN' });
    expect(app.store.getState().carePlan).toMatchObject({ upcomingAppointments: [] });
    expect(app.store.getState().carePlan.previousAppointments).toHaveLength(5);
    jest.useRealTimers();
  });

  test.each([
    [true, 'Amy Chen(RD/HC), Daniel Ruiz(CA)'],
    [false, 'Daniel Ruiz(CA), Amy Chen(RD)'],
  ])('who takes part (product back end: %s)', async (isHV, participants) => {
    const { app } = signedInApp(isHV, 'maria', online);
    await app.store.dispatch(loadAppointments());
    expect(upcomingAppointmentsSelector(app.store.getState())[0]).toMatchObject({ participants });
  });

  test('what a start off line has not loaded comes with the network', async () => {
    const { app } = signedInApp(true, 'maria');
    setOnline(app, true);
    await settled();
    const { programs, appointments } = app.store.getState().carePlan;
    expect(programs).toHaveLength(1);
    expect(appointments).toHaveLength(5);
  });

  test('the meetings’ passwords don’t go into plain storage, and after a start off line they come with the network', async () => {
    const { app } = signedInApp(true, 'maria', online);
    await app.store.dispatch(loadAppointments());
    const { carePlan } = app.store.getState();
    expect(JSON.stringify(carePlan)).toContain('"password"');
    expect(JSON.stringify(withoutMeetingPasswords(carePlan))).not.toContain('password');

    const next = signedInApp(true, 'maria', { carePlan: withoutMeetingPasswords(carePlan) }).app;
    setOnline(next, true);
    await settled();
    expect(next.store.getState().carePlan.upcomingAppointments[0].zoomCredential).toBeTruthy();
  });
});

test('the care team: primary members first, in the patient’s order when there is one', async () => {
  const { app } = signedInApp(true, 'maria', online);
  expect(contactInfoSelector(app.store.getState())).toBeNull();
  await app.store.dispatch(loadPrograms());
  expect(careTeamSelector(app.store.getState()).map(({ fullName }) => fullName)).toEqual([
    'Helen Park',
    'Daniel Ruiz',
    'Amy Chen',
  ]);
  expect(contactInfoSelector(app.store.getState())).toMatchObject({ contactName: 'Halvora Care Team' });
  app.store.dispatch(changeCareTeamSortOrder([2, 0]));
  expect(app.store.getState().carePlan.sortedMembers.map(({ fullName }) => fullName)).toEqual([
    'Amy Chen',
    'Helen Park',
  ]);
});

test.each([true, false])('medications without those that have ended (product back end: %s)', async (isHV) => {
  const { app } = signedInApp(isHV, 'maria', online);
  await app.store.dispatch(medicationList());
  const [first, ...others] = app.store.getState().carePlan.medications ?? [];
  expect(others).toHaveLength(2);
  await app.store.dispatch(getMedication({ id: first.id }));
  expect(app.store.getState().carePlan.medication).toMatchObject({ name: 'Metformin', instruction: 'WITH_MEAL' });

  const [ended, running] = [0, 86_400_000].map((left) => ({ ...first, endDate: Date.now() + left }));
  app.store.dispatch({ type: 'CARE_PLAN::RESOLVE_MEDICATION_LIST', medications: [ended, running, ...others] });
  expect(app.store.getState().carePlan.medications).toEqual([running, ...others]);
});

test('a medication that comes late leaves the one that was opened after it', async () => {
  const { app, backend } = signedInApp(false, 'maria', online);
  const { dispatch, getState } = app.store;
  await dispatch(medicationList());
  const [first, next] = getState().carePlan.medications ?? [];
  const release = backend.faults.hold('getMedication', 'answer');
  const loading = dispatch(getMedication(first));
  await settled();
  await dispatch(getMedication(next));
  release();
  await loading;
  expect(getState().carePlan.medication?.name).toBe(next.name);
});

test('a sign-out empties the care plan', async () => {
  const { app } = signedInApp(true, 'maria', online);
  await app.store.dispatch(loadPrograms());
  app.store.dispatch({ type: 'APP::LOGOUT_RESET' });
  expect(app.store.getState().carePlan).toMatchObject({ programs: [], reminded: true, lastLoadProgramsTime: null });
});

test('during an outage each load is repeated every ten seconds, however often the patient comes back', async () => {
  resetAppState();
  const { dispatch } = phone();
  dispatch({ type: 'APP::MOUNT' });
  const asked = { 'enrolled-programs': 0, 'clinic-event': 0, 'consent-form': 0 };
  globalThis.fetch = (async (address: string) => {
    for (const load of Object.keys(asked) as (keyof typeof asked)[]) if (address.includes(load)) asked[load] += 1;
    return new Response('{"code":500}');
  }) as never;
  for (let visit = 0; visit < 5; visit++) {
    changeAppState('background');
    changeAppState('active');
    await delay(3000);
  }
  for (const load of Object.keys(asked) as (keyof typeof asked)[]) asked[load] = 0;
  await delay(60_000);
  expect(asked).toEqual({ 'enrolled-programs': 6, 'clinic-event': 6, 'consent-form': 6 });
});

test('an expired session is asked for nothing again until the patient signs in', async () => {
  const { app, backend } = signedInApp(true, 'maria', online);
  backend.expireSessions();
  for (const load of [loadPrograms(true), loadAppointments(true), loadConsent(true)]) await app.store.dispatch(load);
  const asked = jest.spyOn(globalThis, 'fetch');
  await delay(60_000);
  expect(asked).not.toHaveBeenCalled();
});
