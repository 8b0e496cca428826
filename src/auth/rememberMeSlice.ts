import { track } from '#/analytics/client';
import {
  CLICK_LOGIN_VIA_PW_ON_SMS_PAGE,
  CLICK_LOGIN_VIA_SMS_ON_LOGIN_PAGE,
  EVENT_GET_EDUCATION_ARTICLES_LIST_FAILED,
  EVENT_LOAD_CHECK_APP_UPGRADE_FAILED,
  EVENT_LOAD_REDEEM_TEMPLATES_LIST_FAILED,
} from '#/analytics/events';
import { type AppVersionInfo, getAppVersionUpdateInfo } from '#/api/appVersionApi';
import { checkNewArticlesByPatientId } from '#/api/articlesApi';
import { load } from '#/api/load';
import { getRewardItems } from '#/api/rewardsApi';
import { isNonBlankString } from '#/lib/utilities';
import { deviceName } from '#/platform/deviceInformation';
import { storage } from '#/platform/storage';
import type { AppServices } from '#/store/services';
import { createActions, type PlainAction, type Reducer } from '#/store/store';
import { updateFunction } from './functionalitySlice';

const actions = createActions(
  [
    'TOGGLE_REMEMBER_ME',
    'TOGGLE_LOGIN_VIA_SMS',
    'DO_UPDATE_PHONE_NAME',
    'INIT_LOGIN_METHOD',
    'HIDE_LOGIN_TUTORIAL',
    'SKIP_BP_MEASUREMENT_TUTORIAL',
    'SKIP_BG_MEASUREMENT_TUTORIAL',
    'DISMISS_REWARD_INDICATOR',
    'DISMISS_REWARD_PROMOTION',
    'DO_CHECK_NEW_ARTICLES',
    'REJECT_LOAD_ARTICLES',
    'DISMISS_ARTICLES_INDICATOR',
    'DO_CHECK_NEW_REWARDS',
    'DISMISS_ALARM_TUTORIAL',
    'MUTE_APPOINTMENT_POP',
    'DO_CHECK_NEW_APP_UPGRADE',
    'HIDE_APP_UPGRADE_INDICATOR',
    'UPDATE_LAST_VIEWED_VERSION',
    'HIDE_SKIPPED_CONSENT_FORM_INDICATOR',
  ],
  'REMEMBER_ME',
);

interface Dated {
  dateSetting?: { startTime?: number | null } | null;
}

declare module '#/store/store' {
  interface ActionFields {
    'REMEMBER_ME::TOGGLE_REMEMBER_ME': { remember: boolean };
    'REMEMBER_ME::TOGGLE_LOGIN_VIA_SMS': {};
    'REMEMBER_ME::DO_UPDATE_PHONE_NAME': { phoneName: string };
    'REMEMBER_ME::INIT_LOGIN_METHOD': {};
    'REMEMBER_ME::HIDE_LOGIN_TUTORIAL': { value: boolean };
    'REMEMBER_ME::SKIP_BP_MEASUREMENT_TUTORIAL': {};
    'REMEMBER_ME::SKIP_BG_MEASUREMENT_TUTORIAL': {};
    'REMEMBER_ME::DISMISS_REWARD_INDICATOR': {};
    'REMEMBER_ME::DISMISS_REWARD_PROMOTION': { skipRewardPopup: boolean };
    'REMEMBER_ME::DO_CHECK_NEW_ARTICLES': { data?: { content?: unknown[] } | null; msg?: string; code: number };
    'REMEMBER_ME::REJECT_LOAD_ARTICLES': { error: unknown };
    'REMEMBER_ME::DISMISS_ARTICLES_INDICATOR': {};
    'REMEMBER_ME::DO_CHECK_NEW_REWARDS': { data: Dated[] };
    'REMEMBER_ME::DISMISS_ALARM_TUTORIAL': {};
    'REMEMBER_ME::MUTE_APPOINTMENT_POP': {};
    'REMEMBER_ME::DO_CHECK_NEW_APP_UPGRADE': { data: AppVersionInfo & { shouldShowRedIndicator: boolean } };
    'REMEMBER_ME::HIDE_APP_UPGRADE_INDICATOR': {};
    'REMEMBER_ME::UPDATE_LAST_VIEWED_VERSION': { version: string };
    'REMEMBER_ME::HIDE_SKIPPED_CONSENT_FORM_INDICATOR': {};
  }
}

/** What the phone remembers whoever signs in. */
export interface RememberMeState {
  remember: boolean;
  username: string;
  /** As typed. */
  phoneNumber: string;
  loginViaSMS: boolean;
  /** The way of the last successful sign-in. */
  lastLoginViaSMS: boolean;
  /** The programme's own phones are signed in by password only. */
  isLoanerPhone?: boolean;
  phoneName: string;
  hideLoginTutorial?: boolean;
  skipBpMeasurementTutorial: boolean;
  skipBgMeasurementTutorial: boolean;
  lastViewRewardTime: number;
  showRewardIndicator: boolean;
  showRewardPromotion: boolean;
  /** When the articles were last looked at. */
  lastViewTime: number;
  hasNewArticles: boolean;
  shouldShowAlarmTutorial: boolean;
  shouldShowAppointmentPop: boolean;
  showAppUpgradeIndicator: boolean;
  latestVersion?: string | null;
  isNeededUpgrade: boolean;
  lastViewedVersion: string | null;
  showSkippedConsentForm: boolean;
}

const initialState: RememberMeState = {
  remember: true,
  username: '',
  phoneNumber: '',
  loginViaSMS: true,
  lastLoginViaSMS: true,
  phoneName: 'unknown',
  skipBpMeasurementTutorial: false,
  skipBgMeasurementTutorial: false,
  lastViewRewardTime: 0,
  showRewardIndicator: true,
  showRewardPromotion: true,
  lastViewTime: 0,
  hasNewArticles: false,
  shouldShowAlarmTutorial: true,
  shouldShowAppointmentPop: true,
  showAppUpgradeIndicator: false,
  isNeededUpgrade: false,
  lastViewedVersion: null,
  showSkippedConsentForm: false,
};

const LOANER_PHONE_PREFIX = 'Halvora';
export const LAST_VIEWED_VERSION_KEY = 'lastViewedVersion';

let app: AppServices;

export function initRememberMe(services: AppServices): Reducer<RememberMeState> {
  app = services;
  return rememberMeReducer;
}

export const rememberMeReducer: Reducer<RememberMeState> = (state = initialState, action) => {
  switch (action.type) {
    case 'LOGIN_FORM::PROMISE_SUBMIT': {
      const { username, phoneNumber } = app.store.getState().loginForm;
      const { loginViaSMS, remember } = state;
      return {
        ...state,
        username: !loginViaSMS && remember ? username : '',
        phoneNumber: loginViaSMS ? phoneNumber : '',
      };
    }
    case 'LOGIN_FORM::RESOLVE_SUBMIT':
      return { ...state, lastLoginViaSMS: state.loginViaSMS };
    case 'NAV_SERVICE::CHANGE_NAV_MODE':
      if (action.navMode === 'patient') {
        action.asyncDispatch([checkNewArticles(), checkNewRewards(), checkNewAppVersion()]);
      }
      return { ...state, loginViaSMS: state.lastLoginViaSMS };

    // Once more after the restore, which puts the name of the last run in place of an earlier answer.
    case 'APP::MOUNT':
    case 'APP::READY':
    case 'APP_STATE::APP_CAME_TO_FOREGROUND':
      lookAtPhoneName();
      return state;
    case actions.DO_UPDATE_PHONE_NAME: {
      const { phoneName } = action;
      const isLoanerPhone = phoneName.startsWith(LOANER_PHONE_PREFIX);
      const loginViaSMS = phoneName === state.phoneName ? state.loginViaSMS : !isLoanerPhone;
      return { ...state, phoneName, isLoanerPhone, loginViaSMS };
    }

    case actions.TOGGLE_REMEMBER_ME:
      return { ...state, remember: !state.remember, username: state.remember ? '' : state.username };
    case actions.TOGGLE_LOGIN_VIA_SMS:
      track(state.loginViaSMS ? CLICK_LOGIN_VIA_PW_ON_SMS_PAGE : CLICK_LOGIN_VIA_SMS_ON_LOGIN_PAGE);
      return state.loginViaSMS ? { ...state, loginViaSMS: false, phoneNumber: '' } : { ...state, loginViaSMS: true };
    case actions.INIT_LOGIN_METHOD:
      return { ...state, loginViaSMS: state.lastLoginViaSMS };

    case actions.HIDE_LOGIN_TUTORIAL:
      return { ...state, hideLoginTutorial: action.value };
    case actions.SKIP_BP_MEASUREMENT_TUTORIAL:
      return { ...state, skipBpMeasurementTutorial: true };
    case actions.SKIP_BG_MEASUREMENT_TUTORIAL:
      return { ...state, skipBgMeasurementTutorial: true };
    case actions.DISMISS_ALARM_TUTORIAL:
      return { ...state, shouldShowAlarmTutorial: false };
    case actions.MUTE_APPOINTMENT_POP:
      return { ...state, shouldShowAppointmentPop: false };

    case actions.DO_CHECK_NEW_REWARDS: {
      const { lastViewRewardTime } = state;
      const isNew = ({ dateSetting }: Dated) => Number(dateSetting?.startTime) > lastViewRewardTime;
      return action.data.some(isNew) ? { ...state, showRewardIndicator: true, showRewardPromotion: true } : state;
    }
    case actions.DISMISS_REWARD_INDICATOR:
      return { ...state, showRewardIndicator: false, lastViewRewardTime: Date.now() };
    case actions.DISMISS_REWARD_PROMOTION:
      if (action.skipRewardPopup) action.asyncDispatch(updateFunction({ skipRewardPopup: true }));
      return { ...state, showRewardPromotion: false, lastViewRewardTime: Date.now() };

    case actions.DO_CHECK_NEW_ARTICLES:
      return { ...state, hasNewArticles: Boolean(action.data?.content?.length) };
    case actions.DISMISS_ARTICLES_INDICATOR:
      return { ...state, hasNewArticles: false, lastViewTime: Date.now() };

    case actions.DO_CHECK_NEW_APP_UPGRADE: {
      const { shouldShowRedIndicator, latestVersion, hasNewerVersion } = action.data;
      return {
        ...state,
        showAppUpgradeIndicator: shouldShowRedIndicator,
        latestVersion,
        isNeededUpgrade: Boolean(hasNewerVersion),
      };
    }
    case actions.HIDE_APP_UPGRADE_INDICATOR:
      return { ...state, showAppUpgradeIndicator: false };
    case actions.UPDATE_LAST_VIEWED_VERSION:
      return { ...state, lastViewedVersion: action.version };

    case 'VIDEO_MEETING::HIDE_CONSENT':
      return { ...state, showSkippedConsentForm: true };
    case actions.HIDE_SKIPPED_CONSENT_FORM_INDICATOR:
      return { ...state, showSkippedConsentForm: false };

    default:
      return state;
  }
};

function lookAtPhoneName() {
  deviceName().then(
    (phoneName) => {
      if (isNonBlankString(phoneName)) app.store.dispatch({ type: actions.DO_UPDATE_PHONE_NAME, phoneName });
    },
    (error) => console.log('phone name', error),
  );
}

export const checkNewArticles = () =>
  load({
    ungated: true,
    request: (state) => checkNewArticlesByPatientId(state.rememberMe, state),
    resolve: ({ data, msg, code }) => ({ type: actions.DO_CHECK_NEW_ARTICLES, data, msg, code }),
    reject: (error) => ({ type: actions.REJECT_LOAD_ARTICLES, error }),
    failureEvent: EVENT_GET_EDUCATION_ARTICLES_LIST_FAILED,
  });

export const checkNewRewards = () =>
  load({
    ungated: true,
    request: getRewardItems,
    resolve: ({ data }) => ({ type: actions.DO_CHECK_NEW_REWARDS, data: data?.content ?? [] }),
    failureEvent: EVENT_LOAD_REDEEM_TEMPLATES_LIST_FAILED,
  });

export const checkNewAppVersion = () =>
  load({
    ungated: true,
    async request(state) {
      const { data } = await getAppVersionUpdateInfo(state);
      const lastViewed = await storage.getItem(LAST_VIEWED_VERSION_KEY);
      const shouldShowRedIndicator = data?.latestVersion !== lastViewed && data?.hasNewerVersion === true;
      return { ...data, shouldShowRedIndicator };
    },
    resolve: (data) => ({ type: actions.DO_CHECK_NEW_APP_UPGRADE, data }),
    failureEvent: EVENT_LOAD_CHECK_APP_UPGRADE_FAILED,
  });

export const toggleRememberMe = (remember: boolean): PlainAction => ({ type: actions.TOGGLE_REMEMBER_ME, remember });
export const toggleLoginViaSMS = (): PlainAction => ({ type: actions.TOGGLE_LOGIN_VIA_SMS });
export const initLoginMethod = (): PlainAction => ({ type: actions.INIT_LOGIN_METHOD });
export const setHideLoginTutorial = (value: boolean): PlainAction => ({ type: actions.HIDE_LOGIN_TUTORIAL, value });
export const skipBpMeasurementTutorial = (): PlainAction => ({ type: actions.SKIP_BP_MEASUREMENT_TUTORIAL });
export const skipBgMeasurementTutorial = (): PlainAction => ({ type: actions.SKIP_BG_MEASUREMENT_TUTORIAL });
export const dismissRewardIndicator = (): PlainAction => ({ type: actions.DISMISS_REWARD_INDICATOR });
export const dismissRewardPromotion = (skipRewardPopup: boolean): PlainAction => ({
  type: actions.DISMISS_REWARD_PROMOTION,
  skipRewardPopup,
});
export const dismissAlarmTutorial = (): PlainAction => ({ type: actions.DISMISS_ALARM_TUTORIAL });
export const muteAppointmentPop = (): PlainAction => ({ type: actions.MUTE_APPOINTMENT_POP });
export const dismissArticlesIndicator = (): PlainAction => ({ type: actions.DISMISS_ARTICLES_INDICATOR });
export const hideAppUpgradeIndicator = (): PlainAction => ({ type: actions.HIDE_APP_UPGRADE_INDICATOR });
export const updateLastViewedVersion = (version: string): PlainAction => ({
  type: actions.UPDATE_LAST_VIEWED_VERSION,
  version,
});
export const hideSkippedConsentFormIndicator = (): PlainAction => ({
  type: actions.HIDE_SKIPPED_CONSENT_FORM_INDICATOR,
});
