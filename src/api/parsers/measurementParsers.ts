import type { MeasurementRecord, MissedMeasurement, StepsRecord } from '#/vitals/measurementRecord';
import { transformChartFromHVMeasurements } from './chartTransforms';
import type { ServerEntry } from './measurementRequests';
import {
  stepsRecordOf,
  transformIncomingMeasurement,
  transformIncomingMissedMeasurement,
} from './measurementTransforms';
import { contentOf } from './parsedTimes';
import { parseTime } from './parseTime';

interface SearchAnswer {
  data?: { content?: ServerEntry[] | null; totalSize?: number } | null;
}

/** One page of a group's readings. The GraphQL back end also counts the pages. */
export interface ResultList<R = MeasurementRecord | StepsRecord> {
  measurements: R[];
  missedMeasurements: MissedMeasurement[];
  pageInfo: { total?: number; lastPage?: number };
}

const MAIN_VALUES: Record<string, keyof ServerEntry> = {
  BG: 'blood_glucose',
  BP: 'systolic_blood_pressure',
  HS: 'body_weight',
  PO: 'blood_oxygen',
  TM: 'body_temperature',
};

const isMissed = ({ severity }: ServerEntry) => severity === 'MISSED';

/** The readings that carry the group's value. */
function readingsIn(answer: SearchAnswer | null | undefined, vitalGroupName: string) {
  const mainValue = MAIN_VALUES[vitalGroupName];
  return contentOf(answer).filter(
    (entry) => !isMissed(entry) && (!mainValue || Object.keys(entry[mainValue] ?? {}).length > 0),
  );
}

export const parseMeasurementResultList = (
  answer: SearchAnswer | null | undefined,
  vitalGroupName: string,
): ResultList => ({
  measurements: readingsIn(answer, vitalGroupName).map((entry) => {
    const id = entry.resultId ?? entry.id;
    const named = { ...entry, id };
    return transformIncomingMeasurement(named, id, entry.threshold) ?? stepsRecordOf(named, id ?? '');
  }),
  missedMeasurements: contentOf(answer)
    .filter(isMissed)
    .map((entry) => ({ ...transformIncomingMissedMeasurement(entry), measuredAt: parseTime(entry.date) })),
  pageInfo: { total: answer?.data?.totalSize },
});

export const parseMeasurementResultListForChart = (
  answer: SearchAnswer | null | undefined,
  vitalGroupName: string,
  timePeriod: string,
) => transformChartFromHVMeasurements({ vitalGroupName }, readingsIn(answer, vitalGroupName), timePeriod);
