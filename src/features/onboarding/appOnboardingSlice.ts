import { nextTurn } from '#/lib/nextTurn';
import { replaceScreen } from '#/navigation/navService';
import { resetPatientStack } from '#/navigation/patientStack';
import { createSelector } from '#/store/createSelector';
import type { AppServices } from '#/store/services';
import { createActions, type PlainAction, type Reducer } from '#/store/store';

/** The walk-throughs that begin on the profile tab. One that starts ends the others, whose marks would show in its place. */
const NO_WALK_THROUGH = {
  showLanguageIntroduction: false,
  showUnitIntroduction: false,
  showAddDeviceIntroduction: false,
  showAddDeviceFinishIntroduction: false,
  showRemoveDeviceIntroduction: false,
  showRemoveDeviceFinishIntroduction: false,
};

/** The actions that only set flags. The food diary's tips are switched off: not even their start shows them. */
const FLAG_CHANGES = {
  'APP_ONBOARDING::SKIP_ONBOARDING': { skipped: true },
  'APP_ONBOARDING::START_ONBOARDING': { skipped: false, finished: false },
  'APP_ONBOARDING::START_BG_INTRODUCTION': { showBGIntroduction: true },
  'APP_ONBOARDING::CANCEL_BG_INTRODUCTION': { showBGIntroduction: false },
  'APP_ONBOARDING::START_BP_INTRODUCTION': { showBPIntroduction: true },
  'APP_ONBOARDING::CANCEL_BP_INTRODUCTION': { showBPIntroduction: false },
  'APP_ONBOARDING::START_HS_INTRODUCTION': { showHSIntroduction: true },
  'APP_ONBOARDING::CANCEL_HS_INTRODUCTION': { showHSIntroduction: false },
  'APP_ONBOARDING::START_FOOD_DIARY_INTRODUCTION': { showFoodDiaryIntroduction: false },
  'APP_ONBOARDING::CANCEL_FOOD_DIARY_INTRODUCTION': { showFoodDiaryIntroduction: false },
  'APP_ONBOARDING::CANCEL_VISIT_MORE_THAN_THIRTY_MINUTES_INTRODUCTION': {
    showMoreThanThirtyMinutesVisitIntroduction: false,
  },
  'APP_ONBOARDING::CANCEL_VISIT_START_SOON_INTRODUCTION': { showStartSoonVisitIntroduction: false },
  'APP_ONBOARDING::CANCEL_VISIT_START_NOW_INTRODUCTION': { showStartNowVisitIntroduction: false },
  'APP_ONBOARDING::START_TIMER_INTRODUCTION': { showTimerIntroduction: true, showTimerOnHomeIntroduction: false },
  'APP_ONBOARDING::CANCEL_TIMER_INTRODUCTION': { showTimerIntroduction: false, showTimerOnHomeIntroduction: true },
  'APP_ONBOARDING::CANCEL_TIMER_ONHOME_INTRODUCTION': { showTimerOnHomeIntroduction: false },
  'APP_ONBOARDING::START_LANGUAGE_INTRODUCTION': {
    ...NO_WALK_THROUGH,
    showLanguageIntroduction: true,
    languageIntroductionStatus: 0,
  },
  'APP_ONBOARDING::CANCEL_LANGUAGE_INTRODUCTION': { showLanguageIntroduction: false },
  'APP_ONBOARDING::START_UNIT_INTRODUCTION': {
    ...NO_WALK_THROUGH,
    showUnitIntroduction: true,
    unitIntroductionStatus: 0,
  },
  'APP_ONBOARDING::CANCEL_UNIT_INTRODUCTION': { showUnitIntroduction: false },
  'APP_ONBOARDING::START_ADD_DEVICE_INTRODUCTION': {
    ...NO_WALK_THROUGH,
    showAddDeviceIntroduction: true,
    addDeviceIntroductionStatus: 0,
  },
  'APP_ONBOARDING::CANCEL_ADD_DEVICE_INTRODUCTION': {
    showAddDeviceIntroduction: false,
    showAddDeviceFinishIntroduction: true,
  },
  'APP_ONBOARDING::CANCEL_ADD_DEVICE_FINISH_INTRODUCTION': {
    showAddDeviceIntroduction: false,
    showAddDeviceFinishIntroduction: false,
  },
  'APP_ONBOARDING::START_REMOVE_DEVICE_INTRODUCTION': {
    ...NO_WALK_THROUGH,
    showRemoveDeviceIntroduction: true,
    removeDeviceIntroductionStatus: 0,
  },
  'APP_ONBOARDING::CANCEL_REMOVE_DEVICE_INTRODUCTION': {
    showRemoveDeviceIntroduction: false,
    showRemoveDeviceFinishIntroduction: true,
  },
  'APP_ONBOARDING::CANCEL_REMOVE_DEVICE_FINISH_INTRODUCTION': {
    showRemoveDeviceIntroduction: false,
    showRemoveDeviceFinishIntroduction: false,
  },
} satisfies Record<string, Partial<AppOnboardingState>>;

type FlagAction = keyof typeof FLAG_CHANGES;

const actions = createActions(
  [
    'NAVIGATE_TO_HOMEPAGE',
    'VIEW_ITEM_BY_ID',
    'VIEW_NEXT_ITEM',
    'BACK_TO_ONBOARDING_HOME',
    'RESET_COMPLETED_ITEMS',
    'SET_LANGUAGE_INTRODUCTION_STATUS',
    'SET_UNIT_INTRODUCTION_STATUS',
    'SET_ADD_DEVICE_INTRODUCTION_STATUS',
    'SET_REMOVE_DEVICE_INTRODUCTION_STATUS',
    'SET_SHOW_VITAL_GOAL_SCROLL_INTRODUCTION',
  ],
  'APP_ONBOARDING',
);

declare module '#/store/store' {
  interface ActionFields extends Record<FlagAction, {}> {
    'APP_ONBOARDING::NAVIGATE_TO_HOMEPAGE': {};
    'APP_ONBOARDING::VIEW_ITEM_BY_ID': { id: OnboardingItem['id'] };
    'APP_ONBOARDING::VIEW_NEXT_ITEM': {};
    'APP_ONBOARDING::BACK_TO_ONBOARDING_HOME': {};
    'APP_ONBOARDING::RESET_COMPLETED_ITEMS': {};
    'APP_ONBOARDING::SET_LANGUAGE_INTRODUCTION_STATUS': { status: number };
    'APP_ONBOARDING::SET_UNIT_INTRODUCTION_STATUS': { status: number };
    'APP_ONBOARDING::SET_ADD_DEVICE_INTRODUCTION_STATUS': { status: number };
    'APP_ONBOARDING::SET_REMOVE_DEVICE_INTRODUCTION_STATUS': { status: number };
    'APP_ONBOARDING::SET_SHOW_VITAL_GOAL_SCROLL_INTRODUCTION': { showVitalGoalScrollIntroduction: boolean };
  }
}

export interface OnboardingItem {
  id: 'OB_1' | 'OB_2' | 'OB_3' | 'OB_4' | 'OB_5';
  /** These two are keys for the translator. */
  title: string;
  duration: string;
  completed: boolean;
}

/** Which first-use tips are still to be shown. A status is the step of a tip that walks over several screens. */
export interface AppOnboardingState {
  data: OnboardingItem[];
  skipped: boolean;
  finished: boolean;
  showBGIntroduction: boolean;
  showBPIntroduction: boolean;
  showHSIntroduction: boolean;
  showMoreThanThirtyMinutesVisitIntroduction: boolean;
  showStartSoonVisitIntroduction: boolean;
  showStartNowVisitIntroduction: boolean;
  showFoodDiaryIntroduction: boolean;
  showTimerIntroduction: boolean;
  showTimerOnHomeIntroduction: boolean;
  showLanguageIntroduction: boolean;
  languageIntroductionStatus: number;
  showUnitIntroduction: boolean;
  unitIntroductionStatus: number;
  showAddDeviceIntroduction: boolean;
  addDeviceIntroductionStatus: number;
  showAddDeviceFinishIntroduction: boolean;
  showRemoveDeviceIntroduction: boolean;
  removeDeviceIntroductionStatus: number;
  showRemoveDeviceFinishIntroduction: boolean;
  showVitalGoalScrollIntroduction: boolean;
}

const initialAppOnboardingState: AppOnboardingState = {
  data: [
    { id: 'OB_1', title: 'What is the program?', duration: '30 secs', completed: false },
    { id: 'OB_2', title: 'How to monitor my health?', duration: '2 mins', completed: false },
    { id: 'OB_3', title: 'How to track my progress?', duration: '2 mins', completed: false },
    { id: 'OB_4', title: 'Get support from your team!', duration: '30 secs', completed: false },
    { id: 'OB_5', title: 'Improve health by learning', duration: '30 secs', completed: false },
  ],
  skipped: false,
  finished: false,
  showBGIntroduction: true,
  showBPIntroduction: true,
  showHSIntroduction: true,
  showMoreThanThirtyMinutesVisitIntroduction: true,
  showStartSoonVisitIntroduction: true,
  showStartNowVisitIntroduction: true,
  showFoodDiaryIntroduction: false,
  showTimerIntroduction: true,
  showTimerOnHomeIntroduction: false,
  showLanguageIntroduction: false,
  languageIntroductionStatus: 0,
  showUnitIntroduction: false,
  unitIntroductionStatus: 0,
  showAddDeviceIntroduction: false,
  addDeviceIntroductionStatus: 0,
  showAddDeviceFinishIntroduction: false,
  showRemoveDeviceIntroduction: false,
  removeDeviceIntroductionStatus: 0,
  showRemoveDeviceFinishIntroduction: false,
  showVitalGoalScrollIntroduction: true,
};

const ROUTES = {
  OB_1: 'ProgramIntro',
  OB_2: 'HealthMonitorIntro',
  OB_3: 'ProgressTrackIntro',
  OB_4: 'CareTeamIntro',
  OB_5: 'EducationIntro',
} as const;

let app: AppServices;

export function initAppOnboarding(services: AppServices): Reducer<AppOnboardingState> {
  app = services;
  return appOnboardingReducer;
}

const recounted = (state: AppOnboardingState) => ({ ...state, finished: state.data.every((item) => item.completed) });

const withCompleted = (state: AppOnboardingState, id: OnboardingItem['id']) => ({
  ...state,
  data: state.data.map((item) => (item.id === id ? { ...item, completed: true } : item)),
});

const setsFlags = (type: string): type is FlagAction => Object.hasOwn(FLAG_CHANGES, type);

/** What was seen belongs to the phone: it outlasts a sign-out and a change of patients. */
const appOnboardingReducer: Reducer<AppOnboardingState> = (state = initialAppOnboardingState, action) => {
  switch (action.type) {
    case 'persist/REHYDRATE':
      return recounted({
        ...initialAppOnboardingState,
        ...action.payload.appOnboarding,
        showFoodDiaryIntroduction: false,
      });

    case actions.NAVIGATE_TO_HOMEPAGE:
      nextTurn(() => resetPatientStack('Main'));
      return state;
    case actions.VIEW_ITEM_BY_ID:
      action.asyncDispatch(() => app.navigation.navigate(ROUTES[action.id]));
      return withCompleted(state, action.id);
    case actions.VIEW_NEXT_ITEM: {
      const next = state.data.find((item) => !item.completed);
      action.asyncDispatch(() => (next ? replaceScreen(ROUTES[next.id]) : app.navigation.goBack()));
      return next ? withCompleted(state, next.id) : { ...state, finished: true };
    }
    case actions.BACK_TO_ONBOARDING_HOME:
      return recounted(state);
    case actions.RESET_COMPLETED_ITEMS: {
      const data = state.finished ? state.data.map((item) => ({ ...item, completed: false })) : state.data;
      return { ...state, data, skipped: false, finished: false };
    }

    case actions.SET_LANGUAGE_INTRODUCTION_STATUS:
      return { ...state, languageIntroductionStatus: action.status };
    case actions.SET_UNIT_INTRODUCTION_STATUS:
      return { ...state, unitIntroductionStatus: action.status };
    case actions.SET_ADD_DEVICE_INTRODUCTION_STATUS:
      return { ...state, addDeviceIntroductionStatus: action.status };
    case actions.SET_REMOVE_DEVICE_INTRODUCTION_STATUS:
      return { ...state, removeDeviceIntroductionStatus: action.status };
    case actions.SET_SHOW_VITAL_GOAL_SCROLL_INTRODUCTION:
      return { ...state, showVitalGoalScrollIntroduction: action.showVitalGoalScrollIntroduction };
    default:
      return setsFlags(action.type) ? { ...state, ...FLAG_CHANGES[action.type] } : state;
  }
};

export const navToHomepage = (): PlainAction => ({ type: actions.NAVIGATE_TO_HOMEPAGE });
export const viewItemById = (id: OnboardingItem['id']): PlainAction => ({ type: actions.VIEW_ITEM_BY_ID, id });
export const viewNextItem = (): PlainAction => ({ type: actions.VIEW_NEXT_ITEM });
export const resetCompletedItems = (): PlainAction => ({ type: actions.RESET_COMPLETED_ITEMS });
export const backToOnboardingHome = () => void app.store.dispatch({ type: actions.BACK_TO_ONBOARDING_HOME });

const flags = (type: FlagAction) => () => ({ type }) as PlainAction;

export const skip = flags('APP_ONBOARDING::SKIP_ONBOARDING');
export const startOnBoarding = flags('APP_ONBOARDING::START_ONBOARDING');
export const startBGIntroduction = flags('APP_ONBOARDING::START_BG_INTRODUCTION');
export const cancelBGIntroduction = flags('APP_ONBOARDING::CANCEL_BG_INTRODUCTION');
export const startBPIntroduction = flags('APP_ONBOARDING::START_BP_INTRODUCTION');
export const cancelBPIntroduction = flags('APP_ONBOARDING::CANCEL_BP_INTRODUCTION');
export const startHSIntroduction = flags('APP_ONBOARDING::START_HS_INTRODUCTION');
export const cancelHSIntroduction = flags('APP_ONBOARDING::CANCEL_HS_INTRODUCTION');
export const startFoodDiaryIntroduction = flags('APP_ONBOARDING::START_FOOD_DIARY_INTRODUCTION');
export const cancelFoodDiaryIntroduction = flags('APP_ONBOARDING::CANCEL_FOOD_DIARY_INTRODUCTION');
export const cancelVisitMoreThanThirtyMinutesIntroduction = flags(
  'APP_ONBOARDING::CANCEL_VISIT_MORE_THAN_THIRTY_MINUTES_INTRODUCTION',
);
export const cancelVisitStartSoonIntroduction = flags('APP_ONBOARDING::CANCEL_VISIT_START_SOON_INTRODUCTION');
export const cancelVisitStartNowIntroduction = flags('APP_ONBOARDING::CANCEL_VISIT_START_NOW_INTRODUCTION');
export const startTimerIntroduction = flags('APP_ONBOARDING::START_TIMER_INTRODUCTION');
export const cancelTimerIntroduction = flags('APP_ONBOARDING::CANCEL_TIMER_INTRODUCTION');
export const cancelTimerOnHomeIntroduction = flags('APP_ONBOARDING::CANCEL_TIMER_ONHOME_INTRODUCTION');
export const startLanguageIntroduction = flags('APP_ONBOARDING::START_LANGUAGE_INTRODUCTION');
export const cancelLanguageIntroduction = flags('APP_ONBOARDING::CANCEL_LANGUAGE_INTRODUCTION');
export const startUnitIntroduction = flags('APP_ONBOARDING::START_UNIT_INTRODUCTION');
export const cancelUnitIntroduction = flags('APP_ONBOARDING::CANCEL_UNIT_INTRODUCTION');
export const startAddDeviceIntroduction = flags('APP_ONBOARDING::START_ADD_DEVICE_INTRODUCTION');
export const cancelAddDeviceIntroduction = flags('APP_ONBOARDING::CANCEL_ADD_DEVICE_INTRODUCTION');
export const cancelAddDeviceFinishIntroduction = flags('APP_ONBOARDING::CANCEL_ADD_DEVICE_FINISH_INTRODUCTION');
export const startRemoveDeviceIntroduction = flags('APP_ONBOARDING::START_REMOVE_DEVICE_INTRODUCTION');
export const cancelRemoveDeviceIntroduction = flags('APP_ONBOARDING::CANCEL_REMOVE_DEVICE_INTRODUCTION');
export const cancelRemoveDeviceFinishIntroduction = flags('APP_ONBOARDING::CANCEL_REMOVE_DEVICE_FINISH_INTRODUCTION');

export const setLanguageIntroductionStatus = (status: number): PlainAction => ({
  type: actions.SET_LANGUAGE_INTRODUCTION_STATUS,
  status,
});
export const setUnitIntroductionStatus = (status: number): PlainAction => ({
  type: actions.SET_UNIT_INTRODUCTION_STATUS,
  status,
});
export const setAddDeviceIntroductionStatus = (status: number): PlainAction => ({
  type: actions.SET_ADD_DEVICE_INTRODUCTION_STATUS,
  status,
});
export const setRemoveDeviceIntroductionStatus = (status: number): PlainAction => ({
  type: actions.SET_REMOVE_DEVICE_INTRODUCTION_STATUS,
  status,
});
export const setShowVitalGoalScrollIntroduction = (showVitalGoalScrollIntroduction = true): PlainAction => ({
  type: actions.SET_SHOW_VITAL_GOAL_SCROLL_INTRODUCTION,
  showVitalGoalScrollIntroduction,
});

export const onboardingDataSelector = createSelector([(state) => state.appOnboarding.data], (data) => ({
  completedItems: data.filter((item) => item.completed),
  incompleteItems: data.filter((item) => !item.completed),
}));

/** The key of the line that counts the steps left. */
export const subTitleStepSelector = createSelector(
  [onboardingDataSelector],
  ({ incompleteItems }) => `steps_left_${Math.max(1, incompleteItems.length)}`,
);
