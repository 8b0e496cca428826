import * as os from './os';
import { playSound } from './sound';

const mockPhone = { hasAudio: true, isSwitchedSilent: true, isLoudspeakerForced: false };
const mockSetAudioMode = async ({ playsInSilentMode = false }) => {
  // Android leaves a headset for it.
  if (os.isAndroid()) mockPhone.isLoudspeakerForced = true;
  else mockPhone.isSwitchedSilent = !playsInSilentMode;
};
jest.mock('expo-audio', () => ({
  setAudioModeAsync: (mode: object) => mockSetAudioMode(mode),
  createAudioPlayer: (_recording: number, { keepAudioSessionActive = false } = {}) => ({
    play() {},
    pause: () => Object.assign(mockPhone, { hasAudio: keepAudioSessionActive }),
    remove() {},
  }),
}));

test('a spoken step is heard from the headset of an Android phone, and with an iPhone’s silent switch on', () => {
  const onAndroid = jest.spyOn(os, 'isAndroid').mockReturnValue(true);
  playSound(1, 0.3);
  expect(mockPhone.isLoudspeakerForced).toBe(false);
  onAndroid.mockRestore();
  playSound(1, 0.3);
  expect(mockPhone.isSwitchedSilent).toBe(false);
});

test('a sound that ends leaves the iPhone’s audio to the video visit that has begun', () => {
  playSound(1, 0.3)();
  expect(mockPhone.hasAudio).toBe(true);
});
