import { asReceived, get, listOf, one, pageOf, post, put, service, standaloneService } from '../core/operation';
import { FileDownloadUrlOutputClass } from '../records/consent';
import {
  ArticleCategoryClass,
  ArticleClass,
  ArticleSaveClass,
  GeneralConfigClass,
  HandoutClass,
  PatientArticlesClass,
} from '../records/content';

export const article = service('Article', '/v1/hv/articles', ArticleClass, {
  save: post('/save', 'articleSave', asReceived),
  getCategories: post('/categories', {}, listOf(ArticleCategoryClass)),
  getArticleCategoriesByPatientId: post('/patient-categories', 'searchRequest', asReceived),
  getPatientIcd: post('/icd', 'searchRequest', asReceived),
  getMostPopularArticles: post('/most-popular', 'searchRequest', listOf(ArticleClass)),
  getRecommendedReads: get('/recommended-reads/{articleIdOrSlug}', listOf(ArticleClass)),
  unSave: post('/unsave', 'articleSave', asReceived),
  getSavedArticlesByMemberId: post('/saved', 'request', pageOf(ArticleSaveClass)),
  readArticle: post('/{id}/read-article', 'memberId', asReceived),
  getAppCategories: post('/app-categories', {}, listOf(ArticleCategoryClass)),
});

export const patientArticles = service('PatientArticles', '/v1/hv/patient-articles', PatientArticlesClass, {
  bulkUpsertPatientArticles: post('/bulk-upsert', 'patientArticlesArr', asReceived),
});

export const handout = service('Handout', '/v1/hv/handout', HandoutClass);

export const generalConfig = service('GeneralConfig', '/v1/hv/general-config', GeneralConfigClass);

export const fileManager = standaloneService('FileManager', '/v1/hv/file-manager', {
  fileUpload: put('/upload?bucket&category&id&file', {}, one(FileDownloadUrlOutputClass)),
  downloadUrl: post('/download-url', 'fileDownloadUrlInput', one(FileDownloadUrlOutputClass)),
});
