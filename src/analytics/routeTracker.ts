/*
 * Reports page visits and app state changes to analytics and starts the loads that belong to a
 * route. The reducer from `initMixpanelTrackStore` has side effects: besides returning state it
 * sends events, dispatches work and runs a timer. On a route change it stops the Home timer,
 * closes the previous visit, opens the next one and then starts the loads. The state keeps the
 * current route name, by which the next change finds the visit to close, while the timer handle
 * lives in the closure. What to load is passed in as `RouteLoads`.
 */
import type { AppServices } from '#/store/services';
import type { AsyncDispatch, Reducer } from '#/store/store';
import { timeEvent, track } from './client';
import * as events from './events';

/**
 * In milliseconds, so one minute.
 */
const HOME_REFRESH_INTERVAL = 60_000;

/** What is sent when a route comes to the front and, for most, the visit that is timed until it is left. */
const reports: Partial<Record<string, readonly [shown: string, visit?: string]>> = {
  Login: [events.EVENT_SHOWED_LOGIN_PAGE, events.TIME_EVENT_ON_LOGIN_PAGE],
  ResetPassword: [events.EVENT_SHOWED_RESET_PASSWORD_PAGE, events.TIME_EVENT_ON_RESET_PASSWORD_PAGE],
  UserProfile: [events.EVENT_SHOWED_PROFILE_PAGE, events.TIME_EVENT_ON_PROFILE_PAGE],
  Home: [events.EVENT_SHOWED_HOME_PAGE, events.TIME_EVENT_ON_HOME_PAGE],
  Health: [events.EVENT_SHOWED_HEALTH_PAGE, events.TIME_EVENT_ON_HEALTH_PAGE],
  Timer: [events.EVENT_SHOWED_TIMER_PAGE, events.TIME_EVENT_ON_TIMER_PAGE],
  Education: [events.EVENT_SHOWED_EDUCATION_PAGE, events.TIME_EVENT_ON_EDUCATION_PAGE],
  OnlineClass: [events.EVENT_SHOWED_ONLINE_CLASS_LIST_PAGE, events.TIME_EVENT_ON_ONLINE_CLASS_LIST_PAGE],
  Settings: [events.EVENT_SHOWED_SETTINGS_PAGE, events.TIME_EVENT_ON_SETTINGS_PAGE],
  MeasureWithQA7: [events.EVENT_SHOWED_BG_MEASURE_PAGE, events.TIME_EVENT_ON_BG_MEASURE_PAGE],
  MeasureWithQC6: [events.EVENT_SHOWED_BG_MEASURE_PAGE, events.TIME_EVENT_ON_BG_MEASURE_PAGE],
  MeasureWithRD6: [events.EVENT_SHOWED_BP_MEASURE_PAGE, events.TIME_EVENT_ON_BP_MEASURE_PAGE],
  MeasureWithWL4: [events.EVENT_SHOWED_HS_MEASURE_PAGE, events.TIME_EVENT_ON_HS_MEASURE_PAGE],
  MeasureWithXP7: [events.EVENT_SHOWED_PO_MEASURE_PAGE, events.TIME_EVENT_ON_PO_MEASURE_PAGE],
  MeasureWithYT9C: [events.EVENT_SHOWED_TM_MEASURE_PAGE, events.TIME_EVENT_ON_TM_MEASURE_PAGE],
  OfflineMeasurementResultHs: [
    events.EVENT_SHOWED_SELECT_YOUR_WEIGHT_PAGE,
    events.TIME_EVENT_ON_SELECT_YOUR_WEIGHT_PAGE,
  ],
  Chat: [events.EVENT_SHOWED_MESSAGES_PAGE, events.TIME_EVENT_ON_MESSAGES_PAGE],
  Schedule: [events.EVENT_SHOWED_CARE_PLAN_PAGE, events.TIME_EVENT_ON_CARE_PLAN_PAGE],
  BgMeasurementList: [events.EVENT_SHOWED_BLOOD_SUGAR_LIST_PAGE, events.TIME_EVENT_ON_BLOOD_SUGAR_LIST_PAGE],
  BgMeasurementDetail: [events.EVENT_SHOWED_BLOOD_SUGAR_DETAIL_PAGE, events.TIME_EVENT_ON_BLOOD_SUGAR_DETAIL_PAGE],
  MeasurementResultBg: [events.EVENT_SHOWED_BLOOD_SUGAR_RESULT_PAGE, events.TIME_EVENT_ON_BLOOD_SUGAR_RESULT_PAGE],
  BpMeasurementList: [events.EVENT_SHOWED_BLOOD_PRESSURE_LIST_PAGE, events.TIME_EVENT_ON_BLOOD_PRESSURE_LIST_PAGE],
  BpMeasurementDetail: [
    events.EVENT_SHOWED_BLOOD_PRESSURE_DETAIL_PAGE,
    events.TIME_EVENT_ON_BLOOD_PRESSURE_DETAIL_PAGE,
  ],
  MeasurementResultBp: [
    events.EVENT_SHOWED_BLOOD_PRESSURE_RESULT_PAGE,
    events.TIME_EVENT_ON_BLOOD_PRESSURE_RESULT_PAGE,
  ],
  HsMeasurementList: [events.EVENT_SHOWED_WEIGHT_LIST_PAGE, events.TIME_EVENT_ON_WEIGHT_LIST_PAGE],
  HsMeasurementDetail: [events.EVENT_SHOWED_WEIGHT_DETAIL_PAGE, events.TIME_EVENT_ON_WEIGHT_DETAIL_PAGE],
  MeasurementResultHs: [events.EVENT_SHOWED_WEIGHT_RESULT_PAGE, events.TIME_EVENT_ON_WEIGHT_RESULT_PAGE],
  MeasurementResultPo: [events.EVENT_SHOWED_SPO2_RESULT_PAGE, events.TIME_EVENT_ON_SPO2_RESULT_PAGE],
  MeasurementResultTm: [events.EVENT_SHOWED_TM_RESULT_PAGE, events.TIME_EVENT_ON_TM_RESULT_PAGE],
  MeasurementManualBg: [
    events.EVENT_SHOWED_BLOOD_SUGAR_MANUALLY_ENTRY_PAGE,
    events.TIME_EVENT_ON_BLOOD_SUGAR_MANUALLY_ENTRY_PAGE,
  ],
  MeasurementManualHs: [
    events.EVENT_SHOWED_WEIGHT_MANUALLY_ENTRY_PAGE,
    events.TIME_EVENT_ON_WEIGHT_MANUALLY_ENTRY_PAGE,
  ],
  FoodDiary: [events.EVENT_SHOWED_FOOD_DIARY_PAGE, events.TIME_EVENT_ON_FOOD_DIARY_PAGE],
  TakeFoodPhoto: [events.EVENT_SHOWED_TAKE_PHOTO_PAGE, events.TIME_EVENT_ON_TAKE_PHOTO_PAGE],
  TakePhoto: [events.EVENT_SHOWED_TAKE_PHOTO_PAGE, events.TIME_EVENT_ON_TAKE_PHOTO_PAGE],
  FoodPhotoPreview: [events.EVENT_SHOWED_ADD_FOOD_ENTRY_PAGE, events.TIME_EVENT_ON_ADD_FOOD_ENTRY_PAGE],
  PhotoPreview: [events.EVENT_SHOWED_SHARE_PHOTO_PAGE, events.TIME_EVENT_ON_SHARE_PHOTO_PAGE],
  ViewFoodEntry: [events.EVENT_SHOWED_FOOD_ENTRY_PAGE, events.TIME_EVENT_ON_FOOD_ENTRY_PAGE],
  CareTeamOverview: [events.EVENT_SHOWED_MY_CARE_TEAM_PAGE, events.TIME_EVENT_ON_MY_CARE_TEAM_PAGE],
  CareTeam: [events.EVENT_SHOWED_MY_CARE_TEAM_PAGE, events.TIME_EVENT_ON_MY_CARE_TEAM_PAGE],
  UserDevices: [events.EVENT_SHOWED_DEVICES_PAGE, events.TIME_EVENT_ON_DEVICES_PAGE],
  DeviceForm: [events.EVENT_SHOWED_DEVICE_PAGE, events.TIME_EVENT_ON_DEVICE_PAGE],
  UserManuals: [events.EVENT_SHOWED_USER_MANUALS_PAGE, events.TIME_EVENT_ON_USER_MANUALS_PAGE],
  Languages: [events.EVENT_SHOWED_LANGUAGE_PAGE, events.TIME_EVENT_ON_LANGUAGE_PAGE],
  MissedMeasurement: [events.EVENT_SHOWED_MEASUREMENT_MISSED_PAGE, events.TIME_EVENT_ON_MEASUREMENT_MISSED_PAGE],
  BpMedication: [events.EVENT_SHOWED_BP_MEDICATION_PAGE, events.TIME_EVENT_ON_BP_MEDICATION_PAGE],
  SelectAddDeviceMethod: [events.EVENT_SHOWED_SELECT_METHOD_PAGE, events.TIME_EVENT_ON_SELECT_METHOD_PAGE],
  Feedback: [events.EVENT_SHOWED_APP_FEEDBACK_PAGE, events.TIME_EVENT_ON_APP_FEEDBACK_PAGE],
  SelfModeOrderInstruction: [events.EVENT_SHOWED_SELF_MODE_ORDER_PAGE, events.TIME_EVENT_ON_SELF_MODE_ORDER_PAGE],
  Orders: [events.EVENT_SHOWED_ORDERS_PAGE, events.TIME_EVENT_ON_ORDERS_PAGE],
  ReviewSupplies: [events.EVENT_SHOWED_REVIEW_SUPPLIES_PAGE, events.TIME_EVENT_ON_REVIEW_SUPPLIES_PAGE],
  CreateNewOrder: [events.EVENT_SHOWED_CREATE_NEW_ORDER_PAGE, events.TIME_EVENT_ON_CREATE_NEW_ORDER_PAGE],
  DeviceCatalog: [events.EVENT_SHOWED_DEVICE_CATALOG_PAGE],
  AddDevice: [events.EVENT_SHOWED_ADD_DEVICE_PAGE],
  AddDeviceByScanDeviceBarcode: [events.EVENT_SHOWED_SCAN_QR_PAGE],
  TriageFirstMeasurementResultBp: [events.EVENT_SHOWED_TRIAGE_FIRST_MEASUREMENT_PAGE],
  TriageSecondMeasurementResultBp: [events.EVENT_SHOWED_TRIAGE_SECOND_MEASUREMENT_PAGE],
  TriageMeasurementTips: [events.EVENT_SHOWED_TRIAGE_MEASUREMENT_TIPS_PAGE],
  TriageRecheckBpNotice: [events.EVENT_SHOWED_TRIAGE_RECHECK_NOTICE_PAGE],
  TriageBpMedication: [events.EVENT_SHOWED_TRIAGE_MEDICATION_PAGE],
  TriageAskForHelpBp: [events.EVENT_SHOWED_TRIAGE_ASK_FOR_HELP_PAGE],
  SelfAssignment: [events.EVENT_SHOWED_SELF_ASSIGNMENT_PAGE, events.TIME_EVENT_ON_SELF_ASSIGNMENT_PAGE],
  ReviewSelfAssignment: [
    events.EVENT_SHOWED_SELF_ASSIGNMENT_REVIEW_PAGE,
    events.TIME_EVENT_ON_SELF_ASSIGNMENT_REVIEW_PAGE,
  ],
  MyPoints: [events.EVENT_SHOWED_MY_REWARDS_PAGE, events.TIME_EVENT_ON_MY_REWARDS_PAGE],
  PointsHistory: [events.EVENT_SHOWED_HEALTH_POINTS_PAGE, events.TIME_EVENT_ON_HEALTH_POINTS_PAGE],
  MicroClass: [events.EVENT_SHOWED_MICRO_CLASS_PAGE, events.TIME_EVENT_ON_MICRO_CLASS_PAGE],
  MonthlyHealthReport: [events.EVENT_SHOWED_MHR_PAGE, events.TIME_EVENT_ON_MHR_PAGE],
};

/**
 * The name is `null` until the first route change, when there is no visit to close.
 */
export interface MixpanelTrackState {
  currentRouteName: string | null;
}

const initialState: MixpanelTrackState = { currentRouteName: null };

/**
 * Closes the visit of the route being left, then opens that of the next. The order matters where
 * both share an event: from TakeFoodPhoto to TakePhoto, calling `timeEvent` first would restart
 * the clock that the closing `track` is about to read. A change to the same route also closes the
 * visit and opens a new one.
 */
function reportRouteChange(previous: string | null, next: string) {
  // A first change gives `false` here and a route without an entry gives `undefined`; both fall
  // back to an empty list, so `endedVisit` is undefined and nothing is sent. The skipped first
  // element is the `shown` event, which plays no part in leaving.
  const [, endedVisit] = (previous !== null && reports[previous]) || [];
  if (endedVisit) track(endedVisit);

  // A route that is missing from `reports` changes the state but sends nothing.
  const [shown, visit] = reports[next] ?? [];
  if (shown) track(shown);
  // Starts the clock without sending an event. The visit is sent by the `track` above when the
  // route is left. Routes with a `shown` event alone, such as AddDevice, start no clock.
  if (visit) timeEvent(visit);
}

/**
 * Whatever `asyncDispatch` accepts as its first argument, so the loads follow the store's own
 * type.
 */
export type Work = Parameters<AsyncDispatch>[0];

/**
 * The loads are handed over as functions, so the work is created when it is needed and not when
 * the tracker is set up.
 */
export interface RouteLoads {
  /** What a tab loads each time it comes to the front, in this order. */
  routeLoads: Partial<Record<string, () => Work[]>>;
  /** What is loaded again every minute while the Home tab stays in front. */
  refreshHome(): Work;
}

/**
 * Call it once per store: each call makes a reducer with its own timer handle, and one reducer
 * can't stop the interval of another.
 */
export function initMixpanelTrackStore(
  _app: AppServices,
  { routeLoads, refreshHome }: RouteLoads,
): Reducer<MixpanelTrackState> {
  // Set while the Home interval runs. After a clear it keeps the old handle, which is harmless
  // because clearing it again does nothing.
  let homeRefresh: ReturnType<typeof setInterval> | undefined;

  // Dispatches the route's loads in their listed order without waiting for one before the next. It
  // runs inside the reducer, before the new state is returned.
  const startLoads = (routeName: string, asyncDispatch: AsyncDispatch) => {
    // A route without loads gives an empty list.
    for (const load of routeLoads[routeName]?.() ?? []) asyncDispatch(load);
    // The first refresh comes after a full minute, since the loads above have just been
    // dispatched. `refreshHome` is called anew at each tick, and the ticks go on using the
    // `asyncDispatch` of the action that opened Home.
    if (routeName === 'Home') homeRefresh = setInterval(() => asyncDispatch(refreshHome()), HOME_REFRESH_INTERVAL);
  };

  // The four app cases return the state object they were given, so the current route and its
  // running visit survive them.
  return (state = initialState, action) => {
    switch (action.type) {
      case 'APP::MOUNT':
        track(events.EVENT_APP_START);
        return state;
      case 'APP::UNMOUNT':
        track(events.EVENT_APP_STOP);
        return state;
      // Going to the background closes no visit and stops no timer: the time away counts towards
      // the visit, and Home's refresh is cleared by a route change alone.
      case 'APP_STATE::APP_WENT_TO_BACKGROUND':
        track(events.EVENT_APP_WENT_TO_BACKGROUND);
        return state;
      case 'APP_STATE::APP_CAME_TO_FOREGROUND':
        track(events.EVENT_APP_CAME_TO_FOREGROUND);
        return state;
      case 'NAV_SERVICE::ROUTE_CHANGED':
        // Must come before `startLoads`, which overwrites the handle. From Home to Home, the old
        // interval would otherwise keep running with nothing left to stop it. Clearing an
        // undefined handle does nothing.
        clearInterval(homeRefresh);
        // Needs the old state for the route being left, so it reads the name before the new state
        // is returned.
        reportRouteChange(state.currentRouteName, action.routeName);
        startLoads(action.routeName, action.asyncDispatch);
        // Also stored for a route without reports or loads, so that the next change does not close
        // an earlier visit a second time.
        return { currentRouteName: action.routeName };
      default:
        return state;
    }
  };
}
