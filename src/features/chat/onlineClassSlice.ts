import { track, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { enrollSession, getEnrollSession, getSessionList } from '#/api/classApi';
import { load } from '#/api/load';
import type { ClassSession } from '#/api/records/chatRecords';
import { type Outcome, write } from '#/api/write';
import type { AppServices } from '#/store/services';
import { createActions, type PlainAction, type Reducer, type Thunk } from '#/store/store';
import { failureOf } from './messages';
import { onlineClassUnhandledMessagesSelector } from './onlineClassSelectors';
import { placeSystemMsgReadMarker } from './readMarkers';

const actions = createActions(
  [
    'RESOLVE_LOAD_CLASS_SESSION',
    'RESOLVE_LOAD_CLASS_ENROLL_SESSION',
    'RESOLVE_SET_RECEIVE_CLASS',
    'PROMISE_SUBMIT_CLASS_SESSION',
    'RESOLVE_SUBMIT_CLASS_SESSION',
    'REJECT_SUBMIT_CLASS_SESSION',
    'CLOSE_ONLINE_CLASS_MODAL',
    'DO_HANDLE_MESSAGE',
  ],
  'ONLINE_CLASS',
);

declare module '#/store/store' {
  interface ActionFields {
    'ONLINE_CLASS::RESOLVE_LOAD_CLASS_SESSION': { sessions: ClassSession[]; subjectId: string; title: string };
    'ONLINE_CLASS::RESOLVE_LOAD_CLASS_ENROLL_SESSION': { session: ClassSession | null; subjectId: string };
    'ONLINE_CLASS::RESOLVE_SET_RECEIVE_CLASS': { receive: boolean };
    'ONLINE_CLASS::PROMISE_SUBMIT_CLASS_SESSION': { keepModal?: boolean };
    'ONLINE_CLASS::RESOLVE_SUBMIT_CLASS_SESSION': { session: ClassSession };
    'ONLINE_CLASS::REJECT_SUBMIT_CLASS_SESSION': { error?: unknown };
    'ONLINE_CLASS::CLOSE_ONLINE_CLASS_MODAL': {};
    'ONLINE_CLASS::DO_HANDLE_MESSAGE': { messageId: string };
  }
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

const initialOnlineClassState: OnlineClassState = {
  classMap: {},
  handledMessagesId: [],
  submittingClassSession: false,
  keepOnlineClassMessageModal: false,
};

let app: AppServices;

export function initOnlineClass(services: AppServices): Reducer<OnlineClassState> {
  app = services;
  return onlineClassReducer;
}

const withClass = (state: OnlineClassState, subjectId: string, changes: OnlineClass): OnlineClassState => ({
  ...state,
  classMap: { ...state.classMap, [subjectId]: { ...state.classMap[subjectId], ...changes } },
});

const onlineClassReducer: Reducer<OnlineClassState> = (state = initialOnlineClassState, action) => {
  switch (action.type) {
    case 'persist/REHYDRATE': {
      const stored = { ...initialOnlineClassState, ...action.payload.onlineClass };
      return { ...stored, submittingClassSession: false, keepOnlineClassMessageModal: false };
    }
    // An expired session ends this way too, and the patient's choice is kept nowhere else.
    case 'AUTH::PROMISE_LOGOUT':
      return { ...state, submittingClassSession: false, keepOnlineClassMessageModal: false };
    case 'APP::LOGOUT_RESET': {
      const classes = Object.entries(state.classMap).map(([id, { enrolled, ...subject }]) => [id, subject]);
      const { handledMessagesId } = state;
      return { ...initialOnlineClassState, classMap: Object.fromEntries(classes), handledMessagesId };
    }

    case actions.RESOLVE_LOAD_CLASS_SESSION:
      return withClass(state, action.subjectId, { title: action.title, sessions: action.sessions });
    case actions.RESOLVE_LOAD_CLASS_ENROLL_SESSION:
      return withClass(state, action.subjectId, { enrolled: action.session });
    case actions.RESOLVE_SET_RECEIVE_CLASS:
      if (!action.receive) action.asyncDispatch(markAllOnlineClassMessages());
      return { ...state, receive: action.receive };

    case actions.PROMISE_SUBMIT_CLASS_SESSION:
      return { ...state, submittingClassSession: true, keepOnlineClassMessageModal: Boolean(action.keepModal) };
    case actions.RESOLVE_SUBMIT_CLASS_SESSION: {
      const { session } = action;
      return { ...withClass(state, session.subjectId, { enrolled: session }), submittingClassSession: false };
    }
    case actions.REJECT_SUBMIT_CLASS_SESSION:
      return { ...state, submittingClassSession: false };
    case actions.CLOSE_ONLINE_CLASS_MODAL:
      return { ...state, keepOnlineClassMessageModal: false };
    case actions.DO_HANDLE_MESSAGE:
      if (state.handledMessagesId.includes(action.messageId)) return state;
      return { ...state, handledMessagesId: [...state.handledMessagesId, action.messageId] };
    default:
      return state;
  }
};

export const getClassSessionList = (subjectId: string) =>
  load({
    request: (state) => getSessionList(subjectId, state),
    resolve(subject) {
      trackWithProperties(events.EVENT_LOAD_ONLINE_CLASS_SUCCESS, { subjectId });
      return { type: actions.RESOLVE_LOAD_CLASS_SESSION, subjectId, ...subject };
    },
    failureEvent: events.EVENT_LOAD_ONLINE_CLASS_FAILED,
    failureProperties: (error) => ({ ...failureOf(error), subjectId }),
  });

export const getClassEnrollSession = (subjectId: string) =>
  load({
    topic: 'classes',
    request: (state) => getEnrollSession(subjectId, state),
    resolve(session) {
      trackWithProperties(events.EVENT_GET_ENROLL_SESSION_ONLINE_CLASS_SUCCESS, { subjectId });
      return { type: actions.RESOLVE_LOAD_CLASS_ENROLL_SESSION, subjectId, session };
    },
    failureEvent: events.EVENT_GET_ENROLL_SESSION_ONLINE_CLASS_FAILED,
    failureProperties: (error) => ({ ...failureOf(error), subjectId }),
  });

/** With `keepModal` the pop-up stays for its own last word. */
export const enrollClassSession =
  (session: ClassSession, keepModal?: boolean): Thunk<Promise<Outcome>> =>
  async (dispatch) => {
    const outcome = await dispatch(
      write<unknown>({
        topic: 'classes',
        when: ({ onlineClass }) => !onlineClass.submittingClassSession,
        promise: { type: actions.PROMISE_SUBMIT_CLASS_SESSION, keepModal },
        request: (state) => enrollSession(session.sessionId, state),
        async findSent(state) {
          const enrolled = await getEnrollSession(session.subjectId, state);
          return enrolled?.sessionId === session.sessionId ? enrolled : undefined;
        },
        resolve: () => ({ type: actions.RESOLVE_SUBMIT_CLASS_SESSION, session }),
        reject: (error) => ({ type: actions.REJECT_SUBMIT_CLASS_SESSION, error }),
        failureEvent: events.EVENT_ENROLL_ONLINE_CLASS_FAILED,
        failureProperties: failureOf,
      }),
    );
    if (outcome === 'taken') track(events.EVENT_ENROLL_ONLINE_CLASS_SUCCESS);
    if (!keepModal && outcome !== 'patientLeft') {
      dispatch({ type: 'CHAT::CLOSE_ENROLL_ONLINE_CLASS' });
      dispatch(cancelKeepOnlineClassMessageModal());
    }
    return outcome;
  };

/** The choice holds on this phone, whatever the back end says. It only hears of a no. */
export const setReceiveOnlineClassMessage =
  (receive: boolean): Thunk<Promise<void>> =>
  async (dispatch) => {
    dispatch({ type: actions.RESOLVE_SET_RECEIVE_CLASS, receive });
    if (receive) return;
    try {
      await app.api?.user.upsertUserPreferenceSendOnlineClassNotice(false);
      trackWithProperties(events.EVENT_SET_RECEIVE_CLASS_SUCCESS, { receive });
    } catch (message) {
      trackWithProperties(events.EVENT_SET_RECEIVE_CLASS_FAILED, { message, receive });
    }
  };

export const handleMessage = (messageId: string): PlainAction => ({ type: actions.DO_HANDLE_MESSAGE, messageId });

export const cancelKeepOnlineClassMessageModal = (): PlainAction => ({ type: actions.CLOSE_ONLINE_CLASS_MODAL });

/** The notice is read and dealt with: it won't pop up again. */
export const markClassMessage =
  ({ id, timetoken }: { id: string; timetoken: string }): Thunk<void> =>
  (dispatch) => {
    void dispatch(placeSystemMsgReadMarker(timetoken, true));
    dispatch(handleMessage(id));
  };

export const markAllOnlineClassMessages = (): Thunk<void> => (dispatch, getState) => {
  for (const message of onlineClassUnhandledMessagesSelector(getState())) dispatch(markClassMessage(message));
};
