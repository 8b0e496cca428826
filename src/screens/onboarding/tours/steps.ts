import type { Marks } from '#/screens/home/cards/TaskRow';
import type { Aim } from './pointing';

/** A step with a bubble. */
export interface Step {
  /** Key of its text. */
  text: string;
  /** The part of the home page that is lit, or the task's pop-up. */
  shows: 'header' | 'chat' | 'tasks' | 'task' | 'popup';
  aim?: Aim;
  marks?: Marks;
  showCircle?: boolean;
  /** The task, or its pop-up's button, leads on. */
  isTappable?: boolean;
  /** A tip with this icon takes the bubble's place: there is no "Continue". */
  tip?: { icon: string; skippable?: boolean };
}

const above = (spot: Aim['spot'], along?: number): Aim => ({ spot, side: 'above', along });
const below = (spot: Aim['spot'], along?: number): Aim => ({ spot, side: 'below', along });

/** In their order. */
export const VITAL_STEPS: Record<string, Step> = {
  SECTION_INTRO1: { text: 'section_intro1', shows: 'header', aim: below('header') },
  SECTION_INTRO2: { text: 'section_intro2', shows: 'chat', aim: above('chat', 0.75) },
  SECTION_INTRO3: { text: 'section_intro3', shows: 'tasks', aim: above('task') },
  CARD_INTRO1: { text: 'card_intro1', shows: 'task', aim: below('task', 0.12), marks: { showLeftColor: true } },
  CARD_INTRO2: { text: 'card_intro2', shows: 'task', aim: below('task'), marks: { showMiddleColor: true } },
  CARD_INTRO3: { text: 'card_intro3', shows: 'task', aim: below('task', 0.86), marks: { showRightColor: true } },
  CARD_INTRO4: { text: 'card_intro4', shows: 'task', aim: below('task'), isTappable: true, tip: { icon: 'point_up' } },
  POP_UP1: { text: 'pop_up1', shows: 'popup' },
  POP_UP2: { text: 'pop_up2', shows: 'popup', aim: below('schedule', 0.7) },
  POP_UP3: { text: 'pop_up3', shows: 'popup', aim: below('ring') },
  POP_UP4: { text: 'pop_up4', shows: 'popup', aim: above('tiles', 0.7) },
  POP_UP5: { text: 'pop_up5', shows: 'popup', aim: above('trend'), showCircle: true },
  POP_UP6: { text: 'pop_up6', shows: 'popup', aim: above('button', 0.7), isTappable: true, tip: { icon: 'icontap' } },
};

export const EXERCISE_STEPS: Record<string, Step> = {
  CARD_INTRO4: {
    text: 'exercise_card_intro',
    shows: 'task',
    aim: above('task'),
    marks: { highlight: true },
    isTappable: true,
    tip: { icon: 'icontap', skippable: true },
  },
  POP_UP1: { text: 'exercise_pop_up1', shows: 'popup' },
  POP_UP2: { text: 'exercise_pop_up2', shows: 'popup', aim: below('ring') },
  POP_UP3: { text: 'exercise_pop_up3', shows: 'popup', aim: above('tiles', 0.7) },
  POP_UP4: { text: 'exercise_pop_up4', shows: 'popup', aim: above('trend'), showCircle: true },
  POP_UP5: { text: 'exercise_pop_up5', shows: 'popup', aim: above('button', 0.7), showCircle: true, isTappable: true },
};
