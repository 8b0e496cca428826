import { StyleSheet, View } from 'react-native';
import { CacheImage } from '#/components/CacheImage';
import { Hyperlink } from '#/components/Hyperlink';
import { Illustration } from '#/components/illustrations/Illustration';
import { Carousel } from '#/components/media/Carousel';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import type { RewardItem } from '#/features/rewards/rewardItems';
import { t } from '#/i18n/translator';
import { isAndroid } from '#/platform/os';

const HEIGHT = 218;

/** A reward that names no pictures has a placeholder; one whose pictures are null has no place for any. */
export function ProductPictures({ images, title }: { images?: string[] | null; title?: string }) {
  if (images === null) return null;
  return (
    <Carousel label={title} loop={!isAndroid()} sideOpacity={0.5} dots={{ size: 6, color: '#535353' }}>
      {images?.map((uri) => <CacheImage key={uri} source={{ uri }} resizeMode="contain" style={styles.slide} />) ?? (
        <View style={[styles.slide, styles.placeholder]}>
          <Illustration name="reward_discount.png" width={120} height={120} />
        </View>
      )}
    </Carousel>
  );
}

export function ProductWords({ title, subTitle }: Partial<Pick<RewardItem, 'title' | 'subTitle'>>) {
  const { f18, f20 } = useFontStyle();
  return (
    <>
      <Text role="heading" style={[styles.title, f20]}>
        {t(title ?? '')}
      </Text>
      <Hyperlink linkDefault linkStyle={styles.link}>
        <Text style={[styles.text, f18]}>{t(subTitle ?? '')}</Text>
      </Hyperlink>
    </>
  );
}

export const productStyles = StyleSheet.create({
  page: { backgroundColor: 'white' },
  body: { flex: 1 },
  words: { gap: 12, padding: 20 },
  quiet: { color: Colors.secondaryText },
});

const styles = StyleSheet.create({
  slide: { width: '100%', height: HEIGHT },
  placeholder: { alignItems: 'center', justifyContent: 'center' },
  title: { color: Colors.text, fontWeight: 'bold' },
  text: { color: Colors.bodyText },
  link: { color: Colors.mainText, textDecorationLine: 'underline' },
});
