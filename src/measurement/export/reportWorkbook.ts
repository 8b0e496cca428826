import { dayjs } from '#/i18n/dates';
import { LOG_BOOK_DF, US_DF, US_TF } from '#/lib/utilities';
import { type Cell, columnName, type Sheet, writeWorkbook } from '#/lib/workbook';
import type { AppState } from '#/store/store';
import { getLabelByUnit, wordsOf } from '#/vitals/displayLabels';
import type { MeasurementRecord, ReadingGroupName, VitalGroup } from '#/vitals/measurementRecord';
import { format } from '#/vitals/units';
import type { VitalUnits } from '#/vitals/vitalUnits';
import { convertVitals } from '../readings/selectors';

/** The report is in English, whatever the app's language. */
export const reportTime = (time: number | string, pattern: string) => dayjs(time).locale('en').format(pattern);

const oneDecimal = (value = 0) => format(value).decimals(1).round();
const rounded = (value = 0) => (Math.round(value) > 19 ? Math.round(value) : oneDecimal(value));
const ifGiven = (value: number | undefined) => (typeof value === 'number' && value > 0 ? value : null);

interface Layout {
  /** The columns after the date and the time. They name the patient's units, in which the values are. */
  headers(units: VitalUnits): string[];
  /** The headers stand in a row of their own, under one for all of them. */
  grouped?: boolean;
  merges?: string[];
  cells(reading: Pick<MeasurementRecord, 'vitals' | 'meta'>): Cell[];
}

const LAYOUTS: Record<ReadingGroupName, Layout> = {
  BG: {
    headers: (units) => ['PeriodOfTheDay', `Reading (${units.glucose_before_meal})`],
    merges: ['B8:C8'],
    cells: ({ vitals, meta }) => [
      wordsOf(meta.periodOfTheDay ?? ''),
      rounded(vitals.glucose_before_meal || vitals.glucose_after_meal),
    ],
  },
  BP: {
    headers: () => ['Systolic (mmHg)', 'Diastolic (mmHg)', 'HeartRate (bpm)'],
    grouped: true,
    merges: ['C8:E8'],
    cells: ({ vitals }) => [vitals.systolic ?? null, vitals.diastolic ?? null, ifGiven(vitals.heart_rate)],
  },
  HS: { headers: (units) => [`Weight (${units.weight})`], cells: ({ vitals }) => [rounded(vitals.weight)] },
  PO: {
    headers: () => ['Oxygen Saturation (%)', 'PI', 'Pulse (bpm)'],
    grouped: true,
    merges: ['C8:E8'],
    cells: ({ vitals }) => [
      vitals.oxygen_saturation ?? null,
      ifGiven(vitals.perfusion_index),
      ifGiven(vitals.heart_rate),
    ],
  },
  TM: {
    headers: (units) => [`Temperature (${getLabelByUnit(units.temperature)})`],
    cells: ({ vitals }) => [oneDecimal(vitals.temperature)],
  },
};

export interface GroupReport {
  group: VitalGroup<ReadingGroupName>;
  /** At least one, the oldest first, in the back end's units. */
  readings: MeasurementRecord[];
}

function sheetOf({ group, readings }: GroupReport, { userProfile, unitSelection }: AppState): Sheet {
  const { headers, grouped, merges = [], cells } = LAYOUTS[group.name];
  const { firstName, lastName, birthday } = userProfile;
  // One column holds the blood sugars of before and after a meal.
  const units = { ...unitSelection, glucose_after_meal: unitSelection.glucose_before_meal };
  const columns = headers(units);
  const lastColumn = columnName(columns.length + 1);
  const [from, to] = [readings[0], readings[readings.length - 1]].map(({ measuredAt }) =>
    reportTime(measuredAt, US_DF),
  );

  const dates = readings.map(({ measuredAt }) => reportTime(measuredAt, LOG_BOOK_DF));
  const data = readings.map(({ measuredAt, vitals, meta }, index) => [
    dates[index] === dates[index - 1] ? '' : dates[index],
    reportTime(measuredAt, US_TF),
    ...cells({ vitals: convertVitals(vitals, units, meta.manualInput), meta }),
  ]);

  return {
    name: group.description,
    rows: [
      [`${group.description} Measurement Report`],
      [`From Orlix Halvora (${from} - ${to})`],
      [],
      [],
      ['Name', [firstName, lastName].filter(Boolean).join(' ')],
      ['DOB', birthday ? reportTime(birthday, US_DF) : ''],
      [],
      ['Date', 'Time', ...(grouped ? ['Reading'] : columns)],
      ...(grouped ? [[null, null, ...columns]] : []),
      ...data,
    ],
    merges: [`A1:${lastColumn}1`, `A2:${lastColumn}2`, ...merges],
    boldRows: grouped ? [1, 8, 9] : [1, 8],
    widths: [11, 18, ...columns.map((header) => Math.max(header.length + 3, 18))],
  };
}

/** One sheet for each vital group. */
export const reportWorkbook = (reports: GroupReport[], state: AppState) =>
  writeWorkbook(reports.map((report) => sheetOf(report, state)));
