// What the chat's messages open in other parts of the app.
import { track, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import type { ArticleRequest } from '#/components/Hyperlink';
import { viewShareMeasurement } from '#/measurement/form/viewing';
import { viewShareMeasurements } from '#/measurement/readings/view';
import { navigate } from '#/navigation/navService';
import { groupRoutes } from '#/navigation/routes';
import type { AppState, Thunk } from '#/store/store';
import { isReadingGroup } from '#/vitals/measurementRecord';
import { doUpdateHandledMHR } from '../carePlan/mhrSlice';
import { openEducationDetail } from '../education/educationSlice';
import { foodEntrySelector } from '../food/foodDiarySlice';
import { viewFoodEntry } from '../food/foodEntryFormSlice';
import { viewSymptomLogFromMessage } from '../symptoms/symptomFormSlice';
import { openSharedPhoto } from './chatSlice';
import type { ChatMessage } from './messages';
import type { ViewedSharedFile } from './state';
import { parseCreatedAt, parseSymptomLogId, parseSymptoms } from './symptomText';

export const openSharedRange =
  (message: ChatMessage): Thunk<void> =>
  (dispatch) => {
    track(events.CLICK_SHARED_DURATION_DATA_ON_MESSAGES_PAGE);
    const vitalName = message.vitalName === 'BG' ? 'BG' : 'BP';
    const duration = message.duration === 'ONE_MONTH' ? 'ONE_MONTH' : 'TWO_WEEK';
    dispatch(viewShareMeasurements({ ...message, vitalName, duration }, groupRoutes(vitalName).list));
  };

export const openSharedReading =
  ({ dataId, vitalName: name }: ChatMessage): Thunk<void> =>
  (dispatch) => {
    track(events.CLICK_SHARED_SINGLE_DATA_PAGE_FROM_MESSAGE);
    track(events.CLICK_SHARED_SINGLE_DATA_ON_MESSAGES_PAGE);
    if (!isReadingGroup(name)) return;
    dispatch(viewShareMeasurement({ id: dataId, vitalGroup: { name } }, groupRoutes(name).detail));
  };

export const openSharedFile =
  (file: ViewedSharedFile, itemIndex: number): Thunk<void> =>
  (dispatch) => {
    track(file.isPDF ? events.CLICK_SHARED_PDF_ON_MESSAGES_PAGE : events.CLICK_SHARED_PHOTO_ON_MESSAGES_PAGE);
    dispatch(openSharedPhoto(file));
    navigate({ routeName: 'ChatSharedFile', params: { itemIndex } });
  };

export const mealPictureOf = (state: AppState, foodLogId = '') =>
  foodEntrySelector(state, foodLogId)?.images?.[0]?.thumbnailLink ?? null;

export const openMeal =
  ({ type, foodLogId }: ChatMessage): Thunk<void> =>
  (dispatch) => {
    if (!foodLogId) return;
    const { CLICK_FOOD_DIARY_REVIEW_ON_MESSAGES_PAGE, CLICK_COMMENT_FOOD_LOG_ON_MESSAGES_PAGE } = events;
    track(type === 'foodReview' ? CLICK_FOOD_DIARY_REVIEW_ON_MESSAGES_PAGE : CLICK_COMMENT_FOOD_LOG_ON_MESSAGES_PAGE);
    dispatch(viewFoodEntry({ id: foodLogId }, 'ViewFoodEntry'));
  };

/** All that is known of a symptom log from its message. One that was still waiting is named by its temporary id. */
function symptomLogIn(text: string) {
  const named = parseSymptomLogId(text);
  const [id, tempId] = named.includes('temp-') ? [null, named] : [named, null];
  const createdAt = Number.parseInt(parseCreatedAt(text), 10) || Date.now();
  return { id, tempId, symptoms: parseSymptoms(text), createdAt };
}

export const openSymptomLog =
  (text: string): Thunk<void> =>
  (dispatch) => {
    track(events.CLICK_SYMPTOM_LOG_DETAIL_PAGE_FROM_MESSAGE);
    const { id, tempId, symptoms, createdAt } = symptomLogIn(text);
    dispatch(viewSymptomLogFromMessage(id, tempId, symptoms, createdAt));
  };

export const openReport =
  (msrId = ''): Thunk<void> =>
  (dispatch) => {
    trackWithProperties(events.CLICK_VIEW_MHR_ON_CHAT_PAGE, { [events.PROPERTIES_MHR_ID]: msrId });
    dispatch(doUpdateHandledMHR(msrId, true));
    navigate('MonthlyHealthReport');
  };

export const openArticle =
  (article: ArticleRequest): Thunk<void> =>
  (dispatch) => {
    trackWithProperties(events.EVENT_OPENED_AN_ENGAGE_ARTICLE, { linkUrl: article.linkUrl });
    const { title, bigPictureUrl, articleType } = article;
    const fields = { title: title ?? undefined, bigPictureUrl: bigPictureUrl ?? undefined };
    dispatch(openEducationDetail({ ...article, ...fields, articleType: articleType ?? undefined }));
  };
