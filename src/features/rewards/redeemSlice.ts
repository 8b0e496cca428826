import type {
  RedeemDetails,
  RedeemRecord,
  RewardCategory,
  RewardSurveyRequest,
  RewardTemplate,
} from '#/api/records/rewardRecords';
import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

export interface RewardItem extends RewardTemplate, Partial<RedeemDetails> {
  status: 'redeemed' | 'available';
}

interface LoadedList<Item> {
  loading: boolean;
  lastLoadTime: number | null;
  data: Item[];
  pageInfo?: { page: number; size: number; totalPage: number; totalSize: number };
  loadError?: unknown;
}

export interface RedeemState {
  /** The rewards merged with the patient's redeems. */
  data: RewardItem[];
  redeemTemplates: LoadedList<RewardTemplate>;
  redeemList: LoadedList<RedeemRecord>;
  rewardRedeemSubmitting: boolean;
  rating: { offlineRatingRequests: RewardSurveyRequest[]; submitting: boolean; submittingId: string | null };
  /** In display order. */
  categories: RewardCategory[];
}

export const initialRedeemState: RedeemState = {
  data: [],
  redeemTemplates: { loading: false, lastLoadTime: null, data: [] },
  redeemList: { loading: false, lastLoadTime: null, data: [] },
  rewardRedeemSubmitting: false,
  rating: { offlineRatingRequests: [], submitting: false, submittingId: null },
  categories: [],
};

export function initRedeemStore(_app: AppServices): Reducer<RedeemState> {
  return (state = initialRedeemState, action) => {
    switch (action.type) {
      case 'APP::LOGOUT_RESET':
        return initialRedeemState;
      default:
        return state;
    }
  };
}
