import { MeasurementResultTypeEnum } from '#/backend/enumerations/app';
import { dayjs } from '#/i18n/dates';
import { DATE_FORMAT } from '#/lib/utilities';
import type { AppState } from '#/store/store';
import { callProduct, memberId, path } from '../transport/productBackend';
import type { Page, PageInfo } from '../transport/request';
import type { OutgoingMeasurement, ServerMeasure, ServerResult } from './measurementTransforms';

/** The product back end reads times without an offset as UTC. */
export const utcText = (time: number) => dayjs.utc(time).format(DATE_FORMAT);

export interface ResultFilter {
  type: string;
  /** UTC texts. */
  dateRange?: { gte: string; lte: string };
}

/** A reading together with its result, whose id is `id` unless `resultId` names it. */
export type ServerEntry = ServerMeasure & ServerResult & { resultId?: string };

export type ZonedMeasurement = OutgoingMeasurement & { timezone: string };

interface StoredIds {
  id?: string;
  resultId?: string;
}

/** Values that a reading doesn't have are left out of the body. */
function measurementBody(state: AppState, measurement: ZonedMeasurement, group: string) {
  const {
    systolic,
    diastolic,
    heartrate,
    glucose,
    weight,
    notes,
    perfusionIndex,
    bloodOxygen,
    bodyTemperature,
    ...sameNames
  } = measurement;
  return {
    ...sameNames,
    date: utcText(measurement.date),
    memberId: memberId(state),
    type: group,
    refMeasurementId: measurement.refMeasurementId || undefined,
    systolic_blood_pressure: systolic,
    diastolic_blood_pressure: diastolic,
    heart_rate: heartrate ?? undefined,
    blood_glucose: glucose,
    body_weight: weight,
    user_notes: notes ?? '',
    perfusion_index: perfusionIndex ?? undefined,
    blood_oxygen: bloodOxygen,
    body_temperature: bodyTemperature,
  };
}

export const uploadMeasurement = (state: AppState, measurement: ZonedMeasurement, group: string) =>
  callProduct<StoredIds>(state, 'POST', '/measurement', measurementBody(state, measurement, group));

export const uploadMeasurementForBp = (state: AppState, measurement: ZonedMeasurement, group: string) =>
  callProduct<StoredIds>(state, 'POST', '/measurement/insert-from-app', measurementBody(state, measurement, group));

/** Readings of a glucose sensor have calls of their own. */
export const resultSearch = (state: AppState, pageInfo: PageInfo, filter: ResultFilter) =>
  filter.type === MeasurementResultTypeEnum.CGM
    ? Promise.reject(null)
    : callProduct<Partial<Page<ServerEntry>>>(state, 'POST', '/measurement/search', {
        filter: { ...filter, memberId: memberId(state) },
        pageInfo,
      });

export const editMeasurementResult = (state: AppState, change: { id: string } & Record<string, unknown>) =>
  callProduct(state, 'PUT', path`/measurement/${change.id}`, change);
