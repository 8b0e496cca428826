import { track, trackWithProperties } from '#/analytics/client';
import { CLICK_SENT_BUTTON_ON_MESSAGES_PAGE, EVENT_ADD_OFFLINE_MESSAGE } from '#/analytics/events';
import type { ChatMessageFields, ChatPayload } from '#/api/records/chatRecords';
import { memberId } from '#/api/transport/productBackend';
import { isNonBlankString } from '#/lib/utilities';
import { uuidV1 } from '#/platform/uuid';
import type { AppState, Thunk } from '#/store/store';
import { isReadingGroup, type MeasurementRecord, type ReadingGroupName } from '#/vitals/measurementRecord';
import { actions } from './state';
import { type SharedSymptomLog, symptomSummary } from './symptomText';

const PUSH_TEXT = 'You have a new message!';
const CARE_TEAM_APP = 'com.orlixlabs.pelbrook.cde';
const ALL_CARE_TEAM_APPS = ['com.orlixlabs.pelbrookbp', CARE_TEAM_APP, 'com.orlixlabs.pelbrook.cde.enterprise'];
const DAY = 86_400_000;

export const chatIdOf = (state: AppState) => state.chat.userUUID ?? memberId(state);

function displayNameOf({ userProfile: { firstName, lastName }, auth }: AppState) {
  return firstName === null || firstName === undefined ? (auth.user.username ?? '') : `${firstName} ${lastName ?? ''}`;
}

/** Puts a message into the chat's queue, which sends it as soon as it can. */
const enqueue =
  (content: ChatPayload, pn_bundle_ids: string[]): Thunk<void> =>
  (dispatch, getState) => {
    const publisher = chatIdOf(getState());
    const payload = {
      ...content,
      publisher,
      userRole: 'patient',
      displayName: displayNameOf(getState()),
      pn_apns: { aps: { alert: PUSH_TEXT }, pn_bundle_ids },
      pn_gcm: { data: { message: PUSH_TEXT } },
    };
    // A file's message goes by the id of its upload: one that is uploaded twice is still queued once.
    const id = content.tempId ?? `temp-${uuidV1()}`;
    dispatch({ type: actions.ADD_OFFLINE_MESSAGE, id, payload, channel: publisher });
  };

const queueMessage =
  (messageType: string, content: ChatPayload): Thunk<void> =>
  (dispatch) => {
    trackWithProperties(EVENT_ADD_OFFLINE_MESSAGE, { messageType });
    dispatch(enqueue(content, [CARE_TEAM_APP]));
  };

/** Sends what the patient typed in the chat, or else the kept draft. */
export const send =
  (typed?: string | null): Thunk<void> =>
  (dispatch, getState) => {
    track(CLICK_SENT_BUTTON_ON_MESSAGES_PAGE);
    const text = isNonBlankString(typed) ? typed : getState().chat.chatTextInputValue;
    if (!isNonBlankString(text)) return;
    dispatch(enqueue({ type: 'text', text: text.trim() }, ALL_CARE_TEAM_APPS));
    dispatch({ type: actions.CHAT_TEXT_INPUT_CHANGE, value: null });
  };

/** Sends a text of another screen than the chat. */
export const sendMessage =
  (text?: string | null): Thunk<void> =>
  (dispatch) => {
    if (isNonBlankString(text)) dispatch(queueMessage('rescheduleVisit', { type: 'text', text: text.trim() }));
  };

type Shared = Partial<MeasurementRecord> & { unit?: string; severity?: string };

const CONTENT_OF_GROUP: Record<
  ReadingGroupName,
  (reading: Required<Pick<Shared, 'vitals' | 'meta'>>) => ChatMessageFields
> = {
  BG: ({ vitals, meta }) => ({
    text: 'Care Team, please review my Blood Sugar data',
    value: vitals.glucose_before_meal || vitals.glucose_after_meal,
    mealType: meta.periodOfTheDay,
  }),
  BP: ({ vitals: { systolic, diastolic, heart_rate }, meta: { arrhythmia } }) => ({
    text: 'Care Team, please review my Blood Pressure data',
    systolic,
    diastolic,
    heart_rate,
    arrhythmia,
  }),
  HS: ({ vitals: { weight }, meta: { weight_change, BMI } }) => ({
    text: 'Care Team, please review my weight data',
    weight,
    weight_change,
    BMI,
  }),
  PO: ({ vitals: { oxygen_saturation, heart_rate, perfusion_index } }) => ({
    text: 'Care Team, please review my blood oxygen data',
    oxygen_saturation,
    heart_rate,
    perfusion_index,
  }),
  TM: ({ vitals: { temperature } }) => ({ text: 'Care Team, please review my temperature data', temperature }),
};

/** Shows one reading to the care team, in the patient's units. */
export const shareSpecificData =
  ({ vitalGroup, vitals = {}, meta = {}, id, tempId, measuredAt, unit, severity }: Shared): Thunk<void> =>
  (dispatch) => {
    const vitalName = vitalGroup?.name;
    if (!isReadingGroup(vitalName)) return;
    const dataId = id ?? tempId;
    const common = { type: 'measurement', dataId, measuredAt, unit, severity, vitalName };
    dispatch(queueMessage('measurement', { ...common, ...CONTENT_OF_GROUP[vitalName]({ vitals, meta }) }));
  };

/** Shows the care team the readings of a period that ends now. */
export function selectShareDataDuration({ duration, vitalName }: { duration: string; vitalName: string }) {
  const dateTo = Date.now();
  const dateFrom = dateTo - (duration === 'ONE_MONTH' ? 30 : 13) * DAY;
  const text = `Care Team, please review my ${vitalName === 'BG' ? 'Blood Sugar' : 'Blood Pressure'} data`;
  return queueMessage('measurements', { type: 'measurements', text, duration, vitalName, dateFrom, dateTo });
}

/** The GraphQL back end posts a file's message itself. */
export const shareFile =
  ({ fileKey, tempId }: { id?: string; fileKey?: string; tempId: string }): Thunk<void> =>
  (dispatch, getState) => {
    if (!getState().functionality.isHV) return;
    dispatch(queueMessage('fileUpload', { type: 'fileUpload', text: '', fileKey, tempId }));
  };

export function symptomLog(log: SharedSymptomLog) {
  const createdAt = log.createdAt || Date.now();
  return queueMessage('symptomLog', { type: 'symptomLog', text: symptomSummary({ ...log, createdAt }), createdAt });
}

/** Asks about a meal. The path of a picture on this phone would tell the care team nothing. */
export const commentFoodLog = (meal: { foodLogId?: string | null; thumbnailLink?: string | null }) =>
  queueMessage('commentFoodLog', {
    type: 'commentFoodLog',
    text: 'Care Team, I have a question about this food diary.',
    foodLogId: meal.foodLogId ?? '',
    thumbnailLink: /^(app-)?file:/.test(meal.thumbnailLink ?? '') ? '' : (meal.thumbnailLink ?? ''),
  });
