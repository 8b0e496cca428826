import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { use } from 'react';
import { DeviceEventEmitter, StyleSheet, View } from 'react-native';
import { createContext } from '#/lib/carriedContext';
import { onHardwareBack, pressHardwareBack } from '#/platform/doubles/phone';
import { Text } from '../Text';
import { DialogHost } from './DialogHost';
import { DIALOG_MOTION } from './dialogStore';
import { SafeModal } from './SafeModal';
import { useDialogTurn } from './useDialogTurn';

const Place = createContext('nowhere');
const WhereAmI = () => <Text>{`at ${use(Place)}`}</Text>;

interface Shown {
  sheet?: boolean;
  question?: boolean;
  alert?: boolean;
  news?: boolean;
  otherNews?: boolean;
}

/** Comes without being asked for. */
function News({ wanted, text }: { wanted?: boolean; text: string }) {
  return (
    <SafeModal animationType="fade" visible={useDialogTurn(Boolean(wanted))}>
      <Text>{text}</Text>
    </SafeModal>
  );
}

const closed: string[] = [];

const Page = ({ sheet, question, alert, news, otherNews }: Shown) => (
  <DialogHost>
    <Text>page</Text>
    <Place value="the page">
      <SafeModal animationType="fade" visible={alert ?? false} isAlert onRequestClose={() => closed.push('alert')}>
        <Text>alert</Text>
      </SafeModal>
      <SafeModal animationType="fade" visible={sheet ?? false} onRequestClose={() => closed.push('sheet')}>
        <Text>sheet</Text>
        <WhereAmI />
      </SafeModal>
      <SafeModal animationType="fade" visible={question ?? false} onRequestClose={() => closed.push('question')}>
        <Text>question</Text>
      </SafeModal>
    </Place>
    <News wanted={news} text="news" />
    <News wanted={otherNews} text="other news" />
  </DialogHost>
);

function start(shown: Shown = {}) {
  const { rerender } = render(<Page {...shown} />);
  const show = (next: Shown) => rerender(<Page {...next} />);
  const rest = () => act(async () => void (await jest.advanceTimersByTimeAsync(DIALOG_MOTION + 50)));
  return { show, rest };
}

const ALL = ['page', 'sheet', 'question', 'alert', 'news', 'other news'];
/** What is there at all, and what a screen reader finds. */
const drawn = () => ALL.filter((text) => screen.queryByText(text, { includeHiddenElements: true }));
const told = () => ALL.filter((text) => screen.queryByText(text, { includeHiddenElements: false }));

beforeEach(() => {
  jest.useFakeTimers();
  closed.length = 0;
});
afterEach(() => jest.useRealTimers());

test('two dialogues that meet both show, the last on top, and its page is there for the eyes only', async () => {
  const { show, rest } = start();
  show({ sheet: true, question: true });
  await rest();
  expect([drawn(), told()]).toEqual([['page', 'sheet', 'question'], ['question']]);
  show({ sheet: true });
  expect(told()).toEqual(['sheet']);
  show({});
  expect(told()).toContain('page');
  await rest();
  expect(drawn()).toEqual(['page']);
});

test('one that opens while another fades, or comes back while it fades itself, is there to be used', async () => {
  const { show, rest } = start({ sheet: true });
  await rest();
  show({ question: true });
  show({ question: true, sheet: true });
  await rest();
  expect([drawn(), told()]).toEqual([['page', 'sheet', 'question'], ['sheet']]);
  const swallowing = screen.UNSAFE_getAllByType(View).filter(({ props }) => props.pointerEvents === 'none');
  expect(swallowing).toEqual([]);
});

test('an alert stays on top of what comes after it', async () => {
  const { show, rest } = start({ alert: true });
  show({ alert: true, question: true });
  await rest();
  expect(told()).toEqual(['alert']);
});

test('the back key asks the top dialogue before any page, however late the page has asked for it', async () => {
  const { rest } = start({ sheet: true, question: true });
  await rest();
  const remove = onHardwareBack(() => {
    closed.push('page');
    return true;
  });
  pressHardwareBack();
  remove();
  expect(closed).toEqual(['question']);
});

test('its content sees the contexts of its page', () => {
  start({ sheet: true });
  expect(screen.getByText('at the page')).toBeTruthy();
});

test('what nobody asked for waits for every other dialogue, and then shows one by one', async () => {
  const { show, rest } = start({ sheet: true });
  show({ sheet: true, news: true, otherNews: true });
  await rest();
  expect(drawn()).toEqual(['page', 'sheet']);
  show({ news: true, otherNews: true });
  await rest();
  expect(drawn()).toEqual(['page', 'news']);
  show({ otherNews: true, question: true });
  await rest();
  expect(drawn()).toEqual(['page', 'question']);
  show({ otherNews: true });
  await rest();
  expect(drawn()).toEqual(['page', 'other news']);
});

test('an iPhone’s keyboard covers no dialogue, and forms on pages make their own room', () => {
  start({ question: true });
  fireEvent(screen.root, 'layout', { nativeEvent: { layout: { height: 667 } } });
  const lifted = (text: string) => {
    let view: typeof screen.root | null = screen.getByText(text, { includeHiddenElements: true });
    const rooms: unknown[] = [];
    for (; view; view = view.parent) {
      const { bottom, marginBottom } = StyleSheet.flatten(view.props.style) ?? {};
      rooms.push(bottom, marginBottom);
    }
    return rooms.includes(267);
  };
  act(() => DeviceEventEmitter.emit('keyboardWillShow', { endCoordinates: { screenY: 400 } }));
  expect([lifted('question'), lifted('page')]).toEqual([true, false]);
  act(() => DeviceEventEmitter.emit('keyboardWillHide', {}));
  expect(lifted('question')).toBe(false);
});
