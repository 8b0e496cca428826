/*
 * Compares how long the logbook takes to be drawn and taken down over a store with 180 days of
 * blood sugars and over one with 14. Both stores are filled before the timing starts, so only the
 * screen's own work counts.
 */
import { render } from '@testing-library/react-native';
import { createElement } from 'react';
import { Dimensions } from 'react-native';
import { Provider, type ProviderProps } from 'react-redux';
import { Logbook } from '#/screens/health/logbook/Logbook';
import { phone, reading } from '#/testing/measurementsTesting';
import { DAY_PERIODS } from '#/vitals/dayPeriods';
import { compare, report } from './report';

/** A phone that holds four blood sugars of each of so many days. */
function phoneHolding(days: number) {
  const { app, dispatch } = phone({ online: false });
  // One reading every six hours, back from now: 180 days make 720 readings, 14 make 56. The
  // periods take entries 0, 2, 4 and 6 of the list in turn.
  const measurements = Array.from({ length: 4 * days }, (_, index) =>
    reading('BG', Math.floor(Date.now() / 1000) - index * 6 * 3600, {
      id: `${index}`,
      meta: { bgVital: 'glucose_before_meal', periodOfTheDay: DAY_PERIODS[2 * (index % 4)] },
    }),
  );
  const page = { measurements, missedMeasurements: [], pageInfo: {}, page: 1 };
  dispatch({ type: 'MEASUREMENTS::RESOLVE_LOAD_MORE', vitalGroupName: 'BG', ...page });
  return app.store;
}

test('opening the logbook', async () => {
  const window = { width: 390, height: 844, scale: 2, fontScale: 1 };
  // Set before the first drawing, so that both logbooks are laid out for the same window.
  Dimensions.set({ window, screen: window });
  // Each opening builds its days anew and draws the first screen of them.
  const open = (store: unknown) => () =>
    render(createElement(Provider, { store } as ProviderProps, createElement(Logbook))).unmount();
  const [long, short] = [phoneHolding(180), phoneHolding(14)];
  // There are nearly 13 times as many days in the long one, yet it should take at most twice as
  // long.
  report('Opening a logbook of 180 days against 14', await compare(open(long), open(short)), 2);
}, 120_000);
