import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { delay } from '#/lib/utilities';
import { renderIn } from '#/testing/AppFrame';
import { renderWithStore } from '#/testing/componentsTesting';
import { createTestApp } from '#/testing/testApp';
import { WheelColumn } from './WheelColumn';

function Years() {
  const [chosen, setChosen] = useState(0);
  return <WheelColumn label="Year" items={['2024', '2025', '2026']} chosen={chosen} onChoose={setChosen} />;
}

/** A dialogue hears of a new choice one drawing later than the wheel that it holds. */
function YearsInDialogue() {
  const [chosen, setChosen] = useState(2);
  return (
    <SafeModal>
      <WheelColumn label="Year" items={['2024', '2025', '2026']} chosen={chosen} onChoose={setChosen} />
    </SafeModal>
  );
}

async function restAt(y: number) {
  fireEvent.scroll(screen.getByLabelText('Year'), { nativeEvent: { contentOffset: { x: 0, y } } });
  await act(() => delay(200));
}

test('a wheel that halts on its way to a tapped item keeps the choice; a finger changes it', async () => {
  renderWithStore(<Years />);
  fireEvent.press(screen.getByText('2026'));
  await restAt(3);
  expect(screen.getByRole('radio', { checked: true })).toHaveTextContent('2026');

  fireEvent(screen.getByLabelText('Year'), 'scrollBeginDrag');
  await restAt(3);
  expect(screen.getByRole('radio', { checked: true })).toHaveTextContent('2024');
});

test('a wheel that is closed while it rolls keeps what it has come to; a browser tells of its end too late', async () => {
  const choose = jest.fn();
  renderWithStore(<WheelColumn label="Year" items={['2024', '2025', '2026']} chosen={2} onChoose={choose} />);
  const list = screen.getByLabelText('Year');
  const { height } = StyleSheet.flatten(screen.getAllByRole('radio')[0].props.style);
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

test('a wheel in a dialogue stays where it has come to rest', async () => {
  renderIn(createTestApp(), <YearsInDialogue />);
  const scrollTo = jest.mocked(screen.UNSAFE_getByType(ScrollView).instance.scrollTo);
  const { height } = StyleSheet.flatten(screen.getAllByRole('radio')[0].props.style);
  await restAt(height);
  expect(scrollTo).toHaveBeenLastCalledWith({ y: height, animated: true });
});
