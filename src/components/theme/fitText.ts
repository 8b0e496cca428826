interface TextSize {
  fontSize: number;
  lineHeight: number;
}

/** Widths of the letters in parts of the text size, rather too wide than too narrow. */
const WIDTHS: [letters: RegExp, width: number][] = [
  [/[iljtfrI1.,:;'!| -]/, 0.38],
  [/[mwMW]/, 0.95],
  [/[A-Z0-9]/, 0.7],
  [/[\u2e80-\uffef]/, 1.02],
];
const OTHER_LETTERS = 0.62;

const widthOf = (text: string) =>
  [...text].reduce((sum, letter) => sum + (WIDTHS.find(([letters]) => letters.test(letter))?.[1] ?? OTHER_LETTERS), 0);

/** The size, or the largest smaller one in which each of the texts keeps to one line of the given width. */
export function fitText(texts: string[], { fontSize, lineHeight }: TextSize, width: number): TextSize {
  const widest = Math.max(...texts.map(widthOf)) * fontSize;
  const scale = Math.min(1, width / widest);
  return { fontSize: Math.floor(fontSize * scale), lineHeight };
}
