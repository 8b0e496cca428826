import { FONT_STYLES, type FontStyle } from '#/app/fontStyles';
import { useAppState } from '#/app/useStore';

/** The text sizes that the patient chose. */
export const useFontStyle = (): FontStyle =>
  useAppState((state) => state.functionality.fontStyle) ?? FONT_STYLES.NORMAL;
