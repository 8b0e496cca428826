import { createAudioPlayer } from 'expo-audio';

/** Plays a packaged recording. Returns the function that ends it. Failures leave silence and a line in the log. */
export function playSound(recording: number, volume: number, { loop = false } = {}): () => void {
  try {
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
    console.log('sound', error);
    return () => {};
  }
}
