import { Platform } from 'react-native';
import * as analytics from '#/analytics/client';
import * as medicationApi from '#/api/medicationApi';
import { initializePushNotificationAPI } from '#/api/pushNotifications';
import type { DueMedication } from '#/api/records/logRecords';
import { onRouteChanged } from '#/navigation/navService';
import { deliverNotification } from '#/platform/doubles/pushNotifications';
import type { PlainAction } from '#/store/store';
import { settled } from '#/testing/localBackend';
import { restarted } from '#/testing/logsTesting';
import { pressure } from '#/testing/measureFormTesting';
import { setOnline } from '#/testing/measurementsTesting';
import { signedInApp } from '#/testing/signedInApp';
import { takingLogOf } from '../../../local-backend/domains/medications';
import { hideLogMedicationPopup, hideNoticeDialog, updateMedicationLogRecord } from './medicationLog';

const DOSE_TIME = new Date(2025, 5, 4, 8).getTime();

function setUp() {
  const signedIn = signedInApp(true, 'maria', {
    navService: { initialized: true, navMode: 'patient' },
    netInfo: { isConnected: true },
  });
  const { app } = signedIn;
  initializePushNotificationAPI(app);
  const navigate = jest.fn();
  app.navigation.navigate = navigate;
  const tap = (aps: object, message = 'Tap here') =>
    deliverNotification({ message, userInteraction: true, data: { aps }, finish: () => {} });
  return { ...signedIn, navigate, tap, notifications: () => app.store.getState().notifications };
}

// Timers that outlive a test are dropped with the clock.
beforeEach(() => jest.useFakeTimers({ advanceTimers: true }));
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test.each([
  ['You have a new message!', undefined, 'Chat'],
  ['Time to measure', 'MEASUREMENT_REMINDER', 'Home'],
  ['Please sign', 'CONSENT_FORM', 'Home'],
  ['A new app', 'APP_UPDATE', 'Home'],
  ['Take your pills', 'MEDICATION_REMINDER', 'Medications'],
  ['Something else', 'toString', null],
  ['Something else', undefined, null],
])('a tap on "%s" (%s) opens %s', async (message, messageType, route) => {
  const { navigate, tap } = setUp();
  tap({ messageType }, message);
  expect(navigate).not.toHaveBeenCalled();
  await settled();
  expect(navigate.mock.calls).toEqual(route ? [[route]] : []);
});

test('a notification that only arrives opens nothing', async () => {
  const { navigate } = setUp();
  const data = { aps: { messageType: 'MEDICATION_REMINDER' } };
  deliverNotification({ message: 'Take your pills', userInteraction: false, data, finish: () => {} });
  await settled();
  expect(navigate).not.toHaveBeenCalled();
});

describe('while a reading is on its pages', () => {
  const MEASURE = { messageType: 'MEASUREMENT_REMINDER' };
  const MESSAGE = [{}, 'You have a new message!'] as const;

  async function measured() {
    const phone = setUp();
    onRouteChanged('TriageFirstMeasurementResultNewBp');
    phone.app.store.dispatch(pressure(192, 123));
    return phone;
  }

  test('the last tap waits until they are closed', async () => {
    const { navigate, tap } = await measured();
    tap(...MESSAGE);
    await settled();
    tap(MEASURE);
    await settled();
    onRouteChanged('MeasurementResultBp');
    await settled();
    expect(navigate).not.toHaveBeenCalled();
    onRouteChanged('Home');
    await settled();
    expect(navigate.mock.calls).toEqual([['Home']]);
    onRouteChanged('Health');
    await settled();
    expect(navigate).toHaveBeenCalledTimes(1);
  });

  test('during a video visit it waits no longer: its page may be what the care team speaks of', async () => {
    const { app, navigate, tap } = await measured();
    app.store.dispatch({
      type: 'VIDEO_MEETING::ON_MEETING_STATUS_CHANGED',
      event: { meetingStatus: 'MEETING_STATUS_INMEETING' },
    });
    tap(...MESSAGE);
    await settled();
    onRouteChanged('Home');
    await settled();
    expect(navigate.mock.calls).toEqual([['Chat']]);
  });

  test('a tap opens no page for the next patient', async () => {
    const { app, navigate, tap } = await measured();
    tap(...MESSAGE);
    await settled();
    app.store.dispatch({ type: 'AUTH::PROMISE_LOGOUT' });
    onRouteChanged('Login');
    await settled();
    expect(navigate).not.toHaveBeenCalled();
  });
});

test('a push that Android itself has shown opens its page without its words', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const { navigate } = setUp();
  deliverNotification({ userInteraction: true, messageType: 'MEDICATION_REMINDER' });
  await settled();
  expect(navigate.mock.calls).toEqual([['Medications']]);
});

describe.each(['ios', 'android'] as const)('on %s', (system) => {
  const ARTICLE = { messageType: 'Articles', linkUrl: 'https://example.org/salt' };

  function tapped(fields: object) {
    jest.replaceProperty(Platform, 'OS', system);
    const { app, navigate, tap } = setUp();
    if (system === 'ios') tap({ ...fields, alert: { title: 'Less salt' } });
    else deliverNotification({ message: 'Tap here', userInteraction: true, title: 'Less salt', ...fields });
    return { state: app.store.getState, navigate };
  }

  test('an article opens under its title, and leads back home', async () => {
    const { state, navigate } = tapped(ARTICLE);
    await settled();
    expect(state().education).toMatchObject({ linkUrl: ARTICLE.linkUrl, title: 'Less salt' });
    const [[{ routeName, params }]] = navigate.mock.calls;
    expect(routeName).toBe('EducationDetail');
    params.redirectBack();
    expect(navigate).toHaveBeenLastCalledWith('Home');
  });

  test('a monthly report opens by its id', async () => {
    const { state, navigate } = tapped({ messageType: 'MSR', msrId: 'report-7' });
    await settled();
    expect(state().mhr.handlingMHR).toEqual({ id: 'report-7' });
    expect(navigate.mock.calls).toEqual([['MonthlyHealthReport']]);
  });

  test.each([{ messageType: 'MSR' }, { messageType: 'Articles' }, { ...ARTICLE, linkUrl: 'javascript:alert(1)' }])(
    '%j opens nothing',
    async (fields) => {
      const { navigate } = tapped(fields);
      await settled();
      expect(navigate).not.toHaveBeenCalled();
    },
  );
});

test.each<[string, PlainAction]>([
  ['signed out', { type: 'AUTH::PROMISE_LOGOUT' }],
  [
    'the session has expired',
    { type: 'CARE_PLAN::REJECT_MEDICATION_LIST', error: { networkError: { statusCode: 401 } } },
  ],
])('a tap leads nowhere while %s', async (_case, action) => {
  const { app, navigate, tap } = setUp();
  app.store.dispatch(action);
  const track = jest.spyOn(analytics, 'trackWithProperties');
  tap({ messageType: 'MEASUREMENT_REMINDER' });
  await settled();
  expect(navigate).not.toHaveBeenCalled();
  expect(track.mock.calls.map(([event]) => event)).toContain('EVENT_USER_TAP_NOTIFICATION');
});

test('a tap leaves the result behind which the alert of an ended session waits', async () => {
  const { app, navigate, tap } = setUp();
  onRouteChanged('MeasurementResultBp');
  app.store.dispatch({ type: 'CARE_PLAN::REJECT_MEDICATION_LIST', error: { networkError: { statusCode: 401 } } });
  tap({}, 'You have a new message!');
  await settled();
  expect(navigate.mock.calls).toEqual([['Home']]);
});

describe('medication reminders', () => {
  test('the doses due are asked about until each is answered', async () => {
    const { app, patient, tap, notifications } = setUp();
    tap({ messageType: 'MEDICATION_REMINDER', scheduledTs: String(DOSE_TIME) });
    await settled();
    expect(notifications()).toMatchObject({ lastMedicationReminderScheduledTs: DOSE_TIME, logMedication: true });
    const doses = notifications().medicationReminderList[DOSE_TIME];
    expect(doses.map(({ medicationName }) => medicationName)).toEqual(['Metformin', 'Lisinopril', 'Atorvastatin']);

    const [first, ...others] = doses.map(({ medicationId }) => ({
      medicationId,
      scheduledTs: DOSE_TIME,
      status: 'Taken' as const,
    }));
    await app.store.dispatch(updateMedicationLogRecord(first));
    expect(notifications().medicationReminderList[DOSE_TIME]).toHaveLength(2);
    expect(notifications().logMedication).toBe(true);
    await app.store.dispatch(updateMedicationLogRecord(others));
    expect(takingLogOf(patient)).toEqual([first, ...others]);
    expect(notifications()).toMatchObject({
      medicationReminderList: {},
      logMedication: false,
      showLoggedMessage: true,
    });

    tap({ messageType: 'MEDICATION_REMINDER', scheduledTs: DOSE_TIME });
    await settled();
    expect(notifications()).toMatchObject({ logMedication: false, showNoticeDialog: true });
    app.store.dispatch(hideNoticeDialog());
    expect(notifications().showNoticeDialog).toBe(false);
  });

  test('a time without doses asks about none', async () => {
    const { tap, notifications } = setUp();
    jest.spyOn(medicationApi, 'getMedicationLogList').mockResolvedValue({ code: 200, data: { [DOSE_TIME]: [] } });
    tap({ messageType: 'MEDICATION_REMINDER', scheduledTs: DOSE_TIME });
    await settled();
    expect(notifications()).toMatchObject({ logMedication: false, showNoticeDialog: true });
  });

  /** The first of the doses that are asked about, and the patient's answers to it. */
  async function asked() {
    const phone = setUp();
    phone.tap({ messageType: 'MEDICATION_REMINDER', scheduledTs: DOSE_TIME });
    await settled();
    const [{ medicationId }] = phone.notifications().medicationReminderList[DOSE_TIME];
    const answer = async (status: 'Taken' | 'Skipped', { store } = phone.app) => {
      void store.dispatch(updateMedicationLogRecord({ medicationId, scheduledTs: DOSE_TIME, status })).catch(() => {});
      await settled();
    };
    const given = () => takingLogOf(phone.patient).map(({ status }) => status);
    const due = ({ store } = phone.app) => store.getState().notifications.medicationReminderList[DOSE_TIME].length;
    return { ...phone, answer, given, due };
  }

  test('an answer that fails to arrive leaves its dose due', async () => {
    const { backend, answer, given, due } = await asked();
    // The back end can be asked again, and doesn't have it.
    backend.faults.add({ kind: 'drop', path: 'taking-log', times: 1 });
    await answer('Skipped');
    expect([due(), given()]).toEqual([3, []]);
    await answer('Skipped');
    expect([due(), given()]).toEqual([2, ['Skipped']]);
  });

  test('an answer whose fate nobody knows is stored once, also by the app’s next run', async () => {
    const { app, backend, answer, given, due } = await asked();
    backend.faults.add({ kind: 'lose-answer', path: 'taking-log' });
    await answer('Taken');
    backend.faults.clear();
    const next = restarted(app, 'notifications');
    setOnline(next, true);
    await answer('Taken', next);
    expect([due(next), given()]).toEqual([2, ['Taken']]);
  });

  test('the last word counts, whatever became of those before it', async () => {
    const { backend, answer, given, due } = await asked();
    backend.faults.add({ kind: 'lose-answer', path: 'taking-log' });
    await answer('Taken');
    backend.faults.clear();
    // This one never arrives, and the back end asks for the dose no more.
    backend.faults.add({ kind: 'drop', path: 'taking-log', times: 1 });
    await answer('Skipped');
    expect(due()).toBe(3);
    await answer('Skipped');
    expect([due(), given()]).toEqual([2, ['Taken', 'Skipped']]);
  });

  test('the last word counts, too, when it waits for another dose’s answer while the next reminder is tapped', async () => {
    const { app, backend, tap, notifications, answer, given } = await asked();
    backend.faults.add({ kind: 'lose-answer', path: 'taking-log', times: 2 });
    await answer('Skipped');
    const release = backend.faults.hold('taking-log');
    const [, { medicationId }] = notifications().medicationReminderList[DOSE_TIME];
    void app.store.dispatch(updateMedicationLogRecord({ medicationId, scheduledTs: DOSE_TIME, status: 'Taken' }));
    await answer('Taken');
    tap({ messageType: 'MEDICATION_REMINDER', scheduledTs: DOSE_TIME + 12 * 3_600_000 });
    release();
    await settled();
    expect(given()).toEqual(['Skipped', 'Taken', 'Taken']);
  });

  test('the last word counts, too, when the one before it still waits for another dose’s answer', async () => {
    const { app, backend, notifications, answer, given } = await asked();
    const release = backend.faults.hold('taking-log');
    const [, { medicationId }] = notifications().medicationReminderList[DOSE_TIME];
    void app.store.dispatch(updateMedicationLogRecord({ medicationId, scheduledTs: DOSE_TIME, status: 'Taken' }));
    await answer('Skipped');
    await answer('Taken');
    release();
    await settled();
    expect(given()).toEqual(['Taken', 'Skipped', 'Taken']);
  });

  test('a dose whose last answer has failed is asked about again, also when the back end has the one before it', async () => {
    const { app, backend, tap, notifications, answer, given } = await asked();
    backend.faults.add({ kind: 'lose-answer', path: 'taking-log' });
    await answer('Taken');
    backend.faults.clear();
    backend.faults.add({ kind: 'drop', path: 'taking-log', times: 1 });
    await answer('Skipped');
    app.store.dispatch(hideLogMedicationPopup());
    tap({ messageType: 'MEDICATION_REMINDER', scheduledTs: DOSE_TIME });
    await settled();
    expect(notifications()).toMatchObject({
      logMedication: true,
      medicationReminderList: { [DOSE_TIME]: { length: 3 } },
    });
    await answer('Skipped');
    expect(given()).toEqual(['Taken', 'Skipped']);
  });

  test('a dose stays due until its last answer has arrived', async () => {
    const { backend, answer, given, due } = await asked();
    const release = backend.faults.hold('taking-log', 'answer');
    await answer('Skipped');
    backend.faults.add({ kind: 'drop', path: 'taking-log', times: 1 });
    await answer('Taken');
    release();
    await settled();
    expect([due(), given()]).toEqual([3, ['Skipped']]);
    await answer('Taken');
    expect([due(), given()]).toEqual([2, ['Skipped', 'Taken']]);
  });

  test('no reminder’s date stands over the doses of another', async () => {
    const { backend, tap, notifications } = await asked();
    const release = backend.faults.hold('taking-log/list');
    tap({ messageType: 'MEDICATION_REMINDER', scheduledTs: DOSE_TIME + 86_400_000 });
    await settled();
    expect(notifications()).toMatchObject({ logMedication: false, medicationReminderList: {} });
    // Back to the first one, whose doses come before the other's.
    tap({ messageType: 'MEDICATION_REMINDER', scheduledTs: DOSE_TIME });
    await settled();
    release();
    await settled();
    const { lastMedicationReminderScheduledTs, medicationReminderList } = notifications();
    expect(Object.keys(medicationReminderList)).toEqual([String(lastMedicationReminderScheduledTs)]);
  });

  test('the morning’s answer leaves the same medicine due in the evening', async () => {
    const { app, notifications } = setUp();
    const evening = DOSE_TIME + 12 * 3_600_000;
    const dose = { medicationId: btoa('medications:1001-1') } as DueMedication;
    const payload = { [DOSE_TIME]: [dose], [evening]: [dose] };
    app.store.dispatch({ type: 'NOTIFICATIONS::SAVE_MEDICATION_REMINDER_LIST', payload });
    await app.store.dispatch(updateMedicationLogRecord({ ...dose, scheduledTs: DOSE_TIME, status: 'Taken' }));
    expect(notifications().medicationReminderList).toEqual({ [evening]: [dose] });
  });

  test('the dose time may stand beside the push fields', async () => {
    const { notifications } = setUp();
    const data = { aps: { messageType: 'MEDICATION_REMINDER' } };
    const push = { message: 'Tap here', userInteraction: true, data, scheduledTs: DOSE_TIME, finish: () => {} };
    deliverNotification(push);
    await settled();
    expect(notifications()).toMatchObject({ lastMedicationReminderScheduledTs: DOSE_TIME, logMedication: true });
  });

  test.each([undefined, null, '', '1/../2', 'soon'])('%j is no dose time', async (scheduledTs) => {
    const { tap, notifications } = setUp();
    tap({ messageType: 'MEDICATION_REMINDER', scheduledTs });
    await settled();
    expect(notifications()).toMatchObject({
      lastMedicationReminderScheduledTs: null,
      logMedication: false,
      showNoticeDialog: false,
    });
  });
});
