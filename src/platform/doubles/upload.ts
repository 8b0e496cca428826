import type { FormUpload, UploadOutcome } from '../upload';
import { formPartOf } from './files';

type Play = (report: FormUpload['onProgress']) => UploadOutcome;
let nextPlay: Play | null = null;

/** The next upload goes like this, without reaching the back end. */
export const playNextUpload = (play: Play) => {
  nextPlay = play;
};

/** Goes through the test's `fetch`, so to the local back end. */
export async function uploadForm({ url, fields, path, mimeType, onProgress }: FormUpload): Promise<UploadOutcome> {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) form.append(name, value);
  form.append('file', await formPartOf(path, mimeType));
  if (nextPlay) {
    const play = nextPlay;
    nextPlay = null;
    return play(onProgress);
  }
  onProgress(50);
  try {
    const reply = await fetch(url, { method: 'POST', body: form });
    return { listener: 'load', status: reply.status, location: reply.headers.get('Location') };
  } catch {
    return { listener: 'error' };
  }
}
