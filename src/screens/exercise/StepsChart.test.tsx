import { screen } from '@testing-library/react-native';
import { openPages, settle, startClock } from '#/testing/resultsTesting';
import { ExerciseListPage } from './ExerciseListPage';

beforeEach(() => startClock(new Date(2026, 2, 9, 12).getTime()));
afterEach(() => jest.useRealTimers());

const bars = () => screen.queryAllByTestId('steps-bar', { includeHiddenElements: true }).length;

test.each([false, true])(
  'the chart fills when the network is back (after a load that was cut off: %s)',
  async (cutOff) => {
    const { app, backend, connect } = openPages({ Home: ExerciseListPage });
    await settle();
    const measuredAt = new Date(2026, 2, 8, 23).getTime();
    const day = { vitalGroup: { name: 'EXERCISE' as const }, value: 8000, details: [], measuredAt };
    void app.api!.measurement.submitMeasurement(day);
    await settle();
    await connect(false);
    expect(bars()).toBe(0);

    if (cutOff) {
      const { faults } = backend.services;
      faults.add({ kind: 'drop', path: 'measurement/search', times: 1 });
      const release = faults.hold('measurement/search');
      await connect(true);
      await connect(false);
      await connect(true);
      release();
      await settle();
    } else await connect(true);
    expect(bars()).toBe(1);
  },
);
