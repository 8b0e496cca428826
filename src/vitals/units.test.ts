import { convert, format } from './units';

test.each([
  [100, 'MG/DL', 'mmol/L', 100 / 18],
  [5, 'mmol/L', 'mg/dL', 90],
  [120, 'mmHg', 'kPa', (120 * 101.325) / 760],
  [37, 'C', 'F', 98.6],
  [98.6, 'F', 'C', 37],
  [72, 'bpm', 'beats/min', 72],
  [70, 'kg', 'lbs', 154.3],
  [0.5, 'kg', 'lbs', 1.1],
  [-0.5, 'kg', 'lbs', -1.1],
])('%d %s to %s is %d', (value, from, to, expected) => {
  expect(convert(value).from(from).to(to)).toBeCloseTo(expected, 10);
});

test('a weight typed in pounds comes back as it was typed', () => {
  for (let typed = 60; typed < 400; typed += 0.1) {
    const pounds = format(typed).decimals(1).round();
    const stored = convert(pounds).from('lbs').to('kg');
    expect(format(convert(stored).from('kg').to('lbs', true)).autoUnit('lbs').round()).toBe(pounds);
  }
});

test('what cannot be converted says so', () => {
  expect(() => convert('70' as never)).toThrow('Input value to be converted must be a number');
  expect(() => convert(1).from('Stone')).not.toThrow();
  expect(() => convert(1).from('Stone').to('kg')).toThrow('Unsupported unit: stone');
  expect(() => convert(1).from('kg').to('mmHg')).toThrow('Unsupported conversion from kg to mmhg');
});

test.each([
  ['the half in 1.005', format(1.005).decimals(2).round(), 1.01],
  ['a negative half', format(-2.25).decimals(1).round(), -2.3],
  ['a whole negative half', format(-2.5).round(), -2],
  ['floor', format(2.349).decimals(1).floor(), 2.3],
  ['floor towards zero', format(-2.349).decimals(1).floor(), -2.3],
  ['ceil', format(2.31).decimals(1).ceil(), 2.4],
  ['a very small number', format(1.5e-7).decimals(7).round(), 2e-7],
  [
    'no number of decimals',
    format(1.5)
      .decimals(undefined as never)
      .round(),
    Number.NaN,
  ],
  ['auto above 19', format(19.5).auto().round(), 20],
  ['auto below', format(18.44).auto().round(), 18.4],
  ['mmol/L', format(5.55).autoUnit('mmol/L').round(), 5.6],
  ['a unit in other letters', format(5.55).autoUnit('mmol/l').round(), 6],
])('rounding: %s', (_case, rounded, expected) => {
  expect(rounded).toBe(expected);
});
