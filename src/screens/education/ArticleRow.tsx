/*
 * Draws one article as a pressable row, text on the left and picture on the right, along with the
 * divider and the loading spinner that lists of such rows use. The row keeps no state: the card
 * supplies what is shown, and a press goes to the caller's onPress, so tracking and navigation
 * stay with the page that owns the list.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { CacheImage } from '#/components/CacheImage';
import { Icon } from '#/components/icons/Icon';
import { Spinner } from '#/components/loading/Spinner';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import type { ArticleCard } from '#/features/education/educationSelectors';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';

/** Below this width the whole picture would leave the title two words a line. */
const NARROW = 360;

export function ArticleRow({ card, onPress }: { card: ArticleCard; onPress: () => void }) {
  const { f14, f16 } = useFontStyle();
  // The comparison is strict: a window 359 wide gets the 120 wide picture, one of 360 keeps 150.
  // The hook renders again when the window changes size, so turning the device can switch between
  // them.
  const isNarrow = useWindowDimensions().width < NARROW;
  return (
    <TouchableOpacity role="button" once onPress={onPress} style={styles.row}>
      <View style={styles.texts}>
        <Text style={[styles.title, f16]}>{card.title}</Text>
        {card.hasVideo && (
          <View style={styles.badge}>
            <Icon name="play-circle" size={16} color={Colors.mainText} />
            <Text style={[styles.video, f14]}>{t('With Video')}</Text>
          </View>
        )}
        <Text style={[styles.date, f14]}>{dayjs(card.publishDate).format('ll')}</Text>
      </View>
      <CacheImage
        source={{ uri: card.bigPictureUrl }}
        resizeMode="cover"
        style={[styles.picture, isNarrow && styles.narrowPicture]}
      />
    </TouchableOpacity>
  );
}

export const RowLine = () => <View style={styles.line} />;

/** Floats over a list while its next page loads. */
export const NextPageSpinner = () => <Spinner size="large" style={styles.spinner} />;

/**
 * narrowPicture overrides only the width, so the height stays 100. The spinner ignores touches,
 * which lets the list under it still be scrolled and pressed.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12, padding: 16, backgroundColor: 'white' },
  texts: { flex: 1, alignItems: 'flex-start', justifyContent: 'space-between', gap: 4 },
  title: { color: Colors.text, fontWeight: 'bold' },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    borderRadius: 100,
    backgroundColor: Colors.tint,
  },
  video: { flexShrink: 1, color: Colors.mainText },
  date: { color: Colors.secondaryText },
  picture: { width: 150, height: 100, borderRadius: 8, backgroundColor: Colors.background },
  narrowPicture: { width: 120 },
  line: { height: 1, marginHorizontal: 16, backgroundColor: Colors.divider },
  spinner: { position: 'absolute', alignSelf: 'center', bottom: 30, pointerEvents: 'none' },
});
