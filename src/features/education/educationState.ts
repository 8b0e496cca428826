import type { AppBanner, Article, ArticleCategory, ArticlePages, SavedArticle } from '#/api/records/educationRecords';
import { createActions } from '#/store/store';

export const actions = createActions(
  [
    'LOAD_PROMISE',
    'LOAD_RESOLVE',
    'LOAD_REJECT',
    'LOAD_EDUCATION',
    'PROMISE_LOAD_ARTICLES',
    'RESOLVE_LOAD_ARTICLES',
    'REJECT_LOAD_ARTICLES',
    'PROMISE_LOAD_CATEGORIES',
    'RESOLVE_LOAD_CATEGORIES',
    'REJECT_LOAD_CATEGORIES',
    'PROMISE_LOAD_MOST_POPULAR_ARTICLES',
    'RESOLVE_LOAD_MOST_POPULAR_ARTICLES',
    'REJECT_LOAD_MOST_POPULAR_ARTICLES',
    'UPDATE_ACTIVE_CATEGORY',
    'RESOLVE_LOAD_RECOMMENDED_ARTICLES',
    'RESOLVE_SAVE_ARTICLE',
    'RESOLVE_UNSAVE_ARTICLE',
    'RESOLVE_LOAD_SAVED_ARTICLES',
    'PROMISE_LOAD_APP_BANNERS',
    'RESOLVE_LOAD_APP_BANNERS',
    'REJECT_LOAD_APP_BANNERS',
  ],
  'EDUCATION',
);

export const PAGE_SIZE = 15;

/** A category's first page, the saved list's first page, or a further page of either. One of each runs at a time. */
export type ListLoad = 'category' | 'saved' | 'more';

interface LoadedPage<Item> {
  data?: ArticlePages<Item> | null;
  page: number;
  kind: ListLoad;
}

export interface OpenArticle {
  id?: string;
  linkUrl?: string;
  title?: string;
  bigPictureUrl?: string;
  saved?: boolean;
  slug?: string;
  articleType?: string;
}

declare module '#/store/store' {
  interface ActionFields {
    'EDUCATION::LOAD_EDUCATION': OpenArticle;
    'EDUCATION::PROMISE_LOAD_ARTICLES': { kind: ListLoad };
    'EDUCATION::RESOLVE_LOAD_ARTICLES': LoadedPage<Article> & { category: string };
    'EDUCATION::RESOLVE_LOAD_SAVED_ARTICLES': LoadedPage<SavedArticle>;
    'EDUCATION::REJECT_LOAD_ARTICLES': { kind: ListLoad; error: unknown };
    'EDUCATION::PROMISE_LOAD_CATEGORIES': {};
    'EDUCATION::RESOLVE_LOAD_CATEGORIES': { data: ArticleCategory[] };
    'EDUCATION::REJECT_LOAD_CATEGORIES': { error: unknown };
    'EDUCATION::PROMISE_LOAD_MOST_POPULAR_ARTICLES': {};
    'EDUCATION::RESOLVE_LOAD_MOST_POPULAR_ARTICLES': { data: Article[] };
    'EDUCATION::REJECT_LOAD_MOST_POPULAR_ARTICLES': { error: unknown };
    'EDUCATION::PROMISE_LOAD_APP_BANNERS': {};
    'EDUCATION::RESOLVE_LOAD_APP_BANNERS': { data?: { content?: AppBanner[] } | null };
    'EDUCATION::REJECT_LOAD_APP_BANNERS': { error: unknown };
    'EDUCATION::UPDATE_ACTIVE_CATEGORY': { category: string };
    'EDUCATION::RESOLVE_LOAD_RECOMMENDED_ARTICLES': { id: string; data: Article[] };
    'EDUCATION::RESOLVE_SAVE_ARTICLE': { id: string };
    'EDUCATION::RESOLVE_UNSAVE_ARTICLE': { id: string; updateLocalSavedList: boolean };
  }
}

export interface EducationState extends OpenArticle {
  runningLoads: ListLoad[];
  /** A first page of either list is on its way. */
  loadingArticles: boolean;
  loadingMore?: boolean;
  /** The banners. */
  loadingMostPopularArticles: boolean;
  loadingCategories: boolean;
  errorMessage: { title: string; description: string } | null;
  mostPopularArticles: Article[];
  /** By category. */
  articles: Record<string, ArticlePages<Article>>;
  /** By the article that recommends them. */
  recommendedArticles: Record<string, Article[]>;
  savedArticles: Partial<ArticlePages<SavedArticle>>;
  categories: ArticleCategory[];
  activeCategory: string;
  appBanners?: AppBanner[];
}

export const initialEducationState: EducationState = {
  runningLoads: [],
  loadingArticles: false,
  loadingMostPopularArticles: false,
  loadingCategories: false,
  errorMessage: null,
  mostPopularArticles: [],
  articles: {},
  recommendedArticles: {},
  savedArticles: {},
  categories: [],
  activeCategory: '',
};
