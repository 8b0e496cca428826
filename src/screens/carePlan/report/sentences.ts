import { dayjs } from '#/i18n/dates';
import { fillMarkers } from '#/i18n/markers';
import { t, translator } from '#/i18n/translator';

export type ReportGroup = 'BP' | 'BG' | 'PO' | 'HS' | 'TM';

type CountName =
  'all' | 'morning' | 'afternoon' | 'evening' | 'overnight' | 'fasting' | 'beforeMeal' | 'afterMeal' | 'bedtime';

/** What the sections of all groups have in common. */
export interface CountedSection {
  statistics?: { [Name in CountName]?: { count: number } | null } | null;
  measurementDays?: number;
  data?: { date: number | string }[] | null;
}

interface PeriodKind {
  counts: CountName[];
  label: string;
  /** In a list of periods, where the label doesn't fit the grammar of every language. */
  noun?: string;
  color: string;
  /** "2 Pre-meal measurements", where the others have "2 measurements in the Morning". */
  isMeal?: true;
}

const OVERNIGHT = 'MSR_Overnight';

const DAY_PERIODS: PeriodKind[] = [
  { counts: ['morning'], label: 'MSR_Morning', color: '#F2B859' },
  { counts: ['afternoon'], label: 'MSR_Afternoon', color: '#F19487' },
  { counts: ['evening'], label: 'MSR_Evening', color: '#3177C9' },
  { counts: ['overnight'], label: OVERNIGHT, color: '#2860A2' },
];

const MEAL_PERIODS: PeriodKind[] = [
  { counts: ['beforeMeal'], label: 'Pre-meal', color: '#5DCBFA', isMeal: true },
  { counts: ['afterMeal'], label: 'Post-meal', color: '#F09837', isMeal: true },
  { counts: ['bedtime', 'overnight'], label: 'Night time', noun: 'night', color: '#3177C9' },
];

export const countOf = ({ statistics }: CountedSection, name: CountName) => statistics?.[name]?.count ?? 0;

export type Period = PeriodKind & { count: number };

/** The periods of the day in which the patient has measured. A single reading has one at most. */
export function periodsOf(group: ReportGroup, section: CountedSection): Period[] {
  const periods = (group === 'BG' ? MEAL_PERIODS : DAY_PERIODS)
    .map((kind) => ({ ...kind, count: kind.counts.reduce((sum, name) => sum + countOf(section, name), 0) }))
    .filter(({ count }) => count > 0);
  if (countOf(section, 'all') !== 1) return periods;
  const period = periods.find(({ label }) => label === OVERNIGHT) ?? periods[0];
  return period ? [{ ...period, count: 1 }] : [];
}

export function leadSentence(group: ReportGroup, section: CountedSection) {
  const count = countOf(section, 'all');
  if (count === 1) return t('Over the past 30 days, you had 1 measurement:');
  const days = section.measurementDays ?? 0;
  const taken = t(
    days > 1 ? 'You took xxx_ME measurements in xxx_D days' : 'You took xxx_ME measurements in xxx_D day',
  );
  const figure = t(group === 'HS' ? 'Your last weight reading was:' : 'Your average was:');
  return `${fillMarkers(taken, { xxx_ME: count, xxx_D: days })}\n${figure}`;
}

/** Of blood sugar; nothing where a single reading says it all. */
export function fastingSentence(section: CountedSection) {
  const count = countOf(section, 'fasting');
  if (count === 0 || countOf(section, 'all') === 1) return '';
  const text = t(
    count > 1
      ? 'Over the past 30 days, you had xxx_FR fasting readings'
      : 'Over the past 30 days, you had xxx_FR fasting reading',
  );
  return fillMarkers(text, { xxx_FR: count });
}

function partOf({ count, label, noun = label, isMeal }: Period) {
  const text = isMeal
    ? t(count > 1 ? 'xxx_C xxx_P measurements' : 'xxx_C xxx_P measurement')
    : t(count > 1 ? 'xxx_C measurements in the xxx_P' : 'xxx_C measurement in the xxx_P');
  return fillMarkers(text, { xxx_C: count, xxx_P: t(noun) });
}

/** When in the day the patient has measured. */
export function periodSentence(group: ReportGroup, section: CountedSection) {
  const periods = periodsOf(group, section);
  if (countOf(section, 'all') === 1) {
    const date = section.data?.[0]?.date;
    const text = t(
      group === 'BG' ? 'You took 1 xxx_P measurement on xxx_D' : 'You took the measurement in the xxx_P on xxx_D',
    );
    return fillMarkers(text, { xxx_P: t(periods[0]?.label), xxx_D: date ? dayjs(date).format('L') : '--' });
  }

  const namesNounOnce = group !== 'BG' && translator.locale === 'en';
  const parts = periods
    .map(partOf)
    .map((part, index) => (namesNounOnce && index > 0 ? part.replace(/measurements? /i, '') : part));
  const list = [parts.slice(0, -1).join(', '), parts.at(-1)].filter(Boolean).join(t(' and '));
  const opening = t(fastingSentence(section) ? 'You took' : 'Over the past 30 days, you took');
  return `${opening} ${list}${translator.locale.startsWith('zh') ? '。' : '.'}`.trimStart();
}
