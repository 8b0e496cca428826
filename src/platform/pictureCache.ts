import { requireOptionalNativeModule } from 'expo';
import * as Files from 'expo-file-system/legacy';
import { uuidV4 } from './uuid';

export interface PictureDownload {
  statusCode: number;
  bytesWritten: number;
  /** The copy, when the download gave one. */
  path: string | null;
}

/** Only iOS has it. */
const backups = requireOptionalNativeModule<{ excludeFromBackup(folder: string): Promise<void> }>('BackupExclusion');

/** Caches are in no backup. Documents are, unless they are marked. */
const FOLDER = `${backups ? Files.documentDirectory : Files.cacheDirectory}pelbrook/`;

const pathOf = (address: string) => address.replace(/^file:\/\//, '');

async function sizeOf(address: string) {
  const info = await Files.getInfoAsync(address);
  return info.exists && !info.isDirectory ? info.size : 0;
}

/** The path of the picture's copy, or null when there is none. */
export const findPicture = async (file: string): Promise<string | null> =>
  (await sizeOf(FOLDER + file)) > 0 ? pathOf(FOLDER + file) : null;

/**
 * Keeps the picture at the address under the file name. An answer without a picture keeps nothing, and neither does a
 * download that breaks off.
 */
export async function downloadPicture(address: string, file: string): Promise<PictureDownload> {
  await Files.makeDirectoryAsync(FOLDER, { intermediates: true });
  await backups?.excludeFromBackup(FOLDER);

  const part = `${Files.cacheDirectory}${uuidV4()}.part`;
  try {
    const { status } = await Files.downloadAsync(address, part);
    const bytesWritten = await sizeOf(part);
    if (status !== 200 || bytesWritten === 0) return { statusCode: status, bytesWritten, path: null };
    await Files.deleteAsync(FOLDER + file, { idempotent: true });
    await Files.moveAsync({ from: part, to: FOLDER + file });
    return { statusCode: status, bytesWritten, path: pathOf(FOLDER + file) };
  } finally {
    await Files.deleteAsync(part, { idempotent: true }).catch(() => {});
  }
}
