/*
 * Shows the education state of the store as one list: banners as its header, then the chips, then
 * the articles. Mounting asks for banners and categories, a refresh asks for these and the active
 * category's articles, and scrolling asks for further pages. The results come back through
 * selectors, so the page holds no copy of them. Choosing a category or opening an article is
 * tracked and then dispatched, and the store's active category in turn decides which chip is
 * marked and what the next load asks for.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { dismissArticlesIndicator } from '#/auth/rememberMeSlice';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { useTrailingEdge } from '#/components/buttons/useTrailingEdge';
import { Icon } from '#/components/icons/Icon';
import { EmptyState } from '#/components/layout/EmptyState';
import { LoadingOverlay } from '#/components/loading/LoadingOverlay';
import { Colors } from '#/components/theme/theme';
import {
  loadArticleCategories,
  loadArticlesByCategory,
  loadEditorPickedArticles,
  loadMoreArticlesByCategory,
} from '#/features/education/articleLoads';
import {
  type ArticleCard,
  type CategoryChip,
  makeArticlesSelector,
  makeCategoriesSelector,
  makeMostPopularArticlesSelector,
} from '#/features/education/educationSelectors';
import { openEducationDetail, updateActiveCategory } from '#/features/education/educationSlice';
import { t } from '#/i18n/translator';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { ArticleRow, NextPageSpinner, RowLine } from './ArticleRow';
import { propertiesOf } from './articleEvents';
import { Banners } from './Banners';
import { CategoryChips } from './CategoryChips';

/**
 * Built once outside the component, so each render passes the same functions. Building them inside
 * would make new selectors on each render and lose any result they had kept.
 */
const articlesSelector = makeArticlesSelector();
const bannersSelector = makeMostPopularArticlesSelector();
const categoriesSelector = makeCategoriesSelector();

/** The list's first row, which stays on top while the others scroll. */
const CHIPS = 'categories';
/** Points of scrolling for each article that is held, after which the next page is asked for. */
const SCROLL_PER_CARD = 100;

/** The education tab: banners, categories, and the chosen category's articles. */
export function EducationPage() {
  const dispatch = useAppDispatch();
  const { loadingArticles, loadingMore, loadingMostPopularArticles, loadingCategories, activeCategory, errorMessage } =
    useAppState((state) => state.education);
  const editorPickedArticles = useAppState(bannersSelector);
  const { activeArticles, totalSize } = useAppState(articlesSelector);
  const { categories } = useAppState(categoriesSelector);
  const mayRefresh = useLeadingEdge(1000);
  const afterScrolling = useTrailingEdge(20);

  // The dispatch function stays the same, so this runs once per mount. The articles of a category
  // are not asked for here.
  useEffect(() => {
    dispatch(loadEditorPickedArticles());
    dispatch(loadArticleCategories());
  }, [dispatch]);

  // A tab stays mounted, and its dot may come back meanwhile.
  const isFocused = useIsFocused();
  useEffect(() => {
    if (isFocused) dispatch(dismissArticlesIndicator());
  }, [isFocused, dispatch]);

  // The pull gesture and the button of the empty state both come here and share one gate. When the
  // gate says no, nothing is dispatched.
  const refresh = () => {
    if (!mayRefresh()) return;
    dispatch(loadEditorPickedArticles());
    dispatch(loadArticlesByCategory(activeCategory));
    dispatch(loadArticleCategories());
  };
  const loadMore = () => {
    // With 20 articles held of 45 another page is asked for; with 45 of 45 nothing is. The scroll
    // handler can call this on many events in a row, so the request goes through the trailing edge
    // instead of being dispatched directly.
    if (activeArticles.length < totalSize) afterScrolling(() => dispatch(loadMoreArticlesByCategory(activeCategory)));
  };
  const choose = ({ key, label, slug }: CategoryChip) => {
    trackWithProperties(events.CLICK_ARTICLE_CATEGORY_ON_EDUCATION_PAGE, {
      [events.PROPERTIES_ARTICLE_CATEGORY]: label,
      [events.PROPERTIES_SLUG]: slug,
    });
    // Only the key goes into the store; the label and slug serve the event above.
    dispatch(updateActiveCategory(key));
  };
  const open = (card: ArticleCard) => {
    trackWithProperties(events.CLICK_ARTICLE_ITEM_ON_EDUCATION_PAGE, {
      ...propertiesOf(card),
      [events.PROPERTIES_ARTICLE_CATEGORY]: activeCategory,
    });
    dispatch(openEducationDetail(card));
  };

  // Both conditions are needed: an error while articles are held leaves the list standing.
  // Otherwise this takes the place of the whole page, banners and chips included, and its button
  // is the way to load again.
  if (errorMessage && activeArticles.length === 0) {
    return (
      <EmptyState
        picture={<Icon name="iconQuestion" size={60} color={Colors.faint} />}
        text={t('No articles found, try refreshing')}
        button={{ label: t('Refresh'), onPress: refresh }}
        style={styles.page}
      />
    );
  }

  // Without categories this is false, but its row stays in the list as an empty view. The sticky
  // index and the article indexes therefore stay the same before and after the categories arrive.
  const chips = categories.length > 0 && (
    <CategoryChips categories={categories} activeCategory={activeCategory} onChoose={choose} />
  );
  // The list header counts as child 0, so sticky index 1 is the chips row. Within the data the
  // chips are item 0 and the first article is item 1, which is why dividers start at index 2. With
  // 10 articles held, scrolling past 1000 points asks for more. An article's address is its row
  // key, so it has to be unique in the list.
  return (
    <LoadingOverlay
      loading={loadingArticles || loadingMostPopularArticles || loadingCategories}
      containerStyle={styles.page}
    >
      <FlatList<ArticleCard | typeof CHIPS>
        data={[CHIPS, ...activeArticles]}
        keyExtractor={(item) => (item === CHIPS ? CHIPS : item.linkUrl)}
        ListHeaderComponent={
          <Banners banners={editorPickedArticles} onOpen={(banner) => dispatch(openEducationDetail(banner))} />
        }
        stickyHeaderIndices={[1]}
        renderItem={({ item, index }) =>
          item === CHIPS ? (
            <View>{chips}</View>
          ) : (
            <>
              {index > 1 && <RowLine />}
              <ArticleRow card={item} onPress={() => open(item)} />
            </>
          )
        }
        initialNumToRender={11}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={50}
        onScroll={({ nativeEvent }) =>
          nativeEvent.contentOffset.y > SCROLL_PER_CARD * activeArticles.length && loadMore()
        }
        // On a tall screen the list ends before it has scrolled that far.
        onEndReached={loadMore}
        onEndReachedThreshold={0.2}
        refreshControl={
          <RefreshControl
            refreshing={loadingMostPopularArticles}
            enabled={!loadingMostPopularArticles}
            onRefresh={refresh}
          />
        }
        contentContainerStyle={styles.content}
      />
      {loadingMore && <NextPageSpinner />}
    </LoadingOverlay>
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: 'white' }, content: { paddingBottom: 32 } });
