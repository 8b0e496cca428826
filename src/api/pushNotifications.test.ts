import { Platform } from 'react-native';
import { deliverNotification, givePushToken, wouldShow } from '#/platform/doubles/pushNotifications';
import type { AppServices } from '#/store/services';
import type { PlainAction } from '#/store/store';
import { settled } from '#/testing/localBackend';
import { onlineApp, reconnect } from '#/testing/logsTesting';
import { profileOf } from '../../local-backend/patientRecord';
import { initializePushNotificationAPI } from './pushNotifications';

function setUp(userId?: string) {
  const events: (PlainAction | string)[] = [];
  const app = {
    store: {
      dispatch: (action: PlainAction) => events.push(action),
      getState: () => ({ auth: { isLoggedIn: Boolean(userId), user: { id: userId } } }),
    },
    api: { user: { upsertDeviceToken: async () => events.push('token sent') } },
  };
  initializePushNotificationAPI(app as unknown as AppServices);
  return events;
}

const changed = { status: 'behavioralGoalChanged', visitId: '7' };

describe.each(['android', 'ios'] as const)('on %s', (system) => {
  beforeEach(() => {
    jest.replaceProperty(Platform, 'OS', system);
  });
  afterEach(() => jest.restoreAllMocks());

  /** The same message as each system hands it over. */
  const record = (payload: object) =>
    system === 'android' ? { id: '1', ...payload } : { id: '1', data: { aps: { alert: { title: 'Hi' } }, ...payload } };

  test.each([
    ['notifyProgramChanged', 'PROGRAM_CAHNGED', { options: expect.objectContaining(changed) }],
    ['notifyVisitListChanged', 'VISIT_CAHNGED', {}],
    ['notifyConsentFormChanged', 'CONSENTFORM_CAHNGED', {}],
    ['New virtual class available!', 'ON_NOTIFICATION', null],
    ['NotifyProgramChanged', 'ON_NOTIFICATION', null],
    [undefined, 'ON_NOTIFICATION', null],
  ])('the title %s becomes %s', (title, action, fields) => {
    const events = setUp();
    const notification = record({ ...changed, title });
    deliverNotification(notification);
    expect(events).toEqual([
      { type: `NOTIFICATIONS::${action}`, ...(fields ? { title, ...fields } : { notification }) },
    ]);
  });

  test('a push that only causes a reload is not shown, any other is', () => {
    setUp();
    const reloads = ['notifyProgramChanged', 'notifyVisitListChanged', 'notifyConsentFormChanged'];
    const others = ['New virtual class available!', 'New message', undefined];
    expect([...reloads, ...others].filter((title) => wouldShow(record({ title })))).toEqual(others);
  });
});

test('iOS is told after the app has reacted, also to a notification without a payload', () => {
  const events = setUp();
  const notification = { finish: (result: string) => events.push(result) };
  deliverNotification(notification);
  expect(events).toEqual([{ type: 'NOTIFICATIONS::ON_NOTIFICATION', notification }, 'UIBackgroundFetchResultNoData']);
});

test('a token is kept, and sent on only while a patient is signed in', () => {
  const kept = { type: 'NOTIFICATIONS::ON_REGISTER', token: 'abc' };
  const signedOut = setUp();
  givePushToken('abc');
  expect(signedOut).toEqual([kept]);

  const signedIn = setUp('user');
  givePushToken('abc');
  expect(signedIn).toEqual([kept, 'token sent']);
});

test.each([true, false])(
  'a token that the back end has missed is sent until it is there (product: %s)',
  async (isHV) => {
    const { app, backend, patient } = onlineApp(isHV, 'maria');
    initializePushNotificationAPI(app);
    backend.faults.add({ kind: 'drop', path: isHV ? 'upsert-device-token' : 'upsertDeviceToken', times: 2 });
    givePushToken('abc');
    await settled();
    app.store.dispatch({ type: 'APP_STATE::APP_CAME_TO_FOREGROUND' });
    await settled();
    expect(profileOf(patient).pushToken).toBeNull();

    reconnect(app);
    await settled();
    expect(profileOf(patient).pushToken).toMatchObject({ token: 'abc' });

    const send = jest.spyOn(app.api!.user, 'upsertDeviceToken');
    reconnect(app);
    expect(send).not.toHaveBeenCalled();
  },
);
