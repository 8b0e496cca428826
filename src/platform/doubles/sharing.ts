import type { FileToShare, LinkToShare, ShareOutcome } from '../sharing';
import { contentOf } from './files';

/** What the sheet was opened with, and what was saved where, in order. Tests empty them. */
export const shared: (FileToShare | LinkToShare)[] = [];
export const saved: { place: 'album' | 'downloads'; path: string; fileName: string; type: string }[] = [];

let nextAnswer: ShareOutcome | Error | null = null;

/** The next sheet ends like this. Any other ends with a share. */
export const answerNextShare = (answer: ShareOutcome | Error) => {
  nextAnswer = answer;
};

export async function shareLink(content: FileToShare | LinkToShare): Promise<ShareOutcome> {
  const answer = nextAnswer ?? { shared: true };
  nextAnswer = null;
  shared.push(content);
  if (answer instanceof Error) throw answer;
  return answer;
}

export async function shareFile(file: FileToShare) {
  contentOf(file.path);
  return shareLink(file);
}

const saveTo = (place: 'album' | 'downloads') => async (path: string, fileName: string, type: string) => {
  contentOf(path);
  saved.push({ place, path, fileName, type });
};

export const saveToAlbum = saveTo('album');
export const saveToDownloads = saveTo('downloads');
