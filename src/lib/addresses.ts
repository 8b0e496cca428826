/** What the back end may send the patient to: other schemes could start any app, or a script. */
export const isWebOrStoreAddress = (address: unknown): address is string =>
  typeof address === 'string' && /^(https?|itms-apps|market):\/\/\S+$/i.test(address);

/** Stops where every system ends the host, also at a backslash. An address with a user name has none. */
const hostOf = (address: string) => /^https?:\/\/([\w.-]+)(?::\d+)?(?:[/?#]|$)/i.exec(address)?.[1].toLowerCase();

/** The address lies on the site's host or on a sub-domain of it. */
export function isOnSite(address: string, site: string) {
  const [host, domain] = [hostOf(address), hostOf(site)?.replace(/^www\./, '')];
  return Boolean(host && domain && (host === domain || host.endsWith(`.${domain}`)));
}

/** Adds an encoded query to the one that the address may have, before its anchor. */
export function withQuery(address: string, query: string) {
  const [page] = address.split('#');
  return `${page}${page.includes('?') ? '&' : '?'}${query}${address.slice(page.length)}`;
}
