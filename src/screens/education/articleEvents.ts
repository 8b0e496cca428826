import * as events from '#/analytics/events';
import type { OpenArticle } from '#/features/education/educationState';

export const titleAndLink = ({ title, linkUrl }: OpenArticle) => ({
  [events.PROPERTIES_ARTICLE_TITLE]: title,
  [events.PROPERTIES_ARTICLE_LINK]: linkUrl,
});

export const namesOf = (article: OpenArticle) => ({ ...titleAndLink(article), [events.PROPERTIES_SLUG]: article.slug });

export const propertiesOf = (article: OpenArticle) => ({
  ...namesOf(article),
  [events.PROPERTIES_ARTICLE_SAVED]: article.saved,
});

/** Of a step from one article to another. */
export const stepProperties = (from: OpenArticle, to: OpenArticle) => ({
  ...titleAndLink(to),
  [events.PROPERTIES_ARTICLE_SAVED]: to.saved,
  [events.PROPERTIES_PARENT_ARTICLE_LINK]: from.linkUrl,
  [events.PROPERTIES_PARENT_ARTICLE_TITLE]: from.title,
  [events.PROPERTIES_PARENT_ARTICLE_SAVED]: from.saved,
});
