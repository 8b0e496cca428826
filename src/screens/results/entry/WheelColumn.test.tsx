import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { delay } from '#/lib/utilities';
import { renderWithStore } from '#/testing/componentsTesting';
import { WheelColumn } from './WheelColumn';

function Years() {
  const [chosen, setChosen] = useState(0);
  return <WheelColumn label="Year" items={['2024', '2025', '2026']} chosen={chosen} onChoose={setChosen} />;
}

async function restAtTop() {
  fireEvent.scroll(screen.getByLabelText('Year'), { nativeEvent: { contentOffset: { x: 0, y: 3 } } });
  await act(() => delay(200));
}

test('a wheel that halts on its way to a tapped item keeps the choice; a finger changes it', async () => {
  renderWithStore(<Years />);
  fireEvent.press(screen.getByText('2026'));
  await restAtTop();
  expect(screen.getByRole('radio', { checked: true })).toHaveTextContent('2026');

  fireEvent(screen.getByLabelText('Year'), 'scrollBeginDrag');
  await restAtTop();
  expect(screen.getByRole('radio', { checked: true })).toHaveTextContent('2024');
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
