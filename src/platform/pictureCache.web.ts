import type { PictureDownload } from './pictureCache';

const STORE = 'pelbrook';

const keyOf = (file: string) => `/${STORE}/${encodeURIComponent(file)}`;

/** One address for each picture while the page lives. */
const addresses = new Map<string, string>();

function addressOf(file: string, picture: Blob) {
  const address = addresses.get(file) ?? URL.createObjectURL(picture);
  addresses.set(file, address);
  return address;
}

export async function findPicture(file: string): Promise<string | null> {
  const store = await caches.open(STORE);
  const copy = await store.match(keyOf(file));
  return copy ? addressOf(file, await copy.blob()) : null;
}

export async function downloadPicture(address: string, file: string): Promise<PictureDownload> {
  const store = await caches.open(STORE);
  const reply = await fetch(address);
  const picture = await reply.blob();
  const answer = { statusCode: reply.status, bytesWritten: picture.size };
  if (reply.status !== 200 || picture.size === 0) return { ...answer, path: null };
  await store.put(keyOf(file), new Response(picture));
  return { ...answer, path: addressOf(file, picture) };
}
