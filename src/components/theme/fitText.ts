interface TextSize {
  fontSize: number;
  lineHeight: number;
}

/** Widths of the letters in parts of the text size, rather too wide than too narrow. */
const WIDTHS: [letters: RegExp, width: number][] = [
  [/[iljtfrI1.,:;'!| -]/, 0.38],
  [/[mwMWưứừửữựƯỨỪỬỮỰ]/, 0.95],
  [/[\p{Lu}0-9]/u, 0.7],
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

const SMALLEST = 11;

/** A line may end after a space, a hyphen or a Chinese character. */
const PIECES = /[^\s\u2e80-\uffef-]*[\s\u2e80-\uffef-]?/g;

/** In lines as wide as so many times the text size. Endless if a word would break. */
function countLines(text: string, width: number) {
  let lines = 1;
  let line = '';
  for (const piece of text.match(PIECES) ?? []) {
    if (widthOf(piece.trim()) > width) return Number.POSITIVE_INFINITY;
    const goesOn = !line.endsWith('\n') && widthOf((line + piece).trim()) <= width;
    if (!goesOn) lines += 1;
    line = goesOn ? line + piece : piece;
  }
  return lines;
}

/** The size, or the largest smaller one that can still be read, in which the text takes so many lines and breaks no word. */
export function fitLines(text: string, size: TextSize, width: number, lines = Number.MAX_VALUE): TextSize {
  let { fontSize } = size;
  while (fontSize > SMALLEST && countLines(text, width / fontSize) > lines) fontSize -= 1;
  return { fontSize, lineHeight: Math.min(size.lineHeight, Math.ceil(1.45 * fontSize)) };
}
