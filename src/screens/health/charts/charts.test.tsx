/*
 * Checks the arithmetic behind the charts with exact numbers: scales and margins, value and time
 * ticks, the clipping of bands, and the frame that holds its geometry until a domain changes. All
 * but the last test call plain functions; that one renders a frame and reads the path of its line.
 */
import { dayjs } from '#/i18n/dates';
import { renderWithStore } from '#/testing/componentsTesting';
import { ChartFrame } from './ChartFrame';
import { makeChartContext } from './chartContext';
import { minorTicks, timeTicks, valueTicks } from './ticks';
import { visibleBand } from './trendCharts';

test('the frame turns its margins and domains into places on the screen', () => {
  // The default ratio of 3 makes the height 100. The default padding then leaves 300 - 35 - 8 =
  // 257 across and 100 - 20 - 10 = 70 upwards.
  const standard = makeChartContext({ windowWidth: 300, xMax: 10, yMin: 60, yMax: 180 });
  expect(standard).toMatchObject({ height: 100, axisWidth: 257, axisHeight: 70, originX: 35, originY: 80 });
  expect([0, 10].map(standard.xScale)).toEqual([35, 292]);
  // The lowest value has the largest y, as screen y grows downwards.
  expect([60, 180].map(standard.yScale)).toEqual([80, 10]);

  // A ratio of 0 counts as 1, so the height stays finite.
  expect(makeChartContext({ windowWidth: 300, aspectRatio: 0, xMax: 1, yMax: 1 }).height).toBe(300);
  // An empty domain puts its value at the start of the scale, here the bottom of the plot, rather
  // than dividing by zero.
  expect(makeChartContext({ windowWidth: 300, xMax: 1, yMin: 5, yMax: 5 }).yScale(5)).toBe(80);
});

test.each([
  ['pressures', 62, 168, ['80', '100', '120', '140', '160']],
  ['glucose in mmol/L', 1.9, 14.2, ['2', '4', '6', '8', '10', '12', '14']],
  ['saturations', 94, 100, ['94', '95', '96', '97', '98', '99', '100']],
  ['a narrow range', 36.2, 36.9, ['36.2', '36.4', '36.6', '36.8']],
  ['no range', 80, 80, []],
  ['what is no number', Number.NaN, 80, []],
])('the value axis names round numbers: %s', (_, min, max, labels) => {
  expect(valueTicks([min, max], 5).map(({ label }) => label)).toEqual(labels);
});

/** The windows of the chart's periods; the clocks change within them. */
const windowUntil = (day: string, days: number) =>
  [dayjs(day).subtract(days, 'day').startOf('day').valueOf(), dayjs(day).endOf('day').valueOf()] as const;

test.each([
  [14, ['10/29', '11/1', '11/4', '11/7', '11/10']],
  [31, ['10/13', '10/20', '10/27', '11/3', '11/10']],
  [98, ['8/18', '9/8', '9/29', '10/20', '11/10']],
  [348, ['Jan', 'Mar', 'May', 'Jul', 'Sep', 'Nov']],
])('the time axis over %d days names local days', (days, labels) => {
  const ticks = timeTicks(windowUntil('2026-11-10', days), 5);
  expect(ticks.map(({ label }) => label)).toEqual(labels);
  // Stepping by calendar days keeps each tick at midnight; steps of 24 hours would shift by an
  // hour once the clocks change.
  expect(ticks.every(({ value }) => dayjs(value).format('HH:mm') === '00:00')).toBe(true);
  expect(minorTicks(ticks, 1)).toHaveLength(labels.length - 1);
});

test('a band never leaves the value axis', () => {
  expect(visibleBand({ min: 80, max: 130 }, [95, 140])).toEqual({ min: 95, max: 130 });
  // A range wholly above the axis shrinks to its upper end, which draws a band of no height.
  expect(visibleBand({ min: 200, max: 230 }, [95, 140])).toEqual({ min: 140, max: 140 });
});

test('another width takes effect with the next domain', () => {
  const frame = (windowWidth: number, yMax: number) => (
    <ChartFrame windowWidth={windowWidth} xMax={10} yMax={yMax}>
      <ChartFrame.LineSeries
        data={[
          [0, 0],
          [10, 100],
        ]}
        color="red"
      />
    </ChartFrame>
  );
  const view = renderWithStore(frame(300, 100));
  // The line is found by its missing fill, which no axis shares.
  const path = () => view.UNSAFE_getByProps({ fill: 'none' }).props.d;
  expect(path()).toBe('M35.0 80.0L292.0 10.0');
  view.rerender(frame(400, 100));
  expect(path()).toBe('M35.0 80.0L292.0 10.0');
  view.rerender(frame(400, 200));
  // The new domain lets the width of 400 in as well: the right end moves to 392, and 100 is now
  // half of 200, so it lies midway between 113.3 and 10.
  expect(path()).toBe('M35.0 113.3L392.0 61.7');
});
