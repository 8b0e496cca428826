/*
 * Tests the article calls in two ways. The first tests run against the app from `signedInApp` and
 * follow what saving does to later reads. The others replace `fetch` through `sent` and look at
 * the address and body a call produces, for the locale, the category and the choice of server.
 * State is passed to each call explicitly, so a test can alter a copy without touching the store.
 */
import { translator } from '#/i18n/translator';
import type { AppState } from '#/store/store';
import { signedInApp } from '#/testing/signedInApp';
import * as articles from './articlesApi';

// The translator is shared by the tests, so a changed locale would carry over into the next one.
afterEach(() => {
  translator.locale = 'en';
});

test('an article that was saved is in the saved list until it is taken out', async () => {
  const { app } = signedInApp(true);
  const state = app.store.getState();
  const categories = (await articles.getArticleCategories(state)).data ?? [];
  // Categories are searched by id, so the id is looked up from the slug first.
  const food = categories.find(({ slug }) => slug === 'food')?.id ?? '';
  const [article, other] =
    (await articles.getArticlesByCategoryOrPatientId({ category: food }, state)).data?.content ?? [];
  expect(article).toMatchObject({ saved: false, url: expect.stringContaining(`/pages/articles/${article.id}`) });

  // The address saved here has a query that the article's own lacks; the article must still be
  // found by its id.
  await articles.saveArticlesByArticleId(article.id, `${article.url}?platform=app`, state);
  await articles.saveArticlesByArticleId(other.id, other.url, state);
  const saved = async () =>
    (await articles.getSavedArticlesByMemberId({}, state)).data?.content.map((each) => each.articleId);
  // The article saved last comes first. Saved entries carry the article's id as `articleId`.
  expect(await saved()).toEqual([other.id, article.id]);
  await articles.unsaveArticlesByArticleId(other.id, other.url, state);
  expect(await saved()).toEqual([article.id]);

  const reads = (await articles.getRecommendedArticlesByArticleId(article.id, state)).data ?? [];
  expect(reads.length).toBeGreaterThan(0);
  // The saved flag has to show in other lists as well, not just in the saved one.
  expect((await articles.getTopPopularArticles(state)).data?.find(({ id }) => id === article.id)?.saved).toBe(true);
  expect((await articles.getAppBanners(state)).data?.content[0]).toMatchObject({ imageUrl: expect.any(String) });
});

test('an article counts as new when it came after the last look', async () => {
  const { app } = signedInApp(true);
  const find = async (lastViewTime: number) =>
    (await articles.checkNewArticlesByPatientId({ lastViewTime }, app.store.getState())).data?.content.length;
  expect(await find(0)).toBe(1);
  // 86,400,000 ms are one day, so the last look lies in the future and no article can be newer.
  expect(await find(Date.now() + 86_400_000)).toBe(0);
});

/** What a call sends. */
async function sent(state: AppState, call: (state: AppState) => Promise<unknown>) {
  // Records the request and answers with a bare success code, so a call under test has to cope
  // with an answer without data.
  const request = jest.fn(async (..._: Parameters<typeof fetch>) => new Response('{"code":200}'));
  globalThis.fetch = request;
  await call(state);
  // Takes the first request; a call that sends none fails on this line.
  const [[url, init]] = request.mock.calls;
  return { url: String(url), body: init?.body ? JSON.parse(String(init.body)) : undefined };
}

// The locale sets the language: en-VN gives 'vi' and zh-Hant gives 'zh-tw'. The category 'mine'
// has the slug 'for-you', for which neither category nor patient is sent. An id that is not in the
// list is still searched as an ordinary category.
test.each([
  ['en-VN', 'cat-1', { language: 'vi', category: 'cat-1', patientId: '1001' }],
  ['zh-Hant', 'mine', { language: 'zh-tw' }],
  ['en', 'unknown', { language: 'en', category: 'unknown', patientId: '1001' }],
] as const)('in %s the category %s is searched by %j', async (locale, category, filter) => {
  const { app } = signedInApp(true);
  translator.locale = locale;
  const state = app.store.getState();
  const categories = [
    { id: 'cat-1', name: '', slug: 'food' },
    { id: 'mine', name: '', slug: 'for-you' },
  ];
  // The categories are put into a copy of the state, because the slug is looked up there and not
  // passed by the caller.
  const { body } = await sent({ ...state, education: { ...state.education, categories } }, (held) =>
    articles.getArticlesByCategoryOrPatientId({ category, options: { page: 3 } }, held),
  );
  // Page 3 comes from the caller, while the size of 15 is filled in by the call.
  expect(body).toEqual({ pageInfo: { page: 3, size: 15, pagination: true }, filter });
});

test('with the GraphQL back end articles have their own server, banners have not', async () => {
  const state = signedInApp(false).app.store.getState();
  // Gives the articles an address of their own, so that the two servers can be told apart in the
  // expectations.
  const currentServer = { ...state.serverConfig.currentServer, articlesRestUrl: 'https://articles' };
  const held = { ...state, serverConfig: { ...state.serverConfig, currentServer } };
  expect((await sent(held, articles.getArticleCategories)).url).toBe('https://articles/v1/hv/articles/app-categories');
  expect((await sent(held, articles.getAppBanners)).url).toContain(`${currentServer.hvRestUrlV2}/v1/hv/app-banner`);
});
