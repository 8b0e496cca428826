import { createAudioPlayer, setAudioModeAsync } from 'expo-audio';
import { isAndroid } from './os';

const logFailure = (error: unknown) => console.log('sound', error);

let mayBeHeard = false;

/**
 * With its silent switch on, an iPhone would keep quiet. Once is enough, and again might take the microphone from a
 * video visit. Android speaks anyway, and this would leave its headset.
 */
function speakUp() {
  if (mayBeHeard || isAndroid()) return;
  mayBeHeard = true;
  setAudioModeAsync({ playsInSilentMode: true, interruptionMode: 'doNotMix' }).catch(logFailure);
}

/** Plays a packaged recording. Returns the function that ends it. Failures leave silence and a line in the log. */
export function playSound(recording: number, volume: number, { loop = false } = {}): () => void {
  try {
    speakUp();
    // Else an iPhone would silence the video visit that follows the waiting music.
    const player = createAudioPlayer(recording, { keepAudioSessionActive: true });
    player.volume = volume;
    player.loop = loop;
    player.play();
    return () => {
      player.pause();
      player.remove();
    };
  } catch (error) {
    logFailure(error);
    return () => {};
  }
}
