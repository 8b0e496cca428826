import { identify } from '#/analytics/client';
import {
  EVENT_EDIT_APP_LANGUAGE_FAILED,
  EVENT_EDIT_USER_EMAIL_FAILED,
  EVENT_LOAD_USER_PROFILE_FAILED,
} from '#/analytics/events';
import { load } from '#/api/load';
import type { PatientProfile } from '#/api/parsers/profileParsers';
import { type AppLanguageCode, getMonthlyMeasurementDays } from '#/api/userApi';
import { write } from '#/api/write';
import { dayjs } from '#/i18n/dates';
import { setCrashReportUser } from '#/platform/crashReports';
import type { AppServices } from '#/store/services';
import { createActions, type Reducer, type Thunk } from '#/store/store';
import { languageToSend } from './appLanguage';
import type { CareTeamAssignee, StaffMember } from './careTeam';
import { introduce } from './introduction';

const actions = createActions(
  [
    'RESET',
    'PROMISE_LOAD_PROFILE',
    'RESOLVE_LOAD_PROFILE',
    'REJECT_LOAD_PROFILE',
    'DO_LOAD_PROFILE',
    'PROMISE_EDIT_LANGUAGE_PREFERENCE',
    'RESOLVE_EDIT_LANGUAGE_PREFERENCE',
    'REJECT_EDIT_LANGUAGE_PREFERENCE',
    'RESOLVE_EDIT_EMAIL_ADDRESS',
    'RESOLVE_LOAD_MEASUREMENT_DAYS',
    'DO_GET_ASSIGNEES',
    'GET_ASSIGNEES_FAILED',
    'SET_EMPLOYEE_AVATARS',
    'CLEAR_USER_MAP',
  ],
  'USER_PROFILE',
);

declare module '#/store/store' {
  interface ActionFields {
    'USER_PROFILE::RESET': {};
    'USER_PROFILE::PROMISE_LOAD_PROFILE': {};
    'USER_PROFILE::RESOLVE_LOAD_PROFILE': { userProfile: PatientProfile };
    'USER_PROFILE::REJECT_LOAD_PROFILE': { error: unknown };
    'USER_PROFILE::DO_LOAD_PROFILE': {};
    'USER_PROFILE::RESOLVE_EDIT_LANGUAGE_PREFERENCE': {};
    'USER_PROFILE::RESOLVE_EDIT_EMAIL_ADDRESS': { emailAddress: string };
    'USER_PROFILE::RESOLVE_LOAD_MEASUREMENT_DAYS': { measurementDays: number };
    'USER_PROFILE::DO_GET_ASSIGNEES': { userAssignees: CareTeamAssignee[] };
    'USER_PROFILE::SET_EMPLOYEE_AVATARS': { payload: Record<string, StaffMember> };
  }
}

export interface UserProfileState extends PatientProfile {
  loading: boolean;
  loadError: unknown;
  loadedAt?: number;
  /** Days with readings in the month of the load, as the product back end counts them. */
  measurementDays: number;
  /** The staff by their ids. */
  userMap: Record<string, StaffMember>;
  userAssignees?: CareTeamAssignee[];
}

const initialState: UserProfileState = {
  loading: false,
  loadError: null,
  firstName: null,
  lastName: null,
  email: null,
  address: null,
  birthday: null,
  gender: null,
  addressObj: null,
  phone: [],
  measurementDays: 0,
  userMap: {},
};

let app: AppServices;

export function initUserProfile(services: AppServices): Reducer<UserProfileState> {
  app = services;
  return userProfileReducer;
}

const userProfileReducer: Reducer<UserProfileState> = (state = initialState, action) => {
  switch (action.type) {
    case 'persist/REHYDRATE':
      return { ...state, ...action.payload.userProfile, loading: false, loadError: null };
    case actions.RESET:
    case 'APP::SESSION_EXPIRED_RESET':
    case 'APP::LOGOUT_RESET':
      return initialState;
    case 'APP_STATE::APP_CAME_TO_FOREGROUND':
      void keepServerLanguage(state);
      return state;

    case actions.DO_LOAD_PROFILE:
      action.asyncDispatch(loadUserProfile());
      return state;
    case actions.PROMISE_LOAD_PROFILE:
      return { ...state, loading: true, loadError: null };
    case actions.RESOLVE_LOAD_PROFILE:
      void keepServerLanguage(action.userProfile);
      introduce(action.userProfile, app.store.getState().rememberMe.phoneName);
      return { ...state, ...knownFields(action.userProfile), loadedAt: Date.now(), loading: false, loadError: null };
    case actions.REJECT_LOAD_PROFILE:
      return { ...state, loading: false, loadError: action.error };

    case actions.RESOLVE_EDIT_EMAIL_ADDRESS:
      return { ...state, email: action.emailAddress };
    case actions.RESOLVE_LOAD_MEASUREMENT_DAYS:
      return { ...state, measurementDays: action.measurementDays };
    case actions.DO_GET_ASSIGNEES:
      return { ...state, userAssignees: action.userAssignees };
    case actions.SET_EMPLOYEE_AVATARS:
      return { ...state, userMap: { ...state.userMap, ...action.payload } };
    default:
      return state;
  }
};

/** What a record lacks keeps its value. */
const knownFields = (profile: PatientProfile): PatientProfile =>
  Object.fromEntries(Object.entries(profile).filter(([, value]) => value !== undefined));

/** The server writes to the patient in the language that the app is shown in. */
async function keepServerLanguage({ appLanguage }: PatientProfile) {
  try {
    const code = await languageToSend(appLanguage);
    if (code) await app.store.dispatch(editUserLanguagePreference(code));
  } catch (error) {
    console.log('language check', error);
  }
}

/** During another load it does nothing, unless who asks waits for the answer. */
export const loadUserProfile =
  (isAwaited = false): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { auth, netInfo, userProfile, functionality } = getState();
    if ((userProfile.loading && !isAwaited) || !netInfo.isConnected) return;
    if (!auth.isLoggedIn || !auth.user.id) {
      dispatch({ type: actions.REJECT_LOAD_PROFILE, error: new Error("Can't load user profile. Please login.") });
      return;
    }
    setCrashReportUser(auth.user.id);
    identify(auth.user.id);
    const { api } = app;
    if (!api) return;
    if (functionality.isHV) void dispatch(loadMeasurementDays());
    await dispatch(
      load({
        topic: 'profile',
        promise: { type: actions.PROMISE_LOAD_PROFILE },
        request: () => api.user.getUserProfile(),
        resolve: (profile) => ({ type: actions.RESOLVE_LOAD_PROFILE, userProfile: profile }),
        reject: (error) => ({ type: actions.REJECT_LOAD_PROFILE, error }),
        failureEvent: EVENT_LOAD_USER_PROFILE_FAILED,
        failureProperties: (error) => ({ error }),
      }),
    );
  };

/** Where it fails, the figure of the last load stays. */
const loadMeasurementDays = () =>
  load({
    request: (state) => getMonthlyMeasurementDays(state, dayjs().format('YYYYMM')),
    resolve: (measurementDays) => ({ type: actions.RESOLVE_LOAD_MEASUREMENT_DAYS, measurementDays }),
  });

export const editUserLanguagePreference = (code: AppLanguageCode) =>
  write<unknown>({
    topic: 'profile',
    request: () => app.api!.user.editUserLanguagePreference(code),
    resolve: () => ({ type: actions.RESOLVE_EDIT_LANGUAGE_PREFERENCE }),
    failureEvent: EVENT_EDIT_APP_LANGUAGE_FAILED,
    failureProperties: (error) => ({ error }),
  });

export const editUserEmailAddress = (emailAddress: string) =>
  write({
    topic: 'profile',
    request: () => app.api!.user.editUserEmail(emailAddress),
    resolve: () => ({ type: actions.RESOLVE_EDIT_EMAIL_ADDRESS, emailAddress }),
    reload: () => loadUserProfile(),
    failureEvent: EVENT_EDIT_USER_EMAIL_FAILED,
    failureProperties: (error) => ({ error }),
  });
