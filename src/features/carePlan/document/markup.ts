import { titleCase } from '#/lib/utilities';

/** Finished HTML. Everything else that goes into the document is text, and is escaped. */
class Markup {
  constructor(readonly source: string) {}
}

export type Content = Markup | string | number | false | null | undefined | Content[];

const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

const escaped = (text: string) => text.replace(/[&<>"]/g, (sign) => ENTITIES[sign]);

function sourceOf(content: Content): string {
  if (content instanceof Markup) return content.source;
  if (Array.isArray(content)) return content.map(sourceOf).join('');
  return content === false || content == null ? '' : escaped(String(content));
}

export const html = (parts: TemplateStringsArray, ...values: Content[]) =>
  new Markup(parts.map((part, index) => part + sourceOf(values[index])).join(''));

const FORMATTING = /^(p|div|span|b|strong|i|em|u|s|sub|sup|ul|ol|li|h[1-6]|blockquote|table|thead|tbody|tr|th|td)$/;
/** Paper has no use for these; the words between them stay. */
const LEFT_OUT = /^(a|font|img|hr)$/;
const TAG = /(<\/?[a-z][a-z\d]*(?:\s+[\w-]+\s*=\s*(?:"[^"]*"|'[^']*'|[^\s<>"']+))*\s*\/?>)/i;

/**
 * A text that the care team may have formatted. Its paragraphs, lists and emphasis stay, without their attributes, and
 * end where the text ends. Nothing in it can run, load anything or swallow what follows.
 */
export function formatted(stored: string) {
  const open: string[] = [];
  const closeFrom = (depth: number) =>
    open
      .splice(depth)
      .reverse()
      .map((name) => `</${name}>`)
      .join('');
  const pieces = stored.split(TAG).map((piece, index) => {
    const name = index % 2 ? (/\w+/.exec(piece)?.[0].toLowerCase() ?? '') : '';
    if (name === 'br') return '<br>';
    if (LEFT_OUT.test(name)) return '';
    if (!FORMATTING.test(name)) return escaped(piece).replace(/&amp;(#?\w+;)/g, '&$1');
    if (piece.startsWith('</')) return open.includes(name) ? closeFrom(open.lastIndexOf(name)) : '';
    open.push(name);
    return `<${name}>`;
  });
  return new Markup(pieces.join('') + closeFrom(0));
}

export const bold = (content: Content) => html`<b>${content}</b>`;

export const line = (...content: Content[]) => html`<div style="margin-top:5px">${content}</div>`;

/** Stands for what is absent, empty or zero. */
export const EMPTY = '--';

export const labelled = (label: string, value: string | number | null | undefined) => line(`${label} `, value || EMPTY);

/** A bold name over its lines, so many pixels below what precedes it. */
export const block = (space: number, name: Content, ...lines: Content[]) =>
  html`<div style="margin-top:${space}px">${bold(name)}</div>${lines}`;

export const heading = (title: string, above = 15) =>
  html`<h2 style="font-size:14px;font-weight:bold;margin:${above}px 0 5px 0">${title}</h2>`;

export const section = (title: string, ...content: Content[]) => [heading(title, 35), content];

type Code = string | null | undefined;

export const textOf = (table: Record<string, string>, code: Code, otherwise = EMPTY) =>
  code && Object.hasOwn(table, code) ? table[code] : otherwise;

const PERIOD_WORDS = { DAILY: 'day', WEEKLY: 'week', MONTHLY: 'month' };

export const frequency = (count: number | null | undefined, period: Code) =>
  `${count || EMPTY} times per ${textOf(PERIOD_WORDS, period, 'day')}`;

/** "CHRONIC_KIDNEY_DISEASE" gives "Chronic Kidney Disease". */
export const titleForm = (code: Code) => titleCase((code ?? '').replaceAll('_', ' '));
