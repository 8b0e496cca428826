export interface ReadPage {
  /** After all redirections. */
  address: string;
  /** Its content type. */
  type: string;
  /** Empty for what isn't a web page. */
  html: string;
}

/** Fetches a web address for a link's preview. The session is for a browser's go-between only. */
export async function readPage(address: string, _sessionToken: string): Promise<ReadPage> {
  const reply = await fetch(address, { credentials: 'omit' });
  if (!reply.ok) throw new Error(`The page answered ${reply.status}`);
  const type = reply.headers.get('Content-Type') ?? '';
  return { address: reply.url || address, type, html: type.includes('html') ? await reply.text() : '' };
}
