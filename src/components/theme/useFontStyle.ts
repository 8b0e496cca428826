import { useAppState } from '#/store/useStore';
import { FONT_STYLES, type FontStyle } from './fontStyles';

/** The text sizes that the patient chose. */
export const useFontStyle = (): FontStyle =>
  useAppState((state) => state.functionality.fontStyle) ?? FONT_STYLES.NORMAL;
