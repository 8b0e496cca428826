import { isWebAddress } from '#/platform/filePaths';
import { addressOf } from '#/platform/files';
import { downloadPicture, findPicture, type PictureDownload } from '#/platform/pictureCache';

/** 64-bit FNV-1a. */
export function shortHash(text: string) {
  let hash = 0xcbf29ce484222325n;
  for (const character of text) hash = BigInt.asUintN(64, (hash ^ BigInt(character.codePointAt(0)!)) * 0x100000001b3n);
  return hash.toString(36);
}

/**
 * The name of the picture's copy. Different pictures often end in the same file name, so host and path take part in it.
 * The query doesn't: signed addresses have a new one each time.
 */
export function cacheFileName(address: string) {
  const place = address.replace(/[?#].*$/s, '').replace(/^[a-z][a-z\d+.-]*:\/\//i, '');
  const lastSegment = place.slice(place.lastIndexOf('/') + 1);
  return `${shortHash(place)}-${lastSegment.replace(/%|[^!-~]/g, '')}`;
}

const running = new Map<string, Promise<PictureDownload>>();

/** A list may show one picture in many rows: they share its download. */
function download(address: string, file: string) {
  const present =
    running.get(address) ??
    downloadPicture(address, file).finally(() => {
      running.delete(address);
    });
  running.set(address, present);
  return present;
}

/** The path of the copy, from the phone or else from the network, or what came in its place. */
export async function loadPicture(address: string): Promise<{ path: string | null; refusal?: PictureDownload }> {
  // A file of the phone is its own copy.
  if (!isWebAddress(address)) {
    const found = await addressOf(address).catch(() => null);
    return { path: found?.replace(/^file:\/\//, '') ?? null };
  }
  const file = cacheFileName(address);
  const copy = await findPicture(file).catch(() => null);
  if (copy) return { path: copy };
  try {
    const answer = await download(address, file);
    return answer.path ? { path: answer.path } : { path: null, refusal: answer };
  } catch {
    return { path: null };
  }
}
