import { screen } from '@testing-library/react-native';
import { tuneDates } from '#/i18n/dates';
import { translator } from '#/i18n/translator';
import { renderWithStore } from '#/testing/componentsTesting';
import { ExportDatePickerModal } from './ExportDatePickerModal';

afterEach(() => {
  jest.restoreAllMocks();
  tuneDates('en');
});

test.each([
  ['es', 'es', 'DICIEMBRE'],
  ['vn', 'vi', 'Tháng 12'],
  ['zh-Hant', 'zh-Hant', '十二月'],
] as const)('names the months in %s', (locale, table, month) => {
  jest.replaceProperty(translator, 'locale', locale);
  jest.replaceProperty(translator, 'translations', { [locale]: require(`#/i18n/tables/${table}.json`) });
  tuneDates(locale);
  const time = new Date('2026-12-16T12:00:00').getTime();
  const ignore = () => {};
  renderWithStore(
    <ExportDatePickerModal time={time} minTime={time} maxTime={time} onDateChange={ignore} hideModal={ignore} />,
  );
  screen.getByRole('radio', { name: month, checked: true });
});
