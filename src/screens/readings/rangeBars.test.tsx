import { screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { renderWithStore } from '#/testing/componentsTesting';
import { OxygenRangeBar } from './oxygen';
import { TemperatureRangeBar } from './temperature';
import { BmiBar } from './weight';

const LEVELS = /^(CRITICAL|LOW|NORMAL|HIGH|UNDERWEIGHT|OVERWEIGHT|OBESE)$/;
const level = () => screen.queryByText(LEVELS)?.props.children;
/** Its tip, from the left end of the bar. */
const pointer = () => Math.round(Number(StyleSheet.flatten(screen.getByTestId('pointer').props.style).left) + 5);

test.each([
  [10, 'CRITICAL', 67],
  [89, 'CRITICAL', 200],
  [90, 'LOW', 233],
  [95, 'NORMAL', 400],
  [100, 'NORMAL', 900],
  [101, 'HIGH', 920],
])('an oxygen saturation of %d is %s, at %d of 1000', (value, expected, place) => {
  renderWithStore(<OxygenRangeBar value={value} length={1000} />);
  expect([level(), pointer()]).toEqual([expected, place]);
  expect(screen.queryAllByRole('alert')).toHaveLength(expected === 'CRITICAL' ? 1 : 0);
});

test.each([
  [94.9, 'F', 'CRITICAL', 100],
  [95, 'F', 'LOW', 100],
  [97, 'F', 'NORMAL', 300],
  [100.34, 'F', 'NORMAL', 700],
  [100.4, 'F', 'HIGH', 707],
  [103, 'F', 'CRITICAL', 900],
  [300, 'F', 'CRITICAL', 995],
  [36, 'C', 'LOW', 282],
  [36.1, 'C', 'NORMAL', 300],
  [38, 'C', 'HIGH', 713],
  [39.4, 'C', 'CRITICAL', 900],
])('%d °%s is %s, at %d of 1000', (value, unit, expected, place) => {
  renderWithStore(<TemperatureRangeBar value={value} unit={unit} length={1000} />);
  expect([level(), pointer()]).toEqual([expected, place]);
});

test.each([
  ['18.4', 'UNDERWEIGHT'],
  ['24.9', 'NORMAL'],
  ['25.0', 'OVERWEIGHT'],
  ['30.0', 'OBESE'],
  ['--', undefined],
  [undefined, undefined],
])('a body mass index of %s is %s', (BMI, expected) => {
  renderWithStore(<BmiBar BMI={BMI} />);
  expect(level()).toBe(expected);
});
