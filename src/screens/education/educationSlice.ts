import type { AppServices } from '#/app/services';
import type { Reducer } from '#/app/store';

export interface ArticleCategory {
  id: string;
  name: string;
  nameChineseSimplified?: string;
  nameChineseTraditional?: string;
  nameSpanish?: string;
  nameVietnamese?: string;
  displayOrder?: number;
  slug: string;
}

export interface Article {
  id: string;
  name: string;
  url: string;
  thumbnailImageUrl: string;
  createDate?: string | number;
  publishDate?: string | number;
  hasVideo: boolean;
  saved: boolean;
  slug: string;
}

export interface SavedArticle {
  articleId: string;
  /** The article itself is the first element. */
  articles: Article[];
}

export interface AppBanner {
  id: string;
  name: string;
  createDate?: string | number;
  publishDate?: string | number;
  thumbnailImageUrl: string;
  imageUrl: string;
  imageUrlChineseSimplified?: string;
  imageUrlChineseTraditional?: string;
  imageUrlSpanish?: string;
  imageUrlVietnamese?: string;
  rsvpLink: string;
  rsvpLinkChineseSimplified?: string;
  rsvpLinkChineseTraditional?: string;
  rsvpLinkSpanish?: string;
  rsvpLinkVietnamese?: string;
  saved?: boolean;
  slug: string;
  /** The link opens outside the app. */
  external: boolean;
  displayOrder?: number;
}

export interface ArticlePages<Item> {
  totalPage: number;
  totalSize: number;
  content: Item[];
}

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
