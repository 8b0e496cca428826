/*
 * Builds the drawings for health measurements and activity, and gathers them in one table keyed by
 * icon name. Each of the five measurements has a stroked form and a filled form, and the filled
 * form also gets a copy with a warning badge. The forms share their outlines where possible, so
 * the mark that is stroked on one is cut out of the other.
 */
import { box, circle, type Drawing, solid } from './shapes';

const DROP = 'M12 3.2c3.7 4.2 6.3 7.5 6.3 11a6.3 6.3 0 0 1-12.6 0c0-3.5 2.6-6.8 6.3-11z';
const HEART = 'M12 20.2C6.5 16 3.2 12.8 3.2 9A4.7 4.7 0 0 1 12 6.6 4.7 4.7 0 0 1 20.8 9c0 3.8-3.3 7-8.8 11.2z';
/**
 * Starts and ends at y 11.7: the slopes of -3, +5.6 and -2.6 add up to zero, which keeps the two
 * flat ends level.
 */
const PULSE = 'M5.5 11.7h3.8l1.7-3 2.4 5.6 1.5-2.6h3.6';
const SCALE = box(3.2, 3.2, 17.6, 17.6, 4);
const DIAL = 'M7.2 11.3a5.2 5.2 0 0 1 9.6 0zM12 11.2l1.5-2.3';
const THERMOMETER = 'M13.5 13.6V5.8a2.6 2.6 0 0 0-5.2 0v7.8a4.4 4.4 0 1 0 5.2 0z';

const bloodSugar: Drawing = { line: `${DROP}M12 11v6M9 14h6` };
const bloodPressure: Drawing = { line: HEART + PULSE };
const weight: Drawing = { line: SCALE + DIAL };
/**
 * A ring with a small 2 at its lower right. The filled form does not follow this shape but uses
 * the drop with a circle cut out.
 */
const bloodOxygen: Drawing = { line: `${circle(9, 10.5, 6)}M16.7 15.8a2 2 0 0 1 4 .3c0 1.9-4 2.7-4 4.9h4.3` };
const temperature: Drawing = { line: `${THERMOMETER}M10.9 9v7.5M17 5.5h3M17 9.5h2M17 13.5h3` };
const walking: Drawing = {
  fill: circle(13.2, 4, 2.1),
  line: 'M12.5 8.8l-1.4 5 3 2.7 1 4.5M11 14l-1.3 3.5L6.8 21M12.5 8.8L8.7 10.2 7.5 13.4M12.5 8.8l2.3 3 3 1.2',
};

/**
 * The satisfies check tests every entry against Drawing yet keeps the exact keys, so a misspelt
 * key is a type error. In temperature, the later line replaces the one from solid and therefore
 * has to repeat the thermometer's outline.
 */
const filled = {
  bloodSugar: { ...solid(DROP), cut: 'M12 11v6M9 14h6' },
  bloodPressure: { ...solid(HEART), cut: PULSE },
  weight: { ...solid(SCALE), cut: DIAL },
  bloodOxygen: { ...solid(DROP), cut: circle(12, 14, 2.8) },
  temperature: { ...solid(THERMOMETER), cut: 'M10.9 9v7.5', line: `${THERMOMETER}M17 5.5h3M17 9.5h2M17 13.5h3` },
} satisfies Record<string, Drawing>;

/**
 * Returns a copy, because the plain avatar uses the same object and must stay without a badge.
 */
const warning = (drawing: Drawing): Drawing => ({ ...drawing, badge: 'warning' });

/** What the patient measures. */
export const VITALS: Record<string, Drawing> = {
  icon_BG_Frame_Blue: bloodSugar,
  icon_BG_Frame_Black: bloodSugar,
  icon_BG_Color: filled.bloodSugar,
  AvatarBS: filled.bloodSugar,
  AvatarBS_warning: warning(filled.bloodSugar),

  icon_BP_Frame_Blue: bloodPressure,
  icon_BP_Frame_Black: bloodPressure,
  'BP-outline': bloodPressure,
  icon_BP_Color: filled.bloodPressure,
  AvatarBP: filled.bloodPressure,
  AvatarBP_warning: warning(filled.bloodPressure),

  icon_Weight_Frame_Blue: weight,
  icon_Weight_Frame_Black: weight,
  icon_Weight_Color: filled.weight,
  AvatarWeight: filled.weight,
  AvatarWeight_warning: warning(filled.weight),

  icon_BO_Frame_Blue: bloodOxygen,
  icon_BO_Frame_Black: bloodOxygen,
  icon_BO_Color: filled.bloodOxygen,
  AvatarBO: filled.bloodOxygen,
  AvatarBO_warning: warning(filled.bloodOxygen),

  icon_Temp_Frame_Blue: temperature,
  icon_Temp_Frame_Black: temperature,
  icon_Temp_Color: filled.temperature,
  AvatarTemperature: filled.temperature,
  AvatarTemperature_warning: warning(filled.temperature),

  iconexercise_navy: walking,
  iconexercise: walking,
  iconExercise: walking,

  health: bloodPressure,
  'normal-hr-icon': solid(HEART),
  heart: solid(HEART),
  'heart-outline': { line: HEART },
  'heart-pulse': filled.bloodPressure,
};
