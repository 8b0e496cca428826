import type { AppBanner, Article, ArticleCategory, ArticlePages, SavedArticle } from '#/api/records/educationRecords';
import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

export interface EducationState {
  loadingArticles: boolean;
  loadingMore?: boolean;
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
  /** The open article. */
  id?: string;
  linkUrl?: string;
  title?: string;
  bigPictureUrl?: string;
  saved?: boolean;
  slug?: string;
}

export const initialEducationState: EducationState = {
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

export function initEducation(_app: AppServices): Reducer<EducationState> {
  return (state = initialEducationState, action) => {
    switch (action.type) {
      case 'APP::LOGOUT_RESET':
        return initialEducationState;
      default:
        return state;
    }
  };
}
