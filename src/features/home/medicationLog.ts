import { EVENT_FETCH_MEDICATION_LOG_LIST_FAILED, EVENT_UPDATE_MEDICATION_LOG_LIST_FAILED } from '#/analytics/events';
import { canLoad, load } from '#/api/load';
import { getMedicationLogList, type MedicationLogRecord, updateMedicationLog } from '#/api/medicationApi';
import { parseMedicationReminderList } from '#/api/parsers/logParsers';
import type { DueMedication } from '#/api/records/logRecords';
import { lookFor, whenTryIsStored } from '#/api/sending';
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

/** Remembers which reminder the patient answers. */
export const rememberReminder = (scheduledTs: number | null): PlainAction => ({
  type: 'NOTIFICATIONS::SAVE_LAST_MEDICATION_REMINDER_SCHEDULED_TS',
  scheduledTs,
});

/** Of two answers that contradict each other the back end may have the first only: it asks no more, the sheet does. */
function withDisputed(due: MedicationReminderList, time: number, { notifications }: AppState): MedicationReminderList {
  const doses = due[time] ?? [];
  const disputed = (notifications.medicationReminderList[time] ?? []).filter(
    ({ tried, medicationId }) => tried === 'both' && !doses.some((dose) => dose.medicationId === medicationId),
  );
  return disputed.length > 0 ? { ...due, [time]: [...doses, ...disputed] } : due;
}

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
        resolve(due, state) {
          const payload = withDisputed(due, scheduledTs, state);
          isAsked = Object.values(payload).flat().length > 0;
          // Another reminder may have been tapped since. The sheet's date is that of its doses.
          dispatch(rememberReminder(scheduledTs));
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

const isOf = (time: string, dose: DueMedication) => (record: MedicationLogRecord) =>
  record.medicationId === dose.medicationId && record.scheduledTs === Number(time);

const doseIn = (list: MedicationReminderList, { medicationId, scheduledTs }: MedicationLogRecord) =>
  list[scheduledTs]?.find((dose) => dose.medicationId === medicationId);

/** The list with the answered doses changed, or without those for which `change` gives nothing. */
function withAnswers(
  list: MedicationReminderList,
  records: MedicationLogRecord[],
  change: (dose: DueMedication, record: MedicationLogRecord) => DueMedication | [],
): MedicationReminderList {
  const changed = Object.entries(list).map(([time, doses]): [string, DueMedication[]] => [
    time,
    doses.flatMap((dose) => {
      const record = records.find(isOf(time, dose));
      return record ? change(dose, record) : dose;
    }),
  ]);
  return Object.fromEntries(changed.filter(([, doses]) => doses.length > 0));
}

/** The answers that the back end still asks for. */
async function stillAskedFor(state: AppState, records: MedicationLogRecord[]) {
  const times = [...new Set(records.map(({ scheduledTs }) => scheduledTs))];
  const lists = await Promise.all(times.map((time) => dosesDue(state, time)));
  return records.filter((record) => lists.some((list) => doseIn(list, record)));
}

/**
 * Sends answers. Doses leave the list only once the back end has the last one about them; a failure is the caller's to
 * show.
 *
 * The back end tells only which doses it still asks for, not what was answered. So each dose in the list knows which
 * answers the patient has given: the same one goes again only while the back end asks, and another one always does.
 */
export const updateMedicationLogRecord =
  (answers: MedicationLogRecord | MedicationLogRecord[]): Thunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const records = [answers].flat();
    const listed = () => getState().notifications.medicationReminderList;
    const before = listed();
    const triedBefore = (record: MedicationLogRecord) => doseIn(before, record)?.tried;
    // At once: the patient may answer again, or tap another reminder, while this one waits for its turn.
    if (canLoad(getState())) {
      const withTries = withAnswers(before, records, ({ tried, ...dose }, { status }) => ({
        ...dose,
        tried: tried && tried !== status ? 'both' : status,
      }));
      dispatch(updateMedicationReminderList(withTries));
    }
    const atTap = listed();
    let unsent: MedicationLogRecord[] | undefined;
    let reply: unknown;
    let failure: unknown = new NoAnswer('off line');
    const outcome = await dispatch(
      write({
        topic: 'doses',
        async prepare(state) {
          const inDoubt = records.filter((each) => !doseIn(before, each) || triedBefore(each) === each.status);
          const askedFor = (await lookFor(stillAskedFor(state, inDoubt))) ?? inDoubt;
          await dispatch(whenTryIsStored());
          unsent = records.filter((each) => !inDoubt.includes(each) || askedFor.includes(each));
        },
        request: async (state) => (unsent?.length ? updateMedicationLog(state, unsent) : { code: 200 }),
        async findSent(state) {
          // After two different answers silence doesn't tell which of them has arrived.
          const isTold = unsent?.every((each) => (triedBefore(each) ?? each.status) === each.status);
          return unsent && isTold && (await stillAskedFor(state, unsent)).length === 0 ? { code: 200 } : undefined;
        },
        resolve(answer) {
          reply = answer;
          const isLast = (dose: DueMedication, record: MedicationLogRecord) => dose === doseIn(atTap, record);
          return updateMedicationReminderList(
            withAnswers(listed(), records, (dose, record) => (isLast(dose, record) ? [] : dose)),
          );
        },
        failureEvent: EVENT_UPDATE_MEDICATION_LOG_LIST_FAILED,
        failureProperties(error) {
          failure = error;
          return { error };
        },
      }),
    );
    if (outcome === 'refused' || outcome === 'unanswered' || outcome === 'offline') throw failure;
    if (outcome === 'taken' && Object.keys(listed()).length === 0) {
      dispatch(hideLogMedicationPopup());
      dispatch(showLoggedMessage());
    }
    return reply;
  };
