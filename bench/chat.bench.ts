import { act, screen } from '@testing-library/react-native';
import { vault } from '#/app/vault';
import type { HistoryPage } from '#/features/chat/state';
import { openChat } from '#/testing/chatScreenTesting';
import { chatPhone } from '#/testing/chatTesting';
import { settled } from '#/testing/localBackend';
import { compare, report } from './report';

const BEGUN = Date.now() - 86_400_000;

/** The conversation's messages `from` to `to`, as a page. */
function pageOf(from: number, to: number): HistoryPage {
  const messages = Array.from({ length: to - from }, (_, index) => ({
    entry: { type: 'text', text: `Message ${from + index}`, publisher: index % 2 ? '503' : '1002', displayName: 'Amy' },
    timetoken: `${BEGUN + (from + index) * 1000}0000`,
  }));
  return { messages, startTimeToken: '0', endTimeToken: '0', hasMore: true, patientId: '1002' };
}

/** A started chat that holds so many messages. It's off line, so that only the phone's own work is timed. */
function phoneHolding(count: number) {
  const phone = chatPhone({ online: false });
  phone.dispatch({ type: 'CHAT::RESOLVE_LOAD_MORE', ...pageOf(0, count) });
  phone.dispatch({ type: 'CHAT::SEND_LAST_READ_MARKER', timetoken: `${Date.now()}9999` });
  Object.assign(phone.chat(), { initialized: true });
  return phone;
}

/** Opens the chat, then receives a message: the newest page is merged and drawn, and the slice written as it's stored. */
async function visit(count: number) {
  const { app, dispatch, getState } = phoneHolding(count);
  const start = performance.now();
  const view = openChat(app);
  const opening = performance.now() - start;
  await act(settled);

  const arrival = performance.now();
  act(() => dispatch({ type: 'CHAT::RESOLVE_LOAD_UPCOMING_MESSAGE', ...pageOf(count - 18, count + 1) }));
  JSON.stringify(vault.conceal('chat', getState().chat, getState()));
  const receiving = performance.now() - arrival;
  screen.getByText(`Message ${count}`);
  view.unmount();
  return { opening, receiving };
}

test.each([
  ['opening', 'Opening the chat with 5,000 messages against 50'],
  ['receiving', 'Receiving a message with 5,000 held against 50'],
] as const)(
  '%s',
  async (step, title) => {
    jest.spyOn(console, 'log').mockImplementation(() => {});
    const timed = (count: number) => async () => (await visit(count))[step];
    report(title, await compare(timed(5000), timed(50)), 1.5);
  },
  120_000,
);
