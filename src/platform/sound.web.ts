import { Asset } from 'expo-asset';

/** Browsers may refuse to play before the first tap. */
export function playSound(recording: number, volume: number): () => void {
  const player = new Audio(Asset.fromModule(recording).uri);
  player.volume = volume;
  player.play().catch((error) => console.log('sound', error));
  return () => player.pause();
}
