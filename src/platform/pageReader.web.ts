import { PAGE_READER_URL } from './environments';
import type { ReadPage } from './pageReader';

/** A page may not fetch foreign pages: a service of the back end does it in its place. */
export async function readPage(address: string, sessionToken: string): Promise<ReadPage> {
  if (!PAGE_READER_URL) throw new Error('No page reader is set');
  const headers = { 'x-session-token': sessionToken };
  const reply = await fetch(`${PAGE_READER_URL}?url=${encodeURIComponent(address)}`, { headers });
  if (!reply.ok) throw new Error(`The page reader answered ${reply.status}`);
  return reply.json();
}
