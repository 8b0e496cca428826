import { type ReactNode, useEffect } from 'react';
import { View } from 'react-native';
import { announce } from '#/platform/screenReader';
import { usePageInFront } from './dialogs/usePageInFront';

interface UrgentProps {
  /** What the children say. */
  words: string;
  children: ReactNode;
}

/** Screen readers tell the patient at once, wherever they are on the page. */
export function Urgent({ words, children }: UrgentProps) {
  const isInFront = usePageInFront();
  useEffect(() => (isInFront ? announce(words) : undefined), [isInFront, words]);
  return <View role="alert">{children}</View>;
}
