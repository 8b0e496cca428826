import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

/** How far the patient has come this month. */
export interface ChallengeProgress {
  type: '16_DAYS_MEASURE_CHALLENGE';
  routineName: 'Monthly Routine';
  totalCount: number;
  /** Today's device readings. */
  todayMeasurement: { checkedTimes: number; checked: boolean };
  /** The month's days with a reading. */
  completedCount: number;
  /** The bonuses granted for 16, 4, 8 and 12 days, each with its time or 0. */
  completed?: boolean;
  completed4?: boolean;
  completed8?: boolean;
  completed12?: boolean;
  completedAt: number;
  completed4At: number;
  completed8At: number;
  completed12At: number;
  status: 'Normal' | 'Warning' | 'Failed';
}

export interface ChallengeState {
  /** As it stood when the last measurement started. */
  preTasksProgress: ChallengeProgress | null;
  /** Empty until first worked out. */
  challengeProgress: Partial<ChallengeProgress>;
  /** The months (YYYY-MM) for which the home page's card was closed. */
  removedFromHomePage: string[];
  removedFromHomePageFlag: boolean;
  isNeedDoubleConfirm?: boolean;
  /** By day, YYYY-MM-DD. */
  handledMap: Record<
    string,
    { handled6Measurements: boolean; handled16Measurements: boolean; handledMilestoneMeasurement: boolean }
  >;
  viewType: 'STORE' | 'ACTIVITY';
  currentMonth: string;
}

export const initialChallengeState: ChallengeState = {
  preTasksProgress: null,
  challengeProgress: {},
  removedFromHomePage: [],
  removedFromHomePageFlag: false,
  handledMap: {},
  viewType: 'STORE',
  currentMonth: '',
};

export function initMeasureChallenge(_app: AppServices): Reducer<ChallengeState> {
  return (state = initialChallengeState, action) => {
    switch (action.type) {
      case 'APP::LOGOUT_RESET':
        return initialChallengeState;
      default:
        return state;
    }
  };
}
