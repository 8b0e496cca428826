import type { Appointment } from '#/api/parsers/visitParsers';
import { translator } from '#/i18n/translator';
import { nextAvailableDates, offeredTimes, rescheduleMessage, zoneAbbreviation } from './rescheduling';
import { initialVideoMeetingState, type VideoMeetingState } from './videoMeetingState';
import { getShowHealthScreenStatus, getTodayLatestValidAppointment, ONE_DAY, reminderTextOf } from './visitTiming';

const NOON = new Date(2026, 5, 9, 12).getTime();
const MINUTE = 60_000;

const visit = (id: string, minutes: number, details: Partial<Appointment> = {}): Appointment => ({
  id,
  appointmentAt: NOON + minutes * MINUTE,
  category: 'VIRTUAL',
  checkinAt: null,
  checkoutAt: null,
  ...details,
});

beforeAll(() => translator.start());
beforeEach(() => jest.useFakeTimers({ now: NOON }));
afterEach(() => jest.useRealTimers());

const moved = { handledMap: { '2026-06-09': ['a'] } };

test.each<[string, Appointment[], Partial<VideoMeetingState>, string | undefined]>([
  ['a day ahead', [visit('a', 1440)], {}, 'a'],
  ['more than a day ahead', [visit('a', 1441)], {}, undefined],
  ['without a kind', [visit('a', 5, { category: null })], {}, undefined],
  ['checked out', [visit('a', 0, { checkoutAt: NOON }), visit('b', 60)], {}, 'b'],
  ['ended', [visit('a', 0), visit('b', 60)], { visitStatus: { a: 'END' } }, 'b'],
  ['to be moved, but not expired', [visit('a', -14)], moved, 'a'],
  ['to be moved and expired', [visit('a', -15)], moved, undefined],
  ['missed, with the next one tomorrow', [visit('a', -180), visit('b', 1200)], {}, 'a'],
  ['missed, with another today', [visit('a', -180, { category: 'PHONE' }), visit('b', 180)], {}, 'b'],
  ['late, but under way', [visit('a', -30), visit('b', 180)], { visitId: 'a', meetingStatus: 2 }, 'a'],
  ['missed, while the next is under way', [visit('a', -180), visit('b', -30)], { visitId: 'b', meetingStatus: 2 }, 'b'],
])('the followed visit when the first is %s', (_case, visits, meeting, followed) => {
  expect(getTodayLatestValidAppointment(visits, { ...initialVideoMeetingState, ...meeting })?.id).toBe(followed);
});

test.each([
  [-900_001, '11:44 AM'],
  [-900_000, '11:45 AM, Now'],
  [0, '12:00 PM, Now'],
  [59_999, '12:00 PM, in 1 mins'],
  [300_000, '12:05 PM, in 6 mins'],
  [300_001, '12:05 PM'],
  [11 * 60 * MINUTE, '11:00 PM'],
  [13 * 60 * MINUTE, '1:00 AM, Jun 10, 2026'],
  [365 * ONE_DAY, '12:00 PM, Jun 9, 2027'],
])('%i ms before a visit its card reads "%s"', (timeLeft, text) => {
  expect(reminderTextOf(timeLeft, NOON + timeLeft)).toBe(text);
});

test('a screening counts for 30 days before the next visit', () => {
  const screened = (minutes: number) => [visit('first', minutes, { type: 'INIT', selfEvaluation: { id: 's' } })];
  expect(getShowHealthScreenStatus(screened(-30 * 1440), [visit('a', 0)], {})).toBe(false);
  expect(getShowHealthScreenStatus(screened(-30 * 1440 - 1), [visit('a', 0)], {})).toBe(true);
  expect(getShowHealthScreenStatus(screened(-1440), [visit('a', 0)], { a: 'END' })).toBe(true);
});

test('a visit can be moved to the weekdays from tomorrow to the 99th day', () => {
  const calendar = nextAvailableDates();
  const offered = Object.values(calendar).flatMap(({ key, calenderDays }) =>
    calenderDays.filter(({ selectable }) => selectable).map(({ label }) => `${key}-${label}`),
  );
  expect(offered.slice(0, 4)).toEqual(['2026-06-10', '2026-06-11', '2026-06-12', '2026-06-15']);
  expect(offered.at(-1)).toBe('2026-09-16');
  const weeks = calendar['2026-08'].mapWeeks.map((week) => week.map((cell) => ('label' in cell ? cell.label : 0)));
  expect([weeks[0], weeks[5]]).toEqual([
    [0, 0, 0, 0, 0, 0, 1],
    [30, 31, 0, 0, 0, 0, 0],
  ]);

  jest.setSystemTime(new Date(2026, 9, 31, 23));
  expect(Object.keys(nextAvailableDates())).toEqual(['2026-11', '2026-12', '2027-01', '2027-02']);
});

test.each([
  ['America/New_York', 9, 21, 'EDT'],
  ['Pacific/Honolulu', 3, 15, 'HST'],
  ['Europe/London', 6, 18, 'BST'],
  ['Asia/Ho_Chi_Minh', 6, 18, 'GMT+7'],
])('in %s the times run from %i to %i o’clock %s', (zone, first, last, abbreviation) => {
  const times = offeredTimes(zone);
  expect([times[0], times[1], times.at(-1)]).toEqual([60 * first, 60 * first + 15, 60 * last]);
  expect(zoneAbbreviation(NOON, zone)).toBe(abbreviation);
});

test.each([
  ['Asia/Taipei', 'GMT+8'],
  ['Asia/Kathmandu', 'GMT+5:45'],
  ['America/Sao_Paulo', 'GMT-3'],
  ['Africa/Abidjan', 'GMT'],
])('an iPhone, which splits such a name, has %s as %s', (zone, abbreviation) => {
  const { formatToParts } = Intl.DateTimeFormat.prototype;
  const split = jest.spyOn(Intl.DateTimeFormat.prototype, 'formatToParts').mockImplementation(function (
    this: Intl.DateTimeFormat,
    instant,
  ) {
    return formatToParts
      .call(this, instant)
      .map((part) => (part.type === 'timeZoneName' ? { ...part, value: part.value.replace(/^GMT.+/, 'GMT') } : part));
  });
  expect(zoneAbbreviation(NOON, zone)).toBe(abbreviation);
  split.mockRestore();
});

test('the message names the zone as it will be on the chosen day', () => {
  expect(rescheduleMessage(new Date(2026, 10, 2).getTime(), 9 * 60 + 30)).toContain(
    'to 11/02/2026 9:30 AM (PST), Thanks!',
  );
});
