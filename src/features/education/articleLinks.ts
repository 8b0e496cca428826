import { withQuery } from '#/lib/addresses';
import { VIDEO_LINK_PREFIXES } from '#/platform/environments';

const pathOf = (address: string) => address.split(/[?#]/)[0];

/** The last part of the link's path, as the plain name that it stands for. */
export function articleIdOf(linkUrl: string) {
  const name = pathOf(linkUrl).split('/').pop() ?? '';
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}

/** The same page, whether with TLS or without, and at whichever of its anchors. */
const pageOf = (address: string) => address.split('#')[0].replace(/^https?:/i, '');

/** The article's web view shows the article itself and videos, and nothing else. */
export const staysInArticle = (address: string, linkUrl: string) =>
  pageOf(address) === pageOf(linkUrl) || VIDEO_LINK_PREFIXES.some((prefix) => prefix && address.startsWith(prefix));

/** The link under which the app opens an address that lies in the open article's folder, or in one above it. */
export function linkedArticle(address: string, linkUrl: string) {
  const folder = /^\/\/[^/]+\/(.*\/)?/.exec(pathOf(pageOf(address)))?.[0];
  if (!folder || pageOf(address) === pageOf(linkUrl) || !pageOf(linkUrl).startsWith(folder)) return undefined;
  return withQuery(address, 'platform=app&utm_source=hv-app&utm_medium=direct');
}
