import { logout } from '#/auth/authSlice';
import { delay } from '#/lib/utilities';
import { pressAlertButton } from '#/platform/doubles/alert';
import { putFile } from '#/platform/doubles/files';
import { socketClients } from '#/platform/doubles/notificationSocket';
import { CAMERA_FOLDER, fileNameOf } from '#/platform/filePaths';
import { chatPhone, storedChat } from '#/testing/chatTesting';
import { settled } from '#/testing/localBackend';
import { setOnline } from '#/testing/measurementsTesting';
import { storedFile } from '../../../local-backend/domains/files';
import { chatTextInputChange, closeTutorial } from './chatSlice';
import { commentFoodLog, selectShareDataDuration, send, sendMessage, symptomLog } from './outgoingMessages';
import { flushOfflineMessages } from './outgoingQueue';
import { preShareFile, selectPhotoAndShareToChat, waitingPhotoPaths } from './photoSlice';
import { messagePreShareFilesSelector } from './selectors';
import { heldMessages, initialChatState } from './state';
import { parseCreatedAt, parseSymptomLogId, parseSymptoms } from './symptomText';

beforeEach(() => jest.spyOn(console, 'log').mockImplementation(() => {}));

const BYTES = new Uint8Array([255, 216, 0, 13, 10, 200]);

function photo(name: string) {
  putFile(CAMERA_FOLDER + name, BYTES);
  return selectPhotoAndShareToChat(CAMERA_FOLDER + name);
}

test.each([true, false])(
  'what was written off line outlives the app and arrives in order (product: %s)',
  async (isHV) => {
    const first = chatPhone({ isHV, online: false });
    first.dispatch(send(' one '));
    first.dispatch(sendMessage('two'));
    first.dispatch(photo('a.jpg'));
    expect(waitingPhotoPaths(first.getState())).toEqual([`${CAMERA_FOLDER}a.jpg`]);

    const phone = chatPhone({ isHV, online: false, stored: storedChat(first.app) });
    expect(phone.shown()).toEqual(['one', 'two']);
    setOnline(phone.app, true);
    await phone.start();
    phone.notify();
    await settled();
    expect(phone.sent().filter(Boolean)).toEqual(['one', 'two']);
    const files = phone.items.filter(({ payload }) => payload.fileKey);
    expect(files).toHaveLength(1);
    expect(new Uint8Array(storedFile(phone.backend.services, `${files[0].payload.fileKey}`)!.content)).toEqual(BYTES);
    expect(phone.chat()).toMatchObject({ offlineMessageRequests: [], preShareFiles: [] });
    expect(heldMessages(phone.chat()).find(({ fileKey }) => fileKey)?.uri).toBe(`${CAMERA_FOLDER}a.jpg`);
  },
);

test.each([
  ['refused', { kind: 'refuse', code: 200, msg: '{"code":500}' }, ['two'], ['two', 'one']],
  ['lost on the way', { kind: 'drop' }, [], ['one', 'two']],
  ['taken without an answer', { kind: 'lose-answer' }, ['one'], ['one', 'two']],
] as const)('a message that is %s stays on show and arrives once', async (_, fault, atFirst, atLast) => {
  const phone = chatPhone({ online: false });
  phone.dispatch(send('one'));
  phone.dispatch(send('two'));
  phone.backend.faults.add({ ...fault, path: 'publish', times: 1 });
  setOnline(phone.app, true);
  await settled();
  expect(phone.sent()).toEqual(atFirst);
  expect(phone.shown().sort()).toEqual(['one', 'two']);
  await phone.start();
  expect([phone.sent(), phone.shown()]).toEqual([atLast, atLast]);
});

test('when the history shows a message whose answer was lost, those behind it go on', async () => {
  const phone = chatPhone();
  await phone.start();
  phone.backend.faults.add({ kind: 'lose-answer', path: 'publish', times: 1 });
  phone.backend.faults.add({ kind: 'drop', path: 'history', times: 1 });
  phone.dispatch(send('one'));
  phone.dispatch(send('two'));
  await settled();
  expect(phone.sent()).toEqual(['one']);
  phone.notify();
  await settled();
  expect([phone.sent(), phone.chat().offlineMessageRequests]).toEqual([['one', 'two'], []]);
});

test('coming back to the app while a message is being sent does not send it twice', async () => {
  const phone = chatPhone();
  phone.backend.faults.add({ kind: 'delay', path: 'publish', milliseconds: 80 });
  phone.dispatch(send('one'));
  phone.dispatch({ type: 'APP_STATE::APP_CAME_TO_FOREGROUND' });
  expect(phone.chat().submittingMessage).toBe(true);
  await settled();
  expect([phone.sent(), phone.chat().submittingMessage]).toEqual([['one'], false]);
});

test('a message that was queued without a sender is addressed when it is sent', async () => {
  const phone = chatPhone();
  const payload = { type: 'text', text: 'old', publisher: '' };
  phone.dispatch({ type: 'CHAT::ADD_OFFLINE_MESSAGE', id: 'temp-1', channel: '', payload });
  await settled();
  expect(phone.items.map((item) => item.payload)).toMatchObject([{ text: 'old', publisher: '1002' }]);
});

test('a sign-out leaves nothing of the patient in the chat', async () => {
  const phone = chatPhone();
  phone.say('hello');
  await phone.start();
  setOnline(phone.app, false);
  for (const work of [send('secret'), photo('b.jpg')]) phone.dispatch(work as ReturnType<typeof send>);
  phone.dispatch(chatTextInputChange('draft'));
  phone.dispatch(closeTutorial());
  await phone.dispatch(logout());
  expect(phone.chat()).toEqual({ ...initialChatState, displayTutorialAndroid: false });
  expect([phone.getState().photo.offlineEntryMap, socketClients[0].endedBy]).toEqual([{}, 'BY_SELF']);
});

test('an expired session is noticed, ends the socket and keeps what is unsent', async () => {
  const phone = chatPhone();
  await phone.start();
  phone.backend.expireSessions();
  phone.dispatch(send('one'));
  await settled();
  phone.dispatch(photo('c.jpg'));
  pressAlertButton('Go To Login Page');
  await settled();
  await phone.dispatch(flushOfflineMessages());
  expect([phone.getState().auth.isLoggedIn, socketClients[0].endedBy]).toEqual([false, 'BY_SELF']);
  expect([phone.shown(), phone.chat().preShareFiles.length, waitingPhotoPaths(phone.getState()).length]).toEqual([
    ['one'],
    1,
    1,
  ]);
});

test('a photo that takes more than a minute is posted once', async () => {
  const phone = chatPhone({ isHV: false });
  phone.backend.faults.add({ kind: 'delay', path: '/storage', milliseconds: 90_000 });
  phone.dispatch(photo('slow.jpg'));
  await delay(70_000);
  phone.dispatch({ type: 'APP_STATE::APP_CAME_TO_FOREGROUND' });
  await settled();
  expect(phone.items).toHaveLength(1);
});

test('a photo that is gone and one that is refused hold nobody up; the refused one goes with the next message', async () => {
  const phone = chatPhone({ online: false });
  const refuseOne = () => phone.backend.faults.add({ kind: 'refuse', path: 'file-manager/upload', times: 1 });
  const posted = () =>
    phone.items.flatMap(({ payload }) => (payload.fileKey ? fileNameOf(String(payload.fileKey)) : []));
  const failed = () => messagePreShareFilesSelector(phone.getState()).map(({ uploadFailed }) => uploadFailed);
  phone.dispatch(selectPhotoAndShareToChat(`${CAMERA_FOLDER}gone.jpg`));
  phone.dispatch(photo('refused.jpg'));
  const entry = phone.dispatch(photo('good.jpg'));
  refuseOne();
  setOnline(phone.app, true);
  await settled();
  // The screen may announce a photo that has long been posted.
  phone.dispatch(preShareFile(entry));
  expect([failed(), posted()]).toEqual([[true], ['good.jpg', 'refused.jpg']]);

  refuseOne();
  phone.dispatch(photo('alone.jpg'));
  await settled();
  expect([failed(), waitingPhotoPaths(phone.getState())]).toEqual([[true, true], [`${CAMERA_FOLDER}alone.jpg`]]);
  phone.dispatch(send('Did you get it?'));
  await settled();
  expect([failed(), posted().at(-1)]).toEqual([[true], 'alone.jpg']);
});

describe('what a shared thing says', () => {
  const payloadOf = (work: ReturnType<typeof send>) => {
    const phone = chatPhone({ online: false });
    phone.dispatch(work);
    return phone.chat().offlineMessageRequests[0].payload;
  };

  test.each([
    ['TWO_WEEK', 13],
    ['ONE_MONTH', 30],
  ])('%s covers %i days', (duration, days) => {
    const { dateFrom = 0, dateTo = 0 } = payloadOf(selectShareDataDuration({ duration, vitalName: 'BP' }));
    expect((dateTo - dateFrom) / 86_400_000).toBe(days);
  });

  test('a meal’s picture is named only when the care team can fetch it', () => {
    const links = [`${CAMERA_FOLDER}a.jpg`, 'file:///a.jpg', 'https://x.example/a.jpg'];
    const sent = links.map((thumbnailLink) => payloadOf(commentFoodLog({ thumbnailLink })).thumbnailLink);
    expect(sent).toEqual(['', '', links[2]]);
  });

  test.each([
    {
      tempId: 'temp-7',
      symptoms: ['CHEST_PAIN'],
      symptomsWithSeverity: { CHEST_PAIN: 'MILD', 'added_Ache, left; arm': 'SEVERE' },
    },
    {
      symptomLogId: 'temp-7',
      symptoms: [
        { symptom: 'CHEST_PAIN', severity: 'MILD' },
        { manualSymptom: 'Ache, left; arm', severity: 'SEVERE' },
      ],
    },
  ])('symptoms come out of their message as they went in', (log) => {
    const { text = '' } = payloadOf(symptomLog({ ...log, createdAt: 1_700_000_000_000 }));
    expect(text).toMatch(/^Care Team, please review my symptoms for 11\/14\/2023\.; symptomLogId/);
    expect([parseSymptomLogId(text), parseCreatedAt(text)]).toEqual(['temp-7', '1700000000000']);
    expect(parseSymptoms(text)).toEqual([
      { symptom: 'Chest pain', severity: 'MILD' },
      { symptom: 'Ache left arm', severity: 'SEVERE' },
    ]);
  });
});
