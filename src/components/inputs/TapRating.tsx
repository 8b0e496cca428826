import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '../icons/Icon';
import { TouchableOpacity } from '../Text';

interface TapRatingProps {
  defaultRating?: number;
  size?: number;
  onFinishRating?: (count: number) => void;
}

const STARS = [1, 2, 3, 4, 5];

export function TapRating({ defaultRating = 0, size = 40, onFinishRating }: TapRatingProps) {
  const [rating, setRating] = useState(defaultRating);
  const choose = (count: number) => {
    setRating(count);
    onFinishRating?.(count);
  };
  return (
    <View style={styles.row}>
      {STARS.map((star) => (
        <TouchableOpacity
          key={star}
          role="button"
          aria-label={`${star} / ${STARS.length}`}
          aria-selected={star === rating}
          style={styles.star}
          onPress={() => choose(star)}
        >
          <Icon name="star" size={size} color={star <= rating ? '#F1C40F' : '#D8D8D8'} />
        </TouchableOpacity>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center' },
  star: { padding: 3 },
});
