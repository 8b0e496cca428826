import { type LoggedSymptom, OWN_WORDS, type SymptomLogEntry } from '#/api/records/logRecords';
import { symptomListOf } from '#/api/symptomLogApi';
import { t } from '#/i18n/translator';

const capitalised = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

const wordsOf = (text: string) => text.toLowerCase().match(/[^\s_-]+/g) ?? [];

/** Of a code or the patient's own words: "HAIR_LOSS" is "Hair loss". */
const plainWords = (name: string) => t(capitalised(name.toLowerCase().replaceAll('_', ' ')));

export const plainLabel = (key: string) => plainWords(key.startsWith(OWN_WORDS) ? key.slice(OWN_WORDS.length) : key);

export const wordLabel = (name: string) => t(capitalised(wordsOf(name).join(' ')));

export const severityTitle = (code: string) => (code === 'NA' ? 'N/A' : t(wordsOf(code).map(capitalised).join(' ')));

const COLOURS: Record<string, string> = {
  MILD: '#36B473',
  MODERATE: '#FFC200',
  SEVERE: '#EC5044',
  NOT_SURE: '#6B7178',
  NA: '#B5B9BE',
};

export const severityColour = (code: string) => COLOURS[code] ?? COLOURS.NA;

type Named = { symptom?: string } & Pick<LoggedSymptom, 'manualSymptom'>;

export const nameOf = ({ symptom, manualSymptom }: Named) => symptom || manualSymptom || '';

export const symptomNames = (log: SymptomLogEntry) => symptomListOf(log).map(nameOf).map(plainWords).join(', ');
