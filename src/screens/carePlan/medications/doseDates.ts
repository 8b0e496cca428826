import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { US_DF } from '#/lib/utilities';

/** Milliseconds; a push brings them as a text of digits. */
type DoseTime = number | string | null;

const INVALID = 'Invalid date';

const dayOf = (time: DoseTime) => dayjs(/^\d+$/.test(String(time)) ? Number(time) : Number.NaN);

/** The day of a reminder with its weekday, in the order of the patient's language; in the American one without it. */
export function getFormattedDate(time: DoseTime, appLanguage?: string | null) {
  const day = dayOf(time);
  if (!day.isValid()) return INVALID;
  const weekday = t(`daysOfWeek.${day.format('dddd')}`);
  if (appLanguage === 'MN' || appLanguage === 'CT') return `${day.format('YYYY年MM月DD日')}(${weekday})`;
  return `${weekday}, ${day.format(appLanguage === 'VN' || appLanguage === 'SP' ? 'DD/MM/YYYY' : US_DF)}`;
}

export function timeStringOf(time: DoseTime) {
  const day = dayOf(time);
  return day.isValid() ? day.format('hh:mm A') : INVALID;
}
