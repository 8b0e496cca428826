import { screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { renderWithStore } from '#/testing/componentsTesting';
import { MeasurementListItemWrapper } from './MeasurementListItemWrapper';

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
  } as ComponentProps<typeof MeasurementListItemWrapper>;
  renderWithStore(<MeasurementListItemWrapper {...row} />);
  screen.getByText(words);
});
