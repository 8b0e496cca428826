import { useRef, useState } from 'react';

/**
 * State for what the patient types or ticks. Whoever acts on it asks `latest`: a busy phone brings the last letters
 * and the tap that follows them in one go, before anything is drawn anew.
 */
export function useInput<T>(initial: T): [input: T, setInput: (input: T) => void, latest: () => T] {
  const [input, setInput] = useState(initial);
  const held = useRef(initial);
  const set = (next: T) => {
    held.current = next;
    setInput(next);
  };
  return [input, set, () => held.current];
}
