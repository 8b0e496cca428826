// A symptom log travels as one text of a fixed layout, which its bubble takes apart again.
import { dayjs } from '#/i18n/dates';
import { US_DF } from '#/lib/utilities';
import type { SharedSymptomLog } from '#/vitals/sharedSymptomLog';

export type { SharedSymptomLog };

/**
 * Marks a symptom that the patient typed in, where the log holds its symptoms as keys of the
 * severity map. The screens must not show it, so symptomsOf strips it.
 */
const OWN_WORDS = 'added_';

export const capitalised = (text: string) => text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();

/**
 * The list of symptom objects wins. The severity map is read only when the list is missing or
 * holds no object, and the key 'added_sore knee' then becomes the name 'sore knee'.
 */
function symptomsOf({ symptoms, symptomsWithSeverity = {} }: SharedSymptomLog) {
  const logged = symptoms?.filter((each) => typeof each === 'object') ?? [];
  if (logged.length > 0) {
    return logged.map(({ symptom, manualSymptom, severity }) => ({ name: manualSymptom || symptom || '', severity }));
  }
  return Object.entries(symptomsWithSeverity).map(([symptom, severity]) => ({
    name: symptom.replace(OWN_WORDS, ''),
    severity,
  }));
}

export function symptomSummary(log: SharedSymptomLog & { createdAt: number }) {
  // The patient's own words must not hold the layout's separators.
  const items = symptomsOf(log).map(
    ({ name, severity }) => `${capitalised(name.replace(/[_,;]/g, ' ').replace(/\s+/g, ' ').trim())}, ${severity}`,
  );
  // The parsers below search for these labels and for the semicolon after each value, so a change
  // here needs the same change there. The last semicolon counts too: parseSymptoms is anchored to
  // it.
  return [
    `Care Team, please review my symptoms for ${dayjs(log.createdAt).format(US_DF)}.`,
    `symptomLogId: ${log.symptomLogId ?? log.tempId ?? ''}`,
    `createdAt: ${log.createdAt}`,
    `symptoms: ${items.join('; ')};`,
  ].join('; ');
}

/**
 * A text that doesn't match gives an empty string, so no parser throws on an ordinary message.
 */
const found = (pattern: RegExp) => (text: string) => pattern.exec(text)?.[1].trim() ?? '';

export const parseSymptomLogId = found(/symptomLogId: ([^;]*);/);
export const parseCreatedAt = found(/createdAt: ([^;]*);/);
export const parseTitle = found(/^(.*?) for/s);
export const parseDate = found(/for ([^;]*);/);

/**
 * 'symptoms: Headache, 3; Dry cough, 1;' gives Headache with 3 and Dry cough with 1. A log without
 * symptoms ends in 'symptoms: ;' and gives an empty list.
 */
export const parseSymptoms = (text: string) =>
  found(/symptoms: (.*);$/s)(text)
    .split(';')
    .filter((item) => item.trim() !== '')
    .map((item) => {
      const [symptom, severity = ''] = item.split(',').map((bit) => bit.trim());
      return { symptom, severity };
    });
