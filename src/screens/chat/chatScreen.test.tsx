import { act, fireEvent, screen } from '@testing-library/react-native';
import { AccessibilityInfo, Platform } from 'react-native';
import type { ChatPayload } from '#/api/records/chatRecords';
import { messageOf, timetokenOf } from '#/features/chat/messages';
import { unreadCountSelector } from '#/features/chat/selectors';
import { dayjs } from '#/i18n/dates';
import { translator } from '#/i18n/translator';
import { delay } from '#/lib/utilities';
import { onRouteChanged } from '#/navigation/navService';
import { changeAppState } from '#/platform/doubles/foreground';
import { openedAddresses, resetAddresses } from '#/platform/doubles/openAddress';
import { requestedPermissions, resetPermissions } from '#/platform/doubles/permissions';
import { storage } from '#/platform/storage';
import { renderIn } from '#/testing/AppFrame';
import { openChat } from '#/testing/chatScreenTesting';
import { chatPhone } from '#/testing/chatTesting';
import { settled } from '#/testing/localBackend';
import { ChatEntryCard } from '../readings/ChatEntryCard';
import { getDefaultAvatar } from './bubbles/AvatarChatComponent';
import { dateDelimiterLabel } from './bubbles/BubbleFrame';
import { MessageRow } from './bubbles/MessageRow';

beforeAll(() => translator.start());
beforeEach(() => {
  for (const level of ['log', 'warn'] as const) jest.spyOn(console, level).mockImplementation(() => {});
});
afterEach(() => jest.restoreAllMocks());

const offline = (stored = {}) => chatPhone({ online: false, stored });

const visitElsewhere = async () => {
  for (const route of ['ViewFoodEntry', 'Chat'] as const) {
    act(() => onRouteChanged(route));
    await act(settled);
  }
};

test('what another page hands over is queued once, however often the chat is returned to', async () => {
  const phone = offline();
  openChat(phone.app, { commentFoodLog: { foodLogId: 'meal-1' }, symptomLog: { tempId: 'temp-1' }, fileUpload: null });
  await visitElsewhere();
  expect(phone.chat().offlineMessageRequests.map(({ payload }) => payload.type)).toEqual([
    'commentFoodLog',
    'symptomLog',
  ]);
});

test('what the care team wrote counts as read while the chat is open', async () => {
  const phone = offline({ chat: { userUUID: '1002', unreadCount: { 1002: 2 } } });
  openChat(phone.app);
  await act(settled);
  expect(unreadCountSelector(phone.getState())).toBe(0);
});

test('a message stays unread that came behind other apps, when a tapped notification leads past the chat', async () => {
  const phone = chatPhone();
  const tellAppState = (appState: 'active' | 'background') =>
    act(async () => phone.dispatch({ type: 'APP_STATE::APP_STATE_CHANGE', appState }));
  await phone.start();
  openChat(phone.app);
  await act(settled);
  await tellAppState('background');
  phone.say('Stop the blue pill');
  phone.notify();
  await act(settled);
  await tellAppState('active');
  act(() => onRouteChanged('Home'));
  await act(() => delay(1000));
  expect([phone.items.at(-1)?.payload.type, unreadCountSelector(phone.getState())]).toEqual(['text', 1]);
});

test('a phone says what the care team writes while the chat is open, and no more', async () => {
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions').mockReset();
  const phone = chatPhone();
  phone.say('Good morning');
  await phone.start();
  openChat(phone.app);
  await act(settled);
  for (const words of ['How are you?', 'Hello?', 'Hello?']) {
    phone.say(words);
    phone.notify();
    await act(settled);
  }
  await act(() => delay(1000));
  // A telephone call.
  for (const state of ['inactive', 'active'] as const) act(() => changeAppState(state));
  await act(() => delay(1000));
  expect(announce.mock.calls.map(([words]) => words)).toEqual(['How are you?', 'Hello?', 'Hello?']);
});

test('the draft is kept, a deleted one is gone, and the next patient inherits none', async () => {
  const phone = offline();
  const field = () => screen.getByPlaceholderText('Your message');
  const view = openChat(phone.app);
  fireEvent.changeText(field(), 'half a thought');
  await visitElsewhere();
  expect(field().props.value).toBe('half a thought');

  fireEvent.changeText(field(), '');
  expect(screen.queryByText('SEND')).toBeNull();
  await visitElsewhere();
  expect(field().props.value).toBe('');

  fireEvent.changeText(field(), 'private');
  act(() => {
    phone.dispatch({ type: 'APP::LOGOUT_RESET' });
    phone.dispatch({ type: 'AUTH::RESOLVE_LOGOUT' });
  });
  view.unmount();
  expect(phone.chat().chatTextInputValue).toBeNull();
});

test('a busy phone, which hears the last words and two taps on "SEND" at once, sends one whole message', async () => {
  const phone = offline();
  openChat(phone.app);
  const field = screen.getByPlaceholderText('Your message');
  fireEvent.changeText(field, 'no pain');
  const send = screen.getByText('SEND');
  act(() => {
    fireEvent.changeText(field, 'no pain, but dizzy');
    fireEvent.press(send);
    fireEvent.press(send);
  });
  await act(settled);
  expect(phone.chat().offlineMessageRequests.map(({ payload }) => payload.text)).toEqual(['no pain, but dizzy']);
});

test('Android explains the contacts at the first visit only, and leads to the settings for a refused camera', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  resetAddresses();
  resetPermissions();
  const phone = offline({ chat: { userUUID: '1002', displayTutorialAndroid: true } });
  Object.assign(phone.getState().authorityStatus, { writeContactsStatus: 'denied' });
  openChat(phone.app);
  await screen.findByText('Got it');
  await visitElsewhere();
  expect(screen.queryByText('Got it')).toBeNull();

  fireEvent.press(screen.getByLabelText('Share'));
  expect(screen.queryByText('Blood Sugar Data')).toBeNull();
  fireEvent.press(screen.getByText('Photo'));
  await act(settled);
  expect([requestedPermissions, openedAddresses]).toEqual([['camera'], ['settings']]);
});

const reading = (fields: ChatPayload) => ({ type: 'measurement', measuredAt: 1_700_000_000_000, ...fields });
const REPORT = { text: 'Plain', msrType: 'MSR_BG', template: 'Average %BG% %BG_UNIT%' };

test.each<[ChatPayload, (string | RegExp)[]]>([
  [reading({ vitalName: 'BG', value: 5.55, unit: 'mmol/L', severity: 'CriticallyLow' }), ['5.6 mmol/L', /critical/i]],
  [
    reading({ vitalName: 'BP', systolic: 128.6, diastolic: 80.4, unit: 'mmHg', note: 'n' }),
    ['129/80 mmHg', /my notes.*2023/],
  ],
  [reading({ vitalName: 'HS', weight: 80, weight_change: -1.26, unit: 'kg' }), ['80 kg', '1.3 kg']],
  [reading({ vitalName: 'TM', temperature: 98.64, unit: 'F' }), ['98.6 °F', /my temperature/]],
  [{ type: 'measurements', vitalName: 'BP', duration: 'TWO_WEEK' }, [/Blood Pressure data for the last 2 weeks\./]],
  [{ type: 'symptomLog', text: 'x for 1/2/2026.; symptoms: Nausea, NOT_SURE; 头痛, NA;' }, ['Not Sure', '头痛', 'N/A']],
  [{ ...REPORT, value: 130 }, ['Average 7.2 mmol/L']],
  [{ ...REPORT, value: 126.5 }, ['Plain']],
  [{ type: 'fileUpload', fileKey: 'a/b/Plan.pdf', displayName: 'Ann Lee' }, ['Plan.pdf', 'Ann Lee', 'Care Team']],
  [{ type: 'fileUpload', fileKey: null as never, text: 'Your plan' }, ['Your plan']],
  [{ type: 'REWARD_REDEEM', text: 42 as never, displayName: 'x' }, ['42', 'Halvora Gift']],
  [{ type: 'unheard of', subType: 'systemMsg' }, ['Halvora']],
])('the bubble of %j', (payload, texts) => {
  const { app, dispatch } = offline();
  dispatch({ type: 'UNIT_SELECTION::SET_PREFERRED_UNIT', vital: 'glucose_before_meal', unit: 'mmol/L' });
  renderIn(
    app,
    <MessageRow message={messageOf({ publisher: '9', ...payload }, timetokenOf(Date.now()))} itemIndex={0} />,
  );
  for (const text of texts) expect(screen.getByText(text)).toBeTruthy();
});

test('a file message that an older version has stored with null for its file closes no chat', async () => {
  const stored = { ...messageOf({ publisher: '9', type: 'fileUpload', text: 'Your plan' }, timetokenOf(Date.now())) };
  openChat(offline({ chat: { userUUID: '1002', messages: { 1002: [{ ...stored, fileKey: null }] } } }).app);
  await screen.findByText('Your plan');
});

test.each([
  // A phone whose clock is behind.
  ['2026-03-10T08:00', 'TUE AT 8:00 AM'],
  ['2026-03-09T00:10', 'TODAY AT 12:10 AM'],
  // The day on which the clocks change has 23 hours.
  ['2026-03-08T23:50', 'YESTERDAY AT 11:50 PM'],
  ['2026-03-03T09:30', 'TUE AT 9:30 AM'],
  ['2026-03-02T09:30', 'MAR 2 AT 9:30 AM'],
  ['2026-03-03T09:30', 'MAR 9:30 AM', 'es'],
  ['2026-03-03T09:30', '周二 9:30 AM', 'zh'],
])('seen on 9 March, %s is %s', async (time, label, language = 'en') => {
  await storage.setItem('languageTag', language);
  await translator.start();
  jest.useFakeTimers({ now: new Date('2026-03-09T08:00') });
  const shown = dateDelimiterLabel(dayjs(time).valueOf());
  jest.useRealTimers();
  await storage.removeItem('languageTag');
  await translator.start();
  expect(shown).toBe(label);
});

test.each([
  [{ displayName: 'Halvora' }, 'H'],
  [{ firstName: 'ann', displayName: 'Ann Marie Lee' }, 'aL'],
  [{}, ''],
])('the initials of %j', (face, initials) => expect(getDefaultAvatar(face)).toBe(initials));

test('a discharged patient who has no messages reads why there is nothing to write in', async () => {
  openChat(offline({ carePlan: { programs: [{ id: 'p', status: 'DISCHARGED' }] } }).app);
  await screen.findByText(/no longer enrolled/);
  expect(screen.queryByPlaceholderText('Your message')).toBeNull();
});

test('the home card counts up to 50, and opens nothing for a patient without a care team', async () => {
  const { app } = offline();
  const onPress = jest.fn();
  renderIn(app, <ChatEntryCard unreadCount={51} />);
  expect(screen.getByText('50+')).toBeTruthy();
  renderIn(app, <ChatEntryCard unreadCount={3} isSelfMode onPress={onPress} />);
  fireEvent.press(screen.getByText('Chat with us'));
  await screen.findByText(/no longer enrolled/);
  expect([screen.queryByText('3'), onPress.mock.calls]).toEqual([null, []]);
});
