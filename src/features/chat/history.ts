import { trackWithProperties } from '#/analytics/client';
import { EVENT_LOAD_MESSAGE_FAILED, EVENT_LOAD_MESSAGE_SUCCESS } from '#/analytics/events';
import { getHistoryMessages, type HistoryQuery } from '#/api/chatApi';
import { load } from '#/api/load';
import type { HistoryItem } from '#/api/records/chatRecords';
import { setAppBadge } from '#/platform/appBadge';
import type { Action, AppState, AsyncDispatch, Thunk } from '#/store/store';
import { loadsFor, withMessages, withoutConfirmedFiles } from './arrivals';
import { failureOf, hasBubble, isMarker, isSystemMarker, searchTokenBelow, timetokenOf, unreadIn } from './messages';
import { placeLastReadMarker, withSystemMessagesRead } from './readMarkers';
import { actions, type ChatState, type HistoryPage, heldMessages, isChatShown } from './state';

const OLDER_PAGE = 25;
const NEWEST_PAGE = 20;

const loadPage = (
  name: 'LOAD_MORE' | 'LOAD_UPCOMING_MESSAGE',
  patientId: string,
  query: Pick<HistoryQuery, 'count' | 'fromtimestamp'>,
  below?: string,
) => ({
  request: (state: AppState) => getHistoryMessages(state, { patientIds: [patientId], ...query, origin: 'new' }),
  resolve(items: HistoryItem[]) {
    const tokens = { startTimeToken: items.at(-1)?.timestamp ?? '0', endTimeToken: items[0]?.timestamp ?? '0' };
    const messages = items.map(({ payload, timestamp }) => ({ entry: payload ?? {}, timetoken: timestamp })).reverse();
    trackWithProperties(EVENT_LOAD_MESSAGE_SUCCESS, tokens);
    const page = { messages, ...tokens, hasMore: items.length >= query.count, patientId, below };
    return { type: actions[`RESOLVE_${name}`], ...page };
  },
  reject: (error: unknown) => ({ type: actions[`REJECT_${name}`], error: failureOf(error) }),
  failureEvent: EVENT_LOAD_MESSAGE_FAILED,
  failureProperties: failureOf,
});

const lower = (one: string, other = one) => (other < one ? other : one);
const higher = (one: string, other = one) => (other > one ? other : one);

/** Where the next older page begins. Markers are never held, but a page may be full of them. */
function oldestKnown(chat: ChatState) {
  if (!chat.loadLatestMessage) return undefined;
  const oldestHeld = heldMessages(chat).at(-1)?.timetoken;
  return chat.paged ? lower(chat.paged.oldest, oldestHeld) : oldestHeld;
}

/** Loads the page before the oldest item, or the newest ones when nothing may be merged yet. */
export const loadMore = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  const { chat } = getState();
  if (chat.loadingMore || !chat.hasMore || !chat.userUUID) return;
  const below = oldestKnown(chat);
  const searchTimeToken = searchTokenBelow(below ?? timetokenOf(Date.now()));
  const page = loadPage('LOAD_MORE', chat.userUUID, { fromtimestamp: searchTimeToken, count: OLDER_PAGE }, below);
  await dispatch(load({ promise: { type: actions.PROMISE_LOAD_MORE, searchTimeToken }, ...page }));
};

/** Loads the newest page. One that is on its way may be too old for the caller: it's asked for again when it has come. */
export const loadUpcomingMessages =
  (patientId: string): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const promise = { type: actions.PROMISE_LOAD_UPCOMING_MESSAGE, patientId };
    if (getState().chat.loadingUpcoming) return dispatch(promise);
    await dispatch(load({ promise, ...loadPage('LOAD_UPCOMING_MESSAGE', patientId, { count: NEWEST_PAGE }) }));
  };

/**
 * Whether the page takes the place of the held messages: the first one after a start, and a full page of the newest
 * items that doesn't reach back to what is known, since paging would never come to the items in between.
 */
function replacesHeld(state: ChatState, { below, hasMore }: HistoryPage, oldestOfPage: string | undefined) {
  if (!state.loadLatestMessage) return true;
  const newestKnown = state.paged?.newest ?? heldMessages(state)[0]?.timetoken ?? '';
  return below === undefined && hasMore && oldestOfPage !== undefined && oldestOfPage > newestKnown;
}

function mergeHistoryPage(state: ChatState, page: HistoryPage, asyncDispatch: AsyncDispatch): ChatState {
  const patient = state.userUUID ?? '';
  const items = [...page.messages].reverse();
  const tokens = items.map(({ timetoken }) => timetoken).sort();
  const [oldest, newest] = [tokens.at(0), tokens.at(-1)];
  const own = items.filter(({ entry }) => entry.publisher === patient);
  const marker = own
    .filter(({ entry }) => isMarker(entry) && !isSystemMarker(entry))
    .reduce((latest, { timetoken }) => higher(timetoken, latest), state.lastMarkerTimestamp[patient]);

  const shown = items.filter(({ entry }) => !isMarker(entry));
  const { arrived, preShareFiles } = withoutConfirmedFiles(state.preShareFiles, shown);
  const replaces = replacesHeld(state, page, oldest);
  const held = heldMessages(state);
  // What has come live while the page was on its way is newer than all of it.
  const kept = replaces ? held.filter(({ timetoken }) => newest !== undefined && timetoken > newest) : held;
  const { messages, added } = withMessages(kept, arrived);
  // What is read is known only now: a live notice has no message with it, and none comes while an iPhone rests.
  asyncDispatch([...loadsFor(added, patient), ...(isChatShown() ? [placeLastReadMarker()] : [])]);

  const fromOthers = messages.some(({ publisher }) => publisher !== patient);
  const counted = isChatShown() ? 0 : unreadIn(messages, patient, marker);
  const unread = fromOthers ? counted : state.unreadCount[patient] || 0;
  if (unread > 0 || (state.unreadCount[patient] > 0 && !isChatShown())) setAppBadge(unread);

  const before = replaces ? null : state.paged;
  const markers = marker === undefined ? {} : { [patient]: marker };
  return {
    ...withSystemMessagesRead(
      state,
      own.map(({ entry }) => entry),
      patient,
    ),
    loadLatestMessage: true,
    loadMoreError: null,
    // A full page of the newest items doesn't undo that paging has come to the first one.
    hasMore: page.hasMore && (replaces || state.hasMore),
    paged:
      oldest && newest ? { oldest: lower(oldest, before?.oldest), newest: higher(newest, before?.newest) } : before,
    messages: messages === held ? state.messages : { ...state.messages, [patient]: messages },
    lastMarkerTimestamp: { ...state.lastMarkerTimestamp, ...markers },
    lastReadTimestamp: { ...state.lastReadTimestamp, ...markers },
    firstMarkerTimestamp: { ...markers, ...state.firstMarkerTimestamp },
    unreadCount: { ...state.unreadCount, [patient]: unread },
    preShareFiles,
  };
}

function upcomingEnded(state: ChatState, asyncDispatch: AsyncDispatch): ChatState {
  if (state.upcomingOutdated && state.userUUID) asyncDispatch(loadUpcomingMessages(state.userUUID));
  return { ...state, loadingUpcoming: false, upcomingOutdated: false };
}

export function reduceHistory(state: ChatState, action: Action): ChatState {
  const { asyncDispatch } = action;
  switch (action.type) {
    case actions.PROMISE_LOAD_MORE:
      return { ...state, loadingMore: true, loadMoreError: null };
    case actions.RESOLVE_LOAD_MORE: {
      const ended = { ...state, loadingMore: false };
      // The held list has been replaced since: this page no longer joins it.
      if (action.below !== undefined && action.below !== oldestKnown(state)) return ended;
      const showsNothing = !action.messages.some(({ entry }) => !isMarker(entry) && hasBubble(entry));
      if (showsNothing && action.hasMore) asyncDispatch(loadMore());
      return mergeHistoryPage(ended, action, asyncDispatch);
    }
    case actions.REJECT_LOAD_MORE:
      return { ...state, loadingMore: false, loadMoreError: action.error };

    case actions.PROMISE_LOAD_UPCOMING_MESSAGE:
      return { ...state, loadLatestMessage: true, loadingUpcoming: true, upcomingOutdated: state.loadingUpcoming };
    case actions.RESOLVE_LOAD_UPCOMING_MESSAGE:
      return upcomingEnded(mergeHistoryPage(state, action, asyncDispatch), asyncDispatch);
    case actions.REJECT_LOAD_UPCOMING_MESSAGE:
      return upcomingEnded({ ...state, loadMoreError: action.error }, asyncDispatch);
    default:
      return state;
  }
}
