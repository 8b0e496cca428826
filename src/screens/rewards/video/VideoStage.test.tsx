import { act } from '@testing-library/react-native';
import { navigate } from '#/navigation/navService';
import { openPages, pressBack, startClock } from '#/testing/resultsTesting';
import { useVideoStage } from './VideoStage';

const leave = jest.fn();
const VideoPage = () => void useVideoStage({ page: 'MicroClass', hasVideo: true, goBack: leave });

beforeEach(() => startClock());
afterEach(() => jest.useRealTimers());

test('on a page that lies over a video’s, the back key belongs to that page', async () => {
  const { front } = openPages({ Home: VideoPage });
  await act(async () => navigate('Medications'));
  await pressBack();
  expect(front()).toBe('Home');
  expect(leave).not.toHaveBeenCalled();
});
