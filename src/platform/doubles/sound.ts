/** The recordings that play at present, with their volume. */
export const playing = new Map<number, number>();

export function playSound(recording: number, volume: number): () => void {
  playing.set(recording, volume);
  return () => {
    playing.delete(recording);
  };
}
