import { type ReactElement, useEffect, useState } from 'react';
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { useTimedVisit } from '#/analytics/useTimedVisit';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { useTrailingEdge } from '#/components/buttons/useTrailingEdge';
import { EmptyState } from '#/components/layout/EmptyState';
import { ListRow } from '#/components/layout/ListRow';
import { LoadingOverlay } from '#/components/loading/LoadingOverlay';
import {
  loadArticlesByCategory,
  loadMoreArticlesByCategory,
  loadMoreSavedArticles,
  loadSavedArticles,
  unsaveArticle,
} from '#/features/education/articleLoads';
import {
  type ArticleCard,
  makeArticlesSelector,
  makeSavedArticlesSelector,
} from '#/features/education/educationSelectors';
import { openEducationDetail } from '#/features/education/educationSlice';
import { markedTipsSelector } from '#/features/education/tipsSlice';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { ArticleRow, NextPageSpinner, RowLine } from './ArticleRow';
import { namesOf } from './articleEvents';
import { SwipeToUnsave } from './SwipeToUnsave';

const savedSelector = makeSavedArticlesSelector();
const categorySelector = makeArticlesSelector();

interface ArticleListProps {
  activeArticles: ArticleCard[];
  totalSize: number;
  loading: boolean;
  drawRow: (card: ArticleCard) => ReactElement;
  onRefresh: () => void;
  onLoadMore: () => void;
}

function ArticleList({ activeArticles, totalSize, loading, drawRow, onRefresh, onLoadMore }: ArticleListProps) {
  const mayRefresh = useLeadingEdge(1000);
  const afterScrolling = useTrailingEdge(500);
  return (
    <FlatList
      data={activeArticles}
      keyExtractor={({ linkUrl }) => linkUrl}
      renderItem={({ item }) => drawRow(item)}
      ItemSeparatorComponent={RowLine}
      initialNumToRender={10}
      showsVerticalScrollIndicator={false}
      onEndReached={() => activeArticles.length < totalSize && afterScrolling(onLoadMore)}
      refreshControl={
        <RefreshControl refreshing={loading} enabled={!loading} onRefresh={() => mayRefresh() && onRefresh()} />
      }
      contentContainerStyle={styles.content}
    />
  );
}

function useOpening(event: string) {
  const dispatch = useAppDispatch();
  return (card: ArticleCard) => {
    trackWithProperties(event, namesOf(card));
    dispatch(openEducationDetail(card));
  };
}

export function SavedArticlesPage() {
  const dispatch = useAppDispatch();
  const loadingArticles = useAppState((state) => state.education.loadingArticles);
  const saved = useAppState(savedSelector);
  const hasSavedTips = useAppState(markedTipsSelector).length > 0;
  const [upLoading, setUpLoading] = useState(false);
  const open = useOpening(events.CLICK_ARTICLE_ITEM_ON_SAVED_EDUCATION_PAGE);
  useTimedVisit({ shown: events.EVENT_SHOWED_SAVED_EDUCATION_PAGE, timed: events.TIME_EVENT_ON_SAVED_EDUCATION_PAGE });
  useEffect(() => {
    dispatch(loadSavedArticles());
  }, [dispatch]);

  const unsave = ({ id, linkUrl }: ArticleCard) => {
    setUpLoading(true);
    const callback = (error: string | null) => {
      console.log('unsave', error ?? 'done');
      setUpLoading(false);
    };
    dispatch(unsaveArticle({ id, url: linkUrl, callback, updateLocalSavedList: true }));
  };

  return (
    <View style={styles.page}>
      {hasSavedTips && (
        <ListRow title={t('Education Tips')} left="iconawareness" onPress={() => navigate('EducationTips')} />
      )}
      {!loadingArticles && saved.activeArticles.length === 0 ? (
        <EmptyState picture="icon_save" text={t('You haven’t saved any articles')} />
      ) : (
        <LoadingOverlay loading={loadingArticles || upLoading}>
          <ArticleList
            {...saved}
            loading={loadingArticles}
            drawRow={(card) => (
              <SwipeToUnsave onUnsave={() => unsave(card)}>
                <ArticleRow card={card} onPress={() => open(card)} />
              </SwipeToUnsave>
            )}
            onRefresh={() => dispatch(loadSavedArticles())}
            onLoadMore={() => dispatch(loadMoreSavedArticles())}
          />
        </LoadingOverlay>
      )}
    </View>
  );
}

/** The active category's articles alone. */
export function MoreArticlesPage() {
  const dispatch = useAppDispatch();
  const { loadingArticles, loadingMore, activeCategory } = useAppState((state) => state.education);
  const category = useAppState(categorySelector);
  const open = useOpening(events.CLICK_ARTICLE_ITEM_ON_EDUCATION_PAGE);
  useTimedVisit({
    shown: events.EVENT_SHOWED_MORE_EDUCATION_PAGE,
    timed: events.TIME_EVENT_ON_MORE_EDUCATION_PAGE,
    properties: { [events.PROPERTIES_ARTICLE_CATEGORY]: activeCategory },
  });
  return (
    <LoadingOverlay loading={loadingArticles} containerStyle={styles.page}>
      <ArticleList
        {...category}
        loading={loadingArticles}
        drawRow={(card) => <ArticleRow card={{ ...card, hasVideo: false }} onPress={() => open(card)} />}
        onRefresh={() => dispatch(loadArticlesByCategory(activeCategory))}
        onLoadMore={() => dispatch(loadMoreArticlesByCategory(activeCategory))}
      />
      {loadingMore && <NextPageSpinner />}
    </LoadingOverlay>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'white' }, content: { paddingBottom: 80 } });
