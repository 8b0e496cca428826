import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

export interface ClassSession {
  sessionId: string;
  subjectId: string;
  startTime: string;
  expireTime: number;
}

export interface OnlineClass {
  title?: string;
  sessions?: ClassSession[];
  /** The session in which the patient is enrolled. */
  enrolled?: ClassSession | null;
}

export interface OnlineClassState {
  /** By subject. */
  classMap: Record<string, OnlineClass>;
  handledMessagesId: string[];
  submittingClassSession: boolean;
  keepOnlineClassMessageModal: boolean;
  /** Whether the patient wants class notices; unset until told. */
  receive?: boolean;
}

export const initialOnlineClassState: OnlineClassState = {
  classMap: {},
  handledMessagesId: [],
  submittingClassSession: false,
  keepOnlineClassMessageModal: false,
};

export function initOnlineClass(_app: AppServices): Reducer<OnlineClassState> {
  return (state = initialOnlineClassState) => state;
}
