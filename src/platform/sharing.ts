import { Share } from 'react-native';
import { cachePath, fileNameOf } from './filePaths';
import { addressOf, copyFile, deleteFile } from './files';
import { isAndroid } from './os';

export interface FileToShare {
  path: string;
  /** Its MIME type. */
  type: string;
  /** Also the subject of an e-mail. */
  title?: string;
  /** What the receiver sees, with the extension. The path's own name when absent. */
  fileName?: string;
}

export interface LinkToShare {
  url: string;
  title: string;
}

export interface ShareOutcome {
  /** False when the patient closed the sheet. Android doesn't tell that. */
  shared: boolean;
  /** The name of the action chosen on iOS; "download" or "clipboard" in a browser without a sheet. */
  target?: string;
}

/** The receiver may read the copy long after the sheet has closed, so it stays until the next share. */
const OUTBOX = cachePath('Shared/');

const plainName = (fileName: string) => fileName.replace(/[\\/]|^\.+/g, '-');

async function openSheet(...sheet: Parameters<typeof Share.share>): Promise<ShareOutcome> {
  const { action, activityType } = await Share.share(...sheet);
  return { shared: action === Share.sharedAction, target: activityType ?? undefined };
}

/** Opens the share sheet. Rejects when the file is missing or the sheet fails. */
export async function shareFile({
  path,
  type,
  title,
  fileName = fileNameOf(path),
}: FileToShare): Promise<ShareOutcome> {
  const copy = OUTBOX + plainName(fileName);
  await deleteFile(OUTBOX);
  await copyFile(path, copy);
  const url = await addressOf(copy);
  if (!isAndroid()) return openSheet({ url, title }, { subject: title });
  const { shareAsync } = await import('expo-sharing');
  await shareAsync(url, { mimeType: type, dialogTitle: title });
  return { shared: true };
}

/** Android's sheet takes an address only as a text. */
export const shareLink = ({ url, title }: LinkToShare) =>
  openSheet(isAndroid() ? { title, message: url } : { title, url }, { subject: title, dialogTitle: title });

/** The system finds a free name where the given one is taken. */
async function saveInPublic(collection: 'Image' | 'Download', path: string, fileName: string, mimeType: string) {
  if (!isAndroid()) throw new Error('iOS saves through the share sheet');
  const { MediaCollection } = (await import('react-native-blob-util')).default;
  const source = decodeURIComponent((await addressOf(path)).replace(/^file:\/*/, '/'));
  await MediaCollection.copyToMediaStore({ name: plainName(fileName), parentFolder: '', mimeType }, collection, source);
}

export const saveToAlbum = (path: string, fileName: string, type: string) =>
  saveInPublic('Image', path, fileName, type);

export const saveToDownloads = (path: string, fileName: string, type: string) =>
  saveInPublic('Download', path, fileName, type);
