import { File } from 'expo-file-system';

/** Camera and picker give addresses or bare paths. */
const fileAt = (path: string) => new File(path.startsWith('/') ? `file://${path}` : path);

export const fileExists = async (path: string): Promise<boolean> => fileAt(path).exists;

export const readAsBase64 = (path: string): Promise<string> => fileAt(path).base64();

/** The file as a part of a form. The phone's forms read it themselves when they are sent. */
export const formPartOf = async (path: string, type: string) => {
  const { exists, uri, name } = fileAt(path);
  if (!exists) throw new Error(`No file at ${path}`);
  return { uri, type, name } as unknown as Blob;
};
