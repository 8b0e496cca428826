import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '../icons/Icon';
import { TouchableOpacity } from '../Text';

interface TapRatingProps {
  defaultRating?: number;
  size?: number;
  /** Of the chosen stars. */
  color?: string;
  /** Around each star. */
  padding?: number;
  onFinishRating?: (count: number) => void;
}

const STARS = [1, 2, 3, 4, 5];

export function TapRating({
  defaultRating = 0,
  size = 40,
  color = '#F1C40F',
  padding = 3,
  onFinishRating,
}: TapRatingProps) {
  const [rating, setRating] = useState(defaultRating);
  const choose = (count: number) => {
    setRating(count);
    onFinishRating?.(count);
  };
  return (
    <View role="radiogroup" style={styles.row}>
      {STARS.map((star) => (
        <TouchableOpacity
          key={star}
          role="radio"
          aria-label={`${star} / ${STARS.length}`}
          aria-checked={star === rating}
          style={{ padding }}
          onPress={() => choose(star)}
        >
          <Icon name="star" size={size} color={star <= rating ? color : '#D8D8D8'} />
        </TouchableOpacity>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center' },
});
