import { isDue, load as loadFromBackEnd } from '#/api/load';
import { parseSymptomLog, parseSymptomLogList } from '#/api/parsers/logParsers';
import { createQueue, outOfStorage } from '#/api/queue/queue';
import type { SymptomLogEntry } from '#/api/records/logRecords';
import { symptomListOf, symptomLogItemDetail, symptomLogList, uploadSymptom } from '#/api/symptomLogApi';
import * as journal from '#/features/logs/journal';
import type { AppServices } from '#/store/services';
import { type AppState, createActions, type Reducer } from '#/store/store';

const actions = createActions(
  [
    'ADD_OFFLINE_LOG',
    'PROMISE_LOAD',
    'RESOLVE_LOAD',
    'REJECT_LOAD',
    'PROMISE_LOAD_MORE',
    'RESOLVE_LOAD_MORE',
    'REJECT_LOAD_MORE',
    'DO_LOAD_SINGLE',
    'PROMISE_LOAD_SINGLE',
    'RESOLVE_LOAD_SINGLE',
    'REJECT_LOAD_SINGLE',
    'PROMISE_SUBMIT_LOG',
    'RESOLVE_SUBMIT_LOG',
    'REJECT_SUBMIT_LOG',
  ],
  'SYMPTOM_LOG',
);

interface LogPage {
  logs: SymptomLogEntry[];
  paginationData: journal.PageData;
}

declare module '#/store/store' {
  interface ActionFields {
    'SYMPTOM_LOG::ADD_OFFLINE_LOG': { log: SymptomLogEntry };
    'SYMPTOM_LOG::PROMISE_LOAD': {};
    'SYMPTOM_LOG::RESOLVE_LOAD': LogPage;
    'SYMPTOM_LOG::REJECT_LOAD': { error: unknown };
    'SYMPTOM_LOG::PROMISE_LOAD_MORE': {};
    'SYMPTOM_LOG::RESOLVE_LOAD_MORE': LogPage & { page: number };
    'SYMPTOM_LOG::REJECT_LOAD_MORE': { error: unknown };
    'SYMPTOM_LOG::DO_LOAD_SINGLE': { symptomLogId?: string };
    'SYMPTOM_LOG::PROMISE_LOAD_SINGLE': { logId: string };
    'SYMPTOM_LOG::RESOLVE_LOAD_SINGLE': { logId: string; log: SymptomLogEntry };
    'SYMPTOM_LOG::REJECT_LOAD_SINGLE': { logId: string; error: unknown };
    'SYMPTOM_LOG::PROMISE_SUBMIT_LOG': { tempId: string };
    'SYMPTOM_LOG::RESOLVE_SUBMIT_LOG': { id: string; tempId: string; log: SymptomLogEntry };
    'SYMPTOM_LOG::REJECT_SUBMIT_LOG': { tempId: string; error: unknown };
  }
}

export interface SymptomLogState extends journal.Paging {
  /** The queue, oldest first. */
  offlineLogIds: string[];
  offlineLogMap: Record<string, SymptomLogEntry>;
  /** Accepted and loaded logs, newest first. */
  logIds: string[];
  logMap: Record<string, SymptomLogEntry>;
}

const initialState: SymptomLogState = {
  ...journal.NOTHING_LOADED,
  offlineLogIds: [],
  offlineLogMap: {},
  logIds: [],
  logMap: {},
};

const logs = journal.createJournal<SymptomLogState, SymptomLogEntry>((state) => state.symptomLog, {
  waitingIds: 'offlineLogIds',
  waiting: 'offlineLogMap',
  ids: 'logIds',
  held: 'logMap',
});

const requestPage = async (state: AppState, page: number): Promise<LogPage> =>
  parseSymptomLogList((await symptomLogList(state, { size: journal.PAGE_SIZE, page })).data);

const keyOf = ({ tempId = '' }: SymptomLogEntry) => tempId;

const contentOf = (log: SymptomLogEntry) =>
  symptomListOf(log)
    .map(({ symptom, manualSymptom, severity }) => `${manualSymptom || symptom} ${severity}`)
    .sort()
    .join();

const queue = createQueue<SymptomLogEntry, string>({
  topic: 'symptoms',
  waiting: logs.waiting,
  keyOf,
  promise: (log) => ({ type: actions.PROMISE_SUBMIT_LOG, tempId: keyOf(log) }),
  findSent: (log, state) =>
    journal.findInPages(
      log,
      async (page) => (await requestPage(state, page)).logs,
      (held) => contentOf(held) === contentOf(log),
    ),
  async send(log, state) {
    const { data } = await uploadSymptom(state, log);
    if (!data?.id) throw new Error('The back end named no symptom log');
    return data.id;
  },
  resolve: (log, id) => ({ type: actions.RESOLVE_SUBMIT_LOG, id, tempId: keyOf(log), log }),
  reject: (log, error) => ({ type: actions.REJECT_SUBMIT_LOG, tempId: keyOf(log), error }),
});

export const initSymptomLog = (_app: AppServices): Reducer<SymptomLogState> => symptomLogReducer;

export const symptomLogReducer: Reducer<SymptomLogState> = (state = initialState, action) => {
  queue.wakeOn(action);
  switch (action.type) {
    case actions.ADD_OFFLINE_LOG:
      action.asyncDispatch(queue.start());
      return logs.queued(state, action.log);
    case actions.PROMISE_SUBMIT_LOG:
      return logs.changedInQueue(state, action.tempId, { submitting: true, tried: true, error: null });
    case actions.RESOLVE_SUBMIT_LOG:
      return logs.accepted(state, action.id, action.log);
    case actions.REJECT_SUBMIT_LOG:
      return logs.changedInQueue(state, action.tempId, { submitting: false, error: { message: 'Sync failed' } });

    case actions.PROMISE_LOAD:
      return logs.loadBegun(state);
    case actions.RESOLVE_LOAD:
      return logs.loaded(state, action.logs, action.paginationData);
    case actions.REJECT_LOAD:
      return logs.loadFailed(state, action.error);
    case actions.PROMISE_LOAD_MORE:
      return logs.moreBegun(state);
    case actions.RESOLVE_LOAD_MORE:
      return logs.moreLoaded(state, action.logs, action.paginationData, action.page);
    case actions.REJECT_LOAD_MORE:
      return logs.moreFailed(state, action.error);
    case actions.DO_LOAD_SINGLE:
      if (action.symptomLogId) action.asyncDispatch(loadSingle(action.symptomLogId));
      return state;
    case actions.PROMISE_LOAD_SINGLE:
      return logs.singleBegun(state, action.logId);
    case actions.RESOLVE_LOAD_SINGLE:
      return logs.singleLoaded(state, action.logId, action.log);
    case actions.REJECT_LOAD_SINGLE:
      return logs.singleFailed(state, action.logId, action.error);

    case 'persist/REHYDRATE': {
      // Only the queue comes back.
      const waiting = Object.values(action.payload.symptomLog?.offlineLogMap ?? {});
      const atRest = waiting.map((log) => ({ ...outOfStorage(log), submitting: false }));
      return logs.withWaiting(initialState, atRest);
    }
    case 'APP::LOGOUT_RESET':
      return initialState;
    default:
      return state;
  }
};

export const load = (force = true) =>
  loadFromBackEnd({
    topic: 'symptoms',
    when: ({ symptomLog }) => !symptomLog.loading && (force || isDue(symptomLog.lastLoadTime)),
    promise: { type: actions.PROMISE_LOAD },
    request: (state) => requestPage(state, 1),
    resolve: (page) => ({ type: actions.RESOLVE_LOAD, ...page }),
    reject: (error) => ({ type: actions.REJECT_LOAD, error }),
  });

export const loadMore = () =>
  loadFromBackEnd({
    topic: 'symptoms',
    when: ({ symptomLog }) => !symptomLog.loading && !symptomLog.loadingMore && symptomLog.paginationData.hasNext,
    promise: { type: actions.PROMISE_LOAD_MORE },
    async request(state) {
      const page = logs.nextPage(state.symptomLog);
      return { ...(await requestPage(state, page)), page };
    },
    resolve: (loaded) => ({ type: actions.RESOLVE_LOAD_MORE, ...loaded }),
    reject: (error) => ({ type: actions.REJECT_LOAD_MORE, error }),
  });

export const loadSingle = (logId: string) =>
  loadFromBackEnd({
    topic: 'symptoms',
    when: ({ symptomLog }) => !symptomLog.logMap[logId]?.loading,
    promise: { type: actions.PROMISE_LOAD_SINGLE, logId },
    request: (state) => symptomLogItemDetail(state, logId),
    resolve({ data }) {
      if (!data) throw new Error('No such symptom log');
      return { type: actions.RESOLVE_LOAD_SINGLE, logId, ...parseSymptomLog(data) };
    },
    reject: (error) => ({ type: actions.REJECT_LOAD_SINGLE, logId, error }),
  });

export const symptomLogsAllEntriesSelector = logs.all;
export const symptomLogsLastLogSelector = logs.last;
export const symptomLogsNotSyncSelector = logs.notSync;
export const symptomLogByTempIdSelector = logs.withTempId;
