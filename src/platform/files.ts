import { File } from 'expo-file-system';
import * as Files from 'expo-file-system/legacy';
import { asFolder, CACHE_FOLDER, type Download, fileNameOf, KEPT_FOLDER, type ListedFile } from './filePaths';
import { requireOptionalNativeModule } from './nativeModule';
import { uuidV4 } from './uuid';

/** Only iOS has it. */
export const backups = requireOptionalNativeModule<{ excludeFromBackup(folder: string): Promise<void> }>(
  'BackupExclusion',
);

const KEPT = `${Files.documentDirectory}kept/`;

/** Copies of the web's pictures. Caches are in no backup; documents are, unless they are marked. */
export const PICTURE_FOLDER = `${backups ? Files.documentDirectory : Files.cacheDirectory}pelbrook/`;

/** The fonts and sounds of the running app lie among the caches. */
const APP_ASSET = /\/ExponentAsset-[^/]*$/;

const encoded = (name: string) => name.split('/').map(encodeURIComponent).join('/');

/** Takes the app's own paths, and the addresses or bare paths that camera and picker give. */
function locate(path: string) {
  if (path.startsWith(KEPT_FOLDER)) return KEPT + encoded(path.slice(KEPT_FOLDER.length));
  if (path.startsWith(CACHE_FOLDER)) return Files.cacheDirectory + encoded(path.slice(CACHE_FOLDER.length));
  return path.startsWith('/') ? `file://${path}` : path;
}

async function makeFolderFor(address: string) {
  await Files.makeDirectoryAsync(address.slice(0, address.lastIndexOf('/') + 1), { intermediates: true });
  const documents = [KEPT, PICTURE_FOLDER].find((folder) => address.startsWith(folder));
  if (documents) await backups?.excludeFromBackup(documents);
}

/** Replaces what lies at `to`. A copy would need room for a second one, and a full phone has none. */
export async function moveFile(from: string, to: string) {
  const target = locate(to);
  await makeFolderFor(target);
  await Files.deleteAsync(target, { idempotent: true });
  await Files.moveAsync({ from: locate(from), to: target });
}

/** Lets `fill` write a spare file and puts that in place only when it is whole: a kill never leaves half a file. */
async function writeWhole(path: string, fill: (part: string) => Promise<boolean>) {
  const part = `${Files.cacheDirectory}${uuidV4()}.part`;
  try {
    if (await fill(part)) await moveFile(part, path);
  } finally {
    await Files.deleteAsync(part, { idempotent: true }).catch(() => {});
  }
}

export const fileExists = async (path: string): Promise<boolean> => (await Files.getInfoAsync(locate(path))).exists;

/** In bytes; 0 where there is no file. */
export async function fileSize(path: string): Promise<number> {
  const info = await Files.getInfoAsync(locate(path));
  return info.exists && !info.isDirectory ? info.size : 0;
}

/** Where a picture view, a player or another app finds the file now. Not to be persisted. */
export async function addressOf(path: string): Promise<string> {
  if (!(await fileExists(path))) throw new Error(`No file at ${path}`);
  return locate(path);
}

export const readAsBase64 = (path: string): Promise<string> => new File(locate(path)).base64();

/** The file as a part of a form. The phone's forms read it themselves when they are sent. */
export const formPartOf = async (path: string, type: string) =>
  ({ uri: await addressOf(path), type, name: fileNameOf(path) }) as unknown as Blob;

export const writeFile = (path: string, content: Uint8Array<ArrayBuffer>) =>
  writeWhole(path, async (part) => {
    const file = new File(part);
    file.create();
    file.write(content);
    // Android writes what there is room for, and calls that done.
    if (file.size !== content.length) throw new Error('No room for the whole file');
    return true;
  });

/** Replaces what lies at `to`. */
export const copyFile = (from: string, to: string) =>
  writeWhole(to, async (part) => {
    await Files.copyAsync({ from: locate(from), to: part });
    return true;
  });

/** Deletes a file, or a folder with all in it. One that isn't there is no failure. */
export const deleteFile = (path: string) => Files.deleteAsync(locate(path), { idempotent: true });

/** The files in a folder and in its sub-folders. What can't be read is left out. */
export async function listFiles(folder: string): Promise<ListedFile[]> {
  const names = await Files.readDirectoryAsync(locate(folder)).catch(() => []);
  const entries = names.map(async (name) => {
    const path = asFolder(folder) + (folder.startsWith('file:') ? encodeURIComponent(name) : name);
    const info = await Files.getInfoAsync(locate(path)).catch(() => null);
    if (!info?.exists) return [];
    return info.isDirectory ? listFiles(path) : [{ path, size: info.size }];
  });
  return (await Promise.all(entries)).flat();
}

/** All that may be deleted to make room. */
export async function listCacheFiles(): Promise<ListedFile[]> {
  const temporary = `${Files.documentDirectory}`.replace(/Documents\/$/, 'tmp/');
  const folders = backups ? [CACHE_FOLDER, PICTURE_FOLDER, temporary] : [CACHE_FOLDER];
  return (await Promise.all(folders.map(listFiles))).flat().filter(({ path }) => !APP_ASSET.test(path));
}

/** Of the file as it is written: the length of a compressed answer tells nothing about that. */
function announcedLength(headers: Record<string, string>) {
  const named = (wanted: string) => Object.entries(headers).find(([name]) => name.toLowerCase() === wanted)?.[1];
  return (named('content-encoding') ?? 'identity') === 'identity' ? Number(named('content-length')) || null : null;
}

/** Keeps what the address holds at the path. A refusal, an empty or a cut answer keeps nothing; a lost link rejects. */
export async function downloadFile(address: string, path: string): Promise<Download> {
  const download: Download = { statusCode: 0, bytesWritten: 0, path: null };
  await writeWhole(path, async (part) => {
    // The plain `downloadAsync` hides a connection that is lost halfway: Android for good, an iPhone for days.
    const task = Files.createDownloadResumable(address, part, { sessionType: Files.FileSystemSessionType.FOREGROUND });
    const answer = await task.downloadAsync().finally(() => task.cancelAsync());
    if (!answer) return false;
    const { status, headers } = answer;
    download.statusCode = status;
    download.bytesWritten = await fileSize(part);
    const isWhole = download.bytesWritten === (announcedLength(headers) ?? download.bytesWritten);
    if (status === 200 && download.bytesWritten > 0 && isWhole) download.path = path;
    return download.path !== null;
  });
  return download;
}
