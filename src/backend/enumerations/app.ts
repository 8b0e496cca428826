/*
 * Declares the code lists for visits, consent, conditions, goals, habits and medication. Each list
 * is a constant with a type of the same name derived from it, so one import serves both uses and a
 * code added to the list reaches the type as well. Where a second list is passed, it holds names
 * such as `shortName`, not further codes. Record fields made with `code` hand on what they receive
 * unchecked, so a string outside these lists can still turn up at run time.
 */
import { type Code, codes } from './codes';

// What the app itself reads. Nothing else of the library is loaded with this file.

export const MonitorMethodEnum = codes([
  'APP_MONITOR',
  'NON_APP_MONITOR',
  'MANUALLY_INPUT',
  'CELLULAR_DEVICE',
  'WIFI_DEVICE',
]);
export type MonitorMethodEnum = Code<typeof MonitorMethodEnum>;

export const MeasurementResultTypeEnum = codes([
  'BG',
  'BP',
  'EXERCISE',
  'HS',
  'PO',
  'TM',
  'HR',
  'CGM',
  'ASSESSMENT',
  'SURVEY',
]);
export type MeasurementResultTypeEnum = Code<typeof MeasurementResultTypeEnum>;

/**
 * Narrower than `MeasurementResultTypeEnum`, which also has HR, ASSESSMENT and SURVEY: a result
 * type needs a check before it is used as one of these.
 */
export const VitalEnumType = codes(['BP', 'BG', 'HS', 'PO', 'TM', 'EXERCISE', 'CGM'], ['value']);
export type VitalEnumType = Code<typeof VitalEnumType>;

export const FileCategoryEnum = codes(
  ['AVATAR', 'FOOD_LOG', 'FILE_UPLOAD', 'SIGNATURE', 'PREVIEW', 'BATCH_CONSENT_PATIENT_LIST'],
  ['value'],
);
export type FileCategoryEnum = Code<typeof FileCategoryEnum>;

export const ImageTypeEnum = codes(['ORIGINAL', 'THUMBNAIL', 'REGULAR']);
export type ImageTypeEnum = Code<typeof ImageTypeEnum>;

export const ConsentFormType = codes(['DEFAULT', 'CLINIC_TERMINATED']);
export type ConsentFormType = Code<typeof ConsentFormType>;

/**
 * Two codes stand for a signed form. A comparison with `SIGNED` alone passes over
 * `SIGNED_DISCHARGED`.
 */
export const ConsentStatusEnum = codes(['SIGNED', 'INIT', 'SIGNED_DISCHARGED']);
export type ConsentStatusEnum = Code<typeof ConsentStatusEnum>;

export const SignatureCollectionMethodEnum = codes(
  ['APP', 'TEAM_MEMBER_DEVICE', 'VERBALLY', 'PAPER', 'CLINIC_PRINTED'],
  ['templateTailFileName'],
);
export type SignatureCollectionMethodEnum = Code<typeof SignatureCollectionMethodEnum>;

/**
 * The termination codes here carry a suffix, so neither equals the `CLINIC_TERMINATED` of
 * `ConsentFormType`.
 */
export const PatientClinicStatus = codes(['NORMAL', 'CLINIC_TERMINATED_INIT', 'CLINIC_TERMINATED_AGREEMENT_SIGNED']);
export type PatientClinicStatus = Code<typeof PatientClinicStatus>;

/**
 * `INIT` and `INITIAL` are separate codes, and so are `FOLLOW_UP` and the numbered ones, which
 * have no underscore before the digit. Code that handles all follow-ups has to name each of them,
 * the `POST_MD` and `CLINIC` ones included.
 */
export const VisitTypeEnum = codes(
  [
    'INIT',
    'TECH_ONBOARDING',
    'TECH',
    'FOLLOW_UP',
    'ADDITIONAL',
    'INITIAL',
    'POST_MD_FOLLOW_UP',
    'MNT',
    'FOLLOW_UP1',
    'FOLLOW_UP2',
    'FOLLOW_UP3',
    'CLINIC_FOLLOW_UP',
    'ANNUAL',
  ],
  ['shortName'],
);
export type VisitTypeEnum = Code<typeof VisitTypeEnum>;

export const CalendarSourceEnum = codes(['HV_VISIT', 'GOOGLE_CALENDAR', 'OTHER']);
export type CalendarSourceEnum = Code<typeof CalendarSourceEnum>;

/**
 * Apart from `UNMAPPED`, each code here is also the stem of numbered codes in `ClinicGoalEnum`;
 * keep the spelling the same in both.
 */
export const ConditionEnum = codes([
  'GLUCOSE_MANAGEMENT',
  'BLOOD_PRESSURE_MANAGEMENT',
  'LIPID_MANAGEMENT',
  'WEIGHT_REDUCTION',
  'WEIGHT_REDUCTION_GLP',
  'CANCER',
  'UNDERWEIGHT',
  'CHRONIC_KIDNEY_DISEASE',
  'CONGESTIVE_HEART_FAILURE',
  'CHRONIC_OBSTRUCTIVE_PULMONARY_DISEASE',
  'COVID',
  'UNMAPPED',
]);
export type ConditionEnum = Code<typeof ConditionEnum>;

/**
 * Only the kidney, pulmonary and heart failure codes are spelled as in `ConditionEnum`. The others
 * have no equal there: `HYPERTENSION`, for example, isn't `BLOOD_PRESSURE_MANAGEMENT`.
 */
export const ChronicDiseaseEnum = codes(
  [
    'CHRONIC_KIDNEY_DISEASE',
    'CHRONIC_OBSTRUCTIVE_PULMONARY_DISEASE',
    'CONGESTIVE_HEART_FAILURE',
    'DIABETES',
    'HYPERLIPIDEMIA',
    'HYPERTENSION',
    'OBESITY',
    'PRE_DIABETES',
    'CUSTOM_DISEASE',
    'NONE',
  ],
  ['name'],
);
export type ChronicDiseaseEnum = Code<typeof ChronicDiseaseEnum>;

/**
 * A goal is a code of `ConditionEnum` plus a number, except `CHOOSE_THE_OPTIONS`, which belongs to
 * no condition. To get from goal to condition, cut at the last underscore:
 * `WEIGHT_REDUCTION_GLP_3` gives `WEIGHT_REDUCTION_GLP`. A test for the prefix `WEIGHT_REDUCTION_`
 * would take the GLP goals for plain weight reduction, and `CONGESTIVE_HEART_FAILURE_1` is also
 * the beginning of `_10` to `_19`.
 */
export const ClinicGoalEnum = codes([
  'GLUCOSE_MANAGEMENT_1',
  'GLUCOSE_MANAGEMENT_2',
  'GLUCOSE_MANAGEMENT_3',
  'GLUCOSE_MANAGEMENT_4',
  'GLUCOSE_MANAGEMENT_5',
  'GLUCOSE_MANAGEMENT_6',
  'BLOOD_PRESSURE_MANAGEMENT_1',
  'BLOOD_PRESSURE_MANAGEMENT_2',
  'BLOOD_PRESSURE_MANAGEMENT_3',
  'BLOOD_PRESSURE_MANAGEMENT_4',
  'BLOOD_PRESSURE_MANAGEMENT_5',
  'WEIGHT_REDUCTION_1',
  'WEIGHT_REDUCTION_2',
  'WEIGHT_REDUCTION_3',
  'WEIGHT_REDUCTION_4',
  'WEIGHT_REDUCTION_5',
  'WEIGHT_REDUCTION_6',
  'WEIGHT_REDUCTION_7',
  'WEIGHT_REDUCTION_GLP_1',
  'WEIGHT_REDUCTION_GLP_2',
  'WEIGHT_REDUCTION_GLP_3',
  'WEIGHT_REDUCTION_GLP_4',
  'WEIGHT_REDUCTION_GLP_5',
  'WEIGHT_REDUCTION_GLP_6',
  'WEIGHT_REDUCTION_GLP_7',
  'CANCER_1',
  'CANCER_2',
  'CANCER_3',
  'UNDERWEIGHT_1',
  'UNDERWEIGHT_2',
  'UNDERWEIGHT_3',
  'CONGESTIVE_HEART_FAILURE_1',
  'CONGESTIVE_HEART_FAILURE_2',
  'CONGESTIVE_HEART_FAILURE_3',
  'CONGESTIVE_HEART_FAILURE_4',
  'CONGESTIVE_HEART_FAILURE_5',
  'CONGESTIVE_HEART_FAILURE_6',
  'CONGESTIVE_HEART_FAILURE_7',
  'CONGESTIVE_HEART_FAILURE_8',
  'CONGESTIVE_HEART_FAILURE_9',
  'CONGESTIVE_HEART_FAILURE_10',
  'CONGESTIVE_HEART_FAILURE_11',
  'CONGESTIVE_HEART_FAILURE_12',
  'CONGESTIVE_HEART_FAILURE_13',
  'CONGESTIVE_HEART_FAILURE_14',
  'CONGESTIVE_HEART_FAILURE_15',
  'CONGESTIVE_HEART_FAILURE_16',
  'CONGESTIVE_HEART_FAILURE_17',
  'CONGESTIVE_HEART_FAILURE_18',
  'CONGESTIVE_HEART_FAILURE_19',
  'CONGESTIVE_HEART_FAILURE_20',
  'CHRONIC_OBSTRUCTIVE_PULMONARY_DISEASE_1',
  'CHRONIC_OBSTRUCTIVE_PULMONARY_DISEASE_2',
  'CHRONIC_OBSTRUCTIVE_PULMONARY_DISEASE_3',
  'CHRONIC_OBSTRUCTIVE_PULMONARY_DISEASE_4',
  'CHRONIC_OBSTRUCTIVE_PULMONARY_DISEASE_5',
  'CHRONIC_KIDNEY_DISEASE_1',
  'CHRONIC_KIDNEY_DISEASE_2',
  'CHRONIC_KIDNEY_DISEASE_3',
  'CHRONIC_KIDNEY_DISEASE_4',
  'CHRONIC_KIDNEY_DISEASE_5',
  'CHRONIC_KIDNEY_DISEASE_6',
  'LIPID_MANAGEMENT_1',
  'LIPID_MANAGEMENT_2',
  'LIPID_MANAGEMENT_3',
  'LIPID_MANAGEMENT_4',
  'LIPID_MANAGEMENT_5',
  'LIPID_MANAGEMENT_6',
  'LIPID_MANAGEMENT_7',
  'LIPID_MANAGEMENT_8',
  'LIPID_MANAGEMENT_9',
  'COVID_1',
  'CHOOSE_THE_OPTIONS',
]);
export type ClinicGoalEnum = Code<typeof ClinicGoalEnum>;

export const BehaviorChangeEnum = codes([
  'NONE',
  'PRECONTEMPLATION',
  'CONTEMPLATION',
  'PREPARATION',
  'ACTION',
  'MAINTENANCE',
]);
export type BehaviorChangeEnum = Code<typeof BehaviorChangeEnum>;

/**
 * `FLUID` and `FLUIDS` are two codes, so a switch needs a case for each. Some codes, such as
 * `CANCER` and `UNMAPPED`, are spelled as in `ConditionEnum`, though the two lists differ
 * otherwise.
 */
export const BehaviorGoalCategoryEnum = codes([
  'ALCOHOL',
  'FAT',
  'FLUID',
  'PHYSICAL_ACTIVITY',
  'CARBOHYDRATES',
  'SODIUM',
  'LIFESTYLE',
  'DIET',
  'FLUIDS',
  'NON_STARCHY_VEGETABLES',
  'PROTEIN',
  'UNDERWEIGHT',
  'CANCER',
  'CHRONIC_OBSTRUCTIVE_PULMONARY_DISEASE',
  'CHRONIC_KIDNEY_DISEASE',
  'WELLNESS',
  'UNMAPPED',
]);
export type BehaviorGoalCategoryEnum = Code<typeof BehaviorGoalCategoryEnum>;

/**
 * The levels rise from first to last but for `NONE`, which closes the list here and opens it in
 * `BehaviorChangeEnum`. A position in the list is therefore no measure of activity.
 */
export const ActivityLevelEnum = codes([
  'EXTREMELY_INACTIVE',
  'SEDENTARY',
  'IRREGULARLY_EXERCISING',
  'MODERATELY_ACTIVE',
  'ACTIVE',
  'VERY_ACTIVE',
  'EXTREMELY_ACTIVE',
  'NONE',
]);
export type ActivityLevelEnum = Code<typeof ActivityLevelEnum>;

/**
 * `NONE` and `NO_ROUTINE` are different codes, here and in `SleepingRoutineEnum`.
 */
export const EatingRoutineEnum = codes([
  'NONE',
  'NO_ROUTINE',
  'IRREGULAR_ROUTINE',
  'REGULAR_ROUTINE',
  'SOMEWHERE_IRREGULAR_ROUTINE',
]);
export type EatingRoutineEnum = Code<typeof EatingRoutineEnum>;

/**
 * Mixes counts per week with the routine codes, some of them shared with `EatingRoutineEnum`. The
 * two lists still differ: `MODERATELY_REGULAR_ROUTINE` exists only here.
 */
export const SleepingRoutineEnum = codes([
  'DAILY',
  'WEEK_4_6_TIMES',
  'WEEK_2_3_TIMES',
  'WEEK_LESS_THAN_2',
  'IRREGULAR_ROUTINE',
  'NONE',
  'NO_ROUTINE',
  'REGULAR_ROUTINE',
  'MODERATELY_REGULAR_ROUTINE',
]);
export type SleepingRoutineEnum = Code<typeof SleepingRoutineEnum>;

/**
 * Compare whole codes: a search for `AID` within the text also finds `NO_AID`, its opposite.
 */
export const FoodAccessEnum = codes([
  'NONE',
  'LACK_RESOURCES',
  'SHOP_NO_CARE',
  'NO_AID',
  'AID',
  'KITCHEN',
  'COOK_NO_CARE',
  'COOK_CARE',
  'SHOP_CARE',
]);
export type FoodAccessEnum = Code<typeof FoodAccessEnum>;

export const DietEnum = codes([
  'NONE',
  'ATKINS',
  'BLOOD_TYPE',
  'KETO',
  'EXERCISE',
  'CALORIE_RESTRICTION',
  'DIET_PILLS',
  'HIGH_PROTEIN',
  'LOW_SODIUM',
  'LOW_SUGAR',
  'LOW_CARB',
  'LOW_FAT',
  'WHOLE_30',
  'WEIGHT_WATCHERS',
  'SOUTH_BEACH',
]);
export type DietEnum = Code<typeof DietEnum>;

/**
 * Not taking a medication can't be concluded from a status other than `TAKING`: it may also be
 * `NOT_SURE` or `TAKING_IRREGULARLY`.
 */
export const MedicationStatusEnum = codes(['NOT_SURE', 'TAKING', 'NOT_TAKING', 'TAKING_IRREGULARLY']);
export type MedicationStatusEnum = Code<typeof MedicationStatusEnum>;

export const MedicationRouteEnum = codes(
  [
    'ORAL',
    'SUBLINGUAL',
    'RECTAL',
    'INHALATION',
    'INJECTION',
    'TOPICAL',
    'OCULAR',
    'AURICULAR',
    'INTRANASAL',
    'UROGENITAL',
    'OTHER',
  ],
  ['displayName', 'description'],
);
export type MedicationRouteEnum = Code<typeof MedicationRouteEnum>;

/**
 * `NOT_SPECIFIED` is a code like the others, so a field that holds it counts as filled, unlike an
 * absent one.
 */
export const MedicationInstructionEnum = codes([
  'BEFORE_MEAL',
  'WITH_MEAL',
  'AFTER_MEAL',
  'BETWEEN_MEAL',
  'AT_BEDTIME',
  'UPON_WAKING',
  'NOT_SPECIFIED',
]);
export type MedicationInstructionEnum = Code<typeof MedicationInstructionEnum>;

/**
 * `Others` is the one code here not in capitals. Changing the case of a value before comparing
 * would lose it, and it doesn't equal the `OTHER` of `MedicationRouteEnum`.
 */
export const FrequencyDisplayType = codes([
  'QD',
  'BID',
  'TID',
  'QID',
  'ON',
  'OM',
  'Q6H',
  'Q8H',
  'QOD',
  'QWK',
  'PRN',
  'Others',
]);
export type FrequencyDisplayType = Code<typeof FrequencyDisplayType>;

/**
 * Has a third outcome beside done and not done: without a prescription there is nothing to review.
 */
export const MedicationComplianceEnum = codes([
  'MEDICATION_REVIEW_COMPLETED',
  'MEDICATION_REVIEW_NOT_COMPLETED',
  'NO_MEDICATION_PRESCRIBED',
]);
export type MedicationComplianceEnum = Code<typeof MedicationComplianceEnum>;

export const MedicationReminderEnum = codes([
  'PATIENT_ACCEPTED_MEDICATION_REMINDER',
  'PATIENT_DECLINED_MEDICATION_REMINDER',
]);
export type MedicationReminderEnum = Code<typeof MedicationReminderEnum>;
