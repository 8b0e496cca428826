/*
 * Builds the drawings for objects, places, devices and app functions and gathers them in one table
 * keyed by icon name. Base outlines are plain path strings, so an entry can append details to
 * them, fill them, cut into them or strike them through. Drawings needed under several keys are
 * built once and shared, so a change to one of them shows under each of its keys. Details are
 * placed by absolute coordinates, so moving a base outline means moving whatever is drawn on it.
 */
import { box, circle, type Drawing, RING, solid, struck } from './shapes';

const SHEET = box(5, 3, 14, 18, 2.5);
/**
 * The clip runs from y 3 to 6 and so straddles the board's top edge at 4.5. Content drawn on the
 * board has to start below it.
 */
const CLIPBOARD = `${box(4.5, 4.5, 15, 16.5, 2.5)}M9 4.5a1.5 1.5 0 0 1 1.5-1.5h3a1.5 1.5 0 0 1 1.5 1.5v1.5H9z`;
/**
 * The two binding strokes run from y 3 to 7 across the top edge at 5, and the rule at 10 leaves
 * the space below it for a mark.
 */
const CALENDAR = `${box(3.5, 5, 17, 15.5, 2.5)}M3.5 10h17M8 3v4M16 3v4`;
/**
 * The body spans y 4 to 17, so its middle is at 10.5, where the chat dots sit. The tail reaches
 * down to (7, 21) and is part of the same closed outline, which leaves no line between body and
 * tail.
 */
const BUBBLE =
  'M6.5 4h11A3.5 3.5 0 0 1 21 7.5v6a3.5 3.5 0 0 1-3.5 3.5H12l-5 4v-4h-.5A3.5 3.5 0 0 1 3 13.5v-6A3.5 3.5 0 0 1 6.5 4z';
const BOOKMARK = 'M6 5.2A2.2 2.2 0 0 1 8.2 3h7.6A2.2 2.2 0 0 1 18 5.2V21l-6-4.5L6 21z';
const HANDSET =
  'M7 4h2.3l1.5 4-1.9 1.5a12.5 12.5 0 0 0 5.6 5.6L16 13.2l4 1.5V17a3 3 0 0 1-3 3C10 20 4 14 4 7a3 3 0 0 1 3-3z';
/**
 * Closed along its flat base at y 18.5, so arrows and ticks can be drawn inside it.
 */
const CLOUD = 'M7 18.5a4.5 4.5 0 0 1-.6-9A6 6 0 0 1 18 10.2a4.2 4.2 0 0 1-.7 8.3z';
/**
 * Holds the body without a lens, because the lens differs by entry: it is stroked in camera, cut
 * out of the filled body in camera-icon-small, and replaced by a small figure in camera-front.
 */
const CAMERA = `M5.5 7.5h2L9 5h6l1.5 2.5h2A2.5 2.5 0 0 1 21 10v7a2.5 2.5 0 0 1-2.5 2.5h-13A2.5 2.5 0 0 1 3 17v-7a2.5 2.5 0 0 1 2.5-2.5z`;
const BOLT = 'M13 3L5.5 13.5H11L10 21l8-11h-5.5z';
/**
 * The case ends at x 19 and the terminal stands at 22. With strokes two units wide, one unit stays
 * clear between them, from 20 to 21.
 */
const BATTERY = `${box(2.5, 7, 16.5, 10, 2.5)}M22 10.8v2.4`;
/**
 * Nothing goes beyond x 12, which keeps the right half free for the sound waves or the cross.
 */
const SPEAKER = 'M4 9.5h3.5L12 5.5v13l-4.5-4H4z';
/**
 * Closed by its left edge, which runs along x 7.5 from y 20.5 back up to 10.5.
 */
const THUMB =
  'M7.5 10.5L11.3 3a2.5 2.5 0 0 1 2.5 2.9L13.2 9.5h4.6a2.2 2.2 0 0 1 2.2 2.6l-1.2 6.5a2.4 2.4 0 0 1-2.3 1.9h-9z';
/**
 * Left open on the right, since its ends at (7.5, 10.5) and (7.5, 20.5) meet the left edge of
 * THUMB. It is a separate path so that the active icons can fill the hand and leave the cuff
 * hollow.
 */
const THUMB_CUFF = 'M7.5 10.5H4v10h3.5';
/**
 * One unbroken stroke: from the upper left to the lower right, down to the foot, up the stem, out
 * to the right and back to the lower left.
 */
const BLUETOOTH = 'M6.5 7.5l10.5 9-5 4.5V3l5 4.5-10.5 9';
/**
 * Three arcs centred on x 12 shrink in width from 18 to 11.4 to 5 units, and a step of 0.01 with
 * round ends makes the dot below them.
 */
const WIFI = 'M3 9.7a13 13 0 0 1 18 0M6.3 13.2a8.3 8.3 0 0 1 11.4 0M9.5 16.6a3.7 3.7 0 0 1 5 0M12 20h.01';
const EYE = `M2.5 12C4.7 8 8 6 12 6s7.3 2 9.5 6c-2.2 4-5.5 6-9.5 6s-7.3-2-9.5-6z${circle(12, 12, 2.8)}`;
/**
 * The stem is a second, open path that starts at the dip where the fruit's outline begins, so the
 * two stay joined only if both starting points move together.
 */
const APPLE =
  'M12 8.2c-1.7-1.3-7-1.6-7.5 4-.4 4.2 2.7 8.6 4.9 8.6 1.1 0 1.5-.6 2.6-.6s1.5.6 2.6.6c2.2 0 5.3-4.4 4.9-8.6-.5-5.6-5.8-5.3-7.5-4zM12 8.2c0-2.2.8-4 3-5';

/**
 * Filled and stroked with the same path, so the rounded stroke softens the corners and adds one
 * unit all round.
 */
const phone = solid(HANDSET);
const calendar: Drawing = { line: CALENDAR };
const clock: Drawing = { line: `${RING}M12 7v5l3.5 2` };
/**
 * The arrowhead has its corner at (4, 8.7), beside the start of the arc and not its end. As the
 * arc is drawn clockwise from there, the arrow reads as running backwards.
 */
const history: Drawing = { line: 'M4.5 8.5A8.6 8.6 0 1 1 3.4 12.5M4 4v4.7h4.7M12 7.7v4.6l3.2 1.9' };
/**
 * The case is set lower than the clock's, with its top at 13.5 - 7.5 = 6. The stem from y 3 ends
 * exactly there, and the button lies above it at 2.8.
 */
const stopwatch: Drawing = { line: `${circle(12, 13.5, 7.5)}M12 9.5v4l2.5 1.8M9.5 2.8h5M12 3v3M18 6.5l1 1` };
/**
 * Two rows, at y 11.5 and 16, each with a tick on the left and a short line of text on the right.
 */
const plan: Drawing = { line: `${CLIPBOARD}M8 11.5l1 1 1.8-2M13.5 11.5h2.5M8 16l1 1 1.8-2M13.5 16H16` };
const cutlery: Drawing = { line: 'M5 3v5a2.5 2.5 0 0 0 5 0V3M7.5 3v18M17.5 21V3c-2.5 1.3-3.7 4-3.7 7.5v3h3.7' };
const image: Drawing = {
  line: `${box(3, 4.5, 18, 15, 2.5)}${circle(8.3, 9.5, 1.3)}M3.5 17.5L9 12.5l4 3.8 3-2.8 4.5 4`,
};
const camera: Drawing = { line: CAMERA + circle(12, 13, 3.2) };
/**
 * The three bars stand on a common base at y 17 and are 3, 8.5 and 5.5 units high.
 */
const report: Drawing = { line: `${SHEET}M9 17v-3M12 17V8.5M15 17v-5.5` };
/**
 * Shares its path with bookmarkOutline. Because the solid form is stroked too, both have the same
 * outer size, and switching between saved and unsaved does not make the icon jump.
 */
const bookmark = solid(BOOKMARK);
const bookmarkOutline: Drawing = { line: BOOKMARK };
const apple: Drawing = { line: APPLE };
/**
 * Takes the charge marks as a path in grid coordinates. They have to fit the case, whose inner
 * space runs from y 8 to 16 once the strokes are counted: a bar from 11 to 13 covers 10 to 14 with
 * its round ends.
 */
const battery = (bars: string): Drawing => ({ line: BATTERY + bars });

/** Things and places. */
export const THINGS: Record<string, Drawing> = {
  home: { line: 'M3.5 11.5L12 4l8.5 7.5M5.5 10v8.5a2 2 0 0 0 2 2h9a2 2 0 0 0 2-2V10M9.8 20.5v-6h4.4v6' },
  education: { line: 'M12 4.5L1.8 9.5 12 14.5l10.2-5zM6 12v4.8c0 1.5 2.7 2.7 6 2.7s6-1.2 6-2.7V12' },
  gp_history: history,
  icon_History: history,
  history,

  icon_Food_Frame_Blue: cutlery,
  icon_Food_Frame_Black: cutlery,
  food: cutlery,
  icon_Chat_Frame_Blue: { line: `${BUBBLE}M8 10.5h.01M12 10.5h.01M16 10.5h.01` },
  icon_Plan_Frame_Blue: plan,
  icon_Timer_Frame_Blue1: stopwatch,
  'iconTimer_width-2': stopwatch,
  timer: stopwatch,
  'timer-sand': {
    line: 'M5.5 3h13M5.5 21h13M7.5 3v3.5c0 2.5 4.5 3.8 4.5 5.5s-4.5 3-4.5 5.5V21M16.5 3v3.5c0 2.5-4.5 3.8-4.5 5.5s4.5 3 4.5 5.5V21',
  },

  breakfast: {
    line: 'M4 9.5h13V15a4.5 4.5 0 0 1-4.5 4.5h-4A4.5 4.5 0 0 1 4 15zM17 11h1.5a2.5 2.5 0 0 1 0 5H17M8 3.5v2.5M12.5 3.5v2.5',
  },
  lunch: {
    line: 'M3 11.5h18a9 9 0 0 1-5.5 8.3h-7A9 9 0 0 1 3 11.5zM7 11.5a4 4 0 0 1 7.5-2M13 11.5a3.2 3.2 0 0 1 5.5-2',
  },
  dinner: { line: 'M2.5 18.5h19M4.5 18.5a7.5 7.5 0 0 1 15 0M12 11V8.5M10.5 7.5h3' },
  'snack-icon': apple,

  iconcall: phone,
  iconphone: phone,
  phone,
  'date-icon': calendar,
  calendar,
  appointment: { line: `${CALENDAR}M8.5 15l2.3 2.3 4.7-4.5` },
  iconAppointment: { line: `${CALENDAR}M8.5 15l2.3 2.3 4.7-4.5` },
  'calendar-clock': {
    line: `M20.5 10V7.5A2.5 2.5 0 0 0 18 5H6a2.5 2.5 0 0 0-2.5 2.5V18A2.5 2.5 0 0 0 6 20.5h4M3.5 10h17M8 3v4M16 3v4${circle(17, 17, 4.5)}M17 14.8V17l1.5 1`,
  },
  'time-icon': clock,
  clock,

  iconmedication: { line: 'M4.9 12L12 4.9a5 5 0 0 1 7.1 7.1L12 19.1A5 5 0 0 1 4.9 12zM8.5 8.5l7 7' },
  icondiet: apple,
  iconlife_style: { line: 'M6 18C4 9.5 9.5 4.5 20 4c.5 10.5-4.5 16-14 14zM3.5 20.5C6 16 9.5 12.5 14 10' },
  iconawareness: { line: 'M9.2 17.5c0-2.2-3-3.6-3-7.6a5.8 5.8 0 0 1 11.6 0c0 4-3 5.4-3 7.6zM10 21h4' },

  icon_mhr: report,
  'careplan-chart-icon': { line: `${CLIPBOARD}M8.5 17v-3M12 17v-6.5M15.5 17v-4.5` },
  iconcheck_screening: { line: `${CLIPBOARD}M8.5 13l2.5 2.5 4.5-4.5` },
  iconno_screening: { line: `${CLIPBOARD}M9 13h6` },
  iconsave_active: bookmark,
  icon_saved: bookmark,
  bookmark,
  iconsave_inactive: bookmarkOutline,
  icon_save: bookmarkOutline,
  'bookmark-outline': bookmarkOutline,
  icon_share: { line: 'M12 15V3.5M7.5 7.5L12 3.5l4.5 4M6.5 11H5v9.5h14V11h-1.5' },
  icon_aa: { line: 'M2.5 18.5L8 5.5l5.5 13M4.3 14.5h7.4M21 12.5v6M21 15.5a2.7 3 0 1 1-5.4 0 2.7 3 0 1 1 5.4 0' },
  icon_like: { line: THUMB + THUMB_CUFF },
  icon_like_active: { fill: THUMB, line: THUMB + THUMB_CUFF },
  icon_dislike: { line: THUMB + THUMB_CUFF, turn: 180 },
  icon_dislike_active: { fill: THUMB, line: THUMB + THUMB_CUFF, turn: 180 },

  iconDevice: { line: `${box(6.5, 2.5, 11, 19, 3)}M10 6.5h4v4.5h-4zM12 16.5h.01` },
  iconOrder: { line: 'M12 3l8 4.3v9.4L12 21l-8-4.3V7.3zM4.3 7.5L12 11.7l7.7-4.2M12 11.7V21M8 5.2l8 4.3' },
  iconLanguage_2: {
    line: `${RING}M3 12h18M12 3c2.5 2.5 3.8 5.5 3.8 9s-1.3 6.5-3.8 9c-2.5-2.5-3.8-5.5-3.8-9S9.5 5.5 12 3z`,
  },
  iconUnit: { line: 'M3 15.5L15.5 3 21 8.5 8.5 21zM7 11.5l2 2M10 8.5l2.5 2.5M13 5.5l2 2' },
  iconManual: { line: 'M12 6.5C10 5 7 4.3 3 4.3v13.5c4 0 7 .7 9 2.2 2-1.5 5-2.2 9-2.2V4.3c-4 0-7 .7-9 2.2zM12 6.5V20' },
  iconFAQs: { line: `${BUBBLE}M10.2 8.7a1.9 1.9 0 1 1 2.9 1.6c-.8.5-1.1.8-1.1 1.2M12 14h.01` },
  iconFeedback: { line: `${BUBBLE}M8 8.7h8M8 12.5h5` },
  iconTerms: { line: `${SHEET}M9 8h6M9 12h6M9 16h3.5` },
  iconPrivacy: { line: 'M12 3l8 3v5.5c0 4.5-3.2 7.9-8 9.5-4.8-1.6-8-5-8-9.5V6zM8.5 12l2.5 2.5 4.5-4.7' },
  iconSignForm: {
    line: 'M19 10V5.5A2.5 2.5 0 0 0 16.5 3h-9A2.5 2.5 0 0 0 5 5.5v13A2.5 2.5 0 0 0 7.5 21H11M9 8h6M9 12h3M14.5 20.5l.5-3 4.5-4.5 2.5 2.5-4.5 4.5z',
  },
  iconOnborading_tutorial: { line: `${box(2.5, 4, 19, 13, 2.5)}M10.3 8v5l4-2.5zM8 21h8` },
  iconNotification: { line: 'M6 16.5V10.5a6 6 0 0 1 12 0v6l1.5 1.5h-15zM10 21h4M12 2.8v1.5' },
  clearCache: {
    line: 'M4.5 6.5c0-1.7 3.4-3 7.5-3s7.5 1.3 7.5 3-3.4 3-7.5 3-7.5-1.3-7.5-3zM4.5 6.5v11c0 1.7 3 2.9 6.5 3M19.5 6.5v5M4.5 12c0 1.7 3 2.9 6.5 3M15 15l5.5 5.5M20.5 15L15 20.5',
  },
  'gift-outline': {
    line: `${box(3.5, 8, 17, 4.5, 1)}M5.5 12.5v8h13v-8M12 8v12.5M12 8C8.5 8 7 6.8 7 5.2S9.8 2.8 12 8c2.2-5.2 5-4.4 5-2.8S15.5 8 12 8z`,
  },

  camera,
  microphone: { line: `${box(9, 3, 6, 11, 3)}M5.5 11a6.5 6.5 0 0 0 13 0M12 17.5V21` },
  'camera-rear': camera,
  'camera-icon-small': { fill: CAMERA, line: CAMERA, cut: circle(12, 13, 3.2) },
  'camera-front': { line: `${CAMERA}${circle(12, 11.8, 1.8)}M8.5 16.8c.6-1.5 1.8-2.2 3.5-2.2s2.9.7 3.5 2.2` },
  'pic-album-icon': image,
  image,
  flash: { line: BOLT },
  'flash-off': struck({ line: BOLT }),
  'flash-auto': { line: 'M9.5 3L3 12.5h5L7 20l7.5-10.5H9.3zM15 21l3-8.5L21 21M16 18.5h4' },

  bluetooth: { line: BLUETOOTH },
  'bluetooth-connect': { line: `${BLUETOOTH}M3.5 12h.01M20.5 12h.01` },
  'bluetooth-off': struck({ line: BLUETOOTH }),
  wifi: { line: WIFI },
  'wifi-off': struck({ line: WIFI }),
  'battery-low': battery('M6.5 11v2'),
  'battery-medium': battery('M6.5 11v2M10.5 11v2'),
  battery: battery('M6.5 11v2M10.7 11v2M15 11v2'),
  'battery-charging': battery('M11.5 9.5l-2.5 3h3.5l-2.5 3'),
  'volume-high': { line: `${SPEAKER}M15.5 9a4.2 4.2 0 0 1 0 6M18 6.5a7.8 7.8 0 0 1 0 11` },
  'volume-off': { line: `${SPEAKER}M16 9.8l4.5 4.5M20.5 9.8L16 14.3` },
  'cloud-upload': { line: `${CLOUD}M12 16v-5M9.8 12.8L12 10.7l2.2 2.1` },
  'cloud-check': { line: `${CLOUD}M9 13.5l2.2 2.2 3.8-4` },
  'cloud-sync': { line: `${CLOUD}M9.5 13.5a2.7 2.7 0 0 1 5-1M14.5 14.5a2.7 2.7 0 0 1-5 1` },
  'cloud-off': struck({ line: CLOUD }),
  'barcode-scan': {
    line: 'M3 8V5.5A2.5 2.5 0 0 1 5.5 3H8M16 3h2.5A2.5 2.5 0 0 1 21 5.5V8M21 16v2.5a2.5 2.5 0 0 1-2.5 2.5H16M8 21H5.5A2.5 2.5 0 0 1 3 18.5V16M8 8v8M12 8v8M16 8v8',
  },

  eye: { line: EYE },
  'eye-off': struck({ line: EYE }),
  lock: { line: `${box(4.5, 10.5, 15, 10.5, 2.5)}M8 10.5V7.5a4 4 0 0 1 8 0v3M12 14.5v2.5` },
  'message-code': { line: `${BUBBLE}M7.5 10.5h.01M10.5 10.5h.01M13.5 10.5h.01M16.5 10.5h.01` },
  magnify: { line: `${circle(10.5, 10.5, 6.5)}M15.5 15.5L20.5 20.5` },
  pencil: { line: 'M4 20l1-4.5L16 4.5a2.1 2.1 0 0 1 3 0l.5.5a2.1 2.1 0 0 1 0 3L8.5 19zM14 6.5L17.5 10' },
  delete: {
    line: 'M4 6.5h16M9 6.5V4h6v2.5M6 6.5l1 12a2.2 2.2 0 0 0 2.2 2h5.6a2.2 2.2 0 0 0 2.2-2l1-12M10 11v5.5M14 11v5.5',
  },
  send: { line: 'M20.5 3.5L3.5 10.5l6.5 3.5 3.5 6.5zM10 14l4.5-4.5' },
  paperclip: {
    line: 'M19 11l-7.5 7.5a4.5 4.5 0 0 1-6.4-6.4L13 4.2a3 3 0 0 1 4.3 4.3l-7.8 7.8a1.5 1.5 0 0 1-2.2-2.2L14 7.5',
  },
  download: { line: 'M12 3.5V15M7.5 11L12 15.5l4.5-4.5M4.5 20.5h15' },
  'map-marker': { line: `M12 21.5c4.7-4.5 7-8.2 7-11.5a7 7 0 0 0-14 0c0 3.3 2.3 7 7 11.5z${circle(12, 10, 2.5)}` },
};
