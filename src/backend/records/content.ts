/*
 * Models articles, their categories, handouts and stored configuration as records. Articles appear
 * in full in ArticleClass and cut down to id, name and url in LimitedArticleClass, which
 * PatientArticlesClass nests. GeneralConfigClass is the one generic record here, because the shape
 * of its doc is left to the caller, who supplies a converter.
 */
import {
  all,
  type Converter,
  code,
  convert,
  date,
  flag,
  list,
  many,
  number,
  one,
  record,
  text,
  typed,
  value,
} from '../core/record';
import { GeneralConfigTypeEnum } from '../enumerations/content';
import {
  ArrayContainsFilterClass,
  BaseModelClass,
  DateRangeFilterClass,
  ExistsFilterClass,
  InFilterClass,
} from './core';

export class ArticleCategoryClass extends record(BaseModelClass, {
  name: text,
  slug: text,
  showOnMobileExploreMore: flag,
  subCategoriesExists: one(ExistsFilterClass),
  icd: text,
  subCategories: list,
  publishDate: date,
  displayOnApp: flag,
  displayOrder: number,
  ...all(text, 'nameSpanish', 'nameVietnamese', 'nameChineseSimplified', 'nameChineseTraditional'),
}) {}

/**
 * category is a condition with a contains list, while the categories of the article itself are in
 * the plural field.
 */
export class ArticleClass extends record(BaseModelClass, {
  ...all(text, 'patientId', 'name', 'slug', 'url', 'thumbnailImageUrl', 'notificationImageUrl'),
  categories: list,
  coreConcept: text,
  publishDate: date,
  createDate: date,
  minuteRead: number,
  summary: text,
  language: text,
  viewCount: number,
  hasVideo: flag,
  isNew: flag,
  saved: flag,
  internalArticleSlugs: list,
  recommendedReads: list,
  articleType: text,
  category: one(ArrayContainsFilterClass),
  publishDateRange: one(DateRangeFilterClass),
  nameRegex: text,
  summaryRegex: text,
  languageIn: one(InFilterClass),
}) {}

export class ArticleSaveClass extends record(BaseModelClass, {
  memberId: value,
  articleId: value,
  url: text,
  articles: many(ArticleClass),
}) {}

export class GeneralConfigClass<Doc = unknown> extends record(BaseModelClass, {
  doc: typed,
  configType: code(GeneralConfigTypeEnum),
  classNameIn: one(InFilterClass),
}) {
  constructor(
    rawValue: unknown,
    private readonly toDoc?: Converter<Doc>,
  ) {
    super(rawValue);
  }

  override get doc() {
    return convert(super.doc, this.toDoc);
  }
}

export class HandoutClass extends record(BaseModelClass, {
  language: list,
  ...all(text, 'title', 'code', 'category', 'weblink'),
}) {}

export class LimitedArticleClass extends record({ id: text, name: text, url: text }) {}

export class PatientArticlesClass extends record(BaseModelClass, {
  patientId: text,
  sentById: text,
  articleId: text,
  article: one(LimitedArticleClass),
}) {}
