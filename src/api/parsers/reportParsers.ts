/*
 * Turns a monthly health report as the product back end sends it into the entry that the app
 * reads. For each group in the table the parser copies the group, adds the app's names to its
 * readings and parses their dates. Whatever else the report holds passes through unchanged.
 */
import type { MonthlyHealthReportEntry } from '../records/reportRecords';
import { parseTime } from './parseTime';

/** The names that the app knows, by those that the product back end sends. */
const READING_FIELDS = {
  BG: { bloodGlucose: 'blood_glucose' },
  BP: {
    systolicBloodPressure: 'systolic_blood_pressure',
    diastolicBloodPressure: 'diastolic_blood_pressure',
    heartRate: 'heart_rate',
  },
  HS: { bodyWeight: 'body_weight', bodyWeightChange: 'body_weight_change' },
  PO: { bloodOxygen: 'blood_oxygen', heartRate: 'heart_rate' },
  TM: { bodyTemperature: 'body_temperature' },
};

type GroupName = keyof typeof READING_FIELDS;
type ServerReading = Record<string, unknown> & { date?: string | number | null };
interface ServerGroup {
  data?: ServerReading[] | null;
  severity?: string | null;
}
export type ServerReport = { [G in GroupName]?: ServerGroup | null } & Record<string, unknown>;

/**
 * The copy keeps the sent names next to the known ones: { bloodOxygen: 97 } gains blood_oxygen:
 * 97. A name that wasn't sent is still set, to undefined.
 */
const readingOf = (reading: ServerReading, names: Record<string, string>) => ({
  ...reading,
  ...Object.fromEntries(Object.entries(names).map(([sent, known]) => [known, reading[sent]])),
  date: parseTime(reading.date),
});

const groupOf = (group: ServerGroup | null | undefined, names: Record<string, string>) => ({
  ...group,
  data: group?.data?.map((reading) => readingOf(reading, names)),
});

export function parseMonthlyHealthReport(report: ServerReport | null | undefined) {
  const groups = Object.entries(READING_FIELDS).map(([name, names]) => [
    name,
    groupOf(report?.[name as GroupName], names),
  ]);
  // The groups come last so that they replace the raw ones. Even a null report gives all five,
  // each with data undefined.
  return { ...report, ...Object.fromEntries(groups) } as unknown as MonthlyHealthReportEntry;
}
