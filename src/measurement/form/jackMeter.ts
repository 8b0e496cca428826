import { track } from '#/analytics/client';
import { EVENT_GO_TO_BLOOD_SUGAR_MEASURE_PAGE_BY_INSERT_QA7 } from '#/analytics/events';
import { isInSession } from '#/auth/authSlice';
import { isMeterPageOpen, measuresSugar } from '#/devices/sessions/qa7/qa7State';
import { replaceScreen } from '#/navigation/navService';
import { isReadingOpen, isReadingRoute } from '#/navigation/readingPages';
import type { Action, AppState, Thunk } from '#/store/store';
import { VITAL_GROUP_BG } from '#/vitals/vitalGroups';
import { selectVitalGroup } from './group';
import { actions, app, type MeasureFormState } from './state';
import { isReadingUnsaved } from './submission';

const OPENING_DELAY = 50;

/** These lie over the page of a reading, which needs the form as it is. */
const ANNOTATION_ROUTES = ['NoteTextInput', 'MoodInput'];

const RESULT_ROUTE = 'MeasurementResultBg';

/** A new reading would take the place of one that is still on its way through its pages, a triage above all. */
export function isFormBusy(state: AppState) {
  const { currentRouteName } = state.navService;
  // Who measures again may have left the last result open, and would take it for the new one.
  if (currentRouteName === RESULT_ROUTE) return isReadingUnsaved(state);
  return isReadingRoute(currentRouteName) || ANNOTATION_ROUTES.includes(currentRouteName) || isReadingUnsaved(state);
}

const mayOpen = (state: AppState) => isInSession(state) && measuresSugar(state) && !isFormBusy(state);

/** No reading that has waited may take the place of another one's pages, its result least of all. */
export const mustGoOnWaiting = (state: AppState) => isReadingOpen() || isFormBusy(state);

/** Then the meter's page couldn't open, but its strip is used up all the same. */
export const mustWait = (state: AppState) => mustGoOnWaiting(state) && !isMeterPageOpen();

const openMeterPage: Thunk<void> = (dispatch, getState) => {
  dispatch({ type: actions.PROMISE_NEW_MEASUREMENT });
  dispatch(selectVitalGroup(VITAL_GROUP_BG));
  setTimeout(() => {
    if (!mayOpen(getState())) return;
    if (getState().navService.currentRouteName === RESULT_ROUTE) replaceScreen('MeasureWithQA7');
    else app.navigation.navigate('MeasureWithQA7');
  }, OPENING_DELAY);
};

/** There only blood opens the meter's page. */
const KEPT_WHEN_PLUGGED_IN = ['ContactUs', RESULT_ROUTE];

/** Plugging the audio-jack meter in, or blood on its strip, opens its page from anywhere. */
export function reduceJackMeter(form: MeasureFormState, action: Action): MeasureFormState {
  const isPluggedIn = action.type === 'MEASURE_WITH_QA7::CONNECTED';
  if (!isPluggedIn && action.type !== 'MEASURE_WITH_QA7::BLOOD_DETECTED_ON_STRIP') return form;
  const state = app.store.getState();
  if (!mayOpen(state) || (isPluggedIn && KEPT_WHEN_PLUGGED_IN.includes(state.navService.currentRouteName))) return form;
  if (isPluggedIn) track(EVENT_GO_TO_BLOOD_SUGAR_MEASURE_PAGE_BY_INSERT_QA7);
  action.asyncDispatch(openMeterPage);
  return form;
}
