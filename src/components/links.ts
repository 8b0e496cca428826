export interface Link {
  start: number;
  end: number;
  /** As written. */
  text: string;
  /** The full address to open. */
  url: string;
}

/** Latin letters with marks count as part of an address; other scripts often follow one without a blank. */
const LETTERS = 'a-z\\d\\u00c0-\\u024f\\u1e00-\\u1eff';
const REST = `[${LETTERS}\\-._~:/?#[\\]@!$&'()*+,;=%|]`;
const HOST = '(?:[a-z\\d](?:[a-z\\d-]*[a-z\\d])?\\.)+';

/** Without a scheme only these count: a forgotten blank after a full stop makes no link. */
const WELL_KNOWN_ENDINGS = '(?:com|org|net|edu|gov|mil|info|biz)';

const MAIL = `(?:mailto:)?[a-z\\d][a-z\\d.!#$%&'*+/=?^_{|}~-]*@${HOST}[a-z]{2,}`;
const FULL = `https?://${REST}+`;
const BARE = `(?:www\\.${HOST}[a-z]{2,}|${HOST}${WELL_KNOWN_ENDINGS})(?![a-z\\d@-])(?::\\d+)?(?:[/?#]${REST}*)?`;

const LINK = new RegExp(`(?<![${LETTERS}@_./-])(?:(${FULL})|(${MAIL})|(${BARE}))`, 'gi');

const count = (text: string, character: string) => text.split(character).length - 1;

/** Punctuation after an address belongs to the sentence, and so does a bracket that was opened before it. */
function trimmed(text: string): string {
  const unopened: Record<string, number> = {
    ')': count(text, ')') - count(text, '('),
    ']': count(text, ']') - count(text, '['),
  };
  for (let end = text.length; ; end -= 1) {
    const last = text[end - 1];
    if (unopened[last] > 0) unopened[last] -= 1;
    else if (!/[.,;:!?'*|]/.test(last)) return text.slice(0, end);
  }
}

/** The web and mail addresses of a text, in order. */
export function findLinks(text: string): Link[] {
  return [...text.matchAll(LINK)].flatMap(({ 0: match, 1: full, 2: mail, index }) => {
    const written = trimmed(match);
    if (full && !/^https?:\/\/[^/?#]/i.test(written)) return [];
    const scheme = full || /^mailto:/i.test(written) ? '' : mail ? 'mailto:' : 'https://';
    return [{ start: index, end: index + written.length, text: written, url: scheme + written }];
  });
}
