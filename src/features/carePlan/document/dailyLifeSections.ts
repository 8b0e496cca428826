import { dosageText } from '#/api/medicationApi';
import type { CarePlanEntry } from '#/api/records/carePlanRecords';
import type { Section } from './clinicalSections';
import * as texts from './codeTexts';
import { block, bold, EMPTY, frequency, html, labelled, line, section, textOf, titleForm } from './markup';

export const getMedicationReviewText = (code?: string | null) => textOf(texts.MEDICATION_REVIEWS, code);
export const getMedicationReminderText = (code?: string | null) => textOf(texts.MEDICATION_REMINDERS, code);

function prescribed(list: CarePlanEntry['medicationList']) {
  if (!list?.length) return null;
  const items = list.map((item) => {
    const fields = [
      item.name || EMPTY,
      textOf(texts.MEDICATION_ROUTES, item.type),
      item.status === 'NOT_SURE' ? 'Uncertain' : titleForm(item.status),
      textOf(texts.MEDICATION_FREQUENCIES, item.frequency, ''),
      dosageText(item.dosage) || EMPTY,
      textOf(texts.MEDICATION_INSTRUCTIONS, item.instruction),
      item.note,
    ];
    return html`<li>${bold(item.name || EMPTY)} ${fields.join('; ')}</li>`;
  });
  return [line(bold('Prescribed Medication')), html`<ul style="margin:5px 0 0 0;padding-left:20px">${items}</ul>`];
}

export const medication: Section = ({ medication: review, medicationList, visit }) => {
  if (!review) return null;
  const reminder = getMedicationReminderText(review.medicationReminder);
  if (visit?.visitType === 'INITIAL') return section('Obtain Patient Consent for Medication Reminders', line(reminder));
  return section(
    'Medication',
    labelled('Medication Review:', getMedicationReviewText(review.medicationCompliance)),
    labelled('Note:', review.note),
    labelled('Medication Reminder Service:', reminder),
    prescribed(medicationList),
  );
};

export const behavioralGoals: Section = ({ behaviorGoal }) => {
  const goals = behaviorGoal?.doc?.behaviorGoals;
  if (!goals) return null;
  const keys = goals.map(({ category, customCategory }) => category || customCategory || '');
  const groups = [...new Set(keys)].map((key) =>
    block(
      10,
      textOf(texts.GOAL_CATEGORIES, key, key),
      goals.map(({ behaviorGoalValue }, index) => keys[index] === key && line(behaviorGoalValue)),
    ),
  );
  return section('Behavioral Goal', groups);
};

export const nutrition: Section = (entry) => {
  if (!entry.nutrition) return null;
  const { intake, fastFoodFreq, sweetBeverageFreq, previousDiets, ...notes } = entry.nutrition.doc ?? {};
  const meals = intake?.map((item) => {
    if (!item || Object.keys(item).length === 0) return null;
    const meal = item.meal ?? '';
    return block(12, meal.charAt(0).toUpperCase() + meal.slice(1).toLowerCase(), [
      labelled('Time Range:', item.timeRange),
      labelled('Food Types and Amount:', item.foodTypeAmount),
      labelled('Frequency:', item.mealFreq),
      labelled('Skip:', item.skipFreq),
    ]);
  });
  const diets = previousDiets?.map((diet) => textOf(texts.DIETS, diet)).join(',');
  return section(
    'Nutrition',
    meals,
    html`<div style="margin-top:12px">Fast Food Frequency: ${frequency(fastFoodFreq?.value, fastFoodFreq?.unit)}</div>`,
    labelled('Sweet Beverage Frequency:', frequency(sweetBeverageFreq?.value, sweetBeverageFreq?.unit)),
    line('Previous Calorie Management Regimens: ', diets ?? EMPTY),
    labelled('Nutrition Understanding:', notes.nutritionUnderstanding),
    labelled('Additional Comment:', notes.additionalComments),
  );
};

const howOften = (habit?: { activityValue?: number | null; activityFreq?: string | null } | null) =>
  frequency(habit?.activityValue, habit?.activityFreq);

export const lifestyle: Section = ({ lifeStyle }) => {
  const life = lifeStyle?.doc;
  if (!life) return null;
  const { physicalActivity: activity, smokingHistory: smoking, drinkingHistory: drinking } = life;
  const drinks = [howOften(drinking), drinking?.drinkQuantity || EMPTY, drinking?.drinkChoice || EMPTY].join(', ');
  return section(
    'Lifestyle',
    labelled('Physical Activity Level:', textOf(texts.ACTIVITY_LEVELS, activity?.activityLevel)),
    labelled('How often:', `${howOften(activity)}, duration ${activity?.activityDuration || EMPTY} mins`),
    labelled('How often do you get 7-8 hours of sleep?', textOf(texts.SLEEPING_ROUTINES, life.sleepingRoutine)),
    line('Eating Routine: ', textOf(texts.EATING_ROUTINES, life.eatingRoutine, '')),
    labelled('Food Accessibility:', textOf(texts.FOOD_ACCESS, life.foodAccessibility)),
    labelled('Does Patient Smoke?', smoking?.smokingOrDrinking ? `Yes, ${howOften(smoking)}` : 'No'),
    labelled('Does Patient Drink?', drinking?.smokingOrDrinking ? `Yes, ${drinks}` : 'No'),
    labelled('Typical Lifestyle Pattern:', life.lifestylePattern),
  );
};
