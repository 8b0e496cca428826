import type { FileCategoryEnum } from '#/backend/enumerations/app';
import { readAsBase64 } from '#/platform/files';
import type { AppState } from '#/store/store';
import { callProduct, memberId, path } from './transport/productBackend';
import { requestMethodMultiplePart } from './transport/request';

const SHARED_FILES = 'FILESUPLOAD';

/** Stores a file of the phone with the product back end; the reply names it by `data.fileKey`. */
export async function uploadFileByCategory(
  state: AppState,
  category: FileCategoryEnum,
  localPath: string,
  mimeType: string,
  fileName: string,
  bucket = SHARED_FILES,
) {
  const data = await readAsBase64(localPath).catch((error: unknown) => {
    console.log('uploadFileByCategory', error);
    throw error;
  });
  const query = path`?bucket=${bucket}&category=${category}&id=${memberId(state)}`;
  return requestMethodMultiplePart<{ fileKey?: string }>({
    method: 'PUT',
    api: `${state.serverConfig.currentServer.hvRestUrlV2}/v1/hv/file-manager/upload${query}`,
    token: state.auth.sessionCredentials.sessionToken,
    body: [{ name: 'file', filename: fileName, data, 'Content-Type': mimeType }],
  });
}

/** The reply's `data.url` is an address from which the file can be read for a while. */
export const downloadFile = (state: AppState, fileKey: string, bucket = SHARED_FILES) =>
  callProduct<{ url: string }>(state, 'POST', '/file-manager/download-url', { bucket, fileKey });
