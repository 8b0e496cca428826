import {
  C_VALUE,
  checkPasswordsDoNotMatch,
  DECIMAL_VALUE,
  deepFreeze,
  emailValidator,
  INT_VALUE,
  isPhoneNumber,
} from './utilities';

test.each([
  [INT_VALUE, '12a3', '123'],
  [INT_VALUE, '05', '5'],
  [INT_VALUE, '007', '07'],
  [INT_VALUE, '0', '0'],
  [DECIMAL_VALUE, '12.34', '12.3'],
  [DECIMAL_VALUE, '12.', '12.'],
  [DECIMAL_VALUE, '.5', '5'],
  [DECIMAL_VALUE, '1..5', '1.5'],
  [DECIMAL_VALUE, '1.2.3', '1.2'],
  [DECIMAL_VALUE, '45,2', '45.2'],
  [DECIMAL_VALUE, '', ''],
  [C_VALUE, 1234567, '1,234,567'],
  [C_VALUE, -1234, '-1,234'],
  [C_VALUE, 999, '999'],
  [isPhoneNumber, '(555) 010-0001', true],
  [isPhoneNumber, '555 010', false],
  [emailValidator, 'Maria.Lopez@clinic.example.com', true],
  [emailValidator, 'maria@clinic', false],
  [emailValidator, 'maria lopez@clinic.com', false],
] as [(value: never) => unknown, unknown, unknown][])('%p of %p', (convert, value, expected) => {
  expect(convert(value as never)).toBe(expected);
});

test('only two equal passwords match', () => {
  expect(checkPasswordsDoNotMatch('a', 'a')).toBe(false);
  expect(checkPasswordsDoNotMatch('a', 'b')).toBe(true);
  expect(checkPasswordsDoNotMatch(' ', ' ')).toBe(true);
});

test('a frozen record is frozen to its depth, circles included', () => {
  const record: { inner: { list: number[]; self?: object } } = { inner: { list: [1] } };
  record.inner.self = record;
  deepFreeze(record);
  expect(() => record.inner.list.push(2)).toThrow();
});
