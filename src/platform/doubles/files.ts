const files = new Map<string, Uint8Array<ArrayBuffer>>();

export const putFile = (path: string, content: Uint8Array<ArrayBuffer>) => {
  files.set(path, content);
};

export const removeFile = (path: string) => {
  files.delete(path);
};

const contentOf = (path: string) => {
  const content = files.get(path);
  if (!content) throw new Error(`No file at ${path}`);
  return content;
};

export const fileExists = async (path: string) => files.has(path);

export const readAsBase64 = async (path: string) => Buffer.from(contentOf(path)).toString('base64');

export const formPartOf = async (path: string, type: string) => new Blob([contentOf(path)], { type });
