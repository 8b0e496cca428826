import type { Download } from './filePaths';
import { addressOf, downloadFile, fileSize, PICTURE_FOLDER } from './files';

export type PictureDownload = Download;

const pathOf = async (file: string) => (await addressOf(PICTURE_FOLDER + file)).replace(/^file:\/\//, '');

/** The path of the picture's copy, or null when there is none. */
export const findPicture = async (file: string): Promise<string | null> =>
  (await fileSize(PICTURE_FOLDER + file)) > 0 ? pathOf(file) : null;

/**
 * Keeps the picture at the address under the file name. An answer without a picture keeps nothing, and neither does a
 * download that breaks off.
 */
export async function downloadPicture(address: string, file: string): Promise<PictureDownload> {
  const download = await downloadFile(address, PICTURE_FOLDER + file);
  return { ...download, path: download.path && (await pathOf(file)) };
}
