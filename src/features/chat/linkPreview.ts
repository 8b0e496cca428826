import { isWebAddress } from '#/platform/filePaths';
import { readPage } from '#/platform/pageReader';
import type { Thunk } from '#/store/store';

export interface LinkPreview {
  title?: string;
  description?: string;
  images: string[];
  favicons: string[];
}

const ADDRESS_LIKE = /[-\w@:%+.~#?&/=]{2,256}\.[a-z]{2,4}\b(\/[-\w@:%+.~#?&/=]*)?/;

/** The first thing in a text that looks like an address. */
export const getNormalizedURL = (text: string) => ADDRESS_LIKE.exec(text)?.[0];

/** A link with its scheme. An e-mail address is no web address. */
export function webAddressOf(link: string) {
  if (isWebAddress(link)) return link;
  return /^[\w-]+(\.[\w-]+)+(\/|$)/.test(link) ? `https://${link}` : undefined;
}

const ENTITIES: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', apos: "'", nbsp: ' ' };

function characterOf(entity: string, name: string) {
  if (!name.startsWith('#')) return Object.hasOwn(ENTITIES, name) ? ENTITIES[name] : entity;
  const code = Number(name.replace('#', '0'));
  return code <= 0x10ffff ? String.fromCodePoint(code) : entity;
}

const plain = (text = '') =>
  text
    .replace(/&(#?\w{1,8});/g, characterOf)
    .replace(/\s+/g, ' ')
    .trim();

/** The attributes of every tag of one name. */
const tagsIn = (html: string, name: string) =>
  [...html.matchAll(new RegExp(`<${name}\\s([^<>]{0,2000})>`, 'gi'))].map(([, attributes]) => {
    const found = [...attributes.matchAll(/([\w:-]{1,40})\s*=\s*(?:"([^"]*)"|'([^']*)'|(\S+))/g)];
    const pairs = found.map(([, key, ...values]) => [key.toLowerCase(), plain(values.find(Boolean))]);
    return Object.fromEntries(pairs) as Partial<Record<string, string>>;
  });

function previewOf(html: string, address: string): LinkPreview {
  const absolute = (references: (string | undefined)[]) =>
    references.flatMap((reference) => {
      try {
        return reference ? [new URL(reference, address).href].filter(isWebAddress) : [];
      } catch {
        return [];
      }
    });
  const metas = tagsIn(html, 'meta');
  const meta = (key: string) => metas.filter((tag) => (tag.property ?? tag.name) === key).map((tag) => tag.content);
  const icons = absolute(tagsIn(html, 'link').map(({ rel = '', href }) => (/icon/i.test(rel) ? href : undefined)));
  return {
    title: meta('og:title')[0] || plain(/<title[^<>]*>([^<]*)/i.exec(html)?.[1]),
    description: meta('description')[0] || meta('og:description')[0],
    images: absolute([...meta('og:image'), ...tagsIn(html, 'img').map(({ src }) => src)]),
    favicons: icons.length > 0 ? icons : absolute(['/favicon.ico']),
  };
}

/** Reads from the linked page what its card shows. Other content has no more than its site's icon. */
export const getPreview =
  (link: string): Thunk<Promise<LinkPreview>> =>
  async (_, getState) => {
    const asked = webAddressOf(link);
    if (!asked) throw new Error('No web address');
    const { address, type, html } = await readPage(asked, getState().auth.sessionCredentials.sessionToken ?? '');
    if (!/^(text|image|audio|video|application)\//.test(type)) throw new Error('Unknown kind of content');
    return previewOf(html, address);
  };
