import { lookup } from 'node:dns/promises';
import { type IncomingMessage, get as plainGet } from 'node:http';
import { get as secureGet } from 'node:https';
import { BlockList, type LookupFunction } from 'node:net';

const LONGEST_PAGE = 500_000;
const MOST_REDIRECTS = 5;

/** This machine, its network, and what is no single host. */
const INNER = new BlockList();
for (const subnet of [
  '0.0.0.0/8',
  '10.0.0.0/8',
  '100.64.0.0/10',
  '127.0.0.0/8',
  '169.254.0.0/16',
  '172.16.0.0/12',
  '192.168.0.0/16',
  '224.0.0.0/3',
]) {
  const [address, prefix] = subnet.split('/');
  INNER.addSubnet(address, Number(prefix));
}

/** Asks the very address that was checked: a name may stand for another one the next time. */
async function ask(url: URL, signal: AbortSignal) {
  const { address, family } = await lookup(url.hostname, { family: 4 });
  if (family !== 4 || INNER.check(address)) throw new Error('Not a public address');
  const checked: LookupFunction = (_name, { all }, answer) =>
    all ? answer(null, [{ address, family }]) : answer(null, address, family);
  const get = url.protocol === 'https:' ? secureGet : plainGet;
  return new Promise<IncomingMessage>((resolve, reject) => {
    get(url, { lookup: checked, signal, headers: { 'user-agent': 'Halvora' } }, resolve).on('error', reject);
  });
}

async function beginningOf(reply: IncomingMessage) {
  let text = '';
  for await (const chunk of reply.setEncoding('utf8')) {
    text += chunk;
    if (text.length >= LONGEST_PAGE) break;
  }
  return text.slice(0, LONGEST_PAGE);
}

/** Reads a page of the public web. Neither the address nor a redirect leads to this machine or into its network. */
export async function readPublicPage(start: URL) {
  const signal = AbortSignal.timeout(10_000);
  let url = start;
  for (let redirects = 0; redirects <= MOST_REDIRECTS; redirects += 1) {
    const reply = await ask(url, signal);
    const { location, 'content-type': type = '' } = reply.headers;
    const status = reply.statusCode ?? 500;
    const html = status < 300 && type.includes('html') ? await beginningOf(reply) : '';
    reply.destroy();
    if (status < 300) return { address: url.href, type, html };
    if (status >= 400 || !location) throw new Error(`The page answered ${status}`);
    url = new URL(location, url);
  }
  throw new Error('Too many redirects');
}
