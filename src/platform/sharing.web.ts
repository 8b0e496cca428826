import { fileNameOf } from './filePaths';
import { formPartOf } from './files';
import type { FileToShare, LinkToShare, ShareOutcome } from './sharing';

/** Milliseconds in which the browser has long begun to read the file. */
const DOWNLOAD_BEGUN = 60_000;

/** Null where the browser has no sheet for this, or won't open it so long after the tap. */
async function openSheet(content: ShareData): Promise<ShareOutcome | null> {
  if (!navigator.canShare?.(content)) return null;
  try {
    await navigator.share(content);
    return { shared: true };
  } catch (error) {
    return (error as Error).name === 'AbortError' ? { shared: false } : null;
  }
}

export async function saveToDownloads(path: string, fileName: string, type: string) {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(await formPartOf(path, type));
  link.download = fileName;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), DOWNLOAD_BEGUN);
}

export const saveToAlbum = saveToDownloads;

export async function shareFile({
  path,
  type,
  title,
  fileName = fileNameOf(path),
}: FileToShare): Promise<ShareOutcome> {
  const outcome = await openSheet({ title, files: [new File([await formPartOf(path, type)], fileName, { type })] });
  if (outcome) return outcome;
  await saveToDownloads(path, fileName, type);
  return { shared: true, target: 'download' };
}

export async function shareLink(link: LinkToShare): Promise<ShareOutcome> {
  const outcome = await openSheet(link);
  if (outcome) return outcome;
  await navigator.clipboard.writeText(link.url);
  return { shared: true, target: 'clipboard' };
}
