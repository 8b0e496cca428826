import { act, fireEvent, screen } from '@testing-library/react-native';
import { ScrollView, Text } from 'react-native';
import { changeAppState } from '#/platform/doubles/foreground';
import { shownVideo } from '#/platform/doubles/video';
import { shownPage } from '#/platform/doubles/webPage';
import { renderWithStore } from '#/testing/componentsTesting';
import { Carousel } from './Carousel';
import { FullScreenVideo } from './FullScreenVideo';
import { WebPageView } from './WebPageView';

const wait = (milliseconds = 0) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a web page’s owner judges the first address too, no blank page, and a refused load once', () => {
  const judge = jest.fn((address: string) => address.startsWith('https://faq.example/'));
  const view = renderWithStore(<WebPageView address="https://other.example/" onShouldLoad={judge} />);
  expect(shownPage()).toBeNull();

  view.rerender(<WebPageView address="https://faq.example/" onShouldLoad={judge} />);
  const loads = ['https://faq.example/', 'about:blank', 'https://back.example/?code=1', 'https://back.example/?code=1'];
  act(() => expect(loads.map((address) => shownPage()?.follow(address))).toEqual([true, true, false, false]));
  expect(judge.mock.calls.map(([address]) => address)).toEqual(['https://other.example/', loads[0], loads[2]]);
});

test('a full-screen video waits while the app is away, and closes once', async () => {
  const onClose = jest.fn();
  renderWithStore(<FullScreenVideo source="https://videos.example/a.mp4" onClose={onClose} />);
  await wait();
  for (const state of ['background', 'active'] as const) {
    act(() => changeAppState(state));
    expect(shownVideo()?.playing).toBe(state === 'active');
  }
  act(() => shownVideo()?.onEnd?.());
  expect(onClose).toHaveBeenCalledTimes(1);
  fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  expect(onClose).toHaveBeenCalledTimes(1);
});

test('a carousel plays on after each rest, not under a finger, and not past its last slide', async () => {
  const onRest = jest.fn();
  const onSwipe = jest.fn();
  renderWithStore(
    <Carousel width={300} autoPlay={6000} onRest={onRest} onSwipe={onSwipe}>
      {['a', 'b', 'c'].map((name) => (
        <Text key={name}>{name}</Text>
      ))}
    </Carousel>,
  );
  const list = screen.UNSAFE_getByType(ScrollView);
  const scrollTo = jest.spyOn(list.instance, 'scrollTo');
  const scroll = (...offsets: number[]) => {
    for (const x of offsets) fireEvent.scroll(list, { nativeEvent: { contentOffset: { x, y: 0 } } });
  };

  await wait(5000);
  scroll(60, 170);
  await wait(10_000);
  expect(onRest).not.toHaveBeenCalled();
  scroll(300);
  await wait(120);
  await wait(5999);
  expect(scrollTo).not.toHaveBeenCalled();
  await wait(1);
  scroll(450, 600);
  await wait(120);
  await wait(20_000);

  expect(scrollTo.mock.calls).toEqual([[{ x: 600, animated: true }]]);
  expect(onRest.mock.calls).toEqual([[1], [2]]);
  expect(onSwipe.mock.calls).toEqual([['left', 0]]);
});
