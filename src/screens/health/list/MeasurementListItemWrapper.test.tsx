import { screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { renderWithStore } from '#/testing/componentsTesting';
import { MeasurementListItemWrapper } from './MeasurementListItemWrapper';

type Row = ComponentProps<typeof MeasurementListItemWrapper>;

test.each([
  ['BEFORE_BREAKFAST', 'Before Breakfast'],
  ['BEDTIME', 'Bedtime'],
  ['OVERNIGHT', 'Overnight'],
])('a blood sugar of %s is listed under "%s"', (periodOfTheDay, words) => {
  const row = {
    measurement: {
      vitalGroup: { name: 'BG' },
      measuredAt: 0,
      vitals: { glucose_before_meal: 100 },
      meta: { periodOfTheDay },
    },
    units: { glucose_before_meal: 'mg/dL' },
    thresholds: {},
  } as Row;
  renderWithStore(<MeasurementListItemWrapper {...row} />);
  screen.getByText(words);
});

test('a screen reader tells which readings the clinic doesn’t have yet', () => {
  const row = (resultId?: string) => {
    const measurement = {
      resultId,
      vitalGroup: { name: 'TM' },
      measuredAt: 0,
      vitals: { temperature: 98.6 },
      meta: {},
    };
    return <MeasurementListItemWrapper {...({ measurement, units: { temperature: 'F' }, thresholds: {} } as Row)} />;
  };
  const sign = () => screen.queryByRole('img', { name: "The result hasn't been sent" });
  const { rerender } = renderWithStore(row());
  expect(sign()).toBeOnTheScreen();
  rerender(row('1'));
  expect(sign()).toBeNull();
});
