import { playSound } from './sound';

const mockIphone = { hasAudio: true };
jest.mock('expo-audio', () => ({
  createAudioPlayer: (_recording: number, { keepAudioSessionActive = false } = {}) => ({
    play() {},
    pause: () => Object.assign(mockIphone, { hasAudio: keepAudioSessionActive }),
    remove() {},
  }),
}));

test('a sound that ends leaves the iPhone’s audio to the video visit that has begun', () => {
  playSound(1, 0.3)();
  expect(mockIphone.hasAudio).toBe(true);
});
