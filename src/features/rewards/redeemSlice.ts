/*
 * Runs the reward store: it loads the catalogue and the patient's redeems, spends points on a
 * reward, sends surveys and counts views. Loading is a chain: categories, then rewards, whose
 * arrival makes the reducer dispatch loadRedeemList, whose answer is merged with them into data.
 * Surveys wait in the state and leave through a queue that starts when one is submitted or the
 * connection returns. Several reducer cases thus start work through the action's asyncDispatch and
 * return without its result. initRedeemStore must have stored the services before any of this.
 */
import { trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { isDue, load } from '#/api/load';
import { createQueue } from '#/api/queue/queue';
import type { RedeemRecord, RewardCategory, RewardSurveyRequest, RewardTemplate } from '#/api/records/rewardRecords';
import type { NewRedeem, RedeemRequest } from '#/api/redeemApi';
import { getRewardCategories, getRewardItems } from '#/api/rewardsApi';
import { write } from '#/api/write';
import type { AppServices } from '#/store/services';
import { createActions, type PlainAction, type Reducer, type Thunk } from '#/store/store';
import { getPatientReward, loadPointsList } from './pointsSlice';
import { mergeRewards, type RewardItem, STATUS } from './rewardItems';

const actions = createActions(
  [
    'UPLOAD_REDEEM_VIEWS',
    'RESOLVE_ADD_REDEEM_VIEWS',
    'SHOW_SURVEY_POPUP',
    'ADD_SURVEY_REQUEST',
    'PROMISE_SUBMIT_SURVEY',
    'RESOLVE_SUBMIT_SURVEY',
    'REJECT_SUBMIT_SURVEY',
    'PROMISE_REWARD_REDEEM',
    'RESOLVE_REWARD_REDEEM',
    'REJECT_REWARD_REDEEM',
    'PROMISE_LOAD_REDEEM_TEMPLATES_LIST',
    'RESOLVE_LOAD_REDEEM_TEMPLATES_LIST',
    'REJECT_LOAD_REDEEM_TEMPLATES_LIST',
    'PROMISE_LOAD_REDEEM_LIST',
    'RESOLVE_LOAD_REDEEM_LIST',
    'REJECT_LOAD_REDEEM_LIST',
    'RESOLVE_LOAD_REDEEM_CATEGORIES',
  ],
  'REDEEM',
);

export type SurveyAnswers = Pick<RewardSurveyRequest, 'status' | 'surveys' | 'comment'>;

declare module '#/store/store' {
  interface ActionFields {
    'REDEEM::PROMISE_LOAD_REDEEM_TEMPLATES_LIST': {};
    'REDEEM::RESOLVE_LOAD_REDEEM_CATEGORIES': { categories: RewardCategory[] };
    'REDEEM::RESOLVE_LOAD_REDEEM_TEMPLATES_LIST': { data: { content: RewardTemplate[] } };
    'REDEEM::REJECT_LOAD_REDEEM_TEMPLATES_LIST': { error: unknown };
    'REDEEM::PROMISE_LOAD_REDEEM_LIST': {};
    'REDEEM::RESOLVE_LOAD_REDEEM_LIST': { data: RedeemRecord[]; pageInfo?: object };
    'REDEEM::REJECT_LOAD_REDEEM_LIST': { error: unknown };
    'REDEEM::PROMISE_REWARD_REDEEM': {};
    'REDEEM::RESOLVE_REWARD_REDEEM': { id: string; rewardRedeem: NewRedeem };
    'REDEEM::REJECT_REWARD_REDEEM': { id: string; error: unknown };
    'REDEEM::ADD_SURVEY_REQUEST': { params: Omit<RewardSurveyRequest, 'timetoken'> };
    'REDEEM::PROMISE_SUBMIT_SURVEY': { reqId: string };
    'REDEEM::RESOLVE_SUBMIT_SURVEY': { reqId: string; res: unknown };
    'REDEEM::REJECT_SUBMIT_SURVEY': { reqId: string; error: unknown };
    'REDEEM::UPLOAD_REDEEM_VIEWS': { id: string };
    'REDEEM::RESOLVE_ADD_REDEEM_VIEWS': { id?: string; views?: number };
  }
}

/** Holds no list while it loads, nor after a failure. */
interface LoadedList<Item> {
  loading: boolean;
  lastLoadTime?: number | null;
  data?: Item[];
  pageInfo?: object;
  loadError?: unknown;
}

/**
 * The merged data outlives a reload: the two lists are emptied while they load, but data stays
 * until a new merge replaces it, so there is still something to show.
 */
interface RedeemState {
  /** The rewards merged with the patient's redeems. */
  data: RewardItem[];
  redeemTemplates: LoadedList<RewardTemplate>;
  redeemList: LoadedList<RedeemRecord>;
  rewardRedeemSubmitting: boolean;
  /**
   * A request stays in offlineRatingRequests until it has been sent successfully, and submittingId
   * names the one on its way.
   */
  rating: { offlineRatingRequests: RewardSurveyRequest[]; submitting: boolean; submittingId: string | null };
  /** In display order. */
  categories: RewardCategory[];
}

const initialRedeemState: RedeemState = {
  data: [],
  redeemTemplates: { loading: false, lastLoadTime: null, data: [] },
  redeemList: { loading: false, lastLoadTime: null, data: [] },
  rewardRedeemSubmitting: false,
  rating: { offlineRatingRequests: [], submitting: false, submittingId: null },
  categories: [],
};

let app: AppServices;

/**
 * This takes the place of a whole LoadedList, so the old list and its lastLoadTime go.
 */
const LOADING = { loading: true, loadError: null };
const NOT_SENDING = { submitting: false, submittingId: null };

const loaded = <Item>(data: Item[], pageInfo?: object) => ({
  loading: false,
  lastLoadTime: Date.now(),
  data,
  pageInfo,
});

/**
 * Gives a new array and copies only the matching item. An id that no item has leaves the items as
 * they were.
 */
const changed = ({ data }: RedeemState, id: string | undefined, change: Partial<RewardItem>) =>
  data.map((item) => (item.id === id ? { ...item, ...change } : item));

/** The catalogue comes from the content service, while the GraphQL back end knows rewards by global ids. */
const withGlobalIds = (template: RewardTemplate): RewardTemplate => ({
  ...template,
  id: btoa(`reward_redeem_template:${template.id}`),
  parentTemplateId: btoa(template.parentTemplateId),
});

const redeemReducer: Reducer<RedeemState> = (state = initialRedeemState, action) => {
  const { rating } = state;
  switch (action.type) {
    case 'USER_PROFILE::RESOLVE_EDIT_LANGUAGE_PREFERENCE':
      action.asyncDispatch(loadRedeemTemplatesList());
      return state;
    case actions.PROMISE_LOAD_REDEEM_TEMPLATES_LIST:
      return { ...state, redeemTemplates: LOADING };
    case actions.RESOLVE_LOAD_REDEEM_CATEGORIES:
      return { ...state, categories: action.categories };
    case actions.RESOLVE_LOAD_REDEEM_TEMPLATES_LIST: {
      const { content, ...pageInfo } = action.data;
      // With isHV the ids stay as they come. Otherwise an id of 7 becomes the Base64 form of
      // reward_redeem_template:7, while parentTemplateId is encoded without a prefix.
      const templates = app.store.getState().functionality.isHV ? content : content.map(withGlobalIds);
      // The redeems are asked for only now because their merge needs these templates in the state.
      action.asyncDispatch(loadRedeemList());
      return { ...state, redeemTemplates: loaded(templates, pageInfo) };
    }
    case actions.REJECT_LOAD_REDEEM_TEMPLATES_LIST:
      return { ...state, redeemTemplates: { loading: false, loadError: action.error } };
    case actions.PROMISE_LOAD_REDEEM_LIST:
      return { ...state, redeemList: LOADING };
    case actions.RESOLVE_LOAD_REDEEM_LIST: {
      // The catalogue is being loaded again, or failed to be: a merge would empty the store.
      const templates = state.redeemTemplates.data;
      // An empty catalogue is still merged; only a missing one leaves data alone. The redeems are
      // stored either way, and the next catalogue to arrive asks for them again.
      const data = templates ? mergeRewards(action.data, templates) : state.data;
      return { ...state, data, redeemList: loaded(action.data, action.pageInfo) };
    }
    case actions.REJECT_LOAD_REDEEM_LIST:
      return { ...state, redeemList: { loading: false, loadError: action.error } };

    case actions.PROMISE_REWARD_REDEEM:
      return { ...state, rewardRedeemSubmitting: true };
    case actions.RESOLVE_REWARD_REDEEM: {
      const { redeemTemplate, redeemDate, discountCode, shippingInfo } = action.rewardRedeem;
      // Prefers the template named in the answer if the store lists it, otherwise the id that was
      // asked for. An answer without redeemTemplate thus still marks the requested item.
      const id = state.data.find((item) => item.id === redeemTemplate?.id)?.id ?? action.id;
      const data = changed(state, id, { redeemDate, discountCode, shippingInfo, status: STATUS.REDEEMED });
      return { ...state, data, rewardRedeemSubmitting: false };
    }
    case actions.REJECT_REWARD_REDEEM:
      return { ...state, rewardRedeemSubmitting: false };

    case actions.ADD_SURVEY_REQUEST: {
      // Comes before the check for duplicates, so submitting a survey that is still waiting starts
      // the queue once more without adding a second copy. The answers given first are the ones
      // kept.
      action.asyncDispatch(uploadSurveyRequest());
      if (rating.offlineRatingRequests.some(({ id }) => id === action.params.id)) return state;
      // Stamped when the survey is queued, not when it is sent, so a retry carries the same
      // timetoken.
      const request = { ...action.params, timetoken: `${Date.now()}9999` };
      return { ...state, rating: { ...rating, offlineRatingRequests: [...rating.offlineRatingRequests, request] } };
    }
    case 'NET_INFO::CONNECTION_CHANGE':
      // Surveys left over from a failed or offline attempt get their next chance here.
      if (action.isConnected) action.asyncDispatch(uploadSurveyRequest());
      return state;
    case actions.PROMISE_SUBMIT_SURVEY:
      return { ...state, rating: { ...rating, submitting: true, submittingId: action.reqId } };
    case actions.RESOLVE_SUBMIT_SURVEY: {
      // Leaving this list is what keeps the survey from being sent again. The answer then becomes
      // the item's only survey entry.
      const offlineRatingRequests = rating.offlineRatingRequests.filter(({ id }) => id !== action.reqId);
      const data = changed(state, action.reqId, { survey: [action.res] });
      return { ...state, data, rating: { offlineRatingRequests, ...NOT_SENDING } };
    }
    case actions.REJECT_SUBMIT_SURVEY:
      trackWithProperties(events.EVENT_UPLOAD_REDEEM_SURVEY_FAILED, {
        [events.PROPERTIES_FAILED_REASON]: action.error,
      });
      // The request remains in offlineRatingRequests, so a later start of the queue finds it
      // again.
      return { ...state, rating: { ...rating, ...NOT_SENDING } };

    case actions.UPLOAD_REDEEM_VIEWS:
      action.asyncDispatch(uploadRedeemViews(action.id));
      return state;
    case actions.RESOLVE_ADD_REDEEM_VIEWS:
      // Without an answer the id is undefined and matches no item. The count is the one the back
      // end reports, not one added up here.
      return { ...state, data: changed(state, action.id, { views: action.views }) };

    case 'APP::LOGOUT_RESET':
      // Surveys still waiting to be sent go as well, so they cannot be sent for the next patient.
      return initialRedeemState;
    default:
      return state;
  }
};

export function initRedeemStore(services: AppServices) {
  app = services;
  return redeemReducer;
}

const mayLoad = ({ loading, lastLoadTime }: LoadedList<unknown>, force: boolean) =>
  !loading && (force || isDue(lastLoadTime));

/** The categories, then the rewards; the patient's redeems follow. */
export const loadRedeemTemplatesList =
  (force = true): Thunk<Promise<void>> =>
  (dispatch, getState) =>
    dispatch(
      load({
        // Without the redeems nothing shows.
        when: ({ redeem }) => mayLoad(redeem.redeemTemplates, force || !redeem.redeemList.data),
        promise: { type: actions.PROMISE_LOAD_REDEEM_TEMPLATES_LIST },
        // The categories are dispatched as soon as they are there, so they remain even if the
        // rewards then fail; if the categories fail, the rewards are not asked for. getState is
        // called anew to give getRewardItems the state after that dispatch.
        request: async (state) => {
          const { data } = await getRewardCategories(state);
          dispatch({ type: actions.RESOLVE_LOAD_REDEEM_CATEGORIES, categories: data ?? [] });
          return getRewardItems(getState());
        },
        resolve: ({ data }) => ({ type: actions.RESOLVE_LOAD_REDEEM_TEMPLATES_LIST, data }),
        reject: (error) => ({ type: actions.REJECT_LOAD_REDEEM_TEMPLATES_LIST, error }),
        failureEvent: events.EVENT_LOAD_REDEEM_TEMPLATES_LIST_FAILED,
      }),
    );

/**
 * One request for up to 200 redeems serves both the list and the check after a lost answer.
 */
const askForRedeems = () => app.api!.redeem.getRewardRedeemList({ count: 200, page: 1 });

export const loadRedeemList = (force = true) =>
  load({
    topic: 'rewards',
    // Even a forced call does nothing while the list is loading.
    when: ({ redeem }) => mayLoad(redeem.redeemList, force),
    promise: { type: actions.PROMISE_LOAD_REDEEM_LIST },
    request: askForRedeems,
    resolve: ({ data, pageInfo }) => ({ type: actions.RESOLVE_LOAD_REDEEM_LIST, data, pageInfo }),
    reject: (error) => ({ type: actions.REJECT_LOAD_REDEEM_LIST, error }),
    failureEvent: events.EVENT_LOAD_REDEEM_LIST_FAILED,
  });

/**
 * One at a time: a call during another one does nothing. Points are spent once: after a lost answer the back end is
 * asked whether it has taken them.
 */
export const doRewardRedeem =
  ({
    callback,
    ...request
  }: RedeemRequest & { callback?(result: { error: string | null }): void }): Thunk<Promise<void>> =>
  async (dispatch) => {
    const { id } = request;
    const outcome = await dispatch(
      write({
        topic: 'rewards',
        // The flag is set by PROMISE_REWARD_REDEEM and cleared by the resolve and reject actions
        // alike, so it bars a second spend in between.
        when: ({ redeem }) => !redeem.rewardRedeemSubmitting,
        promise: { type: actions.PROMISE_REWARD_REDEEM },
        request: (): Promise<NewRedeem> => app.api!.redeem.rewardRedeem(request),
        // A reward is redeemed once. The answer tells where it goes, whatever address was given since.
        findSent: async () => (await askForRedeems()).data.find(({ redeemTemplate }) => redeemTemplate.id === id),
        resolve: (rewardRedeem) => ({ type: actions.RESOLVE_REWARD_REDEEM, id, rewardRedeem }),
        reject: (error) => ({ type: actions.REJECT_REWARD_REDEEM, id, error }),
        reload: loadRedeemList,
        failureEvent: events.EVENT_REWARD_REDEEM_FAILED,
      }),
    );
    // In these two outcomes callback is not called, so a caller must not wait for it.
    if (outcome === 'busy' || outcome === 'patientLeft') return;
    // Runs after failures too, so that balance and history follow what the back end has booked.
    // Neither load is awaited.
    dispatch(getPatientReward());
    dispatch(loadPointsList());
    // Only 'taken' counts as success; for other outcomes the caller gets this fixed text and not
    // the cause.
    callback?.({ error: outcome === 'taken' ? null : 'Something went wrong!' });
  };

/**
 * The callbacks read app only when they run, so the queue can be created here, before
 * initRedeemStore is called.
 */
const surveys = createQueue<RewardSurveyRequest>({
  topic: 'rewards',
  waiting: ({ redeem }) => redeem.rating.offlineRatingRequests,
  // The same id is the reqId of the three actions below. ADD_SURVEY_REQUEST keeps it unique among
  // the waiting requests.
  keyOf: ({ id }) => id,
  send: (request) => app.api!.redeem.insertRewardRedeemSurvey(request),
  promise: ({ id }) => ({ type: actions.PROMISE_SUBMIT_SURVEY, reqId: id }),
  resolve: ({ id }, res) => ({ type: actions.RESOLVE_SUBMIT_SURVEY, reqId: id, res }),
  reject: ({ id }, error) => ({ type: actions.REJECT_SUBMIT_SURVEY, reqId: id, error }),
});

export const uploadSurveyRequest = () => surveys.start();

/**
 * Sends nothing itself: the reducer adds the timetoken, stores the request and starts the queue.
 * The id has to be that of the item in data, because the answer is written to the item with this
 * id.
 */
export const submitSurvey = (id: string, parentTemplateId: string, answers: SurveyAnswers): PlainAction => ({
  type: actions.ADD_SURVEY_REQUEST,
  params: { ...answers, id, parentTemplateId },
});

export const addRedeemViews = (id: string): PlainAction => ({ type: actions.UPLOAD_REDEEM_VIEWS, id });

/** A page that closes because the patient signs out counts no view. */
export const uploadRedeemViews = (id: string) =>
  load({
    ungated: true,
    when: ({ auth }) => auth.isLoggedIn,
    request: () => app.api!.redeem.addRedeemViews(id),
    resolve: (answer) => ({ type: actions.RESOLVE_ADD_REDEEM_VIEWS, id: answer?.id, views: answer?.views }),
    failureEvent: events.EVENT_UPLOAD_REDEEM_VIEWS_FAILED,
  });
