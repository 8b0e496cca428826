import { track } from '#/analytics/client';
import { EVENT_GO_TO_BLOOD_SUGAR_MEASURE_PAGE_BY_INSERT_QA7 } from '#/analytics/events';
import { isInSession } from '#/auth/authSlice';
import { measuresSugar } from '#/devices/sessions/qa7/qa7State';
import { replaceScreen } from '#/navigation/navService';
import { mayCome } from '#/navigation/readingPages';
import type { Action, AppState, Thunk } from '#/store/store';
import { VITAL_GROUP_BG } from '#/vitals/vitalGroups';
import { selectVitalGroup } from './group';
import { actions, app, type MeasureFormState } from './state';

const OPENING_DELAY = 50;

type Sign = 'pluggedInMeter' | 'bloodOnItsStrip';

const mayOpen = (state: AppState, sign: Sign) => isInSession(state) && measuresSugar(state) && mayCome(sign);

const openMeterPage =
  (sign: Sign): Thunk<void> =>
  (dispatch, getState) => {
    dispatch({ type: actions.PROMISE_NEW_MEASUREMENT });
    dispatch(selectVitalGroup(VITAL_GROUP_BG));
    setTimeout(() => {
      if (!mayOpen(getState(), sign)) return;
      // Who measures again may have left the last result open, and would take it for the new one.
      if (getState().navService.currentRouteName === 'MeasurementResultBg') replaceScreen('MeasureWithQA7');
      else app.navigation.navigate('MeasureWithQA7');
    }, OPENING_DELAY);
  };

/** Plugging the audio-jack meter in, or blood on its strip, opens its page from anywhere. */
export function reduceJackMeter(form: MeasureFormState, action: Action): MeasureFormState {
  const isPluggedIn = action.type === 'MEASURE_WITH_QA7::CONNECTED';
  if (!isPluggedIn && action.type !== 'MEASURE_WITH_QA7::BLOOD_DETECTED_ON_STRIP') return form;
  const state = app.store.getState();
  const sign = isPluggedIn ? 'pluggedInMeter' : 'bloodOnItsStrip';
  // There only blood opens the page.
  const isAskingForHelp = isPluggedIn && state.navService.currentRouteName === 'ContactUs';
  if (!mayOpen(state, sign) || isAskingForHelp) return form;
  if (isPluggedIn) track(EVENT_GO_TO_BLOOD_SUGAR_MEASURE_PAGE_BY_INSERT_QA7);
  action.asyncDispatch(openMeterPage(sign));
  return form;
}
