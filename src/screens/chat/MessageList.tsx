import { useEffect, useEffectEvent, useRef } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { hasCareTeam } from '#/auth/careStatus';
import { PillButton } from '#/components/buttons/PillButton';
import { useTrailingEdge } from '#/components/buttons/useTrailingEdge';
import { useIsSeen } from '#/components/dialogs/useIsSeen';
import { EmptyState } from '#/components/layout/EmptyState';
import { Spinner } from '#/components/loading/Spinner';
import { loadMore } from '#/features/chat/history';
import { conversationSelector, messagePreShareFilesSelector, type ShownMessage } from '#/features/chat/selectors';
import { t } from '#/i18n/translator';
import { isAndroid } from '#/platform/os';
import { announce } from '#/platform/screenReader';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { textOf } from './bubbles/BubbleFrame';
import { ChatPreSharedFileMessageContainer } from './bubbles/containers';
import { MessageRow } from './bubbles/MessageRow';
import { useOlderPages } from './hooks';

/** From here on older messages come only when the patient asks for them. */
const MOST_UNASKED = 200;
const FIRST_DRAWN = 12;

export interface ScrollBack {
  /** The index of the message whose file the patient has just looked at. */
  scrollBackTo?: number | null;
  onScrolledBack(): void;
}

function PendingFiles() {
  const files = useAppState(messagePreShareFilesSelector);
  return [...files]
    .reverse()
    .map(({ filePath, tempId, uploadFailed }) => (
      <ChatPreSharedFileMessageContainer key={tempId ?? filePath} uploadFailed={uploadFailed} />
    ));
}

function OlderMessages({ onRequest }: { onRequest: boolean }) {
  const dispatch = useAppDispatch();
  const loadingMore = useAppState(({ chat }) => chat.loadingMore);
  const hasMore = useAppState(({ chat }) => chat.hasMore);
  if (loadingMore) return <Spinner style={styles.spinner} />;
  if (!hasMore || !onRequest) return null;
  return <PillButton look="text" label={t('Show earlier messages')} onPress={() => dispatch(loadMore())} />;
}

/** Has a phone say once what the care team writes while the patient is here. To a browser the list is a log. */
function useArrivals(newest: ShownMessage | undefined) {
  const userUUID = useAppState(({ chat }) => chat.userUUID);
  const isSeen = useIsSeen();
  const last = useRef(newest?.id);
  const hear = useEffectEvent((id: string | undefined) => {
    const isNew = last.current !== undefined && last.current !== id;
    last.current = id;
    if (isNew && newest && newest.publisher !== userUUID) announce(textOf(newest));
  });
  useEffect(() => {
    if (isSeen) hear(newest?.id);
  }, [isSeen, newest?.id]);
}

const keyOf = ({ id }: ShownMessage) => id;

/** Grows upward from the newest message; files that are still on their way stand under it. */
export function MessageList({ scrollBackTo, onScrolledBack }: ScrollBack) {
  const messages = useAppState(conversationSelector);
  const hasTeam = useAppState(hasCareTeam);
  const list = useRef<FlatList<ShownMessage>>(null);
  useArrivals(messages[0]);
  const onEndReached = useOlderPages(messages.length < MOST_UNASKED);
  const onceLaidOut = useTrailingEdge(100);

  // What the patient has just sent comes into view, wherever they were reading.
  const lastQueued = useAppState(({ chat }) => chat.offlineMessageRequests.at(-1)?.id);
  useEffect(() => {
    if (lastQueued) list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [lastQueued]);

  if (messages.length === 0) {
    const words = hasTeam
      ? { text: t('Send a message to your care team to start the conversation') }
      : { title: t('No Access to Chat'), text: t('Device Support Contact') };
    return <EmptyState picture="icon_Chat_Frame_Blue" {...words} style={styles.empty} />;
  }

  // The rows up to the wanted one are drawn at first; their places are known a moment after the list's.
  const scrollBack = () => {
    if (!scrollBackTo) return;
    onceLaidOut(() => {
      try {
        const viewOffset = isAndroid() ? -50 : -100;
        list.current?.scrollToIndex({ index: scrollBackTo, animated: false, viewPosition: 0.5, viewOffset });
      } catch (error) {
        console.log('ChatConversation renderMessages SectionList error:', error);
      }
      onScrolledBack();
    });
  };

  return (
    <FlatList
      ref={list}
      inverted
      role="log"
      aria-label={t('Messages')}
      data={messages}
      keyExtractor={keyOf}
      renderItem={({ item, index }) => (
        <MessageRow
          message={item}
          olderTimetoken={messages[index + 1]?.timetoken}
          itemIndex={item.fileKey ? index : 0}
        />
      )}
      ListHeaderComponent={PendingFiles}
      ListFooterComponent={<OlderMessages onRequest={messages.length >= MOST_UNASKED} />}
      initialNumToRender={FIRST_DRAWN + (scrollBackTo ?? 0)}
      onEndReached={onEndReached}
      onEndReachedThreshold={0.5}
      onLayout={scrollBack}
      onContentSizeChange={scrollBack}
      onScrollToIndexFailed={(failure) => console.log('scroll back', failure)}
      removeClippedSubviews={isAndroid()}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      style={styles.list}
      contentContainerStyle={styles.content}
    />
  );
}

const styles = StyleSheet.create({
  // Never pushes the line that is written under a keyboard.
  empty: { flexShrink: 1, overflow: 'hidden', paddingVertical: 0 },
  list: { flex: 1 },
  content: { paddingHorizontal: 15, paddingVertical: 8 },
  spinner: { padding: 12 },
});
