import { createSelector } from '#/store/createSelector';
import type { AppState } from '#/store/store';
import { type ChatMessage, hasBubble, millisecondsOf } from './messages';
import { heldMessages } from './state';

export type ShownMessage = ChatMessage & { thumbnailLink?: string; link?: string };

export interface PendingFile {
  filePath: string;
  tempId?: string;
  uploadFailed: boolean;
}

export const unreadCountSelector = ({ chat }: AppState) => chat.unreadCount[chat.userUUID ?? ''] ?? 0;

/** The held messages; those of a file that the patient uploaded, with its link. */
export const messagesWithFileUploadSelector = createSelector(
  [({ chat }) => heldMessages(chat), ({ photo }) => photo.entryMap],
  (messages, files): ShownMessage[] => {
    if (files.length === 0) return messages;
    const links = new Map(files.map(({ fileInfo }) => [fileInfo.fileKey, fileInfo.link]));
    return messages.map((message) => {
      const link = message.fileKey && links.get(message.fileKey);
      return link ? { ...message, thumbnailLink: link, link } : message;
    });
  },
);

/** The files on their way to the chat, newest first. */
export const messagePreShareFilesSelector = createSelector(
  [({ chat }) => chat.preShareFiles, ({ photo }) => photo.offlineEntryMap],
  (files, entries): PendingFile[] =>
    files
      .map((file) =>
        typeof file === 'string'
          ? { filePath: file, uploadFailed: true }
          : { ...file, uploadFailed: Boolean(entries[file.tempId]?.error?.message) },
      )
      .reverse(),
);

const sentMessages = createSelector([messagesWithFileUploadSelector], (messages) => messages.filter(hasBubble));

/** What the chat shows, newest first: the messages that wait, then those of the server. */
export const conversationSelector = createSelector(
  [sentMessages, ({ chat }) => chat.offlineMessageRequests, ({ chat }) => chat.userUUID],
  (sent, requests, userUUID): ShownMessage[] => {
    if (requests.length === 0) return sent;
    const queued = requests
      .map(({ id, timetoken, message: { userRole, pn_apns, pn_gcm, ...fields } }): ShownMessage => {
        return { ...fields, id, timetoken, publisher: fields.publisher || (userUUID ?? ''), uri: '' };
      })
      .reverse();
    // The server's copy may come before the answer to the sending.
    const isEchoed =
      sent.length > 0 &&
      queued[0].text === sent[0].text &&
      millisecondsOf(queued[0].timetoken) <= millisecondsOf(sent[0].timetoken);
    return queued.slice(isEchoed ? 1 : 0).concat(sent);
  },
);
