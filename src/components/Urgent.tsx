import { type ReactNode, useEffect } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { isBrowser } from '#/platform/os';
import { announce } from '#/platform/screenReader';
import { useIsSeen } from './dialogs/useIsSeen';

/** Has a phone say the words as soon as nothing covers the caller. A browser reads what has the role of an alert. */
export function useUrgent(words: string) {
  const isSeen = useIsSeen();
  useEffect(() => (isSeen && words ? announce(words) : undefined), [isSeen, words]);
}

interface UrgentProps {
  /** What the children say. */
  words: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Screen readers tell the patient at once, wherever they are on the page. A lone `Text` does so by its role. */
export function Urgent({ words, style, children }: UrgentProps) {
  useUrgent(words);
  return (
    // Android would make an element of the whole, beside those of its words.
    <View role={isBrowser() ? 'alert' : undefined} style={style}>
      {children}
    </View>
  );
}
