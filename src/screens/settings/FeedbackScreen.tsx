import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { KeyboardSpacer } from '#/components/inputs/KeyboardSpacer';
import { TapRating } from '#/components/inputs/TapRating';
import { Text, TextInput } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsSqueezed } from '#/components/theme/useIsSqueezed';
import { uploadFeedback } from '#/features/home/appRatingSlice';
import { t } from '#/i18n/translator';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch } from '#/store/useStore';

/** Stars and a few words. "Submit" stands in the header, which sends them after it has closed the page. */
export function FeedbackScreen({ navigation }: ScreenProps<'Feedback'>) {
  const dispatch = useAppDispatch();
  const { f18 } = useFontStyle();
  const isSqueezed = useIsSqueezed();
  const feedback = useRef('');
  const maySend = useLeadingEdge(1000);

  useEffect(() => navigation.setParams({ disabled: true }), [navigation]);

  const rate = (rating: number) =>
    navigation.setParams({
      disabled: rating === 0,
      handleFeedback: () => {
        if (maySend()) dispatch(uploadFeedback({ rating, feedback: feedback.current }, false));
      },
    });

  return (
    <View style={styles.page}>
      <View style={styles.stars}>
        <TapRating size={25} padding={10} color={Colors.mainColor} onFinishRating={rate} />
        {!isSqueezed && <Text style={[styles.hint, f18]}>{t('Tap a star to rate')}</Text>}
      </View>
      <TextInput
        multiline
        autoFocus
        autoCapitalize="sentences"
        textAlignVertical="top"
        underlineColorAndroid="transparent"
        selectionColor={Colors.mainColor}
        placeholder={t('Please tell us how we can improve')}
        placeholderTextColor={Colors.secondaryText}
        onChangeText={(text) => {
          feedback.current = text;
        }}
        style={[styles.field, f18]}
      />
      <KeyboardSpacer />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  stars: { paddingVertical: 10, borderBottomWidth: 1, borderColor: Colors.background },
  hint: { paddingHorizontal: 20, color: Colors.bodyText, textAlign: 'center' },
  field: { flex: 1, minHeight: 30, margin: 10, color: Colors.text },
});
