import { StyleSheet, View } from 'react-native';
import { CacheImage } from '#/components/CacheImage';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { TapRating } from '#/components/inputs/TapRating';
import { useInput } from '#/components/inputs/useInput';
import { Text, TextInput } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import type { SurveyAnswers } from '#/features/rewards/redeemSlice';
import type { MicroClass } from '#/features/rewards/rewardItems';
import { t } from '#/i18n/translator';

type Speaker = MicroClass['speaker'];

export const nameAndRole = ({ name, role }: Speaker) => `${name ? `${name}, ` : ''}${role}`;

export function SpeakerPhoto({ speaker: { photo }, size }: { speaker: Speaker; size: number }) {
  const disc = { width: size, height: size };
  return <View style={[styles.photo, disc]}>{photo ? <CacheImage source={{ uri: photo }} style={disc} /> : null}</View>;
}

export function SpeakerCard({ speaker, onClose }: { speaker: Speaker; onClose(): void }) {
  const { f16 } = useFontStyle();
  return (
    <PopupCard title={t('About Host')} onClose={onClose}>
      <SpeakerPhoto speaker={speaker} size={80} />
      <Text style={[styles.name, f16]}>{nameAndRole(speaker)}</Text>
      <Text style={[styles.text, f16]}>{speaker.description}</Text>
    </PopupCard>
  );
}

const QUESTION = 'How do you like the video content?';

export function SurveyCard({ onAnswer }: { onAnswer(answers: SurveyAnswers): void }) {
  const [rating, setRating, latestRating] = useInput(0);
  const [comment, setComment, latestComment] = useInput('');
  const { f16 } = useFontStyle();
  const wishes = t('Comments about the video and health points reward system');
  const submit = () =>
    onAnswer({
      status: 'SUBMITTED',
      surveys: [{ question: QUESTION, rating: latestRating() }],
      comment: latestComment(),
    });
  return (
    <PopupCard
      title={t('Thanks for watching')}
      text={t('Please answer this short survey')}
      textStyle={f16}
      buttons={[
        { label: t('Submit'), disabled: rating < 1, onPress: submit },
        { label: t('Maybe next time'), onPress: () => onAnswer({ status: 'CLOSED' }) },
      ]}
    >
      <Text style={[styles.text, f16]}>{`1. ${t(QUESTION)}`}</Text>
      <TapRating size={34} onFinishRating={setRating} />
      <Text style={[styles.text, f16]}>{`2. ${wishes}`}</Text>
      <TextInput
        multiline
        numberOfLines={2}
        autoCapitalize="sentences"
        aria-label={wishes}
        placeholder={t('Tap to leave comments here')}
        placeholderTextColor={Colors.secondaryText}
        value={comment}
        onChangeText={setComment}
        style={[styles.text, styles.comment, f16, { minHeight: 2 * f16.lineHeight + 20 }]}
      />
    </PopupCard>
  );
}

const styles = StyleSheet.create({
  photo: { overflow: 'hidden', borderRadius: 100, backgroundColor: Colors.tint },
  name: { color: Colors.text, fontWeight: 'bold', textAlign: 'center' },
  text: { alignSelf: 'stretch', color: Colors.text },
  comment: { padding: 8, borderWidth: 1, borderRadius: 6, borderColor: Colors.faint, textAlignVertical: 'top' },
});
