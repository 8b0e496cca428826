import { dayjs } from '#/i18n/dates';
import type { LanguageKey } from '#/i18n/languages';
import { translator } from '#/i18n/translator';
import type { AppState } from '#/store/store';
import type { AppBanner, Article, ArticleCategory, ArticlePages, SavedArticle } from './records/educationRecords';
import { callContent, callProduct, memberId, path } from './transport/productBackend';
import type { PageInfo } from './transport/request';

/** Articles in one of these languages; every other reader gets English ones. */
const ARTICLE_LANGUAGES: Partial<Record<LanguageKey, string>> = {
  zh: 'zh-cn',
  'zh-Hans': 'zh-cn',
  'zh-Hant': 'zh-tw',
  es: 'es',
  vn: 'vi',
  'en-VN': 'vi',
  'vi-VN': 'vi',
};

const language = () => ARTICLE_LANGUAGES[translator.locale] ?? 'en';

const pageOf = (options: PageInfo = {}): PageInfo => ({ page: 1, size: 15, pagination: true, ...options });

export const getArticleCategories = (state: AppState) =>
  callContent<ArticleCategory[]>(state, 'POST', '/articles/app-categories');

/** The category "for you" is the back end's own choice for the patient: it takes the language alone. */
function filterOf(state: AppState, category: string) {
  const slug = state.education.categories.find(({ id }) => id === category)?.slug;
  return slug === 'for-you' ? { language: language() } : { language: language(), category, patientId: memberId(state) };
}

export const getArticlesByCategoryOrPatientId = (
  { category, options }: { category: string; options?: PageInfo },
  state: AppState,
) =>
  callContent<ArticlePages<Article>>(state, 'POST', '/articles/search', {
    pageInfo: pageOf(options),
    filter: filterOf(state, category),
  });

export const getSavedArticlesByMemberId = ({ options }: { options?: PageInfo }, state: AppState) =>
  callContent<ArticlePages<SavedArticle>>(state, 'POST', '/articles/saved', {
    pageInfo: pageOf(options),
    memberId: memberId(state),
  });

export const getRecommendedArticlesByArticleId = (articleId: string, state: AppState) =>
  callContent<Article[]>(state, 'GET', path`/articles/recommended-reads/${articleId}`);

/** The back end finds the article by its address. */
export const saveArticlesByArticleId = (_articleId: string, url: string, state: AppState) =>
  callContent(state, 'POST', '/articles/save', { memberId: memberId(state), url });

export const unsaveArticlesByArticleId = (articleId: string, url: string, state: AppState) =>
  callContent(state, 'POST', '/articles/unsave', { memberId: memberId(state), articleId, url });

export const getTopPopularArticles = (state: AppState) =>
  callContent<Article[]>(state, 'POST', '/articles/most-popular', {
    filter: { patientId: memberId(state), language: language() },
  });

/** Finds one article published after the given moment, if there is any. */
export const checkNewArticlesByPatientId = ({ lastViewTime }: { lastViewTime: number }, state: AppState) =>
  callContent<ArticlePages<Article>>(state, 'POST', '/articles/search', {
    pageInfo: { page: 1, size: 1, pagination: true },
    filter: {
      language: language(),
      patientId: memberId(state),
      publishDateRange: { gt: dayjs(lastViewTime).format('YYYY-MM-DDTHH:mm:ss.SSS') },
    },
  });

export const getAppBanners = (state: AppState) =>
  callProduct<{ content: AppBanner[] }>(state, 'POST', '/app-banner/search', { filter: {} });
