import * as events from '#/analytics/events';
import { isDue, load } from '#/api/load';
import type { FileLinkType } from '#/api/records/fileRecords';
import type { PlainAction } from '#/store/store';
import { actions, fileOps } from './photoState';

async function signedLink(fileKey: string, linkType: FileLinkType) {
  const { link } = await fileOps().getSignedFileDownload(fileKey, linkType);
  if (!link) throw new Error('No link');
  return link;
}

export const getSignedFileDownload = (fileKey: string, linkType: FileLinkType = 'THUMBNAIL') =>
  load({
    promise: { type: actions.PROMISE_GET_SIGNED_FILE_DOWNLOAD },
    request: () => signedLink(fileKey, linkType),
    resolve: (link) => ({ type: actions.RESOLVE_GET_SIGNED_FILE_DOWNLOAD, link, fileKey, linkType }),
    reject: () => ({ type: actions.REJECT_GET_SIGNED_FILE_DOWNLOAD, fileKey, error: { message: 'Sync failed' } }),
    failureEvent: events.EVENT_GET_SIGNED_FILE_DOWNLOAD_FAILED,
  });

/** For the file that the viewer shows. */
export const refreshSignedFileDownloadLink = (fileKey: string, linkType: FileLinkType = 'REGULAR') =>
  load({
    request: () => signedLink(fileKey, linkType),
    resolve: (link) => ({ type: 'CHAT::DO_REFRESH_FILE_LINK', link, fileKey, linkType }),
    failureEvent: events.EVENT_RETRY_GET_SIGNED_FILE_DOWNLOAD_FAILED,
  });

export const fileUploadList = (force = true) =>
  load({
    when: ({ photo }) => !photo.loading && (force || isDue(photo.lastLoadTime)),
    promise: { type: actions.PROMISE_GET_FILE_UPLOAD_LIST },
    request: () => fileOps().fileUploadList({ count: 500, page: 1 }),
    resolve: (page) => ({ type: actions.RESOLVE_GET_FILE_UPLOAD_LIST, ...page }),
    reject: (error) => ({ type: actions.REJECT_GET_FILE_UPLOAD_LIST, error }),
    failureEvent: events.EVENT_GET_FILE_UPLOAD_LIST_FAILED,
  });

/** Notes where the phone keeps its copy of a file; without a path, that the copy is gone. */
export const saveFileKeyAndPath = (params: { fileKey: string; linkType?: 'link'; path?: string }): PlainAction => ({
  type: actions.SAVE_FILE_KEY_AND_LOCAL_PATH,
  params,
});
