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

export type TipCategory = 'LIFE_STYLE' | 'DIET' | 'EXERCISE' | 'MEDICATIONS' | 'GENERALIZED_AWARENESS';

export interface EducationTip {
  id: string;
  createdAt: string | number;
  updatedAt: string | number;
  memberId: string;
  category: TipCategory;
  level: 'HIGH' | 'NORMAL' | 'LOW';
  content: string;
  helpful: boolean | null;
  /** Saved or dismissed; null while the tip is pending. */
  marked: boolean | null;
}

export type TipChange = Pick<EducationTip, 'id' | 'marked' | 'helpful'>;
