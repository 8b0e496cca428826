import { areComplete, formatInitials } from './initials';

test.each([
  ['', 'a', 'A.', false],
  ['A.', 'A.b', 'A.B.', true],
  ['A.', 'A.1', 'A.', false],
  ['', 'é', '', false],
  ['', 'ab', 'A.B.', true],
  ['', 'abc', '', false],
  ['A.B.', 'A.B', 'A.', false],
  ['A.', 'A', '', false],
])('"%s" changed to "%s" gives "%s"', (held, typed, shown, complete) => {
  expect(formatInitials(held, typed)).toBe(shown);
  expect(areComplete(shown)).toBe(complete);
});
