import { medicationList } from '#/features/carePlan/carePlanSlice';
import { loadConsent } from '#/features/carePlan/consentForm';
import { selectPhotoAndShareToChat } from '#/features/chat/photoSlice';
import { loadOrders } from '#/features/settings/orderSuppliesSlice';
import { t } from '#/i18n/translator';
import { loadMeasurements } from '#/measurement/readings/loading';
import { raiseDeviceEvent } from '#/platform/deviceEvents';
import { renamePhone } from '#/platform/doubles/deviceInformation';
import { listFiles, putFile } from '#/platform/doubles/files';
import { changeAppState, resetAppState } from '#/platform/doubles/foreground';
import { setTimeZone } from '#/platform/doubles/localization';
import * as phone from '#/platform/doubles/phone';
import { resetSecureStorage, secureStorage } from '#/platform/doubles/secureStorage';
import { resetStorage, storage } from '#/platform/doubles/storage';
import { CAMERA_FOLDER, DOCUMENT_FOLDER, documentPath } from '#/platform/filePaths';
import { PERSISTED_KEYS } from '#/store/persistence';
import type { PlainAction } from '#/store/store';
import { useLocalBackend } from '#/testing/localBackend';
import { reading, setOnline, take } from '#/testing/measurementsTesting';
import { conversationOf } from '../../local-backend/domains/chat/conversation';
import { mealsOf } from '../../local-backend/domains/food';
import { symptomLogsOf } from '../../local-backend/domains/symptoms';
import { readingsOf } from '../../local-backend/readings';
import { onAppDidMount, onInitializeApp, stopApp } from './startUp';

beforeEach(() => {
  for (const method of ['log', 'debug', 'warn'] as const) jest.spyOn(console, method).mockImplementation();
  resetStorage();
  resetSecureStorage();
  useLocalBackend();
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

/** Starts the app on what lies in its storage; gives its state when the loading screen has gone. */
async function start() {
  const app = onInitializeApp();
  await onAppDidMount(app);
  await jest.advanceTimersByTimeAsync(1300);
  return app;
}

/** Maria is signed in when the app starts next. */
async function storeSession({ services }: ReturnType<typeof useLocalBackend>) {
  const maria = services.patients.find(({ username }) => username === 'maria')!;
  const user = { id: btoa(`accounts:${maria.memberId}`), username: 'maria' };
  const sessionCredentials = { sessionToken: services.openSession(maria) };
  await storage.setItem('halvora:auth', JSON.stringify({ isLoggedIn: true, user, lastLoggedInUserId: user.id }));
  await secureStorage.setItem('halvora-session', JSON.stringify({ userId: user.id, sessionCredentials, chatInfo: {} }));
  return maria;
}

const signedIn = JSON.stringify({ isLoggedIn: true, user: { id: btoa('accounts:1001'), username: 'maria' } });
const secrets = JSON.stringify({ sessionCredentials: { sessionToken: 'token' }, chatInfo: {} });

test.each([
  ['nothing stored', null, null],
  ['a damaged record', '{"isLoggedIn":tru', secrets],
  ['a record of another kind', '"rubbish"', secrets],
  ['a session without its token, as after a restore from a backup', signedIn, null],
])('%s ends on the guest side', async (_, auth, session) => {
  if (auth) await storage.setItem('halvora:auth', auth);
  if (session) await secureStorage.setItem('halvora-session', session);
  const app = await start();
  expect(app.store.getState().navService.navMode).toBe('guest');
  expect(app.api?.headers.get('x-session-token')).toBeUndefined();
});

test('a stored slice with gaps doesn’t stop the start', async () => {
  await storage.setItem('halvora:userDevices', '{"devices":null,"defaultDeviceOf":null}');
  expect((await start()).store.getState().navService.navMode).toBe('guest');
});

test('texts write the support number as people read it', async () => {
  await start();
  expect(t('Device Support Contact')).toMatch(/call us at \d{3}-\d{3}-\d{4}\./);
});

test.each([
  ['Maria’s phone', 'Halvora 12', true],
  ['Halvora 12', 'Maria’s phone', false],
])('a phone renamed from %s to %s since the last run is known for what it is now', async (old, name, isLoanerPhone) => {
  await storage.setItem('halvora:rememberMe', JSON.stringify({ phoneName: old, isLoanerPhone: !isLoanerPhone }));
  renamePhone(name);
  const app = await start();
  expect(app.store.getState().rememberMe).toMatchObject({ phoneName: name, isLoanerPhone });
});

test('after a journey the app starts anew, or its dates would keep the old time zone; a video visit ends before', async () => {
  const restart = jest.spyOn(phone, 'restartApp');
  const report = async (meetingStatus: string) => {
    raiseDeviceEvent('onMeetingStatusChanged', { meetingStatus });
    await jest.advanceTimersByTimeAsync(1000);
  };
  resetAppState();
  await start();
  await report('MEETING_STATUS_INMEETING');
  setTimeZone('America/New_York');
  for (const state of ['background', 'active', 'background', 'active'] as const) changeAppState(state);
  await report('MEETING_STATUS_INMEETING');
  expect(restart).not.toHaveBeenCalled();
  await report('MEETING_STATUS_DISCONNECTING');
  expect(restart).toHaveBeenCalledTimes(1);
});

test('a browser’s tab that was closed leaves what waits to be sent, and nothing else of its patient', async () => {
  const maria = await storeSession(useLocalBackend());
  await storage.setItem('halvora:chat', JSON.stringify({ userUUID: maria.memberId }));
  const app = await start();
  setOnline(app, true);
  app.store.dispatch({ type: 'CHAT::INIT_CHAT_CHANNEL' });
  void app.store.dispatch(medicationList());
  void app.store.dispatch(loadOrders(true));
  void app.store.dispatch(loadConsent());
  putFile(documentPath('care plan'), new Uint8Array([1]));
  for (const group of ['BP', 'BG'] as const) void app.store.dispatch(loadMeasurements(group, true));
  await jest.advanceTimersByTimeAsync(5000);
  setOnline(app, false);
  take(app, reading('BG', 1));
  const note = { type: 'text', text: 'I feel dizzy' } as const;
  app.store.dispatch({ type: 'CHAT::ADD_OFFLINE_MESSAGE', id: 'a', payload: note, channel: '' });
  await app.persistor?.flush();
  const record = ['Lopez', '"systolic":128', 'Metformin', 'Good work this week', 'Maple Street', 'consent-1001'];
  const stored = async () => {
    const keys = PERSISTED_KEYS.map((key) => storage.getItem(`halvora:${key}`));
    return (await Promise.all(keys)).join('\n');
  };
  const before = await stored();
  expect(record.filter((words) => before.includes(words))).toEqual(record);
  stopApp(app);
  resetSecureStorage();

  const next = await start();
  await next.persistor?.flush();
  const after = await stored();
  expect(record.filter((words) => after.includes(words))).toEqual([]);
  expect(await listFiles(DOCUMENT_FOLDER)).toEqual([]);
  const { measurements, chat } = next.store.getState();
  expect(measurements.BG.offlineMeasurements.map(({ tempId }) => tempId)).toEqual(['BG 1']);
  expect(chat.offlineMessageRequests).toMatchObject([{ payload: note }]);
});

test.each([true, false])(
  'a full phone sends once what has waited, however often it starts (product back end: %s)',
  async (isHV) => {
    const maria = await storeSession(useLocalBackend());
    await storage.setItem('halvora:functionality', JSON.stringify({ isHV }));
    let app = await start();
    setOnline(app, false);
    const createdAt = Date.now();
    const image = { fileKey: null, link: `${CAMERA_FOLDER}meal.jpg`, thumbnailLink: '' };
    const waiting: PlainAction[] = [
      { type: 'CHAT::ADD_OFFLINE_MESSAGE', id: 'a', payload: { type: 'text', text: 'I feel dizzy' }, channel: '' },
      {
        type: 'SYMPTOM_LOG::ADD_OFFLINE_LOG',
        log: { tempId: 'b', createdAt, symptomsWithSeverity: { added_dizzy: 'MILD' } },
      },
      {
        type: 'FOOD_DIARY::ADD_OFFLINE_ENTRY',
        entry: { tempId: 'c', createdAt, mealType: 'lunch', note: 'dizzy since', images: [image] },
      },
    ];
    for (const path of [image.link, `${CAMERA_FOLDER}rash.jpg`]) putFile(path, new Uint8Array([1]));
    for (const action of waiting) app.store.dispatch(action);
    app.store.dispatch(selectPhotoAndShareToChat(`${CAMERA_FOLDER}rash.jpg`));
    readingsOf(maria).list.length = 0;
    take(app, reading('BP', 1));
    await app.persistor?.flush();

    const write = jest.spyOn(storage, 'setItem').mockRejectedValue(new Error('database or disk is full'));
    for (let starts = 0; starts < 3; starts += 1) {
      stopApp(app);
      // The patient has made room in between.
      if (starts === 2) write.mockRestore();
      app = await start();
      setOnline(app, true);
      await jest.advanceTimersByTimeAsync(30_000);
    }
    const arrived = (list: object[], words: string) => JSON.stringify(list).split(words).length - 1;
    const { items } = conversationOf(maria);
    expect([
      arrived(items, 'I feel dizzy'),
      arrived(items, 'rash.jpg'),
      arrived(symptomLogsOf(maria), 'dizzy'),
      arrived(mealsOf(maria), 'dizzy since'),
      readingsOf(maria).list.length,
    ]).toEqual([1, 1, 1, 1, 1]);
  },
);

test.each([
  ['fails', true, { kind: 'drop' }],
  ['fails', false, { kind: 'drop' }],
  ['hangs until the app is killed, and then again', true, { kind: 'delay', milliseconds: 3_600_000 }],
  ['hangs until the app is killed, and then again', false, { kind: 'delay', milliseconds: 3_600_000 }],
] as const)(
  'what waits from an earlier start goes out though the search for it %s (product back end: %s)',
  async (_, isHV, fault) => {
    const backend = useLocalBackend();
    const maria = await storeSession(backend);
    await storage.setItem('halvora:functionality', JSON.stringify({ isHV }));
    const { list } = readingsOf(maria);
    list.length = 0;
    let app = await start();
    setOnline(app, false);
    take(app, reading('BP', 1));
    const payload = { type: 'text', text: 'I feel dizzy' } as const;
    app.store.dispatch({ type: 'CHAT::ADD_OFFLINE_MESSAGE', id: 'a', payload, channel: '' });
    await app.persistor?.flush();
    stopApp(app);

    for (const path of ['measurement/search', 'resultList', 'chs/history']) backend.faults.add({ ...fault, path });
    for (const seconds of [10, 120]) {
      app = await start();
      setOnline(app, true);
      for (let passed = 0; passed < seconds; passed += 1) await jest.advanceTimersByTimeAsync(1000);
      stopApp(app);
      // A killed app finishes nothing.
      jest.clearAllTimers();
    }
    expect(list).toHaveLength(1);
    expect(conversationOf(maria).items.at(-1)).toMatchObject({ payload });
  },
);

test('a full phone also sends what was changed since of a reading that had gone before its last start', async () => {
  const maria = await storeSession(useLocalBackend());
  let app = await start();
  setOnline(app, false);
  const { list } = readingsOf(maria);
  list.length = 0;
  take(app, reading('HS', 1));
  await app.persistor?.flush();

  const write = jest.spyOn(storage, 'setItem').mockRejectedValue(new Error('database or disk is full'));
  const restart = async () => {
    stopApp(app);
    app = await start();
  };
  const comeOnline = async () => {
    setOnline(app, true);
    await jest.advanceTimersByTimeAsync(30_000);
  };
  await restart();
  await comeOnline();
  await restart();
  app.store.dispatch({
    type: 'MEASUREMENTS::ADD_OFFLINE_NOTE',
    tempId: 'HS 1',
    vitalGroupName: 'HS',
    note: 'in shoes',
  });
  app.store.dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_MEASURED_AT', tempId: 'HS 1', measuredAt: 9000 });
  await comeOnline();
  write.mockRestore();
  expect(list).toEqual([expect.objectContaining({ date: 9000, user_notes: 'in shoes' })]);
});

test('a full phone also sends once a reading that a kill has left on its pages', async () => {
  const maria = await storeSession(useLocalBackend());
  const { list } = readingsOf(maria);
  list.length = 0;
  await storage.setItem('halvora:measureForm', JSON.stringify({ cachedNewMeasurement: reading('BP', 1) }));
  const write = jest.spyOn(storage, 'setItem').mockRejectedValue(new Error('database or disk is full'));
  const counts: number[] = [];
  for (let starts = 0; starts < 3; starts += 1) {
    if (starts === 2) write.mockRestore();
    const app = await start();
    setOnline(app, true);
    await jest.advanceTimersByTimeAsync(30_000);
    counts.push(list.length);
    stopApp(app);
  }
  expect(counts).toEqual([1, 1, 1]);
});

test('a session that can’t be read now hasn’t ended', async () => {
  await storage.setItem('halvora:auth', JSON.stringify({ ...JSON.parse(signedIn), lastLoggedInUserId: 'hers' }));
  await storage.setItem('halvora:userProfile', '{"firstName":"Maria"}');
  jest.spyOn(secureStorage, 'getItem').mockRejectedValue(new Error('The phone is locked'));
  const { store, persistor } = await start();
  await persistor?.flush();
  expect(store.getState().auth.isLoggedIn).toBe(false);
  expect(await storage.getItem('halvora:userProfile')).toContain('Maria');
});

describe('two apps on one storage', () => {
  const openTab = async () => {
    const app = await start();
    setOnline(app, false);
    return app;
  };

  beforeEach(async () => {
    await storage.setItem('halvora:auth', signedIn);
    await secureStorage.setItem('halvora-session', secrets);
  });

  test('the second goes on with the first one’s reading, and the first never writes over it, nor sends', async () => {
    const first = await openTab();
    take(first, reading('BG', 1));
    await first.persistor?.flush();
    stopApp(first);

    const second = await openTab();
    take(second, reading('BG', 2));
    await second.persistor?.flush();
    take(first, reading('BG', 3));
    await first.persistor?.flush();

    const { measurements } = (await openTab()).store.getState();
    expect(measurements.BG.offlineMeasurements.map(({ tempId }) => tempId)).toEqual(['BG 1', 'BG 2']);
    expect(first.store.getState().netInfo.isConnected).toBe(false);
  });

  test('what the first one is just writing ends there', async () => {
    const app = await openTab();
    const write = jest.spyOn(storage, 'setItem').mockImplementationOnce(async () => stopApp(app));
    for (const type of ['BG', 'BP'] as const) take(app, reading(type, 1));
    app.store.dispatch({ type: 'APP::LOGOUT_RESET' });
    await app.persistor?.flush();
    expect(write).toHaveBeenCalledTimes(1);
  });
});
