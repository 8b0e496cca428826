import type { FileLinkType, FileRecord, StoredFile } from '#/api/records/fileRecords';
import type { AppServices } from '#/store/services';
import { createActions } from '#/store/store';

export const actions = createActions(
  [
    'NEW_PHOTO_SAVED',
    'ADD_OFFLINE_ENTRY',
    'PROMISE_SUBMIT_ENTRY',
    'RESOLVE_SUBMIT_ENTRY',
    'REJECT_SUBMIT_ENTRY',
    'PROMISE_GET_SIGNED_FILE_DOWNLOAD',
    'RESOLVE_GET_SIGNED_FILE_DOWNLOAD',
    'REJECT_GET_SIGNED_FILE_DOWNLOAD',
    'PROMISE_GET_FILE_UPLOAD_LIST',
    'RESOLVE_GET_FILE_UPLOAD_LIST',
    'REJECT_GET_FILE_UPLOAD_LIST',
    'SAVE_FILE_KEY_AND_LOCAL_PATH',
  ],
  'PHOTO',
);

declare module '#/store/store' {
  interface ActionFields {
    /** From the camera page, for the chat or for a meal: the current route tells which. */
    'PHOTO::NEW_PHOTO_SAVED': { data: TakenPhoto };
    'PHOTO::ADD_OFFLINE_ENTRY': { entry: FileEntry };
    'PHOTO::PROMISE_SUBMIT_ENTRY': { tempId: string; uploadJobId: string | null };
    'PHOTO::RESOLVE_SUBMIT_ENTRY': { tempId: string; entry: FileEntry } & StoredFile;
    'PHOTO::REJECT_SUBMIT_ENTRY': { tempId: string; error: { message: string } };
    'PHOTO::PROMISE_GET_SIGNED_FILE_DOWNLOAD': {};
    'PHOTO::RESOLVE_GET_SIGNED_FILE_DOWNLOAD': { link: string; fileKey: string; linkType: FileLinkType };
    'PHOTO::REJECT_GET_SIGNED_FILE_DOWNLOAD': { fileKey: string; error: { message: string } };
    'PHOTO::PROMISE_GET_FILE_UPLOAD_LIST': {};
    'PHOTO::RESOLVE_GET_FILE_UPLOAD_LIST': { files: FileRecord[]; pageInfo: PhotoState['pageInfo'] };
    'PHOTO::REJECT_GET_FILE_UPLOAD_LIST': { error: unknown };
    'PHOTO::SAVE_FILE_KEY_AND_LOCAL_PATH': { params: { fileKey: string; linkType?: 'link'; path?: string } };
  }
}

export interface TakenPhoto {
  uri: string;
  width: number;
  height: number;
}

interface PhotoImage {
  /** Null until the picture is uploaded. */
  fileKey: string | null;
  link: string;
  thumbnailLink: string;
}

/** A picture that waits for its upload. */
export interface FileEntry {
  tempId: string;
  images: PhotoImage[];
  createdAt: number;
  submitting?: boolean;
  error?: { message: string } | null;
  uploadJobId?: string | null;
  /** It has gone out before, and may have arrived. */
  tried?: boolean | 'perhaps';
}

export interface PhotoState {
  /** The photo last taken. */
  uri: string | null;
  width: number | null;
  height: number | null;
  images?: PhotoImage[];
  createdAt?: number;
  /** The queue, oldest first. */
  offlineEntryIds: string[];
  offlineEntryMap: Record<string, FileEntry>;
  /** The uploaded files. */
  entryMap: FileRecord[];
  pageInfo?: { total: number; lastPage: number };
  lastLoadTime: number | null;
  loading: boolean;
  loadError: unknown;
  /** Signed links by file key. */
  entryMapFromWeb: Record<string, Partial<Record<FileLinkType, string>>>;
  /** Downloaded copies by file key. */
  fileKeyPathMap: Record<string, Partial<Record<FileLinkType | 'link', string>>>;
}

export const initialPhotoState: PhotoState = {
  uri: null,
  width: null,
  height: null,
  offlineEntryIds: [],
  offlineEntryMap: {},
  entryMap: [],
  lastLoadTime: null,
  loading: false,
  loadError: null,
  entryMapFromWeb: {},
  fileKeyPathMap: {},
};

export let app: AppServices;

export const keepApp = (services: AppServices) => {
  app = services;
};

export function fileOps() {
  if (!app.api) throw new Error('No server');
  return app.api.fileOps;
}
