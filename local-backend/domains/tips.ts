/*
 * Makes short health tips on request and keeps them for each patient with the answers to them. The
 * app asks for a tip by category and level, the text is looked up in a fixed table, and the new
 * tip stays pending until an edit marks it. The list, the creation and the edit work on the same
 * stored objects, so an edit shows in the next list.
 */
import { type Domain, globalId, listPage } from '../domain.ts';
import type { Resolver } from '../graphql.ts';
import { perPatient } from '../patients.ts';
import { DAY } from '../times.ts';

type Level = 'HIGH' | 'NORMAL' | 'LOW';

interface Tip {
  id: string;
  createdAt: string;
  updatedAt: string;
  category: string;
  /**
   * Kept as the app sent it, even when it is none of the three levels.
   */
  level: string;
  content: string;
  /**
   * Null until the patient has answered.
   */
  helpful: boolean | null;
  /** Saved or dismissed; null while the tip is pending. */
  marked: boolean | null;
}

/**
 * Looked up by category, then level. The text under GENERALIZED_AWARENESS and NORMAL also serves
 * as the fallback, so it has to stay.
 */
const ADVICE: Record<string, Record<Level, string>> = {
  LIFE_STYLE: {
    HIGH: 'Sit down for five minutes and breathe slowly before you measure. Stress alone can raise your blood pressure.',
    NORMAL: 'Seven to eight hours of sleep help to keep your blood pressure where it is now.',
    LOW: 'Stand up slowly, above all in the morning, so that you do not feel dizzy.',
  },
  DIET: {
    HIGH: 'Most of the salt we eat comes from bread, soup and ready meals. Choose those marked "low sodium".',
    NORMAL:
      'Beans, spinach and bananas bring potassium, which balances salt. Ask your care team first if you have kidney disease.',
    LOW: 'Drink water through the day. Too little fluid can lower your blood pressure.',
  },
  EXERCISE: {
    HIGH: 'A walk of ten minutes after each meal lowers blood pressure and blood sugar.',
    NORMAL: 'Keep moving: thirty minutes on five days a week are a good goal.',
    LOW: 'Warm up and cool down slowly when you exercise, and stop if you feel light-headed.',
  },
  MEDICATIONS: {
    HIGH: 'Take your blood pressure medicine at the same time every day. An alarm on your phone helps.',
    NORMAL: 'Your medicine works because you take it. Do not stop when your readings are good.',
    LOW: 'Tell your care team about low readings. They may change the dose of your medicine.',
  },
  GENERALIZED_AWARENESS: {
    HIGH: 'Measure twice, one minute apart, with your arm at the height of your heart. One high reading is no diagnosis.',
    NORMAL: 'Readings at the same time of day are the easiest to compare.',
    LOW: 'Dizziness, blurred sight or fainting with a low reading: call your care team the same day.',
  },
};

/**
 * An unknown category or level gets the fallback text but keeps its own names: 'SLEEP' with 'HIGH'
 * is stored as such, with the general advice for NORMAL. The last argument sets both answers, so a
 * seeded tip given true is helpful and saved, and a new one is pending.
 */
const newTip = (category: string, level: string, createdAt: string, marked: boolean | null = null): Tip => ({
  id: crypto.randomUUID(),
  createdAt,
  updatedAt: createdAt,
  category,
  level,
  content: ADVICE[category]?.[level as Level] ?? ADVICE.GENERALIZED_AWARENESS.NORMAL,
  helpful: marked,
  marked,
});

const daysAgo = (days: number) => new Date(Date.now() - days * DAY).toISOString();

/**
 * Enrolled patients start with two saved tips, 44 and 29 days old, the oldest first, and new ones
 * are added behind them. Others start with none.
 */
export const tipsOf = perPatient(({ enrolled }) =>
  enrolled ? [newTip('DIET', 'HIGH', daysAgo(44), true), newTip('LIFE_STYLE', 'NORMAL', daysAgo(29), true)] : [],
);

/** Only the GraphQL back end gives tips. */
export const tips: Domain = {
  graphql(_services, patient): Record<string, Resolver> {
    if (!patient) return {};
    // Adds the type name and the encoded member id on the way out. The stored tip stays without
    // them.
    const form = (tip: Tip) => ({ __typename: 'EducationTips', ...tip, memberId: globalId(patient.memberId) });
    return {
      educationTipsList: (args) => listPage(tipsOf(patient), args, form),
      // Each request adds a tip, even if the same category and level were asked for before.
      createEducationTips: ({ category, level }) => {
        const tip = newTip(String(category), String(level), new Date().toISOString());
        tipsOf(patient).push(tip);
        return form(tip);
      },
      editEducationTips: ({ id, helpful, marked }) => {
        // Searches the patient's own tips, so an id from another patient is not found.
        const tip = tipsOf(patient).find((each) => each.id === id);
        if (!tip) throw new Error('Tip not found');
        // Changes the stored tip in place. Both answers are replaced at each edit, so one left out
        // doesn't keep its former value.
        Object.assign(tip, { helpful, marked, updatedAt: new Date().toISOString() });
        return form(tip);
      },
    };
  },
};
