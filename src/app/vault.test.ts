import { loginWithUsernamePassWord } from '#/api/authApi';
import { parseAuthInfo } from '#/api/parsers/profileParsers';
import { login, logout, type SignIn } from '#/auth/authSlice';
import { selectPhotoAndShareToChat, waitingPhotoPaths } from '#/features/chat/photoSlice';
import { backToHomePage, selectVitalGroup, submitNewMeasurement } from '#/measurement/form/measureFormSlice';
import { putFile } from '#/platform/doubles/files';
import { resetSecureStorage, secureStorage } from '#/platform/doubles/secureStorage';
import { resetStorage, storage } from '#/platform/doubles/storage';
import { type Persistor, persistStore } from '#/store/persistence';
import { useLocalBackend } from '#/testing/localBackend';
import { pressure } from '#/testing/measureFormTesting';
import { reading, setOnline, take } from '#/testing/measurementsTesting';
import { createTestApp } from '#/testing/testApp';
import { VITAL_GROUP_BP } from '#/vitals/vitalGroups';
import { DEMO_PASSWORD } from '../../local-backend/patients';
import { vault } from './vault';

/* What survives a kill when storage fails, or when the kill falls between the writes of two slices. */

const FOR_GOOD = Number.POSITIVE_INFINITY;
const pass = (milliseconds = 50) => jest.advanceTimersByTimeAsync(milliseconds);
const REAL = new Map([storage, secureStorage].map((door) => [door, { ...door }]));

function fail(method: 'getItem' | 'setItem', key: string, times = FOR_GOOD, door = storage) {
  const real = door[method] as (key: string, value?: string) => Promise<never>;
  let left = times;
  door[method] = (name: string, value?: string): Promise<never> => {
    if (name !== key || left === 0) return real(name, value);
    left -= 1;
    return Promise.reject(new Error('Storage fails'));
  };
}
function mend() {
  for (const [door, real] of REAL) Object.assign(door, real);
}

let persistor: Persistor | undefined;
let backend: ReturnType<typeof useLocalBackend>;

/** Kills the app, if it runs, and starts it off line. Faults of storage end with the start. */
async function start() {
  persistor?.stop();
  const app = createTestApp();
  const { dispatch, getState } = app.store;
  persistor = persistStore(app.store, vault, () => {
    mend();
    dispatch({ type: 'APP::READY' });
  });
  await pass(3000);
  return {
    app,
    dispatch,
    getState,
    waiting: () => getState().measurements.BP.offlineMeasurements.map(({ vitals }) => vitals.systolic),
    take: async (systolic: number) => {
      take(app, reading('BP', systolic, { vitals: { systolic, diastolic: 70 } }));
      await pass();
    },
    /** The reading stays on its pages. */
    measure: async (systolic: number) => {
      dispatch(selectVitalGroup(VITAL_GROUP_BP));
      dispatch(pressure(systolic, 70));
      await pass();
    },
    signIn: async (username: string) => {
      const answer = loginWithUsernamePassWord(getState(), username, DEMO_PASSWORD);
      await pass();
      dispatch(login({ ...parseAuthInfo(await answer), isHV: true }));
      await pass();
    },
    signOut: async () => {
      void dispatch(logout());
      await pass();
    },
  };
}

async function mariasPhone() {
  const phone = await start();
  await phone.signIn('maria');
  return phone;
}

beforeEach(() => {
  for (const method of ['log', 'warn', 'debug'] as const) jest.spyOn(console, method).mockImplementation();
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  backend = useLocalBackend();
  resetStorage();
  resetSecureStorage();
});
afterEach(() => {
  mend();
  persistor?.stop();
  jest.useRealTimers();
});

test.each([
  ['halvora:measurements', storage],
  ['halvora:auth', storage],
  ['halvora-session', secureStorage],
])('a failed read of %s is made again, and what stays unread is there at the next start', async (key, door) => {
  await (await mariasPhone()).take(121);
  for (const times of [2, FOR_GOOD, 0]) {
    fail('getItem', key, times, door);
    const phone = await start();
    const { auth, userProfile } = phone.getState();
    if (times !== FOR_GOOD)
      expect([auth.isLoggedIn, userProfile.firstName, phone.waiting()]).toEqual([true, 'Maria', [121]]);
  }
});

test('a reading taken while the earlier ones can’t be read is kept with them, once', async () => {
  await (await mariasPhone()).take(121);
  fail('getItem', 'halvora:measurements');
  await (await start()).take(122);
  expect((await start()).waiting()).toEqual([121, 122]);
  expect(await storage.getItem('halvora:measurements:aside')).toBeNull();
  expect((await start()).waiting()).toEqual([121, 122]);
});

test('the form keeps its reading in storage for as long as the buffer can’t be written', async () => {
  const { measure, dispatch } = await mariasPhone();
  await measure(121);
  fail('setItem', 'halvora:measurements');
  dispatch(submitNewMeasurement('BP'));
  dispatch(backToHomePage('BP'));
  await pass();
  expect((await start()).waiting()).toEqual([121]);
});

test('a photo stays in its stored queue for as long as the chat can’t be written', async () => {
  const { app, dispatch, getState } = await mariasPhone();
  putFile('a.jpg', new Uint8Array([1]));
  dispatch(selectPhotoAndShareToChat('a.jpg'));
  await pass();
  fail('setItem', 'halvora:chat');
  backend.faults.add({ kind: 'drop', path: 'publish' });
  setOnline(app, true);
  await pass(1000);
  expect(waitingPhotoPaths(getState())).toEqual([]);
  expect(waitingPhotoPaths((await start()).getState())).toEqual(['a.jpg']);
});

test('a reading that was uploaded before the form could be written isn’t rescued', async () => {
  const { app, measure, dispatch, getState } = await mariasPhone();
  await measure(121);
  fail('setItem', 'halvora:measureForm');
  setOnline(app, true);
  dispatch(submitNewMeasurement('BP'));
  await pass();
  expect(getState().measurements.BP.measurements[0]).toMatchObject({
    vitals: { systolic: 121 },
    id: expect.any(String),
  });
  expect((await start()).waiting()).toEqual([]);
});

test('killed after a sign-in was written and before the readings were, the filed ones come back', async () => {
  const before = await mariasPhone();
  await before.take(121);
  await before.signOut();
  fail('setItem', 'halvora:measurements');
  await before.signIn('maria');

  const phone = await start();
  expect(phone.waiting()).toEqual([121]);
  await phone.take(122);
  await phone.signOut();
  await phone.signIn('maria');
  expect(phone.waiting()).toEqual([121, 122]);
});

test('a reading left on its pages waits for its own patient when the session’s record is lost', async () => {
  await (await mariasPhone()).measure(185);
  await storage.setItem('halvora:auth', '{"isLog');
  const phone = await start();
  await phone.signIn('james');
  expect(phone.waiting()).toEqual([]);
  await phone.signOut();
  await phone.signIn('maria');
  expect(phone.waiting()).toEqual([185]);
});

test('a slice that still holds the patient before isn’t restored for the next one', async () => {
  await mariasPhone();
  expect((await start()).getState().userProfile.firstName).toBe('Maria');
  const before = await start();
  fail('setItem', 'halvora:userProfile');
  await before.signOut();
  await before.signIn('james');
  const { auth, userProfile } = (await start()).getState();
  expect(auth.user.username).toBe('james');
  expect(userProfile.firstName).not.toBe('Maria');
});

test('killed at any point of a change of patients, nothing of the first one is there for the next', async () => {
  const mariasVisit = { id: '7', expiresAt: Date.now(), msg: '', duration: '1 days' };
  for (let writes = 0, isWhole = false; !isWhole; writes += 1) {
    resetStorage();
    resetSecureStorage();
    const phone = await mariasPhone();
    phone.dispatch({ type: 'NOTIFICATIONS::SAVE_MEDICATION_REMINDER_LIST', payload: { 1: [] } });
    phone.dispatch({ type: 'NOTIFICATIONS::SCHEDULE_NOTIFICATION', ...mariasVisit });
    phone.dispatch({
      type: 'VIDEO_MEETING::RESOLVE_LOAD_CONSENT_HISTORY',
      signedConsentList: [{ id: 'hers' } as never],
    });
    phone.dispatch({ type: 'CHAT::ADD_OFFLINE_MESSAGE', id: 'hers', payload: { type: 'text' }, channel: '' });
    await persistor?.flush();
    let left = writes;
    for (const door of [storage, secureStorage]) {
      const real = REAL.get(door)!.setItem;
      door.setItem = async (key: string, value: string) => {
        if (left === 0) throw new Error('Killed');
        left -= 1;
        return real(key, value);
      };
    }
    await phone.signOut();
    await phone.signIn('james');
    isWhole = left > 0;
    const { auth, notifications, videoMeeting, chat } = (await start()).getState();
    if (auth.user.username === 'maria') continue;
    expect([writes, notifications.medicationReminderList, videoMeeting.signedConsentList]).toEqual([writes, {}, []]);
    expect([writes, chat.offlineMessageRequests]).toEqual([writes, []]);
  }
});

test('plain storage holds no meeting’s password', async () => {
  const { dispatch } = await mariasPhone();
  const zoomCredential = { meetingNumber: '1', password: 'a secret', signature: 'a secret' };
  const visit = { id: '1', category: 'VIRTUAL', appointmentAt: Date.now(), checkoutAt: null, zoomCredential };
  dispatch({ type: 'CARE_PLAN::RESOLVE_LOAD_APPOINTMENTS', appointments: [visit as never] });
  await persistor?.flush();
  const stored = await storage.getItem('halvora:carePlan');
  expect(stored).toContain('VIRTUAL');
  expect(stored).not.toContain('a secret');
});

test('a session comes back with the back end that gave it, though the switches weren’t written', async () => {
  const before = await mariasPhone();
  const { user, sessionCredentials, chatInfo } = before.getState().auth;
  await before.signOut();
  fail('setItem', 'halvora:functionality');
  before.dispatch({
    type: 'FUNCTIONALITY::SET_SERVER_TYPE',
    ...({ user, sessionCredentials, chatInfo } as SignIn),
    isHV: false,
  });
  await persistor?.flush();
  expect((await start()).getState()).toMatchObject({ auth: { isLoggedIn: true }, functionality: { isHV: false } });
});

test('a reading on its pages outlasts a failed load of the programmes and another patient’s sign-in', async () => {
  const phone = await mariasPhone();
  await phone.measure(185);
  phone.dispatch({ type: 'CARE_PLAN::GET_PROGRAM_CONFIG_FAILED', errorMessage: { title: '', description: '' } });
  await phone.signIn('james');
  await phone.signOut();
  await phone.signIn('maria');
  expect(phone.waiting()).toEqual([185]);
});
