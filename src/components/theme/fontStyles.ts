import type { TextStyle } from 'react-native';

export type FontSize = 'SMALL' | 'NORMAL' | 'MEDIUM' | 'LARGE' | 'EXTRA_LARGE';

type Size = Required<Pick<TextStyle, 'fontSize' | 'lineHeight'>>;

const KEYS = ['f10', 'f12', 'f14', 'f16', 'f18', 'f20', 'f22', 'f24', 'f28', 'f30', 'f34', 'f50'] as const;

/** Text sizes by the name of their normal size. Only the small row has an `f26`, which stays once it was chosen. */
export type FontStyle = Record<(typeof KEYS)[number], Size> & { f26?: Size };

/** Each cell is a font size and its line height. */
function row(cells: string): FontStyle {
  const sizes = cells.split(' ').map((cell) => {
    const [fontSize, lineHeight] = cell.split('/').map(Number);
    return { fontSize, lineHeight };
  });
  return Object.fromEntries(KEYS.map((key, index) => [key, sizes[index]])) as FontStyle;
}

export const FONT_STYLES: Record<FontSize, FontStyle> = {
  SMALL: {
    ...row('8/10 10/12 12/14 14/20 16/22 18/24 20/28 22/28 24/30 28/36 30/40 50/68'),
    f26: { fontSize: 26, lineHeight: 30 },
  },
  NORMAL: row('10/12 12/14 14/20 16/22 18/24 20/28 22/28 24/30 28/36 30/36 34/50 50/68'),
  MEDIUM: row('12/14 14/20 16/22 18/24 20/28 22/28 24/30 28/38 30/40 34/42 40/55 50/68'),
  LARGE: row('14/20 16/22 18/24 20/28 22/28 24/30 28/36 30/40 34/42 40/55 45/60 50/68'),
  EXTRA_LARGE: row('16/22 18/24 20/28 22/28 24/30 28/36 30/40 34/42 40/55 45/60 50/68 50/68'),
};
