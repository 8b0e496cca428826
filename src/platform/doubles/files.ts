import { asFolder, CACHE_FOLDER, type Download, type ListedFile } from '../filePaths';

export const PICTURE_FOLDER = `${CACHE_FOLDER}pelbrook/`;

type Files = Map<string, Uint8Array<ArrayBuffer>>;

const files: Files = new Map();

/** Other files take the place of these, which are given back: those of another phone, or of an earlier moment. */
export const swapFiles = (others: Files): Files => {
  const own = new Map(files);
  files.clear();
  for (const [path, content] of others) files.set(path, content);
  return own;
};

export const putFile = (path: string, content: Uint8Array<ArrayBuffer>) => {
  files.set(path, content);
};

/** A file, or a folder with all in it. */
export const removeFile = (path: string) => {
  for (const known of files.keys()) if (known === path || known.startsWith(asFolder(path))) files.delete(known);
};

export const contentOf = (path: string) => {
  const content = files.get(path);
  if (!content) throw new Error(`No file at ${path}`);
  return content;
};

export const fileExists = async (path: string) => files.has(path);

export const fileSize = async (path: string) => files.get(path)?.length ?? 0;

export const addressOf = async (path: string) => {
  contentOf(path);
  return path;
};

export const readAsBase64 = async (path: string) => Buffer.from(contentOf(path)).toString('base64');

export const formPartOf = async (path: string, type: string) => new Blob([contentOf(path)], { type });

export const writeFile = async (path: string, content: Uint8Array<ArrayBuffer>) => putFile(path, content);

export const copyFile = async (from: string, to: string) => putFile(to, contentOf(from));

export const moveFile = async (from: string, to: string) => {
  await copyFile(from, to);
  removeFile(from);
};

export const deleteFile = async (path: string) => removeFile(path);

export const listFiles = async (folder: string): Promise<ListedFile[]> =>
  [...files]
    .filter(([path]) => path.startsWith(asFolder(folder)))
    .map(([path, { length }]) => ({ path, size: length }));

export const listCacheFiles = () => listFiles(CACHE_FOLDER);

/** Goes through the test's `fetch`, so to the local back end. */
export async function downloadFile(address: string, path: string): Promise<Download> {
  const reply = await fetch(address);
  const content = new Uint8Array(await reply.arrayBuffer());
  const isWhole = reply.status === 200 && content.length > 0;
  if (isWhole) putFile(path, content);
  return { statusCode: reply.status, bytesWritten: content.length, path: isWhole ? path : null };
}
