import type { ChatMessageFields, ChatPayload, ClassSession } from '#/api/records/chatRecords';

export interface ChatMessage extends ChatMessageFields {
  /** The publisher, "-" and the timetoken. */
  id: string;
  publisher: string;
  /** 17 digits, in ten-thousandths of a millisecond: more than a number holds exactly. Compared as texts. */
  timetoken: string;
  /** The phone's own copy of a shared file, or empty. */
  uri: string;
}

/** The notice of a class, with what is known of that class. */
export interface ClassMessage extends ChatMessage {
  picture: string | null;
  title: string;
  classSessions: ClassSession[];
  /** One of them is still to come. */
  isOpen: boolean;
  enrolled: ClassSession | null;
  /** The patient has opened it from the list of classes. */
  manual?: boolean;
}

/** Sorts after all that a server made in the same millisecond. */
export const timetokenOf = (milliseconds: number) => `${milliseconds}9999`;

export const searchTokenBelow = (timetoken: string) => String(BigInt(timetoken) - 1n);

export const tokenAfter = (timetoken: string) => String(BigInt(timetoken) + 1n);

export const millisecondsOf = (timetoken?: string) => (timetoken ? Number(timetoken.slice(0, -4)) : Date.now());

export const newestFirst = (one: { timetoken: string }, other: { timetoken: string }) =>
  one.timetoken === other.timetoken ? 0 : one.timetoken < other.timetoken ? 1 : -1;

/** What is held of a payload. */
export const MESSAGE_FIELDS = [
  'type',
  'text',
  'displayName',
  'role',
  'foodLogId',
  'duration',
  'dateFrom',
  'dateTo',
  'vitalName',
  'dataId',
  'measuredAt',
  'value',
  'unit',
  'severity',
  'mealType',
  'note',
  'systolic',
  'diastolic',
  'heart_rate',
  'arrhythmia',
  'oxygen_saturation',
  'perfusion_index',
  'temperature',
  'weight',
  'weight_change',
  'BMI',
  'fileKey',
  'subType',
  'systemMsgType',
  'title',
  'subjectId',
  'actionLabel',
  'actionRouteName',
  'updateApp',
  'msrId',
  'msrType',
  'template',
  'articleMetaData',
  'linkUrl',
  'bigPictureUrl',
  'articleType',
] as const satisfies (keyof ChatMessageFields)[];

export function messageOf(payload: ChatPayload, timetoken: string, uri = ''): ChatMessage {
  const { publisher = '' } = payload;
  // Some senders write null for what a message doesn't have.
  const fields = MESSAGE_FIELDS.filter((field) => payload[field] != null).map((field) => [field, payload[field]]);
  return { ...Object.fromEntries(fields), id: `${publisher}-${timetoken}`, publisher, timetoken, uri };
}

type Classified = Pick<ChatMessageFields, 'subType' | 'systemMsgType'> | null | undefined;

export const isSystemMessage = (message: Classified) =>
  message?.subType === 'systemMsg' || message?.subType === 'ONLINE_CLASS' || message?.subType === 'GENERAL_MESSAGE';

const systemKindOf = (message: Classified) =>
  message?.subType === 'systemMsg' ? message.systemMsgType : message?.subType;

export const isOnlineClassMessage = (message: Classified) => systemKindOf(message) === 'ONLINE_CLASS';

export const isGeneralMessage = (message: Classified) =>
  systemKindOf(message) === 'GENERAL_MESSAGE' ||
  (message?.subType === 'systemMsg' && message.systemMsgType === 'NEWS_ARTICLE');

/** Class notices and announcements have places of their own. */
export const hasBubble = (message: ChatMessageFields) =>
  message.subType === undefined || !(isOnlineClassMessage(message) || isGeneralMessage(message));

export const isMarker = ({ type }: ChatPayload) => type === 'ACK';

/** It says that one announcement or class notice was dealt with, not how far the conversation was read. */
export const isSystemMarker = (entry: ChatPayload) => isMarker(entry) && entry.subType === 'systemMsg';

/** How many messages the care team has written since the marker. The newest come first. */
export function unreadIn(messages: ChatMessage[], patient: string, marker = '') {
  let count = 0;
  for (const message of messages) {
    if (message.timetoken < marker) break;
    if (message.publisher !== patient && !isSystemMessage(message)) count += 1;
  }
  return count;
}

/** It still waits in the queue. */
export const isPending = ({ id }: Pick<ChatMessage, 'id'>) => id.startsWith('temp-');

/** How the chat's stores keep and report an error. */
export const failureOf = (error: unknown) => ({ message: error instanceof Error ? error.message : String(error) });
