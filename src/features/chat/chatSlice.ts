import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

declare module '#/store/store' {
  interface ActionFields {
    /** A message of the patient's, to be sent as soon as it can be. */
    'CHAT::ADD_OFFLINE_MESSAGE': { id: string; payload: ChatPayload; channel: string };
  }
}

/** What a message says. Which fields it has depends on its kind. */
export interface ChatMessageFields {
  type?: string;
  text?: string;
  displayName?: string;
  role?: string;
  foodLogId?: string;
  duration?: string;
  dateFrom?: number;
  dateTo?: number;
  vitalName?: string;
  dataId?: string;
  measuredAt?: number;
  value?: number;
  unit?: string;
  severity?: string;
  mealType?: string;
  note?: string;
  systolic?: number;
  diastolic?: number;
  heart_rate?: number;
  arrhythmia?: boolean;
  oxygen_saturation?: number;
  perfusion_index?: number;
  temperature?: number;
  weight?: number;
  weight_change?: number;
  BMI?: string;
  fileKey?: string;
  subType?: string;
  systemMsgType?: string;
  title?: string;
  subjectId?: string;
  actionLabel?: string;
  actionRouteName?: string;
  updateApp?: boolean;
  msrId?: string;
  msrType?: string;
  template?: string;
  articleMetaData?: { name: string; thumbnailImageUrl: string; articleType: string };
  linkUrl?: string;
  bigPictureUrl?: string;
  articleType?: string;
}

export interface ChatMessage extends ChatMessageFields {
  /** The publisher, "-" and the timetoken. */
  id: string;
  publisher: string;
  /** 17 digits, in ten-thousandths of a millisecond: more than a number holds exactly. */
  timetoken: string;
  /** The phone's own copy of a shared file, or empty. */
  uri: string;
}

/** A message as it travels. */
export interface ChatPayload extends ChatMessageFields {
  publisher?: string;
  userRole?: string;
  /** Of a shared file: its entry in the upload queue. */
  tempId?: string;
  createdAt?: number;
  thumbnailLink?: string;
  /** Of a read marker: the system message that was read. */
  msgTimeToken?: string;
  /** Of a notice: whose conversation has changed. */
  patient?: string;
  pn_apns?: { aps: { alert: string }; pn_bundle_ids: string[] };
  pn_gcm?: { data: { message: string } };
}

export interface OfflineMessageRequest {
  id: string;
  payload: ChatPayload;
  channel: string;
  timetoken: string;
  /** The payload as the screens show it while it waits. */
  message: ChatPayload;
  error?: unknown;
  attempts?: number;
}

/** A shared file on its way to the chat; older versions stored its path alone. */
export type PreSharedFile = { filePath: string; tempId: string } | string;

export interface ViewedSharedFile {
  file: { fileKey: string; link?: string };
  isPDF: boolean;
  time: number;
  /** The phone's own copy of a PDF. */
  linkPath?: string;
}

export interface ChatState {
  /** Pages are merged into the held messages; otherwise the next one replaces them. */
  loadLatestMessage: boolean;
  initialized: boolean;
  initializing: boolean;
  initializationError: unknown;
  publishKey: string | null;
  subscribeKey: string | null;
  authKey: string | null;
  /** The patient's chat id. */
  userUUID: string | null;
  channels: (string | { uuid: string; teamId: string; description: string })[];
  chs_channels?: string[];
  chs_channel_group?: string;
  /** These five by channel. Messages are held newest first. */
  messages: Record<string, ChatMessage[]>;
  lastReadTimestamp: Record<string, string>;
  lastMarkerTimestamp: Record<string, string>;
  systemMsgReadMarkerTimestamp: Record<string, string[]>;
  unreadCount: Record<string, number>;
  loadingMore: boolean;
  loadMoreError: { message: string } | null;
  hasMore: boolean;
  loadingUpcoming: boolean;
  chatTextInputValue: string | null;
  showShareView: boolean;
  /** Messages that the back end hasn't taken yet, oldest first. */
  offlineMessageRequests: OfflineMessageRequest[];
  submittingMessage: boolean;
  submittingMessageId: string | null;
  preShareFiles: PreSharedFile[];
  viewSharedPhoto: ViewedSharedFile | null;
  displayTutorialAndroid: boolean;
  displayEnrollOnlineClass: boolean;
  enrollOnlineClassMessage: ChatMessage | null;
}

export const initialChatState: ChatState = {
  loadLatestMessage: false,
  initialized: false,
  initializing: false,
  initializationError: null,
  publishKey: null,
  subscribeKey: null,
  authKey: null,
  userUUID: null,
  channels: [],
  messages: {},
  lastReadTimestamp: {},
  lastMarkerTimestamp: {},
  systemMsgReadMarkerTimestamp: {},
  unreadCount: {},
  loadingMore: false,
  loadMoreError: null,
  hasMore: true,
  loadingUpcoming: false,
  chatTextInputValue: null,
  showShareView: false,
  offlineMessageRequests: [],
  submittingMessage: false,
  submittingMessageId: null,
  preShareFiles: [],
  viewSharedPhoto: null,
  displayTutorialAndroid: true,
  displayEnrollOnlineClass: false,
  enrollOnlineClassMessage: null,
};

export function initChat(_app: AppServices): Reducer<ChatState> {
  return (state = initialChatState, action) => {
    switch (action.type) {
      case 'CHAT::ADD_OFFLINE_MESSAGE': {
        const { id, payload, channel } = action;
        const request = { id, payload, channel, timetoken: `${Date.now()}0000`, message: payload };
        const isQueued = state.offlineMessageRequests.some((queued) => queued.id === id);
        return isQueued ? state : { ...state, offlineMessageRequests: [...state.offlineMessageRequests, request] };
      }
      default:
        return state;
    }
  };
}
