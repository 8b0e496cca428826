import { type Patient, perPatient } from '../../patients.ts';
import { CLINICAL_ASSISTANT, DIETITIAN, DOCTOR } from '../../staff.ts';
import { DAY } from '../../times.ts';
import { prescriptionsOf } from '../medications.ts';
import { planOf } from './tasks.ts';

const HISTORIES: Record<string, object[]> = {
  maria: [
    {
      disease: 'DIABETES',
      yearsWithCondition: 6,
      hasSeenDoctor: true,
      hasSeenSpecialist: false,
      hasTestedBefore: true,
      measureFrequency: { times: 2, frequency: 'DAILY' },
      treatmentTypes: ['ORAL_MEDICATION', 'DIET'],
    },
    {
      disease: 'HYPERTENSION',
      yearsWithCondition: 9,
      hasSeenDoctor: true,
      hasSeenSpecialist: false,
      hasTestedBefore: true,
      measureFrequency: { times: 2, frequency: 'DAILY' },
      treatmentTypes: ['ORAL_MEDICATION'],
    },
  ],
  james: [
    {
      disease: 'HYPERTENSION',
      yearsWithCondition: 12,
      hasSeenDoctor: true,
      hasSeenSpecialist: true,
      hasTestedBefore: true,
      measureFrequency: { times: 2, frequency: 'DAILY' },
      treatmentTypes: ['ORAL_MEDICATION'],
    },
  ],
};

const DIAGNOSES: Record<string, object[]> = {
  maria: [
    { code: 'E11.9', condition: 'Type 2 diabetes mellitus without complications' },
    { code: 'I10', condition: 'Essential (primary) hypertension' },
  ],
  james: [{ code: 'I10', condition: 'Essential (primary) hypertension' }],
};

const goal = (condition: string, clinicalGoalName: string) => ({ condition, clinicalGoalName });
const GOALS: Record<string, object[]> = {
  maria: [
    goal('GLUCOSE_MANAGEMENT', 'GLUCOSE_MANAGEMENT_2'),
    goal('BLOOD_PRESSURE_MANAGEMENT', 'BLOOD_PRESSURE_MANAGEMENT_1'),
    goal('WEIGHT_REDUCTION', 'WEIGHT_REDUCTION_3'),
  ],
  james: [goal('BLOOD_PRESSURE_MANAGEMENT', 'BLOOD_PRESSURE_MANAGEMENT_2')],
};

/** What the care team has changed in the plan since it was seeded. */
export const carePlanChangesOf = perPatient((): Record<string, unknown> => ({}));

/** The newest full care plan; none before the enrolment. */
export function carePlanOf(patient: Patient) {
  const plan = planOf(patient);
  if (!patient.enrolled || !plan) return null;
  const { firstName, lastName, birthday, gender, username, memberId } = patient;
  return {
    id: `care-plan-${memberId}`,
    updatedAt: new Date(Date.now() - 20 * DAY).toISOString(),
    medicalRecordId: `MRN-${memberId}`,
    source: 'VISIT',
    profile: {
      firstName,
      lastName,
      birthday,
      gender,
      height: { value: gender === 'M' ? 178 : 165, unit: 'cm' },
      weight: { value: gender === 'M' ? 92 : 78, unit: 'kg' },
      doctorUser: DOCTOR,
      behaviorChangeInfo: { behaviorChangeLevel: 'ACTION' },
      communitySupport: 'Walks with a neighbour on weekends',
      contactInfo: `${lastName} family, 555-010-0199`,
      otherProviders: 'None',
    },
    assignees: { assignedToRDUser: DIETITIAN, assignedToCAUser: CLINICAL_ASSISTANT },
    enrolledProgram: {
      programs: [{ category: 'RPM' }, { category: 'CCM' }],
      vitals: plan.vitals.map(({ type, target, repeat }) => ({
        type,
        target,
        repeat: repeat === 'SCHEDULED' ? 'DAILY' : repeat,
        templateDetails: { name: `${type} Goal` },
      })),
    },
    healthCondition: { healthConditions: DIAGNOSES[username] },
    diseaseHistory: { diseaseHistory: HISTORIES[username] },
    clinicGoal: { doc: { clinicalGoals: GOALS[username] } },
    behaviorGoal: {
      doc: {
        behaviorGoals: plan.behavioralGoals.map(({ category, value }) => ({ category, behaviorGoalValue: value })),
      },
    },
    medication: {
      medicationCompliance: 'MEDICATION_REVIEW_COMPLETED',
      medicationReminder: 'PATIENT_ACCEPTED_MEDICATION_REMINDER',
    },
    medicationList: prescriptionsOf(patient),
    nutrition: {
      doc: {
        intake: [
          {
            meal: 'BREAKFAST',
            timeRange: '7:00 - 8:00',
            foodTypeAmount: 'Oatmeal, one cup; coffee',
            mealFreq: '7 days a week',
            skipFreq: 'Never',
          },
          {
            meal: 'DINNER',
            timeRange: '18:00 - 19:00',
            foodTypeAmount: 'Chicken, rice, salad',
            mealFreq: '7 days a week',
            skipFreq: 'Never',
          },
        ],
        fastFoodFreq: { value: 1, unit: 'WEEKLY' },
        sweetBeverageFreq: { value: 2, unit: 'WEEKLY' },
        previousDiets: ['LOW_CARB'],
        nutritionUnderstanding: 'Reads labels and counts carbohydrates',
        additionalComments: '',
      },
    },
    lifeStyle: {
      doc: {
        physicalActivity: {
          activityLevel: 'MODERATELY_ACTIVE',
          activityValue: 4,
          activityFreq: 'WEEKLY',
          activityDuration: 30,
        },
        sleepingRoutine: 'REGULAR_ROUTINE',
        eatingRoutine: 'REGULAR_ROUTINE',
        foodAccessibility: 'COOK_CARE',
        smokingHistory: { smokingOrDrinking: false },
        drinkingHistory: { smokingOrDrinking: false },
        lifestylePattern: 'Retired; gardens most mornings',
      },
    },
    ...carePlanChangesOf(patient),
  };
}
