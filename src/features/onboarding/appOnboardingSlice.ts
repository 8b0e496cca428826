import type { AppServices } from '#/store/services';
import { createActions, type PlainAction, type Reducer } from '#/store/store';

const actions = createActions(
  [
    'CANCEL_BG_INTRODUCTION',
    'CANCEL_BP_INTRODUCTION',
    'CANCEL_HS_INTRODUCTION',
    'SET_LANGUAGE_INTRODUCTION_STATUS',
    'CANCEL_LANGUAGE_INTRODUCTION',
    'SET_UNIT_INTRODUCTION_STATUS',
    'CANCEL_UNIT_INTRODUCTION',
    'SET_ADD_DEVICE_INTRODUCTION_STATUS',
    'CANCEL_ADD_DEVICE_INTRODUCTION',
    'CANCEL_ADD_DEVICE_FINISH_INTRODUCTION',
    'SET_REMOVE_DEVICE_INTRODUCTION_STATUS',
    'CANCEL_REMOVE_DEVICE_INTRODUCTION',
    'CANCEL_REMOVE_DEVICE_FINISH_INTRODUCTION',
  ],
  'APP_ONBOARDING',
);

declare module '#/store/store' {
  interface ActionFields {
    'APP_ONBOARDING::CANCEL_BG_INTRODUCTION': {};
    'APP_ONBOARDING::CANCEL_BP_INTRODUCTION': {};
    'APP_ONBOARDING::CANCEL_HS_INTRODUCTION': {};
    'APP_ONBOARDING::SET_LANGUAGE_INTRODUCTION_STATUS': { status: number };
    'APP_ONBOARDING::CANCEL_LANGUAGE_INTRODUCTION': {};
    'APP_ONBOARDING::SET_UNIT_INTRODUCTION_STATUS': { status: number };
    'APP_ONBOARDING::CANCEL_UNIT_INTRODUCTION': {};
    'APP_ONBOARDING::SET_ADD_DEVICE_INTRODUCTION_STATUS': { status: number };
    'APP_ONBOARDING::CANCEL_ADD_DEVICE_INTRODUCTION': {};
    'APP_ONBOARDING::CANCEL_ADD_DEVICE_FINISH_INTRODUCTION': {};
    'APP_ONBOARDING::SET_REMOVE_DEVICE_INTRODUCTION_STATUS': { status: number };
    'APP_ONBOARDING::CANCEL_REMOVE_DEVICE_INTRODUCTION': {};
    'APP_ONBOARDING::CANCEL_REMOVE_DEVICE_FINISH_INTRODUCTION': {};
  }
}

export interface OnboardingItem {
  id: 'OB_1' | 'OB_2' | 'OB_3' | 'OB_4' | 'OB_5';
  /** File name of the picture. */
  icon: string;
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

export const initialAppOnboardingState: AppOnboardingState = {
  data: [
    {
      id: 'OB_1',
      icon: 'What_s_program.png',
      title: 'What is the program?',
      duration: '30 secs',
      completed: false,
    },
    {
      id: 'OB_2',
      icon: 'Monitor_health.png',
      title: 'How to monitor my health?',
      duration: '2 mins',
      completed: false,
    },
    {
      id: 'OB_3',
      icon: 'Track_progress.png',
      title: 'How to track my progress?',
      duration: '2 mins',
      completed: false,
    },
    {
      id: 'OB_4',
      icon: 'Team_support.png',
      title: 'Get support from your team!',
      duration: '30 secs',
      completed: false,
    },
    {
      id: 'OB_5',
      icon: 'Learning.png',
      title: 'Improve health by learning',
      duration: '30 secs',
      completed: false,
    },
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

export function initAppOnboarding(_app: AppServices): Reducer<AppOnboardingState> {
  return (state = initialAppOnboardingState, action) => {
    switch (action.type) {
      case actions.CANCEL_BG_INTRODUCTION:
        return { ...state, showBGIntroduction: false };
      case actions.CANCEL_BP_INTRODUCTION:
        return { ...state, showBPIntroduction: false };
      case actions.CANCEL_HS_INTRODUCTION:
        return { ...state, showHSIntroduction: false };
      case actions.SET_LANGUAGE_INTRODUCTION_STATUS:
        return { ...state, languageIntroductionStatus: action.status };
      case actions.CANCEL_LANGUAGE_INTRODUCTION:
        return { ...state, showLanguageIntroduction: false };
      case actions.SET_UNIT_INTRODUCTION_STATUS:
        return { ...state, unitIntroductionStatus: action.status };
      case actions.CANCEL_UNIT_INTRODUCTION:
        return { ...state, showUnitIntroduction: false };
      case actions.SET_ADD_DEVICE_INTRODUCTION_STATUS:
        return { ...state, addDeviceIntroductionStatus: action.status };
      case actions.CANCEL_ADD_DEVICE_INTRODUCTION:
        return { ...state, showAddDeviceIntroduction: false, showAddDeviceFinishIntroduction: true };
      case actions.CANCEL_ADD_DEVICE_FINISH_INTRODUCTION:
        return { ...state, showAddDeviceIntroduction: false, showAddDeviceFinishIntroduction: false };
      case actions.SET_REMOVE_DEVICE_INTRODUCTION_STATUS:
        return { ...state, removeDeviceIntroductionStatus: action.status };
      case actions.CANCEL_REMOVE_DEVICE_INTRODUCTION:
        return { ...state, showRemoveDeviceIntroduction: false, showRemoveDeviceFinishIntroduction: true };
      case actions.CANCEL_REMOVE_DEVICE_FINISH_INTRODUCTION:
        return { ...state, showRemoveDeviceIntroduction: false, showRemoveDeviceFinishIntroduction: false };
      default:
        return state;
    }
  };
}

export const cancelBGIntroduction = (): PlainAction => ({ type: actions.CANCEL_BG_INTRODUCTION });
export const cancelBPIntroduction = (): PlainAction => ({ type: actions.CANCEL_BP_INTRODUCTION });
export const cancelHSIntroduction = (): PlainAction => ({ type: actions.CANCEL_HS_INTRODUCTION });
export const setLanguageIntroductionStatus = (status: number): PlainAction => ({
  type: actions.SET_LANGUAGE_INTRODUCTION_STATUS,
  status,
});
export const cancelLanguageIntroduction = (): PlainAction => ({ type: actions.CANCEL_LANGUAGE_INTRODUCTION });
export const setUnitIntroductionStatus = (status: number): PlainAction => ({
  type: actions.SET_UNIT_INTRODUCTION_STATUS,
  status,
});
export const cancelUnitIntroduction = (): PlainAction => ({ type: actions.CANCEL_UNIT_INTRODUCTION });
export const setAddDeviceIntroductionStatus = (status: number): PlainAction => ({
  type: actions.SET_ADD_DEVICE_INTRODUCTION_STATUS,
  status,
});
export const setRemoveDeviceIntroductionStatus = (status: number): PlainAction => ({
  type: actions.SET_REMOVE_DEVICE_INTRODUCTION_STATUS,
  status,
});
export const cancelAddDeviceIntroduction = (): PlainAction => ({ type: actions.CANCEL_ADD_DEVICE_INTRODUCTION });
export const cancelAddDeviceFinishIntroduction = (): PlainAction => ({
  type: actions.CANCEL_ADD_DEVICE_FINISH_INTRODUCTION,
});
export const cancelRemoveDeviceIntroduction = (): PlainAction => ({
  type: actions.CANCEL_REMOVE_DEVICE_INTRODUCTION,
});
export const cancelRemoveDeviceFinishIntroduction = (): PlainAction => ({
  type: actions.CANCEL_REMOVE_DEVICE_FINISH_INTRODUCTION,
});
