import { loginWithUsernamePassWord } from '#/api/authApi';
import { parseAuthInfo } from '#/api/parsers/profileParsers';
import { login } from '#/auth/authSlice';
import { pressAlertButton } from '#/platform/doubles/alert';
import { chatPhone, storedChat } from '#/testing/chatTesting';
import { settled } from '#/testing/localBackend';
import { classesOf } from '../../../local-backend/domains/chat/classes';
import { post } from '../../../local-backend/domains/chat/conversation';
import { classNotice } from '../../../local-backend/domains/chat/seed';
import { DEMO_PASSWORD } from '../../../local-backend/patients';
import { generalMessagesSelector, onlineClassMessagesSelector } from './onlineClassSelectors';
import {
  enrollClassSession,
  getClassEnrollSession,
  getClassSessionList,
  handleMessage,
  setReceiveOnlineClassMessage,
} from './onlineClassSlice';
import { send } from './outgoingMessages';
import { placeLastReadMarker, placeSystemMsgReadMarker } from './readMarkers';

beforeEach(() => jest.spyOn(console, 'log').mockImplementation(() => {}));

async function withNotices(stored = {}) {
  const phone = chatPhone({ stored });
  for (const subject of ['class-sleep', 'class-carbs', 'class-cooking']) phone.say('', classNotice(subject, subject));
  await phone.start();
  return { ...phone, due: () => onlineClassMessagesSelector(phone.getState()) };
}

test('the oldest class that can still be joined is offered first, with its coming sessions only', async () => {
  const { due, dispatch, shown } = await withNotices();
  expect(due()).toMatchObject({ title: 'Counting carbohydrates', picture: expect.stringContaining('class.png') });
  expect(due()?.classSessions.map(({ sessionId }) => sessionId)).toEqual(['class-carbs-2', 'class-carbs-3']);
  dispatch(handleMessage(due()!.id));
  expect([due()?.subjectId, shown()]).toEqual(['class-cooking', []]);
});

test('who wants no class notices gets none after an expired session either, but the next patient does', async () => {
  const { dispatch, getState, backend } = await withNotices();
  const { auth } = getState();
  auth.lastLoggedInUserId = auth.user.id ?? null;
  const signIn = async (username: string) => {
    const answer = await loginWithUsernamePassWord(getState(), username, DEMO_PASSWORD);
    dispatch(login({ ...parseAuthInfo(answer), isHV: true }));
    return getState().onlineClass.receive;
  };
  await dispatch(setReceiveOnlineClassMessage(false));
  backend.expireSessions();
  dispatch(send('one'));
  await settled();
  pressAlertButton('Go To Login Page');
  await settled();
  expect(getState().auth.isLoggedIn).toBe(false);
  expect([await signIn('james'), await signIn('maria')]).toEqual([false, undefined]);
});

test('opting out marks every notice for the patient’s other phones too', async () => {
  const { due, dispatch, items } = await withNotices();
  await dispatch(setReceiveOnlineClassMessage(false));
  await settled();
  expect(due()).toBeNull();
  const other = chatPhone();
  other.items.push(...items);
  await other.start();
  expect(other.getState().onlineClass.classMap['class-carbs'].sessions).toHaveLength(3);
  expect(onlineClassMessagesSelector(other.getState())).toBeNull();
});

test.each([
  [200, '{"code":409}'],
  [500, '{"message":"Full"}'],
])('a refusal (%i %s) enrols nobody and wipes nothing; a later load brings new times', async (code, msg) => {
  const stale = { classMap: { 'class-carbs': { title: 'Old', sessions: [] } } };
  const { due, dispatch, backend, getState, patient } = await withNotices({ onlineClass: stale });
  const [first, second] = due()!.classSessions;
  expect(await dispatch(enrollClassSession(first))).toBe('taken');
  const before = getState().onlineClass.classMap;

  backend.faults.add({ kind: 'refuse', path: '/class/', code, msg });
  expect(await dispatch(enrollClassSession(second))).toBe('refused');
  await dispatch(getClassSessionList('class-carbs'));
  await dispatch(getClassEnrollSession('class-carbs'));
  expect(getState().onlineClass).toMatchObject({ classMap: before, submittingClassSession: false });
  expect(classesOf(patient).enrolled.get('class-carbs')).toBe(first.sessionId);
});

test('an announcement pops up until it is dealt with, but none that is older than the phone’s first look', async () => {
  const phone = chatPhone();
  const announce = (text: string) => phone.say(text, { subType: 'GENERAL_MESSAGE', bigPictureUrl: 'big' });
  announce('before');
  await phone.start();
  expect(generalMessagesSelector(phone.getState())).toBeNull();
  post(phone.patient, { type: 'ACK', publisher: '1002' });
  announce('after');
  announce('later still');
  phone.notify();
  await settled();
  const due = () => generalMessagesSelector(phone.getState());
  expect(due()).toMatchObject({ text: 'after', picture: 'big' });

  // The chat doesn't list announcements: to read it is to see none of them.
  await phone.dispatch(placeLastReadMarker());
  phone.dispatch(send('Hello'));
  await settled();
  expect(due()?.text).toBe('after');
  await phone.dispatch(placeSystemMsgReadMarker(due()!.timetoken));
  expect(due()?.text).toBe('later still');
  const stored = storedChat(phone.app);
  expect(generalMessagesSelector(chatPhone({ stored }).getState())?.text).toBe('later still');
  const other = chatPhone({ stored: { chat: { ...stored.chat, systemMsgReadMarkerTimestamp: {} } } });
  other.items.push(...phone.items);
  await other.start();
  expect(generalMessagesSelector(other.getState())?.text).toBe('later still');
});
