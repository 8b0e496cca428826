// What each kind of bubble needs of other slices, and what a tap on it opens.
import { useEffect, useEffectEvent } from 'react';
import { careTeamSelector } from '#/features/carePlan/carePlanSlice';
import * as targets from '#/features/chat/messageTargets';
import { getSignedFileDownload } from '#/features/chat/photoLinks';
import { loadSingle } from '#/features/food/foodDiarySlice';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { type BubbleProps, textOf } from './BubbleFrame';
import { ChatMsrMessage } from './ChatMsrMessage';
import { ChatTextMessage } from './ChatTextMessage';
import { ChatSharedRangeDataMessage, ChatSharedSingleDataMessage, ChatSymptomLogMessage } from './dataBubbles';
import { ChatPreSharedFileMessage, ChatSharedFileMessage } from './fileBubbles';
import { ChatCommentFoodLogMessage, ChatFoodReviewMessage } from './mealBubbles';

export function ChatTextMessageContainer(props: BubbleProps) {
  const dispatch = useAppDispatch();
  const BGUnit = useAppState(({ unitSelection }) => unitSelection.glucose_before_meal);
  return (
    <ChatTextMessage {...props} BGUnit={BGUnit} openEducationDetail={(asked) => dispatch(targets.openArticle(asked))} />
  );
}

export function ChatSharedRangeDataMessageContainer(props: BubbleProps) {
  const dispatch = useAppDispatch();
  return <ChatSharedRangeDataMessage {...props} onPress={() => dispatch(targets.openSharedRange(props.message))} />;
}

export function ChatSharedSingleDataMessageContainer(props: BubbleProps) {
  const dispatch = useAppDispatch();
  return <ChatSharedSingleDataMessage {...props} onPress={() => dispatch(targets.openSharedReading(props.message))} />;
}

export function ChatSymptomLogMessageContainer(props: BubbleProps) {
  const dispatch = useAppDispatch();
  return <ChatSymptomLogMessage {...props} onPress={() => dispatch(targets.openSymptomLog(textOf(props.message)))} />;
}

export function ChatMsrMessageContainer(props: BubbleProps) {
  const dispatch = useAppDispatch();
  const careTeamPhotos = useAppState(careTeamSelector);
  const open = () => dispatch(targets.openReport(props.message.msrId));
  return <ChatMsrMessage {...props} careTeamPhotos={careTeamPhotos} onPress={open} />;
}

function useMeal({ message }: BubbleProps) {
  const dispatch = useAppDispatch();
  const imageUrl = useAppState((state) => targets.mealPictureOf(state, message.foodLogId));
  return { imageUrl, onPress: () => dispatch(targets.openMeal(message)) };
}

export const ChatCommentFoodLogMessageContainer = (props: BubbleProps) => (
  <ChatCommentFoodLogMessage {...props} {...useMeal(props)} />
);

/** Loads the meal for its picture, when the diary doesn't hold it. */
export function ChatFoodReviewMessageContainer(props: BubbleProps) {
  const dispatch = useAppDispatch();
  const meal = useMeal(props);
  const { foodLogId } = props.message;
  const loadImage = () => {
    if (foodLogId) void dispatch(loadSingle(foodLogId));
  };
  const begin = useEffectEvent(() => meal.imageUrl ?? loadImage());
  useEffect(() => void begin(), []);
  return <ChatFoodReviewMessage {...props} {...meal} loadImage={loadImage} />;
}

/** `itemIndex` is the message's place in the list: the viewer returns there. */
export function ChatSharedFileMessageContainer({ itemIndex, ...props }: BubbleProps & { itemIndex: number }) {
  const dispatch = useAppDispatch();
  const fileKey = props.message.fileKey ?? '';
  const thumbnailLink = useAppState(({ photo }) => photo.entryMapFromWeb[fileKey]?.THUMBNAIL);
  const isConnected = useAppState(({ netInfo }) => netInfo.isConnected);
  return (
    <ChatSharedFileMessage
      {...props}
      thumbnailLink={thumbnailLink}
      canLoad={isConnected && fileKey !== ''}
      loadLink={() => void dispatch(getSignedFileDownload(fileKey, 'THUMBNAIL'))}
      onPress={(isPDF) => dispatch(targets.openSharedFile({ file: { fileKey }, time: props.msTime, isPDF }, itemIndex))}
    />
  );
}

export function ChatPreSharedFileMessageContainer({ uploadFailed }: { uploadFailed: boolean }) {
  const userFirstName = useAppState(({ userProfile }) => userProfile.firstName);
  const userLastName = useAppState(({ userProfile }) => userProfile.lastName);
  return <ChatPreSharedFileMessage {...{ uploadFailed, userFirstName, userLastName }} />;
}
