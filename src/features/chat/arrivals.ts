import type { ChatPayload } from '#/api/records/chatRecords';
import { fileNameOf } from '#/platform/filePaths';
import type { PlainAction, Thunk } from '#/store/store';
import { type ChatMessage, isOnlineClassMessage, messageOf, newestFirst } from './messages';
import { getClassEnrollSession, getClassSessionList } from './onlineClassSlice';
import { getSignedFileDownload } from './photoLinks';
import type { PreSharedFile } from './state';

const pathOf = (file: PreSharedFile) => (typeof file === 'string' ? file : file.filePath);

/** Forms the messages. One that confirms a file on its way to the chat takes that file's place and keeps its path. */
export function withoutConfirmedFiles(files: PreSharedFile[], items: { entry: ChatPayload; timetoken: string }[]) {
  let preShareFiles = files;
  const arrived = items.map(({ entry, timetoken }) => {
    const isItsFile = (file: PreSharedFile) =>
      typeof entry.fileKey === 'string' && fileNameOf(pathOf(file)) === fileNameOf(entry.fileKey);
    const confirmed = preShareFiles.filter(isItsFile).at(-1);
    if (confirmed) preShareFiles = preShareFiles.filter((file) => typeof file === 'string' || !isItsFile(file));
    return messageOf(entry, timetoken, confirmed && pathOf(confirmed));
  });
  return { arrived, preShareFiles };
}

/**
 * Files messages into a held list, which stays newest first and without repeats; the held copy wins. Only the part of
 * the list that they reach into is looked at, so a new message costs the same however many are held.
 */
export function withMessages(held: ChatMessage[], arrived: ChatMessage[]) {
  const oldest = [...arrived].sort(newestFirst).at(-1)?.timetoken;
  if (oldest === undefined) return { messages: held, added: [] };
  const firstOlder = held.findIndex(({ timetoken }) => timetoken < oldest);
  const reached = firstOlder < 0 ? held : held.slice(0, firstOlder);
  const known = new Set(reached.map(({ id }) => id));
  const added = arrived.filter(({ id }) => !known.has(id) && known.add(id));
  if (added.length === 0) return { messages: held, added };
  return { messages: [...reached, ...added].sort(newestFirst).concat(held.slice(reached.length)), added };
}

/** What new messages point to is loaded beside them. The files and classes of `except` are left to their bubbles. */
export function loadsFor(messages: ChatMessage[], except?: string) {
  const loads: (PlainAction | Thunk)[] = [];
  const subjects = new Set<string>();
  for (const message of messages) {
    const { type, foodLogId, fileKey, subjectId, publisher } = message;
    if (type === 'foodReview' && foodLogId) loads.push({ type: 'FOOD_DIARY::DO_LOAD_SINGLE', foodLogId });
    if (publisher === except) continue;
    if (fileKey) loads.push(getSignedFileDownload(fileKey));
    if (subjectId && isOnlineClassMessage(message)) subjects.add(subjectId);
  }
  return [...loads, ...[...subjects].flatMap((id) => [getClassSessionList(id), getClassEnrollSession(id)])];
}
