import { type ReactNode, useLayoutEffect } from 'react';
import { RefreshControl, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { tracked } from '#/analytics/client';
import { CLICK_CONTACT_US_ON_FOOD_ENTRY_PAGE } from '#/analytics/events';
import { parseTime } from '#/api/parsers/parseTime';
import type { FoodComment } from '#/api/records/logRecords';
import { PillButton } from '#/components/buttons/PillButton';
import { RefreshButton } from '#/components/buttons/RefreshButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { useTrailingEdge } from '#/components/buttons/useTrailingEdge';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { loadSingle, uploadAndSubmitEntry } from '#/features/food/foodDiarySlice';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { goOnInChat } from '#/navigation/readingPages';
import type { ScreenProps } from '#/navigation/screenProps';
import { AskCareTeamButton } from '#/screens/readings/AskCareTeamButton';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { MealPicture, MealState, mealName } from './mealParts';

const PICTURE_PAUSE = 5500;

function Section({ title, extra, children }: { title: string; extra?: ReactNode; children: ReactNode }) {
  const { f16 } = useFontStyle();
  return (
    <View>
      <View style={styles.head}>
        <Text role="heading" style={[styles.headText, f16]}>
          {title}
        </Text>
        {extra}
      </View>
      <View style={styles.card}>{children}</View>
    </View>
  );
}

function Comment({ text, commentedBy, commentedAt }: FoodComment) {
  const { f14, f16 } = useFontStyle();
  return (
    <View style={styles.comment}>
      <Text style={[styles.strong, f16]}>{commentedBy?.profile?.fullName}</Text>
      <Text style={[styles.text, f16]}>{text}</Text>
      <Text style={[styles.secondary, f14]}>{dayjs(parseTime(commentedAt)).format('lll')}</Text>
    </View>
  );
}

function Detail({ label, value }: { label: string; value: string }) {
  const { f16 } = useFontStyle();
  const isCramped = useIsCramped();
  return (
    <View style={!isCramped && styles.detail}>
      <Text style={[styles.strong, f16]}>{t(label)}</Text>
      <Text style={[styles.text, !isCramped && styles.value, f16]}>{value}</Text>
    </View>
  );
}

/** One meal with its review, or how far its upload has come. */
export function ViewFoodEntryPage({ navigation, route }: ScreenProps<'ViewFoodEntry'>) {
  const dispatch = useAppDispatch();
  const { f16 } = useFontStyle();
  const { width, height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const form = useAppState((state) => state.foodEntryForm);
  const { id, tempId, note, createdAt, error, loadError, rating, comments, images } = form;
  const loading = useAppState(({ foodDiary }) => Boolean(id && foodDiary.entryMap[id]?.loading));
  const isKnown = createdAt !== null;

  // A message may have opened it without the parameter, or over another meal's page.
  const reviewed = !isKnown || !id || Boolean(rating?.star);
  const told = route.params?.reviewed;
  useLayoutEffect(() => {
    if (told !== reviewed) navigation.setParams({ reviewed });
  }, [navigation, told, reviewed]);

  const reload = () => {
    if (id) void dispatch(loadSingle(id));
  };
  // The picture's address may have expired, and a reload brings a new one.
  const isFirstFailure = useLeadingEdge(PICTURE_PAUSE);
  const afterFailures = useTrailingEdge(PICTURE_PAUSE);
  const onPictureError = () => (isFirstFailure() ? reload() : afterFailures(reload));

  const askCareTeam = tracked(CLICK_CONTACT_US_ON_FOOD_ENTRY_PAGE, () => {
    goOnInChat(id ? { commentFoodLog: { foodLogId: id, thumbnailLink: images[0]?.thumbnailLink } } : undefined);
  });

  const side = Math.min(width, height);
  return (
    <ScrollView
      style={styles.page}
      contentContainerStyle={{ paddingBottom: 24 + bottom }}
      refreshControl={<RefreshControl refreshing={loading} enabled={!loading} onRefresh={reload} />}
    >
      {Boolean(loadError) && (
        <Text role="alert" style={[styles.banner, f16]}>
          {t('Failed to load food entry')}
        </Text>
      )}
      <MealPicture
        uri={images[0]?.link}
        onError={onPictureError}
        style={{ width: side, height: side, alignSelf: 'center' }}
      />
      {id ? (
        <Section title={t('Meal Review')} extra={<RefreshButton refreshing={loading} onRefresh={reload} />}>
          {isKnown && <MealState {...form} />}
          {Boolean(rating?.star) && comments?.map((comment, index) => <Comment key={index} {...comment} />)}
        </Section>
      ) : (
        <View style={styles.card}>
          <MealState {...form} />
          {error && tempId && (
            <PillButton
              label={t('Retry Submit')}
              color={Colors.secondaryText}
              onPress={() => dispatch(uploadAndSubmitEntry(tempId))}
            />
          )}
        </View>
      )}
      <View style={styles.ask}>
        <AskCareTeamButton onPress={askCareTeam} />
      </View>
      {isKnown && (
        <Section title={t('Meal Details')}>
          <Detail label="Time" value={dayjs(createdAt).format('lll')} />
          <Detail label="Meal" value={mealName(form.mealType)} />
          {note ? <Detail label="My Notes" value={note} /> : null}
        </Section>
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  banner: { padding: 10, color: Colors.bodyText, textAlign: 'center', backgroundColor: Colors.divider },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'flex-end' },
  headText: {
    flexGrow: 1,
    flexShrink: 1,
    paddingHorizontal: 20,
    paddingVertical: 10,
    color: Colors.secondaryText,
    fontWeight: 'bold',
  },
  card: { gap: 14, paddingHorizontal: 20, paddingVertical: 14, backgroundColor: 'white' },
  comment: { gap: 2, paddingTop: 12, borderTopWidth: 1, borderColor: Colors.divider },
  ask: { paddingTop: 16 },
  detail: { flexDirection: 'row', gap: 16 },
  strong: { color: Colors.title, fontWeight: 'bold' },
  text: { color: Colors.bodyText },
  secondary: { color: Colors.secondaryText },
  value: { flex: 1, textAlign: 'right' },
});
