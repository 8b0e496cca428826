import { trackWithProperties } from '#/analytics/client';
import { EVENT_FETCH_MEDICATION_LOG_LIST_FAILED, EVENT_UPDATE_MEDICATION_LOG_LIST_FAILED } from '#/analytics/events';
import { getMedicationLogList, type MedicationLogRecord, updateMedicationLog } from '#/api/medicationApi';
import { parseMedicationReminderList } from '#/api/parsers/logParsers';
import type { PlainAction, Thunk } from '#/store/store';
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

/** Asks the patient about the doses of that time, or says that all have been answered. */
export const askAboutDoses =
  (scheduledTs: number): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { user } = getState().auth;
    try {
      const reply = await getMedicationLogList(getState(), scheduledTs);
      if (getState().auth.user.id !== user.id) return;
      const { medicationReminderList } = parseMedicationReminderList(reply);
      if (Object.keys(medicationReminderList).length === 0) {
        dispatch({ type: 'NOTIFICATIONS::SHOW_NOTICE_DIALOG' });
        return;
      }
      dispatch({ type: 'NOTIFICATIONS::SAVE_MEDICATION_REMINDER_LIST', payload: medicationReminderList });
      dispatch({ type: 'NOTIFICATIONS::SHOW_LOG_MEDICATION_POPUP' });
    } catch (error) {
      trackWithProperties(EVENT_FETCH_MEDICATION_LOG_LIST_FAILED, { error });
    }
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

/** Sends answers. Doses leave the list only once the back end has them; a failure is the caller's to show. */
export const updateMedicationLogRecord =
  (answers: MedicationLogRecord | MedicationLogRecord[]): Thunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const records = [answers].flat();
    const { user } = getState().auth;
    try {
      const reply = await updateMedicationLog(getState(), records);
      if (getState().auth.user.id !== user.id) return reply;
      const due = stillDue(getState().notifications.medicationReminderList, records);
      dispatch(updateMedicationReminderList(due));
      if (Object.keys(due).length === 0) {
        dispatch(hideLogMedicationPopup());
        dispatch(showLoggedMessage());
      }
      return reply;
    } catch (error) {
      trackWithProperties(EVENT_UPDATE_MEDICATION_LOG_LIST_FAILED, { error });
      throw error;
    }
  };
