import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { delay } from '#/lib/utilities';
import { renderIn } from '#/testing/AppFrame';
import { renderWithStore } from '#/testing/componentsTesting';
import { createTestApp } from '#/testing/testApp';
import { WheelColumn } from './WheelColumn';

const YEARS = { label: 'Year', items: ['2024', '2025', '2026'] };

function Years() {
  const [chosen, setChosen] = useState(0);
  return <WheelColumn {...YEARS} chosen={chosen} onChoose={setChosen} />;
}

/** A dialogue hears of a new choice one drawing later than the wheel that it holds. */
function YearsInDialogue() {
  const [chosen, setChosen] = useState(2);
  return (
    <SafeModal>
      <WheelColumn {...YEARS} chosen={chosen} onChoose={setChosen} />
    </SafeModal>
  );
}

const scrollToOf = () => jest.mocked(screen.UNSAFE_getByType(ScrollView).instance.scrollTo);
const rowHeight = () => StyleSheet.flatten(screen.getAllByRole('radio')[0].props.style).height;

const REST = 'rest';
const DRAG = ['scrollBeginDrag', 0.6, 1, 'scrollEndDrag'];

/** What a phone or a browser tells of the list, in its order. A number is a place that it has rolled to, in rows. */
async function play(events: (string | number)[]) {
  const list = screen.getByLabelText('Year');
  for (const event of events) {
    if (event === REST) await act(() => delay(200));
    else if (typeof event === 'string') fireEvent(list, event, { key: 'PageDown', nativeEvent: { layout: {} } });
    else fireEvent.scroll(list, { nativeEvent: { contentOffset: { x: 0, y: event * rowHeight() } } });
  }
}

test.each<[string, (string | number)[], number[]]>([
  ['a drag', [...DRAG, REST], [1]],
  ['a drag, and once more', [...DRAG, REST, ...DRAG, REST], [1, 1]],
  ['a finger that pauses on its way', ['scrollBeginDrag', 2, REST, 1, REST, 'scrollEndDrag', REST], [1]],
  ['a throw', ['scrollBeginDrag', 0.4, 'scrollEndDrag', 1.3, 2, REST], [2]],
  ['a throw that a tap stops', [...DRAG, 1.7, 'scrollBeginDrag', 'scrollEndDrag', 2, REST], [2]],
  ["a browser's finger", ['pointerCancel', 2, REST, 1, REST, 'touchEnd', REST], [1]],
  ['a finger that the system takes from the browser', ['pointerCancel', 2, 'touchCancel', REST], [2]],
  ['a mouse', ['wheel', 1, REST], [1]],
  ['a key', ['keyDownCapture', 2, REST], [2]],
  ['no hand: it halts on its way', [1, REST], []],
  ['no hand: it is laid out anew', ['layout', 2, REST], []],
  ['no hand any more: it is laid out anew after a drag', [...DRAG, REST, 2, REST], [1]],
  ['no hand: a tap beside the items', ['touchEnd', 1, REST], []],
])('only a hand chooses, and the wheel rolls back from what is refused: %s', async (_, events, choices) => {
  const choose = jest.fn();
  renderWithStore(<WheelColumn {...YEARS} chosen={0} onChoose={choose} />);
  await play(events);
  expect(choose.mock.calls.flat()).toEqual(choices);
  expect(scrollToOf()).toHaveBeenLastCalledWith({ y: 0, animated: true });
});

test('a wheel begins in its place', () => {
  jest.clearAllMocks();
  renderWithStore(<WheelColumn {...YEARS} chosen={2} onChoose={jest.fn()} />);
  expect(scrollToOf().mock.calls).toEqual([[{ y: 2 * rowHeight(), animated: false }]]);
});

test('a tap goes before the drag that it follows at once', async () => {
  renderWithStore(<Years />);
  await play(DRAG);
  fireEvent.press(screen.getByText('2026'));
  await play([REST]);
  expect(screen.getByRole('radio', { checked: true })).toHaveTextContent('2026');
});

test('a wheel that is closed while it rolls keeps what it has come to; a browser tells of its end too late', async () => {
  const choose = jest.fn();
  renderWithStore(<WheelColumn {...YEARS} chosen={2} onChoose={choose} />);
  const list = screen.getByLabelText('Year');
  const height = rowHeight();
  const { onScroll } = list.props;
  const rollTo = (y: number) => onScroll({ nativeEvent: { contentOffset: { x: 0, y } } });
  fireEvent(list, 'scrollBeginDrag');
  rollTo(height);
  screen.unmount();
  rollTo(0);
  await delay(200);
  expect(choose.mock.calls).toEqual([[1]]);
});

test("to a phone's screen reader a wheel is one control, which tells what is chosen and steps within the items", () => {
  renderWithStore(<Years />);
  const wheel = () => screen.getByRole('adjustable');
  const told = ['increment', 'increment', 'increment', 'decrement'].map((actionName) => {
    fireEvent(wheel(), 'accessibilityAction', { nativeEvent: { actionName } });
    return wheel().props['aria-valuetext'];
  });
  expect(told).toEqual(['2025', '2026', '2026', '2025']);
});

// A phone that has just begun to roll back ignores being sent to where it still is.
test('a wheel in a dialogue stays where it has come to rest', async () => {
  renderIn(createTestApp(), <YearsInDialogue />);
  jest.clearAllMocks();
  await play([...DRAG, REST]);
  expect(screen.getByRole('radio', { checked: true })).toHaveTextContent('2025');
  expect(scrollToOf()).not.toHaveBeenCalled();
});
