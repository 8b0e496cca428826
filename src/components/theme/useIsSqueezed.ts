import { useWindowDimensions } from 'react-native';
import { useAppState } from '#/store/useStore';
import { useFontStyle } from './useFontStyle';

/** In lines of text. A header takes three of them, and a button two. */
const ROOMY = 12;

/** The keyboard leaves so little of the screen that a form had better show its field and no more. */
export function useIsSqueezed() {
  const { height } = useWindowDimensions();
  const { f18 } = useFontStyle();
  const keyboardHeight = useAppState((state) => state.keyboard.keyboardHeight);
  return keyboardHeight > 0 && height - keyboardHeight < ROOMY * f18.lineHeight;
}
