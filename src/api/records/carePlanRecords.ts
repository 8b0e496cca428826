/** Any field of a care plan may be absent, at every depth. */
type Sparse<T> = T extends (infer Item)[]
  ? Sparse<Item>[]
  : T extends object
    ? { [K in keyof T]?: Sparse<T[K]> | null }
    : T;

interface Amount {
  value: number;
  unit: string;
}

export type CarePlanStaff = Sparse<{ firstName: string; lastName: string; title: string }>;

/** Periods are "DAILY", "WEEKLY" or "MONTHLY". */
interface Habit {
  activityValue: number;
  activityFreq: string;
}

export type DiseaseHistoryItem = Sparse<{
  /** "CUSTOM_DISEASE" for one that the care team named. */
  disease: string;
  customDisease: string;
  yearsWithCondition: number;
  isTakingMedication: boolean;
  hasSeenSpecialist: boolean;
  hasSeenDoctor: boolean;
  hasTestedBefore: boolean;
  nameAndContact: string;
  otherTreatmentAndNotes: string;
  measureFrequency: { times: number; frequency: string };
  treatmentTypes: string[];
}>;

/** The patient's care plan as the product back end keeps it. Most texts are codes of its enumerations. */
export type CarePlanEntry = Sparse<{
  profile: {
    firstName: string;
    lastName: string;
    /** YYYY-MM-DD. */
    birthday: string;
    gender: string;
    height: Amount;
    weight: Amount;
    doctorUser: CarePlanStaff;
    behaviorChangeInfo: { behaviorChangeLevel: string };
    communitySupport: string;
    contactInfo: string;
    otherProviders: string;
  };
  medicalRecordId: string;
  enrolledProgram: {
    programs: { category: string }[];
    vitals: { type: string; target: number; repeat: string; templateDetails: { name: string } }[];
  };
  assignees: { assignedToRDUser: CarePlanStaff; assignedToCAUser: CarePlanStaff };
  /** "MIGRATION" for a plan taken over from elsewhere, which names its team in `careTeamMembers`. */
  source: string;
  careTeamMembers: string[];
  visit: { id: string; visitType: string; visitSummary: string; startTime: string | number };
  healthCondition: { healthConditions: { code: string; condition: string }[] };
  diseaseHistory: { diseaseHistory: DiseaseHistoryItem[] };
  clinicGoal: {
    doc: {
      clinicalGoals: { condition: string; customCategory: string; clinicalGoalName: string; customContent: string }[];
    };
  };
  medication: { medicationReminder: string; medicationCompliance: string; note: string };
  medicationList: Record<'name' | 'type' | 'status' | 'frequency' | 'dosage' | 'instruction' | 'note', string>[];
  behaviorGoal: { doc: { behaviorGoals: { category: string; customCategory: string; behaviorGoalValue: string }[] } };
  nutrition: {
    doc: {
      intake: (Record<'meal' | 'timeRange' | 'foodTypeAmount' | 'mealFreq' | 'skipFreq', string> | null)[];
      fastFoodFreq: Amount;
      sweetBeverageFreq: Amount;
      previousDiets: string[];
      nutritionUnderstanding: string;
      additionalComments: string;
    };
  };
  lifeStyle: {
    doc: {
      /** The duration is in minutes. */
      physicalActivity: Habit & { activityLevel: string; activityDuration: number };
      sleepingRoutine: string;
      eatingRoutine: string;
      foodAccessibility: string;
      smokingHistory: Habit & { smokingOrDrinking: boolean };
      drinkingHistory: Habit & { smokingOrDrinking: boolean; drinkQuantity: string; drinkChoice: string };
      lifestylePattern: string;
    };
  };
}>;
