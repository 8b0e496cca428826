import { useEffect, useEffectEvent, useRef } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { Card } from '#/components/layout/Card';
import { preventEarlyMounting } from '#/components/loading/preventEarlyMounting';
import { Spinner } from '#/components/loading/Spinner';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { closeEnrollOnlineClass, enrollOnlineClass } from '#/features/chat/chatSlice';
import type { ClassMessage } from '#/features/chat/messages';
import { isUpcoming, onlineClassAllMessagesSelector } from '#/features/chat/onlineClassSelectors';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { isNonBlankString } from '#/lib/utilities';
import { goBack } from '#/navigation/navService';
import { isAndroid } from '#/platform/os';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { useBackKey, useOlderPages } from '../hooks';
import { OnlineClassPop } from './OnlineClassPop';

const MOST_ROWS = 100;

function OnlineClassItem({ message, onPress }: { message: ClassMessage; onPress(message: ClassMessage): void }) {
  const { f16, f18 } = useFontStyle();
  const { title, text, enrolled, subjectId, classSessions } = message;
  const headline = isNonBlankString(title) ? title : text;
  const open = () => {
    // A session that is over can't be chosen.
    onPress({ ...message, classSessions: classSessions.filter(isUpcoming), manual: true });
    const event = enrolled
      ? events.CLICK_CHANGE_TIME_ON_ONLINE_CLASS_LIST_PAGE
      : events.CLICK_SIGN_UP_NOW_ON_ONLINE_CLASS_LIST_PAGE;
    trackWithProperties(event, { subjectId });
  };
  return (
    <Card style={styles.item}>
      <Text style={[styles.strong, f18]}>{headline}</Text>
      {text && text !== headline ? <Text style={[styles.text, f16]}>{text}</Text> : null}
      {enrolled && <Text style={[styles.time, f16]}>{dayjs(enrolled.startTime).format('llll')}</Text>}
      {message.isOpen && (
        <PillButton
          label={t(enrolled ? 'Change time' : 'Sign up now')}
          look={enrolled ? 'outlined' : 'filled'}
          onPress={open}
          style={styles.button}
        />
      )}
    </Card>
  );
}

const Gap = () => <View style={styles.gap} />;

function OnlineClassList() {
  const dispatch = useAppDispatch();
  const { bottom } = useSafeAreaInsets();
  const { f20 } = useFontStyle();
  const notices = useAppState(onlineClassAllMessagesSelector);
  const isEnrolling = useAppState(({ chat }) => chat.displayEnrollOnlineClass);
  const chosen = useAppState(({ chat }) => chat.enrollOnlineClassMessage);
  const loadingMore = useAppState(({ chat }) => chat.loadingMore);
  // The newest notice speaks for its class.
  const rows = notices.filter((row, index) => notices.findIndex((each) => each.subjectId === row.subjectId) === index);
  const upcomingClasses = rows.filter(({ isOpen }) => isOpen);
  const previousClasses = rows.filter(({ isOpen }) => !isOpen);
  const askForOlder = useOlderPages(rows.length < MOST_ROWS);
  // Few pages bring a class. The list tells of its end once, though that may stay in view.
  const rowsAtEnd = useRef<number>(undefined);
  const onEndReached = () => {
    rowsAtEnd.current = rows.length;
    askForOlder();
  };
  const goOn = useEffectEvent(() => rowsAtEnd.current === rows.length && askForOlder());
  useEffect(() => {
    if (!loadingMore) goOn();
  }, [loadingMore]);
  useBackKey(goBack);
  useEffect(() => () => dispatch(closeEnrollOnlineClass()), [dispatch]);

  return (
    <View style={styles.page}>
      <SectionList
        sections={[
          { key: 'Upcoming sessions', data: upcomingClasses },
          { key: 'Previous sessions', data: previousClasses },
        ]}
        keyExtractor={({ id }) => id}
        renderSectionHeader={({ section }) => (
          <Text role="heading" style={[styles.strong, styles.section, f20]}>
            {t(section.key)}
          </Text>
        )}
        renderItem={({ item }) => (
          <OnlineClassItem message={item} onPress={(row) => dispatch(enrollOnlineClass(row))} />
        )}
        ItemSeparatorComponent={Gap}
        onEndReached={onEndReached}
        ListFooterComponent={loadingMore ? <Spinner style={styles.waiting} /> : null}
        stickySectionHeadersEnabled={false}
        removeClippedSubviews={isAndroid()}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, { paddingBottom: 20 + bottom }]}
      />
      <DimmedModal visible={isEnrolling}>{isEnrolling && chosen && <OnlineClassPop message={chosen} />}</DimmedModal>
    </View>
  );
}

/** The classes that the care team has announced. */
export const OnlineClassPage = preventEarlyMounting()(OnlineClassList, 'OnlineClass');

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { paddingHorizontal: 16 },
  section: { paddingTop: 20, paddingBottom: 10 },
  gap: { height: 12 },
  waiting: { padding: 12 },
  item: { gap: 4, marginHorizontal: 0, padding: 16 },
  strong: { color: Colors.text, fontWeight: 'bold' },
  text: { color: Colors.bodyText },
  time: { color: Colors.mainText, fontWeight: 'bold' },
  button: { marginTop: 10 },
});
