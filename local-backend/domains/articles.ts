/*
 * Serves the articles to the app: search, related reading, saved articles and banners, all drawn
 * from the fixed ARTICLES. Routes that return articles turn them into records for one caller,
 * because the saved mark depends on the patient and the links on the address called. The only
 * state is each patient's list of saved ids, which the save and unsave routes change and every
 * record reads.
 */
import type { Context } from 'hono';
import { ARTICLES, type Article, CATEGORIES } from '../content/articles.ts';
import { type Domain, originOf, pageOf, refusal, success } from '../domain.ts';
import { type Patient, perPatient } from '../patients.ts';
import { DAY } from '../times.ts';

/** The ids of the articles that a patient keeps, the latest first. */
const savedBy = perPatient(() => [] as string[]);

/**
 * Counted back from now on each call. The ISO form is always UTC and of fixed width, so two of
 * these compare correctly as strings.
 */
const publishedAt = ({ age }: Article) => new Date(Date.now() - age * DAY).toISOString();

/**
 * `articleAt` recognizes an article by the end of this address, so the two have to change
 * together.
 */
const addressOf = (id: string, origin: string) => `${origin}/pages/articles/${id}`;

const recordOf = (patient: Patient, origin: string) => (article: Article) => ({
  id: article.id,
  name: article.name,
  url: addressOf(article.id, origin),
  thumbnailImageUrl: `${origin}/pictures/${article.picture}.png`,
  createDate: publishedAt(article),
  publishDate: publishedAt(article),
  hasVideo: Boolean(article.video),
  saved: savedBy(patient).includes(article.id),
  slug: article.id,
});

/** The app may have put a query behind the address. */
const articleAt = (url: unknown) => {
  // `…/articles/begin-to-walk?x=1` is cut to `…/articles/begin-to-walk`. A missing address becomes
  // the text "undefined", which matches no article.
  const path = String(url).split(/[?#]/)[0];
  return ARTICLES.find(({ id }) => path.endsWith(`/articles/${id}`));
};

/**
 * Newest first, as the smallest age leads. The copy keeps `sort` from reordering ARTICLES itself.
 */
const byAge = [...ARTICLES].sort((one, other) => one.age - other.age);

interface ArticleFilter {
  category?: string;
  /**
   * Exclusive, and compared as text, so it has to come in the form that `toISOString` gives.
   */
  publishDateRange?: { gt?: string };
}

/** Every language gets the English articles: there are no others here. */
const found = ({ category, publishDateRange }: ArticleFilter = {}) =>
  byAge.filter(
    (article) =>
      (!category || category === 'cat-for-you' || article.category === category) &&
      (!publishDateRange?.gt || publishedAt(article) > publishDateRange.gt),
  );

/** The articles that the editors put on top, each with its wide picture. */
const BANNERS = [
  ['build-your-plate', 'banner-plate'],
  ['begin-to-walk', 'banner-walk'],
  ['measure-blood-pressure-at-home', 'banner-cuff'],
];

export const articles: Domain = {
  rest(routes, { patientOf }) {
    const form = (context: Context) => recordOf(patientOf(context), originOf(context));

    routes.post('/articles/app-categories', (context) => success(context, CATEGORIES));
    routes.post('/articles/search', async (context) => {
      const search = await context.req.json();
      // The page is cut before the records are made, while its totals still count everything
      // found.
      const page = pageOf(found(search.filter), search);
      return success(context, { ...page, content: page.content.map(form(context)) });
    });
    routes.post('/articles/most-popular', (context) => success(context, byAge.slice(0, 5).map(form(context))));
    routes.get('/articles/recommended-reads/:id', (context) => {
      const article = ARTICLES.find(({ id }) => id === context.req.param('id'));
      if (!article) return refusal(context, 404, 'Article not found');
      return success(context, ARTICLES.filter(({ id }) => article.related.includes(id)).map(form(context)));
    });

    routes.post('/articles/saved', async (context) => {
      // Going through the ids keeps the latest saved first; filtering ARTICLES by them would lose
      // that order.
      const saved = savedBy(patientOf(context)).flatMap((id) => ARTICLES.filter((article) => article.id === id));
      const page = pageOf(saved, await context.req.json());
      const content = page.content.map((article) => ({ articleId: article.id, articles: [form(context)(article)] }));
      return success(context, { ...page, content });
    });
    for (const change of ['save', 'unsave']) {
      routes.post(`/articles/${change}`, async (context) => {
        const { articleId, url } = await context.req.json();
        const article = articleAt(url) ?? ARTICLES.find(({ id }) => id === articleId);
        if (!article) return refusal(context, 404, 'Article not found');
        const saved = savedBy(patientOf(context));
        // Removing comes first for both changes, so saving twice makes no duplicate: with [a, b],
        // saving b gives [b, a].
        if (saved.includes(article.id)) saved.splice(saved.indexOf(article.id), 1);
        if (change === 'save') saved.unshift(article.id);
        return success(context);
      });
    }

    routes.post('/app-banner/search', (context) => {
      const banners = BANNERS.map(([id, picture], index) => {
        // The cast hides a missing article: an id in BANNERS that ARTICLES lacks would make this
        // route throw.
        const article = form(context)(ARTICLES.find((each) => each.id === id) as Article);
        const imageUrl = `${originOf(context)}/pictures/${picture}.png`;
        return { ...article, imageUrl, rsvpLink: article.url, external: false, displayOrder: index + 1 };
      });
      return success(context, pageOf(banners, {}));
    });
  },
};
