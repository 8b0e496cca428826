import { parseTime } from '#/api/parsers/parseTime';
import type { AppBanner, Article, ArticleCategory } from '#/api/records/educationRecords';
import { tagOf } from '#/i18n/languages';
import { translator } from '#/i18n/translator';
import { createSelector } from '#/store/createSelector';
import type { AppState } from '#/store/store';

/** An article as the lists show it. */
export interface ArticleCard {
  id: string;
  title: string;
  publishDate: number;
  bigPictureUrl: string;
  linkUrl: string;
  hasVideo?: boolean;
  saved: boolean;
  slug: string;
}

export interface BannerCard extends ArticleCard {
  imageUrl: string;
  external: boolean;
  displayOrder: number;
}

export interface CategoryChip {
  key: string;
  label: string;
  displayOrder: number;
  slug: string;
}

type Variant = 'ChineseSimplified' | 'ChineseTraditional' | 'Spanish' | 'Vietnamese';

const VARIANTS: Record<string, Variant | undefined> = {
  zh: 'ChineseSimplified',
  'zh-Hans': 'ChineseSimplified',
  'zh-Hant': 'ChineseTraditional',
  es: 'Spanish',
  vi: 'Vietnamese',
};

/** How the names of the fields in the app's language end. */
const variant = () => VARIANTS[tagOf(translator.locale)];

const commonFields = (record: Article | AppBanner) => ({
  id: record.id,
  title: record.name,
  publishDate: parseTime(record.createDate || record.publishDate || undefined),
  bigPictureUrl: record.thumbnailImageUrl,
  saved: Boolean(record.saved),
  slug: record.slug,
});

const cardOf = (article: Article): ArticleCard => ({
  ...commonFields(article),
  linkUrl: article.url,
  hasVideo: article.hasVideo,
});

const bannerOf = (banner: AppBanner, language?: Variant): BannerCard => ({
  ...commonFields(banner),
  imageUrl: (language && banner[`imageUrl${language}`]) || banner.imageUrl,
  linkUrl: (language && banner[`rsvpLink${language}`]) || banner.rsvpLink,
  external: banner.external,
  displayOrder: banner.displayOrder || -1,
});

const chipOf = (category: ArticleCategory, language?: Variant): CategoryChip => ({
  key: category.id,
  label: (language && category[`name${language}`]) || category.name,
  displayOrder: category.displayOrder || -1,
  slug: category.slug,
});

function firstOfEachLink<Card extends ArticleCard>(cards: Card[]) {
  const links = new Set<string>();
  return cards.filter(({ linkUrl }) => !links.has(linkUrl) && links.add(linkUrl));
}

export const inDisplayOrder = <Item extends { displayOrder?: number }>(items: Item[]) =>
  [...items].sort((one, other) => (one.displayOrder || -1) - (other.displayOrder || -1));

export const makeArticlesSelector = () =>
  createSelector([({ education }: AppState) => education.articles[education.activeCategory]], (list) => ({
    activeArticles: firstOfEachLink((list?.content ?? []).map(cardOf)),
    totalSize: list?.totalSize ?? 0,
  }));

export const makeSavedArticlesSelector = () =>
  createSelector([({ education }: AppState) => education.savedArticles], ({ content = [], totalSize = 0 }) => ({
    activeArticles: firstOfEachLink(content.flatMap(({ articles }) => articles?.slice(0, 1) ?? []).map(cardOf)),
    totalSize,
  }));

export const makeRecommendedArticlesSelector = () =>
  createSelector([({ education }: AppState) => education.recommendedArticles[education.id ?? '']], (records) =>
    // The id comes from a link, and may be the name of something that every record has.
    firstOfEachLink((Array.isArray(records) ? records : []).map((each) => ({ ...cardOf(each), hasVideo: undefined }))),
  );

export const makeMostPopularArticlesSelector = () =>
  createSelector([({ education }: AppState) => education.appBanners, variant], (banners, language) =>
    inDisplayOrder(firstOfEachLink((banners ?? []).map((banner) => bannerOf(banner, language)))),
  );

export const makeCategoriesSelector = () =>
  createSelector([({ education }: AppState) => education.categories, variant], (categories, language) => ({
    categories: inDisplayOrder(categories.map((category) => chipOf(category, language))),
  }));
