import { StyleSheet, View } from 'react-native';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { useTrailingEdge } from '#/components/buttons/useTrailingEdge';
import { CacheImage } from '#/components/CacheImage';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { t } from '#/i18n/translator';
import { MessageFrame, textOf, useWords } from './BubbleFrame';
import { ChatShareDataRangeView, type Opening, SHARED } from './dataBubbles';

const RELOAD_GAP = 5500;

const MealPicture = ({ imageUrl, onError }: { imageUrl: string | null; onError?(): void }) => (
  <View style={styles.picture}>
    {imageUrl ? (
      <CacheImage source={{ uri: imageUrl }} resizeMode="contain" onError={onError} style={styles.picture} />
    ) : (
      <Icon name="food" size={34} color={Colors.mainColor} />
    )}
  </View>
);

type MealProps = Opening & { imageUrl: string | null };

/** The care team's word on a meal. A picture whose link has expired has the meal loaded again. */
export function ChatFoodReviewMessage({ onPress, imageUrl, loadImage, ...props }: MealProps & { loadImage(): void }) {
  const { message, isOwnMessage } = props;
  const words = useWords(isOwnMessage);
  const isCramped = useIsCramped();
  const isFirstFailure = useLeadingEdge(RELOAD_GAP);
  const afterFailures = useTrailingEdge(RELOAD_GAP);

  return (
    <MessageFrame of={props} onPress={onPress}>
      <View style={isCramped ? styles.column : styles.row}>
        <MealPicture imageUrl={imageUrl} onError={() => (isFirstFailure() ? loadImage() : afterFailures(loadImage))} />
        <Text style={words}>{t(textOf(message))}</Text>
      </View>
    </MessageFrame>
  );
}

/** The patient's question about a meal. */
export function ChatCommentFoodLogMessage({ onPress, imageUrl, ...props }: MealProps) {
  return (
    <MessageFrame of={props} {...SHARED} onPress={onPress}>
      <ChatShareDataRangeView
        image={<MealPicture imageUrl={imageUrl} />}
        descriptionType="Food Diary"
        text={t(textOf(props.message).replace(/(.)\.$/, '$1'))}
      />
    </MessageFrame>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  column: { gap: 10 },
  picture: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 50,
    height: 50,
    borderRadius: 8,
    backgroundColor: 'white',
  },
});
