import { trackWithProperties } from '#/analytics/client';
import { EVENT_ADD_OFFLINE_MESSAGE } from '#/analytics/events';
import { isNonBlankString } from '#/lib/utilities';
import { uuidV1 } from '#/platform/uuid';
import type { AppState, Thunk } from '#/store/store';
import type { MeasurementRecord, ReadingGroupName } from '#/vitals/measurementRecord';
import type { ChatMessageFields, ChatPayload } from './chatSlice';

const PUSH_TEXT = 'You have a new message!';
const PUSH_BLOCKS: Pick<ChatPayload, 'pn_apns' | 'pn_gcm'> = {
  pn_apns: { aps: { alert: PUSH_TEXT }, pn_bundle_ids: ['com.orlixlabs.pelbrook.cde'] },
  pn_gcm: { data: { message: PUSH_TEXT } },
};

function displayNameOf({ userProfile: { firstName, lastName }, auth }: AppState) {
  return firstName === null || firstName === undefined ? (auth.user.username ?? '') : `${firstName} ${lastName ?? ''}`;
}

/** Puts a message into the chat's queue, which sends it as soon as it can. */
const queueMessage =
  (messageType: string, content: ChatMessageFields): Thunk<void> =>
  (dispatch, getState) => {
    const state = getState();
    const publisher = state.chat.userUUID ?? '';
    const sender = { publisher, userRole: 'patient', displayName: displayNameOf(state) };
    trackWithProperties(EVENT_ADD_OFFLINE_MESSAGE, { messageType });
    dispatch({
      type: 'CHAT::ADD_OFFLINE_MESSAGE',
      id: `temp-${uuidV1()}`,
      payload: { ...content, ...sender, ...PUSH_BLOCKS },
      channel: publisher,
    });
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
    const contentOf = vitalGroup && CONTENT_OF_GROUP[vitalGroup.name as ReadingGroupName];
    if (!contentOf) return;
    const dataId = id ?? tempId;
    const common = { type: 'measurement', dataId, measuredAt, unit, severity, vitalName: vitalGroup.name };
    dispatch(queueMessage('measurement', { ...common, ...contentOf({ vitals, meta }) }));
  };
