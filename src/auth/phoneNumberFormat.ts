import { keepCaret } from '#/platform/caret';

const LENGTH = 10;
const digitsOf = (text: string) => text.replace(/\D/g, '');

/** The digits to dial within the country, without its code. A number from abroad keeps its plus. */
export const numberToDial = (text: string) =>
  text
    .trim()
    .replace(/(?!^\+)\D/g, '')
    .replace(/^\+?1(?=\d{10})/, '');

/** "5551234567" reads "(555) 123-4567", and fewer digits as much of it. Those after the tenth are dropped. */
export function groupDigits(text: string) {
  const [, area, exchange, line] = /^(\d{0,3})(\d{0,3})(\d{0,4})/.exec(digitsOf(text)) ?? [];
  if (!exchange) return area;
  return `(${area}) ${exchange}${line ? `-${line}` : ''}`;
}

/** For reading. What isn't a whole number of this country shows as it is stored. */
export function shownPhoneNumber(stored: string) {
  const number = numberToDial(stored);
  return /^\d{10}$/.test(number) ? groupDigits(number) : stored;
}

/** Who deletes a bracket or the dash means the digit in front of it: the sign itself would only come back. */
function withDigitDeleted(text: string, before: string) {
  if (text.length !== before.length - 1 || digitsOf(text) !== digitsOf(before)) return text;
  const at = Array.from(before).findIndex((character, place) => character !== text[place]);
  return text.slice(0, at).replace(/\d(\D*)$/, '$1') + text.slice(at);
}

/** What a field that showed `before` makes of the text in it now. */
export function typedPhoneNumber(text: string, before = '') {
  const number = numberToDial(withDigitDeleted(text, before));
  if (/^\+[^1]/.test(number)) return number;
  const shown = groupDigits(number);
  keepCaret(text, (caret) => {
    const behind = digitsOf(text.slice(caret)).length - Math.max(0, digitsOf(number).length - LENGTH);
    let place = shown.length;
    while (place > 0 && digitsOf(shown.slice(place - 1)).length <= behind) place--;
    return place;
  });
  return shown;
}
