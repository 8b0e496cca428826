/*
 * Checks the pure parts behind the chart: cutting the curve into coloured pieces, the value axis,
 * the time labels and the wording of a reading's age. The cases share one start time and a helper
 * that turns a row of values into readings.
 */
import { dayjs } from '#/i18n/dates';
import { convertTimeToText, getLatestValidCgmReading } from './cgmHelpers';
import { piecesOf, ticksOf, valueAxisOf } from './curve';

/**
 * Built from local date parts, so the expected hour labels hold in whatever zone the tests run.
 */
const START = new Date(2026, 0, 15, 3, 10).getTime();
const HOUR = 3_600_000;

/**
 * Readings lie five minutes apart, at 3:10, 3:15 and so on; null stands for a gap.
 */
const samples = (...values: (number | null)[]) =>
  values.map((value, index) => ({
    localTime: dayjs(START + index * 300_000).format('YYYY-MM-DD HH:mm'),
    value,
    trend: 4,
  }));

const GREY = '#6B7178';

test.each([
  [[70, 70], 70, ['red 70-70']],
  [[180, 180], 70, [`${GREY} 180-180`]],
  [[75, 78], 80, ['red 75-78']],
  [[45, 300], 70, ['red 45-70', `${GREY} 70-180`, 'orange 180-300']],
  [[200, 60], 70, ['orange 200-180', `${GREY} 180-70`, 'red 70-60']],
  // A rounded corner must not reach into a colour that no reading has.
  [[140, 71, 71, 179, 179, 100], 70, [`${GREY} 140-100`]],
  [[100, 110, null, 190, null, null, 120, 125], 70, [`${GREY} 100-110`, 'orange 190-190', `${GREY} 120-125`]],
  [[null], 70, []],
])('the curve through %j, low up to %d', (values, low, expected) => {
  // A piece is compared by its colour and its first and last values. The line from 45 to 300 is
  // cut at 70 and 180. A reading exactly at the low bound is red, one exactly at 180 is still
  // grey.
  const pieces = piecesOf(samples(...values), { low, high: 180 });
  expect(pieces.map(({ color, points }) => `${color} ${points[0][1]}-${points.at(-1)?.[1]}`)).toEqual(expected);
});

// The axis spans at least 70 to 250; readings outside push an end 10 beyond them, so 45 gives 35.
test.each([
  [[], [70, 250]],
  [
    [71, null, 250],
    [70, 250],
  ],
  [
    [45, null, 300],
    [35, 310],
  ],
])('the value axis of %j', (values, axis) => expect(valueAxisOf(samples(...values))).toEqual(axis));

test.each([
  ['3_HOURS', 3, ['4AM', '5AM', '6AM']],
  ['24_HOURS', 24, ['4AM', '', '12PM', '', '8PM', '']],
] as const)('the labels of %s', (range, hours, labels) =>
  expect(ticksOf(START, START + hours * HOUR, range).map(({ label }) => label)).toEqual(labels),
);

// The null at 3:15 is skipped, so ages count from 3:10. A reading 90 seconds in the future still
// gets the youngest wording.
test.each([
  [-90, 'a few seconds ago'],
  [89, '1 min ago'],
  [59 * 60, '59 mins ago'],
  [119 * 60, '1 hour ago'],
  [125 * 60, '2 hours ago'],
  [30 * 3600, '1 day ago'],
  [49 * 3600, '2 days ago'],
])('the last value is %d s old', (seconds, text) =>
  expect(convertTimeToText(getLatestValidCgmReading(samples(104, null))?.localTime, START + seconds * 1000)).toBe(text),
);
