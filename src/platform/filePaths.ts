/**
 * The app names its own files by paths that never change, so a slice may persist them. Where a file really lies does
 * change: iOS moves the app's folders at each update, and a browser's addresses end with the page.
 */
const SCHEME = 'app-file://';

/** Stays until the app deletes it. */
export const KEPT_FOLDER = `${SCHEME}kept/`;
/** The system and the patient may empty it at any time. */
export const CACHE_FOLDER = `${SCHEME}cache/`;
/** Pictures that were taken or picked. Many of them wait here for their upload. */
export const CAMERA_FOLDER = `${KEPT_FOLDER}Camera/`;

/** Names come from servers too: none leads out of its folder. */
const withinFolder = (name: string) => name.replace(/(^|\/)\.\.(?=\/|$)/g, '$1__');

export const keptPath = (name: string) => KEPT_FOLDER + withinFolder(name);

export const cachePath = (name: string) => CACHE_FOLDER + withinFolder(name);

/** The care plan and other documents as PDF. They go at the sign-out; exported readings stay. */
export const DOCUMENT_FOLDER = `${CACHE_FOLDER}Documents/`;
export const documentPath = (name: string) => DOCUMENT_FOLDER + withinFolder(`${name}.pdf`);

export const isAppPath = (path: string) => path.startsWith(SCHEME);

export const isWebAddress = (address: string) => /^https?:/i.test(address);

export const fileNameOf = (path: string) => path.slice(path.lastIndexOf('/') + 1);

/** A folder's path, with or without its last slash, as the start of the paths in it. */
export const asFolder = (path: string) => (path.endsWith('/') ? path : `${path}/`);

export interface ListedFile {
  path: string;
  /** In bytes. */
  size: number;
}

export interface Download {
  statusCode: number;
  bytesWritten: number;
  /** The copy, when the download gave one. */
  path: string | null;
}
