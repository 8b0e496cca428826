import { fireEvent, render, screen } from '@testing-library/react-native';
import { CgmCurve } from './CgmCurve';

const READINGS = ['08:00', '09:00', '10:00', '11:00'].map((time) => ({
  localTime: `2026-03-01T${time}:00`,
  value: 120,
  trend: 4,
}));

/** The readings stand at 30, 130, 230 and 330. Off the curve, Android counts a finger's place from what lies there. */
test.each([
  ['CGM', { pageX: 150, pageY: 300 }, { pageX: 250, pageY: 190 }],
  ['LANDSCAPE', { pageX: 200, pageY: 150 }, { pageX: 320, pageY: 250 }],
] as const)('a finger that leaves the curve goes on pointing at its place: %s', (mode, touch, move) => {
  const onPoint = jest.fn();
  render(<CgmCurve readings={READINGS} mode={mode} time="3_HOURS" width={360} height={260} onPoint={onPoint} />);
  const curve = screen.getByTestId('cgmCurve');
  fireEvent(curve, 'responderGrant', { nativeEvent: { ...touch, locationX: 130, locationY: 90 } });
  expect(onPoint).toHaveBeenLastCalledWith(READINGS[1]);
  fireEvent(curve, 'responderMove', { nativeEvent: { ...move, locationX: 4, locationY: 6 } });
  expect(onPoint).toHaveBeenLastCalledWith(READINGS[2]);
});
