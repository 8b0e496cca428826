/*
 * Guards the event names against accidental change, since the reports find events by these
 * strings. The tests compare the exported names with their values, look for duplicates and check a
 * sample of names one by one.
 */
import * as events from './events';

/**
 * The wider type allows a lookup by any string, which the name table at the end needs.
 */
const catalogue: Record<string, string> = events;

test('every entry sends its own name, save for four that the reports know by an older one', () => {
  const renamed = Object.entries(catalogue).filter(([name, value]) => name !== value);
  // The comparison is exact: a fifth differing entry fails, and so does one of these four once its
  // value equals its name.
  expect(Object.fromEntries(renamed)).toEqual({
    CLICK_ACTIVITY_ON_MY_POINTS_PAGE: 'CLICK_CHALLENGES_ON_MY_REWARDS_PAGE',
    CLICK_CLOSE_ON_MEDICATION_LOG_LIST: 'CLICK_CLOSE_ON_MEDICATION_LOG_LIST_PAGE',
    CLICK_STORE_ON_MY_POINTS_PAGE: 'CLICK_REWARDS_ON_MY_REWARDS_PAGE',
    EVENT_PLAY_ERROR_ON_VIDEO_PLAYER_VIEW: 'EVENT_ERROR_ON_VIDEO_PLAYER_VIEW',
  });
});

test('no two entries are reported under one value', () => {
  const values = Object.values(catalogue);
  // A set drops repeats, so two entries with one value make it smaller than the list.
  expect(new Set(values).size).toBe(values.length);
});

test.each([
  'CLICK_1MONTH_ON_SPO2_LIST_PAGE',
  'CLICK_ACTIVATE_ON_MEASUREMENT_REMINDER_SETTING_PAGE',
  'CLICK_ACTIVATE_ON_MEDICATION_REMINDER_SETTING_PAGE',
  'CLICK_SING_UP_NOW_ON_ONLINE_CLASS_POPUP_INIT_VIEW',
  'CLICK_YES_OPTION_ON_SHARE_NOTE_DIALOG',
  'EVENT_SHOWED_WEIGHT_RESULT_PAGE',
  'TIME_EVENT_ON_QA7_MANUAL_PAGE',
  'EVENT_ZOOM_INIT_RESULT',
  'EVENT_UPLOAD_AUDIT_INFO_FAILED',
  'EVENT_OPEN_APP_STORE_FAILED',
  'EVENT_LOAD_CHART_DATA_FAILED',
  'EVENT_CHECK_APP_DOWNLOAD_FAILED',
  'EVEN_REVIEW_MHR_BY_ID_FAILED',
  'USER_AGREED_TERMS_AND_CONDITIONS_AND_PRIVACY_POLICY',
  'MEASURE_ERROR_ON_TM_MEASURE_PAGE',
  'PULL_TO_REFRESH_ON_WEIGHT_LIST_PAGE',
  'SWIPE_RIGHT_ON_MOST_POPULAR_EDUCATION',
  'PROPERTIES_VITAL_LIST',
  'CONNECTED_DEVICES',
])('%s is in the catalogue', (name) => {
  // A missing entry gives `undefined` and fails here too.
  expect(catalogue[name]).toBe(name);
});
