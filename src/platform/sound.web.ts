import { Asset } from 'expo-asset';

/** Browsers may refuse to play before the first tap. */
export function playSound(recording: number, volume: number, { loop = false } = {}): () => void {
  const player = new Audio(Asset.fromModule(recording).uri);
  player.volume = volume;
  player.loop = loop;
  player.play().catch((error) => console.log('sound', error));
  return () => player.pause();
}
