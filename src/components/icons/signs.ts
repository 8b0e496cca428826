/*
 * Builds the marks, arrows and controls and gathers them in one table keyed by icon name. A mark
 * is a bare path string, so the same one can be stroked inside a ring or cut out of a full disc.
 * Arrows are drawn in one direction and turned for the others, and several keys share one drawing
 * object.
 */
import { box, circle, DISC, type Drawing, RING, solid } from './shapes';

const CHECK = 'M7.5 12.5l3.2 3.2 6-6.7';
const CROSS = 'M8.5 8.5l7 7M15.5 8.5l-7 7';
const PLUS = 'M12 7.5v9M7.5 12h9';
const MINUS = 'M7.5 12h9';
/**
 * The step of 0.01 is there to give the round stroke ends something to sit on, which shows as a
 * dot two units wide.
 */
const LETTER_I = 'M12 11.2v5.3M12 7.6h.01';
const QUESTION = 'M9.3 9.4a2.8 2.8 0 1 1 4.3 2.4c-1.1.7-1.6 1.2-1.6 2.3M12 17.2h.01';
const EXCLAMATION = 'M12 7v6M12 16.6h.01';

const check: Drawing = { line: 'M4.5 12.8l5 5L19.5 7' };
/**
 * DISC has radius 10 and RING radius 9 plus half a stroke, so the full and the outlined form of a
 * sign have the same outer size.
 */
const checkDisc: Drawing = { fill: DISC, cut: CHECK };
const informationRing: Drawing = { line: RING + LETTER_I };
const question: Drawing = { line: RING + QUESTION };

/**
 * Points down, so a clockwise turn of 90 makes it point left and -90 makes it point right.
 */
const down: Drawing = { line: 'M12 4v16M5.5 13.5L12 20l6.5-6.5' };
/**
 * Copies the drawing, so the shared original keeps its direction. The new angle replaces an
 * earlier one and is not added to it.
 */
const turned = (drawing: Drawing, turn: number): Drawing => ({ ...drawing, turn });

const chevron: Drawing = { line: 'M9 5l7 7-7 7' };
const slope: Drawing = { line: 'M6 18L18 6M9 6h9v9' };
const thickUp = solid('M12 4l7 7.5h-4V20H9v-8.5H5z');
/**
 * Spans y 6.5 to 17.5, evenly about 12, so a half turn about the grid's centre stays within the
 * same height.
 */
const wedgeUp = solid('M12 6.5l7.5 11h-15z');

/**
 * Kept as a path, not a drawing, because the full star and the outlined star wrap it differently.
 */
const star = 'M12 3.5l2.6 5.5 6 .8-4.4 4.2 1.1 6-5.3-2.9L6.7 20l1.1-6-4.4-4.2 6-.8z';
const square = box(4, 4, 16, 16, 3);

/**
 * The zero is a small box inside a larger one. Both outlines run the same way round, so the hole
 * needs the even-odd fill rule; under the nonzero rule the zero would be solid.
 */
const TEN = `M8.6 11h1.2v5H8.6z${box(11.2, 11, 4.2, 5, 2)}${box(12.4, 12.1, 1.8, 2.8, 0.9)}`;

/** Marks, arrows and controls. */
export const SIGNS: Record<string, Drawing> = {
  check,
  iconcheck: check,
  iconcheck1: checkDisc,
  'check-circle': checkDisc,
  'check-circle-outline': { line: RING + CHECK },
  close: { line: 'M6 6l12 12M18 6L6 18' },
  'close-circle': { fill: DISC, cut: CROSS },
  'close-circle-outline': { line: RING + CROSS },
  plus: { line: 'M12 4.5v15M4.5 12h15' },
  minus: { line: 'M4.5 12h15' },
  ButtonAdd: { fill: DISC, cut: PLUS },
  ButtonMinus: { fill: DISC, cut: MINUS },
  'plus-circle-outline': { line: RING + PLUS },
  'minus-circle-outline': { line: RING + MINUS },

  information: { fill: DISC, cut: LETTER_I },
  'information-outline': informationRing,
  iconAbout: informationRing,
  iconinformation: informationRing,
  iconQuestion: question,
  'help-circle-outline': question,
  'alert-circle': { fill: DISC, cut: EXCLAMATION },
  'alert-circle-outline': { line: RING + EXCLAMATION },
  alert: { ...solid('M12 4.5L3.5 19h17z'), cut: 'M12 10v4M12 16.8h.01' },

  'arrow-down': down,
  'arrow-downward': down,
  'arrow-up': turned(down, 180),
  'arrow-left': turned(down, 90),
  'arrow-right': turned(down, -90),
  iconarrow: turned(down, -90),
  'arrow-top-right': slope,
  'arrow-bottom-right': turned(slope, 90),
  'chevron-right': chevron,
  'chevron-down': turned(chevron, 90),
  'chevron-left': turned(chevron, 180),
  'chevron-up': turned(chevron, -90),
  'arrow-up-circle-outline': { line: `${RING}M12 16.5v-9M8.5 11L12 7.5l3.5 3.5` },
  'weight-gain-arrow': thickUp,
  'weight-loss-arrow': turned(thickUp, 180),
  'weight-same-arrow': turned(thickUp, 90),
  iconUp: wedgeUp,
  iocnDown: turned(wedgeUp, 180),
  iconDraw: { fill: box(3.5, 9.5, 17, 5, 2.5) },
  refresh: { line: 'M19.5 9A8.2 8.2 0 1 0 20.2 13M20 4v5h-5' },

  star: solid(star),
  iconstart: solid(star),
  'star-outline': { line: star },
  menu: { line: 'M4 7h16M4 12h16M4 17h16' },
  'dots-vertical': { fill: circle(12, 5, 2) + circle(12, 12, 2) + circle(12, 19, 2) },
  'checkbox-blank-outline': { line: square },
  'checkbox-marked': { ...solid(square), cut: CHECK },
  'radiobox-blank': { line: RING },
  'radiobox-marked': { line: RING, fill: circle(12, 12, 5) },
  'play-circle': { fill: DISC, cut: 'M10 8.5v7l5.5-3.5z' },
  'play-circle-outline': { line: `${RING}M10 8.5v7l5.5-3.5z` },
  play: solid('M8 5.5v13L18.5 12z'),
  pause: { line: 'M8.5 6v12M15.5 6v12' },
  'rewind-10': { line: 'M4.5 9A8.2 8.2 0 1 1 3.8 13M4 4v5h5', fill: TEN },
  'fast-forward-10': { line: 'M19.5 9A8.2 8.2 0 1 0 20.2 13M20 4v5h-5', fill: TEN },
  fullscreen: { line: 'M4 9V4h5M15 4h5v5M20 15v5h-5M9 20H4v-5' },
  'fullscreen-exit': { line: 'M9 4v5H4M20 9h-5V4M15 20v-5h5M4 15h5v5' },
};
