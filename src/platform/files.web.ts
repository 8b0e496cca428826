/** A browser knows a picked or taken picture by a "blob:" or "data:" address. */
async function contentOf(path: string): Promise<Blob> {
  const reply = await fetch(path);
  if (!reply.ok) throw new Error(`No file at ${path}`);
  return reply.blob();
}

export const fileExists = async (path: string): Promise<boolean> => {
  try {
    await contentOf(path);
    return true;
  } catch {
    return false;
  }
};

export const readAsBase64 = async (path: string): Promise<string> => {
  const content = await contentOf(path);
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).replace(/^.*?,/, ''));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(content);
  });
};

/** The file as a part of a form. */
export const formPartOf = async (path: string, type: string) => new Blob([await contentOf(path)], { type });
