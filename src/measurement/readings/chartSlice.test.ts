import { dayjs } from '#/i18n/dates';
import type { AppState } from '#/store/store';
import { settled } from '#/testing/localBackend';
import { reading } from '#/testing/measurementsTesting';
import { signedInApp } from '#/testing/signedInApp';
import {
  type ChartGroup,
  loadChartData,
  makeConvertUpperLimit,
  makeVitalsWithConvertedUnitSelector,
  openChart,
  selectTimePeriod,
} from './chartSlice';

beforeEach(() => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(() => {
  jest.useRealTimers();
});

function phone(
  isHV = true,
  chart: Partial<AppState['chart']> = {},
  measurements: Partial<AppState['measurements']> = {},
) {
  const { app, backend } = signedInApp(isHV, 'maria', { netInfo: { isConnected: true }, chart, measurements });
  const { dispatch, getState } = app.store;
  return { app, backend, dispatch, getState, series: (name: ChartGroup) => getState().chart[name] };
}

const days = ({ tMax, tMin }: { tMax: number; tMin: number }) => (tMax - tMin) / 86_400_000;

describe.each([true, false])('with the product back end on: %s', (isHV) => {
  test('a chosen period brings its own points', async () => {
    const { dispatch, series, getState } = phone(isHV);
    await dispatch(selectTimePeriod('HS', 'TWO_WEEK'));
    const twoWeeks = series('HS').vitals.weight.length;
    expect(twoWeeks).toBeGreaterThan(5);
    await dispatch(selectTimePeriod('HS', 'THREE_MONTH'));
    expect(series('HS').vitals.weight.length).toBeGreaterThan(4 * twoWeeks);

    const props = { vitalGroupName: 'HS', vitalName: 'weight' } as const;
    const [time, pounds] = makeVitalsWithConvertedUnitSelector()(getState(), props)[0];
    expect(time).toBeGreaterThanOrEqual(series('HS').tMin);
    expect(pounds).toBeGreaterThan(150);
    expect(makeConvertUpperLimit()(getState(), props)).toBeGreaterThan(pounds);
  });

  test('a period chosen during a load is loaded after it', async () => {
    const { dispatch, backend, series } = phone(isHV);
    const release = backend.faults.hold(isHV ? 'search' : 'userVitalTrends');
    const loading = dispatch(loadChartData('BP'));
    await settled();
    await dispatch(selectTimePeriod('BP', 'THREE_MONTH'));
    release();
    await loading;
    expect(series('BP').loading).toBe(false);
    expect(series('BP').vitals.systolic.length).toBeGreaterThan(100);
  });
});

test('the windows of the periods', async () => {
  jest.useFakeTimers({ now: new Date(2026, 6, 15, 14, 30), doNotFake: ['queueMicrotask', 'nextTick'] });
  const { dispatch, series } = phone();
  const windowOf = async (group: ChartGroup, period: string) => {
    void dispatch(selectTimePeriod(group, period));
    const { tMin, tMax, timePeriod } = series(group);
    return [timePeriod, dayjs(tMin).format('M/D H:mm'), dayjs(tMax).format('M/D H:mm')];
  };
  expect(await windowOf('BP', 'ONE_WEEK')).toEqual(['TWO_WEEK', '7/1 0:00', '7/15 23:59']);
  expect(await windowOf('BP', 'THREE_MONTH')).toEqual(['THREE_MONTH', '4/8 0:00', '7/15 23:59']);
  expect(await windowOf('BP', 'FOREVER')).toEqual(['THREE_MONTH', '4/8 0:00', '7/15 23:59']);
  expect(await windowOf('EXERCISE', 'THREE_MONTH')).toEqual(['THREE_MONTH', '4/12 0:00', '7/19 0:00']);
  expect(await windowOf('EXERCISE', 'TWELVE_MONTH')).toEqual(['TWELVE_MONTH', '8/2 0:00', '7/16 0:00']);
});

test('a chart that is opened shows what was measured since the app started', async () => {
  const { app, dispatch, getState } = phone();
  await settled();
  const measuredAt = Date.now();
  await app.api?.measurement.submitMeasurement(reading('BP', measuredAt / 1000));
  await dispatch(openChart('BP'));
  const shown = makeVitalsWithConvertedUnitSelector()(getState(), { vitalGroupName: 'BP', vitalName: 'systolic' });
  expect(shown.at(-1)).toEqual([expect.any(Number), 121]);
  expect(Math.abs((shown.at(-1)?.[0] ?? 0) - measuredAt)).toBeLessThan(1000);
});

test('the sensor’s year is asked for by its own name, back from now', async () => {
  const { dispatch, series } = phone();
  const send = jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () => Response.json({ code: 200, data: { data: [] } }));
  await dispatch(selectTimePeriod('CGM', 'TWELVE_MONTH'));
  const { searchParams } = new URL(String(send.mock.calls[0][0]));
  expect(searchParams.get('interval')).toBe('ONE_YEAR');
  expect(dayjs(searchParams.get('endDate')).diff(dayjs(searchParams.get('startDate')), 'day')).toBe(366);
  expect(series('CGM')).toMatchObject({ loading: false, loadError: null, yMax: 250, yMin: 70 });
  expect(Math.floor(days(series('CGM')))).toBe(348);
});

test('a failed load keeps the series; a refused sensor call is one', async () => {
  const points: [number, number][] = [[Date.now() - 1000, 104]];
  const { dispatch, backend, series } = phone(true, { CGM: { vitals: { blood_glucose: points } } } as never);
  backend.faults.add({ kind: 'refuse', path: '/cgm/' });
  await dispatch(loadChartData('CGM'));
  expect(series('CGM')).toMatchObject({
    loading: false,
    loadError: expect.anything(),
    vitals: { blood_glucose: points },
  });
});

test('only points within the window are drawn, both ends included', () => {
  const steps: [number, number][] = [9, 10, 15, 20, 21].map((time) => [time, 4000]);
  const { getState } = phone(true, { EXERCISE: { vitals: { steps }, tMin: 10, tMax: 20 } } as never);
  const select = makeVitalsWithConvertedUnitSelector();
  expect(select(getState(), { vitalGroupName: 'EXERCISE', vitalName: 'steps' })).toEqual(steps.slice(1, 4));
});

test('without force a series is fresh for five minutes, but not after a restart', async () => {
  const { dispatch } = phone(true, { BP: { lastLoadTime: Date.now() } } as never);
  const send = jest.spyOn(globalThis, 'fetch');
  await dispatch(loadChartData('BP', false));
  await dispatch(loadChartData('BP', false));
  expect(send).toHaveBeenCalledTimes(1);
  await dispatch(loadChartData('BP'));
  expect(send).toHaveBeenCalledTimes(2);
});

test('off line the chart draws what the list holds, and after a load what the series lack', async () => {
  const minutesAgo = (minutes: number) => Math.floor(Date.now() / 1000) - 60 * minutes;
  const high = { vitals: { systolic: 185, diastolic: 122 } };
  const listed = [reading('BP', minutesAgo(30), high), reading('BP', minutesAgo(60)), reading('BP', 1)];
  const { dispatch, getState } = phone(true, {}, { BP: { measurements: listed } } as never);
  const drawn = (vitalName: string) =>
    makeVitalsWithConvertedUnitSelector()(getState(), { vitalGroupName: 'BP', vitalName });
  const most = () => makeConvertUpperLimit()(getState(), { vitalGroupName: 'BP', vitalName: 'systolic' });
  expect(drawn('systolic').map(([, value]) => value)).toEqual([121, 185]);
  expect(drawn('diastolic').map(([, value]) => value)).toEqual([79, 122]);
  expect(most()).toBe(200);

  await dispatch(loadChartData('BP'));
  const loaded = getState().chart.BP.vitals.systolic;
  expect(drawn('systolic')).toHaveLength(loaded.length + 2);
  expect(most()).toBe(200);
});
