import { createAudioPlayer } from 'expo-audio';

/** Plays a packaged recording once. Returns the function that ends it. Failures leave silence and a line in the log. */
export function playSound(recording: number, volume: number): () => void {
  try {
    const player = createAudioPlayer(recording);
    player.volume = volume;
    player.play();
    return () => player.remove();
  } catch (error) {
    console.log('sound', error);
    return () => {};
  }
}
