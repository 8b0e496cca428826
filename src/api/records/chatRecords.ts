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

/** A message as it travels. */
export interface ChatPayload extends ChatMessageFields {
  publisher?: string;
  userRole?: string;
  /** The id under which it waited on the phone; of a shared file, that of its entry in the upload queue. */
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

export interface HistoryItem {
  /** A timetoken. */
  timestamp: string;
  payload: ChatPayload;
}

export interface ClassSession {
  sessionId: string;
  subjectId: string;
  startTime: string;
  expireTime: number;
}
