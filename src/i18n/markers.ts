const escapeForPattern = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

/** Longer markers come first, so that "xxx_P" is never taken for "xxx". */
const patternOf = (markers: string[]) =>
  new RegExp(
    `(${[...markers]
      .sort((a, b) => b.length - a.length)
      .map(escapeForPattern)
      .join('|')})`,
    'g',
  );

/** Puts a value in the place of the first occurrence of each marker: `fillMarkers('xx days ago', { xx: 3 })`. */
export const fillMarkers = (text: string, values: Record<string, string | number>): string => {
  const open = new Set(Object.keys(values));
  if (open.size === 0) return text;
  return text.replace(patternOf([...open]), (marker) => (open.delete(marker) ? String(values[marker]) : marker));
};

/**
 * Cuts a text at its markers, for values that are drawn in a style of their own. Texts and markers alternate:
 * `splitAtMarkers('from xxx to xxxx', ['xxx', 'xxxx'])` gives `['from ', 'xxx', ' to ', 'xxxx', '']`.
 */
export const splitAtMarkers = (text: string, markers: string[]): string[] => text.split(patternOf(markers));
