import { type ImageStyle, type StyleProp, StyleSheet, View } from 'react-native';
import type { UploadJob } from '#/api/fileUpload';
import type { FoodDiaryEntry, FoodMeal } from '#/api/records/logRecords';
import { CacheImage } from '#/components/CacheImage';
import { FittedText } from '#/components/FittedText';
import { Icon } from '#/components/icons/Icon';

import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { t } from '#/i18n/translator';
import { useAppState } from '#/store/useStore';

export const MEALS: { value: FoodMeal; label: string; icon: string }[] = [
  { value: 'breakfast', label: 'Breakfast', icon: 'breakfast' },
  { value: 'lunch', label: 'Lunch', icon: 'lunch' },
  { value: 'dinner', label: 'Dinner', icon: 'dinner' },
  { value: 'snack', label: 'Snack', icon: 'snack-icon' },
];

export const mealName = (mealType = '') =>
  t(MEALS.find(({ value }) => value === mealType?.toLowerCase())?.label ?? 'Meal');

interface MealPictureProps {
  uri?: string | null;
  style: StyleProp<ImageStyle> & { height: number };
  resizeMode?: 'contain' | 'cover';
  onError?: () => void;
}

/** A plate shows in its place while there is no picture. */
export const MealPicture = ({ uri, style, resizeMode = 'cover', onError }: MealPictureProps) => (
  <View aria-hidden style={[styles.picture, style]}>
    <Icon name="food" size={style.height / 2} color={Colors.faint} />
    {uri ? <CacheImage source={{ uri }} resizeMode={resizeMode} onError={onError} style={styles.whole} /> : null}
  </View>
);

export function MealThumbnail({ images }: Pick<FoodDiaryEntry, 'images'>) {
  const side = useIsCramped() ? 56 : 80;
  return (
    <MealPicture
      uri={images?.[0]?.thumbnailLink}
      resizeMode="contain"
      style={{ width: side, height: side, borderRadius: 6 }}
    />
  );
}

function Status({ icon, color, text }: { icon: string; color: string; text: string }) {
  const { f14 } = useFontStyle();
  return (
    <View style={styles.status}>
      <Icon name={icon} size={18} color={color} />
      <FittedText numberOfLines={1} font={f14} style={styles.statusText}>
        {text}
      </FittedText>
    </View>
  );
}

const STARS = [1, 2, 3, 4, 5];

export function FoodReviewRating({ rating }: { rating?: number | null }) {
  const { f18 } = useFontStyle();
  if (!rating) return <Status icon="star" color="#B5B9BE" text={t('Review Pending')} />;
  return (
    <View accessible role="img" aria-label={t('{{count}} of 5 stars', { count: rating })} style={styles.stars}>
      {STARS.map((star) => (
        <Icon key={star} name="star" size={f18.fontSize} color={star <= rating ? '#F2C81A' : '#ddd'} />
      ))}
    </View>
  );
}

export function UploadStatusBadge({ status, progress = 0 }: Partial<Pick<UploadJob, 'status' | 'progress'>>) {
  const { icon, text } = {
    pending: { icon: 'cloud-upload', text: t('Upload pending') },
    uploading: { icon: 'cloud-upload', text: `${t('Uploading')} ${Math.ceil(progress)}%` },
    error: { icon: 'cloud-off', text: t('Upload failed') },
    success: { icon: 'cloud-check', text: t('Upload complete') },
  }[status ?? 'pending'];
  return <Status icon={icon} color={Colors.faint} text={text} />;
}

type MealStateProps = Pick<FoodDiaryEntry, 'rating' | 'error' | 'uploadJobId'> & { id?: string | null };

/** The care team's review of a meal that it has, else how far the meal has come. */
export function MealState({ id, rating, error, uploadJobId }: MealStateProps) {
  const job = useAppState(({ fileUpload }) => (uploadJobId ? fileUpload.uploadJobs[uploadJobId] : undefined));
  if (id) return <FoodReviewRating rating={rating?.star} />;
  if (error) return <Status icon="information" color={Colors.mainColor} text={t('Uploaded fail')} />;
  if (job && job.status !== 'success') return <UploadStatusBadge status={job.status} progress={job.progress} />;
  return <Status icon="cloud-sync" color={Colors.faint} text={t('Syncing')} />;
}

const styles = StyleSheet.create({
  picture: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden', backgroundColor: Colors.background },
  whole: { position: 'absolute', width: '100%', height: '100%' },

  status: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  statusText: { flex: 1, alignSelf: 'center', color: Colors.secondaryText },
  stars: { flexDirection: 'row', gap: 2 },
});
