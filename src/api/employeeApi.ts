import type { AppState } from '#/store/store';
import { callProduct } from './transport/productBackend';

export interface Employee {
  id: string;
  employeeProfile?: {
    firstName?: string | null;
    lastName?: string | null;
    avatar?: { fileKey?: string | null } | null;
  } | null;
}

/** The reply's `data.url` is an address of the picture, small enough for a list. */
export const getFileManagerDownloadUrl = (state: AppState, { fileKey }: { fileKey: string }) =>
  callProduct<{ url?: string | null }>(state, 'POST', '/file-manager/download-url', {
    bucket: 'PRIVATEIMAGEUPLOAD',
    fileKey,
    imageType: 'THUMBNAIL',
  });

export const getEmployeeInfo = (state: AppState, ids: string[]) =>
  callProduct<{ content: Employee[] }>(state, 'POST', '/employees/search', {
    filter: { idIn: { in: ids } },
    pageInfo: { pagination: false },
  });
