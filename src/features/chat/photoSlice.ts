import type { FileLinkType, FileRecord } from '#/api/records/fileRecords';
import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

export interface PhotoImage {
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

export function initPhoto(_app: AppServices): Reducer<PhotoState> {
  return (state = initialPhotoState, action) => {
    switch (action.type) {
      case 'APP::LOGOUT_RESET':
        return initialPhotoState;
      default:
        return state;
    }
  };
}
