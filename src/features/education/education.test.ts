/*
 * Tests the education features: paging and saving of articles, the handling of links inside an
 * article, and the choice and answering of tips. The tests of loading and answering run real
 * thunks in an app with a local back end, whose faults slow down or drop requests. The others pass
 * made-up addresses, readings and earlier tips straight to the functions and look at the result.
 * The console is silenced before each test and restored afterwards.
 */
import type { EducationTip } from '#/api/records/educationRecords';
import { settled } from '#/testing/localBackend';
import { onlineApp, reconnect } from '#/testing/logsTesting';
import { reading, setOnline } from '#/testing/measurementsTesting';
import { ARTICLES } from '../../../local-backend/content/articles';
import { tipsOf } from '../../../local-backend/domains/tips';
import { articleIdOf, linkedArticle, staysInArticle } from './articleLinks';
import { loadArticleCategories, loadMoreArticlesByCategory, loadSavedArticles, saveArticle } from './articleLoads';
import { makeArticlesSelector, makeSavedArticlesSelector } from './educationSelectors';
import { nextTip } from './tipChoice';
import { editTips, loadTipsFormServer, pendingTipsSelector } from './tipsSlice';

beforeEach(() => jest.spyOn(console, 'log').mockImplementation(() => {}));
afterEach(() => jest.restoreAllMocks());

test('scrolling twice on a slow line skips no page, and the saved list loads beside a category', async () => {
  const { app, backend } = onlineApp(true, 'maria');
  const { dispatch, getState } = app.store;
  await dispatch(loadArticleCategories());
  await settled();
  backend.faults.add({ kind: 'delay', path: 'articles/search', milliseconds: 20 });
  // Both calls are made before the delayed answer to the first. The second must be refused and not
  // move on a page, or a part of the list would be missing.
  await Promise.all([1, 2].map(() => dispatch(loadMoreArticlesByCategory('cat-for-you'))));
  expect(getState().education.articles['cat-for-you'].content).toHaveLength(ARTICLES.length);

  const [{ id, linkUrl }] = makeArticlesSelector()(getState()).activeArticles;
  await dispatch(saveArticle({ id, url: linkUrl, callback() {} }));
  // Makes sure that another load is still running, since the point is that the saved list needn't
  // wait for it.
  expect(getState().education.loadingArticles).toBe(true);
  await dispatch(loadSavedArticles());
  expect(makeSavedArticlesSelector()(getState()).activeArticles).toMatchObject([{ id }]);
  await settled();

  setOnline(app, false);
  const callback = jest.fn();
  await dispatch(saveArticle({ id, url: linkUrl, callback }));
  // A save made off line isn't kept for later: the caller hears of the failure at once.
  expect(callback).toHaveBeenCalledWith('Error::');
});

/**
 * The open article. Its folder on read.example is what the addresses below are measured against.
 */
const OPEN = 'https://read.example/articles/salt?platform=app';
const IN_APP = 'platform=app&utm_source=hv-app&utm_medium=direct';

// An anchor on the same page stays and opens nothing. A neighbour in the folder opens with the
// app's parameters, placed after its own query and before its anchor. A host that merely begins
// like the article's is a different folder, and about:blank has none, so neither opens.
test.each([
  [`${OPEN}#part-2`, true, undefined],
  ['https://read.example/articles/sleep', false, `https://read.example/articles/sleep?${IN_APP}`],
  ['https://read.example/articles/sleep?a=1#b', false, `https://read.example/articles/sleep?a=1&${IN_APP}#b`],
  ['https://read.example.evil.test/articles/sleep', false, undefined],
  ['about:blank', false, undefined],
])('a link to %s stays: %s, and opens %s', (address, stays, opens) => {
  expect(staysInArticle(address, OPEN)).toBe(stays);
  expect(linkedArticle(address, OPEN)).toBe(opens);
});

test('an id from a link is its plain last name', () => {
  // The query goes first, or the slash in it would make 'y' the last name. '100%' is no valid
  // escape, so it is kept as it stands.
  expect(['a/low%20salt?x=/y', 'a/100%'].map(articleIdOf)).toEqual(['low salt', '100%']);
});

describe('tips', () => {
  const DAY = 86_400;
  // By default two readings fall in the last week and one before it, which is enough for a tip.
  const pressures = (systolic: number, diastolic: number, days = [1, 2, 10]) =>
    days.map((age) => reading('BP', Date.now() / 1000 - age * DAY, { vitals: { systolic, diastolic } }));
  // Carries just the two fields that these cases vary, hence the cast.
  const had = (category: string, days: number) =>
    ({ category, createdAt: new Date(Date.now() - days * DAY * 1000).toISOString() }) as EducationTip;

  // Either value alone can make the level HIGH. Between the levels lie gaps: 129.5 is neither
  // normal nor high, and 85/85 fits none, so no tip is chosen.
  test.each([
    [135, 55, 'HIGH'],
    [120, 85, 'HIGH'],
    [110, 70, 'NORMAL'],
    [85, 70, 'LOW'],
    [85, 85, undefined],
    [129.5, 70, undefined],
  ])('means of %d/%d ask for %s', (systolic, diastolic, level) => {
    expect(nextTip([], pressures(systolic, diastolic))?.level).toBe(level);
  });

  test('one comes after two weeks, with two readings in the last one, on a subject that is new', () => {
    // Fifteen days is long enough ago for a new tip, and these four subjects leave one that the
    // patient hasn't had. Below, 13 days is too soon, and ages of 1, 8 and 9 days leave a single
    // reading in the last week.
    const earlier = ['DIET', 'EXERCISE', 'MEDICATIONS', 'LIFE_STYLE'].map((category) => had(category, 15));
    expect(nextTip(earlier, pressures(110, 70))?.category).toBe('GENERALIZED_AWARENESS');
    expect(nextTip([had('DIET', 13)], pressures(110, 70))).toBeUndefined();
    expect(nextTip([], pressures(110, 70, [1, 8, 9]))).toBeUndefined();
  });

  test.each(['id', 'tempId'])('two readings with one %s count once', (name) => {
    // Counted once, the high reading gives a systolic mean of (170 + 3 × 110) / 4 = 125, which is
    // normal. Counted twice it would be 670 / 5 = 134.
    const [high, ...normal] = [...pressures(170, 70, [1]), ...pressures(110, 70, [2, 3, 4])];
    // The computed name comes last and overrides the differing tempId when that is the shared
    // field. In the other case the tempIds differ, and the shared id alone must be enough.
    const twice = [1, 2].map((copy) => ({ ...high, tempId: `${copy}`, [name]: 'same' }));
    expect(nextTip([], [...twice, ...normal])?.level).toBe('NORMAL');
  });

  test('only the newest waits, and of two answers given off line the later one arrives', async () => {
    const { app, backend, patient } = onlineApp(false, 'maria');
    const { dispatch, getState } = app.store;
    // Clears the answers in the back end's own records, so that both tips are open when the app
    // loads them.
    for (const tip of tipsOf(patient)) tip.marked = null;
    const { id } = tipsOf(patient)[1];
    await dispatch(loadTipsFormServer());
    await settled();
    expect(pendingTipsSelector(getState())).toMatchObject([{ id }]);

    // Keeps both answers from arriving until the faults are cleared and the app reconnects.
    backend.faults.add({ kind: 'drop', path: 'editEducationTips' });
    dispatch(editTips({ id, marked: false, helpful: null }));
    dispatch(editTips({ id, marked: true, helpful: null }));
    await settled();
    expect(pendingTipsSelector(getState())).toHaveLength(1);
    backend.faults.clear();
    reconnect(app);
    await settled();
    // The second tip was answered with false and then true; true is what must remain, whatever the
    // order of sending.
    expect(tipsOf(patient).map(({ marked }) => marked)).toEqual([false, true]);
    expect(pendingTipsSelector(getState())).toEqual([]);
  });
});
