import * as analytics from '#/analytics/client';
import { initializePushNotificationAPI } from '#/api/pushNotifications';
import { deliverNotification } from '#/platform/doubles/pushNotifications';
import type { PlainAction } from '#/store/store';
import { signedInApp } from '#/testing/signedInApp';
import { takingLogOf } from '../../../local-backend/domains/medications';
import { hideNoticeDialog, updateMedicationLogRecord } from './medicationLog';

const DOSE_TIME = new Date(2025, 5, 4, 8).getTime();
const settled = () => new Promise((resolve) => setTimeout(resolve, 30));

function setUp() {
  const signedIn = signedInApp(true, 'maria', { navService: { navMode: 'patient' } });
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

  test('an answer that fails to arrive leaves its dose due', async () => {
    const { app, backend, tap, notifications } = setUp();
    tap({ messageType: 'MEDICATION_REMINDER', scheduledTs: DOSE_TIME });
    await settled();
    const before = notifications();
    backend.faults.add({ kind: 'drop', path: 'taking-log' });
    const [{ medicationId }] = before.medicationReminderList[DOSE_TIME];
    const answer = app.store.dispatch(
      updateMedicationLogRecord({ medicationId, scheduledTs: DOSE_TIME, status: 'Skipped' }),
    );
    await expect(answer).rejects.toBeDefined();
    expect(notifications()).toEqual(before);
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
