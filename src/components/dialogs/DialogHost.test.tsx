import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { use, useState } from 'react';
import { AccessibilityInfo, DeviceEventEmitter, NativeModules, StyleSheet, View } from 'react-native';
import { createContext } from '#/lib/carriedContext';
import { onHardwareBack, pressHardwareBack } from '#/platform/doubles/phone';
import { rememberPressed } from '#/platform/screenReader';
import { coverablePage } from '#/testing/coverablePage';
import { KeyboardSpacer } from '../inputs/KeyboardSpacer';
import { Text, TextInput } from '../Text';
import { DialogHost } from './DialogHost';
import { DIALOG_MOTION } from './dialogStore';
import { SafeModal } from './SafeModal';
import { useDialogTurn } from './useDialogTurn';

const Place = createContext('nowhere');
const WhereAmI = () => <Text>{`at ${use(Place)}`}</Text>;

function Name() {
  const [name, setName] = useState('');
  return <TextInput aria-label="name" value={name} onChangeText={setName} />;
}

interface Shown {
  sheet?: boolean;
  question?: boolean;
  /** What the question is called. */
  title?: string;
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

function start(shown: Shown = {}) {
  const { navigation, cover } = coverablePage();
  const app = ({ sheet, question, title, alert, news, otherNews }: Shown) => (
    <DialogHost>
      <Text>page</Text>
      <SafeModal animationType="fade" visible={alert ?? false} isAlert onRequestClose={() => closed.push('alert')}>
        <Text>alert</Text>
      </SafeModal>
      <NavigationContext value={navigation}>
        <Place value="the page">
          <SafeModal animationType="fade" visible={sheet ?? false} onRequestClose={() => closed.push('sheet')}>
            <Text>sheet</Text>
            <WhereAmI />
          </SafeModal>
          <SafeModal animationType="fade" visible={question ?? false} onRequestClose={() => closed.push('question')}>
            {title && <Text role="heading">{title}</Text>}
            <Text role="heading">question</Text>
            <KeyboardSpacer />
          </SafeModal>
        </Place>
      </NavigationContext>
      <News wanted={news} text="news" />
      <News wanted={otherNews} text="other news" />
    </DialogHost>
  );
  const { rerender } = render(app(shown));
  const show = (next: Shown) => rerender(app(next));
  const pass = (time: number) => act(async () => void (await jest.advanceTimersByTimeAsync(time)));
  return { show, cover, pass, rest: () => pass(DIALOG_MOTION + 50) };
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
  expect(told()).toEqual(['page']);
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

test('two dialogues keep their order while a page covers them, and one that ends there does not show again', async () => {
  const { show, cover, rest } = start({ question: true });
  await rest();
  show({ sheet: true, question: true });
  await rest();
  cover(true);
  expect(told()).toEqual(['page']);
  expect(screen.getByLabelText('question', { includeHiddenElements: true })).not.toBeBusy();
  cover(false);
  await rest();
  expect(told()).toEqual(['sheet']);
  cover(true);
  show({ question: true });
  expect(drawn()).toEqual(['page', 'question']);
});

test('an alert stays on top of what comes after it, also for the back key', async () => {
  const { show, rest } = start({ alert: true });
  show({ alert: true, question: true });
  await rest();
  expect(told()).toEqual(['alert']);
  pressHardwareBack();
  expect(closed).toEqual(['alert']);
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

test('it keeps what was entered while a page is loaded that brings a context of its own', () => {
  const app = () => (
    <DialogHost>
      <SafeModal>
        <Name />
      </SafeModal>
    </DialogHost>
  );
  const { rerender } = render(app());
  fireEvent.changeText(screen.getByLabelText('name'), 'Maria');
  createContext('new');
  rerender(app());
  screen.getByDisplayValue('Maria');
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

test('screen readers begin at its first heading, which names it, and again when that says something new', async () => {
  const { show, rest } = start({ question: true, title: 'Sending' });
  const begin = jest.mocked(AccessibilityInfo.sendAccessibilityEvent).mockClear();
  await rest();
  screen.getByLabelText('Sending');
  // Drawn anew with the same words, it leaves the patient where she is.
  show({ question: true, title: 'Sending' });
  expect(begin).toHaveBeenCalledTimes(1);
  show({ question: true, title: 'Not sent' });
  screen.getByLabelText('Not sent');
  expect(begin).toHaveBeenCalledTimes(2);
});

test('the way back from another dialogue leads to where the patient was; one from a page, to the heading', async () => {
  const { show, cover, rest } = start({ question: true });
  await rest();
  const begin = jest.mocked(AccessibilityInfo.sendAccessibilityEvent);
  const place = () => begin.mock.lastCall?.[0];
  const title = place();
  for (const pressed of [title, screen.root]) {
    rememberPressed(pressed);
    show({ question: true, alert: true });
    await rest();
    expect(place()).not.toBe(pressed);
    show({ question: true });
    await rest();
    expect(place()).toBe(pressed);
  }
  cover(true);
  cover(false);
  expect(place()).toBe(title);
});

/** A phone that draws one dialogue and gets no further with a motion than it is told. */
function busyPhone() {
  const phone = NativeModules.NativeAnimatedModule as Record<string, jest.Mock>;
  const connected = new Set<number>();
  let value = 0;
  let opacity = 0;
  /** A view that is let go of keeps what it had. */
  const draw = (next = value) => {
    value = next;
    if (connected.size > 0) opacity = value;
  };
  phone.startAnimatingNode.mockImplementation(() => {});
  phone.connectAnimatedNodeToView.mockImplementation((tag) => {
    connected.add(tag);
    draw();
  });
  phone.disconnectAnimatedNodeFromView.mockImplementation((tag) => connected.delete(tag));
  phone.setAnimatedNodeValue.mockImplementation((_tag, next) => draw(next));
  return { draw, opacity: () => opacity };
}

test('a phone that is too busy to fade a dialogue shows it whole, also when it comes back while it goes', async () => {
  const phone = busyPhone();
  const { show, pass, rest } = start({ question: true });
  await rest();
  expect(phone.opacity()).toBe(1);
  show({});
  await pass(DIALOG_MOTION / 2);
  phone.draw(0.4);
  show({ question: true });
  await rest();
  expect(phone.opacity()).toBe(1);
});

test('an iPhone’s keyboard covers no dialogue, whose form needs no room of its own, and moves no page', () => {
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
