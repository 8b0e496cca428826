// The back end's codes as the care plan prints them. It is English in every language.

export const VISIT_TYPES = {
  ADDITIONAL: 'Additional Visit',
  ANNUAL: 'Annual',
  CLINIC_FOLLOW_UP: 'Clinic Follow Up',
  POST_MD_FOLLOW_UP: 'Post-MD Follow-up',
  FOLLOW_UP: 'Follow-Up Visit (Old)',
  MNT: 'MNT Visit',
  TECH: 'Tech Support',
  INIT: 'Initial Assessment (Old)',
  INITIAL: 'Initial Visit',
  TECH_ONBOARDING: 'Tech-onboarding',
  OTHER: 'Other Event',
};

export const CONDITIONS = {
  BLOOD_PRESSURE_MANAGEMENT: 'Blood Pressure Management',
  CANCER: 'Cancer',
  CHRONIC_KIDNEY_DISEASE: 'Chronic Kidney Disease',
  CHRONIC_OBSTRUCTIVE_PULMONARY_DISEASE: 'Chronic Obstructive Pulmonary Disease',
  CONGESTIVE_HEART_FAILURE: 'Congestive Heart Failure',
  GLUCOSE_MANAGEMENT: 'Glucose Management',
  LIPID_MANAGEMENT: 'Lipid Management',
  UNDERWEIGHT: 'Underweight',
  UNMAPPED: 'Unmapped',
  WEIGHT_REDUCTION: 'Weight Reduction',
  WEIGHT_REDUCTION_GLP: 'Weight Reduction GLP-1',
  COVID: 'Covid',
};

export const STAGES = {
  NONE: 'None',
  ACTION: 'Action',
  CONTEMPLATION: 'Contemplation',
  MAINTENANCE: 'Maintenance',
  PRECONTEMPLATION: 'Precontemplation',
  PREPARATION: 'Preparation',
};

export const MEDICATION_REVIEWS = {
  MEDICATION_REVIEW_COMPLETED: 'Medication review completed',
  MEDICATION_REVIEW_NOT_COMPLETED: 'Medication review not completed',
  NO_MEDICATION_PRESCRIBED: 'No medication prescribed',
};

export const MEDICATION_ROUTES = {
  ORAL: 'Oral (PO)',
  INJECTION: 'Injection',
  INHALATION: 'Inhalation (INH)',
  TOPICAL: 'Topical',
  SUBLINGUAL: 'Sublingual (SL)',
  OCULAR: 'Ocular',
  AURICULAR: 'Auricular (AU)',
  UROGENITAL: 'Urogenital',
  RECTAL: 'Rectal (PR)',
  INTRANASAL: 'Intranasal (ISIN)',
  OTHER: 'Other',
};

export const MEDICATION_FREQUENCIES = {
  QD: 'Once/day',
  BID: 'Twice/day',
  TID: '3 times/day',
  QID: '4 times/day',
  OM: 'Every morning',
  ON: 'Every night',
  Q6H: 'Every 6 hours',
  Q8H: 'Every 8 hours',
  QOD: 'Every other day',
  QWK: 'Every week',
  PRN: 'As needed',
  Others: 'Others',
};

export const MEDICATION_INSTRUCTIONS = {
  BEFORE_MEAL: 'Before meal',
  WITH_MEAL: 'With meal',
  AFTER_MEAL: 'After meal',
  BETWEEN_MEAL: 'Between meal',
  AT_BEDTIME: 'At bedtime',
  UPON_WAKING: 'Upon waking',
  NOT_SPECIFIED: 'Not specified',
};

export const GOAL_CATEGORIES = {
  ALCOHOL: 'Alcohol',
  CANCER: 'Cancer',
  CARBOHYDRATES: 'Carbohydrates',
  CHRONIC_KIDNEY_DISEASE: 'Chronic Kidney Disease',
  CHRONIC_OBSTRUCTIVE_PULMONARY_DISEASE: 'Chronic Obstructive Pulmonary Disease',
  DIET: 'Diet',
  FAT: 'Fat',
  FLUID: 'Fluid',
  FLUIDS: 'Fluids',
  LIFESTYLE: 'Lifestyle',
  NON_STARCHY_VEGETABLES: 'Non Starchy Vegetables',
  PHYSICAL_ACTIVITY: 'Physical Activity',
  PROTEIN: 'Protein',
  SODIUM: 'Sodium',
  UNDERWEIGHT: 'Underweight',
  WELLNESS: 'Wellness',
};

export const DIETS = {
  NONE: 'None',
  WHOLE_30: 'Whole 30 diet',
  LOW_SUGAR: 'Low sugar',
  DIET_PILLS: 'Diet pills',
  EXERCISE: 'Exercise',
  ATKINS: 'Atkins diet',
  WEIGHT_WATCHERS: 'Weight watchers diet',
  LOW_CARB: 'Low carb diet',
  LOW_SODIUM: 'Low sodium diet',
  CALORIE_RESTRICTION: 'Calorie Restriction',
  BLOOD_TYPE: 'Blood type diet',
  SOUTH_BEACH: 'South beach diet',
  KETO: 'Keto diet',
  HIGH_PROTEIN: 'High protein diet',
  LOW_FAT: 'Low fat diet',
};

export const ACTIVITY_LEVELS = {
  NONE: 'None selected',
  SEDENTARY: 'Sedentary (sitting for at least 6 hours per day)',
  ACTIVE: 'Active (at least 60 minutes per day, 4 days per week)',
  VERY_ACTIVE: 'Very active (Agricultural or other manual labor; exercising 2+ hours daily)',
  EXTREMELY_INACTIVE: 'Extremely inactive (sitting for at least 10 hours per day)',
  IRREGULARLY_EXERCISING: 'Irregularly exercising (exercising, but some weeks are completely sedentary)',
  MODERATELY_ACTIVE: 'Moderately active (exercising at least 30 minutes per day, 4 days per week)',
  EXTREMELY_ACTIVE: 'Extremely active (Competitive sports; heavy weight lifting; exercise 3+ hours daily)',
};

export const SLEEPING_ROUTINES = {
  NONE: 'None selected',
  NO_ROUTINE: 'No routine for sleeping; regular routine for meals at least once per day',
  IRREGULAR_ROUTINE: 'Irregular sleeping routine (sleeps and wakes at different times daily)',
  REGULAR_ROUTINE: 'Regular sleeping routine everyday',
  MODERATELY_REGULAR_ROUTINE: 'Moderately regular sleeping routine (3-6 days of the week)',
  DAILY: 'Daily',
  WEEK_4_6_TIMES: '4-6 nights per week',
  WEEK_2_3_TIMES: '2-3 nights per week',
  WEEK_LESS_THAN_2: 'Fewer 2 nights per week',
};

export const EATING_ROUTINES = {
  NONE: 'None selected',
  NO_ROUTINE: 'No routine for eating; regular routine for meals at least once per day',
  IRREGULAR_ROUTINE: 'Irregular schedule for eating (time to eat ALL meals varies by at least 2 hours).',
  REGULAR_ROUTINE: 'Regular eating schedule for each meal of the day.',
  SOMEWHERE_IRREGULAR_ROUTINE:
    'Somewhat irregular schedule for eating (time to eat SOME meals varies by at least 2 hours).',
};

export const FOOD_ACCESS = {
  NONE: 'None selected',
  LACK_RESOURCES: 'Lack of available resources to shop for food (rural living)',
  SHOP_NO_CARE: 'Limited ability to shop independently, and no caregiver to help',
  NO_AID: 'Limited income to buy food, not receiving aid (WIC, CalFresh, Food Bank, etc)',
  AID: 'Limited income to buy food, but getting aid (WIC, CalFresh, Food Bank, etc)',
  KITCHEN: 'Limited access to kitchen features',
  COOK_NO_CARE: 'Limited ability to cook for oneself, and no caregiver',
  COOK_CARE: 'Limited ability to cook for oneself, but has a caregiver',
  SHOP_CARE: 'Limited ability to shop independently, but has a caregiver',
};

export const MEDICATION_REMINDERS = {
  PATIENT_ACCEPTED_MEDICATION_REMINDER: 'Patient accepted medication reminder',
  PATIENT_DECLINED_MEDICATION_REMINDER: 'Patient declined medication reminder',
};
