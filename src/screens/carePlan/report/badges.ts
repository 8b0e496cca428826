import type { MonthlyHealthReportEntry } from '#/api/records/reportRecords';
import { t } from '#/i18n/translator';
import { titleCase } from '#/lib/utilities';
import { getLabelByUnit } from '#/vitals/displayLabels';
import {
  decideBMILevel,
  decidePOLevel,
  decideTMLevel,
  get5TierSeverityColor,
  getBMIColor,
  getPOColor,
  getTMColor,
} from '#/vitals/severity';
import type { ReadingThresholds } from '#/vitals/thresholds';
import { convert, format } from '#/vitals/units';
import type { ReportGroup } from './sentences';

export type Report = Partial<MonthlyHealthReportEntry>;

/** What a report's figures are shown in and judged by. */
export interface PatientMeasures {
  BGUnit: string;
  HSUnit: string;
  TMUnit: string;
  /** In metres; not above 0 when unknown. */
  height: number;
  /** In the patient's units. */
  thresholds: ReadingThresholds;
}

export interface Badge {
  text: string;
  color: string;
}

const CRITICAL = { word: 'Critical', color: 'rgb(240, 102, 107)' };
const GLUCOSE_LEVELS = {
  CriticallyHigh: CRITICAL,
  CriticallyLow: CRITICAL,
  High: { word: 'High', color: 'rgb(253, 181, 67)' },
  Low: { word: 'Low', color: 'rgb(253, 181, 67)' },
  Normal: { word: 'Normal', color: 'rgb(54, 204, 141)' },
};

const averageOf = (report: Report, group: ReportGroup) => report[group]?.statistics?.all?.average ?? [];
const oneDecimal = (value: number) => format(value).decimals(1).round();

const BADGES: Record<ReportGroup, (report: Report, measures: PatientMeasures) => Badge> = {
  BP: (report) => ({
    text: `${t(report.BP?.severity)} - ${averageOf(report, 'BP').join('/')} mmHg`,
    color: get5TierSeverityColor(report.BP?.severity),
  }),
  BG(report, { BGUnit }) {
    const { word, color } = GLUCOSE_LEVELS[report.BG?.severity ?? 'Normal'] ?? GLUCOSE_LEVELS.Normal;
    const glucose = convert(averageOf(report, 'BG')[0] / 18)
      .from('mmol/L')
      .to(BGUnit);
    return { text: `${t(word)} - ${format(glucose).autoUnit(BGUnit).round()} ${BGUnit}`, color };
  },
  HS(report, { HSUnit, height }) {
    const kilograms = report.HS?.data?.[0]?.body_weight?.value;
    const bmi = kilograms && height > 0 ? (kilograms / height / height).toFixed(1) : '--';
    const weight = kilograms ? oneDecimal(convert(kilograms).from('kg').to(HSUnit)) : '--';
    return { text: `${weight} ${HSUnit}`, color: getBMIColor(decideBMILevel(bmi)) };
  },
  PO(report) {
    const [oxygen] = averageOf(report, 'PO');
    const level = decidePOLevel({ vitals: { oxygen_saturation: oxygen } });
    return { text: `${t(titleCase(level))} - ${oxygen} %`, color: getPOColor(level) };
  },
  TM(report, { TMUnit, thresholds }) {
    const temperature = convert(averageOf(report, 'TM')[0]).from('C').to(TMUnit);
    const level = decideTMLevel({ vitals: { temperature } }, thresholds);
    const text = `${t(titleCase(level))} - ${oneDecimal(temperature)} ${getLabelByUnit(TMUnit)}`;
    return { text, color: getTMColor(level) };
  },
};

/** The month's average with its category; of weight the latest reading. Without an average nothing is judged. */
export const badgeOf = (group: ReportGroup, report: Report, measures: PatientMeasures): Badge =>
  group === 'HS' || typeof averageOf(report, group)[0] === 'number'
    ? BADGES[group](report, measures)
    : { text: '--', color: 'white' };
