import { EVENT_FETCH_MEDICATION_LOG_LIST_FAILED, EVENT_UPDATE_MEDICATION_LOG_LIST_FAILED } from '#/analytics/events';
import { load } from '#/api/load';
import { getMedicationLogList, type MedicationLogRecord, updateMedicationLog } from '#/api/medicationApi';
import { parseMedicationReminderList } from '#/api/parsers/logParsers';
import { NoAnswer } from '#/api/transport/request';
import { write } from '#/api/write';
import type { AppState, PlainAction, Thunk } from '#/store/store';
import type { MedicationReminderList } from './notificationsSlice';

const LOGGED_MESSAGE_TIME = 4000;

export const updateMedicationReminderList = (payload: MedicationReminderList): PlainAction => ({
  type: 'NOTIFICATIONS::UPDATE_MEDICATION_REMINDER_LIST',
  payload,
});

export const hideLogMedicationPopup = (): Thunk<void> => (dispatch) =>
  dispatch({ type: 'NOTIFICATIONS::HIDE_LOG_MEDICATION_POPUP' });

export const hideNoticeDialog = (): Thunk<void> => (dispatch) =>
  dispatch({ type: 'NOTIFICATIONS::HIDE_NOTICE_DIALOG' });

export const showLoggedMessage = (): Thunk<void> => (dispatch) => {
  dispatch({ type: 'NOTIFICATIONS::SHOW_LOGGED_MESSAGE' });
  setTimeout(() => dispatch({ type: 'NOTIFICATIONS::HIDE_LOGGED_MESSAGE' }), LOGGED_MESSAGE_TIME);
};

const dosesDue = async (state: AppState, scheduledTs: number) =>
  parseMedicationReminderList(await getMedicationLogList(state, scheduledTs)).medicationReminderList;

/** Asks the patient about the doses of that time, or says that all have been answered. */
export const askAboutDoses =
  (scheduledTs: number): Thunk<Promise<void>> =>
  async (dispatch) => {
    let isAsked = false;
    await dispatch(
      load({
        topic: 'doses',
        ungated: true,
        request: (state) => dosesDue(state, scheduledTs),
        resolve(payload) {
          isAsked = Object.keys(payload).length > 0;
          return isAsked
            ? { type: 'NOTIFICATIONS::SAVE_MEDICATION_REMINDER_LIST', payload }
            : { type: 'NOTIFICATIONS::SHOW_NOTICE_DIALOG' };
        },
        failureEvent: EVENT_FETCH_MEDICATION_LOG_LIST_FAILED,
        failureProperties: (error) => ({ error }),
      }),
    );
    if (isAsked) dispatch({ type: 'NOTIFICATIONS::SHOW_LOG_MEDICATION_POPUP' });
  };

/** The doses that the records don't answer. */
function stillDue(list: MedicationReminderList, records: MedicationLogRecord[]): MedicationReminderList {
  const isAnswered = (time: string, id: string) =>
    records.some(({ medicationId, scheduledTs }) => medicationId === id && scheduledTs === Number(time));
  return Object.fromEntries(
    Object.entries(list)
      .map(([time, doses]) => [time, doses.filter(({ medicationId }) => !isAnswered(time, medicationId))] as const)
      .filter(([, doses]) => doses.length > 0),
  );
}

const countOf = (list: MedicationReminderList) => Object.values(list).flat().length;

/** Whether the back end has the answers: then it no longer asks for these doses. */
async function haveArrived(state: AppState, records: MedicationLogRecord[]) {
  const times = [...new Set(records.map(({ scheduledTs }) => scheduledTs))];
  const replies = await Promise.all(times.map((time) => getMedicationLogList(state, time)));
  if (replies.some(({ data }) => !data)) return false;
  const lists = replies.map((reply) => parseMedicationReminderList(reply).medicationReminderList);
  const due: MedicationReminderList = Object.assign({}, ...lists);
  return countOf(stillDue(due, records)) === countOf(due);
}

/** Sends answers. Doses leave the list only once the back end has them; a failure is the caller's to show. */
export const updateMedicationLogRecord =
  (answers: MedicationLogRecord | MedicationLogRecord[]): Thunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const records = [answers].flat();
    let reply: unknown;
    let failure: unknown = new NoAnswer('off line');
    const outcome = await dispatch(
      write({
        topic: 'doses',
        sideBySide: true,
        request: (state) => updateMedicationLog(state, records),
        findSent: async (state) => ((await haveArrived(state, records)) ? { code: 200 } : undefined),
        key: JSON.stringify(records),
        resolve(answer) {
          reply = answer;
          return updateMedicationReminderList(stillDue(getState().notifications.medicationReminderList, records));
        },
        failureEvent: EVENT_UPDATE_MEDICATION_LOG_LIST_FAILED,
        failureProperties(error) {
          failure = error;
          return { error };
        },
      }),
    );
    if (outcome === 'refused' || outcome === 'unanswered' || outcome === 'notSent') throw failure;
    if (outcome === 'taken' && Object.keys(getState().notifications.medicationReminderList).length === 0) {
      dispatch(hideLogMedicationPopup());
      dispatch(showLoggedMessage());
    }
    return reply;
  };
