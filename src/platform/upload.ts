import { formPartOf } from '#/platform/files';

export interface FormUpload {
  url: string;
  /** The form's texts in their order; the file comes last. */
  fields: Record<string, string>;
  path: string;
  mimeType: string;
  /** The percentage sent, or null while the whole length isn't known. */
  onProgress(percent: number | null): void;
  /** Ends the upload. */
  signal: AbortSignal;
}

export type UploadOutcome =
  { listener: 'load'; status: number; location: string | null } | { listener: 'error' | 'timeout' | 'abort' };

/** Posts a form with a file. An answer of any status is an outcome of its own, and so is each way to get none. */
export async function uploadForm({
  url,
  fields,
  path,
  mimeType,
  onProgress,
  signal,
}: FormUpload): Promise<UploadOutcome> {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) form.append(name, value);
  form.append('file', await formPartOf(path, mimeType));

  return new Promise((resolve) => {
    const request = new XMLHttpRequest();
    request.upload.onprogress = ({ lengthComputable, loaded, total }) =>
      onProgress(lengthComputable && total > 0 ? (loaded / total) * 100 : null);
    request.onload = () =>
      resolve({ listener: 'load', status: request.status, location: request.getResponseHeader('Location') });
    request.onerror = () => resolve({ listener: 'error' });
    request.ontimeout = () => resolve({ listener: 'timeout' });
    request.onabort = () => resolve({ listener: 'abort' });
    signal.addEventListener('abort', () => request.abort());
    request.open('POST', url);
    request.send(form);
  });
}
