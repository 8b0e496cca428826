import { fitLines } from './fitText';

const LARGE = { fontSize: 24, lineHeight: 30 };

test.each([
  ['words that wrap', 'Blood Sugar', 100, 2, false],
  ['a third line', 'Blood Pressure Result', 160, 2, true],
  ['a word wider than the line', 'Temperature', 120, undefined, true],
  ['letters with a horn, and capitals with a stroke', 'Đường huyết', 156, 1, true],
  ['Chinese, which wraps anywhere', '如何追踪您的健康进展', 160, 2, false],
  ['a line break of the text’s own', 'Average\nGlucose', 300, 2, false],
])('%s: shrinks only if it must', (_case, text, width, lines, shrinks) => {
  expect(fitLines(text, LARGE, width, lines).fontSize < LARGE.fontSize).toBe(shrinks);
});

test('a text that can’t fit stays readable', () => {
  expect(fitLines('Hypertension', LARGE, 10, 1).fontSize).toBe(11);
});
