import { delay } from '#/lib/utilities';
import { onRouteChanged } from '#/navigation/navService';
import { appBadge } from '#/platform/doubles/appBadge';
import { chatPhone, storedChat } from '#/testing/chatTesting';
import { settled } from '#/testing/localBackend';
import { post } from '../../../local-backend/domains/chat/conversation';
import { chatTextInputChange, refresh } from './chatSlice';
import { loadMore } from './history';
import { hasBubble, isGeneralMessage, isOnlineClassMessage, messageOf, searchTokenBelow } from './messages';
import { sendMessage } from './outgoingMessages';
import { placeLastReadMarker, placeSystemMsgReadMarker } from './readMarkers';
import { unreadCountSelector } from './selectors';

beforeEach(() => jest.spyOn(console, 'log').mockImplementation(() => {}));

const numbered = (count: number, word = 'text') => Array.from({ length: count }, (_, index) => `${word} ${index}`);
const MARKER = { type: 'ACK', publisher: '1002' };

async function pageToTheStart(phone: ReturnType<typeof chatPhone>) {
  for (let page = 0; page < 20 && phone.chat().hasMore; page += 1) {
    await phone.dispatch(loadMore());
    await settled();
  }
}

test('a search token borrows exactly, where a number would round', () => {
  expect(searchTokenBelow('17000000000010000')).toBe('17000000000009999');
});

test('a held message has only the listed fields, and system messages are told apart', () => {
  const payload = {
    publisher: '7',
    userRole: 'patient',
    tempId: 't',
    subType: 'systemMsg',
    systemMsgType: 'NEWS_ARTICLE',
  };
  const message = messageOf(payload, '1');
  expect(Object.keys(message).sort()).toEqual(['id', 'publisher', 'subType', 'systemMsgType', 'timetoken', 'uri']);
  expect([isGeneralMessage(message), isOnlineClassMessage(message), hasBubble(message)]).toEqual([true, false, false]);
  expect(hasBubble({ subType: 'systemMsg' })).toBe(true);
});

test.each([true, false])('pages reach the first message, past pages of markers alone (product: %s)', async (isHV) => {
  const phone = chatPhone({ isHV });
  for (const [index, text] of numbered(70).entries()) {
    phone.say(text);
    if (index === 20 || index === 69) for (const _ of numbered(60)) post(phone.patient, MARKER);
  }
  await phone.start();
  expect(phone.shown().at(-1)).toBe('text 69');
  await pageToTheStart(phone);
  expect(phone.shown()).toEqual(numbered(70));
  expect(phone.chat().hasMore).toBe(false);
});

test('more news than one page holds leave no gap', async () => {
  const phone = chatPhone();
  for (const text of numbered(5, 'old')) phone.say(text);
  await phone.start();
  for (const text of numbered(30, 'new')) phone.say(text);
  phone.notify();
  await settled();
  await pageToTheStart(phone);
  expect(phone.shown()).toEqual([...numbered(5, 'old'), ...numbered(30, 'new')]);
});

test('an old page that answers after a restart of the chat does not take the place of the newest', async () => {
  const phone = chatPhone();
  for (const text of numbered(120)) phone.say(text);
  await phone.start();
  await phone.dispatch(loadMore());
  phone.backend.faults.add({ kind: 'delay', path: 'history', milliseconds: 80, times: 1 });
  void phone.dispatch(loadMore());
  phone.dispatch(refresh());
  await settled();
  expect(phone.shown()).toEqual(numbered(120).slice(-25));
});

test('a notice that comes while the newest page is on its way is not lost', async () => {
  const phone = chatPhone();
  await phone.start();
  phone.say('first');
  const release = phone.backend.faults.hold('history', 'answer');
  phone.notify();
  await settled();
  phone.say('second');
  phone.notify();
  release();
  await settled();
  expect(phone.shown()).toEqual(['first', 'second']);
});

test('an error reply keeps the conversation, and the next good page ends the error', async () => {
  const phone = chatPhone();
  phone.say('hello');
  await phone.start();
  phone.backend.faults.add({ kind: 'refuse', path: 'history', code: 200, msg: '{"code":500}', times: 1 });
  phone.dispatch({ type: 'APP_STATE::APP_CAME_TO_FOREGROUND' });
  await settled();
  expect([phone.shown(), phone.chat().loadMoreError]).toEqual([['hello'], { message: '{"code":500}' }]);
  phone.notify();
  await settled();
  expect(phone.chat().loadMoreError).toBeNull();
});

test('unread are the care team’s messages after the marker of any phone; reading tells the back end once', async () => {
  const phone = chatPhone();
  const unread = () => [unreadCountSelector(phone.getState()), appBadge()];
  phone.say('read elsewhere');
  post(phone.patient, MARKER);
  phone.say('one');
  phone.say('announcement', { subType: 'GENERAL_MESSAGE' });
  phone.say('two');
  await phone.start();
  expect(unread()).toEqual([2, 2]);

  const before = phone.items.length;
  await phone.dispatch(placeLastReadMarker());
  await phone.dispatch(placeLastReadMarker());
  expect(phone.items.slice(before).map(({ payload }) => payload)).toEqual([MARKER]);
  expect(unread()).toEqual([0, 0]);

  await settled();
  onRouteChanged('Chat');
  phone.say('while looking');
  phone.notify();
  await settled();
  expect(unread()).toEqual([0, 0]);
});

test.each<[string, (phone: ReturnType<typeof chatPhone>) => void]>([
  ['asking to move a visit', ({ dispatch }) => dispatch(sendMessage('Can we move my visit?'))],
  [
    'closing an announcement',
    ({ dispatch, chat }) => void dispatch(placeSystemMsgReadMarker(chat().messages['1002'][1].timetoken)),
  ],
])('%s on another page reads nothing in the chat, and leaves the draft', async (_, act) => {
  const phone = chatPhone();
  post(phone.patient, MARKER);
  phone.say('announcement', { subType: 'GENERAL_MESSAGE' });
  phone.say('Stop the blue pill and call us today');
  phone.dispatch(chatTextInputChange('half a thou'));
  await phone.start();
  act(phone);
  await settled();
  phone.notify();
  await settled();
  expect([unreadCountSelector(phone.getState()), appBadge()]).toEqual([1, 1]);
  expect(phone.chat().chatTextInputValue).toBe('half a thou');
});

const MINUTE = 60_000;

test.each([5 * MINUTE, -5 * MINUTE])(
  'on a phone whose clock is %i ms ahead the next answer is unread',
  async (ahead) => {
    const phone = chatPhone();
    const { items } = phone;
    const inServiceTime = (timestamp: string) => String(BigInt(timestamp) - BigInt(ahead) * 10_000n);
    items.push = (...added) =>
      Array.prototype.push.apply(
        items,
        added.map((item) => ({ ...item, timestamp: inServiceTime(item.timestamp) })),
      );
    phone.say('read');
    await phone.start();
    phone.notify();
    await settled();
    await phone.dispatch(placeLastReadMarker());
    await phone.dispatch(placeLastReadMarker());
    expect(items.filter(({ payload }) => payload.type === 'ACK')).toHaveLength(1);
    expect(unreadCountSelector(phone.getState())).toBe(0);
    phone.say('the next answer');
    phone.notify();
    await settled();
    expect([unreadCountSelector(phone.getState()), appBadge()]).toEqual([1, 1]);
  },
);

test('an answer that comes while the marker is on its way stays unread', async () => {
  const phone = chatPhone();
  phone.say('read');
  await phone.start();
  const release = phone.backend.faults.hold('publish', 'answer');
  void phone.dispatch(placeLastReadMarker());
  await settled();
  phone.say('the next answer');
  phone.notify();
  await settled();
  release();
  await settled();
  expect([unreadCountSelector(phone.getState()), appBadge()]).toEqual([1, 1]);
});

test('storage gets neither the keys nor a conversation without end', async () => {
  const phone = chatPhone();
  for (const text of numbered(260)) phone.say(text);
  await phone.start();
  await pageToTheStart(phone);
  const stored = storedChat(phone.app);
  expect(phone.chat().authKey).toBe('auth-1002');
  expect(JSON.stringify(stored)).not.toMatch(/auth-1002|Key":"[ps]"/);
  expect(chatPhone({ stored }).shown()).toEqual(numbered(260).slice(-200));
});

test('the care team hears that a message is read as soon as the patient can see it in the chat', async () => {
  const phone = chatPhone();
  const tellAppState = (appState: 'active' | 'background') =>
    phone.dispatch({ type: 'APP_STATE::APP_STATE_CHANGE', appState });
  const told = async () => {
    await delay(1000);
    return [phone.items.at(-1)?.payload.type, appBadge()];
  };
  await phone.start();
  onRouteChanged('Chat');
  phone.say('Good morning');
  phone.notify();
  expect(await told()).toEqual(['ACK', 0]);

  tellAppState('background');
  phone.say('Please call us');
  phone.notify();
  expect(await told()).toEqual(['text', 1]);
  tellAppState('active');
  expect(await told()).toEqual(['ACK', 0]);

  // An iPhone at rest hears nothing.
  tellAppState('background');
  phone.say('It is about your pills');
  expect(await told()).toEqual(['text', 0]);
  tellAppState('active');
  expect(await told()).toEqual(['ACK', 0]);
});
