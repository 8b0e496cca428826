import { useWindowDimensions } from 'react-native';
import { useFontStyle } from './useFontStyle';

/** In sizes of the usual text. */
const ROOMY = 18;

/** The text is so large for this screen that what stands side by side had better stand one under the other. */
export function useIsCramped() {
  const { width } = useWindowDimensions();
  const { f16 } = useFontStyle();
  return width < ROOMY * f16.fontSize;
}
