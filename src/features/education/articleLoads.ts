/*
 * Builds the thunks that fetch the education lists and that save or unsave an article. Each
 * describes its request and the actions for its outcome, and leaves the sending to the shared
 * `load` and `write`. Category and saved lists both register under a kind of load in the state,
 * and that record decides whether another page may be asked for. The number of a further page
 * comes from how many articles are held. Saving also answers the caller through a callback, beside
 * the action for the store.
 */
import * as events from '#/analytics/events';
import * as api from '#/api/articlesApi';
import { load } from '#/api/load';
import { write } from '#/api/write';
import type { AppState, PlainAction, Thunk } from '#/store/store';
import { actions, type ListLoad, PAGE_SIZE } from './educationState';

/** Off line these two fail, so that the tab can say why it is empty. */
export const loadArticleCategories = () =>
  load({
    ungated: true,
    promise: { type: actions.PROMISE_LOAD_CATEGORIES },
    request: api.getArticleCategories,
    // A missing list becomes an empty one, so the reducer always gets something to go through.
    resolve: ({ data }) => ({ type: actions.RESOLVE_LOAD_CATEGORIES, data: data ?? [] }),
    reject: (error) => ({ type: actions.REJECT_LOAD_CATEGORIES, error }),
    failureEvent: events.EVENT_GET_EDUCATION_CATEGORIES_LIST_FAILED,
  });

export const loadEditorPickedArticles = () =>
  load({
    ungated: true,
    promise: { type: actions.PROMISE_LOAD_APP_BANNERS },
    request: api.getAppBanners,
    resolve: ({ data }) => ({ type: actions.RESOLVE_LOAD_APP_BANNERS, data }),
    reject: (error) => ({ type: actions.REJECT_LOAD_APP_BANNERS, error }),
    failureEvent: events.EVENT_GET_APP_BANNERS_FAILED,
  });

/** A further page waits for every other load; a first page only for one of its own kind. */
const isFree = ({ education: { runningLoads } }: AppState, kind: ListLoad) =>
  kind === 'more' ? runningLoads.length === 0 : !runningLoads.includes(kind);

/**
 * Pages count from 1. If a page had 10 items, none held would give page 1 and 20 held page 3; with
 * 25 held it would be page 3 again, since that one isn't full yet.
 */
const pageAfter = (held: unknown[] = []) => Math.floor(held.length / PAGE_SIZE) + 1;

const loadCategoryPage = (category: string, kind: ListLoad, page: number) =>
  load({
    topic: 'articles',
    // An empty category names no list, so nothing is requested for it.
    when: (state) => category !== '' && isFree(state, kind),
    promise: { type: actions.PROMISE_LOAD_ARTICLES, kind },
    request: (state) => api.getArticlesByCategoryOrPatientId({ category, options: { page } }, state),
    // The kind is the same as in the action that announced the load, so the reducer can tell which
    // of several has ended.
    resolve: ({ data }) => ({ type: actions.RESOLVE_LOAD_ARTICLES, data, category, page, kind }),
    reject: (error) => ({ type: actions.REJECT_LOAD_ARTICLES, kind, error }),
    failureEvent: events.EVENT_GET_EDUCATION_ARTICLES_LIST_FAILED,
    failureProperties: (error) => ({ [events.PROPERTIES_FAILED_REASON]: error, category }),
  });

export const loadArticlesByCategory = (category: string) => loadCategoryPage(category, 'category', 1);

/**
 * The page is worked out when the thunk is dispatched. A second call before the answer arrives
 * gets the same number, and isFree then refuses it because the first is still running. A category
 * not yet held starts at page 1.
 */
export const loadMoreArticlesByCategory =
  (category: string): Thunk<Promise<void>> =>
  (dispatch, getState) =>
    dispatch(loadCategoryPage(category, 'more', pageAfter(getState().education.articles[category]?.content)));

/**
 * Success has an action of its own, as the saved list is held apart from the categories, but a
 * failure shares the one of the category lists.
 */
const loadSavedPage = (kind: ListLoad, page: number) =>
  load({
    topic: 'articles',
    when: (state) => isFree(state, kind),
    promise: { type: actions.PROMISE_LOAD_ARTICLES, kind },
    request: (state) => api.getSavedArticlesByMemberId({ options: { page } }, state),
    resolve: ({ data }) => ({ type: actions.RESOLVE_LOAD_SAVED_ARTICLES, data, page, kind }),
    reject: (error) => ({ type: actions.REJECT_LOAD_ARTICLES, kind, error }),
    failureEvent: events.EVENT_GET_SAVED_EDUCATION_ARTICLES_LIST_FAILED,
  });

export const loadSavedArticles = () => loadSavedPage('saved', 1);

export const loadMoreSavedArticles = (): Thunk<Promise<void>> => (dispatch, getState) =>
  dispatch(loadSavedPage('more', pageAfter(getState().education.savedArticles.content)));

/**
 * No action marks its start or its failure, so a failure here shows up in the analytics event
 * alone.
 */
export const loadRecommendedArticlesByArticleId = (id: string) =>
  load({
    request: (state) => api.getRecommendedArticlesByArticleId(id, state),
    resolve: ({ data }) => ({ type: actions.RESOLVE_LOAD_RECOMMENDED_ARTICLES, id, data: data ?? [] }),
    failureEvent: events.EVENT_GET_EDUCATION_RECOMMENDED_ARTICLES_LIST_FAILED,
  });

interface SaveRequest {
  id: string;
  url: string;
  /** Gets null on success, before the slice has the change. What could not be sent has failed. */
  callback(error: string | null): void;
}

const FAILED = 'Error::';

/**
 * Shared by saving and unsaving, which differ in the call, the action on success and the failure
 * event. The extra event properties may be left out, since spreading undefined adds nothing.
 */
const changeSaved =
  (
    { id, url, callback }: SaveRequest,
    send: typeof api.saveArticlesByArticleId,
    resolve: PlainAction,
    [failureEvent, properties]: [string, object?],
  ): Thunk<Promise<void>> =>
  async (dispatch) => {
    const outcome = await dispatch(
      write({
        topic: 'articles',
        request: (state) => send(id, url, state),
        // What is saved twice is saved once.
        findSent: (state) => send(id, url, state),
        // Runs once the change is accepted; the action it returns is what goes to the store.
        resolve() {
          callback(null);
          return resolve;
        },
        failureEvent,
        failureProperties: (error) => ({ [events.PROPERTIES_FAILED_REASON]: error, ...properties }),
      }),
    );
    // Every outcome but 'taken' ends here, so the caller isn't left waiting. It gets a fixed text,
    // while the actual error goes to the failure event.
    if (outcome !== 'taken') callback(FAILED);
  };

export const saveArticle = (request: SaveRequest) =>
  changeSaved(request, api.saveArticlesByArticleId, { type: actions.RESOLVE_SAVE_ARTICLE, id: request.id }, [
    events.EVENT_SAVE_ARTICLE_FAILED,
  ]);

/**
 * The flag concerns the local list alone. It is split off here and travels in the action, not in
 * the request.
 */
export const unsaveArticle = ({
  updateLocalSavedList = false,
  ...request
}: SaveRequest & { updateLocalSavedList?: boolean }) =>
  changeSaved(
    request,
    api.unsaveArticlesByArticleId,
    { type: actions.RESOLVE_UNSAVE_ARTICLE, id: request.id, updateLocalSavedList },
    [events.EVENT_UNSAVE_ARTICLE_FAILED, { id: request.id }],
  );
