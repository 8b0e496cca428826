/*
 * Shows a list of journal entries that grows page by page, and stands in for it while there is
 * nothing to show. The paging state comes from the caller, as do the functions that load, so this
 * component only decides what to draw and when to ask. Requests for more come from scrolling to
 * the end or from the footer's button, and both pass through the same brake.
 */
import type { ReactElement } from 'react';
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PillButton } from '#/components/buttons/PillButton';
import { RefreshButton } from '#/components/buttons/RefreshButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { useTrailingEdge } from '#/components/buttons/useTrailingEdge';
import { EmptyState } from '#/components/layout/EmptyState';
import { Spinner } from '#/components/loading/Spinner';
import { Colors } from '#/components/theme/theme';
import type { JournalEntry, Paging } from '#/features/logs/journal';
import { t } from '#/i18n/translator';
import { isAndroid } from '#/platform/os';
import { useAppState } from '#/store/useStore';

const PAUSE = 500;

interface JournalListProps<Entry> {
  entries: Entry[];
  paging: Paging;
  /** Already translated. */
  texts: { failed: string; loading: string; empty: string };
  emptyIcon: string;
  /**
   * Has to be the real height of each row, since positions are computed from it and not measured:
   * at 80, the row with index 3 is taken to start at 240.
   */
  rowHeight: number;
  renderRow: (entry: Entry) => ReactElement;
  onRefresh: () => void;
  onRetry: () => void;
  loadMore: () => void;
}

/** Meals or symptom logs, page by page, or why there are none. */
export function JournalList<Entry extends JournalEntry>(props: JournalListProps<Entry>) {
  const { entries, texts, rowHeight, renderRow, onRefresh } = props;
  const { loading, loadError, loadingMore, loadMoreError, paginationData, lastLoadTime } = props.paging;
  const isConnected = useAppState((state) => state.netInfo.isConnected);
  const { bottom } = useSafeAreaInsets();
  const isFirstCall = useLeadingEdge(PAUSE);
  // Scrolling and pressing share one guard, so a press just after the list has asked doesn't ask
  // again within the pause.
  const askForMore = () => {
    if (isFirstCall()) props.loadMore();
  };
  const afterRest = useTrailingEdge(PAUSE);
  // After a failure only the patient asks again: the changing footer would count as a new end each time.
  const onEndReached = () => !loadMoreError && afterRest(askForMore);

  // Failure and loading take the whole page only while there are no entries. If a refresh fails
  // later, the entries already there stay in view.
  if (entries.length === 0 && loadError) {
    const retry = { label: t('Retry'), color: Colors.secondaryText, onPress: props.onRetry };
    return <EmptyState text={texts.failed} button={retry} style={styles.page} />;
  }
  // A null load time means that nothing has been loaded yet. Offline this is passed over, so the
  // patient gets the empty list, which can still be refreshed, and not a wait without end.
  if (entries.length === 0 && isConnected && lastLoadTime === null) {
    return <EmptyState picture="timer-sand" text={texts.loading} style={styles.page} />;
  }

  // A failure wins over a further page. With neither, this is false and the footer draws no
  // button.
  const more = loadMoreError ? t('Load more failed') : paginationData.hasNext && t('Press To Load More');
  return (
    <View style={styles.page}>
      <RefreshButton refreshing={loading} onRefresh={onRefresh} />
      <FlatList
        showsVerticalScrollIndicator={false}
        data={entries}
        keyExtractor={({ id, tempId }) => id ?? tempId ?? ''}
        renderItem={({ item }) => renderRow(item)}
        getItemLayout={(_, index) => ({ length: rowHeight, offset: rowHeight * index, index })}
        removeClippedSubviews={isAndroid()}
        refreshControl={<RefreshControl refreshing={loading} enabled={!loading} onRefresh={onRefresh} />}
        onEndReached={onEndReached}
        ListEmptyComponent={<EmptyState picture={props.emptyIcon} text={texts.empty} />}
        ListFooterComponent={
          <View style={styles.end}>
            {loadingMore ? (
              <Spinner />
            ) : (
              more && <PillButton look="text" size="f16" label={more} onPress={askForMore} />
            )}
          </View>
        }
        contentContainerStyle={[styles.content, { paddingBottom: bottom }]}
      />
    </View>
  );
}

/**
 * The footer's minimum height keeps the end of the list from jumping when the spinner and the
 * button change places.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { flexGrow: 1 },
  end: { minHeight: 72, justifyContent: 'center' },
});
