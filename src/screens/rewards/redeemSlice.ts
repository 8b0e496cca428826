import type { AppServices } from '#/app/services';
import type { Reducer } from '#/app/store';

export interface RewardTemplate {
  id: string;
  /** The reward itself: its templates share this id. */
  parentTemplateId: string;
  title: string;
  subTitle: string;
  category: string;
  action: 'VIDEO' | 'PHYSICAL_GIFT' | 'DISCOUNT' | 'THIRD_PARTY_DISCOUNT';
  points: number;
  originalPoints?: number;
  isNewReward?: boolean;
  remaining: number;
  views: number;
  iconUrl: string;
  images: string[];
  dateSetting?: { startTime: number | null; expireTime: number | null };
  /** Durations in milliseconds. */
  microClass?: { fileUrl: string; content: string; description: string; duration: number; previewDuration: number };
  author?: { role: string; description: string; avatarUrl: string; user: { profile: { fullName: string } } };
  discountInfo?: { storeLink?: string };
}

/** What a redeem adds to its reward. */
interface RedeemDetails {
  redeemDate: number;
  survey: unknown[];
  discountCode: { code: string; status: string };
  shippingInfo: {
    fullName: string;
    phone: { type: string; countryCode: string; areaCode: string; number: string };
    address: { streetName: string; unit: string; city: string; state: string; postCode: string };
  };
}

export interface RedeemRecord extends Partial<RedeemDetails> {
  id: string;
  redeemTemplate: RewardTemplate;
}

export interface RewardItem extends RewardTemplate, Partial<RedeemDetails> {
  status: 'redeemed' | 'available';
}

export interface RewardCategory {
  category: string;
  translation?: string;
}

/** The patient's answer after a video class; only the ids and the status when it was put off. */
export interface RewardSurveyRequest {
  id: string;
  parentTemplateId: string;
  timetoken: string;
  status: 'SUBMITTED' | 'CLOSED';
  surveys?: { question: string; rating: number }[];
  comment?: string;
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
