/*
 * Pins down, by rendering alone, what two pieces of a measuring page show: the battery line with
 * its picture, and the path of the pulse wave. The battery is rendered with a store around it, the
 * chart without one. Where a test rerenders, the component stays mounted, so the chart's last
 * expectation rests on the values drawn before it.
 */
import { render, screen } from '@testing-library/react-native';
import { Path } from 'react-native-svg';
import { renderWithStore } from '#/testing/componentsTesting';
import { BatteryLevel } from './BatteryLevel';
import { PulseWaveChart } from './PulseWaveChart';

// The pairs 19 and 20, and 64 and 65, stand on either side of a change of picture.
test.each([
  [1, 'level20'],
  [19, 'level20'],
  [20, 'level40'],
  [64, 'level60'],
  [65, 'level80'],
  [90, 'level100'],
])('battery at %d percent', (level, picture) => {
  renderWithStore(<BatteryLevel batteryLevel={level} />);
  expect(screen.getByText(`Battery:${level}%`)).toBeTruthy();
  expect(screen.getByTestId(picture)).toBeTruthy();
});

// 0 hides the whole line, while 255 keeps the label but shows no number.
test('a battery without a level yet, and one on the charger', () => {
  const { rerender } = renderWithStore(<BatteryLevel batteryLevel={0} />);
  expect(screen.queryByText(/Battery/)).toBeNull();
  rerender(<BatteryLevel batteryLevel={255} />);
  expect(screen.getByText('Battery:')).toBeTruthy();
});

test('the pulse wave ends at the right edge, and its scale only widens', () => {
  const chart = (waveletArray: number[]) => (
    <PulseWaveChart width={100} height={200} unitLength={10} waveletArray={waveletArray} />
  );
  // Without a Path the query gives null, and the optional chaining makes that undefined.
  const line = () => screen.UNSAFE_queryByType(Path)?.props.d;
  const { rerender } = render(chart([]));
  expect(line()).toBeUndefined();
  rerender(chart([15]));
  expect(line()).toBe('M90 160');
  rerender(chart([15, 60]));
  expect(line()).toBe('M80 160L90 0');
  rerender(chart([15, 80]));
  rerender(chart([15, 60]));
  // The 80 drawn before keeps the scale at 15 to 80, so 60 lies 45 of 65 steps up the 160 high
  // band, at about 49 and no longer at 0.
  expect(line()).toBe(`M80 160L90 ${160 - 45 * (160 / 65)}`);
});
