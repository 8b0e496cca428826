import { barsOf, labelsOf } from './stepsGeometry';

const [tMin, tMax] = [new Date(2026, 5, 1).getTime(), new Date(2026, 5, 13).getTime()];
const window = { timePeriod: 'TWO_WEEK', tMin, tMax, yMax: 8000, totalTicks: 14 } as const;

afterEach(() => jest.useRealTimers());

test('a bar ends at its time and is as high as its share of the best day', () => {
  expect(barsOf([[tMax, 4000]], window, 304)).toEqual([{ x: 294, width: 10, height: 67, radius: 2 }]);
});

test.each([
  ['TWO_WEEK', 4],
  ['ONE_MONTH', 3],
  ['THREE_MONTH', 6],
  ['TWELVE_MONTH', 6],
] as const)('in %s a day without steps has a stub of %i, also when no day has any', (timePeriod, height) => {
  expect(barsOf([[tMax, 0]], { ...window, timePeriod, yMax: 0 }, 304)).toMatchObject([{ height }]);
});

test('the labels are five dates, or the last twelve months even on a 31st', () => {
  jest.useFakeTimers({ now: new Date(2026, 2, 31) });
  const texts = (timePeriod: 'TWO_WEEK' | 'TWELVE_MONTH') =>
    labelsOf({ ...window, timePeriod }, 300).map(({ lines }) => lines.join(' '));
  expect(texts('TWO_WEEK')).toEqual(['Jun 1', 'Jun 4', 'Jun 7', 'Jun 10', 'Jun 13']);
  expect(texts('TWELVE_MONTH').join()).toBe('4,5,6,7,8,9,10,11,12,1,2,3');
});
