import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { translator } from '#/i18n/translator';
import { delay } from '#/lib/utilities';
import { renderWithStore } from '#/testing/componentsTesting';
import { DateTimeWheel } from './DateTimeWheel';

const wheelAt = (value: string) => {
  const onChange = jest.fn();
  renderWithStore(
    <DateTimeWheel
      value={new Date(value)}
      minimumDate={new Date('2026-02-28T10:30:00')}
      maximumDate={new Date('2026-03-12T15:00:00')}
      onChange={onChange}
    />,
  );
  return onChange;
};

function Clock() {
  const [value, setValue] = useState(new Date('2026-03-09T14:20:00'));
  const bounds = { minimumDate: new Date('2026-02-28T10:30:00'), maximumDate: new Date('2026-03-12T15:00:00') };
  return <DateTimeWheel {...bounds} value={value} onChange={setValue} />;
}

beforeEach(() => jest.replaceProperty(translator, 'translations', { en: require('#/i18n/tables/en.json') }));
afterEach(() => jest.restoreAllMocks());

// On 8 March the clocks go forward.
test.each([
  ['2026-03-12T14:20:00', 'Date', 'Mar 07, 2026', '2026-03-07T14:20:00'],
  ['2026-03-07T14:20:00', 'Date', 'Mar 09, 2026', '2026-03-09T14:20:00'],
  ['2026-03-09T14:20:00', 'Hours', '12', '2026-03-09T12:20:00'],
  ['2026-03-09T00:20:00', 'Hours', '11', '2026-03-09T11:20:00'],
  ['2026-03-09T12:20:00', 'AM/PM', 'AM', '2026-03-09T00:20:00'],
  ['2026-03-09T12:20:00', 'Minutes', '05', '2026-03-09T12:05:00'],
  ['2026-03-11T18:00:00', 'Date', 'Mar 12, 2026', '2026-03-12T15:00:00'],
  ['2026-03-01T08:00:00', 'Date', 'Feb 28, 2026', '2026-02-28T10:30:00'],
])('%s with %s on %s is %s', (value, column, item, expected) => {
  const onChange = wheelAt(value);
  fireEvent.press(within(screen.getByLabelText(column)).getByText(item));
  expect(onChange).toHaveBeenCalledWith(new Date(expected));
});

test('two columns that come to rest shortly one after the other both count', async () => {
  renderWithStore(<Clock />);
  const rollTo = async (column: string, item: string) => {
    const radios = within(screen.getByLabelText(column)).getAllByRole('radio');
    const { height } = StyleSheet.flatten(radios[0].props.style);
    const y = height * radios.findIndex((radio) => within(radio).queryByText(item));
    for (const event of ['scrollBeginDrag', 'scrollEndDrag']) fireEvent(screen.getByLabelText(column), event);
    fireEvent.scroll(screen.getByLabelText(column), { nativeEvent: { contentOffset: { x: 0, y } } });
    await act(() => delay(80));
  };
  await rollTo('Hours', '9');
  await rollTo('Minutes', '45');
  await act(() => delay(200));
  for (const name of ['9', '45']) screen.getByRole('radio', { name, checked: true });
});

test('of two columns that are turned before the wheel is drawn anew both count', () => {
  renderWithStore(<Clock />);
  act(() => {
    for (const text of ['9', '45']) fireEvent.press(screen.getAllByText(text)[0]);
  });
  for (const name of ['9', '45']) screen.getByRole('radio', { name, checked: true });
});

test('the day has the most room, also on a phone, where `flexGrow` goes before `flex`', () => {
  wheelAt('2026-03-09T12:00:00');
  const growthOf = (label: string) => StyleSheet.flatten(screen.getByLabelText(label).props.style).flexGrow;
  expect(growthOf('Date')).toBeGreaterThan(growthOf('Hours'));
});

test('offers the days between the bounds only', () => {
  wheelAt('2026-03-09T12:00:00');
  const days = within(screen.getByLabelText('Date')).getAllByRole('radio');
  expect(days).toHaveLength(13);
});

test.each([
  ['es', 'es', /^09 mar\.? 2026$/, 'p. m.'],
  ['vn', 'vi', /^09 thg 3, 2026$/, 'CH'],
  ['zh', 'zh', /^2026年3月09日$/, '下午'],
] as const)('speaks %s', (locale, table, day, half) => {
  jest.replaceProperty(translator, 'locale', locale);
  jest.replaceProperty(translator, 'translations', { [locale]: require(`#/i18n/tables/${table}.json`) });
  wheelAt('2026-03-09T14:20:00');
  for (const name of [day, half]) screen.getByRole('radio', { name, checked: true });
});
