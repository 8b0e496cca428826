import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { BrandedImage } from '#/components/illustrations/BrandedImage';
import { TapRating } from '#/components/inputs/TapRating';
import { useInput } from '#/components/inputs/useInput';
import { TextInput } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { promptAppRating, promptFeedback, rejectAppRating, uploadFeedback } from '#/features/home/appRatingSlice';
import { clinicLogoSelector } from '#/features/home/popupConditions';
import { t } from '#/i18n/translator';
import { isAndroid } from '#/platform/os';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { useChangeHomeState, useHomeState } from '../homeState';

const BEST = 5;

/** Five stars lead to the store; with fewer the patient is asked what to improve. */
export function AppRatingComponent() {
  const dispatch = useAppDispatch();
  const asksForWords = useAppState((state) => state.appRating.isRejectOpenAppStore);
  const picture = <BrandedImage logo={useAppState(clinicLogoSelector)} />;
  const [stars, setStars] = useState(0);
  const { height } = useWindowDimensions();
  const { f18 } = useFontStyle();
  const change = useChangeHomeState();
  const { rating, feedback, queued } = useHomeState().review;
  // The home page's state comes one drawing later, and a phone's field would meanwhile take the letter back.
  const [words, setWords, latest] = useInput(feedback);
  const cancel = { label: t('Cancel'), onPress: () => dispatch(rejectAppRating()) };

  const submitStars = () => {
    track(events.CLICK_SUBMIT_OPTION_ON_APP_RATING_DIALOG);
    track(events.TIME_EVENT_ON_APP_RATING_DIALOG);
    change({ review: { rating: stars, feedback: '', queued: false } });
    dispatch(stars < BEST ? promptFeedback() : promptAppRating());
  };
  const submitWords = () => {
    track(events.TIME_EVENT_ON_APP_FEEDBACK_DIALOG);
    // Off line the dialog stays until the words have gone out: they mustn't be queued a second time.
    change({ review: { rating, feedback: latest(), queued: true } });
    dispatch(uploadFeedback({ rating, feedback: latest() }));
  };

  if (!asksForWords) {
    return (
      <PopupCard
        key="stars"
        picture={picture}
        title={t('Enjoying Halvora?')}
        text={t(isAndroid() ? 'Tap a star to rate it on the Play Store' : 'Tap a star to rate it on the App Store')}
        buttons={[{ label: t('Submit'), disabled: stars === 0, onPress: submitStars }, cancel]}
      >
        <View style={styles.stars}>
          <TapRating size={34} onFinishRating={setStars} />
        </View>
      </PopupCard>
    );
  }
  return (
    <PopupCard
      picture={picture}
      title={t('Thanks for your feedback')}
      text={t('Please tell us how we can improve')}
      buttons={[{ label: t('Submit'), busy: queued, onPress: submitWords }, cancel]}
      style={styles.card}
    >
      <TextInput
        aria-label={t('Please tell us how we can improve')}
        multiline
        autoCapitalize="sentences"
        maxLength={300}
        editable={!queued}
        value={words}
        onChangeText={(typed) => {
          setWords(typed);
          change({ review: { rating, feedback: typed, queued } });
        }}
        style={[styles.words, f18, { height: Math.min(135, height / 6) }]}
      />
    </PopupCard>
  );
}

const styles = StyleSheet.create({
  card: { flexShrink: 1 },
  stars: {
    alignSelf: 'stretch',
    paddingVertical: 6,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: Colors.divider,
  },
  words: {
    alignSelf: 'stretch',
    padding: 10,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Colors.secondaryText,
    color: Colors.text,
    textAlignVertical: 'top',
  },
});
