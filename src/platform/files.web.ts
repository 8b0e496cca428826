import { asFolder, CACHE_FOLDER, type Download, isAppPath, type ListedFile } from './filePaths';

export const PICTURE_FOLDER = `${CACHE_FOLDER}pelbrook/`;

const FILES = 'files';
let database: Promise<IDBDatabase> | undefined;

const openDatabase = () =>
  new Promise<IDBDatabase>((resolve, reject) => {
    const opening = indexedDB.open('halvora-files');
    opening.onupgradeneeded = () => opening.result.createObjectStore(FILES);
    opening.onsuccess = () => resolve(opening.result);
    opening.onerror = () => {
      database = undefined;
      reject(opening.error);
    };
  });

/** Runs requests in one transaction. What `work` returns is called for the answer once all of it is stored. */
async function transact<T>(mode: IDBTransactionMode, work: (files: IDBObjectStore) => () => T): Promise<T> {
  database ??= openDatabase();
  const transaction = (await database).transaction(FILES, mode);
  const answer = work(transaction.objectStore(FILES));
  return new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve(answer());
    transaction.onabort = () => reject(transaction.error);
  });
}

const inFolder = (folder: string) => IDBKeyRange.bound(asFolder(folder), `${asFolder(folder)}\uffff`);

/** One address for each file while the page lives. */
const addresses = new Map<string, string>();

function forgetAddresses(path: string) {
  for (const [known, address] of addresses) {
    if (known !== path && !known.startsWith(asFolder(path))) continue;
    URL.revokeObjectURL(address);
    addresses.delete(known);
  }
}

const store = (path: string, content: Blob) =>
  transact('readwrite', (files) => {
    files.put(content, path);
    return () => forgetAddresses(path);
  });

/** Besides the app's own paths, a browser knows a picture just picked or taken by a "blob:" or "data:" address. */
async function contentOf(path: string): Promise<Blob> {
  const content = isAppPath(path)
    ? await transact('readonly', (files) => {
        const reading: IDBRequest<Blob | undefined> = files.get(path);
        return () => reading.result;
      })
    : /^(blob|data):/.test(path) && (await (await fetch(path)).blob());
  if (!content) throw new Error(`No file at ${path}`);
  return content;
}

/** A store that can't be read rejects: that a file is gone is said only when it is certain. */
export async function fileExists(path: string): Promise<boolean> {
  if (!isAppPath(path)) return contentOf(path).then(Boolean, () => false);
  return transact('readonly', (files) => {
    const counting = files.count(path);
    return () => counting.result > 0;
  });
}

export const fileSize = async (path: string) => ((await fileExists(path)) ? (await contentOf(path)).size : 0);

export async function addressOf(path: string): Promise<string> {
  const content = await contentOf(path);
  if (!isAppPath(path)) return path;
  const address = addresses.get(path) ?? URL.createObjectURL(content);
  addresses.set(path, address);
  return address;
}

export const readAsBase64 = async (path: string): Promise<string> => {
  const content = await contentOf(path);
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).replace(/^.*?,/, ''));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(content);
  });
};

export const formPartOf = async (path: string, type: string) => new Blob([await contentOf(path)], { type });

export const writeFile = (path: string, content: Uint8Array<ArrayBuffer>) => store(path, new Blob([content]));

export const copyFile = async (from: string, to: string) => store(to, await contentOf(from));

export const moveFile = (from: string, to: string) => copyFile(from, to).then(() => deleteFile(from));

export async function deleteFile(path: string): Promise<void> {
  if (!isAppPath(path)) return URL.revokeObjectURL(path);
  return transact('readwrite', (files) => {
    files.delete(path);
    files.delete(inFolder(path));
    return () => forgetAddresses(path);
  });
}

export const listFiles = (folder: string): Promise<ListedFile[]> =>
  transact('readonly', (files) => {
    const paths = files.getAllKeys(inFolder(folder));
    const contents: IDBRequest<Blob[]> = files.getAll(inFolder(folder));
    return () => contents.result.map(({ size }, index) => ({ path: String(paths.result[index]), size }));
  }).catch(() => []);

export const listCacheFiles = () => listFiles(CACHE_FOLDER);

export async function downloadFile(address: string, path: string): Promise<Download> {
  const reply = await fetch(address);
  const content = await reply.blob();
  const answer = { statusCode: reply.status, bytesWritten: content.size };
  if (reply.status !== 200 || content.size === 0) return { ...answer, path: null };
  await store(path, content);
  return { ...answer, path };
}
