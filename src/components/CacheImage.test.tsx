/*
 * Checks CacheImage against doubles for the download module and the analytics client. Tests render
 * a picture, answer its running download by hand and then look at which address the Image has.
 * Fake timers make the retry delay exact, so every step that waits goes through act and the timer
 * functions. The doubles keep state between renders, which is why they are reset before each test.
 */
import { act, render, screen } from '@testing-library/react-native';
import { ActivityIndicator, Image, StyleSheet } from 'react-native';
import { analyticsRecord, resetAnalyticsRecord } from '#/platform/doubles/analyticsModule';
import { resetPictures, runningDownloads } from '#/platform/doubles/pictureCache';
import { CacheImage } from './CacheImage';
import { cacheFileName } from './CacheImageFile';

const MEAL = 'https://files.example/photos/12/meal.jpg?signature=1';
const OTHER = 'https://files.example/photos/13/meal.jpg';

const onLoadComplete = jest.fn();
/**
 * Advancing by 0 ms lets pending promises finish inside act, without reaching the 3 s retry.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(0));
const picture = (uri: string, props: object = {}) => (
  <CacheImage source={{ uri }} onLoadComplete={onLoadComplete} {...props} />
);
const show = async (uri: string, props?: object) => {
  render(picture(uri, props));
  await settle();
};
const changeTo = async (uri: string) => {
  screen.rerender(picture(uri));
  await settle();
};
/**
 * With no such download the result is undefined and the next call on it throws, so finish also
 * proves that a download was running.
 */
const running = (address: string) => runningDownloads.find((download) => download.address === address)!;
const finish = async (address: string, status = 200) => {
  running(address).answer(status);
  await settle();
};
/**
 * Null means no Image at all, which is the case while the spinner shows.
 */
const shown = () => screen.UNSAFE_queryByType(Image)?.props.source.uri ?? null;
const copyOf = (address: string) => `/pictures/${cacheFileName(address)}`;
const failures = () =>
  analyticsRecord.events.map(({ name, properties }) => [name, properties.PROPERTIES_FAILED_REASON]);

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  resetPictures();
  resetAnalyticsRecord();
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('a copy belongs to one host and path, whatever the query', () => {
  // The percent sign and the fragment are dropped, so a%20b.png#x ends in a20b.png.
  expect(cacheFileName('https://files.example/a%20b.png#x')).toMatch(/^[\da-z]+-a20b\.png$/);
  // The slash and .jpg inside the query must not be taken for the end of the path.
  expect(cacheFileName(MEAL)).toBe(cacheFileName(MEAL.replace('=1', '=2/x.jpg')));
  // These differ from MEAL by folder, by host and by an empty last segment, so four names must
  // come out.
  const others = [OTHER, 'https://other.example/photos/12/meal.jpg', 'https://files.example/photos/12/', MEAL];
  expect(new Set(others.map(cacheFileName)).size).toBe(4);
});

test('downloads a picture once and shows the copy from then on', async () => {
  await show(MEAL);
  expect(screen.UNSAFE_queryByType(ActivityIndicator)).toBeTruthy();
  await finish(MEAL);
  expect(shown()).toBe(copyOf(MEAL));

  screen.unmount();
  // Only the signature changes, so the stored copy serves and no download starts, yet
  // onLoadComplete is called again.
  await show(MEAL.replace('=1', '=2'));
  expect(shown()).toBe(copyOf(MEAL));
  expect(runningDownloads).toEqual([]);
  expect(onLoadComplete.mock.calls).toEqual([[copyOf(MEAL)], [copyOf(MEAL)]]);
});

test('two rows with one picture share its download', async () => {
  render(
    <>
      {picture(MEAL)}
      {picture(MEAL)}
    </>,
  );
  await settle();
  expect(runningDownloads).toHaveLength(1);
  await finish(MEAL);
  expect(screen.UNSAFE_getAllByType(Image)).toHaveLength(2);
});

test('never shows another address’s picture, whatever the order of the answers', async () => {
  await show(MEAL);
  await changeTo(OTHER);
  // MEAL's answer arrives when OTHER is wanted: it must neither show nor call back.
  await finish(MEAL);
  expect(shown()).toBeNull();
  expect(onLoadComplete).not.toHaveBeenCalled();
  await finish(OTHER);
  expect(shown()).toBe(copyOf(OTHER));

  await changeTo('https://files.example/broken.jpg');
  expect(shown()).toBeNull();
  await finish('https://files.example/broken.jpg', 500);
  expect(shown()).toBe('https://files.example/broken.jpg');
  // No download is answered here: the copy made by MEAL's late answer was kept and is used now.
  await changeTo(MEAL);
  expect(shown()).toBe(copyOf(MEAL));
});

test('a picture that is not there yet is tried once more after 3 s', async () => {
  await show(MEAL);
  await finish(MEAL, 404);
  expect(shown()).toBe(MEAL);
  // 2999 ms is one short of the delay, so nothing runs yet; the next millisecond starts the second
  // try.
  await act(() => jest.advanceTimersByTimeAsync(2999));
  expect(runningDownloads).toEqual([]);
  await act(() => jest.advanceTimersByTimeAsync(1));
  await finish(MEAL);
  expect(shown()).toBe(copyOf(MEAL));
  expect(failures()).toEqual([['EVENT_LOAD_IMAGE_FAILED', { statusCode: 404, bytesWritten: 10 }]]);
});

// The last column counts analytics events. A status of 0 stands for a broken connection, which
// gives no status and so no event.
test.each([
  ['a second 404', [404, 404], 2],
  ['another status', [500], 1],
  ['a lost connection', [0], 0],
])('%s leaves the network’s own picture', async (_, statuses, events) => {
  await show(MEAL);
  for (const status of statuses) {
    if (status) running(MEAL).answer(status);
    else running(MEAL).breakOff();
    // After the first 404 this starts the second download, which the next round answers; after the
    // last status it must start nothing.
    await act(() => jest.advanceTimersByTimeAsync(3000));
  }
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(runningDownloads).toEqual([]);
  expect(shown()).toBe(MEAL);
  expect(failures()).toHaveLength(events);
});

// The rows cover wide, tall, already small and square pictures; 300 × 600 is scaled by 200 / 600
// to 100 × 200.
test.each([
  [800, 400, 200, 100],
  [300, 600, 100, 200],
  [120, 90, 120, 90],
  [500, 500, 200, 200],
])('a picture of %i × %i takes %i × %i', async (width, height, shownWidth, shownHeight) => {
  jest.spyOn(Image, 'getSize').mockImplementation((_, tell) => tell?.(width, height) as never);
  // The 10 × 10 style shows that the measured size wins over the caller's.
  await show(MEAL, { enableDynamicSizing: true, style: { width: 10, height: 10 } });
  await finish(MEAL);
  expect(StyleSheet.flatten(screen.UNSAFE_getByType(Image).props.style)).toEqual({
    width: shownWidth,
    height: shownHeight,
  });
});

test('an address that is no text keeps the wait', async () => {
  await show(null as unknown as string);
  expect(screen.UNSAFE_queryByType(ActivityIndicator)).toBeTruthy();
  expect(runningDownloads).toEqual([]);
});
