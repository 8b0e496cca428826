export interface PointsRecord {
  id: string;
  /** What the points were for: a vital group, a bonus or a reward. */
  type: string;
  /** Negative when points were spent. */
  points: number;
  date: number;
}

export interface PointsMilestone {
  type:
    | 'MEASUREMENT_MILESTONE_4'
    | 'MEASUREMENT_MILESTONE_8'
    | 'MEASUREMENT_MILESTONE_12'
    /** The bonus for 16 days. */
    | 'VITALS_MEASUREMENT';
  date: string;
}

export interface MonthlyPointsStatistics {
  /** YYYYMM. */
  monthOfYear: string;
  totalPoints: number;
  milestones: PointsMilestone[];
}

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
export interface RedeemDetails {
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
