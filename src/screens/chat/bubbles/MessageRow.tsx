import { type ComponentType, memo } from 'react';
import { millisecondsOf } from '#/features/chat/messages';
import type { ShownMessage } from '#/features/chat/selectors';
import { dayjs } from '#/i18n/dates';
import { useAppState } from '#/store/useStore';
import type { BubbleProps } from './BubbleFrame';
import * as containers from './containers';

type Row = ComponentType<BubbleProps & { itemIndex: number }>;

const CONTAINERS = new Map<string, Row>([
  ['foodReview', containers.ChatFoodReviewMessageContainer],
  ['commentFoodLog', containers.ChatCommentFoodLogMessageContainer],
  ['symptomLog', containers.ChatSymptomLogMessageContainer],
  ['measurement', containers.ChatSharedSingleDataMessageContainer],
  ['measurements', containers.ChatSharedRangeDataMessageContainer],
  ['fileUpload', containers.ChatSharedFileMessageContainer],
  ['MSR', containers.ChatMsrMessageContainer],
]);

const PAUSE = 3 * 60_000;

interface MessageRowProps {
  message: ShownMessage;
  /** Of the message before it; the oldest has none. */
  olderTimetoken?: string;
  /** Its place in the list, for a file: the viewer returns there. */
  itemIndex: number;
}

/** A message in the bubble of its kind, which opens what the message points to. */
export const MessageRow = memo(function MessageRow({ message, olderTimetoken, itemIndex }: MessageRowProps) {
  const isOwnMessage = useAppState(({ chat }) => chat.userUUID === message.publisher);
  const msTime = millisecondsOf(message.timetoken);
  const before = olderTimetoken ? millisecondsOf(olderTimetoken) : 0;
  const props: BubbleProps = {
    message,
    msTime,
    isOwnMessage,
    isOverThreeMinutes: msTime - before >= PAUSE,
    dateDelimeter: !dayjs(msTime).isSame(before, 'day'),
  };

  const Container: Row = CONTAINERS.get(message.type ?? '') ?? containers.ChatTextMessageContainer;
  return <Container {...props} itemIndex={itemIndex} />;
});
