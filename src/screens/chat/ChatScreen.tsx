import { useEffect, useEffectEvent } from 'react';
import { useIsWhole } from '#/components/layout/useIsWhole';
import { preventEarlyMounting } from '#/components/loading/preventEarlyMounting';
import { closeTutorial, toggleShareView } from '#/features/chat/chatSlice';
import { commentFoodLog, symptomLog } from '#/features/chat/outgoingMessages';
import { fileUploadList } from '#/features/chat/photoLinks';
import { preShareFile, submitNextQueuedFile } from '#/features/chat/photoSlice';
import { placeLastReadMarker } from '#/features/chat/readMarkers';
import { conversationSelector, unreadCountSelector } from '#/features/chat/selectors';
import { initialize } from '#/features/chat/transports';
import { clearAllRemoteNotifications } from '#/features/home/notificationsSlice';
import { fetchEmployeeAvatars, getPatientAssignees } from '#/features/settings/careTeam';
import { nextTurn } from '#/lib/nextTurn';
import { goBack } from '#/navigation/navService';
import type { ScreenProps } from '#/navigation/screenProps';
import type { Thunk } from '#/store/store';
import { useAppDispatch } from '#/store/useStore';
import { ChatConversation } from './ChatConversation';
import { useBackKey } from './hooks';

const connect = (): Thunk<void> => (dispatch, getState) => {
  if (!getState().chat.initialized) void dispatch(initialize());
};

const enter = (): Thunk<void> => (dispatch, getState) => {
  const { userUUID } = getState().chat;
  void dispatch(placeLastReadMarker());
  // A photo that was refused says "Please try again".
  void dispatch(submitNextQueuedFile());
  void dispatch(getPatientAssignees());
  const senders = new Set<string>();
  for (const { publisher } of conversationSelector(getState())) if (publisher !== userUUID) senders.add(publisher);
  if (senders.size > 0) void dispatch(fetchEmployeeAvatars([...senders]));
  nextTurn(() => dispatch(fileUploadList()));
  dispatch(clearAllRemoteNotifications());
};

const leave = (): Thunk<void> => (dispatch, getState) => {
  // A tapped notification may lead on at once, past a message that has come behind other apps.
  if (unreadCountSelector(getState()) === 0) void dispatch(placeLastReadMarker());
  nextTurn(() => dispatch(toggleShareView(false)));
  dispatch(closeTutorial());
};

const isFilled = <T extends object>(request: T | null | undefined): request is T =>
  Object.keys(request ?? {}).length > 0;

function Chat({ navigation, route: { params = {} } }: ScreenProps<'Chat'>) {
  const dispatch = useAppDispatch();
  useBackKey(goBack);

  useEffect(() => {
    dispatch(connect());
    return () => dispatch(leave());
  }, [dispatch]);
  // The messages show before anything is asked or told about them.
  const isWhole = useIsWhole();
  useEffect(() => {
    if (isWhole) dispatch(enter());
  }, [dispatch, isWhole]);

  // The screen starts anew after every page that it opens: what it has acted on must be gone by then.
  const takeRequests = useEffectEvent(() => {
    const { fileUpload, commentFoodLog: meal, symptomLog: log } = params;
    if (isFilled(fileUpload)) nextTurn(() => dispatch(preShareFile(fileUpload)));
    if (isFilled(meal)) dispatch(commentFoodLog(meal));
    if (isFilled(log)) dispatch(symptomLog(log));
    navigation.setParams({ fileUpload: null, commentFoodLog: null, symptomLog: null });
  });
  const isAsked = Boolean(params.fileUpload || params.commentFoodLog || params.symptomLog);
  useEffect(() => {
    if (isAsked) takeRequests();
  }, [isAsked]);

  return (
    <ChatConversation
      scrollBackTo={params.lastOpenedItemIndex}
      onScrolledBack={() => navigation.setParams({ lastOpenedItemIndex: null })}
    />
  );
}

/** The patient's one conversation with the care team. */
export const ChatScreen = preventEarlyMounting()(Chat, 'Chat');
