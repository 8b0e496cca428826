import type { ArticlePages } from '#/api/records/educationRecords';
import type { BareRoute } from '#/navigation/routes';
import type { AppServices } from '#/store/services';
import type { Action, PlainAction, Reducer, Thunk } from '#/store/store';
import { articleIdOf } from './articleLinks';
import { loadArticlesByCategory, loadEditorPickedArticles, loadRecommendedArticlesByArticleId } from './articleLoads';
import { inDisplayOrder } from './educationSelectors';
import {
  actions,
  type EducationState,
  initialEducationState,
  type ListLoad,
  type OpenArticle,
  PAGE_SIZE,
} from './educationState';

/** A category without a list of its own. */
const EXPLORE_MORE = 'EXPLORE_MORE';

const CATEGORIES_FAILED = { title: 'Error', description: 'Load categories error' };
const ARTICLES_FAILED = { title: 'Error', description: 'Load articles error' };

const running = (runningLoads: ListLoad[]) => ({
  runningLoads,
  loadingArticles: runningLoads.some((kind) => kind !== 'more'),
  loadingMore: runningLoads.includes('more'),
});

const ended = (state: EducationState, kind: ListLoad) => running(state.runningLoads.filter((each) => each !== kind));

/** A page takes its own place in the list. One that would leave a gap, as the list has shrunk meanwhile, is left out. */
function withPage<Item>(held: Item[] = [], page: number, data?: ArticlePages<Item> | null): ArticlePages<Item> {
  const start = (page - 1) * PAGE_SIZE;
  return {
    totalPage: data?.totalPage ?? 0,
    totalSize: data?.totalSize ?? 0,
    content: held.length < start ? held : [...held.slice(0, start), ...(data?.content ?? [])],
  };
}

/** Only the active category is loaded again, so the other lists are told here. */
function withSaved(state: EducationState, id: string, saved: boolean, { asyncDispatch }: Action): EducationState {
  if (id) asyncDispatch(loadEditorPickedArticles());
  if (id && state.activeCategory !== EXPLORE_MORE) asyncDispatch(loadArticlesByCategory(state.activeCategory));
  const lists = Object.entries(state.articles).map(([category, list]) => [
    category,
    { ...list, content: list.content.map((article) => (article.id === id ? { ...article, saved } : article)) },
  ]);
  return { ...state, articles: Object.fromEntries(lists), saved: state.id === id ? saved : state.saved };
}

const educationReducer: Reducer<EducationState> = (state = initialEducationState, action) => {
  switch (action.type) {
    case actions.LOAD_EDUCATION: {
      const { linkUrl, title, bigPictureUrl, saved, slug, articleType } = action;
      const id = action.id || articleIdOf(linkUrl ?? '');
      if (id && articleType !== 'ONLINE_ACTIVITY') action.asyncDispatch(loadRecommendedArticlesByArticleId(id));
      return { ...state, id, linkUrl, title, bigPictureUrl, saved, slug, articleType };
    }
    case actions.RESOLVE_LOAD_RECOMMENDED_ARTICLES:
      return { ...state, recommendedArticles: { ...state.recommendedArticles, [action.id]: action.data } };

    case actions.PROMISE_LOAD_CATEGORIES:
      return { ...state, loadingCategories: true };
    case actions.RESOLVE_LOAD_CATEGORIES: {
      const first = inDisplayOrder(action.data)[0]?.id;
      if (!state.activeCategory && first) action.asyncDispatch(updateActiveCategory(first));
      return { ...state, loadingCategories: false, categories: action.data };
    }
    case actions.REJECT_LOAD_CATEGORIES:
      return { ...state, loadingCategories: false, errorMessage: CATEGORIES_FAILED };
    case actions.UPDATE_ACTIVE_CATEGORY: {
      const { category } = action;
      if (category !== EXPLORE_MORE && !state.articles[category])
        action.asyncDispatch(loadArticlesByCategory(category));
      return { ...state, activeCategory: category };
    }

    case actions.PROMISE_LOAD_APP_BANNERS:
    case actions.PROMISE_LOAD_MOST_POPULAR_ARTICLES:
      return { ...state, loadingMostPopularArticles: true };
    case actions.RESOLVE_LOAD_APP_BANNERS:
      return { ...state, loadingMostPopularArticles: false, appBanners: action.data?.content ?? [] };
    case actions.RESOLVE_LOAD_MOST_POPULAR_ARTICLES:
      return { ...state, loadingMostPopularArticles: false, mostPopularArticles: action.data };
    case actions.REJECT_LOAD_APP_BANNERS:
    case actions.REJECT_LOAD_MOST_POPULAR_ARTICLES:
      return { ...state, loadingMostPopularArticles: false, errorMessage: CATEGORIES_FAILED };

    case actions.PROMISE_LOAD_ARTICLES:
      return { ...state, ...running([...state.runningLoads, action.kind]), errorMessage: null };
    case actions.RESOLVE_LOAD_ARTICLES: {
      const list = withPage(state.articles[action.category]?.content, action.page, action.data);
      return { ...state, ...ended(state, action.kind), articles: { ...state.articles, [action.category]: list } };
    }
    case actions.RESOLVE_LOAD_SAVED_ARTICLES: {
      const savedArticles = withPage(state.savedArticles.content, action.page, action.data);
      return { ...state, ...ended(state, action.kind), savedArticles };
    }
    case actions.REJECT_LOAD_ARTICLES:
      return { ...state, ...ended(state, action.kind), errorMessage: ARTICLES_FAILED };

    case actions.RESOLVE_SAVE_ARTICLE:
      return withSaved(state, action.id, true, action);
    case actions.RESOLVE_UNSAVE_ARTICLE: {
      const unsaved = withSaved(state, action.id, false, action);
      if (!action.updateLocalSavedList) return unsaved;
      const content = state.savedArticles.content?.filter(({ articleId }) => articleId !== action.id);
      return { ...unsaved, savedArticles: { ...state.savedArticles, content } };
    }

    case 'APP::LOGOUT_RESET':
      return initialEducationState;
    default:
      return state;
  }
};

let app: AppServices;

export function initEducation(services: AppServices) {
  app = services;
  return educationReducer;
}

export const updateActiveCategory = (category: string): PlainAction => ({
  type: actions.UPDATE_ACTIVE_CATEGORY,
  category,
});

/** Shows an article. Its page returns to the route that `redirectKey` names. */
export const openEducationDetail =
  ({ redirectKey, ...article }: OpenArticle & { linkUrl: string; redirectKey?: BareRoute }): Thunk<void> =>
  (dispatch) => {
    dispatch({ type: actions.LOAD_EDUCATION, ...article });
    const { linkUrl: _, ...fields } = article;
    const redirectBack = redirectKey && (() => app.navigation.navigate(redirectKey));
    app.navigation.navigate(
      article.articleType === 'ONLINE_ACTIVITY'
        ? { routeName: 'OnlineActivity', params: { ...fields, redirectBack: redirectBack ?? app.navigation.goBack } }
        : { routeName: 'EducationDetail', params: { ...fields, redirectBack } },
    );
  };
